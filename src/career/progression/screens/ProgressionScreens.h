// Registers the screens of this folder and the rows on them, so that they can be created by name.
#pragma once

void RegisterProgressionScreens();  // calls all functions below, too; each larger feature has one
void RegisterTraining();
void RegisterTalents();
void RegisterClubs();
void RegisterBalls();
void RegisterAwards();
void RegisterPass();
void RegisterWheel();
void RegisterOffers();
void RegisterTree();
void RegisterProgressionSamples();  // sample data for pictures of the other screens
