/*
 * Writes one cooldown row into its list item and closes the list on a click.
 */
#include "career/flow/screens/MatchCdListUI.h"

#include "data/conf/ConfCalendar.h"
#include "ui/common/UIUtil.h"

void MatchCdItem::SetData(int, MatchCdItemData& data) {
    darkImage->SetActive(!data.isDark);
    lightImage->SetActive(data.isDark);
    matchName->text = data.conf->SeasonName;
    times->text = data.conf->CdName;
    // Reads inverted: a nonzero CanClear means that no video can end this cooldown.
    canWatchAd->text = UIUtil::Local(data.conf->CanClear ? "cs_no" : "cs_yes");
}

void MatchCdListUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<MatchCdListUI>); }
