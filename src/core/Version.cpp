#include "core/Version.h"

#include <charconv>

std::vector<int> VersionNumbers(std::string_view text) {
    std::vector<int> parts;
    const char* at = text.data();
    const char* end = at + text.size();
    while (true) {
        int part = 0;
        const auto [stop, error] = std::from_chars(at, end, part);
        if (error != std::errc() || part < 0) return {};
        parts.push_back(part);
        if (stop == end) return parts;
        if (*stop != '.') return {};
        at = stop + 1;
    }
}
