// Exchanges socks of the seasonal tree for items.
#pragma once

#include "engine/canvas/List.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

// Builds its rows in OnPropertiesSet and leads a press on one to Exchange, which takes the offer's
// Id, not its row number.
class ChristmasExchangeUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<OwnPanel> ownPanel{this, "ownPanel"};
    Field<List> christmasExchangeItemList{this, "christmasExchangeItemList"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Exchange(int id);
};
