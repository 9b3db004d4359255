/*
 * Turns rounds, tournaments and drafts into the rows, cards and duels that the screens draw. The
 * constructors copy names, strokes and statistics, while the remaining experience is read from the
 * save at each call. Hole strokes are stored against par, so the scorecard and the duel record add
 * the par of the hole to get the real count. The leaderboard hands its rows to Standings, and a
 * draft then reorders the tab of all rounds. The scorecard and the team result throw when the
 * course, golfer or teams they need are missing.
 */
#include "career/flow/RoundData.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "career/flow/CareerQueries.h"
#include "career/flow/DraftRankData.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "core/GolfDebug.h"
#include "core/MissingData.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Random.h"
#include "facade/Training.h"
#include "services/ReportLogManager.h"

namespace {
int ValueOrZero(const std::vector<int>& values, int index) {
    return index < 0 || index >= static_cast<int>(values.size()) ? 0 : values[static_cast<std::size_t>(index)];
}
}  // namespace

int RemainingExp::ExpTimes() const { return DataManager::Instance().expTimes; }
int RemainingExp::FreeExp() const { return FastLink::RoleData().freeExp; }

// ── the conditions ──

PlaceInfoItemData::PlaceInfoItemData(Date time, int audiences, const ConfCourse* course, float tempNum, float windNum,
                                     int windAngle)
    : course(course),
      time(time),
      audiences(audiences),
      tempNum(tempNum),
      windNum(windNum),
      windAngle(windAngle),
      difficultyStars(course ? course->Difficulty : 0) {}

PlaceInfoItemData::PlaceInfoItemData(const VOBattleData& round)
    : PlaceInfoItemData(round.Date(), round.Viewer(), round.ConfCourse(), round.Temperature(), round.WindSpeed(),
                        round.WindDirection()) {}

std::string PlaceInfoItemData::PlaceName() const { return course ? course->Name.Text() : ""; }
int PlaceInfoItemData::HolesCount() const { return course ? course->Holes.Length() : 0; }
int PlaceInfoItemData::GetParByIndex(int index) const { return course ? ValueOrZero(course->Holes.Array, index) : 0; }

CourseInfoUIProperties::CourseInfoUIProperties(const ConfCourse& course)
    : courseConfId(course.Id), confCourse(&course) {}

// ── leaderboard ──

BattlePlayerDataItemData::BattlePlayerDataItemData(const PlayerData& player)
    : Id(player.playerId),
      TeamId(player.teamId),
      PlayerName(Name(player)),
      Nation(Country(player)),
      IsMine(IsPlayer(player)),
      Strokes(TotalStrokes(player)),
      Drive(static_cast<float>(GetMatchData(player.stats, MatchDataId::DRIVE_DISTANCE))),
      Gir(static_cast<float>(GetMatchData(player.stats, MatchDataId::GIR))),
      Putting(static_cast<float>(GetMatchData(player.stats, MatchDataId::GIR_PUTTING))),
      Holes(std::max(1, GetMatchData(player.stats, MatchDataId::HOLES, 1))) {}

std::shared_ptr<BattlePlayerDataItemData> BattlePlayerDataItemData::Sum(const BattlePlayerDataItemData& a,
                                                                        const BattlePlayerDataItemData& b) {
    // Name, nation, team and place come from `a`; only the amounts are added. Adding totals
    // instead of averages gives each hole the same weight: 5400 over 18 holes and 2520 over 9 make
    // 7920 / 27 = 293.3 in DiverAvg, not 290, the mean of 300 and 280.
    auto sum = std::make_shared<BattlePlayerDataItemData>(a);
    sum->Strokes += b.Strokes;
    sum->Drive += b.Drive;
    sum->Gir += b.Gir;
    sum->Putting += b.Putting;
    sum->Holes += b.Holes;
    return sum;
}

