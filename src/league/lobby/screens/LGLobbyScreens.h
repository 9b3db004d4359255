// Registers the screens of the league's lobby and their previews.
#pragma once

void RegisterLGLobbyScreens();
void RegisterLGLobbyScreenPreviews();
