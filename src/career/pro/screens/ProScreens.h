// Registers the screens of the professional season and the rows on them, so that they can be created by name.
#pragma once

void RegisterProScreens();
void RegisterProScreenPreviews();  // also calls the two functions below
void RegisterNationsCupScreenPreviews();
void RegisterDraftScreenPreviews();
