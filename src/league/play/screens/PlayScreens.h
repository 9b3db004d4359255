// Registers the shot screen, its parts, and their previews.
#pragma once

void RegisterLGPlayScreens();
void RegisterClipScreenPreviews();
void RegisterLGPlayScreenPreviews();
