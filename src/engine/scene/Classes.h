// Component classes by name, so that templates can create them. Each folder with components adds them in a function
// that the program calls at its start. Static objects would not work: the linker drops them from static libraries.
//     Classes::Add<Slider>();
#pragma once

#include "engine/scene/Component.h"

namespace Classes {
using Maker = std::unique_ptr<Component> (*)();
void Add(std::string_view name, Maker maker);
template <class T>
void Add() {
    Add(TypeName<T>(), &NewComponent<T>);
}
bool Has(std::string_view name);
std::unique_ptr<Component> Make(std::string_view name);  // null for an unknown name
std::vector<std::string> Names();                        // in the order in which they were added
}  // namespace Classes
