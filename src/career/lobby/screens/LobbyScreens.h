// Makes the screens of the career lobby, and the rows on them, known by name.
#pragma once

void RegisterLobbyScreens();
void RegisterLobbySamples();  // what to show in pictures of them
void RegisterHomeSamples();
