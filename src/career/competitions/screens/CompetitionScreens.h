// Makes the screens of results of rounds and competitions, and the rows on them, known by name.
#pragma once

void RegisterCompetitionScreens();
void RegisterBoardSamples();
void RegisterCompetitionSamples();  // what to show in pictures of them
