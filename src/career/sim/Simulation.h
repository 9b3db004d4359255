// The simulation's entry in the career facade.
#pragma once

// Registers its managers; once, before the first getter of GameLogic.
void InstallSimulation();
