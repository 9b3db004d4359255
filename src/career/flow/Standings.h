// What the standings of golfers and of teams have in common: places, ties, and how the own row travels.
#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "data/save/CareerModel.h"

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

// The tabs of an event: each round that was played, and all of them together.
template <class Row>
struct Standings {
    using Rows = std::vector<std::shared_ptr<Row>>;

    std::map<int, Rows> tabs;  // by round
    Rows before;               // all rounds but the last
    RankAnim anim;

    // `rowsOf` makes the rows of one round. Totals are rows of their own.
    template <class RowsOf>
    Standings(const std::vector<std::shared_ptr<BattleData>>& rounds, const RowsOf& rowsOf) {
        int last = 0;
        for (const auto& round : rounds) last = std::max(last, round->round);
        Totals all, earlier;
        for (const auto& round : rounds) {
            if (round->round < 0) continue;
            for (const auto& row : rowsOf(*round)) {
                tabs[round->round].push_back(row);
                Add(all, *row);
                if (round->round < last) Add(earlier, *row);
            }
        }
        for (auto& [id, row] : all) tabs[RankAnim::kAll].push_back(row);
        for (auto& [id, row] : earlier) before.push_back(row);
        for (auto& [round, rows] : tabs) SetRanks(rows);
        SetRanks(before);
        anim = RankAnim(tabs.rbegin()->first, MyIndex(tabs[RankAnim::kAll]), MyIndex(before));
    }

private:
    using Totals = OrderedMap<int, std::shared_ptr<Row>>;

    static void Add(Totals& totals, const Row& row) {
        auto& total = totals[row.Id];
        total = total ? Row::Sum(*total, row) : std::make_shared<Row>(row);
    }
    static int MyIndex(const Rows& rows) {  // -1 when the user's row is not there
        const auto mine = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
        return mine == rows.end() ? -1 : static_cast<int>(mine - rows.begin());
    }
};
