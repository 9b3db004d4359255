// The list of slots for golfers on SelectRoleUI. Rows report a selected golfer or an unlocked slot through
// ActionManager::SelectRoleUIAction. A press on a free slot opens CreateUI.
#pragma once

#include <optional>

#include "career/lobby/RoleSlots.h"
#include "core/ActionEvent.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"

class SelectRoleItem final : public Component {
public:
    Field<Button> selectBtn{this, "selectBtn"};            // shown in a slot with a golfer
    Field<Button> createRoleBtn{this, "createRoleBtn"};    // shown in a free slot
    Field<VideoBtn> createSlotBtn{this, "createSlotBtn"};  // shown in the slot that a video unlocks
    Field<Text> ageText{this, "ageText"}, nameText{this, "nameText"};
    Field<Image> roleIcon{this, "roleIcon"};
    Field<Node> selectBox{this, "selectBox"};

    void SetData(const VOSelectRoleItemData* slot, int selectedRoleId);
    void SetSelect(bool isSelect) { selectBox->SetActive(isSelect); }
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnSelectRoleChanged(int roleId) { SetSelect(modelData_ && roleId == modelData_->roleId); }
    static void OnClickCreateSlotBtn();  // static, because the list may be gone when the video ends
    void OnClickCreateRoleBtn();
    void OnClickSelectBtn();

    std::optional<VOSelectRoleItemData> modelData_;
    ScopedListeners listeners_;
};

class SelectRoleOSA final : public List {
public:
    // Reads the slots again, and scrolls to this golfer's row if it isn't visible. Before the list has started, this
    // only stores the id.
    void SetData(int selectRoleId);
    const std::vector<VOSelectRoleItemData>& Slots() const { return listData_; }
    int IndexOf(int roleId) const;  // -1 when not found

    void Bind(ListRow& row) override;
    void OnStart() override;

private:
    std::vector<VOSelectRoleItemData> listData_;
    int selectRoleId_ = 0;
};
