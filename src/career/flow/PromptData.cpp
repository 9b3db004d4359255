/*
 * Prepares the texts and figures of the career's prompts: low energy or form, special training,
 * the draft, the season's target and life events. The constructors take an id, a message or a
 * result and fill in the rest from the configuration tables and the golfer's record. Two members
 * do more than prepare data: Register signs the golfer up, and creating the season banner's data
 * runs a log check. Life events form a queue, where Dequeue moves to the next event and
 * ConfChooseList then gives its answers.
 */
#include "career/flow/PromptData.h"

#include <algorithm>

#include "career/flow/CareerQueries.h"
#include "career/sim/Abilities.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/RoleManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Random.h"
#include "facade/AdManager.h"
#include "facade/RewardUtil.h"
#include "facade/Seasons.h"
#include "facade/Training.h"
#include "services/ReportLogManager.h"

// Form is UP from 81, NORMAL from 61 to 80, and DOWN up to 60.
PlayerStateType ToPlayerState(int status) {
    return status > 80 ? PlayerStateType::UP : status < 61 ? PlayerStateType::DOWN : PlayerStateType::NORMAL;
}

// ── energy and form ──

VORecoverData::VORecoverData(bool popNextPanel, const MessageBase& message)
    : PopNextPanel(popNextPanel), IsEnergy(message.kind == MessageKind::HpNotEnoughMessage), Message(message.Message) {
    // A message of any kind but HpNotEnoughMessage is treated as a matter of form.
    videoId = IsEnergy ? VideoId::RECOVER_ENERGY : VideoId::RECOVER_STATUS;
    VideoTitle = i18nManager::i18n(IsEnergy ? "cs_hp_recover_way1" : "cs_state_recover_way1");
    CostTitle = i18nManager::i18n(IsEnergy ? "cs_hp_recover_way2" : "cs_state_recover_way2");
}

// The other constructor runs first and sets IsEnergy and the titles; the checks below need
// IsEnergy. Its message is then replaced on each path.
VORecoverData::VORecoverData(MessageKind kind) : VORecoverData(false, MessageBase(kind)) {
    if (!IsEnergy && playerStateType() == PlayerStateType::NORMAL) {
        Message = i18nManager::i18n("cs_state_recover_message_normal");
        return;
    }
    if (IsEnergy && !GameLogic::RoleManager::Instance().IsEnergyLow()) {  // the messages are about a tired golfer
        Message = i18nManager::i18n("cs_resource_3_desc");                // what energy is for
        return;
    }
    const auto msgId = IsEnergy ? ConfMainMsgEnum::staminaRecover : ConfMainMsgEnum::statusRecover;
    // One row holds several wordings, parted by "|". Range has to leave out its upper bound here:
    // with three wordings, the index may be 0 to 2.
    const auto messages = Split(ConfTable<ConfMainMsg>().GetOrThrow(msgId).Content.Text(), "|");
    Message = messages[Random::Range(0, static_cast<int>(messages.size()))];
}

std::string VORecoverData::Title() const {
    return i18nManager::i18n(IsEnergy ? "cs_hp_recover_title" : "cs_state_recover_title");
}

std::string VORecoverData::GolferFormRule() const {
    // The text for a loss takes the number without its sign, so -5 goes in as 5. Without a loss,
    // the general rule is shown.
    const int percent = GolferFormBonusPercent(FastLink::RoleData().status);
    return percent < 0 ? Utility::SafeFormat(i18nManager::i18n("cs_state_loss"), -percent)
                       : i18nManager::i18n("cs_state_rule");
}

// Reads the saved status at each call, so the answer follows a recovery while the prompt is open.
PlayerStateType VORecoverData::playerStateType() const { return ToPlayerState(FastLink::RoleData().status); }

// ── a special training ──

const ConfSpecialTrain* VOTrainSpecialFinishData::Conf() const {
    return ConfTable<ConfSpecialTrain>().GetByID(skillId);
}

::UserAbility* VOTrainSpecialFinishData::UserAbility() const {
    const ConfSpecialTrain* conf = Conf();
    // A skill without a row has no ability, so callers must expect null.
    return conf ? GameLogic::Ability().GetAbility(conf->Ability) : nullptr;
}

// ── the draft ──

LeaguePromoteRegUIProperties::LeaguePromoteRegUIProperties(const DraftSignUpResult& result)
    : PopNextPanel(true), MatchId(result.MatchId) {
    // MatchId has to be set by now, as SetData picks the title, the draft and the rules by it.
    SetData(result.MinAge, result.Rank);
}

LeaguePromoteRegUIProperties::LeaguePromoteRegUIProperties(const MessageBase& message) : MatchId(message.MatchId) {
    SetData(message.MinAge, message.Rank);
}

