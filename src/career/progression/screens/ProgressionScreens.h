// Registers the screens of this folder and the rows on them, so that they can be created by name.
#pragma once

void RegisterProgressionScreens();  // also calls the Register...Screens functions below
void RegisterTrainingScreens();
void RegisterTalentScreens();
void RegisterClubScreens();
void RegisterBallScreens();
void RegisterAchievementScreens();
void RegisterBattlePassScreens();
void RegisterLuckyWheelScreens();
void RegisterOfferScreens();
void RegisterChristmasTreeScreens();
void RegisterProgressionScreenPreviews();  // adds the previews that the functions above don't add
