/*
 * Runs the search screen from waiting to the start of the hole. Opening the screen or a refresh of
 * the battle data resets it to the waiting state; the start notification fills in opponent and
 * hole and plays one sequence, whose last step requests the game. A reply with data enters the
 * hole, while missing table rows or a failed reply close the screen with a tip. The sequence is
 * shared state: it must be killed before the screen is reset or hidden, or its last step would
 * still request the game.
 */
#include "league/duel/screens/LGFindMatchUI.h"

#include <proto/proto_match_1v1.pb.h>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/duel/screens/HoleTexts.h"
#include "league/screens/HoleTransitions.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/UIUtil.h"

namespace {
// The steps of the animation that shows the opponent, in this order.
constexpr float kSlideSeconds = 0.5f, kDropSeconds = 0.3f, kFoundPauseSeconds = 1.8f;
constexpr float kIconStartY = 150, kMapStartOffsetX = 700;  // start positions of the parts that slide in, in units
constexpr float kCupStartY = 45, kCupEndY = -19.8f;  // local y of the opponent's cups before and after their animation
// This is the sum of all steps, 0.5 + 2 * 0.3 + 1.8 = 2.9 seconds. A step added to the sequence
// must be added here too, or the countdown no longer ends with the request.
constexpr float kSecondsUntilTee = kSlideSeconds + 2 * kDropSeconds + kFoundPauseSeconds;
constexpr int kCountdownStart = 3;

// Closes the search because the match cannot be opened. If the server still has it, the player gets into it when they
// search again.
void CloseSearch() {
    UIUtil::ShowTip(UIUtil::Local("cs_lg_match_gone"));
    UIController::Instance().HidePanel<LGFindMatchUI>();
}
}  // namespace

void LGFindMatchUI::AddListeners() {
    On(cancelBtn, [this] { OnClickCancelBtn(); });
    On(ActionManager::LGMatch::OnNotifyMatch1V1Start,
       [this](const proto::NotifyMatch1V1Start& start) { OnOpponentFound(start); });
    On(ActionManager::LGMatch::OnNotifyMatch1V1Cancel,
       [](const proto::NotifyMatch1V1Cancel&) { UIController::Instance().HidePanel<LGFindMatchUI>(); });
    On(ActionManager::LGMatch::OnRefreshBattleData,
       [this] { ShowSearch(); });  // after a reconnect, the search continues
}

void LGFindMatchUI::ShowSearch() {
    // A refresh can arrive while the opponent is being shown. The old sequence would go on moving
    // the parts that are reset here.
    foundSeq_.Kill();
    // The layout's position is stored only once, because the animation moves the panel. Reading it
    // again halfway through would make a shifted position the new target.
    if (!mapPosition_) mapPosition_ = mapPanel->AnchoredPosition();
    myBoard->SetData(LG::Data().UpdateData().role());
    enemyBoard->ShowUnknownPlayer(UIUtil::Local("cs_lg_find_match_ui_finding"));
    loadingPanel->SetActive(true);
    // The animation fades this panel out before it hides it, so activating it alone would leave it
    // transparent.
    Extensions::SetAlpha(loadingPanel.Get(), 1);
    mapPanel->SetAnchoredPosition(*mapPosition_);
    mapPanel->GetNode()->SetActive(false);
    countRing->fill = 0;
    countText->text = "";
    // During the guided match, the search cannot be cancelled.
    cancelBtn->GetNode()->SetActive(!LG::HasBattleGuide());
}

void LGFindMatchUI::OnClickCancelBtn() {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("LGFindMatchUI", "OnClickCancelBtn");
    // Hiding the button prevents a second request while the first is on its way.
    cancelBtn->GetNode()->SetActive(false);
    LG::Network().SendMatch1V1Cancel(nullptr);  // the server's push will close the screen
}

