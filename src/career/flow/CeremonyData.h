// View data of the hall of fame and of the draft out of college, and what the commentator says in this draft and at the
// college award.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "core/OrderedMap.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"
#include "engine/base/NamedEnum.h"

struct ConfLiveTVDialog;

// ── the hall of fame ──

struct PreHOFData {
    bool IsMine = false;
    int Year = 0;
    std::string Name;
    ConfCountryEnum Country{};
};
struct HOFItemData {
    std::vector<PreHOFData> ThreePreHOFData;  // at most three golfers of one year
};

// Golfers are given by id: the player's golfer or one of ConfHofNpc. An unknown id is shown as "--".
struct VOHOFData : IScreenProperties {
    VOHOFData() = default;
    VOHOFData(std::vector<int> currentList, OrderedMap<int, std::vector<int>> previousList)
        : CurrentList(std::move(currentList)), PreviousList(std::move(previousList)) {}

    std::vector<int> CurrentList;                    // golfers of this year, three at most
    OrderedMap<int, std::vector<int>> PreviousList;  // golfers by year; may include this year's

    std::vector<HOFItemData> GolfersByYear() const;  // from the oldest year to this one
};

// ── a draft ──

struct DraftItemData {
    DraftItemData() = default;
    DraftItemData(int playerId, const std::string& playerName, int teamId, std::string teamName);

    int PlayerId = 0;
    std::string PlayerName;
    bool IsPlayer = false;  // true for the player's golfer
    int TeamId = 0;
    std::string TeamName;
};
struct DraftScreenItemData {
    DraftItemData draftItemData;
    bool isWin = false;
    int loseRound = -1;  // round in which the golfer is knocked out, from 0; -1: never
};

struct VODraftData : IScreenProperties {
    static constexpr int kRoundCount = 3;

    VODraftData() = default;
    VODraftData(std::vector<DraftItemData> playerList, int selectCount)
        : PlayerList(std::move(playerList)), SelectCount(selectCount) {}

    std::vector<DraftItemData> PlayerList;  // the best first
    int SelectCount = 0;                    // how many of the golfers move up

    // The golfers in the order of PlayerList, with the round that knocks them out, if any. The worst are out first.
    std::vector<DraftScreenItemData> KnockoutResults() const;
};

// ── the commentator ──

NAMED_ENUM(LiveTV, Draft = 1, CollegeAward = 2);

// The commentator's lines. A line that is missing in the table is empty. Unless the table has exactly four lines for
// the opening of the show, all lines are empty.
class Commentary {
public:
    Commentary() = default;  // all lines are empty
    explicit Commentary(LiveTV show);
    std::string OpeningLine(int index) const { return openingLines_.at(static_cast<std::size_t>(index)); }  // 0 to 3
    std::string FirstLineOfRound(int round) const { return FindLine(round, {}); }  // rounds count from 1
    std::string LastLineOfRound(int round) const;

    // ── about one golfer ──
    std::string Introduction(const DraftItemData& golfer) const;
    std::string Introduction(const PlayerData& nominee) const;
    // Says whether the golfer is still in after this round. Empty when they were out before it.
    std::string CommentAfterRound(int round, const DraftScreenItemData& golfer) const;
    // About the player's golfer if they were nominated but didn't win, otherwise about the winner. Null: not nominated.
    std::string CommentAfterAward(const PlayerData& winner, const PlayerData* playersGolfer) const;

private:
    // The column WinOrLose of ConfLiveTVDialog; what its numbers mean depends on the show.
    enum Result { StaysIn = 1, IsOut = 2, Nominated = 1, Won = 2 };
    std::string FindLine(int round, std::optional<Result> result) const;  // the first line that fits
    std::array<std::string, 4> openingLines_;
    std::vector<const ConfLiveTVDialog*> roundLines_;  // lines about the rounds
};
