/*
 * Holds the four choices in four places until Enter is pressed: portrait and play style in
 * members, the country in UIController's selectCreateCountryId, the name in the input field.
 * OnPropertiesSet sets the default country and portrait, and AfterActive then draws the portrait
 * cards, the style highlights and a suggested name, so it relies on the properties step having
 * run. Clicks on the rows arrive as ActionManager events that overwrite the same values. Enter
 * checks the portrait, fills in a blank name and hands all four to TeamInviteUI.
 */
#include "career/lobby/screens/CreateUI.h"

#include <algorithm>
#include <map>

#include "career/lobby/screens/TeamInviteUI.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/tovra/TovraUtil.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/ScrollView.h"
#include "services/ReportLogManager.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

class LoadingUI;
class SelectRoleUI;
class TeamInviteUI;

void CreateUI::OnPropertiesSet() {
    InitCountries();
    const auto& roles = ConfTable<ConfRoles>().GetList();
    // Cleared before the check, so with an empty table no portrait from an earlier opening remains
    // selected. The countries are set up by then, as they don't depend on the roles.
    selectRoleIcon_.clear();
    if (roles.empty()) return GolfDebug::LogError("角色配置表为空");
    selectRoleIcon_ = roles.front().Icon;
    ReportLogManager::TrackStep(GameTrackStep::CreateUI);
}

// Lists all countries on offer. Selects that of the device, or the United States when it is not among them.
void CreateUI::InitCountries() {
    // The lookup below compares codes exactly, including case, so the device's code is brought to
    // upper case first.
    const std::string deviceCountry = ToUpper(Tovra::Platform::GetCountryCode());
    GolfDebug::Log(" ConfCountryEnum:" + deviceCountry);
    std::map<std::string, ConfCountryEnum> countryIds;
    CreateCountryOSA::Datas list;
    for (const ConfCountry& country : ConfTable<ConfCountry>().GetList()) {
        // Rows with a Createsort below 1 get neither a list entry nor an entry in countryIds. A
        // device from such a country therefore falls back to the United States.
        if (country.Createsort < 1) continue;
        // emplace doesn't replace an existing entry, so the first row with a code wins. If two
        // rows share a code with the ids 3 and 9, the list shows the row with id 3 and a warning
        // is logged for the other.
        if (!countryIds.emplace(country.Code, country.Id).second) {
            GolfDebug::LogWarning(
                "CreateUI , OnPropertiesSet , birthHashSet.Contains(confCountry.Code) , confCountry.Code = " +
                country.Code);
            continue;
        }
        list.push_back(std::make_shared<CreateCountryData>(&country));
    }
    const auto deviceEntry = countryIds.find(deviceCountry);
    const auto selectedCountry = deviceEntry == countryIds.end() ? ConfCountryEnum::US : deviceEntry->second;
    // Stored before RefreshSelect, which isn't told the id. OnSelectCountryChanged keeps the same
    // order.
    UIController::Instance().selectCreateCountryId = selectedCountry;
    createCountryOSA->SetData(std::move(list));
    createCountryOSA->RefreshSelect();
    selectCountryItem->SetData(ConfTable<ConfCountry>().GetByID(selectedCountry));
}

void CreateUI::AddListeners() {
    On(ActionManager::CreateUI::selectRole, [this](const std::string& roleIcon) { selectRoleIcon_ = roleIcon; });
    On(ActionManager::CreateUI::selectCountry, [this](const ConfCountry* country) { OnSelectCountryChanged(country); });
    On(ActionManager::CreateUI::selectStyle, [this](ConfPlayStyleEnum style) { selectStyleId_ = style; });
    On(randomNameBtn, [this] {
        AudioManager::Instance().PlaySound(SoundId::DICE_ROLL);
        InitUserName();
    });
    On(enterBtn, [this] { OnClickEnterBtn(); });
    On(returnBtn, [this] { OnClickReturnBtn(); });
}

void CreateUI::AfterActive() {
    InitPlayerScroll();
    // Every card is set, not just the chosen one, which also turns off the light of a style chosen
    // earlier.
    for (const auto& card : selectStrategyItems) card->SetLight(card->Style == selectStyleId_);
    InitUserName();
    if (anim) anim->PlayAnim();
}

