#include "league/play/screens/FightPart.h"

#include "league/LG.h"

Reports::Strikes MyStrikes() {
    const proto::ReportData* const report = LG::Match().MyReportData();
    return report ? report->strikes() : Reports::Strikes();
}

Lie FightState::NowLie() const { return GetNowLie(*mapInfo, MyStrikes(), extra.IsOn()); }

ConfPvpClubEnum FightState::NowClub() const { return GetBestClub(*mapInfo, NowLie(), extra.IsOn()); }

bool FightState::IsOnGreen() const { return mapInfo && NowLie().ground == ConfPvpGroundTypeEnum::GREEN; }

int GetClubStar(ConfPvpClubEnum club) {
    return PlayerRecords::GetClubStar(LG::Data().UpdateListData(), static_cast<int>(club));
}
