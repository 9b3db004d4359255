// A talent group's stars, and the progress towards the next one.
#pragma once

#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

struct ConfTalentGroup;

class TalentGroupBar final : public Component {
public:
    FieldList<DarkLightItem> ballItemList{this, "ballItemList"};
    Field<Image> progressFgImage{this, "progressFgImage"};
    Field<Text> progressPointText{this, "progressPointText", kOptional};

    // With `needAnim`, a newly won star pops up, and the bar then starts again from 0. `callerName` is for the log.
    void SetData(const ConfTalentGroup& group, bool needAnim, const char* callerName);

private:
    void ShowStars(int count, int pictureIndex, bool needAnim);
    void AnimateBarTo(float fill, Color color);
    Sequence barSeq_;
};