std::string BattlePlayerDataItemData::AreaShortName() const {
    const ConfTeam* team = ConfTable<ConfTeam>().GetByID(TeamId);
    const ConfNCAAArea* area = team ? ConfTable<ConfNCAAArea>().GetByID(team->AreaId) : nullptr;
    return area ? area->Short : "";
}

// The order of the fields in the class matters: isNeedMainAnim is set before draftResult, so it
// still sees `draft` before the move. In the body `draft` is null, and the code there must use
// draftResult.
VOBattlePlayersData::VOBattlePlayersData(const VOScheduleData& tournament, std::shared_ptr<DraftResult> draft)
    : isNeedMainAnim(tournament.State() == MatchState::PLAYING && !draft),
      Time(tournament.MyBattleData()->Date()),
      draftResult(std::move(draft)) {
    // Has to come before ShowCountry() is asked below, which compares this field.
    if (const ConfSchedule* row = tournament.ConfSchedule()) matchId = row->MatchId;
    if (draftResult) {
        StageName = UIDataManager::GetDraftName(draftResult->MatchId);
    } else if (const ConfScheduleStage* stage = tournament.ConfScheduleStage()) {
        StageName = stage->Name;
    }
    const auto rowsOf = [](const BattleData& round) {
        Rows rows;
        rows.reserve(round.players.size());
        for (const auto& [id, player] : round.players) {
            rows.push_back(std::make_shared<BattlePlayerDataItemData>(player));
        }
        return rows;
    };
    const auto matchSchedule = tournament.Schedule();
    Standings<BattlePlayerDataItemData> standings(tournament.BattleDatas(), rowsOf,
                                                  matchSchedule ? PlayOffWinnerId(*matchSchedule) : 0);
    RoundPlayerDatas = std::move(standings.tabs);
    if (ShowCountry()) RankAnim = standings.rankAnim;  // false in the college playoffs, in which no row moves
    // Must be last: it rearranges a tab that was moved in above, and it replaces the RankAnim of
    // the standings.
    if (draftResult) ApplyDraftOrder(*draftResult);
}

// Orders the tab of all rounds as the draft did. By strokes, golfers who were cut would stand among the others.
void VOBattlePlayersData::ApplyDraftOrder(const DraftResult& draft) {
    // places[i] belongs to draft.PlayerRanks[i], so PlacesOf must not return more entries than
    // there are ranked golfers.
    const auto places = PlacesOf(draft);
    // Takes the rows out and leaves the tab empty, so that the loop can put them back in draft
    // order. A row whose golfer isn't in the draft's ranks is not put back.
    Rows totalRows = std::exchange(RoundPlayerDatas[::RankAnim::kAllRounds], {});
    for (std::size_t i = 0; i < places.size(); ++i) {
        const PlayerData& player = draft.PlayerRanks[i];
        const auto row = std::ranges::find(totalRows, player.playerId, [](const auto& golfer) { return golfer->Id; });
        // The others keep their places: if the golfer in place 2 has no row, the tab goes from 1
        // to 3.
        if (row == totalRows.end()) continue;
        (*row)->Strokes = GetMatchData(player.stats, MatchDataId::TOTAL);
        (*row)->SetRank(places[i].rank, places[i].tied);
        RoundPlayerDatas[::RankAnim::kAllRounds].push_back(*row);
    }
    const auto myIndexIn = [](const std::vector<PlayerData>& ranks) {
        const auto myGolfer = std::ranges::find_if(ranks, IsPlayer);
        return myGolfer == ranks.end() ? -1 : static_cast<int>(myGolfer - ranks.begin());
    };
    // Compares the golfer's index in the draft's order with that in the ranking for lastRound - 1,
    // so with 4 rounds in the ranking for 3. The leading :: is needed because the field RankAnim
    // hides the type.
    const int lastRound = static_cast<int>(draft.ScheduleData->battleDatas.size());
    RankAnim = ::RankAnim(lastRound, myIndexIn(draft.PlayerRanks),
                          myIndexIn(GetPlayerTotalRanks(*draft.ScheduleData, lastRound - 1)));
}

