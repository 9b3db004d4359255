/*
 * Turns the server's ranking into rows and shows them in a scrolling list. LeaderboardRows builds
 * the rows with their rewards, ShowRows passes them to the list, and each list item fills itself
 * from one row. New rows keep the scroll position unless the player's own row was asked for; that
 * wish waits in focusPending_ until there are rows to show.
 */
#include "league/green/screens/GreenLeaderboard.h"

#include <proto/proto_match_green.pb.h>

#include <algorithm>

#include "data/conf/ConfigManger.h"
#include "league/green/GreenScore.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr Color kMuted{170 / 255.f, 222 / 255.f, 195 / 255.f, 1}, kSelfTextColor{54 / 255.f, 1, 0, 1},
    kMedalTextColor{1, 1, 1, 1};
constexpr int kMedalCount = 3;
constexpr std::size_t kMaxRewards = 3;

std::vector<LGItemData> RewardsForRank(int rank, int season) {
    // The row whose range includes this rank. `Rank` is the last rank of a row's range.
    const ConfPvPGreenReward* bestRow = nullptr;
    // The table may be in any order, as the smallest sufficient Rank wins. With rows for 1, 3 and
    // 10, rank 2 gets the row for 3, and rank 11 gets no reward.
    for (const auto& row : ConfTable<ConfPvPGreenReward>().GetList()) {
        if (row.Rank >= rank && (!bestRow || row.Rank < bestRow->Rank)) bestRow = &row;
    }
    if (!bestRow) return {};
    auto rewards = LGRewardUtil::StrToRewardList(GreenScore::GetRewardString(*bestRow, season));
    // Taking the smaller size means that this only shortens the list and never adds empty rewards.
    rewards.resize(std::min(rewards.size(), kMaxRewards));
    return rewards;
}
}  // namespace

void LGGreenChallengeRankItem::SetData(int index, LGGreenChallengeRankData& data) {
    stripes->SetLight(index % 2 == 0);
    const int rank = data.Rank.rank();
    const bool hasMedal = rank >= 1 && rank <= kMedalCount;
    rankIcon->GetNode()->SetActive(hasMedal);
    if (hasMedal) rankIcon->sprite = IconUtil::GetRankMedal(rank);
    rankText->text = std::to_string(rank);
    rankText->color = hasMedal ? kMedalTextColor : kMuted;
    playerText->text = data.Rank.has_role() && data.Rank.role().has_name()
                           ? data.Rank.role().name()
                           : UIUtil::Local("cs_green_enter_unknown_player");
    playerText->color = data.IsSelf ? kSelfTextColor : kMuted;
    const GreenScore::Score score = GreenScore::DecodeScore(data.Rank.record());
    strokesText->text = std::to_string(score.strokes);
    timeText->text = GreenScore::FormatTime(score.seconds);
    // Slots without a reward are switched off, in case the item showed a row with more of them
    // before.
    for (int i = 0; i < rewardItems.Count(); ++i) {
        const bool hasReward = i < std::ssize(data.Rewards);
        rewardItems[i]->GetNode()->SetActive(hasReward);
        if (hasReward) rewardItems[i]->SetData(data.Rewards[static_cast<std::size_t>(i)], true);
    }
}

void LGGreenChallengeRankOSA::ShowRows(Datas rows, bool focusSelf) {
    // A later call without focus must not cancel a request that is still waiting.
    focusPending_ |= focusSelf;
    SetData(std::move(rows));
}

bool LGGreenChallengeRankOSA::SetData(Datas rows) {
    std::optional<float> position;
    // The position has to be read before the base class replaces the rows.
    if (IsReady() && !shown_.empty() && !focusPending_) position = NormalizedPosition();
    // On failure, or with no rows, the method leaves before the request is cleared, so the next
    // filled list still jumps to the player.
    if (!MyItemOSABase::SetData(std::move(rows))) return false;
    if (shown_.empty()) return true;
    if (std::exchange(focusPending_, false)) {
        const auto playersRow = std::ranges::find_if(shown_, [](const auto& row) { return row->IsSelf; });
        // If the player has no row, the list jumps to the first one.
        JumpTo(playersRow == shown_.end() ? 0 : static_cast<int>(playersRow - shown_.begin()), 0.5f, 0.5f);
    } else if (position) {
        ScrollToNormalizedPosition(*position, 0);
    }
    return true;
}

LGGreenChallengeRankOSA::Datas LeaderboardRows(const proto::GetMatchGreenRankResp& reply, int season,
                                               std::int64_t playerUid) {
    LGGreenChallengeRankOSA::Datas rows;
    const auto addRow = [&](const proto::RankData& rank) {
        // Ranks start at 1, so a lower value means that there is no place to show.
        if (rank.rank() < 1) return;
        auto row = std::make_shared<LGGreenChallengeRankData>();
        row->Rank = rank;
        row->IsSelf = rank.has_role() && rank.role().uid() == playerUid;
        row->Rewards = RewardsForRank(rank.rank(), season);
        rows.push_back(std::move(row));
    };
    for (const auto& rank : reply.ranks()) addRow(rank);
    // The player's own entry is added at the end if the list lacks that rank, for example rank 250
    // after the first 100. Without an own entry the rank is 0, which no row has; addRow then
    // receives an empty message and drops it.
    const int playersRank = reply.has_myrank() ? reply.myrank().rank() : 0;
    if (std::ranges::none_of(rows, [playersRank](const auto& row) { return row->Rank.rank() == playersRank; }))
        addRow(reply.myrank());
    return rows;
}
