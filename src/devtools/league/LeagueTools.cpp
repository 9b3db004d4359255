// What each button of the league's panel does.
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "devtools/league/LGDevelopUI.h"
#include "league/GreenChallengeLauncher.h"
#include "league/LG.h"
#include "league/WeeklySeason.h"
#include "league/ball/Stroke.h"
#include "league/lobby/screens/LGDailyRewardUI.h"
#include "ui/framework/UIController.h"

// The declaration is enough, because the type serves here only as the template argument of
// ShowPanel.
class LGFightGreenDevUI;

namespace {
// Shows coins that the server has already granted; it grants none itself. The signal reaches the
// listener in LGDevelopUI::AddListeners(), which starts the animation at the button's node.
void FlyCoins(LGDevelopUI& panel, int coins) {
    constexpr int kMaxMatchLevel = 9;  // the highest level of a match, for which the most coins fly
    ActionManager::LGMain::NeedPlayCoinAddAmin.Raise(panel.addMoneyBtn->GetNode(), kMaxMatchLevel, coins);
}

// Runs after the server has set the weekly course, so that the client's season follows. It has the
// signature of onSuccess but needs neither argument, and nothing waits for the refresh to end.
void RefreshWeeklySeason(LGDevelopUI&, int) {
    WeeklySeason::Refresh([] {});
}

// Sends one command for each achievement row without waiting for replies, so no tip follows. A row
// with trigger 3 and condition 50 sends "3:50".
void FinishAchievements(LGDevelopUI&) {
    for (const ConfPvpAchv& row : ConfTable<ConfPvpAchv>().GetList())
        LG::Network().SendDevelop("addAchvStats", Utility::SafeFormat("{0}:{1}", row.TriggerId, row.Condition),
                                  nullptr);
}

// A day without a row gives an empty list and a warning, so the caller can open its window all the
// same.
std::vector<LGItemData> RewardOfDay(int day) {
    if (const auto* const row = ConfTable<ConfPvpDailyReward>().GetByID(day))
        return LGRewardUtil::StrToRewardList(row->Reward);
    GolfDebug::LogWarning("LGDevelopUI , there is no reward of day ", day);
    return {};
}
void ShowDailyReward(LGDevelopUI&) {
    // The second reward is that of day 2 if the table has more than one row; otherwise day 1 is
    // shown twice. The choice goes by the number of rows, and RewardOfDay() deals with an id that
    // is missing.
    const int nextDay = ConfTable<ConfPvpDailyReward>().GetList().size() > 1 ? 2 : 1;
    UIController::Instance().OpenWindow<LGDailyRewardUI>(
        std::make_shared<LGDailyRewardUIProperties>(RewardOfDay(1), RewardOfDay(nextDay)));
}

void LogClubDistances(LGDevelopUI&) {
    constexpr int kMaxStars = 10;
    GolfBallistics ball;
    std::string list;
    for (const auto& [name, id] : EnumList<ConfPvpClubEnum>()) {
        for (int star = 1; star <= kMaxStars; ++star) {
            // Rows are keyed by club * 100 + star, so club 3 with 7 stars is row 307 and with 10
            // stars row 310. A missing row is logged and skipped before the speed is asked for,
            // and the higher stars are still tried.
            if (!ConfTable<ConfPvpClubAttribute>().GetByID(static_cast<int>(id) * 100 + star)) {
                GolfDebug::LogWarning("LGDevelopUI , ", name, " has no star ", star);
                continue;
            }
            const double speed = FullPowerBallSpeed(static_cast<ConfPvpClubEnum>(id), star);
            // An entry looks like {name:"X",star:1,distance:200}, followed by a comma. The keys
            // have no quotes, so the logged list is a script literal rather than strict JSON.
            list += "{name:\"" + std::string(name) + "\",star:" + std::to_string(star) +
                    ",distance:" + Utility::SafeFormat("{0}", ball.GetHitDistance(static_cast<int>(id), speed)) + "},";
        }
    }
    GolfDebug::LogWarning("[", list, "]");
}
}  // namespace

