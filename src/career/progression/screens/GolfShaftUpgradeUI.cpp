/*
 * Shows the equipped clubs one kind at a time and spends fragments to upgrade the selected one.
 * currentEnum_ holds the selected kind, and the club is looked up by it whenever it is needed
 * instead of being kept. Opening the page or choosing another tab leads through ChangePanel to
 * ShowClub, which redraws the stars, values, fragments and button; a successful upgrade goes to
 * ShowClub directly. The red dot event refreshes just the dots and the look of the upgrade button.
 */
#include "career/progression/screens/GolfShaftUpgradeUI.h"

#include <algorithm>
#include <stdexcept>

#include "career/progression/GolfShaftManager.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/canvas/Motion.h"
#include "facade/Belongings.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
// A club's values at one of its steps; null beyond the last.
const ConfGolfShaftAttribute* ValuesOf(const GolfShaftData& club, int step) {
    // The step must match exactly. SetAbilityInfo uses this to ask for the step after the current
    // one, so null is an ordinary answer there and has to be tested.
    const auto& rows = ConfTable<ConfGolfShaftAttribute>().GetList();
    const auto row = std::ranges::find_if(
        rows, [&](const auto& values) { return values.ShaftId == club.shaftId && values.Star == step; });
    return row == rows.end() ? nullptr : &*row;
}

void PlayClickAndShowTip(const char* key) {
    UIUtil::PlayClick();
    UIUtil::ShowTip(UIUtil::Local(key));
}
}  // namespace

// ── a tab ──

void GolfShaftTabItem::SetData(const GolfShaftData& club) {
    // Stored before the checks, so that the red dot listener asks about this club even when a
    // missing row ends the method early.
    dbId_ = club.dbId;
    if (!club.InfoCfg()) {
        return GolfDebug::LogError("GolfShaftTabItem SetData confGolfShaftInfo is null, data.shaftId = ", club.shaftId);
    }
    // Both looks are filled here, so SetLight has nothing to do but switch the backgrounds.
    for (Image* icon : {shaftIconDark.Get(), shaftIconLight.Get()})
        icon->sprite = IconUtil::GetGolfShaftIconWhite(club.Icon());
    starCount->text = std::to_string(club.starCount2);
    if (!club.TypeCfg()) {
        return GolfDebug::LogError("GolfShaftTabItem SetData confGolfShaft is null, Type = ", club.InfoCfg()->Type);
    }
    for (Text* name : {darkName.Get(), lightName.Get()}) name->text = club.ShaftTypeName();
    RefreshRedDot();
}

void GolfShaftTabItem::SetLight(bool isOn) {
    lightBg->SetActive(isOn);
    darkBg->SetActive(!isOn);
}

void GolfShaftTabItem::OnEnable() {
    // OnDisable clears this again, so a hidden tab doesn't react. Enabling doesn't refresh the dot
    // itself: it stays as SetData or the last event left it.
    listeners_.Add(ActionManager::Common::RefreshRedDot, this, &GolfShaftTabItem::RefreshRedDot);
}

void GolfShaftTabItem::RefreshRedDot() { upRedDot->SetActive(GameLogic::GolfShaft().CheckGolfShaftChip(dbId_)); }

void StarDetailItem::SetStar(int count) {
    // The count falls by one per light: with 3, the lights see 3, 2, 1, 0 and -1, so the first
    // three go on. Zero or less lights none.
    for (const auto& star : stars) star->SetLight(count-- > 0);
}

// ── opening, tabs ──

void GolfShaftUpgradeUI::OnPropertiesSet() {
    currentEnum_ = Properties().ShaftEnum;
    const auto clubs = Properties().EquipGolfShaft();
    int index = 0;
    for (const auto& [name, kind] : EnumList<ConfGolfShaftEnum>()) {
        // Kinds beyond the number of tabs are skipped, so the index never runs past the list.
        if (index >= shaftTabItems.Count()) break;
        GolfShaftTabItem* const tab = shaftTabItems[index++];
        if (const auto* const club = clubs.Find(kind)) {
            tab->SetData(**club);
        } else {
            GolfDebug::LogError("GolfShaftUpgradeUI InitToggleDict data is null, myCode = ", kind);
        }
        const bool isOn = kind == static_cast<int>(currentEnum_);
        // The toggle is set silently, so the look that the change handler would give the tab is
        // set by hand in the next line.
        tab->toggle->SetSilently(isOn);
        tab->SetLight(isOn);
    }
    ChangePanel(currentEnum_);
}

