/*
 * Closes the panel with one button and answers the other with a click sound and a tip.
 */
#include "devtools/career/DebugUI.h"

#include "ui/common/UIUtil.h"

void DebugUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<DebugUI>);
    On(configBtn, [] {
        UIUtil::PlayClick();
        UIUtil::ShowTip("测试效果");
    });
}
