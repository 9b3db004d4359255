// What the levels of head-to-head matches owe the player. Red dots ask it, too.
#pragma once

namespace LGLevels {
bool IsLevelBoxCanGet(int matchId);                 // its cups are won, and its box is still closed
bool HasBoxBetween(int firstLevel, int lastLevel);  // both included
bool HasMainMatchRedDot();                          // any level
int MaxLevel();                                     // the last row's
}  // namespace LGLevels
