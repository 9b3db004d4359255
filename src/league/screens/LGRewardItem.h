// An item of the league: icon, count and name. A touch opens its description. Templates may leave out any part.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/LGItemData.h"

class LGRewardItem final : public Component {
public:
    Field<Button> btn{this, "btn", kOptional};
    Field<Image> bgImage{this, "bgImage", kOptional}, iconImage{this, "iconImage", kOptional};
    Field<Text> numText{this, "numText", kOptional}, nameText{this, "nameText", kOptional};
    LGItemData lgitemData;

    void SetData(const LGItemData& item, bool needX);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    ScopedListeners listeners_;
};
