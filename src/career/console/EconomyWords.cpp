// Console words for earning, paying, training, unlocking and claiming, for activities, and for days without
// tournaments.
#include "career/console/Console.h"
#include "career/console/Words.h"
#include "career/progression/ItemManager.h"
#include "career/progression/LuckyWheelManager.h"
#include "career/sim/RoundManager.h"
#include "core/Ports.h"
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

// Translates words typed at the console into calls on the game's managers. The table at the end
// ties a keyword to a function, which reads its words, calls a manager and usually says what came
// of it, either as items or as a short line. Amounts guards both Grant and Pay, and DoClaim passes
// on to a second table with a row per kind of reward. Days runs its changes inside a career step
// and reports only once that step is finished.
void SayDone(Console& console, bool done) { console.Say({done ? "done" : "refused"}); }
// For functions that return the reason for a refusal, or an empty text when there was none.
void SayRefusal(Console& console, const std::string& text) {
    // Any text at all is taken as a refusal, so functions that report through here must return an
    // empty one on success.
    console.Say({text.empty() ? "done" : "refused: " + text});
}

// Refuses amounts below 0: granting them would take items without checking that there are enough, paying them would
// give items.
const std::string& Amounts(const OrderWords& words) {
    // Looks at every item before the text is accepted, so a list with a single negative amount is
    // rejected as a whole. Zero is let through.
    for (const ItemData& item : RewardUtil::StrToRewardList(words.Text(0))) {
        if (item.count < 0) throw BadOrder("an amount cannot be negative");
    }
    // Hands back the checked text, not the parsed list, as a reference into `words`. It must not
    // be kept longer than they are.
    return words.Text(0);
}

void Grant(Console& console, const OrderWords& words) {
    // The check in Amounts is complete before AddReward starts, so a bad list leaves the items as
    // they were.
    console.SayItems(Item().AddReward(Amounts(words), ItemChangeReason::DevelopTest, true));
}

void Pay(Console& console, const OrderWords& words) {
    // Parsed again because Amounts returns text, while the two calls below need the list.
    const auto costs = RewardUtil::StrToRewardList(Amounts(words));
    // Must be asked before CostItem, which changes the holdings when it succeeds.
    const std::string lack = ItemDataExtensions::GetLackOfStr(costs);
    const bool paid = Item().CostItem(costs, ItemChangeReason::DevelopTest);
    // After a successful payment there is no tip. After a refusal there is one only if the text
    // names something that is lacking.
    if (!paid && !lack.empty()) ThePorts().ShowTip(lack);
    SayDone(console, paid);
}

void OpenBox(Console& console, const OrderWords& words) {
    console.SayItems(ItemManager::Instance().OpenBox(words.Number(0), words.Number(1)));
}

// Upgrades step by step and stops at the first refusal. Steps already made are not taken back
// here, so "refused" can follow a partial upgrade: of 3 steps, 2 may have gone through.
void UpgradeClub(Console& console, const OrderWords& words) {
    const int kind = static_cast<int>(words.Name<ConfGolfShaftEnum>(0));
    const auto equipped = FastLink::GameData().golfShaft.EquipedShaft();
    const auto club = equipped.Find(kind);
    // Without an equipped club of this kind the loop is skipped, which also keeps the null `club`
    // from being dereferenced.
    bool done = club != nullptr;
    // One step is made unless the order names a number. A count of 0 makes none.
    for (int step = words.Number(1, 1); done && step > 0; --step) {
        done = GameLogic::GolfShaft().UpgradeGolfShaft((*club)->dbId, true);
    }
    SayDone(console, done);
}

// The answer comes from asking for the ball in use after the change, so it tells which ball is
// really in play and not just that a change was requested.
void UseBall(Console& console, const OrderWords& words) {
    const auto kind = words.Name<ConfGolfBallEnum>(0);
    Ball().ChangeBall(kind);
    SayDone(console, Ball().GetUsingBallId() == kind);
}

// Whether the id is unlocked decides the call. Giving the same order twice for a locked talent
// thus unlocks it first and then tries to raise it.
void Talent(Console& console, const OrderWords& words) {
    const int id = words.Number(0);
    SayDone(console, TalentMgr().IsUnlocked(id) ? TalentMgr().UpgradeTalent(id) : TalentMgr().UnlockTalent(id));
}

// The number goes to AddTalentPoint with its sign, so one function serves both directions: 1
// assigns a point and -1 takes one back.
void PlacePoint(Console& console, const OrderWords& words) {
    SayDone(console, Train().AddTalentPoint(words.Name<ConfTalentEnum>(0), words.Number(1)));
}

