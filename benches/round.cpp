// The screens after a round, with real fields of golfers.
#include "Frames.h"
#include "OpenScreens.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/console/TournamentTrial.h"
#include "career/flow/CollegeLeaderboard.h"
#include "career/flow/RoundData.h"
#include "career/sim/DayResultKinds.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "facade/Training.h"

namespace {
using Tournament = std::shared_ptr<MatchSchedule>;

// Pairs the tournament with its last round.
VOScheduleData MakeScheduleData(const Tournament& tournament) { return {tournament, tournament->battleDatas.back()}; }

// The same event with fewer golfers.
Tournament WithFewerGolfers(const Tournament& tournament, std::size_t golfers) {
    // Copying the schedule copies only the pointers to its rounds. Each round is therefore
    // replaced by a copy of its own before its players change; otherwise the full tournament would
    // lose golfers too.
    const auto copy = std::make_shared<MatchSchedule>(*tournament);
    for (auto& round : copy->battleDatas) {
        round = std::make_shared<BattleData>(*round);
        OrderedMap<int, PlayerData> players;
        for (const auto& [id, player] : round->players) {
            // Takes the first golfers in the order of the map, whatever their rank. A round with
            // fewer golfers than asked for keeps them all.
            if (players.size() < golfers) players[id] = player;
        }
        round->players = players;
    }
    return copy;
}

// ── frames ──

BattlePlayersDataOSA& OpenLeaderboard(const Tournament& tournament) {
    // Starts from a new panel each time, so references to the list of an earlier call are no
    // longer valid. The 600 frames are ten seconds, in which the page comes to rest.
    Screens().CloseAll();
    Screens().ShowPanel<BattlePlayersDataUI>(
        std::make_shared<VOBattlePlayersData>(MakeScheduleData(tournament), nullptr));
    for (int frame = 0; frame < 600; ++frame) Scene::RunFrame(1 / 60.0);
    return *Screens().GetPanel<BattlePlayersDataUI>()->roundPlayerDataItemOSA;
}

// Measures the animation in which the player's row climbs from place 70 to place 10, against plain
// scrolling of the same leaderboard.
bool CheckFrameTimeOfMovingRow(const Tournament& tournament) {
    return CheckMedianRatio("a frame of a journey over 60 places", "... of the list scrolled", 1.5, 9, [&] {
        BattlePlayersDataOSA& list = OpenLeaderboard(tournament);
        auto rows = list.listData();
        const int playerRow = list.PlayerRowIndex();
        // Puts the player's row at index 70 in a copy of the rows, which SetData then shows, so
        // that the journey has the same length wherever the golfer really finished.
        Utility::MoveElement(rows, playerRow, 70);
        list.SetData(rows);
        list.PlayListAnim(70, 10);
        while (list.PlayerRowIndex() == 70) Scene::RunFrame(1 / 60.0);
        // Frames before the row leaves index 70 are run but not measured. From then on each frame
        // counts until the row arrives at index 10, so both loops depend on the animation moving
        // the index.
        std::vector<double> frameSeconds;
        while (list.PlayerRowIndex() != 10) frameSeconds.push_back(Frames::MeasureFrame());
        // The leaderboard is opened again for scrolling, because the rows of the first one were
        // rearranged. The journey's median comes first, as braces evaluate from left to right.
        return Times{Median(frameSeconds), Median(Frames::MeasureScrolling(OpenLeaderboard(tournament)))};
    });
}

// ── the four screens ──

std::vector<Screen> RoundScreens(const Tournament& tournament, const Tournament& college) {
    const auto result =
        std::make_shared<BattleResult>(tournament, tournament->battleDatas.back(), 0, BattleExp{.BaseExp = 450});
    return {
        {"BattleStrokePlayHolesUI",
         [=] {
             // The data gets a plain pointer to the result. The function's captured shared pointer
             // keeps that result alive, so the list of screens must outlive the data made here.
             return std::make_shared<VOBattleStrokePlayHolesData>(VOBattleData(result->battleData), result.get(),
                                                                  false);
         }},
        {"AllotExpUI", [] { return std::make_shared<VOAllotExpData>(); }},
        {"BattlePlayersDataUI",
         [=] { return std::make_shared<VOBattlePlayersData>(MakeScheduleData(tournament), nullptr); }},
        {"CGLBattleTeamsDataUI", [=] { return std::make_shared<VOCGLBattleTeamsData>(MakeScheduleData(college)); }}};
}

}  // namespace

int main() {
    StartEmptyGame(Frames::InstallPainter);

    const Tournament college = TournamentTrial(ConfMatchEnum::CGL, 1, {}).Play();
    TournamentTrial tour(ConfMatchEnum::Tier_S, 1, 400);
    GameLogic::Ability().InitData(0);
    const Tournament tournament = tour.Play(), tournamentOfTen = WithFewerGolfers(tournament, 10);
    FastLink::RoleData().freeExp = 1200;
    DataManager::Instance().expTimes = 4;

    // Ten times the golfers should take about ten times as long. The limit of 15 leaves room for
    // noise, while work that grows with the square of the field would come to about 100.
    bool good = CompareTimes(
        "data of four rounds for 100 golfers", [&] { VOBattlePlayersData(MakeScheduleData(tournament), nullptr); },
        "... for 10", [&] { VOBattlePlayersData(MakeScheduleData(tournamentOfTen), nullptr); }, 15);
    // Only the number 10 selects the small field; any other number opens the full one.
    good &= Frames::CheckScrollingWith100Golfers(
        [&](int golfers) -> List& { return OpenLeaderboard(golfers == 10 ? tournamentOfTen : tournament); });
    good &= CheckFrameTimeOfMovingRow(tournament);
    const auto screens = RoundScreens(tournament, college);
    good &= CheckScreenReopeningTime(screens, 4.2);
    good &= CheckScreensForLeaks(screens);
    return good ? 0 : 1;
}
