#include "career/lobby/screens/SelectRoleRows.h"

#include <algorithm>

#include "career/lobby/screens/CreateUI.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "facade/GameLogic.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

class SelectRoleUI;

void SelectRoleItem::SetData(const VOSelectRoleItemData* model, int selectedRoleId) {
    if (!model) return GolfDebug::LogError("selectRoleItem SetData model不能为空");
    modelData_ = *model;
    const bool golfer = !model->isCreateSlot && model->roleId > 0;
    SetSelect(selectedRoleId == model->roleId);
    createSlotBtn->GetNode()->SetActive(model->isCreateSlot);
    selectBtn->GetNode()->SetActive(golfer);
    createRoleBtn->GetNode()->SetActive(!model->isCreateSlot && !golfer);
    if (!golfer) return;
    ageText->text = Utility::SafeFormat(i18nManager::i18n("cs_age_text"), model->age);
    roleIcon->sprite = IconUtil::GetRoleIcon(model->icon);
    nameText->text = model->roleName;
}

void SelectRoleItem::OnEnable() {
    createSlotBtn->InitCallback(VideoId::CREATE_ROLE_SLOT, &SelectRoleItem::OnClickCreateSlotBtn);
    listening_.Add(createRoleBtn->onClick, [this] { OnClickCreateRoleBtn(); });
    listening_.Add(selectBtn->onClick, [this] { OnClickSelectBtn(); });
    listening_.Add(ActionManager::SelectRoleUIAction::selectRole, this, &SelectRoleItem::OnSelectRoleChanged);
}

void SelectRoleItem::OnDisable() {
    createSlotBtn->RemoveListener();
    listening_.Clear();
}

void SelectRoleItem::OnClickCreateSlotBtn() {
    UIUtil::PlayClick();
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
    selectRoleId_ = selectRoleId;
    if (!Ready()) return;
    listData_ = UIDataManager::GetSelectRoleOSAList();
    GolfDebug::Log("SelectRoleOSA SetData models.Count:", listData_.size());
    Reset(static_cast<int>(listData_.size()));
    const int index = IndexOf(selectRoleId);
    if (index >= 0 && !RowOf(index)) JumpTo(index);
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
