// What each button of DevelopUI does. A negative number takes away at most what the golfer has.
#include <algorithm>

#include "career/flow/NationsCupData.h"
#include "career/flow/PromptData.h"
#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "devtools/career/DevelopTime.h"
#include "devtools/career/DevelopUI.h"
#include "devtools/career/NationsRound.h"
#include "engine/base/Clock.h"
#include "facade/AdManager.h"
#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/Guide.h"
#include "facade/Seasons.h"
#include "facade/SideCompetitions.h"
#include "league/LGLoginManager.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

class BallBagOpenUI;
class DevelopUI;
class FrameInfoUI;
class HonorGetUI;
class NBattleHolesGradeUI;
class NMatchPlayersUI;
class NScheduleResultUI;
class ReviewRateUI;

namespace {
using GameLogic::Item;

// Returns the change to apply so that a removal can't push the stock below zero. With 30 owned,
// -50 becomes -30, while +50 stays +50. A negative stock counts as 0, so nothing is removed from
// it. The comparison runs in 64 bits because the stock may exceed an int; the cast back loses
// nothing, since the result is either the change itself or lies between it and 0.
int LimitRemovalToOwned(int change, std::int64_t ownedCount) {
    return static_cast<int>(std::max<std::int64_t>(change, -std::max<std::int64_t>(ownedCount, 0)));
}

// The limit is taken from the stock of the same good that is changed, so a caller can pass a
// negative count without checking first.
void AddGood(ConfGoodsEnum good, int count) {
    Item().AddGood(static_cast<int>(good), LimitRemovalToOwned(count, Item().GetGoodCount(good)), true);
}

// ── resources ──

void AddMoney(DevelopUI&, int count) { Item().AddMoney(LimitRemovalToOwned(count, FastLink::RoleData().money), true); }

// The limit has to be worked out on the plain number, because AddDiamond takes the encoded form;
// hence Encode comes last.
void AddDiamond(DevelopUI&, int count) {
    const int change = LimitRemovalToOwned(count, FastLink::GameData().Diamond());
    Item().AddDiamond(DecodeUtilExtension::Encode(change), ItemChangeReason::DevelopAdd, true);
}

void AddChips(DevelopUI&, int count) {
    // Applies the count to five chip ids, each limited by its own stock. With 4 of one chip and 20
    // of another, -10 takes 4 of the first and 10 of the second.
    for (int id = 500001; id <= 500005; ++id) {
        Item().AddGolfShaftChip(id, LimitRemovalToOwned(count, Item().GetShaftChipCount(id)), true);
    }
}

// Adds one ball of each kind that passes the check below. The number argument is ignored, since
// the button has no input.
void AddBalls(DevelopUI&, int) {
    for (const auto& [name, id] : EnumList<ConfGolfBallEnum>()) {
        const auto* ball = ConfTable<ConfGolfBall>().GetByID(id);
        // The null test must come first: the enum may hold an id for which the table returns no
        // row. Balls with a Durability of -1 are left out.
        if (ball && ball->Durability != -1) GameLogic::Ball().AddBall(ConfGolfBallEnum(id), 1);
    }
}

// Grants a fixed 500 points. The same ItemData goes to AddOneItem and to ShowRewards, so the
// amount shown can't drift from the amount added.
void AddTalentPoints(DevelopUI&, int) {
    const ItemData points(ConfItemTypeEnum::RESOUCE, static_cast<int>(ConfResourceEnum::TALENT_POINT), 500);
    Item().AddOneItem(points, ItemChangeReason::DevelopTest, false, true);
    UIUtil::ShowRewards(points);
}

// Gives each ability in the golfer's abilityDic the TotalExp of the table's last level, without
// subtracting what the ability already has. This relies on the last row of ConfAbilityLevel
// holding the highest total, so the order of that table matters.
void MaximizeAbilities(DevelopUI&, int) {
    const auto& levels = ConfTable<ConfAbilityLevel>().GetList();
    // Guards the call of back() below, which is undefined on an empty list.
    if (levels.empty()) return GolfDebug::LogError("ConfAbilityLevel is null");
    for (const auto& [ability, record] : OrderedMap(FastLink::RoleData().abilityDic)) {
        const ItemData exp(ConfItemTypeEnum::ABILITY, static_cast<int>(ability), levels.back().TotalExp);
        Item().AddOneItem(exp, ItemChangeReason::DevelopTest, false, true);
    }
    UIUtil::ShowTip("所有技能已经满级！");
}

// Reports to each achievement's trigger the count that its condition asks for. A Condition of "12"
// leads to DoAchvUpdate with 12 for that row's TriggrId.
void CompleteAchievements(DevelopUI&, int) {
    for (const ConfAchv& row : ConfTable<ConfAchv>().GetList()) {
        int requiredCount = 0;
        // Condition is text and needn't be a number. Rows that can't be parsed are passed over, so
        // they are not completed by this button.
        if (TryParse(row.Condition, requiredCount)) {
            GameLogic::Achv().DoAchvUpdate(row.TriggrId, requiredCount, true);
        }
    }
}

// ── time ──

template <int speed>
void SetSpeed(DevelopUI&, int) {
    // The speed is a template argument, so that SetSpeed<5> has the same parameters as the other
    // tools and can stand in the table directly. The int parameter stays unused.
    Clock::SetTimeScale(speed);
}

void EndIndividualTours(DevelopUI&, int) {
    GameLogic::IndividualTour().EndAllScheduleForTest();
    // Raised after the schedules have ended, so that listeners work out the red dots from the new
    // state. The two functions below keep the same order.
    ActionManager::Common::RefreshRedDot.Raise();
}

void ClearIndividualTours(DevelopUI&, int) {
    GameLogic::IndividualTour().ClearAllScheduleForTest();
    ActionManager::Common::RefreshRedDot.Raise();
}

void ExpireBattlePass(DevelopUI&, int) {
    GameLogic::BattlePass().SetNowBattlePassExpire();
    ActionManager::Common::RefreshRedDot.Raise();
}

// ── constants ──

void SetWind(DevelopUI&, int hundredths) {
    // Both bounds are accepted: 10 and 1300 pass, 9 and 1301 are refused. The early return leaves
    // the old wind in place. This is also why the success tip is shown here and not set in the
    // table, where it would not depend on the check.
    if (hundredths < 10 || hundredths > 1300) return UIUtil::ShowTip("风力范围10-1300");
    DebugConst::WINDY_SPEED = static_cast<float>(hundredths);
    UIUtil::ShowTip("设置风力成功");
}

void ToggleWindChance(DevelopUI& panel, int) {
    // Flips between 0 and 100. A value in between, such as 40, counts as off and goes to 100
    // first.
    DebugConst::WINDY_INFORMATION_PROP = DebugConst::WINDY_INFORMATION_PROP >= 100 ? 0 : 100;
    // The panel shows this constant, so it has to be told after the change.
    panel.ShowWindChance();
}

void ShowConstantsPanel(DevelopUI& panel, int) {
    // The check box is matched to the constant before the panel becomes visible, so it opens with
    // the current state.
    panel.devConstSkipSeasonCdCheck->SetSilently(DebugConst::SKIP_SEASON_CD_CHECK);
    panel.devConstUI->SetActive(true);
}

// ── tests and screens ──

void ShowNationsCupResult(DevelopUI&, int) {
    // One round feeds both MakeTournament and VOScheduleData. Calling Make twice could give the
    // tournament and its schedule different rounds.
    const auto round = NationsRound::Make();
    const VOScheduleData tournament(NationsRound::MakeTournament(round), round);
    UIController::Instance().ShowPanel<NScheduleResultUI>(std::make_shared<VONScheduleResultData>(tournament));
}

void ShowNationsCupPlayers(DevelopUI&, int) {
    // This screen takes a whole season and not a single round, so the made-up round is wrapped in
    // one first.
    const MatchBase season = NationsRound::MakeSeasonWithRound(NationsRound::Make());
    UIController::Instance().ShowPanel<NMatchPlayersUI>(std::make_shared<VONMatchPlayersData>(season));
}

void ShowNationsCupHoles(DevelopUI&, int) {
    UIController::Instance().ShowPanel<NBattleHolesGradeUI>(
        std::make_shared<VONBattleHolesGradeData>(NationsRound::Make()));
}

void OpenBallBag(DevelopUI&, int) {
    // Sample content for the window: the braces below build a vector with two entries of 10
    // diamonds each. This function itself adds no diamonds to the account.
    const ItemData diamonds(ConfItemTypeEnum::RESOUCE, static_cast<int>(ConfResourceEnum::DIAMOND), 10);
    UIController::Instance().OpenWindow<BallBagOpenUI>(
        std::make_shared<BallBagOpenUIProperties>(std::vector{diamonds, diamonds}, nullptr));
}

void CloseSeasonSimulation(DevelopUI& panel, int) {
    panel.multiBattleUI->SetActive(false);
    UIController::Instance().ShowPanel<DevelopUI>();
}

void PlayVideo(DevelopUI&, int) {
    // The tip is handed to ShowRewardAd as a callback and not set in the table, so it depends on
    // the advert and not on the press alone.
    AdManager::ShowRewardAd(VideoId::Unknow, [] { UIUtil::ShowTip("播放成功"); });
}
}  // namespace

