// Console commands for earning, paying, training, unlocking and claiming, for activities, and for days without
// tournaments.
#include "career/console/Commands.h"
#include "career/console/Console.h"
#include "career/progression/ItemManager.h"
#include "career/progression/LuckyWheelManager.h"
#include "career/sim/RoundManager.h"
#include "core/AppCallbacks.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/DayResults.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/RewardUtil.h"
#include "facade/Training.h"
#include "services/ActivityManager.h"

namespace {
using namespace GameLogic;

// Connects console keywords to the career's managers through the table at the end, which pairs
// each keyword with a handler. A handler reads its arguments, calls the managers and, apart from
// DismissTrainer and StartActivity, prints the outcome as items, values, or "done" and "refused".
// Handlers keep nothing between commands; what they change lives in the managers and save records.
// PassDays works through CareerStep and has to finish the step before it reads the results.
void PrintDoneOrRefused(Console& console, bool isDone) { console.PrintLine({isDone ? "done" : "refused"}); }
// `refusal` is the reason, or empty when nothing was refused.
void PrintDoneOrReason(Console& console, const std::string& refusal) {
    // An empty text counts as success, so a function whose result is passed here has to give a
    // reason whenever it refuses.
    console.PrintLine({refusal.empty() ? "done" : "refused: " + refusal});
}

// Returns the first argument. Refuses amounts below 0: granting them would take items without checking that there are
// enough, paying them would give items.
const std::string& RewardsArgument(const CommandArguments& arguments) {
    // The whole list is checked before anything is returned, so one negative amount rejects all of
    // it: 1:2:50|1:2:-5 throws although its first item is fine. An amount of 0 passes.
    for (const ItemData& item : RewardUtil::StrToRewardList(arguments.Text(0))) {
        if (item.count < 0) throw CommandError("an amount cannot be negative");
    }
    // This refers to the text held by `arguments` and is valid only as long as they are.
    return arguments.Text(0);
}

void GrantItems(Console& console, const CommandArguments& arguments) {
    // RewardsArgument finishes before AddReward is entered, so a rejected list grants nothing, not
    // even its first items.
    console.PrintItems(Item().AddReward(RewardsArgument(arguments), ItemChangeReason::DevelopTest, true));
}

void PayItems(Console& console, const CommandArguments& arguments) {
    const auto costs = RewardUtil::StrToRewardList(RewardsArgument(arguments));
    // Worked out before CostItem runs, so that it describes the holdings from which the payment is
    // attempted.
    const std::string missingItems = ItemDataExtensions::GetLackOfStr(costs);
    const bool isPaid = Item().CostItem(costs, ItemChangeReason::DevelopTest);
    // The tip needs both a refusal and something to name. A refusal for which nothing is lacking
    // prints just "refused".
    if (!isPaid && !missingItems.empty()) TheAppCallbacks().ShowTip(missingItems);
    PrintDoneOrRefused(console, isPaid);
}

void OpenBox(Console& console, const CommandArguments& arguments) {
    console.PrintItems(ItemManager::Instance().OpenBox(arguments.Number(0), arguments.Number(1)));
}

// Repeats single upgrades until STEPS are done or one is refused. Earlier steps are not undone
// here: if the third of five is refused, two have been made and the answer is "refused".
void UpgradeClub(Console& console, const CommandArguments& arguments) {
    const int kind = static_cast<int>(arguments.EnumValue<ConfGolfShaftEnum>(0));
    const auto equipped = FastLink::GameData().golfShaft.EquipedShaft();
    // `club` is found in the local `equipped`, so that has to stay alive for as long as the loop
    // dereferences `club`.
    const auto club = equipped.Find(kind);
    bool isDone = club != nullptr;
    // STEPS is 1 when missing. With 0 the loop does not run, and an equipped club gives "done".
    for (int step = arguments.Number(1, 1); isDone && step > 0; --step) {
        isDone = GameLogic::GolfShaft().UpgradeGolfShaft((*club)->dbId, true);
    }
    PrintDoneOrRefused(console, isDone);
}

// Success is judged by reading back the ball in use, so "done" means that it is now the one named,
// whether or not it was before.
void UseBall(Console& console, const CommandArguments& arguments) {
    const auto kind = arguments.EnumValue<ConfGolfBallEnum>(0);
    Ball().ChangeBall(kind);
    PrintDoneOrRefused(console, Ball().GetUsingBallId() == kind);
}

// Takes one step per command: a locked talent is unlocked, and it takes another command with the
// same id to raise its level.
void UnlockOrUpgradeTalent(Console& console, const CommandArguments& arguments) {
    const int id = arguments.Number(0);
    PrintDoneOrRefused(console,
                       TalentMgr().IsUnlocked(id) ? TalentMgr().UpgradeTalent(id) : TalentMgr().UnlockTalent(id));
}

void ChangeTrainingPoints(Console& console, const CommandArguments& arguments) {
    PrintDoneOrRefused(console, Train().AddTalentPoint(arguments.EnumValue<ConfTalentEnum>(0), arguments.Number(1)));
}

// LearnPersonalSkill takes a table row, so the number given is looked up as the id of a
// ConfPersonalTrian row.
void HireTrainer(Console& console, const CommandArguments& arguments) {
    PrintDoneOrReason(console, Train().LearnPersonalSkill(ConfTable<ConfPersonalTrian>().GetByID(arguments.Number(0))));
}
// Prints no line of its own, so an `expect` after it can only check what the console adds, such as
// changed counts.
void DismissTrainer(Console&, const CommandArguments& arguments) {
    Train().StopPersonalTrain(arguments.EnumValue<PersonalTrainType>(0), 2);
}
void StartSpecialTraining(Console& console, const CommandArguments& arguments) {
    PrintDoneOrReason(console, Train().LearnSpecialSkill(arguments.Number(0)));
}

// The trigger is given by its number, not its name. The value printed is read back after the
// update, so it shows the result and not the amount added.
void AddToAchievementCounter(Console& console, const CommandArguments& arguments) {
    const auto trigger = static_cast<ConfAchvTriggerEnum>(arguments.Number(0));
    Achv().DoAchvUpdate(trigger, arguments.Number(1), true);
    // Has to follow the update, or the saved record would lack it.
    SaveData(FastLink::GameData());
    console.PrintLine({trigger, " ", Achv().GetAchvSaveValue(trigger)});
}

// A row for each kind of reward that `claim` accepts. As on the screens, only rewards that are ready can be claimed.
struct Claim {
    const char* keyword;
    // `id` is 0 when the command gives none. The wheel, balls and lamp rows ignore it.
    std::function<void(Console&, int id)> claim;
};
// Built on the first call and kept until the program ends, so the returned reference stays valid.
// The order of the rows shows only in ClaimReward's error message.
const std::vector<Claim>& Claims() {
    static const std::vector<Claim> claims = {
        {"achievement",
         [](Console& console, int id) {
             const ConfAchv* conf = ConfTable<ConfAchv>().GetByID(id);
             // The && stops at a failed check, so ClaimAchvPoint is not called for a reward that
             // is not ready. The sum below is printed either way.
             PrintDoneOrRefused(console, Achv().IsAchvPointCanGet(conf) && Achv().ClaimAchvPoint(conf));
             console.PrintLine({"achievement points ", Achv().GetAchvPointsSum()});
         }},
        {"box",
         [](Console& console, int id) {
             // The row serves the check only; the reward itself is received by id.
             const auto* conf = ConfTable<ConfAchvPointReward>().GetByID(id);
             PrintDoneOrRefused(console, Achv().IsAchvRewardCanGet(conf) && Achv().ReceivePointReward(id));
         }},
        {"pass",
         [](Console& console, int id) {
             // The second argument is what sets this row apart from `premium`, which passes 2. The
             // returned items only tell success from refusal and are not printed.
             const auto items = BattlePass().ClaimBattlePassReward(id, 1);
             PrintDoneOrRefused(console, items.has_value());
         }},
        {"premium",
         [](Console& console, int id) {
             const auto items = BattlePass().ClaimBattlePassReward(id, 2);
             PrintDoneOrRefused(console, items.has_value());
         }},
        {"wheel",
         [](Console& console, int) {
             const auto gift = LuckyWheelManager::Instance().GetWheelStoneReward();
             gift ? console.PrintItems({*gift}) : PrintDoneOrRefused(console, false);
         }},
        {"balls",
         [](Console& console, int) { console.PrintItems(Game().OpenFreeBallBox().value_or(std::vector<ItemData>())); }},
        {"task",
         [](Console& console, int id) {
             std::vector<ItemData> items;
             console.PrintLine({XmasMgr().ClaimTask(static_cast<ConfXmasTaskEnum>(id), items)});
         }},
        {"lamp",
         [](Console& console, int) {
             std::vector<ItemData> items;
             // Parts of a braced list are evaluated from left to right, so LightTree has run
             // before the lamps are counted.
             console.PrintLine({XmasMgr().LightTree(items), ", ", XmasMgr().GetLightTreeCount(), " lamps"});
         }},
        {"socks",
         [](Console& console, int id) {
             std::optional<ItemData> item;
             console.PrintLine({XmasMgr().ExchangeItemBySock(id, item)});
         }},
    };
    return claims;
}

// Collects each keyword that did not match, so that after a miss the message lists them all:
// "'hat' is not one of achievement box pass ..."
void ClaimReward(Console& console, const CommandArguments& arguments) {
    std::string allowed;
    for (const Claim& claim : Claims()) {
        if (arguments.Text(0) == claim.keyword) return claim.claim(console, arguments.Number(1, 0));
        allowed.append(" ").append(claim.keyword);
    }
    throw CommandError("'" + arguments.Text(0) + "' is not one of" + allowed);
}

void SpinWheel(Console& console, const CommandArguments&) {
    LuckyWheelManager& wheel = LuckyWheelManager::Instance();
    // Comes before PlayWheel so that the turn is played on a refreshed wheel.
    wheel.TryRefreshAndGet();
    const ConfLuckyWheel* const prize = LuckyWheelManager::GetConfLuckyWheelById(wheel.PlayWheel());
    // The items shown are parsed from the prize row's text. Without a row for the returned id the
    // answer is "refused".
    prize ? console.PrintItems(RewardUtil::StrToRewardList(prize->Reward)) : PrintDoneOrRefused(console, false);
}

void ShowBattlePass(Console& console, const CommandArguments&) {
    BattlePass().GetBattlePass([&console](const BattlePassData& data) {
        const auto* level = BattlePass().GetNowLevelConfig();
        console.PrintLine({"round ", data.round, ", ", data.point, " points, level ", level ? level->Level : 0,
                           ", until ", data.endTime.ToString()});
    });
}

void ShowShop(Console& console, const CommandArguments&) {
    const DailyShopData& shop = *Game().GetDailyShopData();
    const auto list = [](const std::vector<int>& ids) {
        std::string text;
        // Each id brings its own leading space: {3, 7} prints as "2 goods 3 7", and an empty list
        // as "0 goods".
        for (const int id : ids) text += " " + std::to_string(id);
        return text;
    };
    console.PrintLine({shop.shopIds.size(), " goods", list(shop.shopIds)});
    console.PrintLine({shop.ballShopIds.size(), " balls", list(shop.ballShopIds)});
    console.PrintLine({Game().IsHaveFreeBallBox() ? "the ball box is free" : "the free ball box was opened"});
}

// Opens a time-limited activity, as if the web backend had listed it.
void StartActivity(Console&, const CommandArguments& arguments) {
    // Dividing by 1000 turns milliseconds into seconds, to match the 86400 per day added below:
    // two days add 172800.
    const std::int64_t now = TimeUtils::UTCTimeStampByStartup() / 1000;
    // The LL suffix makes the product 64 bits wide. In 32 bits it would overflow from 24856 days
    // on.
    ActivityManager::RefreshActivityList({{arguments.EnumValue<ActivityID>(0), now + arguments.Number(1) * 86400LL}});
}

// Runs a career step without tournaments: it only passes days, brings trainings up to date and saves.
void PassDays(Console& console, const CommandArguments& arguments) {
    const int days = arguments.Number(0);
    ::RoleData& role = FastLink::RoleData();
    // Taken before the step so that only new messages are printed: with 4 before and 6 after,
    // those at 4 and 5.
    const std::size_t oldMessageCount = role.messageList.size();
    // The lambda copies `days` and refers to no local of this function, so it does not depend on
    // them wherever Start runs it.
    CareerStep::Start([days] {
        SaveTransaction transaction;
        // Clears earlier results, so that the events printed below belong to this step.
        FastLink::Result().Reset();
        for (int day = 0; day < days; ++day) {
            Role().AddGameDay(1);
            FastLink::Result().AddDay();
        }
        // Runs once after all days have passed, not day by day. With N = 0 it still runs, and the
        // step is still saved.
        Train().CheckTrain();
        if (!RoundManager::SaveCareerStep(transaction)) throw std::runtime_error("the step could not be saved");
    });
    // Has to come before the date, events and messages are read, since the step changes them.
    CareerStep::Finish();
    console.PrintLine({role.today.ToShortChString()});
    for (const auto& result : FastLink::Result().GetEvents()) console.PrintLine({result->ToString()});
    for (std::size_t i = oldMessageCount; i < role.messageList.size(); ++i) {
        console.PrintLine({"message: ", role.messageList[i].Message});
    }
}
}  // namespace

