/*
 * Lets the player look through the kinds of ball and pick the one to play with. selectBallEnum_ is
 * the kind being looked at, while the ball in use is held by the ball manager, and the two may
 * differ. A click on a row raises an event, on which the page stores the kind, redraws everything
 * through Refresh and animates the details. The ball in use changes only with the use button,
 * after which Refresh reads the manager again.
 */
#include "career/progression/screens/ChangeBallUI.h"

#include "core/ActionManager.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "engine/canvas/Motion.h"
#include "facade/Belongings.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

namespace {
// A row with 10 balls shows the heap, one with 9 the small picture.
constexpr int kMinBallsForHeap = 10;
GameLogic::IBallManager& Balls() { return GameLogic::Ball(); }
SpritePtr PictureOf(ConfGolfBallEnum ball) { return IconUtil::GetBallIcon(ball, ""); }
// A negative Durability marks a ball that never wears out. Such balls get the plain look and can
// be used without a count.
bool WearsOut(const ConfGolfBall& ball) { return ball.Durability >= 0; }
}  // namespace

// A kind without a config row still gets a cell, with the plain look and an empty name.
void ChangeBallItem::SetData(ConfGolfBallEnum ball, ConfGolfBallEnum selectedBall) {
    confGolfBallEnum_ = ball;
    const ConfGolfBall* const row = Balls().GetBallConfig(ball);
    const bool isSpecial = row && WearsOut(*row);
    const int count = Balls().GetBallCount(ball);
    bgImageDefault->SetActive(!isSpecial);
    bgImageSpecial->SetActive(isSpecial);
    ballImage->sprite = PictureOf(ball);
    for (Text* name : {defaultNameText.Get(), specialNameText.Get()}) name->text = row ? row->Name.Text() : "";
    numPanel->SetActive(isSpecial);
    manyBallImage->SetActive(count >= kMinBallsForHeap);
    fewBallImage->SetActive(count < kMinBallsForHeap);
    numText->text = Utility::SafeFormat("{0:N0}", count);
    useImage->SetActive(ball == Balls().GetUsingBallId());
    selectImage->SetActive(ball == selectedBall);
}

// The row doesn't know the page and only reports its kind by event. It reads the kind at the
// click, so a reused row reports the one it shows now.
void ChangeBallItem::OnEnable() {
    listeners_.Add(changeBallItem->onClick, [this] {
        UIUtil::PlayClick();
        ActionManager::ChangeBallUI::selectBall.Raise(confGolfBallEnum_);
    });
}

// ── the page ──

void ChangeBallUI::OnPropertiesSet() {
    // Ends animations left from an earlier opening, so they don't run on over the fresh content.
    selectBallSeq_.Kill(true);
    useBallSeq_.Kill(true);
    selectBallEnum_ = Balls().GetUsingBallId();
    Refresh();
}

void ChangeBallUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<ChangeBallUI>);
    On(useButton, [this] { OnClickUseButton(); });
    On(ActionManager::ChangeBallUI::selectBall, [this](ConfGolfBallEnum ball) {
        selectBallEnum_ = ball;
        // Must come before the animation, which looks at the panels and tiles that ShowBall has
        // switched on or off.
        Refresh();
        PlaySelectAnim();
    });
}

void ChangeBallUI::Refresh() {
    currentBallImage->sprite = PictureOf(Balls().GetUsingBallId());
    // Without a config the details keep their previous content, but the rows below are still
    // redrawn.
    if (const ConfGolfBall* const ball = Balls().GetBallConfig(selectBallEnum_)) ShowBall(*ball);
    const auto kinds = EnumList<ConfGolfBallEnum>();
    // The function holds its own copy of the kinds, so it doesn't depend on this call's local list
    // when a row is bound later. It reads selectBallEnum_ through the page, so a row bound later
    // marks the current selection.
    changeBallOSA->Show(static_cast<int>(kinds.size()), [this, kinds](ListRow& row) {
        const auto kind = static_cast<ConfGolfBallEnum>(kinds[row.index].value);
        row.root->GetOrThrow<ChangeBallItem>()->SetData(kind, selectBallEnum_);
    });
}

