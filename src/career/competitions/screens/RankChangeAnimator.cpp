/*
 * Animates the player's row from its old place in a list of standings to its new one. Play puts
 * the list into its starting state and builds a sequence that lights up the row and then calls
 * ShowStateAt on each step of a single tween. ShowStateAt derives the swap, the scroll position
 * and the row offsets from the elapsed time alone, and moves the data along with them. End settles
 * the row in a second sequence and gives input back. Trouble on the way goes through
 * SkipToEndAfterError, which brings data and scrolling to the final state first.
 */
#include "career/competitions/screens/RankChangeAnimator.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "services/BuglyLogManager.h"
#include "ui/common/RectTransformExtensions.h"

namespace {
constexpr float kHighlightSeconds = 0.5f;
constexpr float kSwapPauseSeconds = 0.01f;  // seconds at the end of each swap
constexpr float kSwapDistance = 72;         // units that a row slides in a swap
constexpr float kNoScrollPosition = -999;   // the position of a list that does not scroll
}  // namespace

void RankChangeAnimator::SetInputEnabled(bool enabled) {
    UnfoldingList& rows = list_.Rows();
    if (Group* const tabs = list_.Tabs()) tabs->takesTouches = enabled;
    if (rows.animCanvasGroup) rows.animCanvasGroup->takesTouches = enabled;
    rows.draggable = enabled;
    rows.SetBusyWithAnimation(!enabled);
}

bool RankChangeAnimator::IsInputEnabled() {
    const Group* const tabs = list_.Tabs();
    return (!tabs || tabs->takesTouches) && list_.Rows().draggable && !list_.Rows().BusyWithAnimation();
}

// Format argument {4} is worked out from myIndex, so during a swap callers pass the index that the
// row had before it. For a swap from 34 to 33 they pass 34, and {4} becomes 33.
void RankChangeAnimator::LogRowWarning(const char* logText, int myIndex, const char* error) const {
    GolfDebug::LogWarning(
        Utility::SafeFormat(logText, myIndex, oldIndex_, newIndex_, list_.Rows().Count(), myIndex + Step(), error));
}

float RankChangeAnimator::ScrollPositionOf(int index) {
    constexpr float kSize = IRankChangeList::kRowSize;
    // The row height also serves as the space before the first row and after the last, so a list
    // with other spacing would scroll to the wrong place.
    return list_.Rows().GetItemNormalizedPosition(index, list_.Rows().Count(), kSize, kSize, kSize);
}

void RankChangeAnimator::Stop() {
    // Killing the sequences also drops their callbacks, so input stays off if a move was under
    // way. RankChangeOSA therefore calls SetInputEnabled(true) right after Stop.
    listSeq_.Kill();
    moveSeq_.Kill();
}

void RankChangeAnimator::Play(int oldIndex, int newIndex) {
    Stop();
    oldIndex_ = oldIndex;
    newIndex_ = newIndex;
    myIndex_ = list_.PlayerRowIndex();
    BuglyLogManager::AddCrashLog(Utility::SafeFormat(texts_.start, myIndex_, oldIndex, newIndex, list_.Rows().Count()));
    // Without a player's row there is nothing to move: input comes back at once, and
    // OnRankChangeEnd is not called.
    if (myIndex_ < 0) return SetInputEnabled(true);
    SetInputEnabled(false);
    fromPosition_ = ScrollPositionOf(oldIndex);
    toPosition_ = ScrollPositionOf(newIndex);
    list_.Rows().ScrollAndRebindRows(fromPosition_);  // ends all animation of the rows

    IRankChangeRow* const myRow = list_.RowAt(oldIndex);
    if (!myRow) return SkipToEndAfterError(texts_.noRow, myIndex_);
    // At its old index the row shows a place that fits its neighbours there, not its final one:
    // that of the row above, or 1 at the top.
    if (oldIndex == 0) {
        myRow->SetRank({1, false});
    } else if (const IRankChangeRow* rowAbove = list_.RowAt(oldIndex - 1)) {
        myRow->SetRank(rowAbove->FinalPlace());
    } else {
        return SkipToEndAfterError(texts_.noRowAbove, myIndex_);
    }

    // One tween drives both the swaps and the scrolling, so that they stay in step even when a frame takes long.
    const auto swapCount = static_cast<float>(SwapCount());
    // Aims at 3 seconds for the whole move within limits per swap: 30 places take 0.1 s each, 5
    // places are held to 0.2 s (1 s in all), and 100 places to 0.05 s (5 s in all).
    exchangeTime_ = std::clamp(3 / swapCount, 0.05f, 0.2f);
    const float seconds = exchangeTime_ * swapCount;
    const bool isUp = newIndex < oldIndex;
    UnfoldingList& rows = list_.Rows();
    listSeq_ = Tweens::NewSequence(&rows);
    listSeq_.Append(rows.PlayReverseAnim());
    listSeq_.AppendCallback([this, isUp] {
        SetInputEnabled(false);  // PlayReverseAnim has switched input on again
        const ListRow* const row = list_.Rows().FindLiveRow(oldIndex_);
        if (isUp && row) row->root->SetAsLastSibling();  // there is none if the window has become smaller
    });
    listSeq_.Append(myRow->ShowMe(isUp, true, kHighlightSeconds));
    listSeq_.Append(Tweens::Make(
                        &rows, seconds, [] {}, [=, this](float progress) { ShowStateAt(progress * seconds); })
                        .SetEase(Ease::Linear));
    listSeq_.AppendCallback([this] { End(); });
}

