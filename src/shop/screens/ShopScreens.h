// Makes the shop's screens and cells known by name, and gives our own store and videos their faces.
#pragma once

void RegisterShopScreens();
void RegisterShopSamples();  // what to show in pictures of them
