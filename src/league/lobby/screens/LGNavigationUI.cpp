#include "league/lobby/screens/LGNavigationUI.h"

void LGNavigationUI::OnCreate() {
    bar_.emplace("LGNavigationUI",
                 std::vector<TabBar::Tab>{{skillBtn.Get(), "LGGreenChallengeEnterUI"},
                                          {equipBtn.Get(), "LGEquipUI"},
                                          {mainBtn.Get(), "LGMainUI"},
                                          {achvBtn.Get(), "LGAchvUI"},
                                          {rankBtn.Get(), "LGRankUI"}},
                 line);
}

void LGNavigationUI::AddListeners() {
    for (int i = 0; i < static_cast<int>(bar_->Tabs().size()); ++i)
        On(bar_->Tabs()[i].button->selBtn->onClick, [this, i] { bar_->Press(i); });
}
