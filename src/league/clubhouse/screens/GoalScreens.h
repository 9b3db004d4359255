// Makes the pages of what players are after known, and their sample data: awards, quests, the pass, statistics.
#pragma once

void RegisterGoalScreens();
void RegisterGoalSamples();
