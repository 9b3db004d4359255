// Sprites by path, for templates and code.
#pragma once

#include <string_view>

#include "engine/canvas/Painter.h"

// "Icons/lock" is a single picture, "mainBtn/lock" the sprite "lock" of the atlas "SpriteAtlas/mainBtn". A missing one
// is logged once and replaced by "Icons/default". An empty path returns null.
SpritePtr FindSprite(std::string_view path);
bool Read(std::string_view text, SpritePtr& value);  // reads a Value<SpritePtr>; false when the sprite is missing
