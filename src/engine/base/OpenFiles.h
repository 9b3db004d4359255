#pragma once

#include <cstddef>

// How many files the program may have open at the same time. Network connections count, too.
std::size_t MaxOpenFiles();
