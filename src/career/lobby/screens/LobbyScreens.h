// Makes the screens of the career lobby, and the rows on them, known by name.
#pragma once

void RegisterLobbyScreens();
