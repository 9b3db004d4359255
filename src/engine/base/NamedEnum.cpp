/*
 * Splits the text of an enumeration at its commas and numbers the names as the compiler does. For
 * "GOOD = 1, BAD = 2, AWFUL", Parse sets `next` to 1 and then 2, and AWFUL gets the 3 left by the
 * increment. The names are views into `enumerators`, which must outlive them.
 */
#include "engine/base/NamedEnum.h"

#include <algorithm>
#include <charconv>
#include <ostream>

std::vector<EnumEntry> named_enum::Parse(std::string_view enumerators) {
    std::vector<EnumEntry> entries;
    int next = 0;
    while (!enumerators.empty()) {
        std::string_view item = enumerators.substr(0, enumerators.find(','));
        // The last item has no comma after it, hence the minimum.
        enumerators.remove_prefix(std::min(enumerators.size(), item.size() + 1));
        const auto trim = [](std::string_view s) {
            while (!s.empty() && s.front() == ' ') s.remove_prefix(1);
            while (!s.empty() && s.back() == ' ') s.remove_suffix(1);
            return s;
        };
        const auto equals = item.find('=');
        if (equals != item.npos) {
            const auto digits = trim(item.substr(equals + 1));
            std::from_chars(digits.data(), digits.data() + digits.size(), next);
            item = item.substr(0, equals);
        }
        if (item = trim(item); !item.empty()) entries.push_back({item, next++});
    }
    return entries;
}

void named_enum::Print(std::string_view enumerators, int value, std::ostream& out) {
    // Prints "BAD = 2", both names if two share the value, or just the number if none has it.
    for (const EnumEntry& entry : Parse(enumerators)) {
        if (entry.value == value) out << entry.name << " = ";
    }
    out << value;
}
