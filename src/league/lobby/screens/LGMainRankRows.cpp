/*
 * Turns one leaderboard record into the texts of a row. Each SetData hands the row its index and
 * rank data plus two column texts: the conquest and birdie rows unpack the record into holes and
 * seconds, while the cup row leaves its first column empty.
 */
#include "league/lobby/screens/LGMainRankRows.h"

#include "core/Utility.h"
#include "protocol/RankRecords.h"
#include "ui/common/UIUtil.h"

namespace {
// From exactly 86400 seconds on, days and whole hours are shown and the rest is cut off: 95000
// seconds give 1 day and 8600 / 3600 = 2 hours, so "1d 2h".
std::string FormatDuration(std::int64_t seconds) {
    constexpr std::int64_t kHour = 3600, kDay = 24 * kHour;
    return seconds < kDay ? Utility::FormatLeftTime(static_cast<int>(seconds))
                          : Utility::SafeFormat("{0}d {1}h", seconds / kDay, seconds % kDay / kHour);
}
}  // namespace

void LGMainRankItem::SetData(int index, LGMainRankData& data) {
    row->Show(index, data.rankData, {"", std::to_string(data.rankData.role().cup())});
}

void LGConquestCourseMatchRankUIItem::SetData(int index, LGMainRankData& data) {
    const ConquestRecord record = ConquestRecord::Unpack(data.rankData.record());
    row->Show(index, data.rankData, {std::to_string(record.holes), FormatDuration(record.seconds)});
}

void LGMainBirdieMatchRankItem::SetData(int index, LGMainRankData& data) {
    const BirdieRecord record = BirdieRecord::Unpack(data.rankData.record());
    row->Show(index, data.rankData, {std::to_string(record.holes), FormatDuration(record.seconds)});
}

void LGCupRankWindowItem::SetData(int index, LGMainRankData& data) {
    // Both nodes are switched on every call, so an item that last showed a gap can show a rank
    // next, and the other way round.
    const bool isGap = data.rankChangeNum > 0;
    row->GetNode()->SetActive(!isGap);
    rankChangePanel->SetActive(isGap);
    if (!isGap) return LGMainRankItem::SetData(index, data);
    rankChangeNumText->text =
        Utility::SafeFormat(UIUtil::Local("cs_lg_cup_rank_window_item_rank_change_num_prefab"), data.rankChangeNum);
}
