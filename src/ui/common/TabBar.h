// The tabs at the bottom of the career and of the league. Each shows its page. They lie edge to edge, and the selected
// one is wider.
#pragma once

#include <vector>

#include "core/IScreenProperties.h"
#include "ui/common/SmallWidgets.h"

class TabBar {
public:
    static constexpr float SEL_BTN_WIDTH = 200, UNSEL_BTN_WIDTH = 130;

    struct Tab {
        NavigationBtnItem* button;
        const char* screen;
        ScreenPropertiesPtr (*makeProperties)() = nullptr;  // called each time the page is shown
    };
    // `lines`: the separators between the tabs. `logName`: the bar's name in crash reports.
    TabBar(const char* logName, std::vector<Tab> tabs, const FieldList<RectTransform>& lines)
        : logName_(logName), tabs_(std::move(tabs)), lines_(lines) {}

    const std::vector<Tab>& Tabs() const { return tabs_; }
    void OnTabPressed(int tab);
    void Open(int tab);  // opens a page without animation, even when it is already open

private:
    void SwitchTo(int tab, bool needAnim);
    void LayOut(bool needAnim);

    const char* logName_;
    std::vector<Tab> tabs_;
    const FieldList<RectTransform>& lines_;
    std::vector<Tween> lineTweens_;
    int selectedTab_ = 0;
};
