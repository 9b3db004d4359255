/*
 * Answers questions about the player's next stroke from two sources: the strokes in the match's
 * report, and the map and play-off state in FightState. Nothing is cached, so each call reflects
 * the current report.
 */
#include "league/play/screens/FightPart.h"

#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Image.h"
#include "league/LG.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/Yards.h"
#include "ui/common/IconUtil.h"

HoleReport::Strikes MyStrikesOnCurrentHole() {
    const proto::ReportData* const report = LG::Match().MyReportData();
    return report ? report->strikes() : HoleReport::Strikes();
}

Lie FightState::CurrentLie() const { return GetCurrentLie(*mapInfo, MyStrikesOnCurrentHole(), extraGame.HasStarted()); }

ConfPvpClubEnum FightState::CurrentClub() const { return GetBestClub(*mapInfo, CurrentLie(), extraGame.HasStarted()); }

// Tests the map first, because CurrentLie dereferences it.
bool FightState::IsOnGreen() const { return mapInfo && CurrentLie().ground == ConfPvpGroundTypeEnum::GREEN; }

void FightState::ShowSurroundingLand(Image* picture) const {
    picture->sprite = IconUtil::GetPvpMap("land/" + hole.mapId);
    // Yards become metres, then pixels: 100 yards at 2 pixels per metre give about 183 units.
    const auto size = static_cast<float>(YardsToMeters(kLandPictureYards) * mapInfo->pixelPerMeter);
    picture->Rect()->SetSizeDelta({size, size});
}

int GetClubStar(ConfPvpClubEnum club) {
    return PlayerRecords::GetClubStar(LG::Data().UpdateListData(), static_cast<int>(club));
}
