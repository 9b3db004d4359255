/*
 * Opens career screens from a table that pairs each button with a preview name. A press waits
 * until no career step is running, then ShowPreview lets ScreenPreviews make the data and shows
 * the panel. The retire button stays outside the table, because it opens its screen directly,
 * without made-up properties.
 */
#include "devtools/career/DevForUITestUI.h"

#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "facade/CareerStep.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/framework/UIController.h"

namespace {
// A pointer to member is used because the table is a compile-time constant, built before any panel
// exists.
struct PreviewButton {
    Field<Button> DevForUITestUI::* button;
    const char* preview;
};

// The part before a colon is the panel's name, the part after it picks a variant of its data.
constexpr PreviewButton kPreviewButtons[] = {
    {&DevForUITestUI::matchStartBtn, "MatchStartBannerUI"},
    {&DevForUITestUI::qschoolInviteBtn, "LeaguePromoteRegUI"},
    {&DevForUITestUI::leagueInviteBtn, "LeaguePromoteRegUI:closed"},
    {&DevForUITestUI::slamInviteBtn, "GInviteGameUI"},
    {&DevForUITestUI::qschoolResultBtn, "DraftResultShowUI"},
    {&DevForUITestUI::qschoolResultWithMeBtn, "DraftResultShowUI:mine"},
    {&DevForUITestUI::cglMvpBtn, "TorvaneMVPUI"},
    {&DevForUITestUI::leagueMvpBtn, "ProSeasonMvpUI"},
    {&DevForUITestUI::hofBtn, "HOFUI"},
    {&DevForUITestUI::presidentCupInviteBtn, "PresidentCupInviteUI"},
};

// Making the preview's data overwrites the golfer's records, so they are restored afterwards.
void ShowPreview(const std::string& preview) {
    const DataManager& data = DataManager::Instance();
    // Full copies, not pointers, since the records are overwritten in place. A missing record
    // gives nullopt, which skips its restoring.
    const auto summary = data.roleMiniData ? std::optional(*data.roleMiniData) : std::nullopt;
    const auto role = data.roleData ? std::optional(*data.roleData) : std::nullopt;
    const ScreenPropertiesPtr properties = ScreenPreviews::MakeProperties(preview);
    // Restored before the panel is shown, so the screen sees the made-up data only through its
    // properties.
    if (summary) *data.roleMiniData = *summary;
    if (role) *data.roleData = *role;
    // "LeaguePromoteRegUI:closed" opens LeaguePromoteRegUI. Without a colon find returns npos, and
    // substr keeps the whole name.
    UIController::Instance().ShowPanel(preview.substr(0, preview.find(':')), properties);
}
}  // namespace

void DevForUITestUI::AddListeners() {
    On(closeBtn, [] { UIController::Instance().HidePanel<DevForUITestUI>(); });
    for (const auto& [button, preview] : kPreviewButtons) {
        // Captured by value because the handler outlives the loop; the pointer stays valid, as it
        // refers to a string literal.
        On(this->*button, [preview = preview] { CareerStep::RunWhenIdle([preview] { ShowPreview(preview); }); });
    }
    On(retireBtn, [] { UIController::Instance().ShowPanel("RetireUI"); });
}