void GolfShaftUpgradeUI::AddListeners() {
    for (int i = 0; i < shaftTabItems.Count(); ++i) {
        // Tabs and kinds are paired by position, as in OnPropertiesSet, so the enum needs at least
        // as many entries as there are tabs.
        const auto kind = static_cast<ConfGolfShaftEnum>(EnumList<ConfGolfShaftEnum>()[i].value);
        On(shaftTabItems[i]->toggle->onChange, [this, tab = shaftTabItems[i], kind](bool isOn) {
            AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
            tab->SetLight(isOn);
            // The handler also runs for the tab that goes off, which just loses its light. The
            // second test leaves the panel alone when it already has this kind.
            if (isOn && kind != currentEnum_) ChangePanel(kind);
        });
    }
    On(closeBtn, UIUtil::PlayClickAndHidePanel<GolfShaftUpgradeUI>);
    On(upgradeBtn, [this] { OnClickUpgradeBtn(); });
    On(maxBtn, [] { PlayClickAndShowTip("cs_already_max_level"); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshUpgradeBtn(); });
}

const GolfShaftData* GolfShaftUpgradeUI::SelectedClub() const {
    return Properties().EquipGolfShaft().Get(static_cast<int>(currentEnum_), nullptr);
}

void GolfShaftUpgradeUI::ChangePanel(ConfGolfShaftEnum kind) {
    // Must come first, because SelectedClub reads it. It also stays set when the club is missing,
    // and a press of the upgrade button then ends in the error branch of OnClickUpgradeBtn.
    currentEnum_ = kind;
    const GolfShaftData* const club = SelectedClub();
    if (!club) return GolfDebug::LogError("GolfShaftUpgradeUI ChangePanel data is null, shaftId = ", kind);
    if (!club->InfoCfg()) return GolfDebug::LogError("GolfShaftBagUI ChangePanel conf is null, shaftId = ", kind);
    shaftIcon->sprite = IconUtil::GetGolfShaftIconGold(club->Icon());
    shaftName->text = club->ShaftName();
    fragmentIcon->sprite = IconUtil::GetGoodsIcon(std::to_string(club->InfoCfg()->ChipId));
    // Quick changes of tab could otherwise leave an older tween working on the same scale while
    // the new one grows from zero.
    Tweens::Kill(fragmentIcon->Rect());
    fragmentIcon->Rect()->SetScale({});
    Motion::Scale(fragmentIcon->Rect(), 1, 0.5f).SetEase(Ease::OutBack);
    ShowClub(*club);
}

// ── the club ──

void GolfShaftUpgradeUI::ShowClub(const GolfShaftData& club) {
    SetStars(club.starCount2);
    SetAbilityInfo(club);
    SetFragmentInfo(club);
    RefreshUpgradeBtn();
}

void GolfShaftUpgradeUI::SetStars(int upgradeSteps) {
    for (const auto& star : starDetailItemList) {
        // Each star takes what it can hold and passes on the rest. With five steps per star, 7
        // steps give 5 to the first star and 2 to the second; the third gets 0 and is hidden.
        const int lit = std::clamp(upgradeSteps, 0, GameLogic::GolfShaftManager::kStepsPerStar);
        upgradeSteps -= lit;
        star->GetNode()->SetActive(lit > 0);
        star->SetStar(lit);
    }
}

void GolfShaftUpgradeUI::SetAbilityInfo(const GolfShaftData& club) {
    const ConfGolfShaftAttribute* const currentValues = ValuesOf(club, club.starCount2);
    if (!currentValues) {
        return GolfDebug::LogError("GolfShaftBagUI SetAbilityInfo attriConf is null, shaftId = ", club.shaftId,
                                   " starCount2 = ", club.starCount2);
    }
    const ConfGolfShaftAttribute* const nextValues = ValuesOf(club, club.starCount2 + 1);
    // Writes one row of the table: a value going from 120 to 125 shows "120" and "125(+5)".
    // Without a next step, the right side says that the maximum is reached, and `upgraded` isn't
    // used.
    const auto showValue = [nextValues](Text* nowValue, Text* nextValue, double current, double upgraded,
                                        const char* format) {
        nowValue->text = Utility::SafeFormat(format, current);
        nextValue->text = nextValues ? Utility::SafeFormat("<color=#00693E>{0}</color><color=#26A808>(+{1})</color>",
                                                           Utility::SafeFormat(format, upgraded),
                                                           Utility::SafeFormat(format, upgraded - current))
                                     : UIUtil::Local("cs_max_level");
    };
    // At the last step the current values stand in, so that there is always a row to read from;
    // showValue doesn't display them.
    const ConfGolfShaftAttribute& upgradedValues = nextValues ? *nextValues : *currentValues;
    showValue(powerNowValue, powerNextValue, currentValues->Strength, upgradedValues.Strength, "{0:0.##}");
    showValue(accuracyNowValue, accuracyNextValue, currentValues->Accuracy, upgradedValues.Accuracy, "{0:0.##%}");
    showValue(spinNowValue, spinNextValue, currentValues->Spin, upgradedValues.Spin, "{0:0.##}");
}