void ChangeBallUI::ShowBall(const ConfGolfBall& ball) {
    ballImage->sprite = PictureOf(selectBallEnum_);
    ballNameText->text = ball.Name;
    ballDescText->text = ball.Desc;

    const bool wearsOut = WearsOut(ball);
    const int ownedCount = Balls().GetBallCount(selectBallEnum_);
    // With none owned, it shows the durability of a new ball, so the bar is full.
    const int remainingDurability = ownedCount > 0 ? Balls().GetBallNowDurability(selectBallEnum_) : ball.Durability;
    durableInfiniteImage->SetActive(!wearsOut);
    durableNumText->GetNode()->SetActive(wearsOut);
    durableNumText->text = std::to_string(remainingDurability);
    // Both numbers become floats because integer division would drop the fraction: 5 of 20 gives
    // 0.25, not 0. A ball that doesn't wear out gets a full bar.
    durableProgressFg->fill =
        wearsOut ? static_cast<float>(remainingDurability) / static_cast<float>(ball.Durability) : 1;

    specialInfoPanel->SetActive(wearsOut);
    defaultInfoPanel->SetActive(!wearsOut);
    // The order has to match that of the texts in numTextList, which are filled by index.
    const int values[] = {ball.WindResist, ball.Strength, ball.Accuracy, ball.Spin};
    for (int i = 0; i < std::min(numTextList.Count(), static_cast<int>(std::size(values))); ++i) {
        numTextList[i]->text = std::to_string(values[i]);
        // Hides the whole entry, two levels above its number, when the ball has no such bonus.
        numTextList[i]->GetNode()->Parent()->Parent()->SetActive(values[i] >= 1);
    }
}

void ChangeBallUI::PlaySelectAnim() {
    std::vector<AnimationStep> steps;
    const auto addRiseSteps = [&steps](RectTransform* panel, float start, float seconds) {
        steps.push_back({panel, AnimatedProperty::Y, -60, 0, start, seconds});
        steps.push_back({panel, AnimatedProperty::Alpha, 0, 1, start, seconds});
    };
    constexpr float kPictureSeconds = 0.2f, kNumberSeconds = 0.1f;
    addRiseSteps(ballImage->Rect()->ParentRect(), 0, kPictureSeconds);
    if (specialInfoPanel->IsActiveSelf()) {
        // The numbers rise one after another once the picture is in place. With three of them,
        // they start at 0.2, 0.3 and 0.4 s, and the last ends at 0.5 s.
        float start = kPictureSeconds;
        for (const auto& number : numTextList) {
            RectTransform* const tile = number->Rect()->ParentRect();
            // ShowBall switches the node above this tile, so the tile's own flag wouldn't tell
            // that it is hidden. A skipped tile takes no time, which leaves no gap between the
            // others.
            if (!tile->GetNode()->IsActive()) continue;
            addRiseSteps(tile, start, kNumberSeconds);
            start += kNumberSeconds;
        }
    } else {
        addRiseSteps(defaultInfoAnimRoot, kPictureSeconds, kPictureSeconds);
    }
    // The old run ends before the new one starts, so two sequences never move the same panels. The
    // steps have fixed start and end values, so quick clicks don't shift the panels.
    selectBallSeq_.Kill(true);
    PlayAnimationSteps(selectBallSeq_, this, steps);
}

void ChangeBallUI::OnClickUseButton() {
    UIUtil::PlayClick();
    const ConfGolfBall* const ball = Balls().GetBallConfig(selectBallEnum_);
    // Only balls that wear out have to be owned.
    if (ball && WearsOut(*ball) && Balls().GetBallCount(selectBallEnum_) < 1) {
        return UIUtil::ShowTip(UIUtil::Local("cs_change_ball_no_enough"));
    }
    // Choosing the ball already in use changes nothing, yet the player still gets the tip and the
    // bounce.
    if (selectBallEnum_ != Balls().GetUsingBallId()) Balls().ChangeBall(selectBallEnum_);
    UIUtil::ShowTip(UIUtil::Local("cs_change_ball_success"));
    Refresh();
    // Ends a bounce still running from the last click before the next one scales the same picture
    // to 1.2 and back to 1.
    useBallSeq_.Kill(true);
    useBallSeq_ = Tweens::NewSequence(this);
    useBallSeq_.Append(Motion::Scale(currentBallImage->Rect(), 1.2f, 0.1f))
        .Append(Motion::Scale(currentBallImage->Rect(), 1, 0.2f));
}
