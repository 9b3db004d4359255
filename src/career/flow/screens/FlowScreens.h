// Registers the screens of this folder, and lets all screens open the next result page (RoundController.h).
#pragma once

void RegisterFlowScreens();         // also calls SetCareerScreens and the functions below
void RegisterFlowScreenPreviews();  // also calls the function below
void RegisterCeremonyScreenPreviews();
