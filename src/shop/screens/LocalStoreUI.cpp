#include "shop/screens/LocalStoreUI.h"

#include "engine/canvas/Canvas.h"
#include "engine/template/Templates.h"
#include "services/LocalServiceBehavior.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

namespace {
constexpr int kPosterCount = 4;
constexpr float kVideoSeconds = 5, kSlide = 0.25f;

template <class Face>
Face* Make() {
    Node* const node = Templates::Make(std::string(TypeName<Face>()), Canvas::Main().Content()->GetNode());
    return node ? node->Get<Face>() : nullptr;
}
}  // namespace

// ── the store ──

void LocalStoreUI::Ask(const StoreOffer& offer, std::function<void(bool buys)> answer) {
    answer_ = std::move(answer);
    icon->sprite = IconUtil::GetShopDiamondIcon(offer.icon);
    nameText->text = offer.name;
    priceText->text = offer.price;
    buyBtn->onClick.Attach([this] { UIUtil::PlayClick(), Answer(true); });
    cancelBtn->onClick.Attach([this] { UIUtil::PlayClick(), Answer(false); });
    PlayAnimationSteps(slide_, this, {{sheet, AnimatedProperty::Y, -sheet->Height(), 0, 0, kSlide, Ease::OutCubic}});
}

void LocalStoreUI::Answer(bool buys) {
    if (!answer_) return;
    PlayAnimationSteps(slide_, this, {{sheet, AnimatedProperty::Y, 0, -sheet->Height(), 0, kSlide, Ease::InCubic}});
    slide_.OnComplete([this, buys, answer = std::exchange(answer_, nullptr)] {
        GetNode()->Destroy();
        answer(buys);
    });
}

// ── videos ──

void LocalVideoUI::Play(std::function<void(bool watched)> end) {
    static int shown = 0;
    const std::string number = std::to_string(shown++ % kPosterCount + 1);
    end_ = std::move(end);
    poster->sprite = IconUtil::GetIcon("Icons/poster/", number);
    line->text = UIUtil::Local("cs_video_" + number);
    closeBtn->onClick.Attach([this] { UIUtil::PlayClick(), End(false); });
    time_ = Tweens::To(
        this, [this] { return ring->fill.Get(); }, [this](float left) { ring->fill = left; }, 0.0f, kVideoSeconds);
    time_.OnComplete([this] { End(true); });
}

void LocalVideoUI::End(bool watched) {
    if (!end_) return;
    const auto end = std::exchange(end_, nullptr);
    GetNode()->Destroy();
    end(watched);
}

// ── the state of the videos ──

void LocalInspectorUI::ShowVideoState(std::function<VideoState()> getState) {
    ask_ = std::move(getState);
    for (int i = 0; i < answers.Count(); ++i) {
        answers[i]->onClick.Attach([i] {
            TheLocalServiceBehavior().video = i == 0 ? std::nullopt : std::optional(static_cast<VideoOutcome>(i - 1));
        });
    }
    closeBtn->onClick.Attach([this] { GetNode()->Destroy(); });
}

void LocalInspectorUI::OnFrame() {
    const VideoState state = ask_ ? ask_() : VideoState();
    const auto yes = [](bool is) { return is ? "yes" : "no"; };
    std::string text = Utility::SafeFormat("started: {0}\nloading: {1}\nready: {2}\n", yes(state.started),
                                           yes(state.loading), yes(state.ready));
    for (const std::string& event : state.events) text += "\n" + event;
    stateText->text = text;
    const auto answer = TheLocalServiceBehavior().video;
    answerText->text = "next video: " + (answer ? std::string(EnumName(*answer)) : "the player decides");
}

void RegisterLocalServiceWindows() {
    TheLocalServiceWindows().AskToBuy = [](const StoreOffer& offer, std::function<void(bool)> answer) {
        if (auto* const face = Make<LocalStoreUI>()) return face->Ask(offer, std::move(answer));
        answer(false);
    };
    TheLocalServiceWindows().ShowPoster = [](std::function<void(bool)> end) {
        if (auto* const face = Make<LocalVideoUI>()) return face->Play(std::move(end));
        end(false);
    };
    TheLocalServiceWindows().ShowInspector = [](std::function<VideoState()> ask) {
        if (auto* const face = Make<LocalInspectorUI>()) face->ShowVideoState(std::move(ask));
    };
}
