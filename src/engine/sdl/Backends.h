// Makes this folder's implementations of the interfaces of canvas and scene. For this folder only.
#pragma once

#include <memory>

#include "engine/canvas/Painter.h"
#include "engine/scene/Sound.h"

std::shared_ptr<SpriteSource> MakeSpriteSource();
std::shared_ptr<FontMetrics> MakeFontMetrics();
std::shared_ptr<Sounds::Output> MakeSoundOutput();  // null without a sound device
