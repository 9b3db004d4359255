// The screens after a round, with real fields of golfers.
#include "Frames.h"
#include "OpenScreens.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/console/TournamentTrial.h"
#include "career/flow/CollegeData.h"
#include "career/flow/RoundData.h"
#include "career/sim/DayResultKinds.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "facade/GameLogic.h"

namespace {
using Event = std::shared_ptr<MatchSchedule>;

VOScheduleData Shown(const Event& event) { return {event, event->battleDatas.back()}; }

// The same event with fewer golfers.
Event Small(const Event& event, std::size_t golfers) {
    const auto small = std::make_shared<MatchSchedule>(*event);
    for (auto& round : small->battleDatas) {
        round = std::make_shared<BattleData>(*round);
        OrderedMap<int, PlayerData> kept;
        for (const auto& [id, player] : round->players) {
            if (kept.size() < golfers) kept[id] = player;
        }
        round->players = kept;
    }
    return small;
}

// ── frames ──

BattlePlayersDataOSA& Board(const Event& event) {
    Screens().CloseAll();
    Screens().ShowPanel<BattlePlayersDataUI>(std::make_shared<VOBattlePlayersData>(Shown(event), nullptr));
    for (int frame = 0; frame < 600; ++frame) Scene::RunFrame(1 / 60.0);
    return *Screens().GetPanel<BattlePlayersDataUI>()->roundPlayerDataItemOSA;
}

bool CheckFrameTimeOfMovingRow(const Event& event) {
    return JudgeMedianRound("a frame of a journey over 60 places", "... of the list scrolled", 1.5, 9, [&] {
        BattlePlayersDataOSA& list = Board(event);
        auto rows = list.listData();
        const int mine = list.PlayerRowIndex();
        Utility::MoveElement(rows, mine, 70);
        list.SetData(rows);
        list.PlayListAnim(70, 10);
        while (list.PlayerRowIndex() == 70) Scene::RunFrame(1 / 60.0);
        std::vector<double> journey;
        while (list.PlayerRowIndex() != 10) journey.push_back(Frames::Seconds());
        return Times{Median(journey), Median(Frames::Scrolled(Board(event)))};
    });
}

// ── the four screens ──

std::vector<Screen> RoundScreens(const Event& event, const Event& college) {
    const auto result = std::make_shared<BattleResult>(event, event->battleDatas.back(), 0, BattleExp{.BaseExp = 450});
    return {{"BattleStrokePlayHolesUI",
             [=] {
                 return std::make_shared<VOBattleStrokePlayHolesData>(VOBattleData(result->battleData), result.get(),
                                                                      false);
             }},
            {"AllotExpUI", [] { return std::make_shared<VOAllotExpData>(); }},
            {"BattlePlayersDataUI", [=] { return std::make_shared<VOBattlePlayersData>(Shown(event), nullptr); }},
            {"CGLBattleTeamsDataUI", [=] { return std::make_shared<VOCGLBattleTeamsData>(Shown(college)); }}};
}

}  // namespace

int main() {
    StartEmptyGame(Frames::Begin);

    const Event college = TournamentTrial(ConfMatchEnum::CGL, 1, {}).Play();
    TournamentTrial tour(ConfMatchEnum::Tier_S, 1, 400);
    GameLogic::Ability().InitData(0);
    const Event event = tour.Play(), ten = Small(event, 10);
    FastLink::RoleData().freeExp = 1200;
    DataManager::Instance().expTimes = 4;

    bool good = Compare(
        "data of four rounds for 100 golfers", [&] { VOBattlePlayersData(Shown(event), nullptr); }, "... for 10",
        [&] { VOBattlePlayersData(Shown(ten), nullptr); }, 15);
    good &=
        Frames::CheckScrollingWith100Golfers([&](int golfers) -> List& { return Board(golfers == 10 ? ten : event); });
    good &= CheckFrameTimeOfMovingRow(event);
    const auto screens = RoundScreens(event, college);
    good &= CheckScreenReopeningTime(screens, 4.2);
    good &= CheckScreensForLeaks(screens);
    return good ? 0 : 1;
}
