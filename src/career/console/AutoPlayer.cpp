/*
 * Plays a career without a person at the screen. Next moves the clock past waiting times and
 * presses the Next button; ManageGolfer makes the decisions a player would make in the menus. How
 * many of these it makes depends on the kind of player: a careless one does only the first few, a
 * keen one does them all. The helpers pass nothing to each other but read and change the same
 * golfer through FastLink and GameLogic, so their order matters.
 */
#include "career/console/AutoPlayer.h"

#include <algorithm>

#include "career/console/SideCompetitionPlayer.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/MessageManager.h"
#include "career/sim/Seasons.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/Clock.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/RewardUtil.h"
#include "facade/UIDataManager.h"

namespace {
constexpr double kSecondsPerPress = 60, kSecondsPerDay = 86'400;
constexpr int kWeeksPerYear = 52;

// Allots the experience of the last round. Each share goes to the ability that has the least.
void AllotExp() {
    const auto& abilities = FastLink::RoleData().abilityDic;
    // The lowest ability is searched for anew in each pass, because the last share may have
    // changed the order. With 5, 3 and 3, the first of the two equal ones is served.
    while (!abilities.empty() && DataManager::Instance().expTimes > 0 && FastLink::RoleData().freeExp > 0) {
        const auto lowest = std::min_element(abilities.begin(), abilities.end(),
                                             [](auto& a, auto& b) { return a.value.CurExp < b.value.CurExp; });
        GameLogic::Role().NextExp((*lowest).key);
    }
}

void AssignTrainingPoints() {
    for (const auto& [talent, data] : FastLink::RoleData().trainData.talentDict) {
        // Asked again for each talent, as the previous one may have used up the points.
        const int freePoints = GameLogic::Train().GetTalentFreePoint();
        const int talents = static_cast<int>(FastLink::RoleData().trainData.talentDict.size());
        if (freePoints > 0 && data.UserAddPoint == 0) {
            // An equal share, rounded down: 10 points among 4 talents give 2 each. With more
            // talents than points the division gives 0, so at least 1 is added. Talents that
            // already have points are left alone.
            GameLogic::Train().AddTalentPoint(talent, std::max(1, ConfConst::ROUTINE_TRAIN_FREE_POINT / talents));
        }
    }
}

void UpgradeClubsAndTalents() {
    for (const auto& [kind, club] : FastLink::GameData().golfShaft.EquipedShaft()) {
        // The call itself does the work; the loop ends at the first upgrade that is refused.
        while (GameLogic::GolfShaft().UpgradeGolfShaft(club->dbId, true)) {
        }
    }
    auto& talents = GameLogic::TalentMgr();
    if (!talents.IsTalentSystemOpen()) return;
    for (const ConfTalent2* talent : talents.GetAllConfTalent()) {
        // Unlocking comes first, so that a new talent can be upgraded in the same pass.
        if (talents.AvailableToUnlock(talent->Id)) talents.UnlockTalent(talent->Id);
        // The result of the upgrade counts too: if it fails although it seemed available, the loop
        // must not go on forever.
        while (talents.AvailableToUpgrade(talent->Id) && talents.UpgradeTalent(talent->Id)) {
        }
    }
}

void AnswerLifeEvent() {
    const auto event = UIDataManager::GetActionResult<UserChooseResult>(ConfEventEnum::UserChoose);
    if (!event) return;
    // Takes the first answer in the table that belongs to the event, whatever its effects.
    for (const auto& answer : ConfTable<ConfGameEventUserChoose>().GetList()) {
        if (answer.GameEventId != event->GameEventUserId) continue;
        GameLogic::Message().AnswerMessage(answer.GameEventId, answer.Id);
        return;
    }
}

// Restores energy and form if they are low, as if the player had watched the recovery screen's videos.
void RestoreEnergyAndForm() {
    auto& messages = GameLogic::MessageManager::Instance();
    // The waiting message is the only test for low energy; the energy itself is not read. Marking
    // the message as handled keeps the next call from restoring it again.
    if (messages.MessageExist(MessageType::HP_NOT_ENOUGH)) {
        GameLogic::Role().AddAds();
        GameLogic::Item().AddEnergy(ConfConst::HP_ADD_FOR_VIDEO, true);
        messages.SetHandleMessageByType(MessageType::HP_NOT_ENOUGH, true);
    }
    if (messages.MessageExist(MessageType::STATUS_BAD)) {
        GameLogic::Role().AddAds();
        GameLogic::Role().Recover2Status(ConfConst::STATUS_FOR_VIDEO, false);
        messages.SetHandleMessageByType(MessageType::STATUS_BAD, true);
    }
}

// Signs up for the draft as soon as the golfer qualifies: in college by age, later by their place in the season.
void SignUpForDraft() {
    const auto invitation = UIDataManager::GetActionResult<DraftSignUpResult>(ConfEventEnum::DraftSignUp);
    if (!invitation) return;
    if (invitation->MatchId != ConfMatchEnum::CGL) {
        const auto season = GetMatch(FastLink::RoleData().matchData, invitation->MatchId, 1);
        const PlayerData* me = season ? season->players.Find(FastLink::RoleId()) : nullptr;
        // A limit of 10 admits rank 10 but not 11. Without a season or a place in it, the golfer
        // does not sign up.
        if (!me || me->rank > invitation->Rank) return;
    }
    GameLogic::Draft().ConfirmDraftSignUp();
}

void ClaimAllRewards() {
    GameLogic::BattlePass().GetBattlePass([](auto&) { GameLogic::BattlePass().ClaimAllBattlePassReward(); });
    GameLogic::Game().OpenFreeBallBox();
    auto& achievements = GameLogic::Achv();
    for (const ConfAchv& row : ConfTable<ConfAchv>().GetList()) {
        if (achievements.IsAchvPointCanGet(&row)) achievements.ClaimAchvPoint(&row);
    }
    // Comes after the points have been claimed, so that they can already count towards these
    // rewards.
    for (const ConfAchvPointReward& row : ConfTable<ConfAchvPointReward>().GetList()) {
        if (achievements.IsAchvRewardCanGet(&row)) achievements.ReceivePointReward(&row);
    }
}

// Hires the best trainer of each kind whom the golfer can pay for a year (mental coaches: for one term), and begins a
// special training if none is running.
void HireTrainersAndStartTraining() {
    auto& train = GameLogic::Train();
    // Indexed by the type of trainer, so types must lie between 0 and 3. An entry stays null if no
    // trainer of that type is affordable.
    const ConfPersonalTrian* best[4] = {};
    for (const ConfPersonalTrian& row : ConfTable<ConfPersonalTrian>().GetList()) {
        const bool costsDiamonds = row.Type == PersonalTrainType::AdvancedExp;
        const bool isAffordable = costsDiamonds
                                      ? GameLogic::Item().CheckDiamondEnough(row.WeekCost)
                                      : GameLogic::Item().CheckMoneyEnough(std::int64_t{row.WeekCost} * kWeeksPerYear);
        // A later affordable row replaces an earlier one, so the best is the last in the table,
        // not the one with the highest cost.
        if (isAffordable) best[static_cast<int>(row.Type)] = &row;
    }
    for (const ConfPersonalTrian* row : best) {
        const auto* hired = row ? train.GetPersonalTrainData(row->Type) : nullptr;
        // Hires only a trainer with a higher Id than the present one, so a golfer short of money
        // keeps a better one hired before.
        if (row && (!hired || hired->Id < row->Id)) train.LearnPersonalSkill(row);
    }
    for (const ConfSpecialTrain& row : ConfTable<ConfSpecialTrain>().GetList()) {
        // Looks for a running training before each row, so that one begun in this loop stops the
        // search. A check result of 0 means that the training can start.
        if (!train.GetTrainingSpecialData() && train.CheckSkillCanTrain(&row) == 0) train.LearnSpecialSkill(row.Id);
    }
}

void BuyShopOffersForMoney() {
    const DailyShopData& shop = *GameLogic::Game().GetDailyShopData();
    for (const auto* offers : {&shop.shopIds, &shop.ballShopIds}) {
        for (const int id : *offers) {
            const ConfShop& offer = ConfTable<ConfShop>().GetOrThrow(id);
            const auto price = RewardUtil::StrToRewardList(offer.Price),
                       goods = RewardUtil::StrToRewardList(offer.Reward);
            // Only the first part of the price decides whether the offer is bought for money.
            if (price.at(0).id != static_cast<int>(ConfResourceEnum::MONEY)) continue;
            // Buys until the daily limit is reached or the exchange fails. With a limit of 3 and
            // money for 2, the third exchange ends the loop, and only the two paid purchases are
            // counted.
            while (!GameLogic::Game().CheckShopLimit(id, offer.DailyLimit, 1) &&
                   GameLogic::Item().ExchangeItem(price, goods, ItemChangeReason::BuyShop)) {
                GameLogic::Game().AddShopLimit(id, 1, true);
            }
        }
    }
}

// Any special ball is better than the normal one. They all wear out, so there is no point in saving one.
void ChooseBall() {
    if (GameLogic::Ball().GetUsingBallId() != ConfGolfBallEnum::Normal) return;
    // Returns in the first pass, so it takes the first ball stored; with no balls, nothing
    // changes.
    for (const auto& [id, durability] : FastLink::RoleData().ballData.balls) return GameLogic::Ball().ChangeBall(id);
}
}  // namespace

