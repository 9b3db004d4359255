// The search for an opponent. When the server has found one, the screen shows the opponent and the hole, fetches the
// game and opens the hole.
#pragma once

#include <optional>

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/duel/screens/PlayerBoard.h"
#include "protocol/MessageCatalogue.h"
#include "ui/framework/Screen.h"

class LGFindMatchUI final : public APanelController<> {
public:
    Field<PlayerBoard> myBoard{this, "myBoard"}, enemyBoard{this, "enemyBoard"};
    Field<Node> loadingPanel{this, "loadingPanel"};
    Field<RectTransform> mapPanel{this, "mapPanel"};
    Field<Image> mapImage{this, "mapImage"};
    Field<Text> mapNameText{this, "mapNameText"}, holeText{this, "holeText"}, parText{this, "parText"};
    Field<RectTransform> vsImage{this, "vsImage"};  // the ball in the middle
    Field<Image> countRing{this, "countRing"};
    Field<Text> countText{this, "countText"};  // seconds until the match begins
    Field<Button> cancelBtn{this, "cancelBtn"};

    void OnPropertiesSet() override { ShowSearch(); }
    void AddListeners() override;
    void OnDisable() override { foundSeq_.Kill(); }

private:
    void ShowSearch();
    void OnClickCancelBtn();
    void OnOpponentFound(const proto::NotifyMatch1V1Start& start);
    void PlayFoundAnim();
    void ShowCountdown(float progress);
    void RequestGame();

    std::optional<Vec2> mapPosition_;
    Sequence foundSeq_;
};
