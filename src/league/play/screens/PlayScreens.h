// Registers the shot screen, its parts, and samples of them.
#pragma once

void RegisterLGPlayScreens();
void RegisterClipSamples();
void RegisterLGPlaySamples();
