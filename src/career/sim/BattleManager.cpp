/*
 * Plays the day's rounds and turns the golfer's result into experience, talent points, fans and
 * ball wear. CheckTodayBattle walks through the running seasons, and for each the golfer's energy
 * and form are charged before its schedules go to Matching. DoBattle creates and plays a single
 * round, then applies the rewards in a fixed order, because later steps read ranks and fans that
 * earlier ones set. Nearly all lasting state is the current role, reached through FastLink, so
 * many of the calculations here also change the save and must run once per round.
 */
#include "career/sim/BattleManager.h"

#include <algorithm>
#include <cmath>

#include "career/sim/Abilities.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Events.h"
#include "career/sim/Messages.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "core/DevelopManager.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/RandUtil.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Belongings.h"
#include "facade/DayResults.h"
#include "facade/Golfers.h"
#include "facade/News.h"
#include "facade/Training.h"
#include "services/ReportLogManager.h"

namespace {
void PlayTodaysRounds(MatchBase& match, Date today) {
    const auto schedules = PickMatchingSchedule(match, today);
    for (const auto& schedule : schedules) {
        PlayerData* entrant = match.players.Find(FastLink::RoleId());
        // Schedules without the golfer cost nothing, yet they still go to Matching below with the
        // others.
        if (!entrant || !IsPlayerInNextRound(match, *schedule)) continue;
        entrant->playerStatus = GameLogic::BattleManager::Instance().CheckPlayerSatus(Cfg(*schedule).HpCost);
        break;  // each season costs form and energy only once a day
    }
    Matching(match, schedules);
    if (!IsEnd(match)) return;
    GameLogic::EventFactory::TriggerEvent(
        {.EventId = ConfEventEnum::SeasonEnd, .MatchId = match.matchId, .Stage = match.stage});
}

// Experience grows with the number of careers that the account has finished.
int BaseExp(const ConfSchedule& schedule) {
    // Rows are found by the career count plus 100. An account beyond the table's end uses the last
    // row, and an empty table leaves the experience unchanged. An ExpBuff of 50 turns 120 into
    // 180.
    const auto& props = ConfTable<ConfBaseProp>();
    const ConfBaseProp* prop = props.GetByID(FastLink::GameData().rebirthCount + 100);
    if (!prop && props.Count() > 0) prop = &props.GetList().back();
    const float buff = static_cast<float>(prop ? prop->ExpBuff : 0) / 100 + 1;
    return RoundToInt(buff * static_cast<float>(schedule.Exp));
}

// Spends one use of the lucky ball, so it may be called only once per round. The last use still
// pays its bonus and also sends the expiry message. An AddRate of 30 returns 0.3.
double TakeLuckyBallBonus() {
    LuckyBallData& ball = FastLink::RoleData().luckyBallData;
    if (ball.LeftCount < 1) return 0;
    if (--ball.LeftCount == 0) {
        GameLogic::Message().AddMessage(Messages::CommonText(ConfMainMsgEnum::LuckyBallExpired, {}), false);
    }
    return ball.AddRate / 100.0;
}

// Returns 0, meaning no bonus, when no such coach is hired or the row is missing.
double CoachRate() {
    const PersonalTrainData* coach = GameLogic::Train().GetPersonalTrainData(PersonalTrainType::AdvancedExp);
    const ConfPersonalTrian* row = coach ? coach->Cfg() : nullptr;
    return row ? row->Ratio / 100.0 : 0;
}
}  // namespace

