// A player before the match: name, flag, portrait, cups and percentage of wins.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "protocol/Messages.h"

class PlayerBoard final : public Component {
public:
    Field<Text> nameText{this, "nameText"}, cupText{this, "cupText"}, winRateText{this, "winRateText"};
    Field<Node> winRate{this, "winRate"};  // hidden for players without any match
    Field<Image> icon{this, "icon"}, nationalIcon{this, "nationalIcon"}, banner{this, "banner"};
    Field<RectTransform> iconPanel{this, "iconPanel"}, cupPanel{this, "cupPanel"};
    Field<Node> playerIconsAnim{this, "playerIconsAnim"};  // changing portraits until an opponent is found
    Value<Color> bannerColor{this, "bannerColor"};

    void OnCreate() override { banner->color = bannerColor; }
    void SetData(const proto::Role& role);
    void ShowUnknownPlayer(const std::string& text);

private:
    void SetDetailsVisible(bool visible);
};
