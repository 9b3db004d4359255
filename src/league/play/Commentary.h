// Comments on strokes: texts for both players, the announcer's voice, and the clip that shows the score.
#pragma once

#include <string>

#include "league/ball/MapInfo.h"
#include "protocol/HoleReport.h"

// For example, "12.4 yards".
std::string FormatDistanceToHole(const MapInfo& map, const proto::StrikeData& strike);

// The comment on the stroke at `index`. A missed turn has a fixed text. For other strokes, the grounds where they
// started and ended, and whether it is a hole in one, select a row of the table. One of the row's texts is picked at
// random, but not one that may still be visible. Empty when no row fits.
std::string GetMessageText(const MapInfo& map, const HoleReport::Strikes& strikes, int index);

// The comments in the players' speech bubbles, on the latest stroke.
std::string GetCommentOnLastStrike(const MapInfo& map, const HoleReport::Strikes& strikes);
std::string GetBlueExtraGameMessage(const MapInfo& map, const proto::StrikeData& playersStrike);
std::string GetRedExtraGameMessage(const MapInfo& map, const proto::StrikeData& opponentsStrike);
// Says how the match ended for the player. `opponentPlayoffStrike` is null when there was none.
std::string GetMatchEndTip(const MapInfo& map, bool won, const proto::StrikeData* opponentPlayoffStrike);

// ── these functions return names of sounds, "" for none ──
const char* GetShotAnnouncementSound(int strength);  // `strength`: millionths of a percent
const char* GetGreenAnnouncementSound(const HoleReport::Strikes& strikes, int par);

// The clip that shows the score when a putt drops.
const char* GetScoreAnimation(int overPar);
