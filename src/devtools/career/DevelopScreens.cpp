/*
 * Enters the developer screens in the registries that create things by name. List classes go to
 * Classes, panels and row items go to Templates, and a few panels also get a preview that supplies
 * their properties. RegisterDevelopScreens does all of this, since it ends by calling
 * RegisterDevelopScreenPreviews.
 */
#include "devtools/career/DevelopScreens.h"

#include "data/conf/ConfCalendarEnums.h"
#include "devtools/career/AllEventUI.h"
#include "devtools/career/DebugUI.h"
#include "devtools/career/DevForUITestUI.h"
#include "devtools/career/DevelopBonvaUI.h"
#include "devtools/career/DevelopListAnimUI.h"
#include "devtools/career/DevelopManagerValuesUI.h"
#include "devtools/career/DevelopMatchScheduleUI.h"
#include "devtools/career/DevelopTimeLineUI.h"
#include "devtools/career/DevelopUI.h"
#include "devtools/career/FrameInfoUI.h"
#include "devtools/career/TestRankAnimUI.h"
#include "engine/template/Templates.h"
#include "ui/common/ScreenPreviews.h"

void RegisterDevelopScreens() {
    // A screen with a list needs three entries: its list class here, and its panel and row item
    // among the templates below.
    Classes::Add<DevelopMultiBattleOSA>();
    Classes::Add<DevelopTimeLineOSA>();
    Classes::Add<DevelopMatchScheduleOSA>();
    Classes::Add<DevelopListOSA>();
    Classes::Add<AllRandomEventTestOSA>();
    Classes::Add<TestRankAnimOSA>();

    Templates::Add<DevelopUI>();
    Templates::Add<DevelopMultiBattleResultItem>();
    Templates::Add<DevelopManagerValuesUI>();
    Templates::Add<DevelopTimeLineUI>();
    Templates::Add<DevelopTimeLineItem>();
    Templates::Add<DevelopMatchScheduleUI>();
    Templates::Add<DevelopMatchScheduleItem>();
    Templates::Add<DevelopBonvaUI>();
    Templates::Add<DevelopListAnimUI>();
    Templates::Add<DevelopListItem>();
    Templates::Add<AllEventUI>();
    Templates::Add<RandomEventTestItem>();
    Templates::Add<FrameInfoUI>();
    Templates::Add<DevForUITestUI>();
    Templates::Add<DebugUI>();
    Templates::Add<TestRankAnimUI>();
    Templates::Add<TestRankAnimItem>();
    RegisterDevelopScreenPreviews();
}

void RegisterDevelopScreenPreviews() {
    // The comma operator runs CreateGolferIfMissing first and then returns nullptr: this panel
    // needs a golfer but no properties.
    ScreenPreviews::Add("DevelopUI", [] { return ScreenPreviews::CreateGolferIfMissing(), nullptr; });
    ScreenPreviews::Add("FrameInfoUI", [] { return nullptr; });
    ScreenPreviews::Add("DevelopMatchScheduleUI", [] {
        // The arguments are TimelineId, MatchId and Stage, in that order.
        return std::make_shared<DevelopMatchScheduleProperties>(100201, ConfMatchEnum::Tier_B, 1);
    });
}
