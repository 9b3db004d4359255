/*
 * Fills a reward tile from an item and opens that item's tip on a click.
 */
#include "league/screens/LGRewardItem.h"

#include "league/screens/PlayClickAndLog.h"
#include "ui/common/IconUtil.h"

void LGRewardItem::SetData(const LGItemData& item, bool needX) {
    lgitemData = item;
    if (bgImage) bgImage->sprite = IconUtil::GetItemBg(item.tier);
    if (numText) numText->text = (needX ? "x" : "") + Utility::ChangeThousandsSeparator(item.count);
    if (iconImage) iconImage->sprite = IconUtil::GetItemIcon(item);
    if (nameText) nameText->text = item.itemName;
}

void LGRewardItem::OnEnable() {
    if (!btn) return;
    // The handler reads the copy that SetData stores, so a tile that is filled again needs no new
    // listener.
    listeners_.Add(btn->onClick, [this] {
        PlayClickAndLog("OnClick", "LGRewardItem");
        UIUtil::ShowGoodsTip(&lgitemData);
    });
}
