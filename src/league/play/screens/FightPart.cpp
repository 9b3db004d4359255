#include "league/play/screens/FightPart.h"

#include "league/LG.h"

Lie FightState::NowLie() const {
    const proto::ReportData* const report = LG::Match().MyReportData();
    return GetNowLie(*mapInfo, report ? report->strikes() : Reports::Strikes(), extra.IsOn());
}

ConfPvpClubEnum FightState::NowClub() const { return GetBestClub(*mapInfo, NowLie(), extra.IsOn()); }

bool FightState::IsOnGreen() const { return mapInfo && NowLie().ground == ConfPvpGroundTypeEnum::GREEN; }

int GetClubStar(ConfPvpClubEnum club) {
    return PlayerRecords::GetClubStar(LG::Data().UpdateListData(), static_cast<int>(club));
}
