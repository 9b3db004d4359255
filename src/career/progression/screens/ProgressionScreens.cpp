/*
 * Adds the classes for allotting experience and showing ability changes itself, and leaves the
 * other screens to one function for each group. A new group needs its call here too, since this is
 * the function that calls them. The previews come last.
 */
#include "career/progression/screens/ProgressionScreens.h"

#include "career/progression/screens/AbilityChangeUI.h"
#include "career/progression/screens/AbilityExpItem.h"
#include "career/progression/screens/AllotExpUI.h"
#include "career/progression/screens/ExpDotsItem.h"
#include "engine/template/Templates.h"

void RegisterProgressionScreens() {
    Classes::Add<AbilityChangeOSA>();

    Templates::Add<AllotExpUI>();
    Templates::Add<AddAbilityExpItem>();
    Templates::Add<ExpDotsItem>();
    Templates::Add<AbilityExpItem>();
    Templates::Add<AbilityChangeUI>();
    Templates::Add<AbilityChangeItem>();

    RegisterTrainingScreens();
    RegisterTalentScreens();
    RegisterClubScreens();
    RegisterBallScreens();
    RegisterAchievementScreens();
    RegisterBattlePassScreens();
    RegisterLuckyWheelScreens();
    RegisterOfferScreens();
    RegisterChristmasTreeScreens();
    RegisterProgressionScreenPreviews();
}
