/*
 * Turns a row of the event calendar into something that happens in the career. TriggerEvent reads
 * the row, picks the strategy for its event id and runs three steps: CheckExecute decides whether
 * the event applies, Execute carries it out through the managers and builds a result, and
 * CheckAddResult decides whether that result is stored for the screens. The rewards of the row are
 * given only if a result was stored. The small functions at the top are these steps, and
 * `kStrategies` combines them.
 */
#include "career/sim/Events.h"

#include <algorithm>

#include "career/sim/DayResultKinds.h"
#include "career/sim/DraftManager.h"
#include "career/sim/HonorManager.h"
#include "career/sim/Messages.h"
#include "career/sim/RoleManager.h"
#include "career/sim/SeasonManager.h"
#include "career/sim/Seasons.h"
#include "core/GolfDebug.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/DayResults.h"
#include "facade/Goals.h"
#include "facade/News.h"
#include "facade/Seasons.h"

namespace {
using Result = std::shared_ptr<EventResult>;
using Properties = EventProperties;

GameLogic::SeasonManager& Season() { return GameLogic::SeasonManager::Instance(); }
const MatchData& RoleSeasons() { return FastLink::RoleData().matchData; }

bool Always(const Properties&) { return true; }
bool AlwaysStore(const Properties&, const EventResult&) { return true; }
// Compares with the tier at the moment when the event fires, so a draft that moves the golfer up
// also changes which later events apply to them.
bool IsTierOfRole(const Properties& p) { return p.MatchId == FastLink::RoleMiniData().matchId; }

Result AddTextMessage(const Properties& p) {
    GameLogic::Message().AddMessage(Messages::CommonText(ConfMainMsgEnum::EventMessage, {p.Name}), false);
    return std::make_shared<TextEventResult>(p.EventId);
}

bool CanStartSeason(const Properties& p) { return Season().IsMatchingLeague(p.MatchId, p.Stage); }
Result StartSeason(const Properties& p) {
    Season().SeasonStart(p.MatchId, p.Stage);
    return std::make_shared<SeasonStartResult>(p.EventId, p.MatchId, p.Stage);
}
// The season has started by now in any case. If the player's golfer isn't in it, the result is
// dropped and the rewards of the row are not given.
bool IsRoleInSeason(const Properties& p, const EventResult&) {
    const auto season = GetMatch(RoleSeasons(), p.MatchId, 1);
    return season && HasPlayer(*season);
}

Result GrantHonor(const Properties& p) {
    // The parameter count in `kStrategies` ensures that this entry exists when the event comes
    // from a calendar row. Code that passes EventProperties directly has to supply it.
    const auto honorId = static_cast<ConfHonorEnum>(p.Params[0]);
    GameLogic::Honor().LogHonor(honorId, false);
    return std::make_shared<HonorResult>(p.EventId, honorId);
}

bool SeasonExists(const Properties& p) { return GetMatch(RoleSeasons(), p.MatchId, p.Stage) != nullptr; }
Result EndSeason(const Properties& p) {
    // Read before SeasonEnd, so that the answer describes the season as it was before it was
    // closed.
    const bool wasPlaying = FastLink::RoleData().playingMatches.contains(p.MatchId);
    Season().SeasonEnd(p.MatchId, p.Stage);
    return std::make_shared<SeasonEndResult>(p.EventId, p.MatchId, p.Stage, wasPlaying);
}
bool HasRolePlayed(const Properties&, const EventResult& result) {
    // The cast holds because the table pairs this check only with EndSeason, which returns this
    // type.
    return static_cast<const SeasonEndResult&>(result).PlayingMatch;
}

bool HasSeasonOfTier(const Properties& p) { return IsTierOfRole(p) && !GetMatches(RoleSeasons(), p.MatchId).empty(); }
Result SelectBestOrWorstGolfer(const Properties& p) {
    std::vector<PlayerData> candidates;
    // Serves two events; an id other than SeasonBest selects the worst golfer.
    const bool isBest = p.EventId == ConfEventEnum::SeasonBest;
    const auto player =
        isBest ? Season().SelectMVP(p.MatchId, candidates) : Season().SelectWorst(p.MatchId, candidates);
    // Without a chosen golfer there is no result, and TriggerEvent returns false.
    if (!player) return nullptr;
    return std::make_shared<SeasonSingleResult>(p.EventId, p.MatchId, *player, std::move(candidates));
}

bool IsRoleInHighestTier(const Properties&) { return FastLink::RoleMiniData().matchId == ConfMatchEnum::Tier_S; }
Result SelectHallOfFameMembers(const Properties& p) {
    const std::vector<int> chosen = GameLogic::HofManager::Instance().SelectHof();
    // Read after SelectHof, so that the copied logs already include this year's choice.
    return std::make_shared<HofResult>(p.EventId, chosen, FastLink::RoleData().hofData.yearLogs);
}

// Params: minimum age, worst rank that may sign up (0: any).
Result OfferDraftSignUp(const Properties& p) {
    // DraftSignUp reports nothing back, so the result is also stored if the golfer was too young
    // and got only a notice.
    GameLogic::DraftManager::Instance().DraftSignUp(p.MatchId, p.Name, p.Params[0], p.Params[1]);
    return std::make_shared<DraftSignUpResult>(p.EventId, p.MatchId, p.Params[0], p.Params[1]);
}

// Params: age from which the player's golfer enters without signing up, size of the field, golfers who move up.
Result PlayDraft(const Properties& p) {
    std::vector<PlayerData> ranks;
    std::shared_ptr<MatchSchedule> schedule;
    const int count =
        GameLogic::DraftManager::Instance().Draft(p.MatchId, p.Params[0], p.Params[1], p.Params[2], ranks, schedule);
    // Nobody moved up or the tier has no season; ranking and schedule are discarded.
    if (count == 0) return nullptr;
    return std::make_shared<DraftResult>(p.EventId, p.MatchId, std::move(ranks), count, schedule);
}

Result RetireRole(const Properties& p) {
    GameLogic::RoleManager::Instance().Retire();
    return std::make_shared<RetireResult>(p.EventId);
}

bool CanBeInvited(const Properties& p) { return Season().IsMatchingLeague(p.MatchId, 1); }
Result InviteRole(const Properties& p) {
    // An empty list is stored too, which is how the screens learn that there was no invitation.
    return std::make_shared<MatchInviteResult>(p.EventId, p.MatchId, Season().MatchInvite(p.MatchId));
}

// Params: chance in percent, shop type, days that the offer lasts, id of the message.
bool IsGiftDue(const Properties& p) {
    // The offer goes on if the roll is not above the chance: 30 passes for rolls from 1 to 30, and
    // 0 never passes.
    if (p.Params[0] < Utility::GetRandomInt(1, 100)) return false;
    // The other shop types depend on the chance alone.
    if (p.Params[1] != static_cast<int>(ConfTriggerShopTypeEnum::GolfShaftSale)) return true;
    // Club fragments are only offered to golfers who play with a good club.
    int best = 0;
    for (const auto& [type, club] : FastLink::GameData().golfShaft.EquipedShaft()) {
        best = std::max(best, club->starCount2);
    }
    // The best equipped club decides: 14 is not enough, 15 is. With no club equipped `best` stays
    // 0 and nothing is offered.
    return best >= 15;
}
Result OfferGift(const Properties& p) {
    const auto shopType = static_cast<ConfTriggerShopTypeEnum>(p.Params[1]);
    GameLogic::Message().AddMessage(Messages::GiftSale(shopType, p.Params[2], p.Params[3]), true);
    return std::make_shared<GiftSaleStrategyResult>(p.EventId, shopType);
}

Result DescribeEvent(const Properties& p) { return std::make_shared<EventInfoResult>(p.EventId, p.Name, p.Pic); }

// Each row holds the event id, the least number of parameters, and the functions for CheckExecute,
// Execute and CheckAddResult. A function that reads `Params[n]` needs a count of at least n + 1
// here, because it doesn't check the length itself.
const struct {
    ConfEventEnum eventId;
    EventStrategy strategy;
} kStrategies[] = {
    {ConfEventEnum::TextEvent, {0, Always, AddTextMessage, AlwaysStore}},
    {ConfEventEnum::SeasonStart, {0, CanStartSeason, StartSeason, IsRoleInSeason}},
    {ConfEventEnum::Honor, {1, Always, GrantHonor, AlwaysStore}},
    {ConfEventEnum::SeasonEnd, {0, SeasonExists, EndSeason, HasRolePlayed}},
    {ConfEventEnum::SeasonBest, {0, HasSeasonOfTier, SelectBestOrWorstGolfer, AlwaysStore}},
    {ConfEventEnum::WorstPlayer, {0, HasSeasonOfTier, SelectBestOrWorstGolfer, AlwaysStore}},
    {ConfEventEnum::HOF, {0, IsRoleInHighestTier, SelectHallOfFameMembers, AlwaysStore}},
    {ConfEventEnum::DraftSignUp, {2, IsTierOfRole, OfferDraftSignUp, AlwaysStore}},
    {ConfEventEnum::Draft, {3, IsTierOfRole, PlayDraft, AlwaysStore}},
    {ConfEventEnum::Retire, {0, Always, RetireRole, AlwaysStore}},
    {ConfEventEnum::MatchInvite, {0, CanBeInvited, InviteRole, AlwaysStore}},
    {ConfEventEnum::GiftSale, {4, IsGiftDue, OfferGift, AlwaysStore}},
};
// Used for event ids without a row in the table: the event changes nothing and only leaves its
// name and picture as a result.
const EventStrategy kInformationStrategy = {0, Always, DescribeEvent, AlwaysStore};

// A piece that is not a number counts as 0 and is logged.
std::vector<int> ParseParams(const std::string& text) {
    std::vector<int> params;
    // Blank text gives an empty list, which suits the strategies that need no parameters. "18|50"
    // gives 18 and 50.
    if (IsBlank(text)) return params;
    for (const std::string& piece : Split(text, "|")) params.push_back(Utility::ToInt(piece));
    return params;
}
}  // namespace

