// Registers the screens of the green challenge and their previews.
#pragma once

void RegisterLGGreenScreens();
void RegisterLGGreenScreenPreviews();
void RegisterLGGreenEntryScreenPreviews();  // previews of the screens before and after a round
