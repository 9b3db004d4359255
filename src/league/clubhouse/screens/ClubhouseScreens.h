// Makes the screens between two matches of the league known, and their sample data.
#pragma once

void RegisterClubhouseScreens();
void RegisterClubhouseSamples();  // what to show in pictures of them
void RegisterGoalSamples();
