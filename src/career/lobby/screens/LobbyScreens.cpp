#include "career/lobby/screens/LobbyScreens.h"

#include "engine/template/Templates.h"

void RegisterLobbyScreens() {}
