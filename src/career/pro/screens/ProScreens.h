// Makes the screens of the professional season, and the rows on them, known by name.
#pragma once

void RegisterProScreens();
void RegisterProSamples();  // what to show in pictures of them
void RegisterCupSamples();
void RegisterDraftSamples();
