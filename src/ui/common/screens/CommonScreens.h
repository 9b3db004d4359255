// Makes the screens of this room known to templates and to the screen frame.
#pragma once

void RegisterCommonScreens();
void RegisterCommonSamples();  // for the preview
