// Base of the ceremony screens: a black cover, a crowd, music, and timelines that play one after another without
// waiting for a button. A ceremony lists its timelines in their order:
//     class HOFUI final : public CeremonyUI<VOHOFData> {
//         std::vector<Timeline> Steps() override { return {Step(&HOFUI::PlayEnterAnim), Step(&HOFUI::PlayOverAnim)}; }
//         void PlayEnterAnim(const Sequence& seq) { seq.Append(FadeFromBlack(1.2f)).AppendInterval(0.1f); }
//     };
// After the last one, the screen closes itself and shows the next result page (RoundController.h).
#pragma once

#include "career/flow/screens/QuickPlayPanel.h"
#include "core/AudioManager.h"
#include "engine/canvas/ClipPlayer.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

// ── parts of timelines, besides those in Motion.h ──
void ShowWithAlpha(Node* node, float alpha);  // activates the node; the alpha also applies to its children
Tween FadeIn(Node* node, float seconds);      // the node must be active: call ShowWithAlpha(node, 0) first
Tween FadeOut(Node* node, float seconds);     // deactivates the node at the end

template <class Data>
class CeremonyUI : public APanelController<Data>, public ICheckNextPop {
public:
    Field<Node> darkImage{this, "darkImage"};
    Field<ClipPlayer> cheeringSkeleton{this, "cheeringSkeleton"};
    Field<QuickPlayPanel> quickPlayPanel{this, "quickPlayPanel"};
    Value<std::string> crowd{this, "crowd", "hei"};  // completes the names of the clips, such as Crowd/std_hei
    Value<float> animSpeedNormal{this, "animSpeedNormal", 1}, animSpeedFast{this, "animSpeedFast", 2};

    void OnPropertiesSet() override {
        isRunning_ = true;
        ShowWithAlpha(darkImage, 1);  // hides what the last ceremony has left on the screen
        AudioManager::Instance().PlayBgm(MusicId::ANNUAL_REWARD, true);
        ClearAllAnim();
        ProcessData();
        SetData();
    }
    // A finger that is still down from the last ceremony does not speed up this one.
    void AfterActive() override {
        quickPlayPanel->OnQuickPlay = [this](bool isQuick) { OnQuickPlay(isQuick); };
        quickPlayPanel->StopQuickPlay();
        quickPlayPanel->PlayShowTip();
        nextStep_ = 0;
        GotoNextStep();
    }
    // Also called for a closed screen, since CloseAll hides every screen. Only the first call may change the music.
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
    Timeline Step(void (Show::*buildStep)(const Sequence&)) {
        return [this, buildStep](const Sequence& seq) { (static_cast<Show*>(this)->*buildStep)(seq); };
    }

    // ── what a ceremony overrides; overrides of the last two call the base, too ──
    virtual std::vector<Timeline> Steps() = 0;  // in playing order; each timeline is built when it begins
    virtual void ProcessData() {}               // prepares lists from the view data
    virtual void SetData() {}                   // fills in texts that don't change
    virtual void ClearAllAnim() {
        sequence_.Kill();
        cheeringSkeleton->Play("Crowd/std_" + crowd.Get(), true);
    }
    virtual void OnQuickPlay(bool isQuick) {
        animSpeed = isQuick ? animSpeedFast : animSpeedNormal;
        sequence_.SetSpeed(animSpeed);
    }

    // ── for timelines ──
    float animSpeed = 1;  // the timeline follows it; a ceremony must pass it on to its other animations
    Tween FadeFromBlack(float seconds) { return FadeOut(darkImage, seconds); }  // the screen is black at first
    Tween FadeToBlack(float seconds) { return FadeIn(darkImage, seconds); }  // call ShowWithAlpha(darkImage, 0) before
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
        // A step that cannot be built ends the ceremony. Otherwise the player would be stuck.
        if (!RunAndLogErrors(this->ScreenId, [&] { steps.at(nextStep_)(sequence_); })) return CloseAndShowNextPage();
        if (++nextStep_ < steps.size()) {
            sequence_.AppendCallback([this] { GotoNextStep(); });
        } else {
            sequence_.AppendInterval(0.3f).AppendCallback([this] { CloseAndShowNextPage(); });
        }
        sequence_.SetSpeed(animSpeed);
    }
    void CloseAndShowNextPage() {
        darkImage->SetActive(false);
        UIUtil::PlayClick();
        UIController::Instance().HidePanel(this->ScreenId);
        CheckNextPop();  // last, as it may open this very screen again
    }

    Sequence sequence_;  // timeline of the current step
    std::size_t nextStep_ = 0;
    bool isRunning_ = false;
};
