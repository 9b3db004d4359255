// The own row's way through a list of standings, from its place before the round to the new one: it lights up, climbs
// row by row while the list scrolls along, and settles. Any list of rows of one height can have it:
//     RankChange rankChange_{*this, kTexts};      // of a list that is an IRankChangeList
//     rankChange_.Play(34, 4);                    // the own row stands at 34 and all others in their new order
#pragma once

#include "career/competitions/screens/IRankChangeRow.h"
#include "ui/framework/MyItemOSABase.h"

class IRankChangeList {
public:
    static constexpr float kRowSize = 74;  // and the space before the first row and after the last

    virtual ~IRankChangeList() = default;
    virtual UnfoldingList& Rows() = 0;                   // binds, scrolls and unfolds
    virtual Group* Tabs() = 0;                           // above it; dead meanwhile
    virtual int MyIndex() const = 0;                     // -1: the user has no row
    virtual IRankChangeRow* RowAt(int index) const = 0;  // null when it is not seen
    virtual void MoveRow(int from, int to) = 0;          // in the data; the rows are bound again by the caller
    virtual void OnRankChangeEnd() {}                    // the own row has arrived, and input is back
};

// What the list writes into the log. {0} own row, {1} old and {2} new place, {3} rows, {4} the row passed, {5} error.
struct RankChangeTexts {
    const char *start, *noRow, *noRowAbove, *endNoRow, *endError, *swapNoRow, *swapError;
};

class RankChange {
public:
    RankChange(IRankChangeList& list, const RankChangeTexts& texts) : list_(list), texts_(texts) {}

    void Play(int oldIndex, int newIndex);
    void Stop();              // where it is, without a further call
    void TakeInput(bool on);  // tabs, rows and dragging; the list counts as busy while it is off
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
    Sequence listSeq_, moveSeq_;  // up to the arrival, and after it
    int oldIndex_ = 0, newIndex_ = 0;
    int myIndex_ = 0;                          // on the way
    float exchangeTime_ = 0.2f;                // seconds a place
    float fromPosition_ = 1, toPosition_ = 1;  // of the list
};
