// The name of a class without its namespace, at compile time; a forward declaration is enough. Screens, components and
// templates find each other by it.
#pragma once

#include <string_view>

template <class T>
constexpr std::string_view TypeName() {
    std::string_view name = __PRETTY_FUNCTION__;  // "... [with T = group::Name; ...]" or "... [T = group::Name]"
    name.remove_prefix(name.find("T = ") + 4);
    name = name.substr(0, name.find_first_of(";]"));
    const auto plain = name.substr(0, name.find('<'));
    const auto colon = plain.rfind("::");
    return colon == plain.npos ? name : name.substr(colon + 2);
}
