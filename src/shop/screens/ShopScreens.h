// Registers the shop's screens and cells, so that templates can create them by name, and the windows of the local store
// and videos.
#pragma once

void RegisterShopScreens();
void RegisterShopScreenPreviews();  // data with which these screens can be shown on their own
