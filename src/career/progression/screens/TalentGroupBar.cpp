/*
 * Shows a talent group's progress as a row of lit balls and a bar that fills towards the next
 * star. SetData works out the stars and the fill, ShowStars lights the balls, and AnimateBarTo
 * moves the bar if animation is wanted and the fill has changed. What is on screen serves as the
 * old state: the balls already lit and the bar's present fill decide what gets animated.
 */
#include "career/progression/screens/TalentGroupBar.h"

#include <algorithm>
#include <cmath>

#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "engine/template/Theme.h"
#include "facade/Training.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void TalentGroupBar::SetData(const ConfTalentGroup& group, bool needAnim, const char* callerName) {
    constexpr int kMaxStars = 3;
    const int stars = GameLogic::TalentMgr().GetTalentGroupUnlockedStar(&group);
    ShowStars(stars, group.BgIndex, needAnim);

    float fill = 1;
    std::string points = "MAX";
    if (stars < kMaxStars) {
        fill = 0;
        points = "";
        const auto* const next = GameLogic::TalentMgr().GetConfTalentGroupLevelUpByTalentCode(group.Id, stars + 1);
        if (!next) {
            GolfDebug::LogError(callerName, " , nextConfTalentGroupLevelUp == null, confTalentGroup.Id = ", group.Id,
                                " , star = ", stars);
        } else if (next->ExpNeedUpgrade == 0) {
            GolfDebug::LogError(callerName,
                                " , nextLevelNeedExpUpgrade == 0, nextConfTalentGroupLevelUp.Id = ", next->Id);
        } else {
            // ExpNeedTotal counts from zero and ExpNeedUpgrade from the last star. With a total of
            // 30, a step of 20 and 16 points so far, this gives 16 + 20 - 30 = 6, shown as 6/20
            // with a fill of 0.3.
            const int gainedExp =
                FastLink::RoleData().GetTalentExp(group.Id) + next->ExpNeedUpgrade - next->ExpNeedTotal;
            fill = static_cast<float>(gainedExp) / static_cast<float>(next->ExpNeedUpgrade);
            points = Utility::SafeFormat("{0}/{1}", gainedExp, next->ExpNeedUpgrade);
        }
    }
    if (progressPointText) progressPointText->text = points;

    static constexpr const char* kColors[] = {"flag", "green", "sky"};
    // Clamping keeps the index within the three colours: 1 gives flag, 3 gives sky, and 5 gives
    // sky too.
    const Color color = ThemeColor(kColors[std::clamp(group.BgIndex, 1, 3) - 1]);
    // A running animation has to stop first, or it would go on changing the fill and colour set
    // below.
    barSeq_.Kill();
    if (needAnim && std::abs(progressFgImage->fill - fill) > 1e-4f) return AnimateBarTo(fill, color);
    progressFgImage->fill = fill;
    progressFgImage->color = color;
}

void TalentGroupBar::ShowStars(int count, int pictureIndex, bool needAnim) {
    for (const auto& ball : ballItemList) {
        auto* const light = ball->LightList[0]->GetOrThrow<Image>();
        // Read before SetLight changes it. The countdown lights the first balls: a count of 2
        // lights two and leaves the third dark.
        const bool wasLit = ball->isLight, isLit = count-- > 0;
        light->sprite = IconUtil::GetTalentBall(pictureIndex);
        ball->SetLight(isLit);
        // Clears what a pop cut short would leave behind, a ball too large or still glowing.
        Tweens::Kill(light);
        Tweens::Kill(light->Rect());
        light->glow = 0;
        light->Rect()->SetScale({1, 1, 1});
        if (!needAnim || !isLit || wasLit) continue;
        AudioManager::Instance().PlaySound(SoundId::WIN);
        constexpr float kGrowSeconds = 0.1f, kShrinkSeconds = 1.8f;
        Tweens::NewSequence(this)
            .Append(Motion::Scale(light->Rect(), 1.8f, kGrowSeconds))
            .Join(Motion::Glow(light, 1, kGrowSeconds))
            .Append(Motion::Scale(light->Rect(), 1, kShrinkSeconds))
            .Join(Motion::Glow(light, 0, kShrinkSeconds));
    }
}

void TalentGroupBar::AnimateBarTo(float fill, Color color) {
    barSeq_ = Tweens::NewSequence(this);
    barSeq_.Append(Motion::Tint(progressFgImage, ThemeColor("gold"), 0.2f));
    if (fill > progressFgImage->fill) {
        barSeq_.Append(Motion::Fill(progressFgImage, fill, 0.6f));
    } else {  // a star was reached
        // Going from 0.8 to 0.2, the bar fills up to 1, drops to 0 and climbs to 0.2.
        barSeq_.Append(Motion::Fill(progressFgImage, 1, 0.3f)).AppendCallback([this] { progressFgImage->fill = 0; });
        if (fill > 0) barSeq_.Append(Motion::Fill(progressFgImage, fill, 0.3f));
    }
    barSeq_.Append(Motion::Tint(progressFgImage, color, 0.2f));
}
