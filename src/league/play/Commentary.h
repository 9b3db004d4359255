// What is said of a stroke: lines of text for both players, and the voice of the speaker.
#pragma once

#include <string>

#include "league/ball/GolfBallistics.h"
#include "protocol/Reports.h"

// "12.4 yards"
std::string FormatDistanceToHole(const GolfBallistics::MapInfo& map, const proto::StrikeData& strike);

// Of the stroke at `index`; one of the variants that its grounds allow.
std::string GetMessageText(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, int index);

// In the bubble, of the latest stroke.
std::string GetSpeakerText(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes);
std::string GetBlueExtraGameMessage(const GolfBallistics::MapInfo& map, const proto::StrikeData& mine);
std::string GetRedExtraGameMessage(const GolfBallistics::MapInfo& map, const proto::StrikeData& other);
// How the match ended for the player; `extra` is the opponent's stroke of the playoff, if there was one.
std::string GetEndTip(const GolfBallistics::MapInfo& map, bool won, const proto::StrikeData* extra);

// ── names of sounds, "" for none ──
const char* GetShootVoice(int strength);  // as it was sent
const char* GetGreenVoice(const Reports::Strikes& strikes, int par);

// The clip of the score with which a putt drops.
const char* GetScoreClip(int overPar);
