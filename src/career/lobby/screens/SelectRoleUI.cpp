/*
 * Shows one golfer's card beside the list of slots. The opening of the screen, a pressed row and a
 * deletion all lead to OnSelectRoleChanged, which picks the golfer, starts the animations, fills
 * the card and refreshes the list. It needs at least one golfer, so AfterActive and DeleteRole go
 * to CreateUI when none is left. Entering logs the golfer in and replaces all screens with the tab
 * bar.
 */
#include "career/lobby/screens/SelectRoleUI.h"

#include <algorithm>
#include <set>

#include "career/flow/GuideManager.h"
#include "career/lobby/screens/CreateUI.h"
#include "career/lobby/screens/LoadingUI.h"
#include "career/lobby/screens/NavigationUIProperties.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Layout.h"
#include "facade/Golfers.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

class NavigationUI;

namespace {
// Null when there is no such golfer.
std::shared_ptr<RoleMiniData> FindRole(int roleId) {
    // Find gives a pointer to the stored shared_ptr. The copy returned here shares ownership, so
    // the data outlive their entry in the dictionary.
    const auto* role = DataManager::Instance().roleMinDict.Find(roleId);
    return role ? *role : nullptr;
}

// An id without a row in the table gives an empty text instead of a null access.
template <class Row>
std::string NameOf(KeyNumber id) {
    const Row* row = ConfTable<Row>().GetByID(id);
    return row ? std::string(row->Name) : "";
}
}  // namespace

void SelectRoleUI::OnPropertiesSet() {
    if (DataManager::Instance().roleMinDict.empty()) GolfDebug::LogError("角色为空");
}

void SelectRoleUI::AddListeners() {
    On(enterBtn, [this] { OnClickEnterBtn(); });
    On(returnBtn, [this] { OnClickReturnBtn(); });
    On(deleteBtn, [this] { OnClickDeleteBtn(); });
    // A new slot doesn't change the selection, so only the list is refreshed, without the card or
    // its animations.
    On(ActionManager::SelectRoleUIAction::createSlot, [this] { UpdateOSA(); });
    On(ActionManager::SelectRoleUIAction::selectRole, [this](int roleId) { OnSelectRoleChanged(roleId); });
}

void SelectRoleUI::AfterActive() {
    if (DataManager::Instance().roleMinDict.empty()) {  // no golfer is left to choose: create one
        UIController::Instance().HidePanel<SelectRoleUI>();
        UIController::Instance().ShowPanel<CreateUI>(std::make_shared<CreateUIProperties>());
        return;
    }
    OnSelectRoleChanged(FastLink::GameData().lastPlayed);
}

// The order matters: the old id is kept before it's overwritten, and UpdateOSA comes last because
// PlayRoleSlideAnim still needs the old list.
void SelectRoleUI::OnSelectRoleChanged(int roleId) {
    const int lastRoleId = selectRoleId_;
    roleMiniData_ = FindRole(roleId);
    // An unknown id, such as that of a deleted golfer, falls back to the first entry. The
    // dictionary must not be empty here.
    if (!roleMiniData_) roleMiniData_ = DataManager::Instance().roleMinDict.begin()->value;
    selectRoleId_ = roleMiniData_->roleId;
    PlayRoleSlideAnim(lastRoleId, selectRoleId_);
    abilityLevelText->text = std::to_string(roleMiniData_->totalAbilityLevel);
    roleIcon->sprite = IconUtil::GetRoleIcon(roleMiniData_->icon);
    UIUtil::DrawPolygon(roleMiniData_->abilityDic, regularPolygonDraw, propertyGraph);
    SetPlayerMiniData();
    anim->PlayInfoShowAnim();
    UpdateOSA();
}

void SelectRoleUI::PlayRoleSlideAnim(int lastRoleId, int nowRoleId) {
    // The list has no slots before its first refresh, so there are no rows to compare.
    if (selectRoleOSA->Slots().empty()) return anim->PlayRoleSlideAnim(false, true);
    if (const auto lastRole = FindRole(lastRoleId)) {
        fakeAbilityLevelText->text = std::to_string(lastRole->totalAbilityLevel);
        fakeRoleIcon->sprite = IconUtil::GetRoleIcon(lastRole->icon);
        UIUtil::DrawPolygon(lastRole->abilityDic, fakeRegularPolygonDraw, fakePropertyGraph);
    }
    // True when the new golfer's row is further down: from row 0 to row 2 gives true, from 2 to 0
    // false. After a deletion, the list still holds the deleted golfer's row, so the comparison
    // works then, too.
    anim->PlayRoleSlideAnim(selectRoleOSA->IndexOf(lastRoleId) < selectRoleOSA->IndexOf(nowRoleId), false);
}

