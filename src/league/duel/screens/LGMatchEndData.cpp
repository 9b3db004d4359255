#include "league/duel/screens/LGMatchEndData.h"

#include "core/Utility.h"
#include "core/i18nManager.h"
#include "league/play/Commentary.h"
#include "protocol/Reports.h"

std::string StrikesText(const proto::Role& role, const LGMatchEndData& data, const GolfBallistics::MapInfo* mapInfo) {
    const proto::ReportData& report = data.GetReport(role);
    const auto& strikes = report.strikes();
    if (data.IsExtra) {
        const proto::StrikeData* last = Reports::Playoff(report);
        if (!last && !strikes.empty()) last = &*strikes.rbegin();
        return last && mapInfo ? FormatDistanceToHole(*mapInfo, *last) : "";
    }
    std::string text =
        Utility::SafeFormat(i18nManager::i18n("cs_lg_match_end_item_strikes_text_prefab"), Reports::Count(strikes));
    const bool tied = Reports::Count(data.MyReport().strikes()) == Reports::Count(data.EnemyReport().strikes());
    const bool holed = !strikes.empty() && strikes.rbegin()->m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    return tied && holed ? text + i18nManager::i18n("cs_lg_match_end_holed") : text;
}
