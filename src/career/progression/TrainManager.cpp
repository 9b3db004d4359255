/*
 * Trains a golfer between tournaments and runs the hired trainers and special trainings, all on
 * the trainData of the current golfer's save record. CheckTrain drives each career step: it
 * restores energy, turns the placed points into ability experience, renews or ends the hires, and
 * then advances the special training. The player's own actions change the same records and raise
 * events after a change. A hire exists while its record has a nonzero Id, and refunds are worked
 * out from that Id and the end date, so a refund has to be paid before the record is overwritten
 * or cleared.
 */
#include "career/progression/TrainManager.h"

#include <algorithm>
#include <climits>

#include "career/progression/AchievementManager.h"
#include "career/progression/ItemManager.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/DayResults.h"
#include "facade/Golfers.h"
#include "facade/News.h"
#include "facade/NewsText.h"
#include "facade/Refusal.h"
#include "facade/ScopedSave.h"
#include "facade/TrainMessage.h"

namespace GameLogic {
namespace {
// The player may place this many points on each talent. TrainUI allows fewer if the play style already gives some.
constexpr int kMaxPointsPerTalent = 6;

TrainData& TrainingData() { return FastLink::RoleData().trainData; }

// The refund for a trainer's unused whole days, in the currency of the hire: money or diamonds.
int RefundAmount(const PersonalTrainData& record) {
    // Id 0 marks a record whose hire has ended, so it has no price to refund.
    const ConfPersonalTrian* conf = record.Id != 0 ? record.Cfg() : nullptr;
    if (!conf) return 0;
    const int remainingDays = TimeUtils::GetDays(FastLink::Today(), record.EndTime);
    if (remainingDays < 1) return 0;
    const PersonalTrainType type = conf->Type;
    std::int64_t amount = 0;
    if (type == PersonalTrainType::AdvancedExp) {
        // For this type WeekCost is the price of the whole hire, so the refund is the unused share
        // of LastDays. A price of 100 for 30 days with 12 days left gives 40. The test for 0
        // prevents a division by zero.
        if (conf->LastDays != 0) amount = std::int64_t{remainingDays} * conf->WeekCost / conf->LastDays;
    } else if (type == PersonalTrainType::Physical || type == PersonalTrainType::Ball) {
        // Here WeekCost really is a weekly price, so 10 days left at 700 a week give 1000. More
        // than one week can be left, because renewals are paid ahead.
        amount = std::int64_t{remainingDays} * conf->WeekCost / 7;
    } else {
        return 0;
    }
    // The product is computed in 64 bits and only the result is narrowed, so a high price times
    // many days cannot overflow on the way.
    return ClampToInt(amount);
}

// A positive amount is a refund and a negative one a payment. The trainer's type selects the
// currency, the same way as in RefundAmount, and other types move nothing.
void AddMoneyOrDiamonds(const ConfPersonalTrian& conf, int amount, bool save) {
    if (amount == 0) return;
    const PersonalTrainType type = conf.Type;
    if (type == PersonalTrainType::AdvancedExp) {
        ItemManager::Instance().AddDiamond(amount, ItemChangeReason::ExperienceCoach, save);
    } else if (type == PersonalTrainType::Physical || type == PersonalTrainType::Ball) {
        // A refund doesn't count as money spent.
        if (amount > 0) AchievementManager::Instance().LowerCounterBy(ConfAchvTriggerEnum::COST_MONEY, amount);
        Item().AddMoney(amount, save);
        if (save) SaveData(FastLink::GameData());  // has the counter of spent money
    }
}

// Must run while the record still holds the old Id and EndTime, since both the amount and the
// currency come from them.
void PayRefund(const PersonalTrainData& record) {
    const int amount = RefundAmount(record);
    // An amount other than 0 also proves that the record has a table row, which is why Cfg() is
    // dereferenced below without a test.
    if (amount == 0) return;
    GolfDebug::Log("Personal Train refund，type:", static_cast<int>(record.Cfg()->Type), "id:", record.Id,
                   "left time=", TimeUtils::GetDays(FastLink::Today(), record.EndTime), "left cost=", amount);
    AddMoneyOrDiamonds(*record.Cfg(), amount, true);
}
}  // namespace

// ── routine training ──

void TrainManager::InitData(ConfPlayStyleEnum confPlayStyleEnum) {
    // Resets the routine training for a play style: all free points are back, no points are placed
    // by the player, and the style's own points become the defaults. It doesn't save.
    const ConfPlayStyle* style = ConfTable<ConfPlayStyle>().GetByID(confPlayStyleEnum);
    if (!style) return GolfDebug::LogError("confPlayStyle is null,id=", confPlayStyleEnum);
    TrainData& data = TrainingData();
    data.talentFreePoint = ConfConst::ROUTINE_TRAIN_FREE_POINT;
    data.talentDict.clear();
    int i = 0;
    for (const auto& [name, value] : EnumList<ConfTalentEnum>()) {
        const auto id = static_cast<ConfTalentEnum>(value);
        // TalentBuff is matched by position in the enum list, not by enum value. Talents beyond
        // the end of a shorter list start with 0 points.
        const int points = i < style->TalentBuff.Length() ? style->TalentBuff[i] : 0;
        data.talentDict[id] = {.Id = id, .UserAddPoint = 0, .DefaultAddPoint = points};
        ++i;
    }
}

// A negative point takes points back. With 2 points placed, -2 leaves 0 and returns 2 to the free
// points, while -3 is refused because the sum would be below 0.
bool TrainManager::AddTalentPoint(ConfTalentEnum talentEnum, int point) {
    TrainData& data = TrainingData();
    TalentData* talent = data.talentDict.Find(talentEnum);
    if (!talent || data.talentFreePoint < point) return false;
    // Added in 64 bits, so that an extreme argument cannot wrap around into the permitted range.
    // With 4 points placed, 3 more make 7 and are refused.
    const std::int64_t placed = std::int64_t{talent->UserAddPoint} + point;
    if (placed < 0 || placed > kMaxPointsPerTalent) return false;
    data.talentFreePoint -= point;
    talent->UserAddPoint += point;
    SaveData(FastLink::RoleData());
    ActionManager::Train::AddTrainPoint.Raise(talentEnum);
    return true;
}

int TrainManager::GetDefaultAddPoint(ConfTalentEnum talentEnum) {
    const TalentData* talent = TrainingData().talentDict.Find(talentEnum);
    return talent ? talent->DefaultAddPoint : 0;
}
int TrainManager::GetUserAddPoint(ConfTalentEnum talentEnum) {
    const TalentData* talent = TrainingData().talentDict.Find(talentEnum);
    return talent ? talent->UserAddPoint : 0;
}
int TrainManager::GetTalentFreePoint() { return TrainingData().talentFreePoint; }

// ── in every career step ──

void TrainManager::CheckTrain() {
    // The order matters: recovery and routine training read the trainers' rates for the days just
    // passed, and only then may the renewals extend or end those hires.
    const int days = FastLink::Result().GetDay();
    Role().ModifyHp(GetDailyTotalEnergyOutput(days));
    CheckTalentTrain(days);
    RenewPersonalTrain(PersonalTrainType::Physical);
    RenewPersonalTrain(PersonalTrainType::Ball);
    RenewPersonalTrain(PersonalTrainType::AdvancedExp);
    CheckSpecilTrainComplete();
}

// The result covers all the days, not one. If the daily recovery were 10, a trainer's rate of 20
// and an age percentage of 90 would give 1.2 * 9 * 7 = 75.6 in a week, rounded to 76.
int TrainManager::GetDailyTotalEnergyOutput(int days) {
    const int age = FastLink::RoleMiniData().age;
    const ConfAge* conf = ConfTable<ConfAge>().GetByID(age);
    if (!conf) GolfDebug::LogError("TrainManager , confAge == null , age = ", age);
    // An age without a table row is logged and then recovers at the full 100 percent.
    const double recoveryPercent = conf ? conf->HpRecoverDiscount : 100;
    return RoundToInt((GetPersonalTrainRate(PersonalTrainType::Physical) / 100.0 + 1) *
                      (recoveryPercent / 100.0 * ConfConst::HP_RECOVER_PER_DAY) * days);
}

// Turns points into experience, pools what belongs to abilities the golfer lacks, shares that pool
// out, and takes the energy last. Without a table row for the golfer's matchId no talent trains,
// so the energy cost is 0 as well.
void TrainManager::CheckTalentTrain(int days) {
    ::RoleData& role = FastLink::RoleData();
    const int rate = GetPersonalTrainRate(PersonalTrainType::Ball);
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(FastLink::RoleMiniData().matchId);
    std::vector<ConfAbilityEnum> trainedAbilities, improvedAbilities;
    double weeklyEnergy = 0;
    int unassignedExp = 0;  // experience for abilities that the golfer lacks
    bool trained = false;

    for (const auto& [id, talent] : role.trainData.talentDict) {
        const ConfTalent* conf = match && talent.TotalPoint() != 0 ? talent.Cfg() : nullptr;
        if (!conf || conf->Ability.empty()) continue;
        // A trainer's rate of 50, a TrainExp of 2, 7 days and 3 points give 150 * 42 / 100 = 63.
        // If the talent lists two abilities, each gets 31, as the fraction is dropped.
        const float exp =
            static_cast<float>(rate + 100) * static_cast<float>(match->TrainExp * days * talent.TotalPoint()) / 100.0f;
        const std::vector<int> ids = Utility::SplitToInt(conf->Ability, "|");
        if (exp <= 0) continue;
        // Counted only after the checks above, so that points on a talent that trains nothing cost
        // no energy.
        weeklyEnergy += talent.TotalPoint() * ConfConst::ROUTINE_POINT_WEEK_COST_HP;
        const int expPerAbility = TruncateToInt(static_cast<double>(exp) / static_cast<double>(ids.size()));
        for (const int ability : ids) {
            const int gainedLevels =
                Ability().AddAbilityExp(static_cast<ConfAbilityEnum>(ability), expPerAbility, false);
            // The lookup shows whether the golfer has the ability at all. If not, its part goes to
            // the pool and it appears in neither list of the message.
            const UserAbility* ua = Ability().GetAbility(ability);
            if (!ua) {
                unassignedExp = SumWithoutOverflow(unassignedExp, expPerAbility);
                continue;
            }
            if (gainedLevels >= 1) improvedAbilities.push_back(ua->Id);
            trainedAbilities.push_back(ua->Id);
        }
        trained = true;
    }

    // The pool is split evenly over the abilities the golfer has, and the remainder is dropped: 50
    // over 8 abilities gives 6 each. The test for an empty dictionary also prevents a division by
    // zero.
    if (unassignedExp >= 1 && !role.abilityDic.empty()) {
        const int share = unassignedExp / static_cast<int>(role.abilityDic.size());
        for (const auto& [id, ability] : role.abilityDic) {
            if (Ability().AddAbilityExp(id, share, false) > 0) improvedAbilities.push_back(id);
        }
    }

    // A ball trainer raises the energy cost 1.6 times as fast as the experience: a rate of 50
    // brings 50 percent more experience for 80 percent more energy.
    const float energyPercent = static_cast<float>(rate) * 1.6f + 100.0f;
    // The weekly cost is scaled to the days passed and rounded down before the sign changes. At 30
    // a week without a trainer, 5 days cost 30 * 5 / 7 = 21.4, so 21 is taken.
    Role().ModifyHp(-FloorToInt(weeklyEnergy * days / 7 * static_cast<double>(energyPercent) / 100));
    // Talents may have trained only for abilities that the golfer lacks. If the shared pool raised
    // no level either, both lists are empty and there is nothing to report.
    if (trained && (!trainedAbilities.empty() || !improvedAbilities.empty())) {
        Message().AddMessage(TrainMessage::Create(trainedAbilities, improvedAbilities), false);
    }
}

// ── trainers for hire ──

PersonalTrainData* TrainManager::GetPersonalTrainData(PersonalTrainType type) {
    return TrainingData().PersonalTrain.Find(type);
}

int TrainManager::GetPersonalTrainRate(PersonalTrainType type) {
    const PersonalTrainData* record = GetPersonalTrainData(type);
    // Having a hire is not enough, since the record must also report that it is at work. Callers
    // add the rate to 100 percent, so 0 leaves their results unchanged.
    const ConfPersonalTrian* conf = record && record->IsWork() ? record->Cfg() : nullptr;
    return conf ? conf->Ratio : 0;
}

// Excludes the mental coach, who is paid once and in diamonds.
int TrainManager::GetPersonalTrainTotalWeekCost() {
    int cost = 0;
    for (const auto& [type, record] : TrainingData().PersonalTrain) {
        if (type == PersonalTrainType::AdvancedExp) continue;
        // Counts each hire that has not been ended, without asking whether it is at work, because
        // its renewal will be charged anyway.
        const ConfPersonalTrian* conf = record.Id != 0 ? record.Cfg() : nullptr;
        if (conf) cost = SumWithoutOverflow(cost, conf->WeekCost);
    }
    return cost;
}

bool TrainManager::IsPersonalLearning(const ConfPersonalTrian* conf) {
    if (!conf) return false;
    // There is one record per type, so a trainer can be hired only if the record of the same type
    // carries their id.
    const PersonalTrainData* record = GetPersonalTrainData(conf->Type);
    return record && record->Id != 0 && record->Id == conf->Id;
}
bool TrainManager::IsPersonalLearning(int id) { return IsPersonalLearning(ConfTable<ConfPersonalTrian>().GetByID(id)); }

std::string TrainManager::HireRefusalReason(const ConfPersonalTrian& conf) {
    if (const char* const reason = Refusal::ReasonKeyIfGolferRetired()) return i18nManager::i18n(reason);
    const PersonalTrainType type = conf.Type;
    const PersonalTrainData* const currentHire = TrainingData().PersonalTrain.Find(type);
    // LearnPersonalSkill pays this refund before it charges the price, so it counts as available
    // money. With 300 in hand and a refund of 200, a trainer for 450 can be hired. Both amounts
    // are in one currency because both trainers have the same type.
    const int refund = currentHire ? RefundAmount(*currentHire) : 0;
    if (type == PersonalTrainType::Physical || type == PersonalTrainType::Ball) {
        if (SumWithoutOverflow(FastLink::RoleData().money, refund) < conf.WeekCost)
            return i18nManager::i18n("cs_lack_money");
    } else if (type == PersonalTrainType::AdvancedExp) {
        if (SumWithoutOverflow(FastLink::GameData().Diamond(), refund) < conf.WeekCost)
            return i18nManager::i18n("cs_lack_diamond");
    }
    return {};
}

// Returns an empty string on success, otherwise the text to show. Each refusal comes before the
// first change, so a refused hire leaves money and records as they were.
std::string TrainManager::LearnPersonalSkill(const ConfPersonalTrian* conf) {
    if (!conf) return "no ConfPersonalTrian";
    if (IsPersonalLearning(conf)) return i18nManager::i18n("cs_already_training");
    const std::string refusal = HireRefusalReason(*conf);
    if (!refusal.empty()) return refusal;
    ::RoleData& role = FastLink::RoleData();
    const PersonalTrainType type = conf->Type;
    const PersonalTrainData* const currentHire = GetPersonalTrainData(type);
    {
        ScopedSave scopedSave;
        // The refund comes first for two reasons: the golfer may need it for the price, and the
        // assignment below overwrites the record it is computed from.
        if (currentHire) PayRefund(*currentHire);
        AddMoneyOrDiamonds(*conf, -conf->WeekCost, true);
        // The new hire starts today. Days left from the previous trainer are not carried over, as
        // they have just been refunded.
        role.trainData.PersonalTrain[type] = {.Id = conf->Id, .EndTime = role.today.AddDays(conf->LastDays)};
        SaveData(role);
    }
    ActionManager::Train::LearnPersonalTrain.Raise();
    return {};
}

// Reason 0 is an ordinary departure and 1 a promotion; both leave a message. Other reasons, such
// as the 2 that Retire passes, end the hire silently.
void TrainManager::StopPersonalTrain(PersonalTrainType type, int reason) {
    PersonalTrainData* record = GetPersonalTrainData(type);
    if (!record || record->Id == 0) return;
    ::RoleData& role = FastLink::RoleData();
    // Fetched while the record still names the trainer, because the message needs the name after
    // Id has been cleared.
    const ConfPersonalTrian* conf = record->Cfg();
    {
        ScopedSave scopedSave;
        PayRefund(*record);
        // The record is cleared but stays in the dictionary. Retire calls this method while
        // iterating over that dictionary, so erasing the entry here would break its loop.
        record->Id = 0;
        record->EndTime = role.today;
        // Reason 1 is a promotion, which ends all contracts, also those of trainers who would suit the new tour.
        const auto messageId = reason == 1 ? ConfMainMsgEnum::coachLowLevel : ConfMainMsgEnum::coachResigned;
        const ConfMainMsg* message = ConfTable<ConfMainMsg>().GetByID(messageId);
        if ((reason == 0 || reason == 1) && message) {
            const std::string text =
                Utility::SafeFormat(PickNewsText(*message), conf ? conf->Name.Text() : std::string());
            Message().AddMessage(TrainMessage::Create(text, message->Icon), false);
        }
        SaveData(role);
    }
    ActionManager::Train::LearnPersonalTrain.Raise();
}

// Renews the hire when at most one period is left, so that the player always pays one period ahead. The mental coach is
// not renewed and leaves at the end.
void TrainManager::RenewPersonalTrain(PersonalTrainType type) {
    PersonalTrainData* record = GetPersonalTrainData(type);
    const ConfPersonalTrian* conf = record && record->Id != 0 ? record->Cfg() : nullptr;
    if (!conf) return;
    ::RoleData& role = FastLink::RoleData();
    if (type == PersonalTrainType::AdvancedExp) {
        // By now no whole day is left, so this stop pays no refund.
        if (record->EndTime <= role.today) StopPersonalTrain(type, 0);
        return;
    }
    // With a period of 7 days and today being day 10, a hire that ends on day 18 is left alone,
    // and one that ends on day 17 is renewed.
    if (record->EndTime > role.today.AddDays(conf->LastDays)) return;
    // A golfer who cannot pay loses the trainer at once, not at the end of the paid time, and gets
    // the unused days back.
    if (role.money < conf->WeekCost) return StopPersonalTrain(type, 0);
    // One call charges for one period, however long the career step was. Nothing is saved here,
    // neither the payment nor the new end date.
    Item().AddMoney(-std::int64_t{conf->WeekCost}, false);
    // A career step can be longer than the rest of the hire. The new period then starts today; otherwise the trainer
    // would be paid but never work.
    record->EndTime = std::max(record->EndTime, role.today).AddDays(conf->LastDays);
}

// ── special trainings ──

SpecialTrainData* TrainManager::GetSpecialTrainData(int id) { return TrainingData().specialTrainDict.Find(id); }

// LearnSpecialSkill refuses to start a training while another is running, so the first match is
// the only one. The pointer leads into the save record, and callers change the training through
// it.
SpecialTrainData* TrainManager::GetTrainingSpecialData() {
    for (auto& [id, record] : TrainingData().specialTrainDict) {
        if (record.State == static_cast<int>(UserSkillState::TRAINING)) return &record;
    }
    return nullptr;
}

UserSkillState TrainManager::GetSpecialTrainState(int id) {
    const SpecialTrainData* record = GetSpecialTrainData(id);
    return record ? static_cast<UserSkillState>(record->State) : UserSkillState::None;
}

// Returns 0 if the training can be started, 1 if it is ruled out altogether, or else the ability
// level that is missing. It ignores whether another training is running, which callers check
// themselves.
int TrainManager::CheckSkillCanTrain(const ConfSpecialTrain* skill) {
    if (!skill || Refusal::ReasonKeyIfGolferRetired() || GetSpecialTrainState(skill->Id) != UserSkillState::None)
        return 1;
    return UnmetRequirement(*skill).level;
}

TrainManager::Requirement TrainManager::UnmetRequirement(const ConfSpecialTrain& training) {
    if (training.Requires.empty()) return {};
    // Requires lists pairs of ability id and level: with "3:20|5:10" and ability 3 at level 15,
    // the result is ability 3 with level 20. An ability that the golfer lacks counts as not
    // meeting its level.
    for (const auto& [id, level] : Utility::GetKeyValuePairs(training.Requires, "|", ":")) {
        const UserAbility* ability = Ability().GetAbility(id);
        if (!ability || ability->Level < level) return {id, level};
    }
    return {};
}

bool TrainManager::IsCanTrainSpecial() {
    if (GetTrainingSpecialData()) return false;
    const auto& list = ConfTable<ConfSpecialTrain>().GetList();
    return std::any_of(list.begin(), list.end(), [this](const auto& row) { return CheckSkillCanTrain(&row) == 0; });
}
bool TrainManager::IsNeedTrainSpecialRedDot() {
    return FastLink::RoleMiniData().matchId == ConfMatchEnum::Tier_S && IsCanTrainSpecial();
}

std::string TrainManager::LearnSpecialSkill(int id) {
    ::RoleData& role = FastLink::RoleData();
    if (GetSpecialTrainState(id) != UserSkillState::None) return i18nManager::i18n("cs_sameskill_once_learn");
    if (GetTrainingSpecialData()) return i18nManager::i18n("cs_some_skill_training");
    const ConfSpecialTrain* conf = ConfTable<ConfSpecialTrain>().GetByID(id);
    if (!conf) return "ConfSpecialTrain not exists";
    if (const char* const reason = Refusal::ReasonKeyIfGolferRetired()) return i18nManager::i18n(reason);
    // State and retirement were tested above with their own texts, so only an unmet ability level
    // can fail here.
    if (CheckSkillCanTrain(conf) != 0) return i18nManager::i18n("cs_not_meet_learn_req");

    // Creates the record. From now on the state is no longer None, so this training cannot be
    // started a second time, even after it is complete.
    SpecialTrainData& record = role.trainData.specialTrainDict[id];
    record.Id = id;
    record.State = static_cast<int>(UserSkillState::TRAINING);
    record.BeginTime = role.today;
    record.EndTime = role.today.AddDays(conf->TrainTime);
    SaveData(role);
    ActionManager::Train::LearnSpecialTrain.Raise();
    return {};
}

// At the latest, CheckSpecilTrainComplete takes energy on the day before the end.
int TrainManager::MaxEnergyCost(const ConfSpecialTrain& training) {
    // With 14 days and an ApSpeed of 3 this is 13 * 3 = 39.
    return (training.TrainTime - 1) * training.ApSpeed;
}

// While a special training is running, each call takes energy for the days since the previous call. The days between
// the last such call and the end of the training cost none.
void TrainManager::CheckSpecilTrainComplete() {
    SpecialTrainData* record = GetTrainingSpecialData();
    const ConfSpecialTrain* conf = record ? record->Cfg() : nullptr;
    if (!conf) return;
    const Date today = FastLink::Today();
    if (record->EndTime > today) {
        const int days = TimeUtils::GetDays(record->BeginTime, today);
        // BeginTime marks the day up to which energy has been taken, not the start of the
        // training. Without this step the next call would charge the same days again. For a
        // training of 14 days, calls on days 5 and 12 charge 5 and 7 days, and a call on day 19
        // completes it.
        record->BeginTime = today;
        Item().AddEnergy(-(days * conf->ApSpeed), true);
        return;
    }
    // Set before the ability is looked up, so the training also ends for a golfer without that
    // ability, though with no experience, message or result.
    record->State = static_cast<int>(UserSkillState::COMPLETE);
    const UserAbility* ability = Ability().GetAbility(conf->Ability);
    if (!ability) return;
    // Copied now because the experience below can change the level in place, and the result
    // reports both the old and the new one.
    const int oldLevel = ability->Level;
    const int exp = conf->ExpBase * conf->TrainTime;
    Ability().AddAbilityExp(ability->Id, exp, false);
    Message().AddMessage(TrainMessage::Create(*conf), false);
    FastLink::Result().SafeAdd(std::make_shared<SkillTrainCompleteResult>(ConfEventEnum::SkillTrainComplete, conf->Id,
                                                                          exp, oldLevel, ability->Level));
}

void TrainManager::Retire() {
    // Reason 2 refunds the unused days but leaves no message.
    for (const auto& [type, trainer] : TrainingData().PersonalTrain) StopPersonalTrain(type, 2);
    // Moving the end to today makes the next call complete the training. The experience is
    // computed from the full TrainTime, so stopping early costs the golfer none of it.
    if (SpecialTrainData* const training = GetTrainingSpecialData()) training->EndTime = FastLink::Today();
    CheckSpecilTrainComplete();
}

std::string TrainManager::SpeedUpSpecialTrainCD() {
    ::RoleData& role = FastLink::RoleData();
    if (!Item().CheckDiamondEnough(ConfConst::SKILL_HALF_TIME_DIAMOND)) return i18nManager::i18n("cs_lack_diamond");
    SpecialTrainData* record = GetTrainingSpecialData();
    if (!record) return i18nManager::i18n("cs_no_skill_item");

    ScopedSave scopedSave;
    Item().ReduceDiamond(ConfConst::SKILL_HALF_TIME_DIAMOND, ItemChangeReason::ClearTrainCD, true);
    // Halves the days still left, counted from today, and drops the fraction: 5 days become 2. A
    // single day becomes 0, so the check below completes the training immediately.
    record->EndTime = role.today.AddDays(TimeUtils::GetDays(role.today, record->EndTime) / 2);
    ++record->SpeedUpCount;
    CheckSpecilTrainComplete();
    SaveGolferAndAccount();  // the training may have raised an ability, which is in the summary, too
    return {};
}

// Doesn't update the golfer's summary and the achievements for ability levels. That happens, at the latest, when
// AddAbilityExp next raises a level.
std::shared_ptr<SkillTrainCompleteResult> TrainManager::DoubleSpecialTrainExp(const ConfSpecialTrain* conf,
                                                                              UserAbility* ua, int oldLevel) {
    // Grants the experience of a training a second time. It doesn't check that the training is
    // complete or was already doubled, which is up to the caller.
    if (!conf || !ua) return nullptr;
    const int exp = conf->ExpBase * conf->TrainTime;
    // Capped so that CurExp cannot exceed the range of int.
    ua->AddExp(std::min(exp, INT_MAX - ua->CurExp));
    SaveData(FastLink::RoleData());
    // Reports twice the experience, for the first grant and this one together. oldLevel should
    // therefore be the level from before the first grant.
    return std::make_shared<SkillTrainCompleteResult>(ConfEventEnum::SkillTrainComplete, conf->Id, 2 * exp, oldLevel,
                                                      ua->Level);
}
}  // namespace GameLogic
