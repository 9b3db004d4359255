/*
 * Builds the shared entrance of the guide, the card and its button, and types the text into the
 * card. The subclasses only choose the text, the delay, extra steps and the callback, then call
 * DialogAnim::Play. All of it runs in showSeq_, so a new call replaces an entrance still in
 * progress.
 */
#include "ui/common/shows/DialogAnimations.h"

#include "core/i18nManager.h"
#include "ui/common/Typewriter.h"

using enum AnimatedProperty;

void DialogAnim::Play(const std::string& text, float startDelay, std::vector<AnimationStep> extraSteps,
                      std::function<void()> onFinished) {
    extraSteps.insert(extraSteps.end(), {
                                            {bg, Y, bgPosY - 100, bgPosY, startDelay, 0.5f, Ease::OutBack},
                                            {bg, GraphicAlpha, 0, 1, startDelay, 0.5f},
                                            {women, X, womenPosX - 50, womenPosX, startDelay, 0.5f},
                                            {women, GraphicAlpha, 0, 1, startDelay, 0.5f},
                                            {enterBtn, Y, enterBtnPosY - 50, enterBtnPosY, startDelay + 0.3f, 0.5f},
                                            {enterBtn, Alpha, 0, 1, startDelay + 0.3f, 0.5f},
                                        });
    PlayAnimationSteps(showSeq_, this, extraSteps);
    // Typing starts 0.2 s after `startDelay`; until then an earlier text would show.
    desc->text = "";
    constexpr float kSecondsPerCharacter = 0.03f;
    const int count = AnimationExtensions::GetTypewriterCharacterCount(text, desc->tags);
    // Must follow PlayAnimationSteps, which replaces showSeq_. 100 characters take 3 s, so typing
    // ends at 3.2 s without a delay, long after the button's entrance at 0.8 s.
    showSeq_.Insert(startDelay + 0.2f,
                    AnimationExtensions::DOTypewriter(desc, text, kSecondsPerCharacter * static_cast<float>(count)));
    if (onFinished) showSeq_.OnComplete(std::move(onFinished));
}

void TeamInviteUIAnim::PlayShowAnim(std::function<void()> finishCallbak) {
    Play(i18nManager::i18n("cs_golf_select_university"), 0, {}, std::move(finishCallbak));
}

void LGNpcUIAnim::PlayShowAnim(std::function<void()> finishCallbak, const std::string& descStr) {
    Play(descStr, 0, {}, std::move(finishCallbak));
}

void WelcomeStarterUIAnim::PlayShowAnim(const std::string& descText, bool isNeedAnimDark) {
    constexpr float kDarkAlpha = 0.8f, kDarkenSeconds = 0.3f;
    // With darkening, the image goes from 0 to 0.8 in 0.3 s and the card waits for it. Otherwise
    // both alphas are 0.8 and the time is 0, so the card starts immediately.
    const float startAlpha = isNeedAnimDark ? 0 : kDarkAlpha, seconds = isNeedAnimDark ? kDarkenSeconds : 0;
    Play(descText, seconds,
         {{RectTransform::Of(darkImage->GetNode()), GraphicAlpha, startAlpha, kDarkAlpha, 0, seconds}}, {});
}