GameState PressNextButton() {
    auto& round = GameLogic::Round();
    round.CheckSeasonCD();
    // Clears the result of the previous press, so that the one returned below belongs to this
    // press.
    round.ResetNextResult();
    CareerStep::Start([&round] { round.Next(true); });
    CareerStep::Finish();
    return round.NextResult();
}

GameState AutoPlayer::Next(double& cooldownSeconds) {
    cooldownSeconds = 0;
    if (GameLogic::Round().CheckSeasonCD() != GameState::COMMON) {
        const DateTime end = FastLink::RoleData().cdTime[FastLink::RoleMiniData().age];
        // One second more than the rest of the wait, to land behind its end: 30 seconds left give
        // 31. The caller learns of this wait, but not of the time added below.
        cooldownSeconds = (end - TimeUtils::UTCNowByStartup()).TotalSeconds() + 1;
        Clock::Advance(cooldownSeconds);
    }
    const int age = FastLink::RoleMiniData().age;
    // A keen player lets another day pass when the golfer's age differs from that at the last
    // press. For other kinds age_ is never updated, as the first condition already fails.
    if (kind_ == PlayerKind::keen && std::exchange(age_, age) != age) Clock::Advance(kSecondsPerDay);
    Clock::Advance(kSecondsPerPress);
    return PressNextButton();
}

void AutoPlayer::ManageGolfer() {
    // Every change below lies between this line and the commit at the end; an early return would
    // skip that commit.
    SaveTransaction transaction;
    AllotExp();
    AnswerLifeEvent();
    SignUpForDraft();
    if (kind_ != PlayerKind::careless) {
        AssignTrainingPoints();
        RestoreEnergyAndForm();
        AutoPlaySideCompetitions();
    }
    if (kind_ == PlayerKind::keen) {
        ClaimAllRewards();
        HireTrainersAndStartTraining();
        BuyShopOffersForMoney();
        ChooseBall();
    }
    // Comes last, so that upgrades start from what claiming, hiring and shopping have left.
    if (kind_ != PlayerKind::careless) UpgradeClubsAndTalents();
    transaction.CommitOrRetryLater();
}
