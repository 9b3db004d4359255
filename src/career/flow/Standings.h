// What the standings of golfers and of teams have in common: places, ties, and how the own row travels.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

// The own row's journey from its place before the last round to the present one; -999 when there is none.
struct RankAnim {
    static constexpr int kNone = -999;
    static constexpr int kAll = -1;  // the tab of all rounds; the others have the number of their round
    int RoundIndex = kNone;          // the tab in which it happens
    int NewIndex = kNone;
    int OldIndex = kNone;

    RankAnim() = default;
    // An index below 0 says that the own row is missing.
    RankAnim(int lastRound, int now, int before) {
        if (lastRound > 1 && now >= 0 && before >= 0 && now != before) {
            RoundIndex = kAll, NewIndex = now, OldIndex = before;
        }
    }
    bool IsNeeded() const { return RoundIndex != kNone; }
};

// Best first; equal strokes share a place and keep the order in which they came.
template <class Row>
void SetRanks(std::vector<std::shared_ptr<Row>>& rows) {
    const auto strokes = [](const auto& row) { return std::invoke(&Row::Strokes, *row); };
    std::ranges::stable_sort(rows, {}, strokes);
    for (std::size_t first = 0, end = 0; first < rows.size(); first = end) {
        while (end < rows.size() && strokes(rows[end]) == strokes(rows[first])) ++end;
        for (std::size_t i = first; i < end; ++i) rows[i]->SetRank(static_cast<int>(first) + 1, end - first > 1);
    }
}

// -1 when the user's row is not there.
template <class Row>
int MyIndex(const std::vector<std::shared_ptr<Row>>& rows) {
    const auto mine = std::ranges::find_if(rows, [](const auto& row) { return std::invoke(&Row::IsMine, *row); });
    return mine == rows.end() ? -1 : static_cast<int>(mine - rows.begin());
}
