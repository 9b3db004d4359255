// Registers the screens of the green challenge and samples of them.
#pragma once

void RegisterLGGreenScreens();
void RegisterLGGreenSamples();
void RegisterLGGreenEntrySamples();  // the screens before and after a round
