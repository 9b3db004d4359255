/*
 * Runs the talent page: a grid of tiles, a bar for each talent group, a card for the selected
 * talent and a strip that is given its cost. The grid, the card and the strip communicate through
 * the TalentUI events. TalentPad holds the selection, which SelectTalent sets and the tiles read
 * back, and the parts refresh themselves on the unlock and upgrade events. TalentOSA reads the
 * talents and makes the first selection one frame after it is enabled, so the other parts must be
 * listening by then.
 */
#include "career/progression/screens/TalentPad.h"

#include <algorithm>

#include "career/progression/RedDotManager.h"
#include "career/progression/TalentManager.h"
#include "career/progression/screens/TalentGroupUI.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "facade/AdManager.h"
#include "facade/Training.h"
#include "services/BuglyLogManager.h"
#include "ui/common/shows/AnimationSteps.h"

using Events = ActionManager::TalentUI;

namespace {
ITalentManager& Talents() { return GameLogic::TalentMgr(); }

bool IsBig(const ConfTalent2& talent) { return talent.GridOcuupy.Length() > 1; }
// UnlockNeed holds either the word ADS or a list of items to pay, which CostOf parses.
bool IsPaidByVideo(const ConfTalent2& talent) { return talent.UnlockNeed == "ADS"; }

// The price for unlocking a talent or raising its level. Empty if a video unlocks the talent, and at the highest level.
std::vector<ItemData> CostOf(const ConfTalent2& talent) {
    if (!Talents().IsUnlocked(talent.Id)) {
        return IsPaidByVideo(talent) ? std::vector<ItemData>() : ItemDataExtensions::ToItemDataList(talent.UnlockNeed);
    }
    if (Talents().IsMaxLevel(talent.Id)) return {};
    int level = FastLink::RoleData().GetTalentLevel(talent.Id);
    // An unlocked talent should be at level 1 or more. A lower value is logged and treated as 1,
    // which gives the price of level 2.
    if (level <= 0) {
        GolfDebug::LogError("TalentUIUpgradePanel , SetUpgradeCost , currentLevel <= 0 , confTalent.Id = ", talent.Id);
        level = 1;
    }
    // The price of a step stands in the row of the level it leads to: at level 3, the row for
    // level 4 is read.
    const ConfTalentLevelUp* const next = Talents().GetConfTalentLevelUpByTalentCode(talent.Id, level + 1);
    if (next) return ItemDataExtensions::ToItemDataList(next->UpgradeNeed);
    GolfDebug::LogError("TalentUIUpgradePanel , SetUpgradeCost , nextLevelUpConf == null , confTalent.Id = ", talent.Id,
                        " , level = ", level);
    return {};
}

// For example "Chips, Pitches: +4", or "Chips, Pitches: +4 → +7" when the next level can be bought. Empty if the talent
// raises no abilities.
std::string AbilityGainOf(const ConfTalent2& talent) {
    // A name that isn't in the enum gives no effect, so the text ends up empty.
    const auto type = EnumFromName<ConfTalentEffectEnum>(talent.EftType);
    const ConfTalentEffect* const effect = type ? ConfTable<ConfTalentEffect>().GetByID(*type) : nullptr;
    std::string names;
    if (effect) {
        for (const int id : effect->AbilityItems) {
            const ConfAbility* const ability = ConfTable<ConfAbility>().GetByID(id);
            if (ability) names += (names.empty() ? "" : ", ") + ability->Name.Text();
        }
    }
    if (names.empty()) return "";
    const auto gainAt = [effect](int level) {
        return "+" + Utility::ToFloatStr1(GameLogic::TalentManager::AddonToEachAbility(*effect, level));
    };
    // A locked talent counts as level 1, so the text tells what unlocking it would give. An
    // unlocked one at level 2 shows the gains of levels 2 and 3, unless 2 is its highest.
    const int level = std::max(1, FastLink::RoleData().GetTalentLevel(talent.Id));
    const bool hasNextLevel = Talents().IsUnlocked(talent.Id) && !Talents().IsMaxLevel(talent.Id);
    return Utility::SafeFormat(UIUtil::Local("cs_talent_gain"), names,
                               gainAt(level) + (hasNextLevel ? " → " + gainAt(level + 1) : ""));
}

void SelectTalent(const ConfTalent2* talent) {
    // The pad has to store the selection first, because listeners of OnSelectTalent read it back.
    // In the other order the tiles would mark the previous talent.
    Events::SetSelectTalent.Raise(talent);
    Events::OnSelectTalent.Raise(talent);
}

// Takes an id: when a video ends, the player may have selected another talent.
void UnlockAndPlaySound(int id) {
    if (Talents().UnlockTalent(id)) AudioManager::Instance().PlaySound(SoundId::UNLOCK_TALENT);
}
}  // namespace

