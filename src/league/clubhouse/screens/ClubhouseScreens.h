// Registers the screens that league players use between games, and their previews.
#pragma once

void RegisterClubhouseScreens();
void RegisterClubhouseScreenPreviews();
void RegisterGoalScreenPreviews();
