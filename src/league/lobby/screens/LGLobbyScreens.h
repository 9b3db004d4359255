// Makes the screens around the league's lobby known, and their sample data.
#pragma once

void RegisterLGLobbyScreens();
void RegisterLGLobbySamples();
