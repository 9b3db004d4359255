// An outline around the text or picture beside it.
//     <Text text="BIRDIE"><Component class="MyOutline" outlineColor="#1C2A24" outlineWidth="2"/></Text>
#pragma once

#include "engine/canvas/Brush.h"
#include "engine/scene/Field.h"
#include "ui/common/Material.h"

class MyOutline final : public Component, public MeshChanger {
public:
    // One that several outlines name is shared: all show the values written last. Without one, each has its own.
    Value<MaterialPtr> shaderMat{this, "shaderMat"};
    Value<Color> outlineColor{this, "outlineColor"};
    Value<float> outlineWidth{this, "outlineWidth", 0};  // units

    void OnEnable() override;
    void OnValue() override;
    void OnParentChanged() override;

    // Makes each triangle larger by the outline's width and remembers the part of the texture that it had.
    void ChangeMesh(MeshData& mesh) override;
    bool DrawMesh(Brush& brush, const TexturePtr& texture, const MeshData& mesh) override;

private:
    Material& Used() { return shaderMat.Get() ? *shaderMat.Get() : own_; }
    void Refresh();
    Material own_;
};
