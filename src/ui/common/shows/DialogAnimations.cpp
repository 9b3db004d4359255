#include "ui/common/shows/DialogAnimations.h"

#include "core/i18nManager.h"
#include "ui/common/Typewriter.h"

using enum AnimatedProperty;

void DialogAnim::Play(const std::string& text, float offset, std::vector<AnimationStep> more,
                      std::function<void()> finished) {
    more.insert(more.end(), {
                                {bg, Y, bgPosY - 100, bgPosY, offset, 0.5f, Ease::OutBack},
                                {bg, Tint, 0, 1, offset, 0.5f},
                                {women, X, womenPosX - 50, womenPosX, offset, 0.5f},
                                {women, Tint, 0, 1, offset, 0.5f},
                                {enterBtn, Y, enterBtnPosY - 50, enterBtnPosY, offset + 0.3f, 0.5f},
                                {enterBtn, Alpha, 0, 1, offset + 0.3f, 0.5f},
                            });
    PlayAnimationSteps(showSeq_, this, more);
    desc->text = "";
    constexpr float kSecondsPerCharacter = 0.03f;
    const int count = AnimationExtensions::GetTypewriterCharacterCount(text, desc->tags);
    showSeq_.Insert(offset + 0.2f,
                    AnimationExtensions::DOTypewriter(desc, text, kSecondsPerCharacter * static_cast<float>(count)));
    if (finished) showSeq_.OnComplete(std::move(finished));
}

void TeamInviteUIAnim::PlayShowAnim(std::function<void()> finishCallbak) {
    Play(i18nManager::i18n("cs_golf_select_university"), 0, {}, std::move(finishCallbak));
}

void LGNpcUIAnim::PlayShowAnim(std::function<void()> finishCallbak, const std::string& descStr) {
    Play(descStr, 0, {}, std::move(finishCallbak));
}

void WelcomeStarterUIAnim::PlayShowAnim(const std::string& descText, bool isNeedAnimDark) {
    constexpr float kDark = 0.8f, kDarkenSeconds = 0.3f;
    const float from = isNeedAnimDark ? 0 : kDark, seconds = isNeedAnimDark ? kDarkenSeconds : 0;
    Play(descText, seconds, {{RectTransform::Of(darkImage->GetNode()), Tint, from, kDark, 0, seconds}}, {});
}