void LGFindMatchUI::OnOpponentFound(const proto::NotifyMatch1V1Start& start) {
    enemyBoard->SetData(start.opponent());
    cancelBtn->GetNode()->SetActive(false);

    const HoleTexts hole(start.courseid());
    // The map row is checked before the course, because the second error message reads `CourseId`
    // from it.
    if (!hole.map) {
        GolfDebug::LogError(
            "LGFightUI , SetTeeData , confPvpCourseMap == null , LG.Match.notifyMatch1V1Start.CourseId = ",
            start.courseid());
        return CloseSearch();
    }
    hole.Show(mapImage, mapNameText, holeText, parText);
    if (!hole.course) {
        GolfDebug::LogError("LGFightUI , SetTeeData , confPvpCourse == null , confPvpCourseMap.CourseId = ",
                            hole.map->CourseId);
        return CloseSearch();
    }
    PlayFoundAnim();
}

// Moves the parts to their start positions, then animates them back. `ShowSearch` must have run
// before, since `mapPosition_` is dereferenced here.
void LGFindMatchUI::PlayFoundAnim() {
    RectTransform *const icon = enemyBoard->iconPanel.Get(), *const cups = enemyBoard->cupPanel.Get(),
                         *const flag = RectTransform::Of(enemyBoard->nationalIcon->GetNode());
    icon->SetAnchoredPosition({icon->AnchoredPosition().x, kIconStartY});
    mapPanel->SetAnchoredPosition(*mapPosition_ + Vec2{kMapStartOffsetX, 0});
    mapPanel->GetNode()->SetActive(true);
    const Vec3 cupsPosition = cups->LocalPosition();
    cups->SetLocalPosition({cupsPosition.x, kCupStartY, cupsPosition.z});
    // A vertical scale of 0 keeps the flag invisible until it unfolds.
    flag->SetScale({1, 0, 1});

    // A repeated notification would otherwise leave two sequences running, and each would request
    // the game.
    foundSeq_.Kill();
    foundSeq_ = Tweens::NewSequence(this);
    // Icon, fading panel and map move together in the first half second; the cups, the flag and
    // the pause follow one after another.
    foundSeq_.Append(Motion::AnchoredY(icon, 0, kSlideSeconds))
        .Join(Motion::Alpha(Group::Of(loadingPanel.Get()), 0, kSlideSeconds))
        .Join(Motion::AnchoredX(mapPanel, mapPosition_->x, kSlideSeconds))
        .AppendCallback([this] {
            loadingPanel->SetActive(false);
            AudioManager::Instance().PlaySound(SoundId::LG_MATCH_FOUND);
        })
        .Append(Motion::LocalY(cups, kCupEndY, kDropSeconds).SetEase(Ease::OutBack))
        .Append(Motion::ScaleY(flag, 1, kDropSeconds).SetEase(Ease::OutBack))
        .AppendInterval(kFoundPauseSeconds)
        .AppendCallback([this] { RequestGame(); });
    // Inserted at time 0, the countdown runs alongside all steps instead of after them.
    foundSeq_.Insert(0,
                     Tweens::Make(this, kSecondsUntilTee, [] {}, [this](float progress) { ShowCountdown(progress); }));
}

void LGFindMatchUI::ShowCountdown(float progress) {
    countRing->fill = progress;
    // The number falls at each third of the progress: 0 gives 3, 0.5 gives 2 and 0.7 gives 1. At 1
    // the result would be 0, which the lower limit turns into 1.
    countText->text = std::to_string(std::max(1, kCountdownStart - static_cast<int>(progress * kCountdownStart)));
}

void LGFindMatchUI::RequestGame() {
    LG::Network().SendMatch1V1GameInfo(LG::HasBattleGuide(), {this, [this](proto::RetCode code, const auto& reply) {
                                                                  // A successful reply without data is treated like a
                                                                  // failure, because there is no hole to enter.
                                                                  if (code != proto::SUCCESS || !reply->has_data())
                                                                      return CloseSearch();
                                                                  EnterHole(reply, reply->mutable_data(), *this,
                                                                            vsImage);
                                                              }});
}
