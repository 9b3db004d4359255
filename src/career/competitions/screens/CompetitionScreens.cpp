/*
 * Registers the components of the competition screens, then the previews that show them.
 * Components that other templates place on their nodes by class name go to Classes, while screens
 * and rows go to Templates. A screen depends on both, because its template can name lists and
 * parts that are registered here on their own.
 */
#include "career/competitions/screens/CompetitionScreens.h"

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/competitions/screens/BattleTeamRecordUI.h"
#include "career/competitions/screens/BattleTeamResultUI.h"
#include "career/competitions/screens/CircuitUI.h"
#include "career/competitions/screens/CourseInfoUI.h"
#include "career/competitions/screens/HistoryRank.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/competitions/screens/SeasonRankUI.h"
#include "career/competitions/screens/SeasonSummaryItem.h"
#include "career/competitions/screens/Surroundings.h"
#include "career/competitions/screens/WorldRankUI.h"
#include "engine/template/Templates.h"

void RegisterCompetitionScreens() {
    // Classes that sit on a node of another template. IRankChangeRow, for example, is put next to
    // the row's own class.
    Classes::Add<HoleGrossOSA>();
    Classes::Add<IRankChangeRow>();
    Classes::Add<BattlePlayersDataOSA>();
    Classes::Add<RankOSA>();
    Classes::Add<DuelSides>();
    Classes::Add<CourseCard>();

    Templates::Add<CourseStars>();
    Classes::Add<BattleTeamPlayerResultOSA>();
    Classes::Add<BlueRedResultOSA>();
    Classes::Add<HistoryRankOSA>();

    // A list and its row are registered separately: HistoryRankOSA is among the classes above,
    // HistoryRankItem among the templates here. A new list needs both entries.
    Templates::Add<PlaceInfoItem>();
    Templates::Add<CourseInfoUI>();
    Templates::Add<CircuitUI>();
    Templates::Add<HoleItem>();
    Templates::Add<UpNumItem>();
    Templates::Add<BattleStrokePlayHolesUI>();
    Templates::Add<HoleGrossItem>();
    Templates::Add<BattleStrokePlayHoleItem>();
    Templates::Add<StandingTexts>();
    Templates::Add<BattlePlayerDataItem>();
    Templates::Add<BattlePlayerCGLPlayoffDataItem>();
    Templates::Add<BattlePlayersDataUI>();
    Templates::Add<BattleComTopInfoItem>();
    Templates::Add<RankItem>();
    Templates::Add<HistoryRankItem>();
    Templates::Add<SeasonRankUI>();
    Templates::Add<WorldRankUI>();
    Templates::Add<PointInfoItem>();
    Templates::Add<Surroundings>();
    Templates::Add<HoleUpItem>();
    Templates::Add<BattleTeamPlayerResultItem>();
    Templates::Add<BattleTeamResultUI>();
    Templates::Add<BlueRedResultItem>();
    Templates::Add<BattleTeamRecordUI>();
    Templates::Add<SeasonSummaryItem>();
    // The previews come last, after the types they show. A name such as "UpNumItem:3" starts with
    // a type registered above.
    RegisterCompetitionScreenPreviews();
    RegisterLeaderboardScreenPreviews();
}
