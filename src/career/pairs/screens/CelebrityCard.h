// A celebrity's name and type, with a heart that shows how much they favour the player's golfer.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

struct ConfCelebrityNpc;

class CelebrityCard final : public Component {
public:
    Field<Image> typeImage{this, "typeImage"}, heartFgImage{this, "heartFgImage"};
    Field<Text> starNameText{this, "starNameText"};
    void SetData(const ConfCelebrityNpc& celebrity);
};