void TalentSubItem::SetData(const ConfTalent2* talent, TalentItemType shape) {
    // Tiles get reused for other talents, so effects still running from the last one are stopped
    // before the new one is shown.
    highlight_.Kill();
    bgImage->glow = 0;
    selectSeq_.Kill(true);
    // Stored before the checks, since the refresh methods and the event listeners work on
    // confTalent_. With nullptr the rest of the tile stays as it was.
    confTalent_ = talent;
    if (!talent) return;
    const auto code = EnumFromName<ConfTalentGroupEnum>(talent->Group);
    if (!code) {
        return GolfDebug::LogError("TalentSubItem SetData parse group enum error, group string = ", talent->Group);
    }
    if (const ConfTalentGroup* const group = Talents().GetConfTalentGroupByCode(*code)) {
        bgImage->sprite = IconUtil::GetTalentBigGridBg(group->BgIndex, shape);
    }
    RefreshLock(false);
    RefreshSelectionMark();
    RefreshLevel(false);
    RefreshRedDot();
}

void TalentSubItem::OnEnable() {
    listeners_.Add(Events::OnTalentUnlock, [this](const ConfTalent2* talent) {
        // Compares pointers, so the event must carry the same record that SetData was given.
        if (talent == confTalent_) {
            RefreshLock(true);
            RefreshLevel(false);
        }
        RefreshRedDot();  // unlocking a talent can make its neighbours available
    });
    listeners_.Add(Events::OnTalentUpgrade, [this](const ConfTalent2* talent) {
        RefreshLevel(talent == confTalent_);
        RefreshRedDot();
    });
    listeners_.Add(ActionManager::Common::ResoucesChanged, this, &TalentSubItem::RefreshRedDot);
    listeners_.Add(ActionManager::Common::GoodsChanged, this, &TalentSubItem::RefreshRedDot);
    // A tile with isChoice off is for display: it takes no presses and shows no selection mark.
    if (!isChoice) return;
    listeners_.Add(Events::OnSelectTalent, [this](const ConfTalent2*) { RefreshSelectionMark(); });
    listeners_.Add(subItemButton->onClick, [this] {
        BuglyLogManager::LogButtonTrig("TalentSubItem", "SubItem");
        UIUtil::PlayClick();
        SelectTalent(confTalent_);
    });
}

void TalentSubItem::RefreshLock(bool needAnim) {
    const bool isLocked = !Talents().IsUnlocked(confTalent_->Id);
    darkImage->SetActive(isLocked);
    lockImage->SetActive(isLocked);
    // A locked talent of more than one cell hides its icon, as the card hides its gain and
    // description.
    talentIcon->sprite = IconUtil::GetTalentIcon(isLocked && IsBig(*confTalent_) ? "lock_talent" : confTalent_->Icon);
    if (needAnim && !isLocked) PlayHighlight();
}

void TalentSubItem::RefreshSelectionMark() {
    // Asks the pad instead of keeping the state here, so that a tile bound to another talent later
    // still gets the right mark.
    const ConfTalent2* const selectedTalent = isChoice ? Events::GetSelectTalent.Raise() : nullptr;
    const bool isSelected = selectedTalent && confTalent_ && selectedTalent->Id == confTalent_->Id;
    selected->SetActive(isSelected);
    if (!isSelected) return;
    RectTransform* const frame = RectTransform::Of(selected);
    PlayAnimationSteps(
        selectSeq_, this,
        {{frame, AnimatedProperty::Scale, 1.2f, 1, 0, 0.2f}, {frame, AnimatedProperty::Alpha, 0, 1, 0, 0.2f}});
}

void TalentSubItem::RefreshLevel(bool needAnim) {
    if (!confTalent_) return;
    const bool isShown = Talents().IsUnlocked(confTalent_->Id) && Talents().IsNotOneLevel(confTalent_);
    levelText->GetNode()->SetActive(isShown);
    if (!isShown) return;
    levelText->text = Utility::SafeFormat("Lv.{0}", FastLink::RoleData().GetTalentLevel(confTalent_->Id));
    if (!needAnim) return;
    // Without this, two sequences would pull at the same scale when upgrades follow each other
    // quickly.
    levelSeq_.Kill();
    levelSeq_ = Tweens::NewSequence(this);
    levelSeq_.Append(Motion::ScaleX(levelText->Rect(), 1.2f, 0.2f)).Append(Motion::ScaleX(levelText->Rect(), 1, 1.6f));
    PlayHighlight();
}

