/*
 * Runs the draft from the offer to the promotion. DraftSignUp posts a message, ConfirmDraftSignUp
 * finds it again and stores the tier in `role.draftSignUp`, and Draft reads that field to decide
 * whether the player's golfer enters. Draft then plays its rounds on a schedule of its own, cuts
 * the field after each, clears the sign-up and calls PlayerMatchUp. A golfer of the player who
 * enters is carried through every cut by taking the place of the last one who made it.
 */
#include "career/sim/DraftManager.h"

#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/Messages.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Goals.h"
#include "facade/News.h"
#include "facade/Training.h"

namespace {
std::string CurrentYearText() { return std::to_string(FastLink::Today().Year()); }

std::string MatchName(ConfMatchEnum matchId) {
    const ConfMatch* row = ConfTable<ConfMatch>().GetByID(matchId);
    return row ? row->Name : "";
}

// The best golfers of the tier's regular season, and the player's golfer if they have entered. If they are among the
// best but have not entered, the next golfer takes their place.
std::vector<PlayerData> DraftField(MatchBase& season, bool hasEntered, int fieldSize) {
    std::vector<PlayerData> field;
    // Added first and skipped in the loop, so they are never in the field twice. With a
    // `fieldSize` of 32 the field has 32 golfers if they are among the best 32, and 33 if they are
    // not.
    if (hasEntered) field.push_back(MakePlayer(FastLink::RoleId(), FastLink::RoleMiniData().clubId, 0));
    int position = 0;
    for (const PlayerData* player : GetPlayerRanks(season)) {
        if (position++ >= fieldSize) break;
        if (!IsPlayer(*player)) {
            field.push_back(MakePlayer(player->playerId, player->teamId, 0));
        } else if (!hasEntered) {
            // Widens the loop by one to make up for the skipped golfer: with a size of 32 the
            // positions 0 to 32 are visited and 32 others are taken.
            ++fieldSize;
        }
    }
    return field;
}

struct Cut {
    int count = 0;       // golfers who make the cut
    int lastIndex = -1;  // position of the last golfer who makes the cut
    int roleIndex = -1;  // position of the player's golfer
};

// Rank decides and not position, so golfers who share a rank pass together. Ranks 1, 2, 2, 4 with
// a `lastRank` of 2 give a count of 3 and a `lastIndex` of 2. Golfers who were eliminated earlier
// are ignored, and an index stays -1 if nobody fits it.
Cut ComputeCut(const std::vector<PlayerData>& ranks, int lastRank) {
    Cut cut;
    for (int i = 0; i < static_cast<int>(ranks.size()); ++i) {
        if (ranks[i].eliminated) continue;
        if (ranks[i].rank <= lastRank) {
            ++cut.count;
            cut.lastIndex = i;
        }
        if (IsPlayer(ranks[i])) cut.roleIndex = i;
    }
    return cut;
}

// The player's golfer made the cut in the place of `golferId`. If that golfer was ahead, the rankings would contradict
// who went on, so the two swap their scores.
void SwapScoresIfRoleIsBehind(const MatchSchedule& tournament, int golferId) {
    std::vector<std::pair<PlayerData*, PlayerData*>> rounds;
    int strokesBehind = 0;
    for (const auto& round : tournament.battleDatas) {
        PlayerData *const me = Player(*round), *const golfer = round->players.Find(golferId);
        // The replaced golfer is out of the later rounds, so only the rounds that both played are
        // compared.
        if (!me || !golfer) break;
        strokesBehind += GetMatchData(me->stats, MatchDataId::TOTAL) - GetMatchData(golfer->stats, MatchDataId::TOTAL);
        rounds.emplace_back(me, golfer);
    }
    // More strokes are worse. Two behind in one round and one behind in the next makes 3, and the
    // swap turns that into 3 ahead. On a tie or a lead the scores stay as they are.
    if (strokesBehind <= 0) return;
    for (const auto& [me, golfer] : rounds) {
        std::swap(me->stats, golfer->stats);
        std::swap(me->holeStrokes, golfer->holeStrokes);
        std::swap(me->holeShafts, golfer->holeShafts);
    }
}
}  // namespace

