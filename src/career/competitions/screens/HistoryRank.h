// The golfer's places in past seasons. Their cells are revealed one after another.
#pragma once

#include "career/flow/RankData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/MyItemOSABase.h"

class HistoryRankItem final : public MyOSAItemBase<HistoryRankData> {
public:
    Field<Text> yearText{this, "yearText"}, rankText{this, "rankText"}, leagueName{this, "leagueName"};
    Field<Image> rankIcon{this, "rankIcon"};
    Field<RectTransform> mask{this, "mask"};  // only what is inside it is visible
    Value<float> maskWidth{this, "maskWidth", 220};
    Value<Color> firstColor{this, "firstColor"}, secondColor{this, "secondColor"}, thirdColor{this, "thirdColor"},
        otherColor{this, "otherColor"};

    void SetData(int index, HistoryRankData& data) override;
    void PlayShowAnim(float delay);
};

class HistoryRankOSA final : public MyItemOSABase<HistoryRankItem, HistoryRankData> {
public:
    bool SetData(Datas datas) override;
    void PlayShowAnim();
};
