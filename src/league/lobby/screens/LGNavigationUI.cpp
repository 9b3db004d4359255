/*
 * Runs the tab bar, its red dots and the guide to the first match. Opening the bar selects a tab
 * and works out all four dots; afterwards data events redraw the dots that they affect. The guide
 * is a chain: OfferGuidedMatch waits until nothing is in the way and opens a talk window, whose
 * callback runs ShowGuide, and a click on the guide starts level 1.
 */
#include "league/lobby/screens/LGNavigationUI.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/LGClubs.h"
#include "league/LGLevels.h"
#include "league/lobby/screens/StartMatch.h"
#include "league/screens/LGNpcUI.h"
#include "ui/common/Extensions.h"
#include "ui/common/UIUtil.h"

class LGFightUI;
class LGFindMatchUI;

namespace {
constexpr float kGuideDelaySeconds = 0.5f, kGuideFadeSeconds = 0.3f, kTextStartY = -100;
constexpr int kFirstLevel = 1;

// The guide waits until a resumed match or search is over and the sign-in reward is closed.
bool CanShowGuide() {
    const UIController& screens = UIController::Instance();
    return !screens.IsPanelShow<LGFightUI>() && !screens.IsPanelShow<LGFindMatchUI>() &&
           !screens.Frame()->windowLayer->CurrentWindow();
}
}  // namespace

void LGNavigationUI::OnCreate() {
    // The order of the tabs is their index, which both selIndex and OnTabPressed use: 0 opens the
    // green challenge and 2 the lobby. Moving a tab changes what callers open. Until this has run,
    // tabBar_ is empty, and the methods that use it don't check for that.
    tabBar_.emplace("LGNavigationUI",
                    std::vector<TabBar::Tab>{{skillBtn.Get(), "LGGreenChallengeEnterUI"},
                                             {equipBtn.Get(), "LGEquipUI"},
                                             {mainBtn.Get(), "LGMainUI"},
                                             {achvBtn.Get(), "LGAchvUI"},
                                             {rankBtn.Get(), "LGRankUI"}},
                    line);
}

void LGNavigationUI::OnPropertiesSet() {
    tabBar_->Open(Properties().selIndex);
    RefreshGreenChallengeRedDot();
    RefreshEquipRedDot();
    RefreshMainRedDot();
    RefreshAchvRedDot();
    // Hides a guide left over from an earlier opening; OfferGuidedMatch decides anew whether to
    // show it.
    guidePanel->SetActive(false);
}

void LGNavigationUI::AddListeners() {
    // The list holds pointers, so that the handler is added to the events themselves and not to
    // copies.
    for (auto* const change : {&ActionManager::UpdateData::RefreshUser, &ActionManager::UpdateData::RefreshGoods,
                               &ActionManager::UpdateData::RefreshClub})
        On(*change, [this] { RefreshEquipRedDot(); });
    for (int i = 0; i < static_cast<int>(tabBar_->Tabs().size()); ++i)
        On(tabBar_->Tabs()[i].button->selBtn->onClick, [this, i] { tabBar_->OnTabPressed(i); });
    // The general event covers only these two dots. The dots for clubs and achievements have their
    // own events.
    On(ActionManager::Common::RefreshRedDot, [this] {
        RefreshGreenChallengeRedDot();
        RefreshMainRedDot();
    });
    On(ActionManager::UpdateData::RefreshRoleMatchGreen, [this] { RefreshGreenChallengeRedDot(); });
    On(ActionManager::UpdateData::RefreshRoleMatch1V1, [this] { RefreshMainRedDot(); });
    for (auto* const event : {&ActionManager::UpdateData::RefreshAchvStats, &ActionManager::UpdateData::RefreshAchv,
                              &ActionManager::UpdateData::RefreshAchvPoint})
        On(*event, [this] { RefreshAchvRedDot(); });
    On(guideClickArea, [this] { OnClickGuideClickArea(); });
}

void LGNavigationUI::RefreshGreenChallengeRedDot() { greenRedDot->SetActive(LG::Match().HasAvailableGreenRewards()); }

void LGNavigationUI::RefreshEquipRedDot() { equipRedDot->SetActive(LGClubs::CanUpgradeAnyClub()); }

void LGNavigationUI::RefreshMainRedDot() { mainRedDot->SetActive(LGLevels::HasMainMatchRedDot()); }

void LGNavigationUI::RefreshAchvRedDot() { achvRedDot->SetActive(LG::Achv().HasAchvRedDot()); }

// ── the guided match ──

Coroutine LGNavigationUI::OfferGuidedMatch() {
    if (!LG::HasBattleGuide()) co_return;
    co_await Wait::Seconds(kGuideDelaySeconds);  // right after this bar has opened, the login may open a game or search
    co_await Wait::Until(CanShowGuide);
    // The wait above has no time limit, and the guided match may have been played meanwhile, so
    // the need for it is checked again.
    if (!LG::HasBattleGuide()) co_return;
    UIController::Instance().ShowPanel<LGNpcUI>(
        std::make_shared<LGNpcUIProperties>(UIUtil::Local("cs_lg_guide1"), [this] { ShowGuide(); }));
}

void LGNavigationUI::ShowGuide() {
    if (!LG::HasBattleGuide()) return;
    // The guide's click starts the first level, so without that level in the table the guide stays
    // hidden and an error is logged.
    if (!std::ranges::count(ConfTable<ConfPvpMatch1vs1>().GetList(), kFirstLevel, &ConfPvpMatch1vs1::Level))
        return GolfDebug::LogError("LGNavigationUI , ShowGuide , no head-to-head level ", kFirstLevel);
    guidePanel->SetActive(true);
    guideText->text = UIUtil::Local("cs_lg_guide2");
    Group *const panelGroup = Group::Of(guidePanel), *const speechGroup = Group::Of(textBg->GetNode());
    // The starting state: panel and text are invisible and the text is at its lower position, so
    // that the animation below has something to change.
    panelGroup->alpha = speechGroup->alpha = 0;
    textBg->SetAnchoredPosition({textBg->AnchoredPosition().x, kTextStartY});
    // Stops an animation that is still running; otherwise two of them would set the same alpha and
    // position.
    guideShowSeq_.Kill();
    guideShowSeq_ = Tweens::NewSequence(this);
    // The panel fades in first, from 0 to 0.3 seconds. Then the text fades in and, because of
    // Join, moves to y = 0 at the same time, from 0.3 to 0.6 seconds.
    guideShowSeq_.Append(Motion::Alpha(panelGroup, 1, kGuideFadeSeconds))
        .Append(Motion::Alpha(speechGroup, 1, kGuideFadeSeconds))
        .Join(Motion::AnchoredY(textBg, 0, kGuideFadeSeconds).SetEase(Ease::OutQuad));
}

void LGNavigationUI::OnClickGuideClickArea() {
    guidePanel->SetActive(false);
    UIUtil::PlayClick();
    // Starts the first level whatever level the lobby's pager shows.
    StartMatch(kFirstLevel);
}
