// Widgets for the page of a pass, in the career and in the league. A pass has levels, each with a free reward and one
// for those who bought the pass. The page hands the rewards over as plain records.
#pragma once

#include "core/Date.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/Items.h"

// The free or the paid reward of a level: one or two items, or none.
struct PassReward {
    std::vector<std::shared_ptr<const IItemData>> items;
    bool isReached = false;  // the player has reached the reward's level
    bool isClaimed = false;
    bool needsVideo = false;      // the player claims the reward by watching a video
    bool isTrackUnlocked = true;  // false: the player would have to buy the pass first
    bool isUseful = true;         // false: of no use now, such as energy for a golfer whose energy is full

    bool IsClaimable() const { return !items.empty() && isReached && !isClaimed && isUseful; }
};

class PassRewardView final : public Component {
public:
    Field<Button> button{this, "button"};
    FieldList<Node> cells{this, "cells"};  // each with an Icon and a Count
    Field<Node> readyLight{this, "readyLight"}, takenMark{this, "takenMark"}, videoMark{this, "videoMark"},
        levelLock{this, "levelLock"}, trackLock{this, "trackLock"};

    void SetData(const PassReward& reward);
};

// The player's progress to the next level.
struct PassProgress {
    int nextLevel = 0;                               // the level at the end of the bar
    std::int64_t points = 0, pointsToNextLevel = 0;  // points since the last level; points from there to the next level
    bool isTop = false;
};

// The top of the page: the player's progress, and how long the pass lasts.
class PassHeader final : public Component {
public:
    Field<Button> levelBgImage{this, "levelBgImage"}, pointImage{this, "pointImage"};  // a click opens an explanation
    Field<Text> levelText{this, "levelText"}, progressText{this, "progressText"}, leftTimeText{this, "leftTimeText"};
    Field<Image> progressFgImage{this, "progressFgImage"};
    Field<RectTransform> progressLightImage{this, "progressLightImage"};  // at the end of the filled part
    Field<Node> nextLevelCaption{this, "nextLevelCaption"}, timePanel{this, "timePanel"};

    void SetData(const PassProgress& progress);
    void SetRemainingTime(TimeSpan remaining);  // below 0: hidden
};