// ── the scorecard ──

namespace {
enum Club { kDriver = 1, kLongIron, kShortIron, kWedge, kPutter };

// Returns plausible clubs for a hole when it is not known how it was played.
std::vector<int> GuessClubs(int strokes) {
    // The list is as long as the stroke count. 5 strokes give driver, wedge, long iron, short
    // iron, putter, and a sixth adds a second wedge before the putter. 1 stroke gives just the
    // driver, 0 an empty list.
    constexpr int kMiddleClubs[] = {kWedge, kLongIron, kShortIron};
    std::vector<int> clubs;
    if (strokes > 0) clubs.push_back(kDriver);
    for (int i = 0; i < strokes - 2; ++i) clubs.push_back(kMiddleClubs[i % 3]);
    if (strokes > 1) clubs.push_back(kPutter);
    return clubs;
}

std::vector<int> ClubsPlayed(int holeShaftId, int strokes) {
    const ConfHoleShaft* clubCounts = ConfTable<ConfHoleShaft>().GetByID(holeShaftId);
    if (!clubCounts) {
        GolfDebug::LogError("GetShaftstypeIds confHoleShaftId is null, confHoleShaftId = ", holeShaftId);
        return GuessClubs(strokes);
    }
    std::vector<int> clubs(std::max(0, clubCounts->Driver), kDriver);
    clubs.insert(clubs.end(), std::max(0, clubCounts->LongIron), kLongIron);
    clubs.insert(clubs.end(), std::max(0, clubCounts->ShortIron), kShortIron);
    clubs.insert(clubs.end(), std::max(0, clubCounts->Wedge), kWedge);
    // Doesn't use the career's random numbers, because looking at a scorecard must not change the career.
    for (int i = static_cast<int>(clubs.size()) - 1; i > clubCounts->Driver; --i) {
        // Swaps only entries behind the drivers: with 1 driver and 3 other clubs, i runs from 3 to
        // 2 and its partner lies between 1 and i. The bound i + 1 must be exclusive, because for
        // the last club it equals the size of the list. The putters are added after the loop so
        // that they stay at the end.
        std::swap(clubs[i], clubs[Random::Range(std::max(0, clubCounts->Driver), i + 1)]);
    }
    clubs.insert(clubs.end(), std::max(0, clubCounts->Putter), kPutter);
    return clubs;
}

// The background of a hole. When the course's list is too short, that of the first hole.
std::string HoleBackground(const ConfCourse& course, int hole) {
    const int count = course.Bg.Length();
    return count == 0 ? "" : std::to_string(course.Bg[hole < count ? hole : 0]);
}

std::shared_ptr<BattleStrokePlayHoleData> MakeHole(const ConfCourse& course, const PlayerData& player, int hole) {
    auto data = std::make_shared<BattleStrokePlayHoleData>();
    data->HoleOrder = hole + 1;
    if (hole < static_cast<int>(player.holeStrokes.size()) && hole < course.Yards.Length()) {
        data->Par = course.Holes[hole];
        // The table holds tenths of a yard: 4105 becomes 410.5.
        data->Yards = static_cast<float>(course.Yards[hole]) / 10;
        // holeStrokes is against par, so a -1 on a par 4 becomes 3 strokes.
        data->Storkes = data->Par + player.holeStrokes[hole];
        data->Shafts = ClubsPlayed(ValueOrZero(player.holeShafts, hole), data->Storkes);
        data->BgType = HoleBackground(course, hole);
        return data;
    }
    // The message says that fewer holes were played than the course has, but a short list of yards
    // leads here, too. The hole still gets an entry, so that HoleDatas has one for each hole of
    // the course.
    GolfDebug::LogError("打的洞数小于球场的洞数，hole=", hole);
    data->Par = data->Storkes = course.Holes[0];
    if (!player.holeStrokes.empty()) data->Shafts = GuessClubs(data->Par + player.holeStrokes[0]);
    data->BgType = HoleBackground(course, 0);
    return data;
}
}  // namespace

