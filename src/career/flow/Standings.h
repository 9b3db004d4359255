// What the standings of golfers and of teams have in common: places, ties, play-offs, and how the player's row moves.
#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <map>
#include <memory>
#include <vector>

#include "data/save/CareerModel.h"

// How the player's row moves from its previous place to its present one. If it doesn't move, RoundIndex, NewIndex and
// OldIndex are kNone.
struct RankAnim {
    static constexpr int kNone = -999;
    static constexpr int kAllRounds = -1;  // key of the tab for all rounds; other tabs have the number of their round
    int RoundIndex = kNone;                // the tab in which the row moves
    int NewIndex = kNone;
    int OldIndex = kNone;

    RankAnim() = default;
    // For the leaderboard of a tournament. An index below 0 means that the player's row is missing.
    RankAnim(int lastRound, int newIndex, int oldIndex) {
        if (lastRound > 1 && newIndex >= 0 && oldIndex >= 0 && newIndex != oldIndex) {
            RoundIndex = kAllRounds, NewIndex = newIndex, OldIndex = oldIndex;
        }
    }
    bool HasRowMoved() const { return RoundIndex != kNone; }
};

// The places in a sorted list. Equal neighbours share a place, and the place after them counts them all: 1, 1, 3.
struct SharedPlace {
    int rank;
    bool tied;
};
template <class Rows, class Key>
std::vector<SharedPlace> PlacesOf(const Rows& rows, const Key& keyOf) {
    std::vector<SharedPlace> places;
    while (places.size() < rows.size()) {
        const std::size_t first = places.size();
        std::size_t end = first;
        while (end < rows.size() && keyOf(rows[end]) == keyOf(rows[first])) ++end;
        places.resize(end, {static_cast<int>(first) + 1, end - first > 1});
    }
    return places;
}

// Sorts by strokes, best first. Equal strokes share a place and keep their order.
template <class Row>
void SortAndRank(std::vector<std::shared_ptr<Row>>& rows) {
    const auto strokes = [](const auto& row) { return std::invoke(&Row::Strokes, *row); };
    std::ranges::stable_sort(rows, {}, strokes);
    const auto places = PlacesOf(rows, strokes);
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->SetRank(places[i].rank, places[i].tied);
}

// Moves the winner of a play-off to the front. The others who were in the play-off share the second place, as they do
// for the prizes. Returns how many golfers were in the play-off, or 0 if `winner` is rows.end().
template <class Row>
std::ptrdiff_t RankPlayOffWinnerFirst(std::vector<std::shared_ptr<Row>>& rows,
                                      typename std::vector<std::shared_ptr<Row>>::iterator winner) {
    if (winner == rows.end()) return 0;
    const auto strokes = [](const auto& row) { return std::invoke(&Row::Strokes, *row); };
    std::rotate(rows.begin(), winner, winner + 1);
    const auto tiedCount = std::ranges::count(rows, strokes(rows.front()), strokes);
    rows.front()->SetRank(1, false);
    for (std::ptrdiff_t i = 1; i < tiedCount; ++i) rows[static_cast<std::size_t>(i)]->SetRank(2, tiedCount > 2);
    return tiedCount;
}

// The tabs of a tournament: one for each round that was played, and one for all of them.
template <class Row>
struct Standings {
    using Rows = std::vector<std::shared_ptr<Row>>;

    std::map<int, Rows> tabs;  // rows by round
    RankAnim rankAnim;
    int RankBeforeLatestRound(int id) const {  // place over all rounds but the latest; 0: none
        const auto row = std::ranges::find(previousStandings_, id, &PreviousStanding::Id);
        if (row == previousStandings_.end()) return 0;
        const auto firstTied = std::ranges::find(previousStandings_, row->strokes, &PreviousStanding::strokes);
        return static_cast<int>(firstTied - previousStandings_.begin()) + 1;
    }

    // `rowsOf` returns the rows of one round, from which the rows of the totals are computed. `playOffWinnerId`: id of
    // a play-off's winner, or 0.
    template <class RowsOf>
    Standings(const std::vector<std::shared_ptr<BattleData>>& rounds, const RowsOf& rowsOf, int playOffWinnerId = 0) {
        int lastRound = 0;
        for (const auto& round : rounds) lastRound = std::max(lastRound, round->round);
        OrderedMap<int, std::shared_ptr<Row>> totals;
        const auto addRounds = [&](bool isLast) {
            for (const auto& round : rounds) {
                if (round->round < 0 || (round->round == lastRound) != isLast) continue;
                Rows rows = rowsOf(*round);
                for (const auto& row : rows) {
                    auto& total = totals[row->Id];
                    total = total ? Row::Sum(*total, *row) : std::make_shared<Row>(*row);
                }
                std::ranges::move(rows, std::back_inserter(tabs[round->round]));
            }
        };
        addRounds(false);
        for (const auto& [id, row] : totals)
            previousStandings_.push_back({id, std::invoke(&Row::Strokes, *row), row->IsMine});
        std::ranges::stable_sort(previousStandings_, {}, &PreviousStanding::strokes);
        addRounds(true);
        for (const auto& [id, row] : totals) tabs[RankAnim::kAllRounds].push_back(row);
        for (auto& [round, rows] : tabs) SortAndRank(rows);
        auto& totalRows = tabs[RankAnim::kAllRounds];
        RankPlayOffWinnerFirst(totalRows,
                               std::ranges::find(totalRows, playOffWinnerId, [](const auto& row) { return row->Id; }));
        const auto isMine = [](const auto& row) { return row->IsMine; };
        rankAnim = RankAnim(
            tabs.rbegin()->first, IndexOf(totalRows, std::ranges::find_if(totalRows, isMine)),
            IndexOf(previousStandings_, std::ranges::find(previousStandings_, true, &PreviousStanding::IsMine)));
    }

private:
    struct PreviousStanding {
        int Id, strokes;
        bool IsMine;
    };
    template <class List, class Iterator>
    static int IndexOf(const List& list, Iterator position) {  // -1 when not found
        return position == list.end() ? -1 : static_cast<int>(position - list.begin());
    }
    std::vector<PreviousStanding> previousStandings_;  // the standings before the last round, best first
};
