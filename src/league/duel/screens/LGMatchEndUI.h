// The result of a head-to-head match: the hole and below it both players. A touch leads back to the lobby, where won
// gold flies into the counter.
#pragma once

#include "league/duel/screens/LGMatchEndItem.h"
#include "ui/framework/Screen.h"

class LGMatchEndUI final : public APanelController<LGMatchEndUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};  // covers the whole screen
    Field<LGMatchEndItem> myLGMatchEndItem{this, "myLGMatchEndItem"}, enemyLGMatchEndItem{this, "enemyLGMatchEndItem"};
    Field<RectTransform> coinImage{this, "coinImage"};  // where the gold begins to fly
    Field<Image> mapImage{this, "mapImage"};
    Field<Text> mapNameText{this, "mapNameText"}, holeText{this, "holeText"}, parText{this, "parText"};
    Field<Node> overtimePanel{this, "overtimePanel"};  // visible after a play-off

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void WhileHiding() override { ResetRows(); }
    void OnDisable() override { matchEndData_ = nullptr; }

private:
    LGMatchEndItem* Winner() const;  // null when neither has won
    void ResetRows();
    void PrepareEntranceAnimation();
    void LogResult() const;
    void OnClickCloseBtn();

    std::shared_ptr<const LGMatchEndData> matchEndData_;
    bool isPreview_ = false;
    int mySiblingIndex_ = -1, enemySiblingIndex_ = -1;  // sibling indices in the template; -1: not read yet
};
