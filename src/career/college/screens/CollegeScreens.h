// Makes the screens of the college season, and the rows on them, known by name.
#pragma once

void RegisterCollegeScreens();
void RegisterCollegeSamples();  // what to show in pictures of them
