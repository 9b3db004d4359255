// The levels of head-to-head matches, a card to a page.
#pragma once

#include "league/lobby/screens/MainMatchItem.h"

class LGMainMatchOSA final : public MyItemOSABase<MainMatchItem, MainMatchItemData> {
public:
    void ScrollToPage(int index);
    int PageInMiddle() const;  // or on its way there
    // Of the card nearest to the middle; null while no card is shown.
    RectTransform* GetCurrentVisibleEnterMainMatchButton() const;
    void OnTouched(Touch&) override {}      // a card on its way arrives
    void OnDragEnd(Touch& touch) override;  // no card stays half in view

private:
    const ListRow* MiddleRow() const;
    int page_ = 0;        // that was last scrolled to ...
    double arrives_ = 0;  // ... and when it is there
};
