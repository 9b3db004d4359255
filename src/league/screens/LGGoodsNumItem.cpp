/*
 * Shows the icon and owned amount of the goods set in the template, refreshes them when goods
 * change, and opens their tip on a press.
 */
#include "league/screens/LGGoodsNumItem.h"

#include "core/ActionManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/LGItemData.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void LGGoodsNumItem::UpdateNum() {
    // The count of 1 is not displayed, since the label asks for the amount owned.
    const LGItemData goods(ConfPvpItemTypeEnum::GOODS, static_cast<int>(goodsEnum.Get()), 1);
    iconImage->sprite = IconUtil::GetItemIcon(goods);
    numText->text = Utility::ChangeThousandsSeparator(goods.GetNowCount());
}

void LGGoodsNumItem::OnEnable() {
    UpdateNum();
    listeners_.Add(ActionManager::UpdateData::RefreshGoods, this, &LGGoodsNumItem::UpdateNum);
    listeners_.Add(tipButton->onClick, [this] {
        UIUtil::PlayClick();
        const LGItemData goods(ConfPvpItemTypeEnum::GOODS, static_cast<int>(goodsEnum.Get()), 1);
        UIUtil::ShowGoodsTip(&goods);
    });
}
