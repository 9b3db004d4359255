#include "league/green/screens/GreenLeaderboard.h"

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

std::vector<LGItemData> RewardsForRank(int place, int season) {
    // The row whose range includes this rank. `Rank` is the last rank of a row's range.
    const ConfPvPGreenReward* band = nullptr;
    for (const auto& row : ConfTable<ConfPvPGreenReward>().GetList()) {
        if (row.Rank >= place && (!band || row.Rank < band->Rank)) band = &row;
    }
    if (!band) return {};
    auto rewards = LGRewardUtil::StrToRewardList(GreenScore::GetRewardString(*band, season));
    rewards.resize(std::min(rewards.size(), kMaxRewards));
    return rewards;
}
}  // namespace

void LGGreenChallengeRankItem::SetData(int index, LGGreenChallengeRankData& data) {
    stripes->SetLight(index % 2 == 0);
    const int place = data.Rank.rank();
    const bool hasMedal = place >= 1 && place <= kMedalCount;
    rankIcon->GetNode()->SetActive(hasMedal);
    if (hasMedal) rankIcon->sprite = IconUtil::GetRankMedal(place);
    rankText->text = std::to_string(place);
    rankText->color = hasMedal ? kMedalTextColor : kMuted;
    playerText->text = data.Rank.has_role() && data.Rank.role().has_name()
                           ? data.Rank.role().name()
                           : UIUtil::Local("cs_green_enter_unknown_player");
    playerText->color = data.IsSelf ? kSelfTextColor : kMuted;
    const GreenScore::Score score = GreenScore::DecodeScore(data.Rank.record());
    strokesText->text = std::to_string(score.strokes);
    timeText->text = GreenScore::FormatTime(score.seconds);
    for (int i = 0; i < rewardItems.Count(); ++i) {
        const bool isThere = i < std::ssize(data.Rewards);
        rewardItems[i]->GetNode()->SetActive(isThere);
        if (isThere) rewardItems[i]->SetData(data.Rewards[static_cast<std::size_t>(i)], true);
    }
}

void LGGreenChallengeRankOSA::ShowRows(Datas rows, bool focusSelf) {
    focusPending_ |= focusSelf;
    SetData(std::move(rows));
}

bool LGGreenChallengeRankOSA::SetData(Datas rows) {
    std::optional<float> position;
    if (Ready() && !shown_.empty() && !focusPending_) position = Position();
    if (!MyItemOSABase::SetData(std::move(rows))) return false;
    if (shown_.empty()) return true;
    if (std::exchange(focusPending_, false)) {
        const auto own = std::ranges::find_if(shown_, [](const auto& row) { return row->IsSelf; });
        JumpTo(own == shown_.end() ? 0 : static_cast<int>(own - shown_.begin()), 0.5f, 0.5f);
    } else if (position) {
        ScrollToNormalizedPosition(*position, 0);
    }
    return true;
}

LGGreenChallengeRankOSA::Datas LeaderboardRows(const proto::GetMatchGreenRankResp& board, int season,
                                               std::int64_t playerUid) {
    LGGreenChallengeRankOSA::Datas rows;
    const auto add = [&](const proto::RankData& rank) {
        if (rank.rank() < 1) return;
        auto row = std::make_shared<LGGreenChallengeRankData>();
        row->Rank = rank;
        row->IsSelf = rank.has_role() && rank.role().uid() == playerUid;
        row->Rewards = RewardsForRank(rank.rank(), season);
        rows.push_back(std::move(row));
    };
    for (const auto& rank : board.ranks()) add(rank);
    const int own = board.has_myrank() ? board.myrank().rank() : 0;
    if (std::ranges::none_of(rows, [own](const auto& row) { return row->Rank.rank() == own; })) add(board.myrank());
    return rows;
}
