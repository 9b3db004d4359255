// The levels of head-to-head matches, and their boxes that the player can open.
#pragma once

namespace LGLevels {
bool IsLevelBoxCanGet(int matchId);                 // the player has won enough cups and not opened the box yet
bool HasBoxBetween(int firstLevel, int lastLevel);  // both included
bool HasMainMatchRedDot();                          // any level
int MaxLevel();
}  // namespace LGLevels
