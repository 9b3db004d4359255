// A short text made of sprites, one for each character: scores, counters, prices.
//     <Node><Component class="ImageFont" spriteAtlasName="digits" perfix="gold_" text="1,234"/></Node>
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Image.h"
#include "engine/scene/Field.h"

class ImageFont final : public Component {
public:
    Value<std::string> text{this, "text"};
    Value<std::string> spriteAtlasName{this, "spriteAtlasName"};  // "digits" is the atlas "SpriteAtlas/digits"
    Value<std::string> perfix{this, "perfix"};        // sprite names: perfix + "7" for 7, perfix + "a" for a comma
    Value<float> spaceWidth{this, "spaceWidth", 10};  // also the width of characters without a sprite
    Value<float> charDistanceX{this, "charDistanceX", 2};
    Value<bool> raycastTarget{this, "raycastTarget", false};
    Value<Color> color{this, "color"};

    // Lays out the sprites. With `ignoreSame`, does nothing when the text is the same as last time.
    void RefreshStringImage(bool ignoreSame);
    RectTransform* NowRectTrans() const { return RectTransform::Of(GetNode()); }

    void OnEnable() override { RefreshStringImage(true); }
    void OnValueChanged() override;
    void CopyFrom(const Component& original, const CopyMap& copies) override;

private:
    Image* GetOrCreateGlyph(std::size_t index);
    std::vector<Ref<Image>> charImageList_;
    std::string oldStr_;
};
