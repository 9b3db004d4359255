#include "league/play/screens/FightPart.h"

#include "engine/canvas/Image.h"
#include "league/LG.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/Yards.h"
#include "ui/common/IconUtil.h"

Reports::Strikes MyStrikes() {
    const proto::ReportData* const report = LG::Match().MyReportData();
    return report ? report->strikes() : Reports::Strikes();
}

Lie FightState::NowLie() const { return GetNowLie(*mapInfo, MyStrikes(), extra.IsOn()); }

ConfPvpClubEnum FightState::NowClub() const { return GetBestClub(*mapInfo, NowLie(), extra.IsOn()); }

bool FightState::IsOnGreen() const { return mapInfo && NowLie().ground == ConfPvpGroundTypeEnum::GREEN; }

void FightState::ShowLand(Image* picture) const {
    picture->sprite = IconUtil::GetPvpMap("land/" + hole.mapId);
    const auto size = static_cast<float>(YardsToMeters(kLandYards) * mapInfo->pixelPerMeter);
    picture->Rect()->SetSizeDelta({size, size});
}

int GetClubStar(ConfPvpClubEnum club) {
    return PlayerRecords::GetClubStar(LG::Data().UpdateListData(), static_cast<int>(club));
}
