// Makes the screens of what a golfer learns, earns and owns, and the rows on them, known by name.
#pragma once

void RegisterProgressionScreens();  // all of the room; each larger feature adds its own with its samples:
void RegisterTraining();
void RegisterTalents();
void RegisterClubs();
void RegisterBalls();
void RegisterAwards();
void RegisterPass();
void RegisterWheel();
void RegisterOffers();
void RegisterTree();
void RegisterProgressionSamples();  // what to show in pictures of them
