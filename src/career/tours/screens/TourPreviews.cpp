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
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/GameLogic.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using GameLogic::IndividualTour;

void MakeEntrant(int level = 60) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    FastLink::RoleData().status = 70;
    GameLogic::Ability().InitData(0);
    for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability = UserAbility::Create(id, level);
}

// A tour that began `hoursAgo` hours ago. `isPlayed`: the player's golfer is in it.
std::shared_ptr<TourDetailUIProperties> Event(int rule, double hoursAgo, bool isPlayed, const char* name = "Theo Marsh",
                                              int ability = 60) {
    MakeEntrant(ability);
    FastLink::RoleMiniData().name = name;
    const Date start = TimeUtils::ServerDate().AddSeconds(-static_cast<std::int64_t>(hoursAgo * 3600));
    const auto event = IndividualTours::CreateSchedule(ConfTable<ConfIndividualTourRule>().Need(rule), start);
    if (isPlayed) IndividualTours::Play(*event);
    return std::make_shared<TourDetailUIProperties>(event, 0);
}

// A finished tour with a play-off that the player's golfer was in.
std::shared_ptr<TourDetailUIProperties> TourWithPlayOff() {
    for (;;) {
        auto shown = Event(101, 8, true, "Theo Marsh", 200);
        if (!shown->matchSchedule->playoffBattleData->players.contains(FastLink::RoleId())) continue;
        shown->matchSchedule->state = MatchState::END;
        return shown;
    }
}

std::vector<ItemData> Items(std::initializer_list<std::pair<int, int>> counts) {
    std::vector<ItemData> items;
    for (const auto& [id, count] : counts) items.emplace_back(ConfItemTypeEnum::RESOUCE, id, count);
    return items;
}
}  // namespace

void RegisterTourScreenPreviews() {
    ScreenPreviews::Add("TourUI", [] {
        MakeEntrant();
        FastLink::RoleData().matchData.individualTourMatch = {};
        return nullptr;
    });
    ScreenPreviews::Add("TourUI:rich", [] {
        MakeEntrant();
        GameLogic::Item().AddGood(300001, 1234, false);
        FastLink::RoleData().matchData.individualTourMatch = {};
        // The player's golfer has played two of the tours. One is over, and its prize can be claimed.
        IndividualTour().GetSchedules([](const auto& events) {
            IndividualTours::Play(*events[1]);
            IndividualTours::Play(*events[2]);
            events[2]->endDate = TimeUtils::ServerDate().AddSeconds(-60);
        });
        return nullptr;
    });
    ScreenPreviews::Add("TourDetailUI", [] { return Event(101, 1, false); });
    ScreenPreviews::Add("TourDetailUI:wait", [] { return Event(505, -1, false); });
    ScreenPreviews::Add("TourDetailUI:playing", [] { return Event(303, 3, true, "WWWWWWWWWWWWWWWWWWWWWWWW"); });
    ScreenPreviews::Add("TourDetailUI:prize", [] { return Event(101, 8, true); });
    ScreenPreviews::Add("TourDetailUI:end", TourWithPlayOff);
    ScreenPreviews::Add("TourRewardUI", [] {
        return std::make_shared<TourRewardUIProperties>(ConfTable<ConfIndividualTourRule>().Need(101),
                                                        Date(2027, 3, 25));
    });
    ScreenPreviews::Add("TourFightObtainItemsUI", [] {
        auto won = std::make_shared<TourFightObtainItemsUIProperties>();
        won->itemDataListRank = Items({{1, 75000}, {201, 15}});
        won->itemDataListState = Items({{201, 10}});
        return won;
    });
    ScreenPreviews::Add("TourNoTicketUI", [] {
        MakeEntrant();
        return std::make_shared<TourNoTicketUIProperties>(ConfTable<ConfIndividualTourRule>().Need(101));
    });
    ScreenPreviews::Add("TourBuyTicketUI", [] {
        MakeEntrant();
        FastLink::GameData().SetDiamond(60);
        return nullptr;
    });
    ScreenPreviews::Add("TourBuyTicketUI:taken", [] {
        MakeEntrant();
        FastLink::GameData().dailyData.SetTourTicketFree(false);
        return nullptr;
    });
}
