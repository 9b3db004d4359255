/*
 * Fills the list of golfer slots and turns presses on its rows into events. SelectRoleOSA reads
 * the slots into listData_, and Bind hands a row its slot together with the selected id. A pressed
 * golfer's id goes out through selectRole, which enabled rows also hear, so each can switch its
 * own selection box.
 */
#include "career/lobby/screens/SelectRoleRows.h"

#include <algorithm>

#include "career/lobby/screens/CreateUI.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "facade/AdManager.h"
#include "facade/Golfers.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

class SelectRoleUI;

// Activates exactly one of the three buttons. For example, a slot with isCreateSlot false and
// roleId 0 shows only createRoleBtn. A null slot is logged and leaves the row as it was.
void SelectRoleItem::SetData(const VOSelectRoleItemData* slot, int selectedRoleId) {
    if (!slot) return GolfDebug::LogError("selectRoleItem SetData model不能为空");
    // Stores a copy, because SelectRoleOSA::SetData replaces listData_ and a kept pointer would
    // dangle.
    modelData_ = *slot;
    const bool hasGolfer = !slot->isCreateSlot && slot->roleId > 0;
    SetSelect(selectedRoleId == slot->roleId);
    createSlotBtn->GetNode()->SetActive(slot->isCreateSlot);
    selectBtn->GetNode()->SetActive(hasGolfer);
    createRoleBtn->GetNode()->SetActive(!slot->isCreateSlot && !hasGolfer);
    if (!hasGolfer) return;
    ageText->text = Utility::SafeFormat(i18nManager::i18n("cs_age_text"), slot->age);
    roleIcon->sprite = IconUtil::GetRoleIcon(slot->icon);
    nameText->text = slot->roleName;
}

void SelectRoleItem::OnEnable() {
    createSlotBtn->InitCallback(VideoId::CREATE_ROLE_SLOT, &SelectRoleItem::OnClickCreateSlotBtn);
    listeners_.Add(createRoleBtn->onClick, [this] { OnClickCreateRoleBtn(); });
    listeners_.Add(selectBtn->onClick, [this] { OnClickSelectBtn(); });
    listeners_.Add(ActionManager::SelectRoleUIAction::selectRole, this, &SelectRoleItem::OnSelectRoleChanged);
}

// The video button keeps its own callback outside listeners_, so it's removed separately.
void SelectRoleItem::OnDisable() {
    createSlotBtn->RemoveListener();
    listeners_.Clear();
}

void SelectRoleItem::OnClickCreateSlotBtn() {
    UIUtil::PlayClick();
    // Unlocks before raising the event, because the listener reads the slots again at once.
    GameLogic::Game().UnlockByVideo();
    GolfDebug::Log("解锁槽位");
    ActionManager::SelectRoleUIAction::createSlot.Raise();
}

void SelectRoleItem::OnClickCreateRoleBtn() {
    UIUtil::PlayClick();
    UIController::Instance().ShowPanel<CreateUI>(std::make_shared<CreateUIProperties>("SelectRoleUI"));
    UIController::Instance().HidePanel<SelectRoleUI>();
}

void SelectRoleItem::OnClickSelectBtn() {
    UIUtil::PlayClick();
    ActionManager::SelectRoleUIAction::selectRole.Raise(modelData_->roleId);
}

void SelectRoleOSA::SetData(int selectRoleId) {
    // Stored before the readiness check, so that OnStart can apply an id that arrived too early.
    selectRoleId_ = selectRoleId;
    if (!IsReady()) return;
    listData_ = UIDataManager::GetSelectRoleOSAList();
    GolfDebug::Log("SelectRoleOSA SetData models.Count:", listData_.size());
    // Must follow the new listData_, since Bind reads it by row index and `at` throws beyond its
    // end.
    Reset(static_cast<int>(listData_.size()));
    const int index = IndexOf(selectRoleId);
    // A golfer whose row is live causes no jump, so pressing a row doesn't move the list. An
    // unknown id gives -1 and is skipped.
    if (index >= 0 && !FindLiveRow(index)) JumpTo(index);
}

int SelectRoleOSA::IndexOf(int roleId) const {
    const auto found =
        std::find_if(listData_.begin(), listData_.end(), [&](const auto& slot) { return slot.roleId == roleId; });
    return found == listData_.end() ? -1 : static_cast<int>(found - listData_.begin());
}

void SelectRoleOSA::Bind(ListRow& row) {
    if (auto* item = row.root->Get<SelectRoleItem>()) item->SetData(&listData_.at(row.index), selectRoleId_);
}

void SelectRoleOSA::OnStart() {
    List::OnStart();
    SetData(selectRoleId_);
}
