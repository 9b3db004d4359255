// Registers the screens of the college season and the rows on them, so that they can be created by name.
#pragma once

void RegisterCollegeScreens();
void RegisterCollegeScreenPreviews();
