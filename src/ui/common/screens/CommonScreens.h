// Registers the screens of this folder.
#pragma once

void RegisterCommonScreens();
void FillScreenPorts();        // lets code that doesn't depend on screens open these and LoadingUI (core/Ports.h)
void RegisterCommonSamples();  // see Samples.h