void TalentSubItem::RefreshRedDot() {
    redDot->SetActive(RedDotManager::Instance().IsHaveTalentItemRedDot(confTalent_));
}

void TalentSubItem::PlayHighlight() {
    highlight_.Kill();
    bgImage->glow = 0;
    Sequence flash = Tweens::NewSequence(this);
    flash.Append(Motion::Glow(bgImage, 0.7f, 0.2f)).Append(Motion::Glow(bgImage, 0, 0.8f));
    highlight_ = flash;
}

// ── the grid ──

TalentItemType TalentItem::ShapeOf(const ConfTalent2& talent) {
    // The shape follows from the cell numbers, which must be in rising order: 5 and 6 are
    // horizontal, 5 and 5 + kColumns vertical, while 6 and 5 are neither. What doesn't fit is
    // logged and gives None.
    const auto& cells = talent.GridOcuupy;
    const char* error = "not Horizontal or Vertical";
    if (cells.Length() == 1) return TalentItemType::Normal;
    if (cells.Length() < 1) error = "confTalent.GridOcuupy.Count() < 1";
    if (cells.Length() > 2) error = "confTalent.GridOcuupy.Count() > 2";
    if (cells.Length() == 2 && cells[1] == cells[0] + 1) return TalentItemType::Horizontal;
    if (cells.Length() == 2 && cells[1] == cells[0] + GameLogic::TalentManager::kColumns)
        return TalentItemType::Vertical;
    GolfDebug::LogError("TalentItem , SetTalentSubItemType , ", error, " , confTalent.Id = ", talent.Id);
    return TalentItemType::None;
}

void TalentItem::SetData(const ConfTalent2* talent) {
    const TalentItemType shape = talent ? ShapeOf(*talent) : TalentItemType::None;
    for (const auto& [tile, tileShape] : {std::pair(normalItem.Get(), TalentItemType::Normal),
                                          std::pair(horizontalItem.Get(), TalentItemType::Horizontal),
                                          std::pair(verticalItem.Get(), TalentItemType::Vertical)}) {
        // At most one of the three tiles is shown. None matches no tile, so an empty cell or a
        // talent with unusable cells shows nothing.
        tile->GetNode()->SetActive(shape == tileShape);
        if (shape == tileShape) tile->SetData(talent, shape);
    }
}

// A null entry is normal here: it stands for a cell without a talent or for the second cell of a
// larger one.
void TalentOSA::Bind(ListRow& row) { row.root->GetOrThrow<TalentItem>()->SetData(talents_.at(row.index)); }

// Selects a talent in the next frame, when everything that listens for the selection is attached.
void TalentOSA::OnEnable() {
    // The list comes in as a parameter and not as a capture, because a coroutine copies its
    // parameters into its frame, while the lambda object is gone once this statement ends.
    StartCoroutine([](TalentOSA* self) -> Coroutine {
        co_await Wait::NextFrame();
        self->ReadTalents();
        self->SelectFirstLockedTalent();
    }(this));
}

void TalentOSA::ReadTalents() {
    const auto logError = [](const char* error, const ConfTalent2* talent) {
        GolfDebug::LogError("TalentOSA , GetTalentData , ", error, " , talent.Id = ", talent->Id);
    };
    std::vector<const ConfTalent2*> talents = Talents().GetAllConfTalent();
    // Must come before the search for the highest cell, because max_element on an empty list
    // returns the end, which can't be read.
    std::erase_if(talents, [&](const ConfTalent2* talent) {
        if (talent->GridOcuupy.Length() > 0) return false;
        logError("talent.GridOcuupy.Length == 0", talent);
        return true;
    });
    int cellCount = 0;
    // Cells are numbered from 1, so the highest number is also the count: talents on cells {1},
    // {2, 3} and {7} give 7.
    for (const ConfTalent2* talent : talents)
        cellCount = std::max(cellCount, *std::ranges::max_element(talent->GridOcuupy));
    if (cellCount <= 0) return GolfDebug::LogError("TalentOSA , GetTalentData , gridCount <= 0");

    talents_.assign(cellCount, nullptr);
    for (const ConfTalent2* talent : talents) {
        // A talent gets one entry, at the cell in GridIndex: with GridIndex 2 and cells {2, 3} it
        // goes to index 1, and index 2 stays null.
        const int cellIndex = talent->GridIndex - 1;
        if (cellIndex < 0 || cellIndex >= cellCount) {
            logError("talent.GridIndex - 1 >= confTalentList.Count", talent);
        } else if (talents_[cellIndex]) {
            // The first talent to claim a cell keeps it, and later ones are logged and left out.
            logError("confTalentList[talent.GridIndex - 1] != null", talent);
        } else {
            talents_[cellIndex] = talent;
        }
    }
    InitIfNeeded();
    Reset(cellCount);
}

