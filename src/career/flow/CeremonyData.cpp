/*
 * Turns golfer ids and ranked lists into rows for the hall of fame and the draft, and fills in the
 * commentator's sentences. KnockoutResults decides who moves up and in which round the others
 * fall; CommentAfterRound reads that result to choose a line. Commentary collects the lines of one
 * show when it is constructed, and its other methods only search what was collected then.
 */
#include "career/flow/CeremonyData.h"

#include <algorithm>
#include <map>
#include <ranges>

#include "career/sim/Entrants.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
constexpr std::size_t kHallOfFameGolfersPerYear = 3;

// The player's own id is tested first, so it never reaches the ConfHofNpc table. For an unknown id
// the country keeps its default value.
PreHOFData IdToData(int year, int id) {
    const RoleMiniData& role = FastLink::RoleMiniData();
    if (id == FastLink::RoleId()) return {true, year, role.name, role.country};
    if (const ConfHofNpc* npc = ConfTable<ConfHofNpc>().GetByID(id)) {
        return {false, year, npc->Name, npc->Country};
    }
    GolfDebug::LogError("ConfHofNpc is null, id = ", id);
    return {false, year, "--"};
}

HOFItemData MakeYearItem(int year, const std::vector<int>& ids) {
    HOFItemData row;
    for (const int id : ids | std::views::take(kHallOfFameGolfersPerYear))
        row.ThreePreHOFData.push_back(IdToData(year, id));
    return row;
}

// Fills in the country first and the name second, so the placeholders of the line have to expect
// them in this order.
std::string InsertGolferName(const std::string& line, const PlayerData& golfer) {
    return Utility::SafeFormat(line, i18nEnumTool::Name(Country(golfer)), Name(golfer));
}
}  // namespace

std::vector<HOFItemData> VOHOFData::GolfersByYear() const {
    const int today = FastLink::Today().Year();
    // The map sorts the years in ascending order, whatever the order in PreviousList.
    std::map<int, HOFItemData> itemsByYear;
    for (const auto& [year, ids] : PreviousList) {
        // This year's golfers come from CurrentList below. Without the test this year could appear
        // twice.
        if (year != today) itemsByYear[year] = MakeYearItem(year, ids);
    }
    std::vector<HOFItemData> rows;
    for (const auto& [year, row] : itemsByYear) rows.push_back(row);
    // Added even when CurrentList is empty, so the last row always stands for this year.
    rows.push_back(MakeYearItem(today, CurrentList));
    return rows;
}

DraftItemData::DraftItemData(int playerId, const std::string& playerName, int teamId, std::string teamName)
    : PlayerId(playerId),
      PlayerName(playerId == FastLink::RoleId() ? FastLink::RoleMiniData().name : playerName),
      IsPlayer(playerId == FastLink::RoleId()),
      TeamId(teamId),
      TeamName(std::move(teamName)) {}

// With 10 golfers and SelectCount 3 there are 7 losers, 2 per round. Indices 9 and 8 are out in
// round 0, 7 and 6 in round 1, and 5, 4 and 3 in round 2.
std::vector<DraftScreenItemData> VODraftData::KnockoutResults() const {
    const int count = static_cast<int>(PlayerList.size()), losers = std::max(0, count - SelectCount);
    // Golfers knocked out per round. The last round also takes the remainder. When there are fewer losers than rounds,
    // all are out in the first.
    const int losersPerRound = losers / kRoundCount;
    std::vector<DraftScreenItemData> rounds;
    for (int index = 0; index < count; ++index) {
        const int indexFromWorst = count - 1 - index;
        const bool movesUp = index < SelectCount;
        // The test for 0 prevents a division by zero. For index 3 in the example, 6 / 2 gives 3,
        // which the minimum brings back to the last round, 2.
        const int round = losersPerRound == 0 ? 0 : std::min(indexFromWorst / losersPerRound, kRoundCount - 1);
        rounds.push_back({PlayerList[static_cast<std::size_t>(index)], movesUp, movesUp ? -1 : round});
    }
    return rounds;
}

// ── the commentator ──

Commentary::Commentary(LiveTV show) {
    std::vector<const ConfLiveTVDialog*> openingRows;
    for (const ConfLiveTVDialog& row : ConfTable<ConfLiveTVDialog>().GetList()) {
        // Round 0 marks the opening lines. Both lists keep the order of the table, on which the
        // searches for the first and the last line depend.
        if (row.Type == static_cast<int>(show)) (row.Round == 0 ? openingRows : roundLines_).push_back(&row);
    }
    // The array has a fixed size, so the copy below may only run when the count fits exactly. On a
    // mismatch the round lines are dropped too, which leaves the object as if default-constructed.
    if (openingRows.size() != openingLines_.size()) {
        GolfDebug::LogError("helloList.Count != 4");
        roundLines_.clear();
        return;
    }
    std::ranges::transform(openingRows, openingLines_.begin(), [](const auto* row) { return row->Text.Text(); });
}

std::string Commentary::FindLine(int round, std::optional<Result> result) const {
    // Without a result, the first row of the round fits, whatever its WinOrLose.
    const auto line = std::ranges::find_if(
        roundLines_, [&](const auto* row) { return row->Round == round && (!result || row->WinOrLose == *result); });
    return line == roundLines_.end() ? "" : (*line)->Text.Text();
}

std::string Commentary::LastLineOfRound(int round) const {
    // Searches from the back. If a round has just one line, this is also its first line.
    const auto line =
        std::find_if(roundLines_.rbegin(), roundLines_.rend(), [&](const auto* row) { return row->Round == round; });
    return line == roundLines_.rend() ? "" : (*line)->Text.Text();
}

std::string Commentary::Introduction(const DraftItemData& golfer) const {
    return Utility::SafeFormat(OpeningLine(2), golfer.TeamName, golfer.PlayerName);
}

std::string Commentary::Introduction(const PlayerData& nominee) const {
    return InsertGolferName(OpeningLine(2), nominee);
}

std::string Commentary::CommentAfterRound(int round, const DraftScreenItemData& golfer) const {
    // With loseRound 1 this is 2: the golfer stays in after round 1, is out after round 2 and gets
    // no comment after round 3.
    const int knockoutRound = golfer.loseRound + 1;  // round in which the golfer was knocked out, from 1; 0: never
    if (knockoutRound > 0 && knockoutRound < round) return "";
    return Utility::SafeFormat(FindLine(round, knockoutRound == round ? IsOut : StaysIn), golfer.draftItemData.TeamName,
                               golfer.draftItemData.PlayerName);
}

std::string Commentary::CommentAfterAward(const PlayerData& winner, const PlayerData* playersGolfer) const {
    // The award has a single round, so both kinds of line are looked up under round 1.
    const bool isAboutWinner = !playersGolfer || playersGolfer->playerId == winner.playerId;
    return isAboutWinner ? InsertGolferName(FindLine(1, Won), winner)
                         : InsertGolferName(FindLine(1, Nominated), *playersGolfer);
}
