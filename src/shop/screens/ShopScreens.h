// Registers the shop's screens and cells, so that templates can create them by name, and the windows of our own store
// and videos.
#pragma once

void RegisterShopScreens();
void RegisterShopSamples();  // sample data for pictures of them
