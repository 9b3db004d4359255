// Makes the screens of the matches that are played alone known, and their sample data.
#pragma once

void RegisterLGModeScreens();
void RegisterLGConquestSamples();
void RegisterLGSeasonSamples();
