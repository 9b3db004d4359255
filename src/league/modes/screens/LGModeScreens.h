// Registers the screens of all solo games but the green challenge, and their sample data.
#pragma once

void RegisterLGModeScreens();
void RegisterLGConquestSamples();
void RegisterLGSeasonSamples();
