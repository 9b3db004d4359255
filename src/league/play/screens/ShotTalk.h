// What is said of strokes: a bubble for each player, the feed of the hole, and the counters above the map.
#pragma once

#include "league/play/screens/FightPart.h"

class ShotTalk final : public FightPart {
public:
    void InitTopShotsInfo();
    void RefreshMyTopShotCount(bool playAnim);
    void SetEnemyTopShotCount(int count, bool playAnim);
    void PlayAllMyMessage();
    void PlayOnceMessageAnim(const std::string& messageStr);  // blank: what the latest stroke deserves
    void PlayOnceExtraMessage();                              // the playoff begins
    void RefreshMySpeakerContent();
    void RefreshEnemySpeakerContent(const Reports::Strikes& strikes);
    void Clear() override;
};
