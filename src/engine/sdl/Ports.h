// This folder's implementations of the ports of canvas and scene. For this folder only.
#pragma once

#include <memory>

#include "engine/canvas/Painter.h"
#include "engine/scene/Sound.h"

std::shared_ptr<SpriteSource> MakeSpriteSource();
std::shared_ptr<FontMeter> MakeFontMeter();
std::shared_ptr<Sounds::Output> MakeSoundOutput();  // null without a sound device
