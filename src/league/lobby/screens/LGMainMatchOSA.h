// A pager with the levels of head-to-head matches, one card per page.
#pragma once

#include "league/lobby/screens/MainMatchItem.h"

class LGMainMatchOSA final : public MyItemOSABase<MainMatchItem, MainMatchItemData> {
public:
    void ScrollToPage(int index);
    int CurrentPage() const;  // the page in the middle, or the one that is moving there
    // The start button of the card nearest to the middle; null while no card is shown.
    RectTransform* GetCurrentVisibleEnterMainMatchButton() const;
    void OnPotentialDrag(Touch&) override {}  // a touch does not stop a moving card
    void OnDragEnd(Touch& touch) override;    // moves a card to the middle

private:
    const ListRow* MiddleRow() const;
    int targetPage_ = 0;        // the page last scrolled to
    double scrollEndTime_ = 0;  // Clock::Time() at which the last scroll ends
};
