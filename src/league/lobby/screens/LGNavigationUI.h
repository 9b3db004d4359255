// The tab bar at the bottom of the league's screens. It also leads new players into the guided match.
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
    Field<Node> greenRedDot{this, "greenRedDot"};  // a past week's reward can be claimed
    Field<Node> equipRedDot{this, "equipRedDot"};  // a club can be upgraded
    Field<Node> mainRedDot{this, "mainRedDot"};    // a level's box can be opened
    Field<Node> achvRedDot{this, "achvRedDot"};    // an achievement or the box can be claimed

    // The guide's text for new players, which covers the whole lobby.
    Field<Node> guidePanel{this, "guidePanel"};
    Field<RectTransform> textBg{this, "textBg"};
    Field<Text> guideText{this, "guideText"};
    Field<Button> guideClickArea{this, "guideClickArea"};  // covers the button that starts a match

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { StartCoroutine(OfferGuidedMatch()); }

private:
    void RefreshGreenChallengeRedDot();
    void RefreshEquipRedDot();
    void RefreshMainRedDot();
    void RefreshAchvRedDot();
    Coroutine OfferGuidedMatch();
    void ShowGuide();
    void OnClickGuideClickArea();

    std::optional<TabBar> tabBar_;
    Sequence guideShowSeq_;
};
