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
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/CareerStep.h"
#include "facade/DayResults.h"
#include "facade/GameLogic.h"
#include "facade/RewardUtil.h"
#include "services/ActivityManager.h"

namespace {
using namespace GameLogic;

void PrintDoneOrRefused(Console& console, bool done) { console.PrintLine({done ? "done" : "refused"}); }
// `text` is the reason, or empty when nothing was refused.
void PrintDoneOrReason(Console& console, const std::string& text) {
    console.PrintLine({text.empty() ? "done" : "refused: " + text});
}

// Returns the first argument. Refuses amounts below 0: granting them would take items without checking that there are
// enough, paying them would give items.
const std::string& Amounts(const CommandArguments& words) {
    for (const ItemData& item : RewardUtil::StrToRewardList(words.Text(0))) {
        if (item.count < 0) throw CommandError("an amount cannot be negative");
    }
    return words.Text(0);
}

void Grant(Console& console, const CommandArguments& words) {
    console.PrintItems(Item().AddReward(Amounts(words), ItemChangeReason::DevelopTest, true));
}

void Pay(Console& console, const CommandArguments& words) {
    const auto costs = RewardUtil::StrToRewardList(Amounts(words));
    const std::string lack = ItemDataExtensions::GetLackOfStr(costs);
    const bool paid = Item().CostItem(costs, ItemChangeReason::DevelopTest);
    if (!paid && !lack.empty()) TheAppCallbacks().ShowTip(lack);
    PrintDoneOrRefused(console, paid);
}

void OpenBox(Console& console, const CommandArguments& words) {
    console.PrintItems(ItemManager::Instance().OpenBox(words.Number(0), words.Number(1)));
}

void UpgradeClub(Console& console, const CommandArguments& words) {
    const int kind = static_cast<int>(words.Name<ConfGolfShaftEnum>(0));
    const auto equipped = FastLink::GameData().golfShaft.EquipedShaft();
    const auto club = equipped.Find(kind);
    bool done = club != nullptr;
    for (int step = words.Number(1, 1); done && step > 0; --step) {
        done = GameLogic::GolfShaft().UpgradeGolfShaft((*club)->dbId, true);
    }
    PrintDoneOrRefused(console, done);
}

void UseBall(Console& console, const CommandArguments& words) {
    const auto kind = words.Name<ConfGolfBallEnum>(0);
    Ball().ChangeBall(kind);
    PrintDoneOrRefused(console, Ball().GetUsingBallId() == kind);
}

void Talent(Console& console, const CommandArguments& words) {
    const int id = words.Number(0);
    PrintDoneOrRefused(console,
                       TalentMgr().IsUnlocked(id) ? TalentMgr().UpgradeTalent(id) : TalentMgr().UnlockTalent(id));
}

void ChangeTrainingPoints(Console& console, const CommandArguments& words) {
    PrintDoneOrRefused(console, Train().AddTalentPoint(words.Name<ConfTalentEnum>(0), words.Number(1)));
}

void HireTrainer(Console& console, const CommandArguments& words) {
    PrintDoneOrReason(console, Train().LearnPersonalSkill(ConfTable<ConfPersonalTrian>().GetByID(words.Number(0))));
}
void DismissTrainer(Console&, const CommandArguments& words) {
    Train().StopPersonalTrain(words.Name<PersonalTrainType>(0), 2);
}
void StartSpecialTraining(Console& console, const CommandArguments& words) {
    PrintDoneOrReason(console, Train().LearnSpecialSkill(words.Number(0)));
}

void Feed(Console& console, const CommandArguments& words) {
    const auto trigger = static_cast<ConfAchvTriggerEnum>(words.Number(0));
    Achv().DoAchvUpdate(trigger, words.Number(1), true);
    console.PrintLine({trigger, " ", Achv().GetAchvSaveValue(trigger)});
}

// A row for each kind of reward that `claim` accepts. As on the screens, only rewards that are ready can be claimed.
struct Claim {
    const char* what;
    std::function<void(Console&, int id)> claim;
};
const std::vector<Claim>& Claims() {
    static const std::vector<Claim> claims = {
        {"achievement",
         [](Console& console, int id) {
             const ConfAchv* conf = ConfTable<ConfAchv>().GetByID(id);
             PrintDoneOrRefused(console, Achv().IsAchvPointCanGet(conf) && Achv().ClaimAchvPoint(conf));
             console.PrintLine({"achievement points ", Achv().GetAchvPointsSum()});
         }},
        {"box",
         [](Console& console, int id) {
             const auto* conf = ConfTable<ConfAchvPointReward>().GetByID(id);
             PrintDoneOrRefused(console, Achv().IsAchvRewardCanGet(conf) && Achv().ReceivePointReward(id));
         }},
        {"pass",
         [](Console& console, int id) {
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

void ClaimReward(Console& console, const CommandArguments& words) {
    std::string allowed;
    for (const Claim& claim : Claims()) {
        if (words.Text(0) == claim.what) return claim.claim(console, words.Number(1, 0));
        allowed.append(" ").append(claim.what);
    }
    throw CommandError("'" + words.Text(0) + "' is not one of" + allowed);
}

void Spin(Console& console, const CommandArguments&) {
    LuckyWheelManager& wheel = LuckyWheelManager::Instance();
    wheel.TryRefreshAndGet();
    const ConfLuckyWheel* const prize = LuckyWheelManager::GetConfLuckyWheelById(wheel.PlayWheel());
    prize ? console.PrintItems(RewardUtil::StrToRewardList(prize->Reward)) : PrintDoneOrRefused(console, false);
}

void ShowPass(Console& console, const CommandArguments&) {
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
        for (const int id : ids) text += " " + std::to_string(id);
        return text;
    };
    console.PrintLine({shop.shopIds.size(), " goods", list(shop.shopIds)});
    console.PrintLine({shop.ballShopIds.size(), " balls", list(shop.ballShopIds)});
    console.PrintLine({Game().IsHaveFreeBallBox() ? "the ball box is free" : "the free ball box was opened"});
}

// Opens a time-limited activity, as if the web backend had listed it.
void StartActivity(Console&, const CommandArguments& words) {
    const std::int64_t now = TimeUtils::UTCTimeStampByStartup() / 1000;
    ActivityManager::RefreshActivityList({{words.Name<ActivityID>(0), now + words.Number(1) * 86400LL}});
}

// Runs a career step without tournaments: it only passes days, brings trainings up to date and saves.
void Days(Console& console, const CommandArguments& words) {
    const int days = words.Number(0);
    ::RoleData& role = FastLink::RoleData();
    const std::size_t messages = role.messageList.size();
    CareerStep::Start([days] {
        SaveTransaction hold;
        FastLink::Result().Reset();
        for (int day = 0; day < days; ++day) {
            Role().AddGameDay(1);
            FastLink::Result().AddDay();
        }
        Train().CheckTrain();
        if (!RoundManager::SaveCareerStep(hold)) throw std::runtime_error("the step could not be saved");
    });
    CareerStep::Finish();
    console.PrintLine({role.today.ToShortChString()});
    for (const auto& result : FastLink::Result().GetEvents()) console.PrintLine({result->ToString()});
    for (std::size_t i = messages; i < role.messageList.size(); ++i) {
        console.PrintLine({"message: ", role.messageList[i].Message});
    }
}
}  // namespace

std::vector<ConsoleCommand> EconomyCommands() {
    return {
        {"grant", "REWARDS", "gives items, such as 1:2:50|3:300001:1", Grant},
        {"pay", "REWARDS", "pays with items", Pay},
        {"box", "ID COUNT", "opens a box COUNT times and prints the items without granting them", OpenBox},
        {"club", "KIND [STEPS]", "upgrades the equipped club of that kind, by one step or STEPS", UpgradeClub},
        {"ball", "KIND", "chooses the ball to play with", UseBall},
        {"talent", "ID", "unlocks a talent, or raises it by a level", Talent},
        {"point", "TALENT +1", "assigns training points, or takes them back: -1", ChangeTrainingPoints},
        {"hire", "ROW", "hires a trainer", HireTrainer},
        {"dismiss", "KIND", "dismisses the trainer of that kind", DismissTrainer},
        {"course", "ID", "starts a special training", StartSpecialTraining},
        {"feed", "TRIGGER VALUE", "adds to a counter of achievements. -VALUE sets a record instead", Feed},
        {"claim", "WHAT ID", "claims a reward: achievement, box, pass, premium, wheel, balls, task, lamp or socks",
         ClaimReward},
        {"spin", "", "pays for a turn of the lucky wheel", Spin},
        {"pass", "", "shows the state of the battle pass", ShowPass},
        {"shop", "", "shows what the daily shop sells", ShowShop},
        {"activity", "NAME DAYS", "starts a time-limited activity that ends after DAYS days", StartActivity},
        {"days", "N", "lets N days of the career pass without tournaments", Days},
    };
}
