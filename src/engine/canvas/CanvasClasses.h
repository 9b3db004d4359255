// Makes all widgets of the canvas known by name to templates.
#pragma once

void RegisterCanvasClasses();
