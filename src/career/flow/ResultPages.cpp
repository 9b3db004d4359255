/*
 * Decides which result pages follow a step of the career and builds what they display. A table
 * joins a page id to a condition, a function that makes the view data and a screen name.
 * FindResultPage hands out the rows, and RoundController evaluates them one page at a time. The
 * helpers keep no results between calls but query those of the current step again. A builder
 * dereferences what its condition has found, so it must run right after that condition held.
 * ConsumeTierWelcome also records that its page was shown, so it must not be called just to look
 * at the data.
 */
#include "career/flow/ResultPages.h"

#include <algorithm>
#include <optional>
#include <ranges>

#include "career/flow/CareerQueries.h"
#include "career/flow/CareerScreens.h"
#include "career/flow/CeremonyData.h"
#include "career/flow/ChampionData.h"
#include "career/flow/CollegeBracket.h"
#include "career/flow/CollegeChampions.h"
#include "career/flow/CollegeLeaderboard.h"
#include "career/flow/CollegeRanks.h"
#include "career/flow/DraftRankData.h"
#include "career/flow/InviteData.h"
#include "career/flow/MvpData.h"
#include "career/flow/NationsCupData.h"
#include "career/flow/PromptData.h"
#include "career/flow/RoundData.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/MessageManager.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Golfers.h"
#include "facade/Guide.h"
#include "facade/NoticeData.h"
#include "facade/UIDataManager.h"

