// Registers the screens of the league's lobby and their sample data.
#pragma once

void RegisterLGLobbyScreens();
void RegisterLGLobbySamples();
