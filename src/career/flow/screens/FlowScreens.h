// Makes the screens of the walk known by name, and gives the walk its way to all screens.
#pragma once

void RegisterFlowScreens();  // and fills CareerScreens()
void RegisterFlowSamples();  // what to show in pictures of them
void RegisterCeremonySamples();
