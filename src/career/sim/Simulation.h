// The simulation's entry in the career facade.
#pragma once

// Registers the simulation's managers. Must be called before the first getter of GameLogic.
void InstallSimulation();
