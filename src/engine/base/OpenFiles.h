#pragma once

#include <cstddef>

// How many files the program may have open at once, lines to others among them.
std::size_t MostOpenFiles();
