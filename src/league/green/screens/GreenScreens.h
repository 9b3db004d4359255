// Makes the screens of the green challenge known, and rounds to look at.
#pragma once

void RegisterLGGreenScreens();
void RegisterLGGreenSamples();
void RegisterLGGreenEntrySamples();  // the screens before and after a round
