// Makes the screens of this room known to templates and to the screen frame.
#pragma once

void RegisterCommonScreens();
void FillScreenPorts();        // what the rooms without a screen ask for
void RegisterCommonSamples();  // for the preview
