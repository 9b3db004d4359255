// The tab bar at the foot of the career. It stays open under the pages and opens each with fresh view data.
#pragma once

#include <array>

#include "career/lobby/screens/NavigationUIProperties.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

struct ConfTalent2;

class NavigationUI final : public APanelController<NavigationUIProperties> {
public:
    enum class PanelIndex { UserUI, TrainUI, MainUI, DataUI, HonorUI };  // from left to right
    static constexpr int kTabs = 5;
    static constexpr float SEL_BTN_WIDTH = 200, UNSEL_BTN_WIDTH = 130;

    Field<NavigationBtnItem> userBtn{this, "userBtn"}, trainBtn{this, "trainBtn"}, mainBtn{this, "mainBtn"},
        dataBtn{this, "dataBtn"}, honorBtn{this, "honorBtn"};
    FieldList<RectTransform> line{this, "line"};  // between two tabs
    Field<Node> trainRedDot{this, "trainRedDot"}, userRedDot{this, "userRedDot"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    struct Tab;
    static const std::array<Tab, kTabs> kPages;
    NavigationBtnItem* ButtonOf(PanelIndex tab) const;

    void OnClickTab(PanelIndex tab);
    void ChangePanel(PanelIndex tab, bool isInit);
    void ChangeBtnState(PanelIndex selected, bool needAnim);
    void RefreshRedDot();
    void RefreshPersonalRedDot();

    PanelIndex selPanelIndex_ = PanelIndex::UserUI;
    std::array<Tween, kTabs - 1> lineTweens_;
};
