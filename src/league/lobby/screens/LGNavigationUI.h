// The tab bar at the foot of the league. Whoever has never played here is led from it into a first match.
#pragma once

#include <optional>

#include "league/LGLoginManager.h"
#include "ui/common/TabBar.h"
#include "ui/framework/Screen.h"

class LGNavigationUI final : public APanelController<LGNavigationUIProperties> {
public:
    Field<NavigationBtnItem> skillBtn{this, "skillBtn"}, equipBtn{this, "equipBtn"}, mainBtn{this, "mainBtn"},
        achvBtn{this, "achvBtn"}, rankBtn{this, "rankBtn"};
    FieldList<RectTransform> line{this, "line"};   // between two tabs
    Field<Node> greenRedDot{this, "greenRedDot"};  // a past week's prize waits
    Field<Node> equipRedDot{this, "equipRedDot"};  // a club can get better
    Field<Node> mainRedDot{this, "mainRedDot"};    // a level's box waits
    Field<Node> achvRedDot{this, "achvRedDot"};    // a medal or their box does

    // The guide, over the whole lobby.
    Field<Node> guidePanel{this, "guidePanel"};
    Field<RectTransform> textBg{this, "textBg"};
    Field<Text> guideText{this, "guideText"};
    Field<Button> guideClickArea{this, "guideClickArea"};  // over the way into a match

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { Start(Greet()); }

private:
    void RefreshGreenRedDot();
    void RefreshEquipRedDot();
    void RefreshMainRedDot();
    void RefreshAchvRedDot();
    Steps Greet();
    void ShowGuide();
    void OnClickGuideClickArea();

    std::optional<TabBar> bar_;
    Sequence guideShowSeq_;
};
