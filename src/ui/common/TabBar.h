// The tabs at the foot of the career and of the league. They lie edge to edge, the open one is wider, and each shows
// its page.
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
        ScreenPropertiesPtr (*data)() = nullptr;  // fresh at each showing
    };
    // `lines` lie between two tabs; `owner` names the bar in the crash trail.
    TabBar(const char* owner, std::vector<Tab> tabs, const FieldList<RectTransform>& lines)
        : owner_(owner), tabs_(std::move(tabs)), lines_(lines) {}

    const std::vector<Tab>& Tabs() const { return tabs_; }
    void Press(int tab);
    void Open(int tab);  // without a movement, and anew when it is open already

private:
    void Change(int tab, bool needAnim);
    void LayOut(bool needAnim);

    const char* owner_;
    std::vector<Tab> tabs_;
    const FieldList<RectTransform>& lines_;
    std::vector<Tween> lineTweens_;
    int selected_ = 0;
};