void LeaguePromoteRegUIProperties::SetData(int minAge, int maxRank) {
    MatchTitle = MatchId == ConfMatchEnum::CGL ? ToUpper(i18nManager::i18n("cs_qschool_match"))
                                               : UIDataManager::GetDraftName(MatchId);

    const ConfEventContent* draft = nullptr;
    const auto& timeline = ConfTable<ConfTimeline>().GetList();
    const auto draftDay = std::ranges::find_if(timeline, [&](const ConfTimeline& row) {
        // The test also leaves the row it looked at in `draft`. The search stops at the first hit,
        // so `draft` then belongs to draftDay; after a vain search it must not be used.
        draft = ConfTable<ConfEventContent>().GetByID(row.EventContentId);
        return draft && draft->EventId == ConfEventEnum::Draft && draft->MatchId == MatchId;
    });
    // Without a draft day only the title is set; the date and the conditions keep their defaults.
    if (draftDay == timeline.end()) return;
    MatchDate = Date::GetNextDate(FastLink::Today().Year(), draftDay->Month, draftDay->Day).ToShortString();
    // The first number is an age that only CGL uses, below; the other two are the head counts.
    // With fewer than three numbers, at() throws.
    const std::vector<int> draftParameters = Utility::SplitToInt(draft->ExtraParam, "|");
    MatchPerson = draftParameters.at(1);
    PromotePerson = draftParameters.at(2);

    // A minimum age of 0 means that there is none.
    IsAgeEnough = minAge == 0 || FastLink::RoleMiniData().age >= minAge;
    if (MatchId == ConfMatchEnum::CGL) {
        // Age alone enters a golfer here. With 25 as the first parameter and a minimum age of 18,
        // a golfer of 20 can sign up, while one of 25 is entered already and cannot.
        IsEntered = FastLink::RoleMiniData().age >= draftParameters.at(0);
        AvaiableReg = IsAgeEnough && !IsEntered;
        return;
    }
    const auto season = UIDataManager::GetMatch(MatchId, 1);
    const PlayerData* me = season ? season->players.Find(FastLink::RoleId()) : nullptr;
    // The limit is maxRank, not a fixed 24: with 30, rank 30 passes and rank 31 does not. 0 lifts
    // the limit, but a golfer who is not in the season still fails.
    IsMeInFirst24 = me && (maxRank == 0 || me->rank <= maxRank);
    AvaiableReg = IsMeInFirst24 && IsAgeEnough;
}

bool LeaguePromoteRegUIProperties::Register() const {
    // While signing up is closed, no confirmation is tried. If the confirmation says no, a sign-up
    // already saved for this same competition still counts as success.
    return AvaiableReg &&
           (GameLogic::Draft().ConfirmDraftSignUp() || FastLink::RoleData().draftSignUp == static_cast<int>(MatchId));
}

// ── the season's start and target ──

VOMatchStartBannerData::VOMatchStartBannerData(ConfMatchEnum matchId, int stage) : MatchId(matchId), Stage(stage) {
    // Creating the data runs this check, so create it once for each start of a season.
    ReportLogManager::CheckLogAgeSkillOnSeasonStart(static_cast<int>(matchId), stage);
}

SeasonTargetUIProperties::SeasonTargetUIProperties(const TargetData& target, Verdict verdict) : verdict(verdict) {
    const ConfTarget* row = target.Cfg();
    // Without a row the texts and the reward keep their defaults, and only the verdict is set.
    if (!row) {
        GolfDebug::LogError("SeasonTargetUI , ConfTarget is null, id = ", target.targetId);
        return;
    }
    // Any verdict but Open and Met gets the text for failure.
    Dialogue = verdict == Verdict::Open  ? row->Dialogue.Text()
               : verdict == Verdict::Met ? row->OnSuccess.Text()
                                         : row->OnFail.Text();
    TargetTexts = row->TargetTexts.Text();
    const auto rewards = RewardUtil::StrToRewardList(row->Reward);
    // Only the first reward of the list is kept.
    if (!rewards.empty()) Reward = rewards.front();
}

// ── life events ──

VORandomChoseData::VORandomChoseData(const std::vector<int>& eventIds, bool needCheckNext)
    : remainingEventIds_(eventIds.begin(), eventIds.end()), needCheckNext_(needCheckNext) {}

bool VORandomChoseData::Dequeue() {
    // pop_front runs after each pass, even the one that finds an event, so the current event is no
    // longer in the queue. With 7, 8 and 9 waiting and no row for 7, it logs 7, makes 8 current
    // and leaves 9. On an empty queue the current event becomes null.
    for (currentEvent_ = nullptr; !currentEvent_ && !remainingEventIds_.empty(); remainingEventIds_.pop_front()) {
        currentEvent_ = ConfTable<ConfGameEventUser>().GetByID(remainingEventIds_.front());
        if (!currentEvent_)
            GolfDebug::LogError("RandomChoseUI , ConfGameEventUser is null, id = ", remainingEventIds_.front());
    }
    return currentEvent_ != nullptr;
}

std::vector<const ConfGameEventUserChoose*> VORandomChoseData::ConfChooseList() const {
    std::vector<const ConfGameEventUserChoose*> answers;
    for (const ConfGameEventUserChoose& answer : ConfTable<ConfGameEventUserChoose>().GetList()) {
        // With no current event, as after the last one, the list stays empty. The answers keep the
        // order of the table, and the pointers lead into it.
        if (currentEvent_ && answer.GameEventId == currentEvent_->Id) answers.push_back(&answer);
    }
    return answers;
}
