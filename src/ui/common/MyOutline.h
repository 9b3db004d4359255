// Draws an outline around the text or picture of its node.
//     <Text text="BIRDIE"><Component class="MyOutline" outlineColor="#1C2A24" outlineWidth="2"/></Text>
#pragma once

#include "engine/canvas/Brush.h"
#include "engine/scene/Field.h"
#include "ui/common/Material.h"

class MyOutline final : public Component, public MeshModifier {
public:
    // Outlines with the same material share its values: the last ones that were set. Without a material, each outline
    // has its own.
    Value<MaterialPtr> shaderMat{this, "shaderMat"};
    Value<Color> outlineColor{this, "outlineColor"};
    Value<float> outlineWidth{this, "outlineWidth", 0};  // units

    void OnEnable() override;
    void OnValueChanged() override;
    void OnParentChanged() override;

    // Enlarges each triangle by the outline's width. `uv2` keeps the part of the texture that it showed before.
    void ModifyMesh(MeshData& mesh) override;
    bool TryDrawMesh(Brush& brush, const TexturePtr& texture, const MeshData& mesh) override;

private:
    Material& ActiveMaterial() { return shaderMat.Get() ? *shaderMat.Get() : ownMaterial_; }
    void Refresh();
    Material ownMaterial_;
};
