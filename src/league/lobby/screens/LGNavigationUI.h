// The tab bar at the foot of the league.
#pragma once

#include <optional>

#include "league/LGLoginManager.h"
#include "ui/common/TabBar.h"
#include "ui/framework/Screen.h"

class LGNavigationUI final : public APanelController<LGNavigationUIProperties> {
public:
    Field<NavigationBtnItem> skillBtn{this, "skillBtn"}, equipBtn{this, "equipBtn"}, mainBtn{this, "mainBtn"},
        achvBtn{this, "achvBtn"}, rankBtn{this, "rankBtn"};
    FieldList<RectTransform> line{this, "line"};  // between two tabs

    void OnCreate() override;
    void OnPropertiesSet() override { bar_->Open(Properties().selIndex); }
    void AddListeners() override;

private:
    std::optional<TabBar> bar_;
};