// Shows the state `seconds` after the first swap began. If a long frame skips swaps, they are made in the data, and
// only the last one is animated.
void RankChangeAnimator::ShowStateAt(float seconds) {
    // With 4 places up from 34 at 0.2 s each, 0.5 s gives 2 finished swaps and a third begun, so
    // index is 31. The min matters at the very end: 0.8 s would otherwise count a fifth swap and
    // run past the new place.
    const int swapsBegun = std::min(static_cast<int>(seconds / exchangeTime_), SwapCount() - 1) + 1;
    const int index = oldIndex_ + Step() * swapsBegun;
    const float totalSeconds = exchangeTime_ * static_cast<float>(SwapCount());
    // The marker is passed on unchanged, because a value between it and a real position would mean
    // nothing.
    const float position = toPosition_ == kNoScrollPosition
                               ? kNoScrollPosition
                               : std::lerp(fromPosition_, toPosition_, seconds / totalSeconds);
    const float slideTime = exchangeTime_ - kSwapPauseSeconds,
                sinceSwap = seconds - exchangeTime_ * static_cast<float>(swapsBegun - 1);
    try {
        const bool isNewSwap = index != myIndex_;
        // Rebinding ends all animation of the rows, so it is done once per swap, when the data has
        // changed. The frames in between just scroll.
        if (isNewSwap) {
            list_.MoveRow(std::exchange(myIndex_, index), index);
            list_.Rows().ScrollAndRebindRows(position);
        } else {
            list_.Rows().SetNormalizedPosition(position);
        }
        // After the move in the data, the passed row is one step behind the player's: at index + 1
        // when moving up, at index - 1 when moving down.
        IRankChangeRow *const myRow = list_.RowAt(index), *const passedRow = list_.RowAt(index - Step());
        if (!myRow || !passedRow) return SkipToEndAfterError(texts_.swapNoRow, index - Step());
        if (isNewSwap) {
            list_.Rows().FindLiveRow(index)->root->SetAsLastSibling();
            myRow->ShowMe(Step() < 0, false, 0);
            myRow->SetRank(passedRow->FinalPlace());
            myRow->BlinkRank();
            for (IRankChangeRow* row : {myRow, passedRow}) {
                row->SetBgColorOpposite();
                row->SetBgColorRight(true, slideTime);
            }
        }
        // Both rows start where they were seen before the swap.
        const float offset = kSwapDistance * static_cast<float>(Step()) * std::max(0.0f, 1 - sinceSwap / slideTime);
        // Moving up, the offset goes from -72 to 0 for the player's row and from 72 to 0 for the
        // passed one. It reaches 0 after slideTime and stays there for the short pause before the
        // next swap.
        RectTransformExtensions::SetAnchoredPositionY(myRow->flyRoot, offset);
        RectTransformExtensions::SetAnchoredPositionY(passedRow->flyRoot, -offset);
    } catch (const std::exception& error) {
        SkipToEndAfterError(texts_.swapError, index - Step(), error.what());
    }
}

// Logs what went wrong and ends the animation, with the row at its new place.
void RankChangeAnimator::SkipToEndAfterError(const char* logText, int myIndex, const char* error) {
    LogRowWarning(logText, myIndex, error);
    listSeq_.Kill();
    // The member myIndex_ says where the row is in the data, while the parameter is just for the
    // log. The row may already be at its new place, and then the data must not be moved again.
    if (myIndex_ != newIndex_) list_.MoveRow(std::exchange(myIndex_, newIndex_), newIndex_);
    list_.Rows().ScrollAndRebindRows(toPosition_);
    End();
}

void RankChangeAnimator::End() {
    const auto finish = [this] {
        SetInputEnabled(true);
        list_.OnRankChangeEnd();
    };
    try {
        IRankChangeRow* const myRow = list_.RowAt(newIndex_);
        if (!myRow) {
            LogRowWarning(texts_.endNoRow, newIndex_);
            return SetInputEnabled(true);
        }
        myRow->SetNowRank();
        // A separate sequence, because End also runs after SkipToEndAfterError has killed
        // listSeq_.
        moveSeq_ = Tweens::NewSequence(&list_.Rows());
        moveSeq_.Append(myRow->HideMe(true, kHighlightSeconds)).AppendCallback(finish);
    } catch (const std::exception& error) {
        LogRowWarning(texts_.endError, newIndex_, error.what());
        finish();
    }
}
