// A group's stars, and how far it is to the next one.
#pragma once

#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

struct ConfTalentGroup;

class TalentGroupBar final : public Component {
public:
    FieldList<DarkLightItem> ballItemList{this, "ballItemList"};
    Field<Image> progressFgImage{this, "progressFgImage"};
    Field<Text> progressPointText{this, "progressPointText", kOptional};

    // A star that was won since the last time pops up, and the bar runs on from nothing. `place` stands in the log.
    void SetData(const ConfTalentGroup& group, bool needAnim, const char* place);

private:
    void ShowStars(int count, int picture, bool needAnim);
    void RunTo(float fill, Color color);
    Sequence barSeq_;
};
