// Makes the screens of what a golfer learns, earns and owns, and the rows on them, known by name.
#pragma once

void RegisterProgressionScreens();
void RegisterProgressionSamples();  // what to show in pictures of them
