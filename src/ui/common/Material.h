// Named colours and numbers for a way of drawing. All who ask for the same path share one, and see the last values.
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

MaterialPtr FindMaterial(std::string_view path);       // "Materials/Outline"; none for a blank path
bool Read(std::string_view text, MaterialPtr& value);  // for Value<MaterialPtr>
