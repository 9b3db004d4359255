// The golfers on this device: the player continues with one of them, deletes one or creates another.
#pragma once

#include "career/lobby/screens/GrandSlamBadges.h"
#include "career/lobby/screens/SelectRoleRows.h"
#include "ui/common/Radar.h"
#include "ui/common/shows/LobbyAnimations.h"
#include "ui/framework/Screen.h"

// The declaration is enough for the shared_ptr below; code that reads the fields needs the full
// type.
struct RoleMiniData;

// selectRoleId_ and roleMiniData_ change only in OnSelectRoleChanged, and always together. The
// card, the list's selection and the enter and delete buttons rely on this to mean the same
// golfer.
class SelectRoleUI final : public APanelController<> {
public:
    // ── the card ──
    Field<Text> nameText{this, "nameText"}, ageText{this, "ageText"}, birthdayText{this, "birthdayText"},
        collegeText{this, "collegeText"}, seasonLabel{this, "seasonLabel"}, seasonText{this, "seasonText"},
        pointsText{this, "pointsText"}, playStyleText{this, "playStyleText"}, worldRankText{this, "worldRankText"},
        honorText{this, "honorText"}, careerWinsText{this, "careerWinsText"};
    Field<Image> countryIcon{this, "countryIcon"};
    Field<GrandSlamPanel> grandSlamPanel{this, "grandSlamPanel"};
    Field<Node> roleInfo{this, "roleInfo"};  // the whole card
    // Portrait, level and radar chart. The "fake" ones show the previous golfer while that golfer slides away.
    Field<Text> abilityLevelText{this, "abilityLevelText"}, fakeAbilityLevelText{this, "fakeAbilityLevelText"};
    Field<Image> roleIcon{this, "roleIcon"}, fakeRoleIcon{this, "fakeRoleIcon"};
    Field<RegularPolygonDraw> regularPolygonDraw{this, "regularPolygonDraw"},
        fakeRegularPolygonDraw{this, "fakeRegularPolygonDraw"};
    Field<PropertyGraph> propertyGraph{this, "propertyGraph"}, fakePropertyGraph{this, "fakePropertyGraph"};

    Field<SelectRoleOSA> selectRoleOSA{this, "selectRoleOSA"};
    Field<Text> enterText{this, "enterText"};
    Field<Button> enterBtn{this, "enterBtn"}, returnBtn{this, "returnBtn"}, deleteBtn{this, "deleteBtn"};
    Field<SelectRoleUIAnim> anim{this, "anim"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    // A layout may still be waiting for its 0.1 s, and would otherwise run on a hidden card.
    void WhileHiding() override { StopCoroutine(layoutCoroutine_); }

private:
    void OnSelectRoleChanged(int roleId);
    // Passes the current id again, so the slots are read anew while the selection stays.
    void UpdateOSA() { selectRoleOSA->SetData(selectRoleId_); }
    void PlayRoleSlideAnim(int lastRoleId, int nowRoleId);
    void SetPlayerMiniData();
    Coroutine LayOutRoleInfo();
    void OnClickEnterBtn();
    void OnClickReturnBtn();
    void OnClickDeleteBtn();
    void DeleteRole();

    // 0 until the first selection; the rows treat only ids above 0 as golfers.
    int selectRoleId_ = 0;
    // Null until the first selection. SetPlayerMiniData and OnClickDeleteBtn dereference it
    // unchecked.
    std::shared_ptr<RoleMiniData> roleMiniData_;
    // The latest layout, kept so that a new selection or hiding can stop it.
    CoroutineHandle layoutCoroutine_;
};
