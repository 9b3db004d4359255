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
        ScreenPropertiesPtr (*data)() = nullptr;  // called each time the page is shown
    };
    // `lines`: the separators between the tabs. `owner`: the bar's name in crash reports.
    TabBar(const char* owner, std::vector<Tab> tabs, const FieldList<RectTransform>& lines)
        : owner_(owner), tabs_(std::move(tabs)), lines_(lines) {}

    const std::vector<Tab>& Tabs() const { return tabs_; }
    void Press(int tab);
    void Open(int tab);  // opens a page without animation, even when it is already open

private:
    void Change(int tab, bool needAnim);
    void LayOut(bool needAnim);

    const char* owner_;
    std::vector<Tab> tabs_;
    const FieldList<RectTransform>& lines_;
    std::vector<Tween> lineTweens_;
    int selected_ = 0;
};
