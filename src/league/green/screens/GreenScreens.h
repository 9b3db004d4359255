// Registers the screens of the green challenge and their previews.
#pragma once

void RegisterGreenChallengeScreens();
void RegisterGreenChallengeScreenPreviews();
void RegisterGreenChallengeEntryScreenPreviews();  // previews of the screens before and after a round
