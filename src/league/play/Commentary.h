// Comments on strokes: texts for both players, the announcer's voice, and the clip that shows the score.
#pragma once

#include <string>

#include "league/ball/GolfBallistics.h"
#include "protocol/Reports.h"

// "12.4 yards"
std::string FormatDistanceToHole(const GolfBallistics::MapInfo& map, const proto::StrikeData& strike);

// The comment on the stroke at `index`. The grounds where it started and ended, and whether it is a hole in one, select
// a row of the table. One of the row's texts is picked at random.
std::string GetMessageText(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, int index);

// The comments in the players' speech bubbles, on the latest stroke.
std::string GetSpeakerText(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes);
std::string GetBlueExtraGameMessage(const GolfBallistics::MapInfo& map, const proto::StrikeData& mine);
std::string GetRedExtraGameMessage(const GolfBallistics::MapInfo& map, const proto::StrikeData& other);
// How the match ended for the player; `extra` is the opponent's stroke of the play-off, if there was one.
std::string GetEndTip(const GolfBallistics::MapInfo& map, bool won, const proto::StrikeData* extra);

// ── names of sounds, "" for none ──
const char* GetShootVoice(int strength);  // in millionths of a percent
const char* GetGreenVoice(const Reports::Strikes& strikes, int par);

// The clip that shows the score when a putt drops.
const char* GetScoreClip(int overPar);
