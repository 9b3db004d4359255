// Registers the components of this folder, so that templates can create them by name.
#pragma once

void RegisterCanvasClasses();
