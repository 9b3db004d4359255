// Makes the shot screen and its pieces known, and sample holes to look at.
#pragma once

void RegisterLGPlayScreens();
void RegisterClipSamples();
void RegisterLGPlaySamples();
