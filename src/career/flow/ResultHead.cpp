/*
 * Builds the date, competition and stage header of result screens from two config tables, logging
 * a missing row and showing "--" for it.
 */
#include "career/flow/ResultHead.h"

#include "core/GolfDebug.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"

ResultHead::ResultHead(Date time, ConfMatchEnum matchId, int stage, int round) : Time(time), Round(round) {
    const int id = static_cast<int>(matchId);
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(id);
    const ConfScheduleStage* row = ConfTable<ConfScheduleStage>().GetByIDS({id, stage});
    if (!match) GolfDebug::LogError("ResultHead , ConfMatch is null matchId = ", id);
    if (!row) GolfDebug::LogError("ResultHead , ConfScheduleStage is null matchId = ", id, " stage = ", stage);
    MatchName = match ? match->Name : "--";
    StageName = row ? row->Name.Text() : "--";
}

// The exchange returns the old stage name for MatchName, so the competition's name is dropped; a
// second call would lose the stage too.
void ResultHead::SetTitle(const char* key) { MatchName = std::exchange(StageName, i18nManager::i18n(key)); }
