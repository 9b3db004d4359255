// What the page of a pass is made of, for the career and for the league: whoever knows the pass hands over plain
// records.
#pragma once

#include "core/Date.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/Items.h"

// What a level brings on one of its two sides: one or two things.
struct PassReward {
    std::vector<std::shared_ptr<const IItemData>> items;
    bool reached = false;   // its level
    bool taken = false;     // the player has it
    bool forVideo = false;  // a video pays for it
    bool bought = true;     // its side of the pass
    bool useful = true;     // now; a golfer may have all the energy there is

    bool Ready() const { return !items.empty() && reached && !taken && useful; }
};

class PassRewardView final : public Component {
public:
    Field<Button> button{this, "button"};
    FieldList<Node> cells{this, "cells"};  // each with an Icon and a Count
    Field<Node> readyLight{this, "readyLight"}, takenMark{this, "takenMark"}, videoMark{this, "videoMark"},
        levelLock{this, "levelLock"}, trackLock{this, "trackLock"};

    void SetData(const PassReward& reward);
};

// How far the player has climbed, and for how long the pass lasts.
struct PassProgress {
    int nextLevel = 0;                    // that the bar leads to
    std::int64_t points = 0, needed = 0;  // since the last level, and from there to the next
    bool isTop = false;
};

class PassHead final : public Component {
public:
    Field<Button> levelBgImage{this, "levelBgImage"}, pointImage{this, "pointImage"};  // explain themselves
    Field<Text> levelText{this, "levelText"}, progressText{this, "progressText"}, leftTimeText{this, "leftTimeText"};
    Field<Image> progressFgImage{this, "progressFgImage"};
    Field<RectTransform> progressLightImage{this, "progressLightImage"};  // at the bar's end
    Field<Node> timePanel{this, "timePanel"};

    void SetData(const PassProgress& progress);
    void SetLeftTime(TimeSpan left);  // below 0: hidden
};
