/*
 * Fills and drives the card of one match level. SetData stores the level's config row, and the
 * Refresh methods each redraw one part of the card from that row and the player's data. Between
 * OnEnable and OnDisable, events call the same methods again, so a click handler only sends a
 * request or raises an event and leaves the redrawing to the event that follows. The lock has two
 * ways to be drawn: at rest, or through a chain animation that is played once for a level.
 */
#include "league/lobby/screens/MainMatchItem.h"

#include <proto/proto_match_1v1.pb.h>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/LocaleSaveUtil.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/TextTags.h"
#include "league/LG.h"
#include "league/LGLevels.h"
#include "league/lobby/screens/LG1VS1IntroUIProperties.h"
#include "league/lobby/screens/StartMatch.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/UnfinishedHole.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

class LG1VS1IntroUI;

namespace {
constexpr float kMaxCostWidth = 160, kChainBurstSeconds = 1;

std::string UnlockText(const char* key, const ConfPvpMatch1vs1& level) {
    return Utility::SafeFormat(UIUtil::Local(key), level.TotalTrophy);
}
}  // namespace

void MainMatchItem::SetData(int, MainMatchItemData& data) {
    // Only the pointer is kept, so the config row must outlive its use by the card.
    cfg_ = data.cfg;
    RefreshNormalInfo();
    RefreshBox();
    RefreshRedDots();
    RefreshLock();
    RefreshCupProgress();
}

void MainMatchItem::RefreshPlayText() {
    const UnfinishedGame& unfinishedMatch = LG::Match().UnfinishedMatch();
    playText->text =
        unfinishedMatch ? UnfinishedHoleText("cs_lg_waiting", unfinishedMatch.deadline) : UIUtil::Local("cs_lg_play");
}

void MainMatchItem::RefreshNormalInfo() {
    // Events can arrive before the first SetData, while cfg_ is still null.
    if (!cfg_) return;
    RefreshPlayText();
    costText->text = Utility::ChangeThousandsSeparator(LG::Match().UnfinishedMatch() ? 0 : cfg_->Cost);
    // The cost text has just changed; without this the width below would be that of the old text.
    Layout::RunPendingAncestors(costLayout->GetNode());
    // Shrinks a wide cost to fit and never enlarges a narrow one: a width of 200 gives 160 / 200 =
    // 0.8, a width of 100 gives 1.
    const float width = costLayout->Width(), scale = width < kMaxCostWidth ? 1 : kMaxCostWidth / width;
    costLayout->SetScale({scale, scale, 1});
    nameText->text = cfg_->Name;
    winTrophyText->text = std::to_string(cfg_->WinTrophy);
    loseTrophyText->text = std::to_string(cfg_->LoseTrophy);
    levelImage->sprite = IconUtil::GetLGMain("MainMatchFg" + std::to_string(cfg_->Level));

    leftButton->GetNode()->SetActive(cfg_->Level > 1);
    rightButton->GetNode()->SetActive(cfg_->Level < LGLevels::MaxLevel());
    Color colour;
    // The alpha is set afterwards in either case, so an unreadable colour ends up as black at 0.7.
    if (!ParseColor(cfg_->EnterBgColor, colour)) colour = {0, 0, 0, 0};
    colour.a = 0.7f;
    leftImage->color = rightImage->color = colour;
}

void MainMatchItem::RefreshBox() {
    if (!cfg_) return;
    cupBoxPanel->GetNode()->SetActive(LGLevels::IsLevelBoxCanGet(cfg_->Id));
    cupBoxIcon->SetActive(!PlayerRecords::IsCupRewardGet(LG::Data().UpdateListData(), cfg_->Id));
}

void MainMatchItem::RefreshRedDots() {
    if (!cfg_) return;
    // The card's own level belongs to neither side. On level 3 the left dot covers levels 1 to 2
    // and the right dot those from 4 up; on level 1 the left range, 1 to 0, is empty.
    leftRedDot->SetActive(LGLevels::HasClaimableBoxBetween(1, cfg_->Level - 1));
    rightRedDot->SetActive(LGLevels::HasClaimableBoxBetween(cfg_->Level + 1, LGLevels::MaxLevel()));
}

// Needs cfg_ to be set; RefreshLock tests it before calling.
bool MainMatchItem::IsLocked() const { return LG::Data().UpdateData().role().level() < cfg_->Level; }

void MainMatchItem::RefreshLock() {
    // Role updates may come while the chains burst. Going on would kill the animation, so it is
    // left to finish unless the level is locked.
    if (!cfg_ || (unlockAnimation_.Alive() && !IsLocked())) return;
    const std::string unlockSeenKey = "tour_unlock_" + std::to_string(cfg_->Level);
    const bool isLocked = IsLocked();
    // The first level has no unlocking to celebrate. For level 3 the key is "tour_unlock_3", and
    // it is saved before the animation starts, so an interrupted one is not played again.
    if (cfg_->Level > 1 && !isLocked && LocaleSaveUtil::LoadInt(unlockSeenKey, 0) != 1) {
        LocaleSaveUtil::SaveInt(unlockSeenKey, 1);
        return PlayUnlockAnim();
    }
    // Draws the state at rest. The animation is ended first, because its callback would otherwise
    // hide the lock panel and background later.
    unlockAnimation_.Kill();
    for (Node* part : {lockPanel.Get(), darkBg.Get(), unlockTip.Get(), chainImage.Get()}) part->SetActive(isLocked);
    chainAnim->GetNode()->SetActive(false);
    unlockTipText->text = UnlockText("cs_lg_main_match_item_unlock_text", *cfg_);
}