void SelectRoleUI::SetPlayerMiniData() {
    const RoleMiniData& role = *roleMiniData_;
    nameText->text = role.name;
    countryIcon->sprite = IconUtil::GetCountryIcon(role.country);
    ageText->text = std::to_string(role.age);
    birthdayText->text = TimeUtils::ToDateTimeEx(role.createTime).ToString("yyyy/MM/dd");
    collegeText->text = NameOf<ConfTeam>(role.clubId);
    seasonLabel->text = UIUtil::Local(role.isRetire ? "cs_role_last_tour" : "cs_role_tour");
    seasonText->text = NameOf<ConfMatch>(role.matchId);
    enterText->text = UIUtil::Local(role.isRetire ? "cs_role_visit" : "cs_role_enter");
    pointsText->text = std::to_string(role.point);
    playStyleText->text = i18nEnumTool::Local(role.style);
    // A negative listedWorldRank means that worldRank counts: -1 and 35 show 35. A listed 0 isn't
    // negative, so it's used and shows the text for unranked.
    const int worldRank = role.listedWorldRank < 0 ? role.worldRank : role.listedWorldRank;
    worldRankText->text = worldRank > 0 ? std::to_string(worldRank) : UIUtil::Local("cs_not_rank");
    // An honor won repeatedly has its id in the list repeatedly. The set counts it once: {3, 3, 8}
    // gives 2 before the slash. The wins below count every repetition.
    const std::vector<int>& honors = role.honorGetIds;
    honorText->text =
        Utility::SafeFormat("<color=#C18704>{0}</color>/{1}", std::set(honors.begin(), honors.end()).size(),
                            ConfTable<ConfHonor>().GetList().size());
    careerWinsText->text = std::to_string(
        std::count(honors.begin(), honors.end(), static_cast<int>(ConfHonorEnum::PROFESSIONAL_CHAMPION)));
    grandSlamPanel->UseData(honors);
    if (!GetNode()->IsActive()) return;
    // Drops a layout that is still waiting, so quick changes of golfer lead to one layout, 0.1 s
    // after the last.
    StopCoroutine(layoutCoroutine_);
    layoutCoroutine_ = StartCoroutine(LayOutRoleInfo());
}

Coroutine SelectRoleUI::LayOutRoleInfo() {
    co_await Wait::Seconds(0.1f);
    Layout::RunNow(roleInfo);
}

void SelectRoleUI::OnClickEnterBtn() {
    UIUtil::PlayClick();
    // On failure, LoginRole has told the player why, and they can delete the golfer here.
    if (!GameLogic::Role().LoginRole(selectRoleId_)) return;
    // Closes the screens only after a successful login, and before the bar is shown, as CloseAll
    // would close that as well. The default properties open tab 2, the home page, which contains
    // the guide for the Next button.
    UIController::Instance().CloseAll();
    UIController::Instance().ShowPanel<NavigationUI>(std::make_shared<NavigationUIProperties>());
    GameLogic::GuideManager::Instance().ResumeStarterGuide();
}

void SelectRoleUI::OnClickReturnBtn() {
    UIUtil::PlayClick();
    UIController::Instance().HidePanel<SelectRoleUI>();
    UIController::Instance().ShowPanel<LoadingUI>();
}

void SelectRoleUI::OnClickDeleteBtn() {
    UIUtil::PlayClick();
    // The name comes from roleMiniData_ and the deletion uses selectRoleId_. Both are set
    // together, so the question names the golfer who will be deleted.
    const std::string question = Utility::SafeFormat(UIUtil::Local("cs_delete_role_tip"), roleMiniData_->name);
    UIUtil::ShowDeletionConfirm(question, [this] { DeleteRole(); });
}

void SelectRoleUI::DeleteRole() {
    LoadingUI::IsPvpUnlocked();  // stores that the league is open, as this may be the only golfer who has turned 19
    GameLogic::Role().DeleteRole(selectRoleId_);
    // A reference to the live dictionary, so the check below sees the deletion.
    const auto& roles = DataManager::Instance().roleMinDict;
    if (roles.empty()) {
        UIController::Instance().HidePanel<SelectRoleUI>();
        UIController::Instance().ShowPanel<CreateUI>(std::make_shared<CreateUIProperties>());
    } else {
        OnSelectRoleChanged(roles.begin()->value->roleId);
    }
}