void GolfShaftUpgradeUI::SetFragmentInfo(const GolfShaftData& club) {
    const ConfGolfShaftStar* const step = GameLogic::GolfShaftManager::NextUpgradeStep(club);
    // Visibility is settled before the early return, so a club at its last step still swaps the
    // upgrade button for maxBtn and hides the fragments.
    chip->SetActive(step);
    upgradeBtn->GetNode()->SetActive(step);
    maxBtn->GetNode()->SetActive(!step);
    const ConfGolfShaftInfo* const row = club.InfoCfg();
    if (!step || !row) return;
    // A fragment the player has never owned has no entry and counts as 0. With 12 owned and a cost
    // of 20, the text reads "12/20".
    const int ownedCount = FastLink::GameData().golfShaft.shaftChip.Get(row->ChipId, 0);
    chipText->text = Utility::SafeFormat("<color=#BF8C16>{0:N0}</color>/{1}", ownedCount, step->StuffCost);
}

void GolfShaftUpgradeUI::RefreshUpgradeBtn() {
    const GolfShaftData* const club = SelectedClub();
    const bool canUpgrade = club && GameLogic::GolfShaft().CheckGolfShaftChip(club->dbId);
    // Just the look changes. A press is still handled by OnClickUpgradeBtn, which tells the player
    // why the upgrade is refused.
    enabledLook->SetActive(canUpgrade);
    disabledLook->SetActive(!canUpgrade);
    upRedDot->SetActive(canUpgrade);
}

void GolfShaftUpgradeUI::OnClickUpgradeBtn() {
    const GolfShaftData* const club = SelectedClub();
    if (!club) {
        UIUtil::PlayClick();
        BuglyLogManager::AddCrashLog("_currentEnum = " + std::string(EnumName(currentEnum_)));
        BuglyLogManager::AddCrashLog("Properties.EquipGolfShaft.Count = " +
                                     std::to_string(Properties().EquipGolfShaft().size()));
        // The exception is built for the crash report and the log, and isn't thrown.
        const std::runtime_error error(
            "GolfShaftUpgradeUI , OnClickUpgradeBtn , Properties.EquipGolfShaft.ContainsKey(_currentEnum) == false");
        BuglyLogManager::AddCrashException(error);
        return GolfDebug::LogError(error.what());
    }
    // The order decides which reason the player sees: a club at its last step is reported as such
    // before its fragments are counted. UpgradeGolfShaft comes last, since it carries out the
    // upgrade. Each refusal plays the click; success has its own sound instead.
    if (!GameLogic::GolfShaftManager::NextUpgradeStep(*club)) return PlayClickAndShowTip("cs_already_max_level");
    if (!GameLogic::GolfShaft().CheckGolfShaftChip(club->dbId)) return PlayClickAndShowTip("cs_fragment_not_enough");
    if (!GameLogic::GolfShaft().UpgradeGolfShaft(club->dbId, true)) return PlayClickAndShowTip("cs_upgrade_fail");
    skeletonGraphic->Play();
    AudioManager::Instance().PlaySound(SoundId::CLUB_UPGRADED);
    // The pointer was taken before the upgrade, so this relies on UpgradeGolfShaft changing that
    // same object.
    ShowClub(*club);
    for (const auto& tab : shaftTabItems) {
        // The tab that is on belongs to this club; its step count and red dot may both have
        // changed.
        if (tab->toggle->on) tab->SetData(*club);
    }
    // Logged after the upgrade, so the step reported is the new one.
    ReportLogManager::LogClubUpgrade(club->shaftId, club->starCount2);
}
