/*
 * Turns a player's report into the one text that the result shows for it, a distance after a
 * play-off and otherwise a number of strokes.
 */
#include "league/duel/screens/LGMatchEndData.h"

#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/play/Commentary.h"
#include "protocol/HoleReport.h"

std::string StrokesOrDistanceText(const proto::Role& role, const LGMatchEndData& data, const MapInfo* mapInfo) {
    const proto::ReportData& report = data.GetReport(role);
    const auto& strikes = report.strikes();
    if (data.IsExtra) {
        const proto::StrikeData* lastStrike = HoleReport::PlayoffStroke(report);
        // Without a play-off stroke, the last ordinary one is measured; without any strokes, the
        // text is empty.
        if (!lastStrike && !strikes.empty()) lastStrike = &*strikes.rbegin();
        return lastStrike && mapInfo ? FormatDistanceToHole(*mapInfo, *lastStrike) : "";
    }
    std::string text = Utility::SafeFormat(i18nManager::i18n("cs_lg_match_end_item_strikes_text_prefab"),
                                           HoleReport::CountStrokes(strikes));
    // The tie is judged from both reports, whichever role was passed. At 4 against 4, each player
    // who holed out gets the addition; at 4 against 5, neither does.
    const bool tied =
        HoleReport::CountStrokes(data.MyReport().strikes()) == HoleReport::CountStrokes(data.EnemyReport().strikes());
    const bool holed = !strikes.empty() && strikes.rbegin()->m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    return tied && holed ? text + i18nManager::i18n("cs_lg_match_end_holed") : text;
}
