// The tab bar at the bottom of the career. It stays open below the pages, and opens most of them with new view data.
#pragma once

#include <optional>

#include "career/lobby/screens/NavigationUIProperties.h"
#include "ui/common/TabBar.h"
#include "ui/framework/Screen.h"

class NavigationUI final : public APanelController<NavigationUIProperties> {
public:
    enum class PanelIndex { UserUI, TrainUI, MainUI, DataUI, HonorUI };  // from left to right
    Field<NavigationBtnItem> userBtn{this, "userBtn"}, trainBtn{this, "trainBtn"}, mainBtn{this, "mainBtn"},
        dataBtn{this, "dataBtn"}, honorBtn{this, "honorBtn"};
    FieldList<RectTransform> line{this, "line"};  // lines between the tabs
    Field<Node> trainRedDot{this, "trainRedDot"}, userRedDot{this, "userRedDot"};

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void RefreshRedDot();
    void RefreshPersonalRedDot();

    std::optional<TabBar> bar_;
};
