// Makes the screens around a head-to-head match known, and their sample data.
#pragma once

void RegisterDuelScreens();
void RegisterDuelSamples();
