// Makes the frame, its layers and the transitions known by name to templates.
#pragma once

void RegisterFrameworkClasses();