namespace {
using namespace UIDataManager;
using enum ConfMatchEnum;
using GameLogic::GuideType;

// ── results of the career step ──

bool IsGolferInCollege() { return FastLink::RoleMiniData().matchId == CGL; }
bool IsProfessionalTier(ConfMatchEnum matchId) { return matchId == Tier_B || matchId == Tier_A || matchId == Tier_S; }
bool HasStepPlayedRound() { return FastLink::Result().HasBattle; }

// What the conditions below need to know about a tournament.
struct Tournament {
    // The flags are computed once here, while row stays a reference to the configuration that Cfg
    // returns. The schedule itself is not kept, so a Tournament shows the state at the moment it
    // was made.
    explicit Tournament(const MatchSchedule& schedule)
        : row(Cfg(schedule)),
          isOver(schedule.state == MatchState::END),
          isStrokePlay(row.ScheduleType == ConfScheduleTypeEnum::Stroke_Play),
          isForTeams(row.Participant == MatchParticipantType::TEAM) {}
    const ConfSchedule& row;
    bool isOver, isStrokePlay, isForTeams;
    // Teams that meet in another format than stroke play. IsMyTournamentOver leaves these out, so
    // their end brings up none of the pages built on it.
    bool IsTeamDuel() const { return isForTeams && !isStrokePlay; }
    bool BelongsTo(ConfMatchEnum matchId) const { return row.MatchId == matchId; }
};

// The tournament in which the player's golfer played a round in this step. When there is none, MyOrFirstTournament
// returns that of the step's first round.
std::optional<Tournament> MyTournament() {
    // The argument true asks for the round of the player's golfer, false for the latest round
    // whoever played it. Without a round in this step the lookup is not made at all, and the
    // result is empty.
    const auto result = HasStepPlayedRound() ? GetLatestBattleActionResult(true) : nullptr;
    return result ? std::optional(Tournament(*result->ScheduleData)) : std::nullopt;
}
std::optional<Tournament> MyOrFirstTournament() {
    const auto result = HasStepPlayedRound() ? GetLatestBattleActionResult(false) : nullptr;
    return result ? std::optional(Tournament(*result->ScheduleData)) : std::nullopt;
}

// These three return null when the step has no such result, so callers test the pointer before
// they use it.
auto SeasonStart() { return GetActionResult<SeasonStartResult>(ConfEventEnum::SeasonStart); }
auto SeasonEnd() { return GetActionResult<SeasonEndResult>(ConfEventEnum::SeasonEnd); }
auto Draft() { return GetActionResult<::DraftResult>(ConfEventEnum::Draft); }
// Uses the competition that held the draft, because the golfer may have moved up in the same step.
bool HasDraft(bool forCollege) {
    // Comparing two booleans lets one function serve both kinds: a CGL draft gives true for
    // forCollege = true and false for forCollege = false, a draft of another competition the
    // reverse. Without a draft both calls give false.
    const auto draft = Draft();
    return draft && (draft->MatchId == CGL) == forCollege;
}

template <class T>
bool HasResult(ConfEventEnum event) {
    return GetActionResult<T>(event) != nullptr;
}
// One step can hold awards of the same event for college and for professionals. The competition
// tells them apart, so TorvaneMVP and ProSeasonBestMvp can both be shown. Of several that fit, the
// first is taken; null means that none does.
std::shared_ptr<SeasonSingleResult> FindSeasonAward(ConfEventEnum event, bool forCollege) {
    for (const auto& award : GetActionResultList<SeasonSingleResult>(event)) {
        if ((award->MatchId == CGL) == forCollege) return award;
    }
    return nullptr;
}

// The first invitation to a competition of this kind, or null.
std::shared_ptr<MatchInviteResult> FindInvitation(ConfMatchTypeEnum type) {
    const auto invitations = GetActionResultList<MatchInviteResult>(ConfEventEnum::MatchInvite);
    // GetOrThrow raises an exception for a competition that is not in the table. CheckIfPop
    // catches it, logs it and skips the page.
    const auto first = std::ranges::find_if(
        invitations, [type](const auto& i) { return ConfTable<ConfMatch>().GetOrThrow(i->MatchId).MatchType == type; });
    // Dereferencing the iterator copies the shared pointer, so the invitation outlives the local
    // list.
    return first == invitations.end() ? nullptr : *first;
}
// The kind is a template argument and not a parameter, because ResultPage::applies is a plain
// function pointer without arguments. InvitationCard is built the same way.
template <ConfMatchTypeEnum kType>
bool IsInvited() {
    return FindInvitation(kType) != nullptr;
}

// The newest message of this kind, or null when there is none or when it is handled or outdated.
const MessageBase* NewestUnhandledMessage(MessageKind kind) {
    // The front of the list is the newest message, and it alone counts: when it is handled or
    // outdated, an older open message is not looked for. The returned pointer does not own the
    // message.
    const auto messages = GetTypeMessageList(kind);
    const MessageBase* const message = messages.empty() ? nullptr : messages.front();
    // The null test comes first so that the two others never dereference a missing message.
    const bool isDone =
        !message || message->MsgState == MessageState::HANDLED || GameLogic::MessageManager::IsOutdated(*message);
    return isDone ? nullptr : message;
}

// Null has two meanings here: no season starts in this step, or the table has no row for the stage
// that starts. HasStartBanner tells the two apart and logs the second.
const ConfScheduleStage* StartedStage() {
    const auto start = SeasonStart();
    return start ? ConfTable<ConfScheduleStage>().GetByIDS({start->MatchId, start->Stage}) : nullptr;
}

// Looks up the season by the competition and stage stored in the result, not by the golfer's
// present league, which may already be a different one.
std::shared_ptr<MatchBase> EndedSeason() {
    const auto end = SeasonEnd();
    return end ? GetMatch(end->MatchId, end->Stage) : nullptr;
}

// Turns view data of different classes into the one return type that the table needs. Without
// arguments, an instance such as MakeViewData<VOAllotExpData> fits into the table directly as a
// builder.
template <class T, class... Args>
ScreenPropertiesPtr MakeViewData(Args&&... args) {
    return std::make_shared<T>(std::forward<Args>(args)...);
}

// ── rounds ──

bool HasMyScorecard() {
    // Rounds of P_CUP are left out because they have a page of their own, NationBattleMyHoles.
    const auto tournament = MyTournament();
    if (!tournament || !tournament->isStrokePlay || tournament->BelongsTo(P_CUP)) return false;
    // MyTournament found a tournament, so this result is not null. The card also needs the
    // golfer's own data and the course, and the page is dropped when either is missing.
    const VOBattleData round(GetLatestBattleActionResult(true)->battleData);
    return round.GetPlayerData(FastLink::RoleId()) && round.ConfCourse();
}
ScreenPropertiesPtr MyScorecard() {
    const auto result = GetLatestBattleActionResult(true);
    return MakeViewData<VOBattleStrokePlayHolesData>(VOBattleData(result->battleData), result.get(), false);
}

// Experience can be spent when there are points left and some ability can still grow. An empty
// abilityDic needs its own test, since any_of gives false for an empty range: 5 free points with
// no entries show the page, 5 points with every entry at its maximum do not.
bool HasExpToAllot() {
    const RoleData& role = FastLink::RoleData();
    const auto canGrow = [](const auto& entry) { return !entry.value.IsMaxLevel; };
    return MyTournament() && role.freeExp > 0 &&
           (role.abilityDic.empty() || std::any_of(role.abilityDic.begin(), role.abilityDic.end(), canGrow));
}

// Splits the stroke play rounds between two pages: HasTeamLeaderboard requires this to be true and
// HasPlayerLeaderboard requires it to be false, so one tournament never gets both leaderboards.
// Changing it moves rounds from one page to the other.
bool IsRegularCollegeRound(const Tournament& tournament) { return IsGolferInCollege() && tournament.row.Stage == 1; }
// Uses MyOrFirstTournament, so the leaderboard also appears after rounds that were played without
// the player's golfer.
bool HasPlayerLeaderboard() {
    const auto tournament = MyOrFirstTournament();
    return tournament && tournament->isStrokePlay && !tournament->BelongsTo(P_CUP) &&
           !IsRegularCollegeRound(*tournament);
}
bool HasTeamLeaderboard() {
    const auto tournament = MyOrFirstTournament();
    return tournament && tournament->isStrokePlay && IsRegularCollegeRound(*tournament);
}
ScreenPropertiesPtr PlayerLeaderboard() {
    // Without the player's golfer, a step may play several rounds. The page is dated like the last one in its tabs.
    const auto tournament = GetLatestBattleActionResult(false)->ScheduleData;
    // battleDatas must not be empty, as back() is taken from it. The null argument means that the
    // leaderboard belongs to no draft; DraftLeaderboard passes one to the same class.
    return MakeViewData<VOBattlePlayersData>(VOScheduleData(tournament, tournament->battleDatas.back()), nullptr);
}
ScreenPropertiesPtr DraftCeremony() {
    const auto draft = Draft();
    std::vector<DraftItemData> golfers;
    for (const PlayerData& golfer : draft->PlayerRanks) {
        // The placeholder is set before the lookup, so a golfer whose name cannot be found stays
        // in the list as "--" and the order of the picks is kept.
        std::string name = "--";
        RunAndLogMissingData("DraftResultShowUI", golfer.playerId, [&] { name = Name(golfer); });
        golfers.emplace_back(golfer.playerId, name, golfer.teamId, TeamName(golfer));
    }
    return MakeViewData<VODraftData>(golfers, draft->SelectCount);
}
ScreenPropertiesPtr DraftLeaderboard() {
    const auto draft = Draft();
    // The draft brings its own schedule, so this leaderboard does not depend on the latest round
    // of the step. Its last entry in battleDatas dates the page.
    const VOScheduleData tournament(draft->ScheduleData, draft->ScheduleData->battleDatas.back());
    return MakeViewData<VOBattlePlayersData>(tournament, draft);
}

// Both NationBattleMyHoles and NationBattleResult depend on this. It reads the competition from
// the round's own data and does not go through MyTournament.
bool HasNationsCupRound() {
    const auto result = GetLatestBattleActionResult(true);
    return result && result->battleData->matchId == P_CUP;
}
std::shared_ptr<MatchBase> StartedNationsCup() {
    const auto start = SeasonStart();
    return start && start->MatchId == P_CUP ? GetMatch(P_CUP, start->Stage) : nullptr;
}
ScreenPropertiesPtr MyNationsCupMatch() {
    auto data = std::make_shared<VONBattleHolesGradeData>(GetLatestBattleActionResult(true)->battleData);
    // Null makes RoundController skip this page when there are no holes to list.
    // NationBattleResult has the same condition but other data, so it can still follow.
    return data->HoleDatas.empty() ? nullptr : data;
}

// ── ends of tournaments and seasons ──

bool IsMyTournamentOver(bool inCollege) {
    // The league is the one the golfer is in now, not that of the tournament. With inCollege it
    // separates the college pages from NormalChampion, so one finished tournament cannot lead to
    // both.
    const auto tournament = MyTournament();
    return tournament && IsGolferInCollege() == inCollege && tournament->isOver && !tournament->IsTeamDuel();
}

// CGLMatchEndResultUI sums up the season for the player's golfer and their college, so both must have been in it.
bool IsMyCollegeSeasonOver() {
    const auto season = EndedSeason();
    return IsGolferInCollege() && season && season->matchId == CGL && HasPlayer(*season) && MyTeam(*season);
}

// Searches the rounds of the whole step, with or without the player's golfer, for the first that
// is not stroke play. The college bracket can therefore appear even when the golfer's team did not
// play.
std::shared_ptr<BattleResult> FirstRoundOfDuels() {
    const auto results = GetActionResultList<BattleResult>(ConfEventEnum::Battle);
    const auto duels =
        std::ranges::find_if(results, [](const auto& r) { return !Tournament(*r->ScheduleData).isStrokePlay; });
    return duels == results.end() ? nullptr : *duels;
}
ScreenPropertiesPtr Bracket() {
    // Neither this result nor GetMatch(CGL, 2) is tested here; the condition of CGLSpiderChart has
    // already checked both.
    const auto duels = FirstRoundOfDuels();
    return MakeViewData<VOCGLSpiderChartData>(*GetMatch(CGL, 2),
                                              VOScheduleData(duels->ScheduleData, duels->battleData));
}

// For golfers who played the last tournament of the playoffs, and for those who were cut before but get prize money.
bool HasBonusPool() {
    const auto season = EndedSeason();
    // The page needs a playoff season that ended in this very step, and a golfer who is not in
    // college.
    if (IsGolferInCollege() || !season || season->kind != MatchKind::PGAPlayoffMatch) return false;
    const auto tournament = MyTournament();
    // A golfer who played the closing tournament of stage 2 sees the page even without prize
    // money.
    if (tournament && tournament->isOver && tournament->row.Stage == 2) return true;
    // Everyone else must appear in the ranking with earnings above zero: 1 is enough, 0 is not.
    return std::ranges::any_of(GetPlayerRanksWithSeasonErnings(*season), [](const PlayerData& golfer) {
        return IsPlayer(golfer) && GetMatchData(golfer.stats, MatchDataId::ERNING) > 0;
    });
}
ScreenPropertiesPtr BonusPool() {
    auto data = std::make_shared<VOBonusPoolData>(*EndedSeason());
    // A pool without golfers gives null, which skips the page although its condition held.
    return data->playerDatas.empty() ? nullptr : data;
}

// Tests the tournament, the ended season and the golfer's present league separately, and asks for
// a professional tier rather than for the same one. A golfer who rises from Tier_B to Tier_A in
// this step still gets the page, while one whose present league is CGL does not.
bool IsTierSeasonOver() {
    const auto tournament = MyTournament();
    const auto season = EndedSeason();
    return tournament && tournament->isOver && IsProfessionalTier(tournament->row.MatchId) && season &&
           IsProfessionalTier(season->matchId) && IsProfessionalTier(FastLink::RoleMiniData().matchId);
}

// ── prompts ──

template <ConfMatchTypeEnum kType>
ScreenPropertiesPtr InvitationCard() {
    // Not tested for null, so the table must pair this with IsInvited of the same kind.
    const auto invitation = FindInvitation(kType);
    return MakeViewData<VOGInviteGameData>(invitation->MatchId, invitation->Eligibilities);
}
// Called through ResultPage::chooseScreen once the data exists. The cast to a reference throws
// when the data is of another class, so this function fits only rows whose builder is
// InvitationCard.
const char* NationsCupInvitationScreen(const IScreenProperties& data) {
    return dynamic_cast<const VOGInviteGameData&>(data).CanReg ? "PresidentCupInviteUI" : "PresidentCupNoEnterInviteUI";
}

// Gathers the events of the step into one page instead of opening a page for each.
ScreenPropertiesPtr LifeEvents() {
    std::vector<int> ids;
    for (const auto& event : GetActionResultList<UserChooseResult>(ConfEventEnum::UserChoose)) {
        ids.push_back(event->GameEventUserId);
    }
    return MakeViewData<VORandomChoseData>(ids, true);
}
ScreenPropertiesPtr TargetVerdict() {
    // Copies the target, so it stays valid after the temporary result pointer is gone.
    // SeasonTargetStart uses the same screen with the verdict Open.
    const auto target = GetActionResult<TargetAchieveResult>(ConfEventEnum::TargetAchieve)->targetData;
    using enum SeasonTargetUIProperties::Verdict;
    return MakeViewData<SeasonTargetUIProperties>(target, target.targetAchieve ? Met : Missed);
}

bool HasStartBanner() {
    const auto start = SeasonStart();
    if (!start) return false;
    if (StartedStage()) return true;
    // A season has started, but its stage has no row. The banner is left out and the log names the
    // competition and stage to look for.
    GolfDebug::LogError("VOMatchStartBannerData confSchedule is null matchId = ", start->MatchId,
                        " stage = ", start->Stage);
    return false;
}

struct TierWelcome {
    ConfMatchEnum matchId;
    GuideType guide;
    const char* text;
};
// Null when no stage starts, when the league has no entry here, or when its guide is already
// finished. The array is static, so the returned pointer stays valid after the call.
const TierWelcome* DueTierWelcome() {
    static constexpr TierWelcome kWelcomes[] = {{CGL, GuideType::FirstInCGLWelcome, "cs_welcome_cgl_desc"},
                                                {Tier_B, GuideType::FirstInTierBWelcome, "cs_welcome_tier_b_desc"},
                                                {Tier_A, GuideType::FirstInTierAWelcome, "cs_welcome_tier_a_desc"},
                                                {Tier_S, GuideType::FirstInTierSWelcome, "cs_welcome_tier_s_desc"}};
    const ConfScheduleStage* stage = StartedStage();
    if (!stage) return nullptr;
    const auto welcome = std::ranges::find(kWelcomes, stage->MatchId, &TierWelcome::matchId);
    return welcome == std::end(kWelcomes) || GameLogic::Guide().IsTrigGuideFinished(welcome->guide) ? nullptr : welcome;
}
// Joins the first three balls in table order, for example "A, B, C". The comma goes before every
// name but the first, so a table with two balls gives "A, B" and an empty one gives an empty text.
std::string NewBallNames() {
    std::string names;
    for (const ConfGolfBall& ball : ConfTable<ConfGolfBall>().GetList() | std::views::take(3)) {
        names += (names.empty() ? "" : ", ") + ball.Name.Text();
    }
    return names;
}
ScreenPropertiesPtr ConsumeTierWelcome() {
    // Must not be null, so DueTierWelcome has to be tested first, as the table's condition does.
    const TierWelcome* welcome = DueTierWelcome();
    std::string text = i18nManager::i18n(welcome->text);
    if (welcome->matchId == CGL) {
        // Null when the golfer's club is not in the table; the text then gets an empty name.
        const ConfTeam* college = ConfTable<ConfTeam>().GetByID(FastLink::RoleMiniData().clubId);
        text = Utility::SafeFormat(text, college ? college->Name : "");
    } else if (welcome->matchId == Tier_B) {
        text = Replace(text, "{new_balls}", NewBallNames());
    }
    // Done after the text is complete: if a lookup above throws, the guide stays open and the
    // welcome is still due at the next chance.
    GameLogic::Guide().FinishTrigGuide(welcome->guide);  // shown once per account
    return MakeViewData<VOWelcomeStarterData>(text, false, nullptr);
}

ScreenPropertiesPtr Honors() {
    auto data = std::make_shared<VOHonorGetData>();
    for (const auto& honor : GetActionResultList<HonorResult>(ConfEventEnum::Honor)) {
        data->hornorGetIds.push_back(static_cast<int>(honor->HonorId));
    }
    return data;
}

template <MessageKind kKind>
ScreenPropertiesPtr RecoverPrompt() {
    // The condition in the table must have tested the same kind of message, since a missing one
    // would be dereferenced here.
    return MakeViewData<VORecoverData>(true, *NewestUnhandledMessage(kKind));
}

constexpr int kLowEnergy = 11;  // below it, the player is asked to recover energy

// ── the table ──

constexpr auto kAlways = [] { return true; };

// The order of these rows has no effect, as they are found by id; RoundController::PagesInOrder
// sets the sequence. A new page needs a row here and its id there. Rows without a screen name are
// actions that OpenPage carries out itself, apart from PresidentCupInvite, whose screen depends on
// the data. Conditions and builders must be functions or lambdas without captures, because they
// are stored as plain function pointers.
const ResultPage kResultPages[] = {
    {NextPopId::CloseAll, kAlways},
    {NextPopId::BattleStrokePlayHoles, HasMyScorecard, MyScorecard, "BattleStrokePlayHolesUI"},
    {NextPopId::AllotExpUI, HasExpToAllot, MakeViewData<VOAllotExpData>, "AllotExpUI"},
    {NextPopId::BattleEveryRoundPlayerDatas, HasPlayerLeaderboard, PlayerLeaderboard, "BattlePlayersDataUI"},
    {NextPopId::CGLBattleEveryRoundTeamDatas, HasTeamLeaderboard,
     [] { return MakeViewData<VOCGLBattleTeamsData>(*GetNowVOScheduleDataWithBattleData(false)); },
     "CGLBattleTeamsDataUI"},
    {NextPopId::CGLScheduleEndTeam, [] { return IsMyTournamentOver(true) && MyTournament()->isForTeams; },
     [] { return MakeViewData<VOCGLTeamRankData>(*GetMatch(CGL, 0)); }, "CGLTeamRankUI"},
    {NextPopId::HonorGetUI, [] { return HasResult<HonorResult>(ConfEventEnum::Honor); }, Honors, "HonorGetUI"},
    {NextPopId::ShowMain, kAlways},
    {NextPopId::FullScreenToMain, [] { return CareerScreens().CanPlayWipeToHome(); }},
    {NextPopId::CGLPlayoffStart,
     [] { return IsGolferInCollege() && SeasonStart() && GetMatch(CGL, 2) && GetMatch(CGL, 1); },
     [] { return MakeViewData<VOCGLPlayerRankData>(GetMatch(CGL, 1)); }, "CGLPlayerRankUI"},
    {NextPopId::CGLBattleTeam, [] { return IsGolferInCollege() && MyTournament() && !MyTournament()->isStrokePlay; },
     [] { return MakeViewData<VOBattleTeamResultData>(VOBattleData(GetLatestBattleActionResult(true)->battleData)); },
     "BattleTeamResultUI"},
    {NextPopId::CGLSpiderChart, [] { return IsGolferInCollege() && GetMatch(CGL, 2) && FirstRoundOfDuels(); }, Bracket,
     "CGLSpiderChartUI"},
    {NextPopId::SpecialTrainComplete,
     [] { return HasResult<SkillTrainCompleteResult>(ConfEventEnum::SkillTrainComplete); },
     [] {
         const auto train = GetActionResult<SkillTrainCompleteResult>(ConfEventEnum::SkillTrainComplete);
         return MakeViewData<VOTrainSpecialFinishData>(train->SkillId, train->TotalExp, train->LastLevel,
                                                       train->NowLevel);
     },
     "TrainSpecialFinishUI"},
    {NextPopId::MatchStart, HasStartBanner,
     [] { return MakeViewData<VOMatchStartBannerData>(StartedStage()->MatchId, StartedStage()->Stage); },
     "MatchStartBannerUI"},
    {NextPopId::UpMatchWelcone, [] { return DueTierWelcome() != nullptr; }, ConsumeTierWelcome, "WelcomeStarterUI"},
    {NextPopId::SeasonTargetStart, [] { return HasResult<TargetPublishResult>(ConfEventEnum::TargetPublish); },
     [] {
         const auto published = GetActionResult<TargetPublishResult>(ConfEventEnum::TargetPublish);
         return MakeViewData<SeasonTargetUIProperties>(published->targetData, SeasonTargetUIProperties::Verdict::Open);
     },
     "SeasonTargetUI"},
    {NextPopId::CGLRegularChampion, [] { return IsMyTournamentOver(true) && MyTournament()->row.Stage == 1; },
     [] { return MakeViewData<VOCGLChampionData>(*GetNowVOScheduleDataWithBattleData(true)); }, "CGLChampionUI"},
    {NextPopId::CGLPersonalChampion,
     [] {
         // IsMyTournamentOver has already ruled out duels of teams but not those of individuals,
         // so the format is tested as well. It also ensures that MyTournament has a value in the
         // tests that follow.
         return IsMyTournamentOver(true) && !MyTournament()->isForTeams && MyTournament()->isStrokePlay &&
                MyTournament()->row.Stage == 2;
     },
     [] { return MakeViewData<VOCGLPersonlChampionData>(*GetNowVOScheduleDataWithBattleData(true)); },
     "CGLPersonlChampionUI"},
    {NextPopId::CGLMatchEnd, IsMyCollegeSeasonOver,
     [] { return MakeViewData<VOCGLMatchEndResultData>(*EndedSeason()); }, "CGLMatchEndResultUI"},
    {NextPopId::BonusPool, HasBonusPool, BonusPool, "BonusPoolUI"},
    {NextPopId::MatchEnd, IsTierSeasonOver, [] { return MakeViewData<VOMatchEndData>(*EndedSeason()); },
     "MatchEndResultUI"},
    {NextPopId::RandomChooseEvent, [] { return HasResult<UserChooseResult>(ConfEventEnum::UserChoose); }, LifeEvents,
     "RandomChoseUI"},
    {NextPopId::RecoverEnergy,
     [] {
         // Low energy alone does not open the prompt; an open message must exist too. The limit
         // itself is excluded: energy 10 asks, 11 does not.
         return NewestUnhandledMessage(MessageKind::HpNotEnoughMessage) && GameLogic::Role().GetEnergy() < kLowEnergy;
     },
     RecoverPrompt<MessageKind::HpNotEnoughMessage>, "RecoverUI"},
    {NextPopId::RecoverStatus, [] { return NewestUnhandledMessage(MessageKind::StatusBadMessage) != nullptr; },
     RecoverPrompt<MessageKind::StatusBadMessage>, "RecoverUI"},
    {NextPopId::EventInform, [] { return GetActionResult<EventInfoResult>() != nullptr; },
     [] {
         const auto info = GetActionResult<EventInfoResult>();
         return MakeViewData<VOEventInformData>(info->EventId, info->Name, info->Pic);
     },
     "EventInformUI"},
    {NextPopId::NationMatchAllPlayers, [] { return StartedNationsCup() != nullptr; },
     [] { return MakeViewData<VONMatchPlayersData>(*StartedNationsCup()); }, "NMatchPlayersUI"},
    {NextPopId::NationBattleMyHoles, HasNationsCupRound, MyNationsCupMatch, "NBattleHolesGradeUI"},
    {NextPopId::NationBattleResult, HasNationsCupRound,
     [] { return MakeViewData<VONScheduleResultData>(*GetNowVOScheduleDataWithBattleData(true)); },
     "NScheduleResultUI"},
    {NextPopId::GrandSlamInvite, IsInvited<ConfMatchTypeEnum::SLAM>, InvitationCard<ConfMatchTypeEnum::SLAM>,
     "GInviteGameUI"},
    {NextPopId::DraftSignUp, [] { return HasResult<DraftSignUpResult>(ConfEventEnum::DraftSignUp); },
     [] {
         return MakeViewData<LeaguePromoteRegUIProperties>(
             *GetActionResult<DraftSignUpResult>(ConfEventEnum::DraftSignUp));
     },
     "LeaguePromoteRegUI"},
    {NextPopId::DraftResult, [] { return HasDraft(true); }, DraftCeremony, "DraftResultShowUI"},
    {NextPopId::NormalDraftRankStart, [] { return HasDraft(false); },
     [] { return MakeViewData<VONormalDraftRankStartData>(*Draft()); }, "NormalDraftRankStartUI"},
    {NextPopId::NormalDraftRankFight, [] { return HasDraft(false); }, DraftLeaderboard, "BattlePlayersDataUI"},
    {NextPopId::NormalDraftRankEnd, [] { return HasDraft(false); },
     [] { return MakeViewData<VONormalDraftRankData>(*Draft()); }, "NormalDraftRankUI"},
    {NextPopId::TorvaneMVP, [] { return FindSeasonAward(ConfEventEnum::SeasonBest, true) != nullptr; },
     [] { return MakeViewData<VOMvpData>(MvpType::Torvane, *FindSeasonAward(ConfEventEnum::SeasonBest, true)); },
     "TorvaneMVPUI"},
    {NextPopId::ProRookieMVP, [] { return HasResult<SeasonSingleResult>(ConfEventEnum::RookieMVP); },
     [] {
         // Shares its screen with ProSeasonBestMvp; the MvpType tells the screen which award it
         // presents.
         return MakeViewData<VOMvpData>(MvpType::RookieMVP,
                                        *GetActionResult<SeasonSingleResult>(ConfEventEnum::RookieMVP));
     },
     "ProSeasonMvpUI"},
    {NextPopId::ProSeasonBestMvp, [] { return FindSeasonAward(ConfEventEnum::SeasonBest, false) != nullptr; },
     [] { return MakeViewData<VOMvpData>(MvpType::SeasonMVP, *FindSeasonAward(ConfEventEnum::SeasonBest, false)); },
     "ProSeasonMvpUI"},
    {NextPopId::HOF, [] { return HasResult<HofResult>(ConfEventEnum::HOF); },
     [] {
         const auto chosen = GetActionResult<HofResult>(ConfEventEnum::HOF);
         return MakeViewData<VOHOFData>(chosen->CurrentPlayers, chosen->PreviousPlayers);
     },
     "HOFUI"},
    {NextPopId::OtherMatchInvite, IsInvited<ConfMatchTypeEnum::OTHER_MAJOR>,
     InvitationCard<ConfMatchTypeEnum::OTHER_MAJOR>, "GInviteGameUI"},
    {NextPopId::PresidentCupInvite, IsInvited<ConfMatchTypeEnum::NATIONNAL>,
     InvitationCard<ConfMatchTypeEnum::NATIONNAL>, "", NationsCupInvitationScreen},
    {NextPopId::NormalChampion, [] { return IsMyTournamentOver(false); },
     [] { return MakeViewData<VONomalChampionData>(*GetNowVOScheduleDataWithBattleData(true)); }, "NormalChampionUI"},
    {NextPopId::SeasonTargetEnd, [] { return HasResult<TargetAchieveResult>(ConfEventEnum::TargetAchieve); },
     TargetVerdict, "SeasonTargetUI"},
    {NextPopId::ChooseGiftEvent,
     [] {
         // Other kinds of gift sale do not open this page. The row has no builder, so the screen
         // is opened with null data.
         return std::ranges::any_of(
             GetActionResultList<GiftSaleStrategyResult>(ConfEventEnum::GiftSale),
             [](const auto& s) { return s->ShopType == ConfTriggerShopTypeEnum::GolfShaftSale; });
     },
     nullptr, "ChooseGiftEventUI"},
};
}  // namespace

// The pointer refers to the static table and must not be deleted. If an id stood in two rows, the
// first would win.
const ResultPage* FindResultPage(NextPopId id) {
    const auto page = std::ranges::find(kResultPages, id, &ResultPage::id);
    return page == std::end(kResultPages) ? nullptr : page;
}
