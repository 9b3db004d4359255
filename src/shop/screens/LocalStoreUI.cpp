/*
 * Provides the windows with which the game can play the part of a store and a video service
 * itself. RegisterLocalServiceWindows fills the hooks, and each hook makes a window from its
 * template and hands it the caller's callback. The store and video windows take their callback out
 * of its member before they use it, so it runs once even if several events try to close the
 * window. The inspector has no result: it polls the state and sets the outcome of later videos.
 */
#include "shop/screens/LocalStoreUI.h"

#include "engine/canvas/Canvas.h"
#include "engine/template/Templates.h"
#include "services/LocalServiceBehavior.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

namespace {
constexpr int kPosterCount = 4;
constexpr float kVideoSeconds = 5, kSlideSeconds = 0.25f;

// The template's name is the name of the window's type. The result is null if no node could be
// made or the node lacks the component, and the hooks check for that.
template <class Window>
Window* MakeWindow() {
    Node* const node = Templates::Make(std::string(TypeName<Window>()), Canvas::Main().Content()->GetNode());
    return node ? node->Get<Window>() : nullptr;
}
}  // namespace

// ── the store ──

void LocalStoreUI::AskToBuy(const StoreOffer& offer, std::function<void(bool buys)> onAnswer) {
    onAnswer_ = std::move(onAnswer);
    icon->sprite = IconUtil::GetShopDiamondIcon(offer.icon);
    nameText->text = offer.name;
    priceText->text = offer.price;
    buyBtn->onClick.Attach([this] { UIUtil::PlayClick(), CloseWithAnswer(true); });
    cancelBtn->onClick.Attach([this] { UIUtil::PlayClick(), CloseWithAnswer(false); });
    // The sheet starts one full height below its place, at -Height(), and slides up to 0.
    // CloseWithAnswer plays the same way backwards.
    PlayAnimationSteps(slide_, this,
                       {{sheet, AnimatedProperty::Y, -sheet->Height(), 0, 0, kSlideSeconds, Ease::OutCubic}});
}

void LocalStoreUI::CloseWithAnswer(bool buys) {
    if (!onAnswer_) return;
    PlayAnimationSteps(slide_, this,
                       {{sheet, AnimatedProperty::Y, 0, -sheet->Height(), 0, kSlideSeconds, Ease::InCubic}});
    // The exchange empties onAnswer_, so a second click while the sheet slides out returns at the
    // check above. The caller hears the answer only when the slide has ended.
    slide_.OnComplete([this, buys, answer = std::exchange(onAnswer_, nullptr)] {
        GetNode()->Destroy();
        answer(buys);
    });
}

// ── videos ──

void LocalVideoUI::Play(std::function<void(bool watched)> onEnd) {
    // The count is static, so it goes on from one window to the next: the posters come as 1, 2, 3,
    // 4, 1 and so on. Picture and text share the number.
    static int shownCount = 0;
    const std::string number = std::to_string(shownCount++ % kPosterCount + 1);
    onEnd_ = std::move(onEnd);
    poster->sprite = IconUtil::GetIcon("Icons/poster/", number);
    line->text = UIUtil::Local("cs_video_" + number);
    closeBtn->onClick.Attach([this] { UIUtil::PlayClick(), EndVideo(false); });
    countdown_ = Tweens::To(
        this, [this] { return ring->fill.Get(); }, [this](float remainingFraction) { ring->fill = remainingFraction; },
        0.0f, kVideoSeconds);
    countdown_.OnComplete([this] { EndVideo(true); });
}

// Both the close button and the end of the countdown lead here. The first one takes the callback,
// and the other then finds it empty.
void LocalVideoUI::EndVideo(bool watched) {
    if (!onEnd_) return;
    const auto end = std::exchange(onEnd_, nullptr);
    GetNode()->Destroy();
    end(watched);
}

// ── the state of the videos ──

void LocalInspectorUI::ShowVideoState(std::function<VideoState()> getState) {
    getState_ = std::move(getState);
    for (int i = 0; i < answers.Count(); ++i) {
        // Button 0 clears the forced outcome. The others are shifted by one, so button 1 sets the
        // VideoOutcome with value 0.
        answers[i]->onClick.Attach([i] {
            TheLocalServiceBehavior().videoOutcome =
                i == 0 ? std::nullopt : std::optional(static_cast<VideoOutcome>(i - 1));
        });
    }
    closeBtn->onClick.Attach([this] { GetNode()->Destroy(); });
}

// The state is read anew in each frame, so changes show up without any notification.
void LocalInspectorUI::OnFrame() {
    const VideoState state = getState_ ? getState_() : VideoState();
    const auto yesOrNo = [](bool value) { return value ? "yes" : "no"; };
    std::string text = Utility::SafeFormat("started: {0}\nloading: {1}\nready: {2}\n", yesOrNo(state.started),
                                           yesOrNo(state.loading), yesOrNo(state.ready));
    for (const std::string& event : state.events) text += "\n" + event;
    stateText->text = text;
    const auto answer = TheLocalServiceBehavior().videoOutcome;
    answerText->text = "next video: " + (answer ? std::string(EnumName(*answer)) : "the player decides");
}

void RegisterLocalServiceWindows() {
    TheLocalServiceWindows().AskToBuy = [](const StoreOffer& offer, std::function<void(bool)> answer) {
        if (auto* const window = MakeWindow<LocalStoreUI>()) return window->AskToBuy(offer, std::move(answer));
        // Without a window nobody could answer, so the caller is told "no" at once and doesn't
        // wait forever.
        answer(false);
    };
    TheLocalServiceWindows().ShowPoster = [](std::function<void(bool)> end) {
        if (auto* const window = MakeWindow<LocalVideoUI>()) return window->Play(std::move(end));
        end(false);
    };
    TheLocalServiceWindows().ShowInspector = [](std::function<VideoState()> getState) {
        if (auto* const window = MakeWindow<LocalInspectorUI>()) window->ShowVideoState(std::move(getState));
    };
}