void MainMatchItem::PlayUnlockAnim() {
    lockPanel->SetActive(true);
    darkBg->SetActive(true);
    unlockTip->SetActive(false);
    chainImage->SetActive(false);
    chainAnim->GetNode()->SetActive(true);
    chainAnim->Play("MainMatchItem/jiesuo");
    AudioManager::Instance().PlaySound(SoundId::LG_UNLOCK);
    unlockAnimation_.Kill();
    unlockAnimation_ = Tweens::NewSequence(this);
    // The panel and background stay visible behind the bursting chains and go after
    // kChainBurstSeconds. OnDisable kills the sequence, so the callback does not run on a disabled
    // card.
    unlockAnimation_.AppendInterval(kChainBurstSeconds).AppendCallback([this] {
        lockPanel->SetActive(false);
        darkBg->SetActive(false);
    });
}

void MainMatchItem::RefreshCupProgress() {
    if (!cfg_) return;
    const int cups = PlayerRecords::GetCup(LG::Data().UpdateListData(), cfg_->Id), requiredCups = cfg_->ReqTrophy;
    // 3 cups of 10 fill 0.3 of the bar. A level that requires no cups gets an empty bar instead of
    // a division by zero.
    cupProgress->fill = requiredCups > 0 ? static_cast<float>(cups) / static_cast<float>(requiredCups) : 0;
    cupProgressText->text = Utility::SafeFormat("{0}/{1}", cups, requiredCups);
}

void MainMatchItem::OnEnable() {
    listeners_.Add(enterMainMatchButton->onClick, this, &MainMatchItem::OnClickEnterMainMatchButton);
    listeners_.Add(cupBoxPanel->onClick, this, &MainMatchItem::OnClickCupBoxPanel);
    listeners_.Add(leftButton->onClick, [] {
        PlayClickAndLog("LGMainUI", "OnClickLeftButton");
        ActionManager::LGMain::OnMainMatchLeft.Raise();
    });
    listeners_.Add(rightButton->onClick, [] {
        PlayClickAndLog("LGMainUI", "OnClickRightButton");
        ActionManager::LGMain::OnMainMatchRight.Raise();
    });
    listeners_.Add(helpButton->onClick, [this] {
        PlayClickAndLog("LGMainUI", "OnClickMainMatchHelpButton");
        UIController::Instance().ShowPanel<LG1VS1IntroUI>(std::make_shared<LG1VS1IntroUIProperties>(cfg_));
    });
    // Cups and claimed boxes come with this update, so the box, the dots and the bar change
    // together.
    listeners_.Add(ActionManager::UpdateData::RefreshRoleMatch1V1, [this] {
        RefreshBox();
        RefreshRedDots();
        RefreshCupProgress();
    });
    listeners_.Add(ActionManager::UpdateData::RefreshRole, this, &MainMatchItem::RefreshLock);
    listeners_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, this, &MainMatchItem::RefreshNormalInfo);
    // The text for an unfinished match depends on its deadline, so it is renewed every second.
    listeners_.Add(ActionManager::Update::OnSecondUpdate, this, &MainMatchItem::RefreshPlayText);
    // Once the match is over, the real cost and the normal play text have to return.
    listeners_.Add(ActionManager::LGMatch::OnNotifyMatch1V1End,
                   [this](const proto::NotifyMatch1V1End&) { RefreshNormalInfo(); });
}

void MainMatchItem::OnDisable() {
    listeners_.Clear();
    unlockAnimation_.Kill();
}

void MainMatchItem::OnClickEnterMainMatchButton() {
    PlayClickAndLog("LGMainUI", "OnClickEnterMainMatchButton");
    if (IsLocked()) return UIUtil::ShowTip(UnlockText("cs_lg_main_match_item_unlock_tip", *cfg_));
    // Going back to an unfinished match is free, just as costText shows; otherwise the gold must
    // suffice before StartMatch asks the server.
    const int cost = LG::Match().UnfinishedMatch() ? 0 : cfg_->Cost;
    if (LG::Bag().IsResourcesEnough(ConfPvpResourceEnum::GOLD, cost, true)) StartMatch(cfg_->Level);
}

void MainMatchItem::OnClickCupBoxPanel() {
    PlayClickAndLog("LGMainUI", "OnClickCupBoxPanel");
    // The callback captures nothing of the card, so the reply may arrive after the card is gone.
    LG::Network().SendMatch1V1LevelReward(cfg_->Id, [](proto::RetCode code, const auto& reply) {
        if (code == proto::SUCCESS) UIUtil::ShowRewards(reply->rewards());
    });
}
