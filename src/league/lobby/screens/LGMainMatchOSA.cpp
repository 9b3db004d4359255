/*
 * Keeps one card in the middle of the pager. OnDragEnd picks the page from the card nearest to the
 * middle and the length of the drag; ScrollToPage notes that page and when the scroll will end.
 * Until then CurrentPage reports the noted page, and afterwards the card measured in the middle.
 */
#include "league/lobby/screens/LGMainMatchOSA.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"

namespace {
constexpr float kScrollSeconds = 0.3f;
constexpr float kMinPageDrag = 60;  // units; shorter drags don't turn the page

float CenterX(Node* node) {
    const Box box = RectTransform::Of(node)->WorldBox();
    return box.x + box.width / 2;
}
}  // namespace

void LGMainMatchOSA::ScrollToPage(int index) {
    targetPage_ = index;
    scrollEndTime_ = Clock::Time() + kScrollSeconds;
    ScrollTo(index, kScrollSeconds, 0.5f, 0.5f);
}

int LGMainMatchOSA::CurrentPage() const {
    // During a scroll the middle may still hold the old card or one passing by, so the target
    // counts.
    const ListRow* const row = Clock::Time() < scrollEndTime_ ? nullptr : MiddleRow();
    return row ? row->index : targetPage_;
}

const ListRow* LGMainMatchOSA::MiddleRow() const {
    const auto rows = VisibleRows();
    const float centerX = CenterX(GetNode());
    const auto nearest = std::ranges::min_element(
        rows, {}, [centerX](const ListRow* row) { return std::abs(CenterX(row->root.Get()) - centerX); });
    return nearest == rows.end() ? nullptr : *nearest;
}

RectTransform* LGMainMatchOSA::GetCurrentVisibleEnterMainMatchButton() const {
    const ListRow* const row = IsReady() ? MiddleRow() : nullptr;
    return row ? FindViewsHolder(row->index)->Item()->EnterMainMatchButton() : nullptr;
}

void LGMainMatchOSA::OnDragEnd(Touch& touch) {
    MyItemOSABase::OnDragEnd(touch);
    const ListRow* const row = MiddleRow();
    if (!row) return;
    // A drag longer than kMinPageDrag turns the page even if the same card is still nearest to the middle.
    const float dragDistance = touch.worldPosition.x - touch.pressedAt.x;
    // The product is positive when the card was pulled off the middle in the drag's direction.
    // Dragged 80 to the left, page 2 stands at -80: the product is 6400 and 80 exceeds 60, so page
    // 3 follows. If the nearest card is still on its way in, its offset has the other sign, and
    // turning again would skip it.
    const bool isSameCard = (CenterX(row->root.Get()) - CenterX(GetNode())) * dragDistance > 0;
    const int pageDelta = isSameCard && std::abs(dragDistance) > kMinPageDrag ? (dragDistance < 0 ? 1 : -1) : 0;
    // A drag beyond the first or last card returns to that card.
    ScrollToPage(std::clamp(row->index + pageDelta, 0, Count() - 1));
}
