// What each button of DevelopUI does. A negative number takes away at most what the golfer has.
#include <algorithm>

#include "career/flow/CupData.h"
#include "career/flow/PromptData.h"
#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfGoals.h"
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

int LimitRemovalToOwned(int number, std::int64_t held) {
    return static_cast<int>(std::max<std::int64_t>(number, -std::max<std::int64_t>(held, 0)));
}

void AddGood(ConfGoodsEnum good, int count) {
    Item().AddGood(static_cast<int>(good), LimitRemovalToOwned(count, Item().GetGoodCount(good)), true);
}

// ── resources ──

void AddMoney(DevelopUI&, int count) { Item().AddMoney(LimitRemovalToOwned(count, FastLink::RoleData().money), true); }

void AddDiamond(DevelopUI&, int count) {
    const int change = LimitRemovalToOwned(count, FastLink::GameData().Diamond());
    Item().AddDiamond(DecodeUtilExtension::Encode(change), ItemChangeReason::DevelopAdd, true);
}

void AddChips(DevelopUI&, int count) {
    for (int id = 500001; id <= 500005; ++id) {
        Item().AddGolfShaftChip(id, LimitRemovalToOwned(count, Item().GetShaftChipCount(id)), true);
    }
}

void AddBalls(DevelopUI&, int) {
    for (const auto& [name, id] : EnumList<ConfGolfBallEnum>()) {
        const auto* ball = ConfTable<ConfGolfBall>().GetByID(static_cast<int>(id));
        if (ball && ball->Durability != -1) GameLogic::Ball().AddBall(ConfGolfBallEnum(id), 1);
    }
}

void AddTalentPoints(DevelopUI&, int) {
    const ItemData points(ConfItemTypeEnum::RESOUCE, static_cast<int>(ConfResourceEnum::TALENT_POINT), 500);
    Item().AddOneItem(points, ItemChangeReason::DevelopTest, false, true);
    UIUtil::ShowRewards(points);
}

void MaxAbilities(DevelopUI&, int) {
    const auto& levels = ConfTable<ConfAbilityLevel>().GetList();
    if (levels.empty()) return GolfDebug::LogError("ConfAbilityLevel is null");
    for (const auto& [ability, record] : OrderedMap(FastLink::RoleData().abilityDic)) {
        const ItemData exp(ConfItemTypeEnum::ABILITY, static_cast<int>(ability), levels.back().TotalExp);
        Item().AddOneItem(exp, ItemChangeReason::DevelopTest, false, true);
    }
    UIUtil::ShowTip("所有技能已经满级！");
}

void CompleteAchievements(DevelopUI&, int) {
    for (const ConfAchv& row : ConfTable<ConfAchv>().GetList()) {
        int wanted = 0;
        if (TryParse(row.Condition, wanted)) {
            GameLogic::Achv().DoAchvUpdate(static_cast<ConfAchvTriggerEnum>(row.TriggrId), wanted, true);
        }
    }
}

// ── time ──

template <int times>
void SetSpeed(DevelopUI&, int) {
    Clock::SetScale(times);
}

void EndTours(DevelopUI&, int) {
    GameLogic::IndividualTour().EndAllScheduleForTest();
    ActionManager::Common::RefreshRedDot.Raise();
}

void ClearTours(DevelopUI&, int) {
    GameLogic::IndividualTour().ClearAllScheduleForTest();
    ActionManager::Common::RefreshRedDot.Raise();
}

void ExpireBattlePass(DevelopUI&, int) {
    GameLogic::BattlePass().SetNowBattlePassExpire();
    ActionManager::Common::RefreshRedDot.Raise();
}

// ── constants ──

void SetWind(DevelopUI&, int hundredths) {
    if (hundredths < 10 || hundredths > 1300) return UIUtil::ShowTip("风力范围10-1300");
    DebugConst::WINDY_SPEED = static_cast<float>(hundredths);
    UIUtil::ShowTip("设置风力成功");
}

void ToggleWindChance(DevelopUI& panel, int) {
    DebugConst::WINDY_INFORMATION_PROP = DebugConst::WINDY_INFORMATION_PROP >= 100 ? 0 : 100;
    panel.ShowWindChance();
}

void OpenConstants(DevelopUI& panel, int) {
    panel.devConstSkipSeasonCdCheck->SetSilently(DebugConst::SKIP_SEASON_CD_CHECK);
    panel.devConstUI->SetActive(true);
}

// ── tests and screens ──

void ShowNationsResult(DevelopUI&, int) {
    const auto round = NationsRound::Make();
    const VOScheduleData event(NationsRound::MakeEvent(round), round);
    UIController::Instance().ShowPanel<NScheduleResultUI>(std::make_shared<VONScheduleResultData>(event));
}