// The argument texts are for display; each handler decides what it requires. These keywords are
// separate from those in Claims(): `box 5 2` opens a box twice, while `claim box 5` receives a
// reward for achievement points.
std::vector<ConsoleCommand> EconomyCommands() {
    return {
        {"grant", "REWARDS", "gives items, such as 1:2:50|3:300001:1", GrantItems},
        {"pay", "REWARDS", "pays with items", PayItems},
        {"box", "ID COUNT", "opens a box COUNT times and prints the items without granting them", OpenBox},
        {"club", "KIND [STEPS]", "upgrades the equipped club of that kind, by one step or STEPS", UpgradeClub},
        {"ball", "KIND", "chooses the ball to play with", UseBall},
        {"talent", "ID", "unlocks a talent, or raises it by a level", UnlockOrUpgradeTalent},
        {"point", "TALENT +1", "assigns training points, or takes them back: -1", ChangeTrainingPoints},
        {"hire", "ROW", "hires a trainer", HireTrainer},
        {"dismiss", "KIND", "dismisses the trainer of that kind", DismissTrainer},
        {"course", "ID", "starts a special training", StartSpecialTraining},
        {"feed", "TRIGGER VALUE", "adds to a counter of achievements. -VALUE sets a record instead",
         AddToAchievementCounter},
        {"claim", "WHAT ID", "claims a reward: achievement, box, pass, premium, wheel, balls, task, lamp or socks",
         ClaimReward},
        {"spin", "", "pays for a turn of the lucky wheel", SpinWheel},
        {"pass", "", "shows the state of the battle pass", ShowBattlePass},
        {"shop", "", "shows what the daily shop sells", ShowShop},
        {"activity", "NAME DAYS", "starts a time-limited activity that ends after DAYS days", StartActivity},
        {"days", "N", "lets N days of the career pass without tournaments", PassDays},
    };
}
