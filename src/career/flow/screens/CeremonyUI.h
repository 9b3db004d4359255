// The machine of all ceremonies: a black cover, a crowd, music, and timelines that run one after another without a
// button. A ceremony adds its timelines and their order:
//     class HOFUI final : public CeremonyUI<VOHOFData> {
//         std::vector<Timeline> Steps() override { return {Step(&HOFUI::PlayEnterAnim), Step(&HOFUI::PlayOverAnim)}; }
//         void PlayEnterAnim(const Sequence& seq) { seq.Append(Lighten(1.2f)).Interval(0.1f); }
//     };
// After the last one the screen closes by itself, and the walk goes on.
#pragma once

#include "career/flow/screens/QuickPlayPanel.h"
#include "core/AudioManager.h"
#include "engine/canvas/ClipPlayer.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

// ── what timelines are made of, beside Motion.h ──
void ShowAt(Node* node, float alpha);      // seen, with all below it as pale as that
Tween FadeIn(Node* node, float seconds);   // shows it only when it was shown before
Tween FadeOut(Node* node, float seconds);  // and hides it in the end

template <class Data>
class CeremonyUI : public APanelController<Data>, public ICheckNextPop {
public:
    Field<Node> darkImage{this, "darkImage"};
    Field<ClipPlayer> cheeringSkeleton{this, "cheeringSkeleton"};
    Field<QuickPlayPanel> quickPlayPanel{this, "quickPlayPanel"};
    Value<std::string> crowd{this, "crowd", "hei"};  // which one: clips Crowd/std_hei and Crowd/show_hei
    Value<float> animSpeedNormal{this, "animSpeedNormal", 1}, animSpeedFast{this, "animSpeedFast", 2};

    void OnPropertiesSet() override {
        isRunning_ = true;
        ShowAt(darkImage, 1);  // it hides how the last showing ended
        AudioManager::Instance().PlayBgm(MusicId::ANNUAL_REWARD, true);
        ClearAllAnim();
        ProcessData();
        SetData();
    }
    // A thumb that is still down from the last ceremony counts for nothing here.
    void AfterActive() override {
        quickPlayPanel->OnQuickPlay = [this](bool isQuick) { OnQuickPlay(isQuick); };
        quickPlayPanel->StopQuickPlay();
        quickPlayPanel->PlayShowTip();
        step_ = 0;
        GotoNextStep();
    }
    // Whoever closes it. Screens that were closed long ago are closed again and again.
    void WhileHiding() override {
        if (!std::exchange(isRunning_, false)) return;
        quickPlayPanel->StopQuickPlay();
        ClearAllAnim();
        AudioManager::Instance().StopSound(SoundId::CHEER);
        AudioManager::Instance().ResumeLastBgm();
    }

protected:
    using Timeline = std::function<void(const Sequence&)>;
    template <class Show>
    Timeline Step(void (Show::*play)(const Sequence&)) {
        return [this, play](const Sequence& seq) { (static_cast<Show*>(this)->*play)(seq); };
    }

    // ── what a ceremony fills in; the last two add to what stands here ──
    virtual std::vector<Timeline> Steps() = 0;  // in their order; each is built when it begins
    virtual void ProcessData() {}               // lists from the view data
    virtual void SetData() {}                   // texts that stay
    virtual void ClearAllAnim() {
        sequence_.Kill();
        cheeringSkeleton->Play("Crowd/std_" + crowd.Get(), true);
    }
    virtual void OnQuickPlay(bool isQuick) {
        animSpeed = isQuick ? animSpeedFast : animSpeedNormal;
        sequence_.SetSpeed(animSpeed);
    }

    // ── for timelines ──
    float animSpeed = 1;                                                  // for what runs beside the timeline
    Tween Lighten(float seconds) { return FadeOut(darkImage, seconds); }  // the first step begins in the dark
    Tween Darken(float seconds) { return FadeIn(darkImage, seconds); }    // after ShowAt(darkImage, 0)
    void Cheer() {
        cheeringSkeleton->Play("Crowd/show_" + crowd.Get());
        cheeringSkeleton->Queue("Crowd/std_" + crowd.Get(), true);
        AudioManager::Instance().PlaySound(SoundId::CHEER);
    }

private:
    void GotoNextStep() {
        const std::vector<Timeline> steps = Steps();
        sequence_.Kill();
        sequence_ = Tweens::NewSequence(this);
        // A step that cannot be built would leave the player before a still picture.
        if (!Border(this->ScreenId, [&] { steps.at(step_)(sequence_); })) return End();
        if (++step_ < steps.size()) {
            sequence_.Call([this] { GotoNextStep(); });
        } else {
            sequence_.Interval(0.3f).Call([this] { End(); });
        }
        sequence_.SetSpeed(animSpeed);
    }
    void End() {
        darkImage->SetActive(false);
        UIUtil::PlayClick();
        UIController::Instance().HidePanel(this->ScreenId);
        CheckNextPop();  // last of all: it may open this very screen again
    }

    Sequence sequence_;  // of the present step
    std::size_t step_ = 0;
    bool isRunning_ = false;
};
