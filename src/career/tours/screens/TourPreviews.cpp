// Registers previews of the tour screens, with sample tours in different states: not open yet, open for entry, still
// being played by other golfers, and finished.
#include "career/sim/IndividualTours.h"
#include "career/tours/screens/TourDetailUI.h"
#include "career/tours/screens/TourFightObtainItemsUI.h"
#include "career/tours/screens/TourNoTicketUI.h"
#include "career/tours/screens/TourRewardUI.h"
#include "career/tours/screens/TourScreens.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/SideCompetitions.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using GameLogic::IndividualTour;

// Overwrites the style, country, status and abilities of the saved golfer, which the previews
// share. The loop replaces just the abilities that the dictionary holds after InitData, so it has
// to come last.
void PrepareGolfer(int level = 60) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    FastLink::RoleData().status = 70;
    GameLogic::Ability().InitData(0);
    for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability = UserAbility::Create(id, level);
}

// A tour that began `hoursAgo` hours ago. `hasMyGolfer`: the player's golfer is in it.
std::shared_ptr<TourDetailUIProperties> MakeTour(int ruleId, double hoursAgo, bool hasMyGolfer,
                                                 const char* name = "Theo Marsh", int abilityLevel = 60) {
    PrepareGolfer(abilityLevel);
    FastLink::RoleMiniData().name = name;
    // Counted back from the server time: 1.5 hours ago is 5400 seconds back, while -1 puts the
    // start 3600 seconds ahead, for a tour that isn't open yet.
    const Date start = TimeUtils::ServerDate().AddSeconds(-static_cast<std::int64_t>(hoursAgo * 3600));
    const auto tournament =
        IndividualTours::CreateSchedule(ConfTable<ConfIndividualTourRule>().GetOrThrow(ruleId), start);
    if (hasMyGolfer) IndividualTours::Play(*tournament);
    return std::make_shared<TourDetailUIProperties>(tournament, 0);
}

// A finished tour with a play-off that the player's golfer was in.
std::shared_ptr<TourDetailUIProperties> MakeTourWithPlayOff() {
    // Each pass builds and plays a whole new tour, and the loop ends with the first one whose
    // play-off includes the player's golfer. The abilities are set to 200 here instead of the
    // default 60.
    for (;;) {
        auto properties = MakeTour(101, 8, true, "Theo Marsh", 200);
        if (!properties->matchSchedule->playoffBattleData->players.contains(FastLink::RoleId())) continue;
        // Sets the final state by hand. The tour of "TourDetailUI:prize" also began 8 hours ago,
        // but its state is left as Play made it.
        properties->matchSchedule->state = MatchState::END;
        return properties;
    }
}

// Each pair is an id and a count, so {201, 15} becomes a resource item with id 201 and count 15.
std::vector<ItemData> MakeItems(std::initializer_list<std::pair<int, int>> counts) {
    std::vector<ItemData> items;
    for (const auto& [id, count] : counts) items.emplace_back(ConfItemTypeEnum::RESOUCE, id, count);
    return items;
}
}  // namespace

// Each preview prepares the saved data it depends on and then returns the properties for its page,
// or null where it has none to pass. A suffix after the colon tells variants of the same page
// apart.
void RegisterTourScreenPreviews() {
    ScreenPreviews::Add("TourUI", [] {
        PrepareGolfer();
        // Drops the tours that an earlier preview may have saved, so that the page doesn't start
        // from them.
        FastLink::RoleData().matchData.individualTourMatch = {};
        return nullptr;
    });
    ScreenPreviews::Add("TourUI:rich", [] {
        PrepareGolfer();
        GameLogic::Item().AddGood(300001, 1234, false);
        FastLink::RoleData().matchData.individualTourMatch = {};
        // The player's golfer has played two of the tours. One is over, and its prize can be claimed.
        IndividualTour().GetSchedules([](const auto& tournaments) {
            // The list is const but holds pointers, so these calls change the tours themselves and
            // not copies. The list must have at least three tours for index 2 to exist.
            IndividualTours::Play(*tournaments[1]);
            IndividualTours::Play(*tournaments[2]);
            // An end 60 seconds in the past makes the tour over at once. Its card stays in the
            // list only because the golfer has played in it, since TourUI hides other tours that
            // have ended.
            tournaments[2]->endDate = TimeUtils::ServerDate().AddSeconds(-60);
        });
        return nullptr;
    });
    ScreenPreviews::Add("TourDetailUI", [] { return MakeTour(101, 1, false); });
    ScreenPreviews::Add("TourDetailUI:wait", [] { return MakeTour(505, -1, false); });
    ScreenPreviews::Add("TourDetailUI:playing", [] { return MakeTour(303, 3, true, "WWWWWWWWWWWWWWWWWWWWWWWW"); });
    ScreenPreviews::Add("TourDetailUI:prize", [] { return MakeTour(101, 8, true); });
    ScreenPreviews::Add("TourDetailUI:end", MakeTourWithPlayOff);
    ScreenPreviews::Add("TourRewardUI", [] {
        // The prizes depend on the start date, so a fixed date keeps the preview from changing
        // with the day on which it is opened.
        return std::make_shared<TourRewardUIProperties>(ConfTable<ConfIndividualTourRule>().GetOrThrow(101),
                                                        Date(2027, 3, 25));
    });
    ScreenPreviews::Add("TourFightObtainItemsUI", [] {
        auto prizes = std::make_shared<TourFightObtainItemsUIProperties>();
        prizes->itemDataListRank = MakeItems({{1, 75000}, {201, 15}});
        prizes->itemDataListState = MakeItems({{201, 10}});
        return prizes;
    });
    ScreenPreviews::Add("TourNoTicketUI", [] {
        PrepareGolfer();
        return std::make_shared<TourNoTicketUIProperties>(ConfTable<ConfIndividualTourRule>().GetOrThrow(101));
    });
    ScreenPreviews::Add("TourBuyTicketUI", [] {
        PrepareGolfer();
        // Sets a fixed balance, so that what the page can offer doesn't depend on the diamonds in
        // the saved account.
        FastLink::GameData().SetDiamond(60);
        return nullptr;
    });
    ScreenPreviews::Add("TourBuyTicketUI:taken", [] {
        PrepareGolfer();
        FastLink::GameData().dailyData.SetTourTicketFree(false);
        return nullptr;
    });
}
