#include "league/lobby/screens/LGMainMatchOSA.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"

namespace {
constexpr float kScrollSeconds = 0.3f;
constexpr float kMinPageDrag = 60;  // units; shorter drags don't turn the page

float MiddleOf(Node* node) {
    const Box box = RectTransform::Of(node)->WorldBox();
    return box.x + box.width / 2;
}
}  // namespace

void LGMainMatchOSA::ScrollToPage(int index) {
    page_ = index;
    arrives_ = Clock::Time() + kScrollSeconds;
    ScrollTo(index, kScrollSeconds, 0.5f, 0.5f);
}

int LGMainMatchOSA::PageInMiddle() const {
    const ListRow* const row = Clock::Time() < arrives_ ? nullptr : MiddleRow();
    return row ? row->index : page_;
}

const ListRow* LGMainMatchOSA::MiddleRow() const {
    const auto rows = VisibleRows();
    const float middle = MiddleOf(GetNode());
    const auto nearest = std::ranges::min_element(
        rows, {}, [middle](const ListRow* row) { return std::abs(MiddleOf(row->root.Get()) - middle); });
    return nearest == rows.end() ? nullptr : *nearest;
}

RectTransform* LGMainMatchOSA::GetCurrentVisibleEnterMainMatchButton() const {
    const ListRow* const row = Ready() ? MiddleRow() : nullptr;
    return row ? HolderOf(row->index)->Item()->EnterMainMatchButton() : nullptr;
}

void LGMainMatchOSA::OnDragEnd(Touch& touch) {
    MyItemOSABase::OnDragEnd(touch);
    const ListRow* const row = MiddleRow();
    if (!row) return;
    // A drag longer than kMinPageDrag turns the page even if the same card is still nearest to the middle.
    const float pulled = touch.world.x - touch.pressedAt.x;
    const bool sameCard = (MiddleOf(row->root.Get()) - MiddleOf(GetNode())) * pulled > 0;
    const int turned = sameCard && std::abs(pulled) > kMinPageDrag ? (pulled < 0 ? 1 : -1) : 0;
    ScrollToPage(std::clamp(row->index + turned, 0, Count() - 1));
}
