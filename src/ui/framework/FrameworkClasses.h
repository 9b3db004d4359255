// Registers the frame, its layers and the transitions for use in templates. Also sets TheScreens (core/IScreens.h), so
// that code that doesn't depend on screens can open them.
#pragma once

void RegisterFrameworkClasses();