namespace GameLogic::EventFactory {
void TriggerEvent(int eventContentId) {
    const ConfEventContent* row = ConfTable<ConfEventContent>().GetByID(eventContentId);
    if (!row) {
        GolfDebug::LogError("EventFactory , TriggerEvent , no ConfEventContent row, id = ", eventContentId);
        return;
    }
    const EventProperties properties = {.EventId = row->EventId,
                                        .MatchId = row->MatchId,
                                        .Stage = row->Stage,
                                        .Name = row->Name.Text(),
                                        .Pic = row->Pic,
                                        .Params = ParseParams(row->ExtraParam)};
    // Checked before the strategy runs, so a row that is too short has no effect at all. Surplus
    // parameters are accepted.
    if (properties.Params.size() < GetEventStrategy(properties.EventId).paramCount) {
        GolfDebug::LogError("EventFactory , TriggerEvent , ExtraParam is too short, id = ", eventContentId);
        return;
    }
    if (TriggerEvent(properties)) Item().AddReward(row->Rewards, ItemChangeReason::TimeLineEvent, true);
}

// Returns whether a result was stored, not whether something happened: if CheckAddResult refuses,
// the changes made by Execute remain.
bool TriggerEvent(const EventProperties& properties) {
    const EventStrategy& strategy = GetEventStrategy(properties.EventId);
    if (!strategy.CheckExecute(properties)) return false;
    const Result result = strategy.Execute(properties);
    // The null check must come first, because CheckAddResult takes the result by reference.
    if (!result || !strategy.CheckAddResult(properties, *result)) return false;
    FastLink::Result().SafeAdd(result);
    return true;
}

// The returned reference points into a constant table or to the fallback, so it stays valid and
// callers need not copy it.
const EventStrategy& GetEventStrategy(ConfEventEnum eventId) {
    for (const auto& row : kStrategies) {
        if (row.eventId == eventId) return row.strategy;
    }
    GolfDebug::LogError("---", eventId, "----还没做，赶紧的。。。。");
    return kInformationStrategy;
}
}  // namespace GameLogic::EventFactory
