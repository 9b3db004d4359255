/*
 * Shows how often each title was won by counting its id in a list of won titles. A panel passes
 * one list to all its badges, either the caller's or that of the current golfer; a badge can also
 * fetch the latter itself. Clicking a badge opens GrandSlamUI.
 */
#include "career/lobby/screens/GrandSlamBadges.h"

#include <algorithm>

#include "core/Utility.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

class GrandSlamUI;

namespace {
const ConfHonor& HonorRow(ConfHonorEnum honor) { return ConfTable<ConfHonor>().GetOrThrow(honor); }
}  // namespace

void GrandSlamItem::RefreshData(const std::vector<int>& honorGetIds) {
    const ConfHonor& honor = HonorRow(confHonorEnum);
    // A title won twice is in the list twice: {3, 5, 3} gives "x2" for id 3. At 0 the icon is grey
    // and faint, and the count is hidden.
    const auto count = std::count(honorGetIds.begin(), honorGetIds.end(), honor.Id);
    iconImage->sprite = IconUtil::GetHonorIcon(honor.GainIcon);
    ImageExtensions::SetGrey(iconImage, count < 1);
    Extensions::SetAlpha(iconImage->GetNode(), count < 1 ? 0.4f : 1);
    countText->GetNode()->SetActive(count >= 1);
    countText->text = Utility::SafeFormat("x{0}", count);
}

void GrandSlamItem::UseMiniData() { RefreshData(FastLink::RoleMiniData().honorGetIds); }

void GrandSlamItem::OnEnable() {
    // OnDisable clears this listener, so enabling the badge again doesn't make one click open the
    // screen twice.
    listeners_.Add(btn->onClick, [this] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<GrandSlamUI>();
    });
}

void GrandSlamPanel::UseData(const std::vector<int>& honorGetIds) {
    for (const auto& item : grandSlamItemList) item->RefreshData(honorGetIds);
}

void GrandSlamPanel::UseMiniData() { UseData(FastLink::RoleMiniData().honorGetIds); }

void GrandSlamPanel::OnEnable() {
    if (useMiniDataOnEnable) UseMiniData();
    for (const auto& item : grandSlamItemList) item->SetBtnEnable(isBtnEnable);
}
