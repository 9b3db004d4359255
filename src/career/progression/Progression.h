// Hands this room's managers to the career facade. The program and tests call it once, before the first getter.
#pragma once

void InstallProgression();
