// What the career's ceremonies show and say: the hall of fame, drafts, the commentator.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "core/OrderedMap.h"
#include "data/conf/ConfEnums.h"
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
    std::vector<PreHOFData> ThreePreHOFData;  // one year's
};

// Golfers are the user's or of ConfHofNpc; one that is neither reads "--".
struct VOHOFData : IScreenProperties {
    VOHOFData() = default;
    VOHOFData(std::vector<int> curList, OrderedMap<int, std::vector<int>> preHOFList)
        : CurrentList(std::move(curList)), PreviousList(std::move(preHOFList)) {}

    std::vector<int> CurrentList;                    // this year's, three at most
    OrderedMap<int, std::vector<int>> PreviousList;  // by year; this one's class may be among them

    std::vector<HOFItemData> Classes() const;  // the oldest first, this year's last
};

// ── a draft ──

struct DraftItemData {
    DraftItemData() = default;
    DraftItemData(int playerId, const std::string& playerName, int teamId, std::string teamName);

    int PlayerId = 0;
    std::string PlayerName;
    bool IsPlayer = false;  // the user's golfer
    int TeamId = 0;
    std::string TeamName;
};
struct DraftScreenItemData {
    DraftItemData draftItemData;
    bool isWin = false;
    int loseRound = -1;  // in which the golfer was knocked out, from 0
};

struct VODraftData : IScreenProperties {
    static constexpr int kRounds = 3;

    VODraftData() = default;
    VODraftData(std::vector<DraftItemData> playerList, int selectCount)
        : PlayerList(std::move(playerList)), SelectCount(selectCount) {}

    std::vector<DraftItemData> PlayerList;  // the best first
    int SelectCount = 0;                    // so many go on

    // Who goes on, and in which round the others drop out, the worst first; in the same order.
    std::vector<DraftScreenItemData> Rounds() const;
};

// ── what is said ──

NAMED_ENUM(LiveTV, Draft = 1, CollegeAward = 2);

// The commentator's lines. One that the table lacks is blank.
class Commentary {
public:
    Commentary() = default;  // silent
    explicit Commentary(LiveTV show);
    std::string Hello(int line) const { return hello_.at(static_cast<std::size_t>(line)); }  // 0 to 3
    std::string First(int round) const { return Find(round, {}); }                           // rounds count from 1
    std::string Last(int round) const;
    std::string About(int round, int winOrLose) const { return Find(round, winOrLose); }

    // ── about one golfer ──
    std::string Greeting(const DraftItemData& golfer) const;
    std::string Greeting(const PlayerData& nominee) const;
    std::string AfterRound(int round, const DraftScreenItemData& golfer) const;      // blank for who is out already
    std::string AfterAward(const PlayerData& winner, const PlayerData* mine) const;  // null: was not nominated

private:
    std::string Find(int round, std::optional<int> winOrLose) const;  // the first such line
    std::array<std::string, 4> hello_;
    std::vector<const ConfLiveTVDialog*> lines_;  // of the rounds
};
