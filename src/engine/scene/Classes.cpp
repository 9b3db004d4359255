#include "engine/scene/Classes.h"

#include <algorithm>

namespace {
std::vector<std::pair<std::string, Classes::Maker>>& RegisteredClasses() {
    static std::vector<std::pair<std::string, Classes::Maker>> table;
    return table;
}
Classes::Maker* FindMaker(std::string_view name) {
    const auto found = std::find_if(RegisteredClasses().begin(), RegisteredClasses().end(),
                                    [&](const auto& row) { return row.first == name; });
    return found == RegisteredClasses().end() ? nullptr : &found->second;
}
}  // namespace

void Classes::Add(std::string_view name, Maker maker) {
    // The class added last counts, so that tests can replace a class of the game.
    if (Maker* const existing = FindMaker(name)) {
        *existing = maker;
    } else {
        RegisteredClasses().emplace_back(name, maker);
    }
}
bool Classes::Has(std::string_view name) { return FindMaker(name) != nullptr; }
std::unique_ptr<Component> Classes::Make(std::string_view name) {
    const Maker* const maker = FindMaker(name);
    return maker ? (*maker)() : nullptr;
}
std::vector<std::string> Classes::Names() {
    std::vector<std::string> names;
    for (const auto& row : RegisteredClasses()) names.push_back(row.first);
    return names;
}
