/*
 * Builds the text as a row of child images, one for each char, and sizes the node to fit. A
 * refresh collects the existing glyph nodes, gives each char its sprite while adding up the width,
 * hides the glyphs left over, and then places the row. Placing needs a second pass because the
 * starting point depends on the total width.
 */
#include "ui/common/ImageFont.h"

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"

namespace {
// Marks the child nodes that belong to the text; refreshing leaves other children alone.
constexpr std::string_view kGlyphNamePrefix = "Char_";
}

void ImageFont::OnValueChanged() {
    // Refreshes even for the same text, since the atlas, colour or spacing may have changed.
    if (IsActiveAndEnabled()) RefreshStringImage(false);
}

void ImageFont::CopyFrom(const Component& original, const CopyMap& copies) {
    Component::CopyFrom(original, copies);
    oldStr_ = static_cast<const ImageFont&>(original).oldStr_;  // the glyphs were copied with the node
}

// Callers must count up from 0 without gaps, so that a new glyph lands in the list at its own
// index.
Image* ImageFont::GetOrCreateGlyph(std::size_t index) {
    Image* image = index < charImageList_.size() ? charImageList_[index].Get() : nullptr;
    if (!image) {
        RectTransform* rect =
            RectTransform::Create(std::string(kGlyphNamePrefix) + std::to_string(index), GetNode(), Vec2{});
        rect->SetPivot({0, 0.5f});
        image = rect->GetNode()->Add<Image>();
        charImageList_.push_back(image);
    }
    image->GetNode()->SetActive(true);
    image->takesTouches = raycastTarget.Get();
    image->color = color.Get();
    return image;
}

void ImageFont::RefreshStringImage(bool ignoreSame) {
    // Rebuilt from the children, hidden ones included, so that glyphs copied along with the node
    // are reused.
    charImageList_.clear();
    for (Node* child : GetNode()->Children()) {
        Image* image = child->Name().starts_with(kGlyphNamePrefix) ? child->Get<Image>() : nullptr;
        if (image) charImageList_.push_back(image);
    }
    const std::string shownText = IsBlank(text.Get()) ? "" : text.Get();
    if (ignoreSame && shownText == oldStr_) return;
    oldStr_ = shownText;

    const std::string atlas = "SpriteAtlas/" + spriteAtlasName.Get();
    float width = 0, height = 0;
    std::size_t count = 0;
    for (; count < shownText.size(); ++count) {
        const char letter = shownText[count] == ',' ? 'a' : shownText[count];
        const std::string name = perfix.Get() + letter;
        Image* image = GetOrCreateGlyph(count);
        SpritePtr sprite = letter == ' ' ? nullptr : CanvasBackend::TheSprites().FindInAtlas(atlas, name);
        RectTransform* rect = image->Rect();
        if (sprite) {
            image->sprite = sprite;
            image->SetNativeSize();
        } else {
            // Such a glyph keeps its place in the row but is made transparent below.
            rect->SetWidth(spaceWidth);
            if (letter != ' ') {
                GolfDebug::LogWarning(Utility::SafeFormat(
                    "ImageFont RefreshToString : no sprite loaded . atlasPath : {0} , imageName : {1}", atlas, name));
            }
        }
        image->SetAlpha(sprite ? 1 : 0);
        // The first glyph sets the height of the whole text.
        if (count == 0) height = rect->Height();
        width += rect->Width() + (count == 0 ? 0 : charDistanceX.Get());
    }
    for (std::size_t i = count; i < charImageList_.size(); ++i) charImageList_[i]->GetNode()->SetActive(false);

    RectTransform* wholeRect = NowRectTrans();
    wholeRect->SetWidth(width);
    wholeRect->SetHeight(height);
    // Glyphs have their pivot at the left edge, halfway up. Three glyphs 20 wide with a distance
    // of 2 make 64; with the node's pivot in the middle they start at -32, -10 and 12, and end at
    // 32.
    float x = -width * wholeRect->Pivot().x;
    const float y = -height * (wholeRect->Pivot().y - 0.5f);
    for (std::size_t i = 0; i < count; ++i) {
        RectTransform* rect = charImageList_[i]->Rect();
        rect->SetLocalPosition({x, y, 0});
        x += rect->Width() + charDistanceX;
    }
}