namespace GameLogic {
void BattleManager::CheckTodayBattle() {
    ::RoleData& role = FastLink::RoleData();
    // The loop runs over a copy, because seasons end and begin meanwhile.
    for (const auto& match : GetPlayingMatches(role.matchData)) {
        RunAndLogMissingData("BattleManager , CheckTodayBattle , match", static_cast<int>(match->matchId),
                             [&] { PlayTodaysRounds(*match, role.today); });
    }
    // Drops seasons from CGL up to, but not including, the golfer's own tier; those ordered before
    // CGL stay. The tier is read after the day's rounds, so a change made by them already counts.
    const auto isLowerTier = [&](ConfMatchEnum matchId, const auto&) {
        return matchId >= ConfMatchEnum::CGL && matchId < FastLink::RoleMiniData().matchId;
    };
    role.matchData.seasons.RemoveIf(isLowerTier);
}

void BattleManager::ClearEndBattleData() {
    for (const auto& match : GetPlayingMatches(FastLink::RoleData().matchData)) {
        for (const auto& schedule : match->schedules) {
            // Only rounds of ended schedules are reduced; those of a schedule still being played
            // stay whole.
            if (schedule->state != MatchState::END) continue;
            for (const auto& round : schedule->battleDatas) ClearNotMe(*round);
        }
    }
}

// Energy is taken only if it covers the whole cost, while form drops in either case. The form is
// checked after that drop, and bad form outranks missing energy. With 8 energy and a cost of 10,
// the 8 remain and the result is HP_NOT_ENOUGH, unless form is bad.
PlayerStatus BattleManager::CheckPlayerSatus(int hpCost) {
    const bool hasEnoughEnergy = Role().GetEnergy() >= hpCost;
    if (hasEnoughEnergy) Role().ModifyHp(-hpCost);
    Role().ModifyStatus(-ConfConst::STATUS_BATTLE_COST);
    if (FastLink::RoleData().status < ConfConst::NORMAL_STATE_NUM) return PlayerStatus::STATUS_BAD;
    return hasEnoughEnergy ? PlayerStatus::NORMAL : PlayerStatus::HP_NOT_ENOUGH;
}

std::shared_ptr<BattleResult> BattleManager::DoBattle(MatchBase* match,
                                                      const std::shared_ptr<MatchSchedule>& schedule) {
    BattleWeather weather = Weather(*schedule);
    if (DebugConst::WINDY_SPEED > 0) weather.windSpeed = DebugConst::WINDY_SPEED / 100;
    // The new round's number is one more than the rounds already stored: with two stored, this is
    // round 3.
    const auto battle =
        Create(match->matchId, schedule->scheduleId, SeasonKindOf(*match).GetBattlePlayers(*match, *schedule),
               static_cast<int>(schedule->battleDatas.size()) + 1, weather);
    Battle::DoBattle(*battle);

    // This must come before SetViewer, which reads the same rank that CalculateExp has determined
    // through GetPlayerTotalRanks.
    const BattleExp exp = CalculateExp(*battle);
    SetViewer(*battle);
    PlayerData* entrant = match->players.Find(FastLink::RoleId());
    // SetViewer has just filled in the fans; here they are also added to the golfer's statistics
    // for the season.
    if (battle->fans > 0 && entrant) AddMatchData(entrant->stats, MatchDataId::FANS_COUNT, battle->fans);
    CalculateBallDurability(*battle);

    const auto result = std::make_shared<BattleResult>(schedule, battle, 0, exp);
    ::RoleData& role = FastLink::RoleData();
    if (exp.Exp > 0) {
        role.freeExp = SumWithoutOverflow(role.freeExp, exp.Exp);
        DataManager::Instance().expTimes = GameConst::EXP_TIMES;
    }
    if (exp.TalentPoint > 0) role.AddTalentPoint(exp.TalentPoint);
    const bool hasPlayer = HasPlayer(*battle);
    if (hasPlayer) Message().AddMessage(Messages::Battle(*battle), false);
    // Rounds in the golfer's own tier are reported even when the golfer isn't in them. The message
    // above is sent only for rounds with the golfer.
    if (hasPlayer || match->matchId == FastLink::RoleMiniData().matchId) FastLink::Result().SafeAdd(result);
    return result;
}

BattleExp BattleManager::CalculateExp(BattleData& battleData) {
    BattleExp exp;
    const PlayerData* player = Player(battleData);
    // Leaving here for a round without the golfer gives zero experience and doesn't use up the
    // lucky ball.
    if (!player) return exp;
    exp.BaseExp = BaseExp(Schedule(battleData));
    exp.MedalRate = TakeLuckyBallBonus();
    GetPlayerTotalRanks(battleData);
    // A score of 1000 is worth half of the base experience, a score of 500 a quarter.
    exp.ScoreRate = Utility::Lerp(0, 0.5, CalculateScore(*player) / 1000.0);
    exp.CoachRate = CoachRate();
    // The bonuses add up and don't multiply each other. A base of 200 with 0.3 from the ball, 0.25
    // from the score and 0.1 from the coach gives 200 * 1.65 = 330.
    exp.Exp = RoundToInt(exp.BaseExp * (exp.MedalRate + (exp.ScoreRate + (exp.CoachRate + 1))));
    exp.TalentPoint = TalentMgr().GetBattleAddPoint();
    ReportLogManager::LogRanking(static_cast<int>(battleData.matchId), player->rank,
                                 static_cast<int>(battleData.players.size()), FastLink::RoleMiniData().age);
    return exp;
}

// Also replaces the role's lastRank, so a second call for the same round would lose the bonus for
// climbing.
int BattleManager::CalculateScore(const PlayerData& playerData) {
    int& lastRank = FastLink::RoleData().lastRank;
    // Rank 10 gives 450 points, and from rank 100 on there are none. Coming from a last rank of 40
    // adds 2 * 30 = 60 more, with 200 as the limit.
    int score = std::max(0, 500 - 5 * playerData.rank);
    if (playerData.rank < lastRank) score += std::min(200, 2 * (lastRank - playerData.rank));
    lastRank = playerData.rank;

    if (const auto& holes = playerData.holeStrokes; !holes.empty()) {
        // Rewards few and even strokes through the root of the mean square, so one very bad hole
        // weighs heavily. Eighteen holes of 4 strokes give 100 / (4 + 1) = 20 points.
        int squares = 0;
        for (const int strokes : holes) squares += strokes * strokes;
        score += static_cast<int>(100 / (std::sqrt(squares / static_cast<int>(holes.size())) + 1));
    }
    const auto count = [&](MatchDataId id) { return GetMatchData(playerData.stats, id); };
    // A TOTAL of -8 adds 40 points, while a positive one takes nothing away.
    return score + std::max(0, -5 * count(MatchDataId::TOTAL)) + count(MatchDataId::BIRDIE) +
           2 * count(MatchDataId::EAGLE) + 3 * count(MatchDataId::ALBATROSS) + 10 * count(MatchDataId::HOLE_IN_ONE);
}

void BattleManager::SetViewer(BattleData& battleData) {
    // The audience varies by a third of its base but by at least 100: a base of 900 varies by 300,
    // a base of 150 by 100.
    const int base = Schedule(battleData).Audience, spread = std::max(base / 3, 100);
    std::int64_t viewers = std::int64_t{base} + RandUtil::Range(-spread, spread);
    if (const PlayerData* player = Player(battleData)) {
        // Calculated in 64 bits, because prestige times the percentage can exceed an int before
        // the division.
        viewers += std::int64_t{FastLink::RoleData().prestige} * ConfConst::FANS_SEE_BATTLE / 100;
        // The winner has 0 ranks behind and loses nothing. Each rank costs 0.8 percent of the
        // viewers who could become fans, up to 80 percent at 100 ranks: rank 26 loses 20 percent.
        const int ranksBehind = std::min(player->rank - 1, 100);
        const double randomFactor = RandUtil::Range(0.95f, 1.05f);
        const auto viewerCount = static_cast<double>(viewers);
        const int fans = CeilToInt((viewerCount + viewerCount * -0.8 * ranksBehind / 100) * randomFactor *
                                   ConfConst::FANS_WIN_ADD_RATE / 100);
        if (fans >= 1) {
            battleData.fans = fans;
            Item().AddFans(fans, true);
        }
    }
    battleData.viewer = TruncateToInt(static_cast<double>(viewers));
}

// The normal ball doesn't wear. Any other loses durability for each hole played and stays in use
// while some is left. When it is used up it is removed with a message, and the normal ball takes
// its place, as it also does when the row or the durability entry is missing.
void BattleManager::CalculateBallDurability(const BattleData& battleData) {
    const PlayerData* player = battleData.players.Find(FastLink::RoleId());
    BallData& balls = FastLink::RoleData().ballData;
    if (!player || balls.ballId == ConfGolfBallEnum::Normal) return;
    const ConfGolfBall* row = ConfTable<ConfGolfBall>().GetByID(balls.ballId);
    double* durability = balls.balls.Find(balls.ballId);
    if (row && durability) {
        *durability -= ConfConst::BALL_DURABILITY_PER_HOLE * static_cast<double>(player->holeStrokes.size());
        if (*durability > 0) return;
        balls.balls.Remove(balls.ballId);
        Message().AddMessage(Messages::CommonText(ConfMainMsgEnum::BallBroken, {row->Name.Text()}), false);
    }
    balls.ballId = ConfGolfBallEnum::Normal;
}

// Looks from tomorrow to seven days ahead. Days form the outer loop, so the earliest day wins over
// the order of the seasons. Returns null if the golfer has no round in that time.
std::shared_ptr<MatchSchedule> BattleManager::GetNextSchedule() {
    const Date today = FastLink::Today();
    const auto seasons = GetPlayingMatches(FastLink::RoleData().matchData);
    for (int i = 1; i <= 7; ++i) {
        const Date day = today.AddDays(i);
        for (const auto& match : seasons) {
            for (const auto& schedule : match->schedules) {
                if (schedule->state == MatchState::END) continue;
                // Leaving the loop here relies on each season's schedules being sorted by start
                // date.
                if (schedule->startDate > day) break;
                if (schedule->endDate >= day && IsPlayerInNextRound(*match, *schedule)) return schedule;
            }
        }
    }
    return nullptr;
}

// The index counts from 0, but the choice from 1 to 3, because 0 marks an offer as still open. All
// checks come before the first write, so a refused call changes nothing.
bool BattleManager::SelectRoguelike(MatchSchedule* matchSchedule, int index, int choose) {
    BattleData* round = LastBattleData(*matchSchedule);
    PlayerData* player = round ? Player(*round) : nullptr;
    if (!player || index < 0 || index >= static_cast<int>(player->roguelikeDatas.size())) {
        GolfDebug::LogError("索引越界");
        return false;
    }
    RoguelikeData& offer = player->roguelikeDatas[index];
    const auto* row = ConfTable<ConfMatchTalentRandom>().GetByID(offer.randomId);
    if (offer.choose != 0 || !row) {
        GolfDebug::Log("没有可选取的词条");
        return false;
    }
    const int results[] = {row->Talent1Result, row->Talent2Result, row->Talent3Result};
    // Other matches are refused because the progress below is stored with the celebrity match.
    if (choose < 1 || choose > 3 || Cfg(*matchSchedule).MatchId != ConfMatchEnum::Celebrity) {
        GolfDebug::Log("不支持的赛事类型");
        return false;
    }
    offer.choose = choose;
    int& mastery = FastLink::RoleData().matchData.celebrityMatch.shaftMaster;
    // Progress stops at the limit, and what a choice gives beyond it is lost.
    mastery = std::min(ConfConst::CELEBRITY_SHAFT_MASTER_PROGRESS, mastery + results[choose - 1]);
    SaveData(FastLink::RoleData());
    return true;
}

// Plays one round of ten golfers, the player's and nine others, without a season. It goes straight
// to Battle::DoBattle and so skips the experience, fans and ball wear that the manager's own
// DoBattle applies.
std::shared_ptr<BattleData> BattleManager::TestBattle() {
    std::vector<PlayerData> players = {MakePlayer(FastLink::RoleId(), 300001, 0)};
    for (int id = 100002; id <= 100010; ++id) players.push_back(MakePlayer(id, id <= 100005 ? 300001 : 300002, 0));
    const auto battle = Create(ConfMatchEnum::CGL, ConfConst::DRAFT_SCHEDULE_ID, players, 1, {.temp = 24});
    Battle::DoBattle(*battle);
    for (auto& [id, player] : battle->players) {
        std::string holes;
        for (const int strokes : player.holeStrokes) holes += (holes.empty() ? "" : ",") + std::to_string(strokes);
        GolfDebug::Log("playerId:", id, "Ability:", Abilities(player)[0], " holeStrokes:", holes,
                       "Total:", GetMatchData(player.stats, MatchDataId::TOTAL));
    }
    return battle;
}

void BattleManager::TestMatch() {
    GolfDebug::Log("TestMatch");
    throw std::logic_error("TestMatch is not implemented");
}
}  // namespace GameLogic
