/*
 * Plays the opening of a reward window on one shared sequence. Setup fills the cells and hides the
 * window, then the animation starts a frame after activation. The window fades in, the bag opens,
 * the icons fly from one point to their cells, and the rest of each cell fades in behind them. The
 * button that closes the window comes last.
 */
#include "career/progression/screens/BallBagOpenUI.h"

#include "core/AudioManager.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/Extensions.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

void BallBagOpenUI::OnPropertiesSet() {
    AudioManager::Instance().PlaySound(SoundId::TIPS_POPUP);
    RewardUtil::SetItemDataListToFixRewardItemList(Properties().itemDatas, rewardItemList, false);
    closeBtn->GetNode()->SetActive(false);
    // Keeps the window invisible in the frame between activation and the start of the fade-in.
    Extensions::SetAlpha(GetNode(), 0);
}

void BallBagOpenUI::AddListeners() {
    On(closeBtn, [this] {
        UIUtil::PlayClick();
        // Copied before the window closes, so the call below doesn't depend on the window's
        // properties after that.
        const auto callback = Properties().closeCallback;
        UIController::Instance().CloseWindow<BallBagOpenUI>();
        if (callback) callback();
    });
}

void BallBagOpenUI::AfterActive() { StartCoroutine(OpenInNextFrame()); }

Coroutine BallBagOpenUI::OpenInNextFrame() {
    co_await Wait::NextFrame();
    PlayOpenAnim();
}

void BallBagOpenUI::PlayOpenAnim() {
    constexpr float kFadeInSeconds = 0.2f, kBagOpensAt = kFadeInSeconds + 0.3f, kFlightSeconds = 0.8f,
                    kCellFadeInSeconds = 0.3f;
    // The bag opens at 0.2 + 0.3 = 0.5 s, the icons land at 1.3 s, the cells are fully shown at
    // 1.6 s, and kEnd is 2.1 s.
    constexpr float kEnd = kBagOpensAt + kFlightSeconds + kCellFadeInSeconds + 0.5f;
    using enum AnimatedProperty;
    std::vector<AnimationStep> steps = {{RectTransform::Of(GetNode()), Alpha, 0, 1, 0, kFadeInSeconds},
                                        {closeTipText, Scale, 0, 1, kEnd, 0.3f, Ease::OutBack}};
    for (const auto& cell : rewardItemList) {
        for (const Graphic* graphic : {static_cast<Graphic*>(cell->bg), static_cast<Graphic*>(cell->countText),
                                       static_cast<Graphic*>(cell->nameText)})
            steps.push_back({graphic->Rect(), GraphicAlpha, 0, 1, kBagOpensAt + kFlightSeconds, kCellFadeInSeconds});
    }
    PlayAnimationSteps(openSeq_, this, steps);

    for (const auto& cell : rewardItemList) {
        RectTransform* const icon = cell->icon->Rect();
        cell->icon->SetAlpha(0);
        // The start point is converted for each icon because every cell has its own local space.
        // The target, iconPosition_, was read from the first cell only, so the icons must sit
        // alike in all cells.
        icon->SetLocalPosition(Utility::ConvertLocalPosition(flyStartPoint, {}, icon->ParentRect()));
        openSeq_.Insert(
            kBagOpensAt,
            AnimationExtensions::DOBezier2LocalMove(icon, iconPosition_, kFlightSeconds).SetEase(Ease::OutBack));
    }
    // Until the bag opens, the icons already wait at the start point, so they stay transparent.
    openSeq_.InsertCallback(kBagOpensAt, [this] {
        for (const auto& cell : rewardItemList) cell->icon->SetAlpha(1);
    });
    openSeq_.InsertCallback(kEnd, [this] { closeBtn->GetNode()->SetActive(true); });

    bagSkeletonGraphic->Play("BallBagOpenUI/std", true);
    openSeq_.InsertCallback(kFadeInSeconds, [this] {
        bagSkeletonGraphic->Play("BallBagOpenUI/std_to_kai");
        bagSkeletonGraphic->Queue("BallBagOpenUI/kai_std", true);
    });
}
