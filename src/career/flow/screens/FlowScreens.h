// Registers the screens of this folder, and lets all screens open the next result page (RoundController.h).
#pragma once

void RegisterFlowScreens();         // also calls SetCareerScreens and registers all previews
void RegisterFlowScreenPreviews();  // also calls the function below
void RegisterCeremonyScreenPreviews();
