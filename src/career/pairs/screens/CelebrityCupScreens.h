// Registers the screens of the celebrity cup and the rows on them, so that they can be created by name.
#pragma once

void RegisterCelebrityCupScreens();
void RegisterCelebrityCupScreenPreviews();