namespace GameLogic {
// A `minAge` of 0 turns the age check off. A golfer who is too young gets a plain notice without a
// sign-up message, so ConfirmDraftSignUp has nothing to confirm. `maxRank` is not checked here but
// passed on with the message.
void DraftManager::DraftSignUp(ConfMatchEnum matchId, const std::string& name, int minAge, int maxRank) {
    if (minAge > 0 && FastLink::RoleMiniData().age < minAge) {
        const auto text = ConfMainMsgEnum::signUpDraftAgeRequire;
        Message().AddMessage(Messages::CommonText(text, {CurrentYearText(), name, std::to_string(minAge)}), false);
        return;
    }
    const MessageBase text = Messages::CommonText(
        ConfMainMsgEnum::signUpDraft, {CurrentYearText(), name, std::to_string(ConfConst::ANNOUNCE_TO_DRAFT)});
    Message().AddMessage(Messages::DraftSign(matchId, text.Message, minAge, maxRank, text.Icon), false);
}

// Returns false and changes nothing if there is no sign-up message or the golfer is already signed
// up for its tier. Only the first message of the type is looked at.
bool DraftManager::ConfirmDraftSignUp() {
    ::RoleData& role = FastLink::RoleData();
    const auto message = std::ranges::find(role.messageList, MessageType::QSchool_DRAFT_SIGN, &MessageBase::MsgType);
    if (message == role.messageList.end() || message->kind != MessageKind::DraftSignMessage) return false;
    const ConfMatchEnum matchId = message->MatchId;
    if (role.draftSignUp == static_cast<int>(matchId)) return false;
    // Draft reads this state to tell an answered message from an unanswered one.
    message->MsgState = MessageState::HANDLED;
    role.draftSignUp = static_cast<int>(matchId);
    // The text names the tier that the draft leads to, not the one in which it is held.
    const auto next = ConfTable<ConfMatch>().GetOrThrow(matchId).NextId;
    const auto text = ConfMainMsgEnum::signUpComfirm;
    Message().AddMessage(
        Messages::CommonText(text, {MatchName(next), FastLink::RoleMiniData().name, CurrentYearText()}), false);
    SaveData(role);
    return true;
}

int DraftManager::Draft(ConfMatchEnum matchId, int autoEntryAge, int fieldSize, int lastPromotedRank,
                        std::vector<PlayerData>& playerRanks, std::shared_ptr<MatchSchedule>& schedule) {
    ::RoleData& role = FastLink::RoleData();
    // Both output parameters are reset before anything can return, so after a return of 0 the
    // caller holds a schedule without rounds and an empty ranking.
    schedule = std::make_shared<MatchSchedule>();
    schedule->scheduleId = ConfConst::DRAFT_SCHEDULE_ID;
    // All rounds of the draft are played within this one day of the career.
    schedule->startDate = schedule->endDate = role.today;
    schedule->state = MatchState::PLAYING;
    PickWeather(*schedule);
    playerRanks.clear();
    // An answered sign-up message stays in the feed for today, an unanswered one disappears.
    for (MessageBase& message : role.messageList) {
        if (message.MsgType != MessageType::QSchool_DRAFT_SIGN) continue;
        message.Expiredtime = role.today.AddDays(message.MsgState == MessageState::HANDLED ? 0 : -1);
    }
    const auto season = GetMatch(role.matchData, matchId, 1);
    if (!season) return 0;

    const bool hasEntered =
        FastLink::RoleMiniData().age >= autoEntryAge || role.draftSignUp == static_cast<int>(matchId);
    std::vector<PlayerData> players = DraftField(*season, hasEntered, fieldSize);
    const int days = Cfg(*schedule).MatchDays;
    std::vector<int> replacedGolferIds;  // those who lost their place to the player's golfer
    for (int day = 0; day < days; ++day) {
        const BattleWeather weather = Weather(*schedule);
        const auto round = Create(ConfMatchEnum::Demo, schedule->scheduleId, players, day + 1, weather);
        Battle::DoBattle(*round);
        schedule->battleDatas.push_back(round);
        playerRanks = GetPlayerTotalRanks(*schedule, 0);

        // The cut is twice as wide for each day that is left. With 8 places and 3 days, the first
        // 32 ranks survive day one, 16 survive day two and 8 move up. The shift is 0 on the last
        // day.
        const Cut cut = ComputeCut(playerRanks, lastPromotedRank << (days - 1 - day));
        // If the player's golfer didn't enter, `roleIndex` is -1 and the condition is false.
        if (cut.lastIndex >= 0 && cut.roleIndex > cut.lastIndex) {
            // The player's golfer swaps places with the last golfer who makes the cut.
            std::swap(playerRanks[cut.lastIndex].playerId, playerRanks[cut.roleIndex].playerId);
            // After the swap this position holds the golfer who was pushed out. Only the ids in
            // the ranking have changed so far; the scores in the rounds are still the real ones.
            replacedGolferIds.push_back(playerRanks[cut.roleIndex].playerId);
        }
        if (day == days - 1) break;
        // The mark must be set in the round itself, because `playerRanks` is rebuilt from the
        // schedule and the next field is taken from the round. Starting at `cut.count` relies on
        // those who made the cut standing at the front.
        for (std::size_t i = cut.count; i < playerRanks.size(); ++i) {
            if (PlayerData* player = round->players.Find(playerRanks[i].playerId)) player->eliminated = true;
        }
        players.clear();
        for (const auto& [id, player] : round->players) {
            // Survivors start the next round with a fresh record; the earlier scores stay in the
            // earlier rounds and still count for the total ranking.
            if (!player.eliminated) players.push_back(MakePlayer(id, player.teamId, player.matchIndex));
        }
    }
    // Not earlier, because until the last day the real scores decide who plays on.
    for (const int golferId : replacedGolferIds) SwapScoresIfRoleIsBehind(*schedule, golferId);
    // The swaps may have changed the totals, so ranking and count are taken again before they are
    // returned.
    playerRanks = GetPlayerTotalRanks(*schedule, 0);
    const int count = ComputeCut(playerRanks, lastPromotedRank).count;
    // A sign-up is good for one draft only.
    role.draftSignUp = 0;
    if (hasEntered && count > 0) PlayerMatchUp(Cfg(*season).NextId);
    return count;
}

void DraftManager::PlayerMatchUp(ConfMatchEnum next) {
    // Checked before anything is changed, so an unknown tier leaves the golfer where they are.
    if (!ConfTable<ConfMatch>().GetByID(next)) {
        GolfDebug::LogError("DraftManager , PlayerMatchUp , no ConfMatch row, id = ", next);
        return;
    }
    ::RoleMiniData& role = FastLink::RoleMiniData();
    role.matchId = next;
    // The screens show these points beside the rank in the new tier, where no round has been played yet.
    role.point = 0;
    Message().AddMessage(Messages::CommonText(ConfMainMsgEnum::matchAdvanced, {role.name, MatchName(next)}), false);
    Train().StopPersonalTrain(PersonalTrainType::Ball, 1);
    Train().StopPersonalTrain(PersonalTrainType::Physical, 1);
    if (next == ConfMatchEnum::Tier_S) Honor().LogHonor(ConfHonorEnum::MATCH_S_PLAYER, true);
    if (next == ConfMatchEnum::Tier_A) Honor().LogHonor(ConfHonorEnum::MATCH_A_PLAYER, true);
    if (next == ConfMatchEnum::Tier_B) Honor().LogHonor(ConfHonorEnum::MATCH_B_PLAYER, true);
    // Raised last, so listeners already see the new tier, the reset points and the honors.
    ActionManager::Common::OnChangeLeague.Raise();
}
}  // namespace GameLogic
