// What this room puts into the ports of the canvas and the scene. Inside this room only.
#pragma once

#include <memory>

#include "engine/canvas/Painter.h"
#include "engine/scene/Sound.h"

std::shared_ptr<SpriteSource> MakeSpriteSource();
std::shared_ptr<FontMeter> MakeFontMeter();
std::shared_ptr<Sounds::Output> MakeSoundOutput();  // null without a sound device