// The number selects a ConfPersonalTrian row by id; the row, not the number, is what
// LearnPersonalSkill receives.
void Hire(Console& console, const OrderWords& words) {
    SayRefusal(console, Train().LearnPersonalSkill(ConfTable<ConfPersonalTrian>().GetByID(words.Number(0))));
}
// Says nothing itself, neither "done" nor "refused".
void Dismiss(Console&, const OrderWords& words) { Train().StopPersonalTrain(words.Name<PersonalTrainType>(0), 2); }
void BeginCourse(Console& console, const OrderWords& words) {
    SayRefusal(console, Train().LearnSpecialSkill(words.Number(0)));
}

// Takes the trigger as a number and converts it to the enum. The stored value is read after the
// update, so the line shows the new total and not the amount fed in.
void Feed(Console& console, const OrderWords& words) {
    const auto trigger = static_cast<ConfAchvTriggerEnum>(words.Number(0));
    Achv().DoAchvUpdate(trigger, words.Number(1), true);
    console.Say({trigger, " ", Achv().GetAchvSaveValue(trigger)});
}

// A row for each kind of reward that `claim` accepts. As on the screens, a reward is only claimed if it is open.
struct Claim {
    const char* what;
    // Every row takes an id so that all fit one signature, though wheel, balls and lamp have no
    // use for it.
    std::function<void(Console&, int id)> claim;
};
// The table is created once, on first use, and lives until the program ends, so callers may hold
// the reference.
const std::vector<Claim>& Claims() {
    static const std::vector<Claim> claims = {
        {"achievement",
         [](Console& console, int id) {
             const ConfAchv* conf = ConfTable<ConfAchv>().GetByID(id);
             // The order matters: ClaimAchvPoint is reached only when the check before it has
             // passed.
             SayDone(console, Achv().IsAchvPointCanGet(conf) && Achv().ClaimAchvPoint(conf));
             // Said after a refusal as well, so the present sum can be read without a successful
             // claim.
             console.Say({"achievement points ", Achv().GetAchvPointsSum()});
         }},
        {"box",
         [](Console& console, int id) {
             // The check wants the table row, whereas receiving the reward takes the id.
             const auto* conf = ConfTable<ConfAchvPointReward>().GetByID(id);
             SayDone(console, Achv().IsAchvRewardCanGet(conf) && Achv().ReceivePointReward(id));
         }},
        {"pass",
         [](Console& console, int id) {
             // Here 1 is passed and in `premium` 2; otherwise the two rows are alike. An empty
             // result means a refusal.
             const auto items = BattlePass().ClaimBattlePassReward(id, 1);
             SayDone(console, items.has_value());
         }},
        {"premium",
         [](Console& console, int id) {
             const auto items = BattlePass().ClaimBattlePassReward(id, 2);
             SayDone(console, items.has_value());
         }},
        {"wheel",
         [](Console& console, int) {
             // The result may be empty, so it is tested before it is dereferenced; an empty one is
             // answered with "refused".
             const auto gift = LuckyWheelManager::Instance().GetWheelStoneReward();
             gift ? console.SayItems({*gift}) : SayDone(console, false);
         }},
        {"balls",
         [](Console& console, int) { console.SayItems(Game().OpenFreeBallBox().value_or(std::vector<ItemData>())); }},
        {"task",
         [](Console& console, int id) {
             std::vector<ItemData> items;
             console.Say({XmasMgr().ClaimTask(static_cast<ConfXmasTaskEnum>(id), items)});
         }},
        {"lamp",
         [](Console& console, int) {
             std::vector<ItemData> items;
             // The language evaluates a braced list from left to right. The count is therefore
             // read after LightTree and includes a lamp that it has just lit.
             console.Say({XmasMgr().LightTree(items), ", ", XmasMgr().GetLightTreeCount(), " lamps"});
         }},
        {"socks",
         [](Console& console, int id) {
             std::optional<ItemData> item;
             console.Say({XmasMgr().ExchangeItemBySock(id, item)});
         }},
    };
    return claims;
}

// Tries the rows in order and runs the first whose name fits. Names that do not fit are gathered
// on the way, so the error can list all of them without a second loop.
void DoClaim(Console& console, const OrderWords& words) {
    std::string allowed;
    for (const Claim& claim : Claims()) {
        // With no second word the id is 0, which lets `claim lamp` work without a number.
        if (words.Text(0) == claim.what) return claim.claim(console, words.Number(1, 0));
        allowed.append(" ").append(claim.what);
    }
    throw BadOrder("'" + words.Text(0) + "' is not one of" + allowed);
}

void Spin(Console& console, const OrderWords&) {
    LuckyWheelManager& wheel = LuckyWheelManager::Instance();
    // The refresh has to precede the turn, so that PlayWheel does not work on an outdated wheel.
    wheel.TryRefreshAndGet();
    // PlayWheel gives an id, and the prize is the row found for it. No row means that there is no
    // prize to show.
    const ConfLuckyWheel* const prize = LuckyWheelManager::GetConfLuckyWheelById(wheel.PlayWheel());
    prize ? console.SayItems(RewardUtil::StrToRewardList(prize->Reward)) : SayDone(console, false);
}

