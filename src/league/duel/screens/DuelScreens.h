// Registers the screens before and after a head-to-head match, and their sample data.
#pragma once

void RegisterDuelScreens();
void RegisterDuelSamples();