// The table that ties each button of DevelopUI to its effect: an action, a tip, a screen opened by
// name, closing the panel, or several of these. Actions get the panel and a number; those without
// an input ignore the number. To add a tool, add a row. Designated initialisers must follow the
// order in which CareerTool declares its members, and members left out keep their defaults.
const std::vector<CareerTool>& CareerTools() {
    using UI = DevelopUI;
    // Built on the first call and kept until the program ends, so the returned reference stays
    // valid. The lambdas capture nothing and take the panel as a parameter, which lets one table
    // serve a panel that is destroyed and created again.
    static const std::vector<CareerTool> tools = {
        {.button = &UI::closeBtn, .closesPanel = true},

        // ── resources ──
        {.button = &UI::addMoneyBtn, .input = &UI::moneyInput, .action = AddMoney, .tip = "添加金币成功"},
        {.button = &UI::addDiamondBtn, .input = &UI::diamondInput, .action = AddDiamond, .tip = "添加钻石成功"},
        {.button = &UI::addEnergyBtn,
         .input = &UI::energyInput,
         .action = [](UI&, int count) { Item().AddEnergy(count, true); }},
        {.button = &UI::addChipBtn, .input = &UI::chipInput, .action = AddChips, .tip = "添加碎片成功"},
        {.button = &UI::addChristmasTreeCandyBtn,
         .input = &UI::christmasTreeCandyInput,
         .playsClickSound = true,
         .action = [](UI&, int count) { AddGood(ConfGoodsEnum::XMAS_CANDY, count); },
         .tip = "添加成功"},
        {.button = &UI::addChristmasTreeSockBtn,
         .input = &UI::christmasTreeSockInput,
         .playsClickSound = true,
         .action = [](UI&, int count) { AddGood(ConfGoodsEnum::XMAS_SOCK, count); },
         .tip = "添加成功"},
        {.button = &UI::addBallBtn, .action = AddBalls, .tip = "每个球+1"},
        {.button = &UI::addBallBox,
         .action = [](UI&, int) { FastLink::GameData().dailyShopData.freeBallBoxCount = 0; },
         .tip = "商城的免费球包恢复了"},
        {.button = &UI::openBallBox, .action = OpenBallBag},
        {.button = &UI::addTourTicket,
         .action = [](UI&, int) { AddGood(ConfGoodsEnum::TOUR_TICKETS, 10); },
         .tip = "添加了10张巡回赛门票"},
        {.button = &UI::addTalentPoint, .action = AddTalentPoints},
        {.button = &UI::abilityMaxBtn, .action = MaximizeAbilities},
        {.button = &UI::completeAllAchvBtn, .action = CompleteAchievements, .tip = "完成所有成就"},
        {.button = &UI::clearAllAchvBtn,
         .action = [](UI&, int) { GameLogic::Achv().ClearAllAchv(); },
         .tip = "清空所有成就"},

        // ── time ──
        {.button = &UI::skipBtn,
         .input = &UI::skipInput,
         .action = [](UI&, int steps) { DevelopTime::PlayCareerSteps(steps); }},
        {.button = &UI::addAgeBtn, .action = [](UI&, int) { DevelopTime::AddYear(); }},
        {.button = &UI::matchPromoteBtn, .action = [](UI&, int) { DevelopTime::PromoteToNextLeague(); }},
        {.button = &UI::timeLineDevelopBtn, .closesPanel = true, .screen = "DevelopTimeLineUI"},
        {.button = &UI::speed1Btn, .action = SetSpeed<1>, .tip = "设置运行速度：1"},
        {.button = &UI::speed5Btn, .action = SetSpeed<5>, .tip = "设置运行速度：5"},
        {.button = &UI::speed20Btn, .action = SetSpeed<20>, .tip = "设置运行速度：20"},
        {.button = &UI::jumpCrossStarCD,
         .action = [](UI&, int) { GameLogic::Celebrity().ClearMatchCD(); },
         .tip = "清空了跨界明星赛CD"},
        {.button = &UI::setTourEnd, .action = EndIndividualTours},
        {.button = &UI::clearTour, .action = ClearIndividualTours},
        {.button = &UI::setBattlePassExpire, .action = ExpireBattlePass},
        {.button = &UI::clearLuckyWheelCd,
         .playsClickSound = true,
         .action =
             [](UI&, int) {
                 // Changes the role in memory only as far as this function can tell, so the save
                 // below must come after it.
                 FastLink::RoleData().ClearLuckyWheelPlayNextAvailableTimeAndPlayTimes();
                 SaveData(FastLink::RoleData());
             },
         .tip = "清除幸运转盘CD成功"},
        {.button = &UI::clearChristmasTreeCd,
         .playsClickSound = true,
         .action =
             [](UI&, int) {
                 FastLink::RoleData().ForceXmasReset();
                 // Saving after the reset writes the new state; the other way round would store
                 // the old one.
                 SaveData(FastLink::RoleData());
             },
         .tip = "清除圣诞树CD成功"},

        // ── constants ──
        {.button = &UI::windyBtn, .input = &UI::windyInput, .action = SetWind},
        {.button = &UI::windyInfoPropBtn, .action = ToggleWindChance},
        {.button = &UI::devConstUIBtn, .action = ShowConstantsPanel},
        {.button = &UI::devConstUICloseBtn, .action = [](UI& panel, int) { panel.devConstUI->SetActive(false); }},

        // ── tests and screens ──
        {.button = &UI::testBattleBtn,
         .closesPanel = true,
         .action = [](UI&, int) { GameLogic::Battle().TestBattle(); }},
        {.button = &UI::startMatchBtn,
         .closesPanel = true,
         .action = [](UI&, int) { GameLogic::Battle().TestMatch(); }},
        {.button = &UI::multiBattleBtn, .action = [](UI& panel, int) { panel.multiBattleUI->SetActive(true); }},
        {.button = &UI::multiBattleStartBtn, .action = [](UI& panel, int) { panel.SimulateSeason(); }},
        {.button = &UI::multiCloseBtn, .action = CloseSeasonSimulation},
        {.button = &UI::nationResultBtn, .closesPanel = true, .action = ShowNationsCupResult},
        {.button = &UI::nationPlayerBtn, .closesPanel = true, .action = ShowNationsCupPlayers},
        {.button = &UI::nationDetailBtn, .closesPanel = true, .action = ShowNationsCupHoles},
        {.button = &UI::toCGLPlayerOffBtn, .tip = "跳过至CGL季后赛没实现"},
        {.button = &UI::UITestBtn,
         .closesPanel = true,
         .action =
             [](UI&, int) {
                 // The braces make a vector with the two elements 1 and 1. Parentheses would make
                 // one with a single element.
                 UIController::Instance().ShowPanel<HonorGetUI>(std::make_shared<VOHonorGetData>(std::vector{1, 1}));
             }},
        {.button = &UI::allEventBtn, .closesPanel = true, .screen = "AllEventUI"},
        {.button = &UI::bonvaBtn, .closesPanel = true, .screen = "DevelopBonvaUI"},
        {.button = &UI::developListAnimBtn, .screen = "DevelopListAnimUI"},
        {.button = &UI::testBtn, .closesPanel = true, .screen = "DevelopManagerValuesUI"},
        {.button = &UI::showFrameBtn, .action = [](UI&, int) { UIController::Instance().OpenWindow<FrameInfoUI>(); }},
        {.button = &UI::hideFrameBtn, .action = [](UI&, int) { UIUtil::CloseWindowsIfOpen<FrameInfoUI>(); }},
        {.button = &UI::nextGuideBtn,
         .closesPanel = true,
         .action = [](UI&, int) { GameLogic::Guide().ForceTrigGuide(GameLogic::GuideType::WelcomeWindow); }},
        {.button = &UI::openChooseGift, .screen = "ChooseGiftUI"},
        {.button = &UI::openChooseGiftEvent, .screen = "ChooseGiftEventUI"},
        {.button = &UI::openLeagueUI, .screen = "LGMainUI"},
        {.button = &UI::startAppleAuth, .action = [](UI&, int) { LGLoginManager::Instance().DoPlatformLogin(false); }},
        {.button = &UI::removeAdBtn, .action = [](UI&, int) { GameLogic::Game().SetAdFree(); }, .tip = "去除广告"},
        {.button = &UI::needAdBtn, .action = [](UI&, int) { GameLogic::Game().SetAdNotFree(); }, .tip = "启用广告"},
        {.button = &UI::playAdBtn, .action = PlayVideo},
        {.button = &UI::adDebugBtn, .action = [](UI&, int) { AdManager::ShowAdInspector(); }},
        {.button = &UI::shopReviewBtn, .action = [](UI&, int) { UIController::Instance().OpenWindow<ReviewRateUI>(); }},
    };
    return tools;
}
