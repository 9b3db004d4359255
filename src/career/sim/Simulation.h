// Adds the simulation to the career facade (facade/GameLogic.h).
#pragma once

// Must be called before the first getter of GameLogic.
void RegisterSimulationManagers();
