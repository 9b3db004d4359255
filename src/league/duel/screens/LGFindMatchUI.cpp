#include "league/duel/screens/LGFindMatchUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/duel/screens/HoleTexts.h"
#include "league/screens/HoleWays.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr float kSlide = 0.5f, kDrop = 0.3f, kLook = 1.8f;  // seconds of the found animation, in order
constexpr float kIconAbove = 150, kMapAside = 700;          // units; how far away its parts start
constexpr float kCupAbove = 45, kCupPlace = -19.8f;         // the opponent's cups: local y at the start and the end
constexpr float kUntilTee = kSlide + 2 * kDrop + kLook;
constexpr int kCount = 3;

// Closes the search because the match is gone. If it does exist on the server, the next start leads into it.
void Leave() {
    UIUtil::ShowTip(UIUtil::Local("cs_lg_match_gone"));
    UIController::Instance().HidePanel<LGFindMatchUI>();
}
}  // namespace

void LGFindMatchUI::AddListeners() {
    On(cancelBtn, [this] { OnClickCancelBtn(); });
    On(ActionManager::LGMatch::OnNotifyMatch1V1Start,
       [this](const proto::NotifyMatch1V1Start& start) { OnFound(start); });
    On(ActionManager::LGMatch::OnNotifyMatch1V1Cancel,
       [](const proto::NotifyMatch1V1Cancel&) { UIController::Instance().HidePanel<LGFindMatchUI>(); });
    On(ActionManager::LGMatch::OnRefreshBattleData, [this] { Wait(); });  // after a reconnect the search goes on
}

void LGFindMatchUI::Wait() {
    foundSeq_.Kill();
    if (!mapPlace_) mapPlace_ = mapPanel->AnchoredPosition();
    myBoard->SetData(LG::Data().UpdateData().role());
    enemyBoard->SetUnknown(UIUtil::Local("cs_lg_find_match_ui_finding"));
    loadingPanel->SetActive(true);
    Extensions::SetAlpha(loadingPanel.Get(), 1);
    mapPanel->SetAnchoredPosition(*mapPlace_);
    mapPanel->GetNode()->SetActive(false);
    countRing->fill = 0;
    countText->text = "";
    cancelBtn->GetNode()->SetActive(!LG::HasBattleGuide());
}

void LGFindMatchUI::OnClickCancelBtn() {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("LGFindMatchUI", "OnClickCancelBtn");
    cancelBtn->GetNode()->SetActive(false);
    LG::Network().SendMatch1V1Cancel(nullptr);  // the push closes the screen
}

void LGFindMatchUI::OnFound(const proto::NotifyMatch1V1Start& start) {
    enemyBoard->SetData(start.opponent());
    cancelBtn->GetNode()->SetActive(false);

    const HoleTexts hole(start.courseid());
    if (!hole.map) {
        GolfDebug::LogError(
            "LGFightUI , SetTeeData , confPvpCourseMap == null , LG.Match.notifyMatch1V1Start.CourseId = ",
            start.courseid());
        return Leave();
    }
    hole.Show(mapImage, mapNameText, holeText, parText);
    if (!hole.course) {
        GolfDebug::LogError("LGFightUI , SetTeeData , confPvpCourse == null , confPvpCourseMap.CourseId = ",
                            hole.map->CourseId);
        return Leave();
    }
    PlayFoundAnim();
}

void LGFindMatchUI::PlayFoundAnim() {
    RectTransform *const icon = enemyBoard->iconPanel.Get(), *const cups = enemyBoard->cupPanel.Get(),
                         *const flag = RectTransform::Of(enemyBoard->nationalIcon->GetNode());
    icon->SetAnchoredPosition({icon->AnchoredPosition().x, kIconAbove});
    mapPanel->SetAnchoredPosition(*mapPlace_ + Vec2{kMapAside, 0});
    mapPanel->GetNode()->SetActive(true);
    const Vec3 cup = cups->LocalPosition();
    cups->SetLocalPosition({cup.x, kCupAbove, cup.z});
    flag->SetScale({1, 0, 1});

    foundSeq_.Kill();
    foundSeq_ = Tweens::NewSequence(this);
    foundSeq_.Append(Motion::AnchoredY(icon, 0, kSlide))
        .Join(Motion::Alpha(Group::Of(loadingPanel.Get()), 0, kSlide))
        .Join(Motion::AnchoredX(mapPanel, mapPlace_->x, kSlide))
        .Call([this] {
            loadingPanel->SetActive(false);
            AudioManager::Instance().PlaySound(SoundId::LG_MATCH_FOUND);
        })
        .Append(Motion::LocalY(cups, kCupPlace, kDrop).SetEase(Ease::OutBack))
        .Append(Motion::ScaleY(flag, 1, kDrop).SetEase(Ease::OutBack))
        .Interval(kLook)
        .Call([this] { RequestGame(); });
    foundSeq_.Insert(0, Tweens::Make(this, kUntilTee, [] {}, [this](float t) { Count(t); }));
}

void LGFindMatchUI::Count(float part) {
    countRing->fill = part;
    countText->text = std::to_string(std::max(1, kCount - static_cast<int>(part * kCount)));
}

void LGFindMatchUI::RequestGame() {
    LG::Network().SendMatch1V1GameInfo(LG::HasBattleGuide(), {this, [this](proto::RetCode code, const auto& reply) {
                                                                  if (code != proto::SUCCESS || !reply->has_data())
                                                                      return Leave();
                                                                  EnterHole(reply, reply->mutable_data(), *this,
                                                                            vsImage);
                                                              }});
}