void ShowPass(Console& console, const OrderWords&) {
    BattlePass().GetBattlePass([&console](const BattlePassData& data) {
        // There may be no row for the present level; the line then says level 0.
        const auto* level = BattlePass().GetNowLevelConfig();
        console.Say({"round ", data.round, ", ", data.point, " points, level ", level ? level->Level : 0, ", until ",
                     data.endTime.ToString()});
    });
}

void ShowShop(Console& console, const OrderWords&) {
    const DailyShopData& shop = *Game().GetDailyShopData();
    const auto list = [](const std::vector<int>& ids) {
        std::string text;
        // The space in front of each id also parts the first one from the word before it: {12}
        // becomes "1 goods 12".
        for (const int id : ids) text += " " + std::to_string(id);
        return text;
    };
    console.Say({shop.shopIds.size(), " goods", list(shop.shopIds)});
    console.Say({shop.ballShopIds.size(), " balls", list(shop.ballShopIds)});
    console.Say({Game().IsHaveFreeBallBox() ? "the ball box is free" : "the free ball box was opened"});
}

// Opens a time-limited activity, as if the web backend had listed it.
void ListActivity(Console&, const OrderWords& words) {
    // From here on time is in seconds, as the day length of 86400 below requires.
    const std::int64_t now = TimeUtils::UTCTimeStampByStartup() / 1000;
    // The 64-bit constant widens the whole product before it is added to `now`, so a large number
    // of days does not overflow an int.
    ActivityManager::RefreshActivityList({{words.Name<ActivityID>(0), now + words.Number(1) * 86400LL}});
}

// Runs a career step without tournaments: it only passes days, brings trainings up to date and saves.
void Days(Console& console, const OrderWords& words) {
    const int days = words.Number(0);
    ::RoleData& role = FastLink::RoleData();
    // Marks where the old messages end. If there were 3 and the step adds 2, the last loop prints
    // those at 3 and 4.
    const std::size_t messages = role.messageList.size();
    // Only a copy of `days` goes into the step, so it needs nothing from this function's stack.
    CareerStep::Start([days] {
        // Exists before the first change and is handed to SaveStep once all changes are made.
        SaveHold hold;
        // Without this, events of an earlier step could be reported as new ones.
        FastLink::Result().Reset();
        // Each pass moves the date and the results on together, so both cover the same number of
        // days. With 0 days neither moves, but the calls after the loop still run.
        for (int day = 0; day < days; ++day) {
            Role().AddGameDay(1);
            FastLink::Result().AddDay();
        }
        Train().CheckTrain();
        if (!RoundManager::SaveStep(hold)) throw std::runtime_error("the step could not be saved");
    });
    // Everything said below depends on the finished step, so no result may be read before this
    // call.
    CareerStep::Finish();
    console.Say({role.today.ToShortChString()});
    for (const auto& result : FastLink::Result().GetEvents()) console.Say({result->ToString()});
    for (std::size_t i = messages; i < role.messageList.size(); ++i) {
        console.Say({"message: ", role.messageList[i].Message});
    }
}
}  // namespace

// The second column is for the reader and checks nothing; the functions enforce their own words. A
// name may appear both here and in Claims(): `pass` alone shows the state, `claim pass 3` claims a
// reward.
std::vector<ConsoleWord> EconomyWords() {
    return {
        {"grant", "REWARDS", "gives items, such as 1:2:50|3:300001:1", Grant},
        {"pay", "REWARDS", "pays with items", Pay},
        {"box", "ID COUNT", "opens a box COUNT times and prints the items without granting them", OpenBox},
        {"club", "KIND [STEPS]", "upgrades the equipped club of that kind, by one step or STEPS", UpgradeClub},
        {"ball", "KIND", "chooses the ball to play with", UseBall},
        {"talent", "ID", "unlocks a talent, or raises it by a level", Talent},
        {"point", "TALENT +1", "assigns training points, or takes them back: -1", PlacePoint},
        {"hire", "ROW", "hires a trainer", Hire},
        {"dismiss", "KIND", "dismisses the trainer of that kind", Dismiss},
        {"course", "ID", "starts a special training", BeginCourse},
        {"feed", "TRIGGER VALUE", "adds to a counter of achievements. -VALUE sets a record instead", Feed},
        {"claim", "WHAT ID", "claims a reward: achievement, box, pass, premium, wheel, balls, task, lamp or socks",
         DoClaim},
        {"spin", "", "pays for a turn of the lucky wheel", Spin},
        {"pass", "", "shows the state of the battle pass", ShowPass},
        {"shop", "", "shows what the daily shop sells", ShowShop},
        {"activity", "NAME DAYS", "starts a time-limited activity that ends after DAYS days", ListActivity},
        {"days", "N", "lets N days of the career pass without tournaments", Days},
    };
}
