// Makes the screens of the single tours, and the rows on them, known by name.
#pragma once

void RegisterTourScreens();
void RegisterTourSamples();  // what to show in pictures of them