void ShowNationsSquads(DevelopUI&, int) {
    const MatchBase season = NationsRound::MakeSeason(NationsRound::Make());
    UIController::Instance().ShowPanel<NMatchPlayersUI>(std::make_shared<VONMatchPlayersData>(season));
}

void ShowNationsHoles(DevelopUI&, int) {
    UIController::Instance().ShowPanel<NBattleHolesGradeUI>(
        std::make_shared<VONBattleHolesGradeData>(NationsRound::Make()));
}

void OpenBallBag(DevelopUI&, int) {
    const ItemData diamonds(ConfItemTypeEnum::RESOUCE, static_cast<int>(ConfResourceEnum::DIAMOND), 10);
    UIController::Instance().OpenWindow<BallBagOpenUI>(
        std::make_shared<BallBagOpenUIProperties>(std::vector{diamonds, diamonds}, nullptr));
}

void CloseSeasonSimulation(DevelopUI& panel, int) {
    panel.multiBattleUI->SetActive(false);
    UIController::Instance().ShowPanel<DevelopUI>();
}

void PlayVideo(DevelopUI&, int) {
    AdManager::ShowRewardAd(VideoId::Unknow, [] { UIUtil::ShowTip("播放成功"); });
}
}  // namespace

const std::vector<CareerTool>& CareerTools() {
    using UI = DevelopUI;
    static const std::vector<CareerTool> tools = {
        {.button = &UI::closeBtn, .closesPanel = true},

        // ── resources ──
        {.button = &UI::addMoneyBtn, .input = &UI::moneyInput, .act = AddMoney, .tip = "添加金币成功"},
        {.button = &UI::addDiamondBtn, .input = &UI::diamondInput, .act = AddDiamond, .tip = "添加钻石成功"},
        {.button = &UI::addEnergyBtn,
         .input = &UI::energyInput,
         .act = [](UI&, int count) { Item().AddEnergy(count, true); }},
        {.button = &UI::addChipBtn, .input = &UI::chipInput, .act = AddChips, .tip = "添加碎片成功"},
        {.button = &UI::addChristmasTreeCandyBtn,
         .input = &UI::christmasTreeCandyInput,
         .playsClickSound = true,
         .act = [](UI&, int count) { AddGood(ConfGoodsEnum::XMAS_CANDY, count); },
         .tip = "添加成功"},
        {.button = &UI::addChristmasTreeSockBtn,
         .input = &UI::christmasTreeSockInput,
         .playsClickSound = true,
         .act = [](UI&, int count) { AddGood(ConfGoodsEnum::XMAS_SOCK, count); },
         .tip = "添加成功"},
        {.button = &UI::addBallBtn, .act = AddBalls, .tip = "每个球+1"},
        {.button = &UI::addBallBox,
         .act = [](UI&, int) { FastLink::GameData().dailyShopData.freeBallBoxCount = 0; },
         .tip = "商城的免费球包恢复了"},
        {.button = &UI::openBallBox, .act = OpenBallBag},
        {.button = &UI::addTourTicket,
         .act = [](UI&, int) { AddGood(ConfGoodsEnum::TOUR_TICKETS, 10); },
         .tip = "添加了10张巡回赛门票"},
        {.button = &UI::addTalentPoint, .act = AddTalentPoints},
        {.button = &UI::abilityMaxBtn, .act = MaxAbilities},
        {.button = &UI::completeAllAchvBtn, .act = CompleteAchievements, .tip = "完成所有成就"},
        {.button = &UI::clearAllAchvBtn,
         .act = [](UI&, int) { GameLogic::Achv().ClearAllAchv(); },
         .tip = "清空所有成就"},

        // ── time ──
        {.button = &UI::skipBtn,
         .input = &UI::skipInput,
         .act = [](UI&, int steps) { DevelopTime::SkipCareerSteps(steps); }},
        {.button = &UI::addAgeBtn, .act = [](UI&, int) { DevelopTime::AddYear(); }},
        {.button = &UI::matchPromoteBtn, .act = [](UI&, int) { DevelopTime::PromoteToNextLeague(); }},
        {.button = &UI::timeLineDevelopBtn, .closesPanel = true, .screen = "DevelopTimeLineUI"},
        {.button = &UI::speed1Btn, .act = SetSpeed<1>, .tip = "设置运行速度：1"},
        {.button = &UI::speed5Btn, .act = SetSpeed<5>, .tip = "设置运行速度：5"},
        {.button = &UI::speed20Btn, .act = SetSpeed<20>, .tip = "设置运行速度：20"},
        {.button = &UI::jumpCrossStarCD,
         .act = [](UI&, int) { GameLogic::Celebrity().ClearMatchCD(); },
         .tip = "清空了跨界明星赛CD"},
        {.button = &UI::setTourEnd, .act = EndTours},
        {.button = &UI::clearTour, .act = ClearTours},
        {.button = &UI::setBattlePassExpire, .act = ExpireBattlePass},
        {.button = &UI::clearLuckyWheelCd,
         .playsClickSound = true,
         .act =
             [](UI&, int) {
                 FastLink::RoleData().ClearLuckyWheelPlayNextAvailableTimeAndPlayTimes();
                 SaveData(FastLink::RoleData());
             },
         .tip = "清除幸运转盘CD成功"},
        {.button = &UI::clearChristmasTreeCd,
         .playsClickSound = true,
         .act =
             [](UI&, int) {
                 FastLink::RoleData().ForceXmasReset();
                 SaveData(FastLink::RoleData());
             },
         .tip = "清除圣诞树CD成功"},

        // ── constants ──
        {.button = &UI::windyBtn, .input = &UI::windyInput, .act = SetWind},
        {.button = &UI::windyInfoPropBtn, .act = ToggleWindChance},
        {.button = &UI::devConstUIBtn, .act = OpenConstants},
        {.button = &UI::devConstUICloseBtn, .act = [](UI& panel, int) { panel.devConstUI->SetActive(false); }},

        // ── tests and screens ──
        {.button = &UI::testBattleBtn, .closesPanel = true, .act = [](UI&, int) { GameLogic::Battle().TestBattle(); }},
        {.button = &UI::startMatchBtn, .closesPanel = true, .act = [](UI&, int) { GameLogic::Battle().TestMatch(); }},
        {.button = &UI::multiBattleBtn, .act = [](UI& panel, int) { panel.multiBattleUI->SetActive(true); }},
        {.button = &UI::multiBattleStartBtn, .act = [](UI& panel, int) { panel.SimulateSeason(); }},
        {.button = &UI::multiCloseBtn, .act = CloseSeasonSimulation},
        {.button = &UI::nationResultBtn, .closesPanel = true, .act = ShowNationsResult},
        {.button = &UI::nationPlayerBtn, .closesPanel = true, .act = ShowNationsSquads},
        {.button = &UI::nationDetailBtn, .closesPanel = true, .act = ShowNationsHoles},
        {.button = &UI::toCGLPlayerOffBtn, .tip = "跳过至CGL季后赛没实现"},
        {.button = &UI::UITestBtn,
         .closesPanel = true,
         .act =
             [](UI&, int) {
                 UIController::Instance().ShowPanel<HonorGetUI>(std::make_shared<VOHonorGetData>(std::vector{1, 1}));
             }},
        {.button = &UI::allEventBtn, .closesPanel = true, .screen = "AllEventUI"},
        {.button = &UI::bonvaBtn, .closesPanel = true, .screen = "DevelopBonvaUI"},
        {.button = &UI::developListAnimBtn, .screen = "DevelopListAnimUI"},
        {.button = &UI::testBtn, .closesPanel = true, .screen = "DevelopManagerValuesUI"},
        {.button = &UI::showFrameBtn, .act = [](UI&, int) { UIController::Instance().OpenWindow<FrameInfoUI>(); }},
        {.button = &UI::hideFrameBtn, .act = [](UI&, int) { UIUtil::CloseWindowsIfOpen<FrameInfoUI>(); }},
        {.button = &UI::nextGuideBtn,
         .closesPanel = true,
         .act = [](UI&, int) { GameLogic::Guide().ForceTrigGuide(GameLogic::GuideType::WelcomeWindow); }},
        {.button = &UI::openChooseGift, .screen = "ChooseGiftUI"},
        {.button = &UI::openChooseGiftEvent, .screen = "ChooseGiftEventUI"},
        {.button = &UI::openLeagueUI, .screen = "LGMainUI"},
        {.button = &UI::startAppleAuth, .act = [](UI&, int) { LGLoginManager::Instance().DoPlatformLogin(false); }},
        {.button = &UI::removeAdBtn, .act = [](UI&, int) { GameLogic::Game().SetAdFree(); }, .tip = "去除广告"},
        {.button = &UI::needAdBtn, .act = [](UI&, int) { GameLogic::Game().SetAdNotFree(); }, .tip = "启用广告"},
        {.button = &UI::playAdBtn, .act = PlayVideo},
        {.button = &UI::adDebugBtn, .act = [](UI&, int) { AdManager::ShowAdInspector(); }},
        {.button = &UI::shopReviewBtn, .act = [](UI&, int) { UIController::Instance().OpenWindow<ReviewRateUI>(); }},
    };
    return tools;
}
