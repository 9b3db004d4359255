/*
 * Looks up drawing values by name, and hands out one shared Material for each path, created empty
 * on the first request.
 */
#include "ui/common/Material.h"

Color Material::GetColor(std::string_view name) const {
    const auto found = colors_.find(name);
    return found == colors_.end() ? Color{} : found->second;
}
void Material::SetColor(std::string_view name, Color color) { colors_.insert_or_assign(std::string(name), color); }

float Material::GetFloat(std::string_view name) const {
    const auto found = floats_.find(name);
    return found == floats_.end() ? 0 : found->second;
}
void Material::SetFloat(std::string_view name, float value) { floats_.insert_or_assign(std::string(name), value); }

MaterialPtr FindMaterial(std::string_view path) {
    // Keeps each material until the program ends, so its values outlast the components that use
    // it. The path is only a key here; nothing is loaded from it.
    static std::map<std::string, MaterialPtr, std::less<>> materials;
    if (path.empty()) return nullptr;
    const auto found = materials.find(path);
    if (found != materials.end()) return found->second;
    return materials.emplace(path, std::make_shared<Material>()).first->second;
}

bool Read(std::string_view text, MaterialPtr& value) {
    // Any text is accepted, and an empty one sets null.
    value = FindMaterial(text);
    return true;
}
