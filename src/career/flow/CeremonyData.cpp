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

PreHOFData IdToData(int year, int id) {
    const RoleMiniData& role = FastLink::RoleMiniData();
    if (id == FastLink::RoleId()) return {true, year, role.name, role.country};
    if (const ConfHofNpc* npc = ConfTable<ConfHofNpc>().GetByID(id)) {
        return {false, year, npc->Name, static_cast<ConfCountryEnum>(npc->Country)};
    }
    GolfDebug::LogError("ConfHofNpc is null, id = ", id);
    return {false, year, "--"};
}

HOFItemData Class(int year, const std::vector<int>& ids) {
    HOFItemData row;
    for (const int id : ids | std::views::take(kHallOfFameGolfersPerYear))
        row.ThreePreHOFData.push_back(IdToData(year, id));
    return row;
}

std::string Fill(const std::string& line, const PlayerData& golfer) {
    return Utility::SafeFormat(line, i18nEnumTool::Name(Country(golfer)), Name(golfer));
}
}  // namespace

std::vector<HOFItemData> VOHOFData::Classes() const {
    const int today = FastLink::Today().Year();
    std::map<int, HOFItemData> classes;
    for (const auto& [year, ids] : PreviousList) {
        if (year != today) classes[year] = Class(year, ids);
    }
    std::vector<HOFItemData> rows;
    for (const auto& [year, row] : classes) rows.push_back(row);
    rows.push_back(Class(today, CurrentList));
    return rows;
}

DraftItemData::DraftItemData(int playerId, const std::string& playerName, int teamId, std::string teamName)
    : PlayerId(playerId),
      PlayerName(playerId == FastLink::RoleId() ? FastLink::RoleMiniData().name : playerName),
      IsPlayer(playerId == FastLink::RoleId()),
      TeamId(teamId),
      TeamName(std::move(teamName)) {}

std::vector<DraftScreenItemData> VODraftData::Rounds() const {
    const int count = static_cast<int>(PlayerList.size()), losers = std::max(0, count - SelectCount);
    // Golfers knocked out per round. The last round also takes the remainder. When there are fewer losers than rounds,
    // all are out in the first.
    const int each = losers / kRounds;
    std::vector<DraftScreenItemData> rounds;
    for (int place = 0; place < count; ++place) {
        const int fromBelow = count - 1 - place;
        const bool wins = place < SelectCount;
        const int round = each == 0 ? 0 : std::min(fromBelow / each, kRounds - 1);
        rounds.push_back({PlayerList[static_cast<std::size_t>(place)], wins, wins ? -1 : round});
    }
    return rounds;
}

// ── the commentator ──

Commentary::Commentary(LiveTV show) {
    std::vector<const ConfLiveTVDialog*> hello;
    for (const ConfLiveTVDialog& row : ConfTable<ConfLiveTVDialog>().GetList()) {
        if (row.Type == static_cast<int>(show)) (row.Round == 0 ? hello : lines_).push_back(&row);
    }
    if (hello.size() != hello_.size()) {
        GolfDebug::LogError("helloList.Count != 4");
        lines_.clear();
        return;
    }
    std::ranges::transform(hello, hello_.begin(), [](const auto* row) { return row->Text.Text(); });
}

std::string Commentary::Find(int round, std::optional<int> winOrLose) const {
    const auto line = std::ranges::find_if(lines_, [&](const auto* row) {
        return row->Round == round && row->WinOrLose == winOrLose.value_or(row->WinOrLose);
    });
    return line == lines_.end() ? "" : (*line)->Text.Text();
}

std::string Commentary::Last(int round) const {
    const auto line =
        std::find_if(lines_.rbegin(), lines_.rend(), [&](const auto* row) { return row->Round == round; });
    return line == lines_.rend() ? "" : (*line)->Text.Text();
}

std::string Commentary::Greeting(const DraftItemData& golfer) const {
    return Utility::SafeFormat(Hello(2), golfer.TeamName, golfer.PlayerName);
}

std::string Commentary::Greeting(const PlayerData& nominee) const { return Fill(Hello(2), nominee); }

std::string Commentary::CommentAfterRound(int round, const DraftScreenItemData& golfer) const {
    enum { GoesOn = 1, IsOut };
    const int lost = golfer.loseRound + 1;  // round in which the golfer was knocked out, from 1; 0: never
    if (lost > 0 && lost < round) return "";
    return Utility::SafeFormat(About(round, lost == round ? IsOut : GoesOn), golfer.draftItemData.TeamName,
                               golfer.draftItemData.PlayerName);
}

std::string Commentary::CommentAfterAward(const PlayerData& winner, const PlayerData* mine) const {
    enum { Nominated = 1, Won };
    const bool hearsWinner = !mine || mine->playerId == winner.playerId;
    return hearsWinner ? Fill(About(1, Won), winner) : Fill(About(1, Nominated), *mine);
}
