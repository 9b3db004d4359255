/*
 * Builds the header of result screens, either from a competition and stage or from a tournament,
 * whose row supplies both. AddTournamentNumber and SetTitle then adjust the names; number first,
 * since after SetTitle the number would land on the title.
 */
#include "career/flow/ResultHeader.h"

#include "career/flow/VOScheduleData.h"
#include "core/GolfDebug.h"
#include "core/MissingData.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"

ResultHeader::ResultHeader(Date time, ConfMatchEnum matchId, int stage, int round) : Time(time), Round(round) {
    const int id = static_cast<int>(matchId);
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(id);
    const ConfScheduleStage* row = ConfTable<ConfScheduleStage>().GetByIDS({id, stage});
    if (!match) GolfDebug::LogError("ResultHead , ConfMatch is null matchId = ", id);
    if (!row) GolfDebug::LogError("ResultHead , ConfScheduleStage is null matchId = ", id, " stage = ", stage);
    MatchName = match ? match->Name : "--";
    StageName = row ? row->Name.Text() : "--";
    // Also applies when both rows are missing: the two "--" are equal, so only one is shown.
    if (StageName == MatchName) StageName.clear();
}

namespace {
// Throws rather than returning null, because the delegating constructor reads MatchId and Stage
// straight from the result.
const ConfSchedule& GetScheduleRow(const VOScheduleData& tournament) {
    if (const ConfSchedule* row = tournament.ConfSchedule()) return *row;
    throw MissingDataError("an event without its row");
}
}  // namespace

ResultHeader::ResultHeader(const VOScheduleData& tournament, Date time)
    : ResultHeader(time, GetScheduleRow(tournament).MatchId, GetScheduleRow(tournament).Stage) {}

void ResultHeader::AddTournamentNumber(int number) {
    // A stage name cleared as a repeat stays empty and gets no number.
    if (!StageName.empty()) {
        StageName = Utility::SafeFormat(i18nManager::i18n("cs_name_round_text"), StageName, number);
    }
}

void ResultHeader::SetTitle(const char* key) { MatchName = std::exchange(StageName, i18nManager::i18n(key)); }
