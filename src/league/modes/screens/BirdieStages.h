// The row of stages on the birdie challenge's screen and in its results.
#pragma once

#include "league/modes/screens/LGBirdieMatchUISatgeItem.h"

namespace BirdieStages {
int Count(int courseId);  // the number of stages in use
// The first `passedStages` stages are shown as passed, the next one as current. `selected`: number of a stage, or 0 for
// none.
void Show(const FieldList<LGBirdieMatchUISatgeItem>& stages, int passedStages, int count, int selected);
}  // namespace BirdieStages