std::string BattleStrokePlayHoleData::BallType() const {
    // Tested first, because an ace on a par 3 is also 2 under par and would otherwise be called an
    // eagle.
    if (Storkes == 1) return "HIO";
    // The clamp folds the ends together: a par 5 played in 8 goes from +3 to +2, which is the
    // default case.
    switch (std::clamp(Storkes - Par, -3, 2)) {
        case -3: return "Albatross";
        case -2: return "Eagle";
        case -1: return "Birdie";
        case 0: return "Par";
        case 1: return "Bogey";
        default: return "Bogey+";
    }
}

VOBattleStrokePlayHolesData::VOBattleStrokePlayHolesData(const VOBattleData& round, const BattleResult* result,
                                                         bool isTour)
    : IsTour(isTour), PlaceInfoData(round), Round(round.Round()) {
    const int roleId = FastLink::RoleId();
    const PlayerData* player = round.GetPlayerData(roleId);
    const ConfCourse* course = PlaceInfoData.course;
    if (!player || !course) throw MissingDataError("a card without its golfer or course");
    for (int hole = 0; hole < course->Holes.Length(); ++hole) HoleDatas.push_back(MakeHole(*course, *player, hole));
    BestHit = static_cast<float>(round.GetBestDrive(roleId)) / 100;
    LaneRate = round.GetFairwayRate(roleId) / 100;
    PreferGreen = static_cast<float>(round.GetPerfectGreen(roleId)) / 100;
    if (result) {
        const BattleExp& exp = result->battleExp;
        PerformNum = exp.ScoreRate;
        LuckyBallNum = exp.MedalRate;
        CoachNum = exp.CoachRate;
        BaseExp = exp.BaseExp;
        EndExp = exp.Exp;
        TalentPoint = exp.TalentPoint;
    }
    // Must follow the loop, since the total is added up from HoleDatas and would be 0 before. Each
    // card that is built sends a report, so building one twice would log the round twice.
    ReportLogManager::LogCourseStroke(course->Id, GetStorkesTotal(1, PlaceInfoData.HolesCount()));
}

namespace {
using HoleField = int BattleStrokePlayHoleData::*;
// The member pointer lets pars and strokes share this code. Hole 1 is HoleDatas[0]. On 18 holes,
// start 10 and count 9 read holes 10 to 18, while start 15 and count 9 stop at 18 and return 4
// values. A count of 0 returns an empty list, whose total is 0.
std::vector<int> CollectFromHoles(const VOBattleStrokePlayHolesData& card, HoleField field, int startIndex, int count) {
    std::vector<int> values;
    const int lastHole = std::min(std::max(1, startIndex) + count - 1, static_cast<int>(card.HoleDatas.size()));
    for (int hole = std::max(1, startIndex); hole <= lastHole; ++hole) {
        values.push_back((*card.HoleDatas[hole - 1]).*field);
    }
    return values;
}
int Total(const std::vector<int>& values) { return std::accumulate(values.begin(), values.end(), 0); }
}  // namespace

std::vector<int> VOBattleStrokePlayHolesData::GetPars(int startIndex, int count) const {
    return CollectFromHoles(*this, &BattleStrokePlayHoleData::Par, startIndex, count);
}
std::vector<int> VOBattleStrokePlayHolesData::GetStorkes(int startIndex, int count) const {
    return CollectFromHoles(*this, &BattleStrokePlayHoleData::Storkes, startIndex, count);
}
int VOBattleStrokePlayHolesData::GetParsTotal(int startIndex, int count) const {
    return Total(GetPars(startIndex, count));
}
int VOBattleStrokePlayHolesData::GetStorkesTotal(int startIndex, int count) const {
    return Total(GetStorkes(startIndex, count));
}

