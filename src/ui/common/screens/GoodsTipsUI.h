// A card that explains an item.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/PopUpData.h"

class GoodsTipsUI final : public AWindowController<GoodsTipsUIProperties> {
public:
    // The whole card, laid out last, when its parts have their sizes.
    Field<RectTransform> bgLayout{this, "bgLayout"};
    Field<Text> nameText{this, "nameText"};
    Field<Image> iconImage{this, "iconImage"};
    // Hidden for items that cannot be owned.
    Field<RectTransform> havePanel{this, "havePanel"};
    Field<Text> haveTitleText{this, "haveTitleText"}, haveNumText{this, "haveNumText"};
    Field<Text> contentText{this, "contentText"};
    // Gets lower as the description grows, between 80 and 20.
    Field<RectTransform> bottomSpace{this, "bottomSpace"};
    Field<Button> closeBtn{this, "closeBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    // Needs the texts from OnPropertiesSet. It can run repeatedly, because it sets sizes outright
    // and adds nothing to earlier ones.
    void LayOut();
    Coroutine LayOutInNextFrame();
};
