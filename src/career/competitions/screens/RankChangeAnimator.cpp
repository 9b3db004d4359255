#include "career/competitions/screens/RankChangeAnimator.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "services/BuglyLogManager.h"
#include "ui/common/RectTransformExtensions.h"

namespace {
constexpr float kHighlightSeconds = 0.5f;
constexpr float kSwapPauseSeconds = 0.01f;         // seconds at the end of each swap
constexpr float kSwapDistance = 72;                // units that a row slides in a swap
constexpr float kPositionWithoutScrolling = -999;  // the position of a list that does not scroll
}  // namespace

void RankChangeAnimator::SetInputEnabled(bool on) {
    UnfoldingList& rows = list_.Rows();
    if (Group* const tabs = list_.Tabs()) tabs->takesTouches = on;
    if (rows.animCanvasGroup) rows.animCanvasGroup->takesTouches = on;
    rows.draggable = on;
    rows.SetBusy(!on);
}

bool RankChangeAnimator::IsInputEnabled() {
    const Group* const tabs = list_.Tabs();
    return (!tabs || tabs->takesTouches) && list_.Rows().draggable && !list_.Rows().BusyWithAnimation();
}

void RankChangeAnimator::LogRowWarning(const char* logText, int myIndex, const char* error) const {
    GolfDebug::LogWarning(
        Utility::SafeFormat(logText, myIndex, oldIndex_, newIndex_, list_.Rows().Count(), myIndex + Step(), error));
}

float RankChangeAnimator::ScrollPositionOf(int index) {
    constexpr float kSize = IRankChangeList::kRowSize;
    return list_.Rows().GetItemNormalizedPosition(index, list_.Rows().Count(), kSize, kSize, kSize);
}

void RankChangeAnimator::Stop() {
    listSeq_.Kill();
    moveSeq_.Kill();
}

void RankChangeAnimator::Play(int oldIndex, int newIndex) {
    Stop();
    oldIndex_ = oldIndex;
    newIndex_ = newIndex;
    myIndex_ = list_.PlayerRowIndex();
    BuglyLogManager::AddCrashLog(Utility::SafeFormat(texts_.start, myIndex_, oldIndex, newIndex, list_.Rows().Count()));
    if (myIndex_ < 0) return SetInputEnabled(true);
    SetInputEnabled(false);
    fromPosition_ = ScrollPositionOf(oldIndex);
    toPosition_ = ScrollPositionOf(newIndex);
    list_.Rows().ScrollAndRebind(fromPosition_);  // ends all animation of the rows

    IRankChangeRow* const mine = list_.RowAt(oldIndex);
    if (!mine) return SkipToEnd(texts_.noRow, myIndex_);
    if (oldIndex == 0) {
        mine->SetRank({1, false});
    } else if (const IRankChangeRow* above = list_.RowAt(oldIndex - 1)) {
        mine->SetRank(above->FinalPlace());
    } else {
        return SkipToEnd(texts_.noRowAbove, myIndex_);
    }

    // One tween drives both the swaps and the scrolling, so that they stay in step even when a frame takes long.
    const auto places = static_cast<float>(SwapCount());
    exchangeTime_ = std::clamp(3 / places, 0.05f, 0.2f);
    const float seconds = exchangeTime_ * places;
    const bool isUp = newIndex < oldIndex;
    UnfoldingList& rows = list_.Rows();
    listSeq_ = Tweens::NewSequence(&rows);
    listSeq_.Append(rows.PlayReverseAnim());
    listSeq_.Call([this, isUp] {
        SetInputEnabled(false);  // PlayReverseAnim has switched input on again
        if (isUp) list_.Rows().RowOf(oldIndex_)->root->SetAsLastSibling();
    });
    listSeq_.Append(mine->ShowMe(isUp, true, kHighlightSeconds));
    listSeq_.Append(Tweens::Make(
                        &rows, seconds, [] {}, [=, this](float way) { ShowStateAt(way * seconds); })
                        .SetEase(Ease::Linear));
    listSeq_.Call([this] { End(); });
}

// Shows the state `seconds` after the first swap began. If a long frame skips swaps, they are made in the data, and
// only the last one is animated.
void RankChangeAnimator::ShowStateAt(float seconds) {
    const int begun = std::min(static_cast<int>(seconds / exchangeTime_), SwapCount() - 1) + 1;
    const int index = oldIndex_ + Step() * begun;
    const float all = exchangeTime_ * static_cast<float>(SwapCount());
    const float position = toPosition_ == kPositionWithoutScrolling
                               ? kPositionWithoutScrolling
                               : std::lerp(fromPosition_, toPosition_, seconds / all);
    const float slideTime = exchangeTime_ - kSwapPauseSeconds,
                sinceSwap = seconds - exchangeTime_ * static_cast<float>(begun - 1);
    try {
        const bool swaps = index != myIndex_;
        if (swaps) {
            list_.MoveRow(std::exchange(myIndex_, index), index);
            list_.Rows().ScrollAndRebind(position);
        } else {
            list_.Rows().SetPosition(position);
        }
        IRankChangeRow *const mine = list_.RowAt(index), *const passed = list_.RowAt(index - Step());
        if (!mine || !passed) return SkipToEnd(texts_.swapNoRow, index - Step());
        if (swaps) {
            list_.Rows().RowOf(index)->root->SetAsLastSibling();
            mine->ShowMe(Step() < 0, false, 0);
            mine->SetRank(passed->FinalPlace());
            mine->BlinkRank();
            for (IRankChangeRow* row : {mine, passed}) {
                row->SetBgColorOpposite();
                row->SetBgColorRight(true, slideTime);
            }
        }
        // Both rows start where they were seen before the swap.
        const float away = kSwapDistance * static_cast<float>(Step()) * std::max(0.0f, 1 - sinceSwap / slideTime);
        RectTransformExtensions::SetAnchoredPositionY(mine->flyRoot, away);
        RectTransformExtensions::SetAnchoredPositionY(passed->flyRoot, -away);
    } catch (const std::exception& error) {
        SkipToEnd(texts_.swapError, index - Step(), error.what());
    }
}

// Ends the animation early, with the row at its new place.
void RankChangeAnimator::SkipToEnd(const char* logText, int myIndex, const char* error) {
    LogRowWarning(logText, myIndex, error);
    listSeq_.Kill();
    if (myIndex_ != newIndex_) list_.MoveRow(std::exchange(myIndex_, newIndex_), newIndex_);
    list_.Rows().ScrollAndRebind(toPosition_);
    End();
}

void RankChangeAnimator::End() {
    const auto finish = [this] {
        SetInputEnabled(true);
        list_.OnRankChangeEnd();
    };
    try {
        IRankChangeRow* const mine = list_.RowAt(newIndex_);
        if (!mine) {
            LogRowWarning(texts_.endNoRow, newIndex_);
            return SetInputEnabled(true);
        }
        mine->SetNowRank();
        moveSeq_ = Tweens::NewSequence(&list_.Rows());
        moveSeq_.Append(mine->HideMe(true, kHighlightSeconds)).Call(finish);
    } catch (const std::exception& error) {
        LogRowWarning(texts_.endError, newIndex_, error.what());
        finish();
    }
}
