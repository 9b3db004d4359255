// The final ranking of all teams in a college tournament. Opens over CGLChampionUI.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "ui/framework/Screen.h"

struct CGLChampionTeamRankUIProperties : IScreenProperties {
    CGLChampionTeamRankUIProperties() = default;
    explicit CGLChampionTeamRankUIProperties(RankRows datas) : datas(std::move(datas)) {}
    RankRows datas;
};

class CGLChampionTeamRankUI final : public APanelController<CGLChampionTeamRankUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<RankOSA> cGLChampionTeamRankOSA{this, "cGLChampionTeamRankOSA"};
    void AddListeners() override;
    void AfterActive() override;
};
