// Registers the screens of this folder, and connects the walk (RoundController.h) with the screens of the career.
#pragma once

void RegisterFlowScreens();  // also sets CareerScreens()
void RegisterFlowSamples();  // for pictures of these screens
void RegisterCeremonySamples();
