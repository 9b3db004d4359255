/*
 * Registers the cup's parts in two groups, plain classes first and templates after them, and then
 * adds the previews. A new screen or row of the cup needs its own line here before it can be
 * created by name.
 */
#include "career/pairs/screens/CelebrityCupScreens.h"

#include "career/pairs/screens/CelebrityCard.h"
#include "career/pairs/screens/CrossStarConditionUI.h"
#include "career/pairs/screens/CrossStarGiftUI.h"
#include "career/pairs/screens/CrossStarHolesGradeUI.h"
#include "career/pairs/screens/CrossStarInviteResultUI.h"
#include "career/pairs/screens/CrossStarObtainItemsUI.h"
#include "career/pairs/screens/CrossStarRecordUI.h"
#include "career/pairs/screens/CrossStarRewardUI.h"
#include "career/pairs/screens/CrossStarRogueSelectUI.h"
#include "career/pairs/screens/CrossStarSpiderUI.h"
#include "career/pairs/screens/CrossStarUI.h"
#include "engine/template/Templates.h"

void RegisterCelebrityCupScreens() {
    Classes::Add<CelebrityCard>();
    Classes::Add<PairPlayerText>();
    // The two lists are registered as classes, while their rows, CrossStarHoleGradeItem and
    // CrossStarRecordItem, are among the templates below.
    Classes::Add<CrossStarHoleGradeOSA>();
    Classes::Add<CrossStarRecordOSA>();

    Templates::Add<CrossStarUI>();
    Templates::Add<CrossStarItem>();
    Templates::Add<CrossStarConditionUI>();
    Templates::Add<CrossStarInviteResultUI>();
    Templates::Add<CrossStarSpiderUI>();
    Templates::Add<CrossStarSpiderGroupItem>();
    Templates::Add<CrossStarSpiderPlayerItem>();
    Templates::Add<BracketLines>();
    Templates::Add<CrossStarHolesGradeUI>();
    Templates::Add<CrossStarHoleGradeItem>();
    Templates::Add<CrossStarRogueSelectUI>();
    Templates::Add<CrossStarRogueSelectItem>();
    Templates::Add<CrossStarRewardUI>();
    Templates::Add<CrossStarObtainItemsUI>();
    Templates::Add<CrossStarGiftUI>();
    Templates::Add<CrossStarRecordUI>();
    Templates::Add<CrossStarRecordItem>();
    // The previews refer to the screens by name, so they follow the registrations.
    RegisterCelebrityCupScreenPreviews();
}
