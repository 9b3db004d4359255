// Shows amounts in a text. CountTo counts up or down from the number that the text shows.
#pragma once

#include "engine/canvas/Text.h"

void ShowNumber(Text* text, std::int64_t value);  // without an animation
void CountTo(Text* text, std::int64_t value);
