// The row of stages on the birdie challenge's screen and in its results.
#pragma once

#include "league/modes/screens/LGBirdieMatchUISatgeItem.h"

namespace BirdieStages {
int Count(int courseId);  // of the stages in use
// The first `passed` stages are passed, the next one is current. `selected` counts from 1; 0: none.
void Show(const FieldList<LGBirdieMatchUISatgeItem>& stages, int passed, int count, int selected);
}  // namespace BirdieStages
