// Registers the screens of the professional season and the rows on them, so that they can be created by name.
#pragma once

void RegisterProScreens();
void RegisterProSamples();  // sample data for pictures of them; calls the next two
void RegisterCupSamples();
void RegisterDraftSamples();
