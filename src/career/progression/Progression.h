// Registers this folder's managers with the career facade. The program and tests call it before any of them is used.
#pragma once

void InstallProgression();
