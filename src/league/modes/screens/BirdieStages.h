// The ladder of stages, on the challenge's own screen and at the end of a try.
#pragma once

#include "league/modes/screens/LGBirdieMatchUISatgeItem.h"

namespace BirdieStages {
int Count(int courseId);  // of the stages in use
// `passed` stages lie behind, the next one is current; `selected` is 0 for none.
void Show(const FieldList<LGBirdieMatchUISatgeItem>& stages, int passed, int count, int selected);
}  // namespace BirdieStages
