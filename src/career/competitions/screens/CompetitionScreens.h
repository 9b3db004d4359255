// Registers the screens of this folder and the rows on them, so that they can be created by name.
#pragma once

void RegisterCompetitionScreens();
void RegisterLeaderboardScreenPreviews();
void RegisterCompetitionScreenPreviews();