// Rows name the buttons and inputs by pointers to members, not by the widgets themselves, so one
// table serves any instance of the panel. AddListeners() keeps references to the rows, so the
// table must stay in place and unchanged after it is built.
const std::vector<LeagueTool>& LeagueTools() {
    using UI = LGDevelopUI;
    // The designated initialisers must follow the order of the fields in LeagueTool; fields left
    // out keep their defaults. A row with an action needs no command or tip, since the action is
    // called instead. Goods and cups have no label, so their text is sent as typed: "1:2:50" in
    // the goods input sends the same text as 50 in the diamond input.
    static const std::vector<LeagueTool> tools = {
        // ── the player ──
        {.button = &UI::addMoneyBtn,
         .input = &UI::moneyInput,
         .label = "金币数",
         .command = "addItem",
         .textPrefix = "1:1:",
         .tip = "金币添加成功！",
         .onSuccess = FlyCoins},
        {.button = &UI::addDiamondBtn,
         .input = &UI::diamondInput,
         .label = "钻石数",
         .command = "addItem",
         .textPrefix = "1:2:",
         .tip = "钻石添加成功！"},
        {.button = &UI::addExpBtn,
         .input = &UI::expInput,
         .label = "经验数",
         .command = "addItem",
         .textPrefix = "1:4:",
         .tip = "经验添加成功！"},
        {.button = &UI::addGoodsBtn, .input = &UI::goodsInput, .command = "addItem", .tip = "道具添加成功！"},
        {.button = &UI::setLevelBtn,
         .input = &UI::levelInput,
         .label = "等级",
         .command = "setLevel",
         .tip = "设置成功！"},
        {.button = &UI::addCupBtn, .input = &UI::cupInput, .command = "addLevelCup", .tip = "奖杯添加成功！"},
        {.button = &UI::clearDailyDataBtn, .command = "clearDaily", .tip = "清理每日数据成功！"},
        {.button = &UI::finishAllConquestCourseBtn,
         .command = "finishAllConquestCourse",
         .tip = "完成所有球场征服成功！"},
        {.button = &UI::finishAllAchvBtn, .action = FinishAchievements},

        // ── seasons ──
        {.button = &UI::weeklyCourseBtn,
         .input = &UI::weeklyCourseInput,
         .label = "每周赛ID",
         .command = "setWeeklyCourse",
         .tip = "设置每周赛成功！",
         .onSuccess = RefreshWeeklySeason},
        {.button = &UI::nextWeeklyMatchBtn, .command = "nextWeeklyMatch", .tip = "下一场每周赛设置成功！"},
        {.button = &UI::clearWeeklyMatchCountBtn, .command = "clearWeeklyMatchCount", .tip = "清理每周赛次数成功！"},
        {.button = &UI::greenCourseBtn, .action = [](UI& panel) { panel.SetGreenCourseFromInput(); }},
        {.button = &UI::nextGreenMatchBtn, .command = "nextGreenMatch", .tip = "已请求推进果岭挑战赛一个阶段"},

        // ── tests ──
        {.button = &UI::normalMatchEndTestBtn, .action = [](UI& panel) { panel.PreviewMatchEnd(false); }},
        {.button = &UI::extraMatchEndTestBtn, .action = [](UI& panel) { panel.PreviewMatchEnd(true); }},
        {.button = &UI::dailyRewardBtn, .action = ShowDailyReward},
        {.button = &UI::fightGreenDevBtn,
         .action = [](UI&) { UIController::Instance().ShowPanel<LGFightGreenDevUI>(); }},
        {.button = &UI::greenChallengeBtn, .action = [](UI&) { GreenChallengeLauncher::Open(); }},
        {.button = &UI::simulatePutterOnceBtn, .action = [](UI& panel) { panel.LogPuttSimulationTime(); }},
        {.button = &UI::allClubDistanceBtn, .action = LogClubDistances},
    };
    return tools;
}
