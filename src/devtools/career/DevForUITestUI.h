// Opens screens of a career, most of them rare ones, with made-up data; only RetireUI shows the golfer's own.
// `leagueMvpWithMeBtn` does nothing.
#pragma once

#include "ui/common/ButtonNames.h"
#include "ui/framework/Screen.h"

class DevForUITestUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, matchStartBtn{this, "matchStartBtn"},
        qschoolInviteBtn{this, "qschoolInviteBtn"}, leagueInviteBtn{this, "leagueInviteBtn"},
        slamInviteBtn{this, "slamInviteBtn"}, qschoolResultBtn{this, "qschoolResultBtn"},
        qschoolResultWithMeBtn{this, "qschoolResultWithMeBtn"}, cglMvpBtn{this, "cglMvpBtn"},
        leagueMvpBtn{this, "leagueMvpBtn"}, leagueMvpWithMeBtn{this, "leagueMvpWithMeBtn"}, hofBtn{this, "hofBtn"},
        presidentCupInviteBtn{this, "presidentCupInviteBtn"}, retireBtn{this, "retireBtn"};

    void OnCreate() override { WriteNodeNamesOnButtons(GetNode()); }
    void AddListeners() override;
};
