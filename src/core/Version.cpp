#include "core/Version.h"

#include <charconv>

std::vector<int> VersionNumbers(std::string_view text) {
    std::vector<int> numbers;
    const char* next = text.data();
    const char* end = next + text.size();
    while (true) {
        int number = 0;
        const auto [stop, error] = std::from_chars(next, end, number);
        if (error != std::errc() || number < 0) return {};
        numbers.push_back(number);
        if (stop == end) return numbers;
        if (*stop != '.') return {};
        next = stop + 1;
    }
}
