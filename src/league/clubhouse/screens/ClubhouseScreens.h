// Registers the screens that league players use between games, and their sample data.
#pragma once

void RegisterClubhouseScreens();
void RegisterClubhouseSamples();  // for pictures of the screens
void RegisterGoalSamples();