// ── duels ──

BattleTeamPlayerResultData::BattleTeamPlayerResultData(std::vector<int> pars, const PlayerData& blue,
                                                       const PlayerData& red)
    : BluePlayerName(Name(blue)),
      RedPlayerName(Name(red)),
      BlueIsYou(IsPlayer(blue)),
      RedIsYou(IsPlayer(red)),
      HolesNum(static_cast<int>(pars.size())),
      duel(blue.holeStrokes, red.holeStrokes),
      pars_(std::move(pars)) {}

int BattleTeamPlayerResultData::GetHolePar(int index) const { return ValueOrZero(pars_, index); }

int BattleTeamPlayerResultData::GetHolePoint(int index) const {
    // If a duel ends after 16 of 18 holes, indexes 0 to 15 return the lead at that hole, 16 the
    // final lead and 17 returns 0. If all 18 are played, index 18 is beyond the course, so no
    // extra cell follows.
    if (index < 0 || index > BattleCount() || index >= HolesNum) return 0;
    return index < BattleCount() ? duel.holes[index].lead : duel.lead;
}

VOBattleTeamResultData::VOBattleTeamResultData(VOBattleData round) : Date(round.Date()) {
    const ConfCourse* course = round.ConfCourse();
    const auto teams = round.GetMyAttackTeams();
    if (!course || teams.IsEmpty()) throw MissingDataError("a team match without its course or teams");
    const TeamData &blue = *teams.blueData, &red = *teams.redData;
    BlueTeamId = blue.teamId;
    RedTeamId = red.teamId;
    BlueTeamName = Name(blue);
    RedTeamName = Name(red);
    // Must be called before the duels are read: when the teams are level, it may change one hole of a duel, so that
    // there is a winner.
    const auto points = round.CalculateTeamScore(blue, red);
    BlueTeamPoint = points[0];
    RedTeamPoint = points[1];
    // Golfers meet by their position in the teams: first against first, second against second. If
    // one team is longer, its surplus golfers get no duel.
    for (std::size_t i = 0; i < std::min(blue.playerIds.size(), red.playerIds.size()); ++i) {
        const PlayerData* bluePlayer = round.GetPlayerData(blue.playerIds[i]);
        const PlayerData* redPlayer = round.GetPlayerData(red.playerIds[i]);
        // Skipping a pair moves the later duels up: without the second pair, the third gets index
        // 1 in PlayerDatas.
        if (!bluePlayer || !redPlayer) continue;
        PlayerDatas.push_back(
            std::make_shared<BattleTeamPlayerResultData>(course->Holes.Array, *bluePlayer, *redPlayer));
    }
}

VOBattleTeamRecordData::VOBattleTeamRecordData(int index, std::shared_ptr<BattleTeamPlayerResultData> resultData)
    : index(index), data(std::move(resultData)) {
    for (int i = 0; i < data->BattleCount(); ++i) {
        const auto& hole = data->duel.holes[i];
        const int par = data->GetHolePar(i);
        // The duel keeps strokes against par, so the par is added back: on a par 4, blue at -1 and
        // red at 0 become 3 and 4 strokes.
        blueRedPlayerDatas.push_back(std::make_shared<BlueRedResultItemData>(BlueRedResultItemData{
            .Par = par, .BlueStrokes = par + hole.blue, .RedStrokes = par + hole.red, .upNum = hole.lead}));
    }
}

std::string VOBattleTeamRecordData::Title() const {
    // The translated text is put in capitals before the number goes in, so the colour tag stays as
    // it is. The duel with index 0 is shown as 1.
    return Utility::SafeFormat(ToUpper(i18nManager::i18n("cs_round_order")),
                               "<color=#F5DC69>" + std::to_string(index + 1) + "</color>");
}

// ── experience ──

UserAbility* VOAllotExpData::GetAbility(ConfAbilityEnum id) const { return GameLogic::Ability().GetAbility(id); }
