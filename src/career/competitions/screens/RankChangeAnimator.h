// Moves the player's row (their golfer or team) through a list of standings, from its place before the round to its new
// one: it lights up, moves row by row while the list scrolls along, and settles. Works for any list whose rows are
// IRankChangeList::kRowSize high:
//     RankChangeAnimator rankChange_{*this, kTexts};  // in a list that is an IRankChangeList
//     rankChange_.Play(34, 4);                        // the player's row is at 34, all others are in their new order
#pragma once

#include "career/competitions/screens/IRankChangeRow.h"
#include "ui/framework/MyItemOSABase.h"

class IRankChangeList {
public:
    static constexpr float kRowSize = 74;  // units; also the space before the first row and after the last

    virtual ~IRankChangeList() = default;
    virtual UnfoldingList& Rows() = 0;
    virtual Group* Tabs() = 0;               // the tabs above the list, disabled while a row moves; may be null
    virtual int PlayerRowIndex() const = 0;  // -1: the player has no row
    virtual IRankChangeRow* RowAt(int index) const = 0;  // null when the row is not visible
    virtual void MoveRow(int from, int to) = 0;          // moves only the data; the caller binds the rows again
    virtual void OnRankChangeEnd() {}  // called when the player's row has arrived and input is enabled again
};

// What the list logs. {0}: the player's row, {1}: its old place, {2}: its new one, {3}: number of rows, {4}: row
// passed, {5}: error.
struct RankChangeLogTexts {
    const char *start, *noRow, *noRowAbove, *endNoRow, *endError, *swapNoRow, *swapError;
};

class RankChangeAnimator {
public:
    RankChangeAnimator(IRankChangeList& list, const RankChangeLogTexts& texts) : list_(list), texts_(texts) {}

    void Play(int oldIndex, int newIndex);
    void Stop();                         // leaves the row where it is and doesn't call OnRankChangeEnd
    void SetInputEnabled(bool enabled);  // enables tabs, rows and dragging; while they are off, the list counts as busy
    bool IsInputEnabled();

private:
    void ShowStateAt(float seconds);
    void SkipToEndAfterError(const char* logText, int myIndex, const char* error = "");
    void End();
    void LogRowWarning(const char* logText, int myIndex, const char* error = "") const;
    float ScrollPositionOf(int index);
    int Step() const { return newIndex_ < oldIndex_ ? -1 : 1; }
    int SwapCount() const { return std::abs(newIndex_ - oldIndex_); }

    IRankChangeList& list_;
    const RankChangeLogTexts& texts_;
    Sequence listSeq_, moveSeq_;  // the animations before and after the row arrives
    int oldIndex_ = 0, newIndex_ = 0;
    int myIndex_ = 0;                          // where the player's row is now
    float exchangeTime_ = 0.2f;                // seconds per place
    float fromPosition_ = 1, toPosition_ = 1;  // scroll positions of the list
};
