// Moves the player's row (their golfer or team) through a list of standings, from its place before the round to its new
// one: it lights up, moves row by row while the list scrolls along, and settles. Works for any list whose rows have the
// same height:
//     RankChange rankChange_{*this, kTexts};      // in a list that is an IRankChangeList
//     rankChange_.Play(34, 4);                    // the player's row is at 34, all others are in their new order
#pragma once

#include "career/competitions/screens/IRankChangeRow.h"
#include "ui/framework/MyItemOSABase.h"

class IRankChangeList {
public:
    static constexpr float kRowSize = 74;  // units; also the space before the first row and after the last

    virtual ~IRankChangeList() = default;
    virtual UnfoldingList& Rows() = 0;                   // the list itself
    virtual Group* Tabs() = 0;                           // above the list, disabled while a row moves; may be null
    virtual int MyIndex() const = 0;                     // -1: the player has no row
    virtual IRankChangeRow* RowAt(int index) const = 0;  // null when the row is not visible
    virtual void MoveRow(int from, int to) = 0;          // in the data only: the caller binds the rows again
    virtual void OnRankChangeEnd() {}                    // the player's row has arrived, and input is back on
};

// What the list logs. {0}: the player's row, {1}: its old place, {2}: its new one, {3}: number of rows, {4}: row
// passed, {5}: error.
struct RankChangeTexts {
    const char *start, *noRow, *noRowAbove, *endNoRow, *endError, *swapNoRow, *swapError;
};

class RankChange {
public:
    RankChange(IRankChangeList& list, const RankChangeTexts& texts) : list_(list), texts_(texts) {}

    void Play(int oldIndex, int newIndex);
    void Stop();              // leaves the row where it is; OnRankChangeEnd is not called
    void TakeInput(bool on);  // for tabs, rows and dragging; while it is off, the list counts as busy
    bool TakesInput();

private:
    void Go(float seconds);
    void BreakOff(const char* text, int myIndex, const char* error = "");
    void End();
    void Warn(const char* text, int myIndex, const char* error = "") const;
    float PositionOf(int index);
    int Step() const { return newIndex_ < oldIndex_ ? -1 : 1; }
    int Places() const { return std::abs(newIndex_ - oldIndex_); }

    IRankChangeList& list_;
    const RankChangeTexts& texts_;
    Sequence listSeq_, moveSeq_;  // until the row arrives; after that
    int oldIndex_ = 0, newIndex_ = 0;
    int myIndex_ = 0;                          // where the player's row is now
    float exchangeTime_ = 0.2f;                // seconds per place
    float fromPosition_ = 1, toPosition_ = 1;  // scroll positions of the list
};