void TalentOSA::SelectFirstLockedTalent() {
    Stop();
    if (talents_.empty()) return;
    const auto isLocked = [](const ConfTalent2* talent) { return talent && !Talents().IsUnlocked(talent->Id); };
    // Empty cells are passed over. If no talent is locked, the first cell is taken.
    const auto found = std::ranges::find_if(talents_, isLocked);
    const int cellIndex = found == talents_.end() ? 0 : static_cast<int>(found - talents_.begin());
    constexpr int kVisibleCellsAbove = 8;  // above the selected talent
    // Index 13 scrolls to 5, which leaves eight cells before the talent. Below 8 the subtraction
    // would go negative, so the list goes to position 1 instead.
    cellIndex < kVisibleCellsAbove ? SetNormalizedPosition(1) : JumpTo(cellIndex - kVisibleCellsAbove);
    SelectTalent(talents_[cellIndex]);
}

void TalentUIGroupItem::OnEnable() {
    // Runs for talents of other groups too, but the bar starts no animation where neither the
    // stars nor the fill have changed.
    const auto refresh = [this](const ConfTalent2*) { RefreshUI(true); };
    listeners_.Add(Events::OnTalentUnlock, refresh);
    listeners_.Add(Events::OnTalentUpgrade, refresh);
    listeners_.Add(groupItemButton->onClick, this, &TalentUIGroupItem::OnClickGroupItemButton);
    RefreshUI(false);
}

void TalentUIGroupItem::RefreshUI(bool needAnim) {
    const ConfTalentGroup* const group = Talents().GetTalentGroupByIndex(groupIndex);
    if (!group) {
        return GolfDebug::LogError("TalentUIGroupItem , RefreshUI , confTalentGroup == null, groupIndex = ",
                                   groupIndex.Get());
    }
    nameText->text = group->Name;
    bar->SetData(*group, needAnim, "TalentUIGroupItem , RefreshUI");
}

void TalentUIGroupItem::OnClickGroupItemButton() {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("TalentUIGroupItem", "GroupItem");
    const ConfTalentGroup* const group = Talents().GetTalentGroupByIndex(groupIndex);
    if (!group) {
        return GolfDebug::LogError(
            "TalentUIGroupItem , OnClickGroupItemButton , confTalentGroup == null, groupIndex = ", groupIndex.Get());
    }
    UIController::Instance().ShowPanel<TalentGroupUI>(std::make_shared<TalentGroupUIProperties>(group));
}

// ── the card of a talent ──

void TalentUIUpgradePanel::OnEnable() {
    const auto refresh = [this](const ConfTalent2*) { RefreshUI(); };
    listeners_.Add(Events::OnSelectTalent, this, &TalentUIUpgradePanel::OnSelectTalent);
    listeners_.Add(Events::OnTalentUnlock, refresh);
    listeners_.Add(Events::OnTalentUpgrade, refresh);
    listeners_.Add(ActionManager::Common::ResoucesChanged, [this] { costPanel->RefreshUI(); });
    listeners_.Add(ActionManager::Common::GoodsChanged, [this] { costPanel->RefreshUI(); });
    listeners_.Add(costActiveBtn->onClick, this, &TalentUIUpgradePanel::OnClickCostActiveBtn);
    listeners_.Add(levelUpBtn->onClick, this, &TalentUIUpgradePanel::OnClickLevelUpBtn);
}

void TalentUIUpgradePanel::OnSelectTalent(const ConfTalent2* talent) {
    // If the player selects again before the callback has run, this drops it, and the card goes
    // straight to the newer talent.
    changeAnim_.Kill();
    changeAnim_ = Tweens::NewSequence(this);
    changeAnim_.Append(Motion::AnchoredY(movePanel, 20, 0.05f)).AppendCallback([this, talent] {
        // Not set earlier: until here the card shows the last talent, and a press on its buttons is for that one.
        confTalent_ = talent;
        RefreshUI();
    });
    changeAnim_.Append(Motion::AnchoredY(movePanel, 0, 0.1f));
}

