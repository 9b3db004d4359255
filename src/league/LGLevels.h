// The levels of head-to-head matches, and their boxes that the player can open.
#pragma once

namespace LGLevels {
bool IsLevelBoxCanGet(int matchId);  // the player has won enough cups and not opened the box yet
bool HasClaimableBoxBetween(int firstLevel, int lastLevel);  // includes both levels
bool HasMainMatchRedDot();                                   // whether any level has a box to open
int MaxLevel();
}  // namespace LGLevels
