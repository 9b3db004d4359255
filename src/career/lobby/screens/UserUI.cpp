/*
 * Fills the golfer's profile and switches between its personal and talent pads. OnPropertiesSet
 * writes all the personal data and selects the personal tab; AfterActive makes that selection
 * visible through RefreshTab. Later, events refresh only what they concern: the clubs, the ball or
 * the red dot on the talent tab. Both tab buttons set selectTabType_ before calling RefreshTab,
 * which derives the visible state from it.
 */
#include "career/lobby/screens/UserUI.h"

#include "career/flow/CareerQueries.h"
#include "career/flow/RankData.h"
#include "career/progression/RedDotManager.h"
#include "career/progression/screens/AbilityExpItem.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "facade/Belongings.h"
#include "facade/Training.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

class ChangeBallUI;
class WorldRankUI;

namespace {
void PlaySoundEffect(const char* sound) { AudioManager::Instance().PlaySound(sound); }
}  // namespace

void UserUI::OnPropertiesSet() {
    SetPrestigeInfo();
    SetEventInfo();
    SetGolfShaftInfo();
    SetAbilityInfo();
    RefreshBall();
    scrollView->SetVerticalNormalizedPosition(1);
    // Only stores the choice; the pads change when AfterActive calls RefreshTab.
    selectTabType_ = TabType::Personal;
}

void UserUI::AfterActive() {
    RefreshTab();
    RefreshTalentTabRedDot();
}

void UserUI::AddListeners() {
    On(personalTabButton, [this] {
        PlaySoundEffect(SoundId::SWITCH_SELECT);
        // std::exchange stores the new tab and returns the old one, so a tap on the open tab plays
        // the sound but does not replay the pad's effect.
        if (std::exchange(selectTabType_, TabType::Personal) != TabType::Personal) RefreshTab();
    });
    On(talentTabButton, [this] { OnClickTalentTabButton(); });
    On(golfShaftTip, [] {
        UIUtil::PlayClick();
        UIUtil::ShowHelpTip(UIUtil::Local("cs_club_title"), UIUtil::Local("cs_club_tip"));
    });
    On(worldRankBtn, [] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<WorldRankUI>(UIDataManager::GetWorldRankData());
    });
    On(changeBallBtn, [] {
        UIUtil::PlayClick();
        // While the ball is locked, the button explains this and opens nothing.
        if (!GameLogic::Ball().IsBallUnlock()) return UIUtil::ShowTip(UIUtil::Local("cs_main_ball_lock"));
        UIController::Instance().ShowPanel<ChangeBallUI>();
    });
    // The argument is ignored: all the clubs are filled again, whichever was upgraded.
    On(ActionManager::GolfShaft::Upgrade, [this](int) { SetGolfShaftInfo(); });
    On(ActionManager::ChangeBallUI::ChangeUseBall, [this] { RefreshBall(); });
    // Each of these six events can change whether the red dot is due. The handlers carry no state
    // over; they ask RedDotManager afresh.
    On(ActionManager::Common::ResoucesChanged, [this] { RefreshTalentTabRedDot(); });
    On(ActionManager::Common::GoodsChanged, [this] { RefreshTalentTabRedDot(); });
    On(ActionManager::Common::OnChangeLeague, [this] { RefreshTalentTabRedDot(); });
    On(ActionManager::TalentUI::OnTalentUnlock, [this](const ConfTalent2*) { RefreshTalentTabRedDot(); });
    On(ActionManager::TalentUI::OnTalentUpgrade, [this](const ConfTalent2*) { RefreshTalentTabRedDot(); });
    On(ActionManager::TalentUI::OnTalentTabUnlock, [this] { RefreshTalentTabRedDot(); });
}

// ── the golfer ──