void TalentUIUpgradePanel::RefreshUI() {
    if (!confTalent_) return;
    const ConfTalent2& talent = *confTalent_;
    const bool isUnlocked = Talents().IsUnlocked(talent.Id), isPaidByVideo = IsPaidByVideo(talent);
    const bool isMaxLevel = isUnlocked && Talents().IsMaxLevel(talent.Id);
    normalItem->SetData(&talent, TalentItemType::Normal);
    nameText->text = talent.Name;
    const bool isSecret = !isUnlocked && IsBig(talent);
    gainText->text = isSecret ? "" : AbilityGainOf(talent);
    gainText->GetNode()->SetActive(!gainText->text.Get().empty());
    descText->text = isSecret ? UIUtil::Local("cs_talent_lock_desc") : talent.Desc.Text();
    costPanel->SetData(CostOf(talent));
    // Exactly one of these four is shown: the panel at the highest level, levelUpBtn below it, and
    // for a locked talent either the video button or the cost button.
    maxLevelPanel->SetActive(isMaxLevel);
    levelUpBtn->GetNode()->SetActive(isUnlocked && !isMaxLevel);
    adActiveBtn->GetNode()->SetActive(!isUnlocked && isPaidByVideo);
    costActiveBtn->GetNode()->SetActive(!isUnlocked && !isPaidByVideo);
    const bool hasRedDot = RedDotManager::Instance().IsHaveTalentItemRedDot(&talent);
    // The three buttons can share one state, as at most one of them is visible.
    for (Node* dot : {adActiveRedDot.Get(), costActiveRedDot.Get(), levelUpRedDot.Get()}) dot->SetActive(hasRedDot);

    // RefreshUI runs many times, so the callbacks tied to the last id are taken off before new
    // ones are set.
    adActiveBtn->RemoveListener();
    adActiveBtn->InitCallback(
        VideoId::UNLOCK_TALENT, [id = talent.Id] { UnlockAndPlaySound(id); },
        [id = talent.Id] {
            BuglyLogManager::LogButtonTrig("TalentUIUpgradePanel", "AdActive");
            UIUtil::PlayClick();
            return !Talents().IsCanNotUnLockAndTip(id);
        });
}

void TalentUIUpgradePanel::OnClickCostActiveBtn() {
    BuglyLogManager::LogButtonTrig("TalentUIUpgradePanel", "CostActive");
    UIUtil::PlayClick();
    if (confTalent_) UnlockAndPlaySound(confTalent_->Id);
}

void TalentUIUpgradePanel::OnClickLevelUpBtn() {
    BuglyLogManager::LogButtonTrig("TalentUIUpgradePanel", "LevelUp");
    UIUtil::PlayClick();
    // No sound is played when the upgrade is refused; UnlockAndPlaySound follows the same rule.
    if (confTalent_ && Talents().UpgradeTalent(confTalent_->Id)) {
        AudioManager::Instance().PlaySound(SoundId::UNLOCK_TALENT);
    }
}

// ── the pad ──

void TalentPad::OnEnable() {
    // The pad is where the selection is kept. The card's own confTalent_ follows a little later,
    // in the middle of its movement.
    listeners_.Add(Events::SetSelectTalent, [this](const ConfTalent2* talent) { confTalentselected_ = talent; });
    listeners_.Add(Events::GetSelectTalent, [this] { return confTalentselected_; });
    const auto refresh = [this](const ConfTalent2*) { RefreshCost(); };
    listeners_.Add(Events::OnSelectTalent, refresh);
    listeners_.Add(Events::OnTalentUnlock, refresh);
    listeners_.Add(Events::OnTalentUpgrade, refresh);
}

void TalentPad::RefreshCost() {
    // Takes the same list as the card's costPanel, so it is empty for a talent still to be
    // unlocked by video and at the highest level.
    if (confTalentselected_) ownPanel->SetData(CostOf(*confTalentselected_));
}

void TalentPad::PlayShowOwnAnim() {
    // The fade is applied to the parent and the slide to the strip itself, with the same length.
    RectTransform* const strip = RectTransform::Of(ownPanel->GetNode());
    PlayAnimationSteps(
        showOwnAnim_, this,
        {{strip->ParentRect(), AnimatedProperty::Alpha, 0, 1, 0, 0.8f}, {strip, AnimatedProperty::X, 50, 0, 0, 0.8f}});
}
