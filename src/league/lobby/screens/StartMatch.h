// Asks the server for a head-to-head match on this level. When it agrees, the search for an opponent opens.
#pragma once

void StartMatch(int level);
