/*
 * Shows honours in two tabs. A toggle calls ChangePanel, which passes the kind to the list; the
 * list collects the matching table rows once, resets itself to their number, and fills a HonorItem
 * for each visible cell through Bind.
 */
#include "career/flow/screens/HonorUI.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "facade/Goals.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void HonorItem::SetData(const ConfHonor& confHonor) {
    const int count = GameLogic::Honor().GetHonorCount(confHonor.Id);
    light->SetActive(count > 0);
    countBg->SetActive(count > 0);
    unfinished->SetActive(count == 0);
    countText->text = "x" + std::to_string(count);
    icon->sprite = IconUtil::GetHonorIcon(confHonor.GainIcon);
    nameText->text = confHonor.Name;
    nameText->color = count > 0 ? finishColor : unfinishColor;
}

// Filters and sorts on the first request for a kind, then returns the stored list.
const std::vector<const ConfHonor*>& HonorRoomOSA::GetHonorData(HonorType type) {
    const auto [entry, isNew] = honorsByType_.try_emplace(type);
    auto& honors = entry->second;
    if (isNew) {
        for (const ConfHonor& honor : ConfTable<ConfHonor>().GetList()) {
            if (honor.Type == static_cast<int>(type)) honors.push_back(&honor);
        }
        // Stable, so honours with equal Order keep their order from the table.
        std::ranges::stable_sort(honors, {}, &ConfHonor::Order);
    }
    GolfDebug::Log("GetHonorData:", honors.size());
    return honors;
}

void HonorRoomOSA::SetData(HonorType type, bool isInStart) {
    if (!isInStart) currentType_ = type;
    // Before the list is ready the kind is just remembered; OnStart then shows it.
    if (IsReady()) Reset(static_cast<int>(GetHonorData(currentType_).size()));
}

void HonorRoomOSA::OnStart() {
    List::OnStart();
    SetData(currentType_, true);
}

void HonorRoomOSA::Bind(ListRow& row) {
    // Reads the stored list directly, which is there because SetData called GetHonorData before
    // the reset.
    row.root->Get<HonorItem>()->SetData(*honorsByType_[currentType_].at(row.index));
}

void HonorUI::OnPropertiesSet() {
    InitToggleDict(toggleDict_, toggles);
    InitToggleSelect(toggleDict_);
}

std::vector<int> HonorUI::GetEnumValues() {
    return {static_cast<int>(HonorType::Personal), static_cast<int>(HonorType::Team)};
}

std::string HonorUI::GetToggleName(int toggleType) {
    switch (static_cast<HonorType>(toggleType)) {
        case HonorType::Personal: return ToUpper(UIUtil::Local("cs_personal_honor"));
        case HonorType::Team: return ToUpper(UIUtil::Local("cs_team_honor"));
    }
    return {};
}

void HonorUI::ChangePanel(int toggleType, bool) { honorRoomOSA->SetData(static_cast<HonorType>(toggleType), false); }
