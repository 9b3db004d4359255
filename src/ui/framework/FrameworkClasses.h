// Makes the frame, its layers and the transitions known by name to templates, and hands the game's rooms without a
// screen the way to it (core/IScreens.h).
#pragma once

void RegisterFrameworkClasses();
