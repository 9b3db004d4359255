// Registers the screens of all solo games except the green challenge, and their previews.
#pragma once

void RegisterLGModeScreens();
void RegisterLGConquestScreenPreviews();
void RegisterLGSeasonScreenPreviews();