// Forgets to which screen the Return button leads. If CreateUI is next opened without data, the button must lead to the
// loading screen.
void CreateUI::WhileHiding() { properties_ = std::make_shared<CreateUIProperties>(); }

// Lays out one card for each role and reuses the cards of earlier openings. A copy is made only
// when the content has fewer children than roles; cards beyond the number of roles are hidden
// rather than removed, and are activated again if needed.
void CreateUI::InitPlayerScroll() {
    const auto& roles = ConfTable<ConfRoles>().GetList();
    const int count = static_cast<int>(roles.size());
    const float width = RectTransform::Of(playerItem->GetNode())->Width(), gap = playerGap;
    Node* const content = playerContent->GetNode();
    for (int i = 0; i < count; ++i) {
        const bool cardExists = i < static_cast<int>(content->Children().size());
        Node* const card = cardExists ? content->Children()[i] : playerItem->GetNode()->Copy(content);
        card->SetName(roles[i].Icon);
        card->SetActive(true);
        card->GetOrThrow<SelectPlayerItem>()->SetData(roles[i].Icon, roles[i].Icon == selectRoleIcon_);
        RectTransform* const rect = RectTransform::Of(card);
        rect->SetAnchors({0, 0.5f}, {0, 0.5f});
        const auto position = static_cast<float>(i);
        // Positions count from the content's left edge to the middle of the card. With a width of
        // 100 and a gap of 12, the cards are at 62, 174 and 286, and three of them need a content
        // width of 336, which is where the last card ends.
        const Vec2 target{gap * (position + 1) + width * (position + 0.5f), 0};
        anim ? anim->PlaySelectPlayerIconAnim(rect, target, 0.7f, 0.1f * position) : rect->SetAnchoredPosition(target);
    }
    for (int i = count; i < static_cast<int>(content->Children().size()); ++i) content->Children()[i]->SetActive(false);
    playerContent->SetWidth(static_cast<float>(count) * (width + gap));
    // Scrolls to the first portrait, which is selected again.
    if (auto* const view = content->GetInParent<ScrollView>()) view->SetHorizontalNormalizedPosition(0);
}

void CreateUI::InitUserName() { inputField->text = NameGenerator::GetOneName(); }

// The country must not be null, as its id is read at once.
void CreateUI::OnSelectCountryChanged(const ConfCountry* country) {
    UIController::Instance().selectCreateCountryId = country->Id;
    createCountryOSA->RefreshSelect();
    selectCountryItem->SetData(country);
}

void CreateUI::OnClickEnterBtn() {
    UIUtil::PlayClick();
    const auto& roles = ConfTable<ConfRoles>().GetList();
    // Also true when the role table is empty. The screen then stays open and nothing is passed on.
    if (std::none_of(roles.begin(), roles.end(), [this](const auto& role) { return role.Icon == selectRoleIcon_; })) {
        return GolfDebug::LogError("角色配置表中没有找到Icon为" + selectRoleIcon_ + "的角色");
    }
    if (IsBlank(inputField->text.Get())) InitUserName();  // spaces alone are no name
    ReportLogManager::LogCreateRole({});
    UIController::Instance().ShowPanel<TeamInviteUI>(std::make_shared<VOTeamSelectData>(
        inputField->text, selectRoleIcon_, selectStyleId_, UIController::Instance().selectCreateCountryId, 0));
    UIController::Instance().HidePanel<CreateUI>();
}

void CreateUI::OnClickReturnBtn() {
    UIUtil::PlayClick();
    // Read before HidePanel, because WhileHiding replaces the properties with empty ones. An empty
    // name takes the other branch.
    if (Properties().lastUIName == "SelectRoleUI") {
        UIController::Instance().HidePanel<CreateUI>();
        UIController::Instance().ShowPanel<SelectRoleUI>();
    } else {
        UIController::Instance().CloseAll();
        UIController::Instance().ShowPanel<LoadingUI>();
    }
}
