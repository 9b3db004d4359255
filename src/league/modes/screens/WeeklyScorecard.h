// The holes of a weekly round side by side: par, strokes and points of each.
#pragma once

#include "engine/canvas/Text.h"
#include "protocol/Messages.h"
#include "ui/common/SmallWidgets.h"

class WeeklyScorecard final : public Component {
public:
    // Each list has one entry per hole.
    FieldList<Text> mapNameTexts{this, "mapNameTexts"}, parNumTexts{this, "parNumTexts"},
        scoreNumTexts{this, "scoreNumTexts"};
    FieldList<GrossItem> grossItems{this, "grossItems"};

    template <class Push>
    void SetData(const Push& push) {
        Show(push.courseid(), push.pars(), push.strokes(), push.scores());
    }

private:
    using Numbers = google::protobuf::RepeatedField<std::int32_t>;
    void Show(int courseId, const Numbers& pars, const Numbers& strokes, const Numbers& scores);
};
