// Amounts of the league that count to their next value while the player looks. What is shown is read from the text.
#pragma once

#include "engine/canvas/Text.h"

void ShowNumber(Text* text, std::int64_t value);  // at once
void CountTo(Text* text, std::int64_t value);
