// The land from the ball to the hole and beyond, as wide as the window, with the hole straight ahead. It is painted
// once for each lie, so that a frame only has to copy a picture.
//     landAhead->Show(hole.mapId, ball, map.holePos);
#pragma once

#include <optional>
#include <string>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Occluder.h"
#include "engine/canvas/Sprites.h"
#include "league/play/HoleLand.h"

class LandAhead final : public Graphic, public Occluder {
public:
    void Show(const std::string& mapId, Vector2Double ball, Vector2Double hole);  // metres on the map
    Vector2Double Ball() const { return ball_; }                                  // from where it is seen
    const HoleLand* Land() const { return land_ ? &*land_ : nullptr; }
    void TakeOverPictureOf(LandAhead& other);  // and shows it until Show is called
    void Draw(Brush& brush) override;
    Box OpaqueBox() const override;
    bool IsConfinedToRect() const override { return true; }

private:
    void Paint(const Box& window, float pixelsPerUnit);

    std::string mapId_;
    std::optional<HoleLand> land_;  // none when its file is missing or damaged
    Vector2Double ball_, hole_;
    TexturePtr picture_;       // may be higher than what is painted
    TexturePtr sparePicture_;  // painted next when another graphic has taken the first one
    bool isPainted_ = false;   // false: the picture shows another place
    Box paintedWindow_;        // units; the part of this graphic that the window shows
    float paintedPixelsPerUnit_ = 0;
};
