// Registers the screens before and after a head-to-head match, and their previews.
#pragma once

void RegisterDuelScreens();
void RegisterDuelScreenPreviews();
