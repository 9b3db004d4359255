// The leaderboard of cups: the top ranks, and below them the ranks around the player.
#pragma once

#include "league/lobby/screens/LGMainRankRows.h"
#include "ui/framework/Screen.h"

struct LGCupRankWindowProperties final : PanelProperties {
    LGCupRankWindowOSA::Datas lGMainRankDataList;
};

class LGCupRankWindow final : public APanelController<LGCupRankWindowProperties> {
public:
    Field<LGCupRankWindowOSA> lGCupRankWindowOSA{this, "lGCupRankWindowOSA"};
    Field<Button> closeButton{this, "closeButton"};

    void OnPropertiesSet() override { lGCupRankWindowOSA->SetData(Properties().lGMainRankDataList); }
    void AddListeners() override;
};
