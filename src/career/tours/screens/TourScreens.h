// Registers the screens of the individual tours and the rows on them, so that they can be created by name.
#pragma once

void RegisterTourScreens();
void RegisterTourScreenPreviews();
