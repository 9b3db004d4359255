// Hands this room's managers to the career facade, and fills the core's ports that ask for the account. The program and
// tests call it once, before the first getter.
#pragma once

void InstallProgression();