void UserUI::SetPrestigeInfo() {
    const VOUserUIData& data = Properties();
    prestigeLevelName->text = data.GetPrestigeLevelName(data.Prestige());
    // The amount may exceed 1, but the bar cannot be more than full.
    prestigeBar->fill = std::min(1.0f, data.GetPrestigeFillAmount(data.Prestige()));
    fansValue->text = Utility::SafeFormat("{0:N0}", data.Prestige());
    fundValue->text = Utility::SafeFormat("{0:N0}", data.Fund());
    const auto weeklyExpenses = data.WeeklyExpenses();
    // Expenses of 1250 appear as -1,250. Below 1 a plain 0 is shown, which avoids a minus sign
    // before a zero.
    weeklyExpensesValue->text = weeklyExpenses < 1 ? "0" : Utility::SafeFormat("-{0:N0}", weeklyExpenses);
}

void UserUI::SetEventInfo() {
    const VOUserUIData& data = Properties();
    seasonName->text = data.GetMatchName(data.MatchId());
    rankingName->text = UIUtil::Local(data.RankNameKey());
    rankingValue->text = UIUtil::NumberOrDashes(data.Rank());
    pointsValue_->text = std::to_string(data.Points());
    const int worldRank = data.WordRank();
    // A rank of 0 or less means that the golfer is not in the world ranking.
    wordRankValue_->text = worldRank > 0 ? std::to_string(worldRank) : UIUtil::Local("cs_not_rank");
}

void UserUI::SetGolfShaftInfo() {
    const auto clubs = Properties().EquipedShaft();
    for (const auto& item : golfShaftItems) {
        const int kind = static_cast<int>(item->confGolfShaftEnum.Get());
        // Items are matched by kind, not by position. If no club of a kind is equipped, its item
        // keeps its former content.
        if (const auto* const club = clubs.Find(kind)) item->SetData(**club);
    }
}

void UserUI::SetAbilityInfo() {
    int rowIndex = 0;
    const auto& rows = abilityItemParent->Children();
    for (const auto& [name, id] : EnumList<ConfAbilityEnum>()) {
        // Ids start at 1 and children at 0, so ability 3 uses child 2. at() throws if the parent
        // has too few rows for the abilities in the enum.
        Node* const row = rows.at(id - 1);
        const UserAbility* const ability = Properties().GetAbility(ConfAbilityEnum(id));
        row->SetActive(ability);
        // The index counts only visible rows: if the golfer has abilities 1 and 3 but not 2, they
        // get indexes 0 and 1.
        if (ability) row->GetOrThrow<AbilityExpItem>()->SetData(rowIndex++, *ability);
    }
}

void UserUI::RefreshBall() {
    ballIconImage->sprite = IconUtil::GetBallIcon(GameLogic::Ball().GetUsingBallId(), "green_");
    // The icon of the ball in use is set in either case; the lock is shown in addition to it.
    ballLockImage->GetNode()->SetActive(!GameLogic::Ball().IsBallUnlock());
}

// ── tabs ──

void UserUI::OnClickTalentTabButton() {
    PlaySoundEffect(SoundId::SWITCH_SELECT);
    if (selectTabType_ == TabType::Talent) return;
    // Checked before selectTabType_ changes, so a locked talent tab leaves the personal pad open.
    if (!GameLogic::TalentMgr().IsTalentSystemOpen()) {
        return UIUtil::ShowTip(UIUtil::Local("cs_personal_ui_talent_lock_tip"));
    }
    selectTabType_ = TabType::Talent;
    RefreshTab();
    // Follows RefreshTab, which activates the pad. It plays only when the player switches to the
    // talents.
    talentPad->PlayShowOwnAnim();
}

void UserUI::RefreshTab() {
    const bool isTalent = selectTabType_ == TabType::Talent;
    personalPad->SetActive(!isTalent);
    talentPad->GetNode()->SetActive(isTalent);
    personalTabButtonDarkLightItem->SetLight(!isTalent);
    talentTabButtonDarkLightItem->SetLight(isTalent);
    (isTalent ? talentPadWindowFX : personalPadWindowFX)->PlayButtonAnim(nullptr, true);
    // Asked again at each refresh, because the talent system can open during the career.
    lockImage->SetActive(!GameLogic::TalentMgr().IsTalentSystemOpen());
}

void UserUI::RefreshTalentTabRedDot() {
    talentRedDot->SetActive(RedDotManager::Instance().IsPersonalTalentTabHaveRedDot());
}
