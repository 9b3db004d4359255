// Makes the screens of the celebrity cup, and the rows on them, known by name.
#pragma once

void RegisterPairScreens();
void RegisterPairSamples();  // what to show in pictures of them
