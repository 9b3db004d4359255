// How many files the program may have open, lines to others among them.
#pragma once

// An open file whose number is this high leaves few others: saves and databases need some.
bool AreFewFilesLeft(int file);
