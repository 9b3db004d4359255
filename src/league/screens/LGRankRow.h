// A row of the league's leaderboards, except that of the green challenge: rank, flag, name and figures such as points.
// The player's own row is green, and the list scrolls to it, or to the leaders if there is none.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/LG.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"

class LGRankRow final : public Component {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Node> dataPanel{this, "dataPanel"}, selfAddBg{this, "selfAddBg"}, rankNumBg{this, "rankNumBg"};
    Field<Image> rankIcon{this, "rankIcon"}, nation{this, "nation"};  // rankIcon is visible for ranks 1 to 3
    Field<Text> rankNum{this, "rankNum"}, player{this, "player"};
    FieldList<Text> figures{this, "figures"};
    Value<Color> greenColor{this, "greenColor", {0, 1, 0, 1}}, normalColor{this, "normalColor", {0, 0, 0, 1}};

    // Shows an empty row when `rank` has no player.
    void Show(int index, const proto::RankData& rank, const std::vector<std::string>& texts);
};

// `TItem` contains an LGRankRow, and its data contains the server's `rankData`.
template <class TItem>
class LGRankList : public MyItemOSABase<TItem, typename TItem::Data> {
public:
    bool SetData(typename MyItemOSABase<TItem, typename TItem::Data>::Datas datas) override {
        if (!MyItemOSABase<TItem, typename TItem::Data>::SetData(std::move(datas))) return false;
        const auto& rows = this->listData();
        const auto playersRow = std::ranges::find_if(
            rows, [](const auto& row) { return row->rankData.has_role() && LG::Data().IsMe(row->rankData.role()); });
        playersRow != rows.end() ? this->JumpTo(static_cast<int>(playersRow - rows.begin()), 0.5f)
                                 : this->SetNormalizedPosition(1);
        return true;
    }
};
