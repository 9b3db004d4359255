// Named colours and numbers that control how something is drawn. FindMaterial always returns the same material for a
// path, so a change applies wherever it is used.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Types.h"
#include "engine/scene/Object.h"

class Material final : public Object {
public:
    Color GetColor(std::string_view name) const;  // white when it was never set
    void SetColor(std::string_view name, Color color);
    float GetFloat(std::string_view name) const;  // 0 when it was never set
    void SetFloat(std::string_view name, float value);

private:
    std::map<std::string, Color, std::less<>> colors_;
    std::map<std::string, float, std::less<>> floats_;
};
using MaterialPtr = std::shared_ptr<Material>;

MaterialPtr FindMaterial(std::string_view path);       // "Materials/Outline"; null for an empty path
bool Read(std::string_view text, MaterialPtr& value);  // reads a Value<MaterialPtr>
