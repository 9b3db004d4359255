/*
 * Lets the player spend a golfer's free experience on abilities, one press at a time. A press on a
 * row checks the remaining experience, spends some through Role().NextExp and raises addExp; the
 * screen answers by updating the dots and the Next button, while the row animates its bar. Each
 * row remembers the level and fill it last showed, and the animation runs from there to the new
 * state. Next closes the screen once CanContinue holds, then CheckNextPop takes over.
 */
#include "career/progression/screens/AllotExpUI.h"

#include <algorithm>

#include "career/progression/screens/AbilityExpItem.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/save/UserAbility.h"
#include "engine/canvas/Motion.h"
#include "facade/Golfers.h"
#include "services/ReportLogManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

namespace {
const VOAllotExpData kGolferExp;  // has no data; its functions read the current golfer's record

// Sets this alpha and fades it to 0.
Tween FadeFrom(Graphic* graphic, float alpha, float seconds) {
    graphic->SetAlpha(alpha);
    return Motion::Alpha(graphic, 0, seconds);
}
}  // namespace

// ── an ability ──

void AddAbilityExpItem::OnEnable() {
    addBtn->onClick.Attach(this, &AddAbilityExpItem::OnClickAddBtn);
    abilityHelpBtn->onClick.Attach(this, &AddAbilityExpItem::OnClickHelpBtn);
}

void AddAbilityExpItem::OnDisable() {
    addBtn->onClick.Detach(this, &AddAbilityExpItem::OnClickAddBtn);
    abilityHelpBtn->onClick.Detach(this, &AddAbilityExpItem::OnClickHelpBtn);
}

void AddAbilityExpItem::SetData(int index, const UserAbility& userAbility, bool needAnim) {
    id_ = userAbility.Id;
    lightBg->SetActive(index % 2 != 0);
    darkBg->SetActive(index % 2 == 0);
    abilityName->text = userAbility.Name();
    // Sets the level text and the starting point for later gains at once, although the bar is
    // still filling.
    ShowLevel(userAbility);
    // Clears glows that an earlier animation may have left visible.
    for (Image* glow : {backExpBar.Get(), flash.Get()}) {
        Tweens::Kill(glow);
        glow->SetAlpha(0);
    }
    barSeq_.Kill();
    // Disabled here and not in the sequence: a press in the first frame would animate the bar from 0.
    addBtn->interactable = false;
    barSeq_ = Tweens::NewSequence(this);
    barSeq_.Append(Motion::Fill(expBar, userAbility.FillAmount(), progressTime)).AppendCallback([this] {
        addBtn->interactable = true;
    });
    // Rows slide in 0.01 seconds apart, even ones from the left and odd ones from the right.
    if (needAnim) ShowAnim(0.5f, 0.01f * static_cast<float>(index), index % 2 == 0);
}

void AddAbilityExpItem::ShowLevel(const UserAbility& ability) {
    // RefreshExpProgress measures the next gain from these two values, so they must match what the
    // bar shows.
    lastLevel_ = ability.Level;
    lastFillAmount_ = ability.FillAmount();
    abilityLevel->text = "Lv" + std::to_string(ability.Level);
    addBtn->GetNode()->SetActive(!ability.IsMaxLevel);
    maxLevelTag->SetActive(ability.IsMaxLevel);
}

void AddAbilityExpItem::ShowAnim(float duration, float delay, bool isLeft) {
    showSeq_.Kill();
    const float width = views->Width();
    // Moved aside immediately and not in the sequence, so the row is out of place during its delay
    // as well.
    views->SetAnchoredPosition({isLeft ? -width : width, views->AnchoredPosition().y});
    showSeq_ = Tweens::NewSequence(this);
    showSeq_.Insert(delay, Motion::AnchoredX(views, 0, duration));
}

void AddAbilityExpItem::OnClickAddBtn() {
    // Tested before the ability itself, so with nothing left to spend even a row at its highest
    // level gives this message.
    if (kGolferExp.ExpTimes() < 1 || kGolferExp.FreeExp() < 1) return UIUtil::ShowTip(UIUtil::Local("cs_no_exp_allot"));
    const UserAbility* const ability = kGolferExp.GetAbility(id_);
    if (!ability || ability->IsMaxLevel) return UIUtil::ShowTip(UIUtil::Local("cs_max_level_attribute"));
    AudioManager::Instance().PlaySound(SoundId::USE_EXP);
    AddAbilityExp();
}

void AddAbilityExpItem::AddAbilityExp() {
    // The burst image is the button's first child, so the button must have one.
    Node* const burst = addBtn->GetNode()->Children().front();
    RectTransform* const rect = RectTransform::Of(burst);
    // Quick presses restart the burst from full size instead of stacking tweens.
    Tweens::Kill(rect);
    rect->SetScale({1, 1, 1});
    Motion::Scale(rect, 1.5f, 0.5f);
    if (auto* const image = burst->Get<Image>()) {
        Tweens::Kill(image);
        FadeFrom(image, 1, 0.5f);
    }
    // Spends the experience before the event is raised, because the listener reads the remaining
    // totals from the record.
    const GameLogic::AllottedExp allotted = GameLogic::Role().NextExp(id_);
    ActionManager::AllotExpUIAction::addExp.Raise(allotted.levelsGained, allotted.freeExpBefore, allotted.freeExpAfter);
    if (const UserAbility* const ability = kGolferExp.GetAbility(id_)) RefreshExpProgress(*ability);
}

void AddAbilityExpItem::RefreshExpProgress(const UserAbility& ability) {
    const float fill = ability.FillAmount();
    const int levels = ability.Level - lastLevel_;
    // From level 3 at 0.8 to level 5 at 0.3, the distance is 0.3 + 2 - 0.8 = 1.5 bars.
    const float distance = fill + static_cast<float>(levels) - lastFillAmount_;  // in bar lengths
    // Avoids the division by zero below, and leaves the button usable, as it is not locked yet.
    if (distance == 0) return;
    // The whole gain takes progressTime, however many levels it spans. With 1.5 seconds for the
    // 1.5 bars above, the parts take 0.2, 1 and 0.3 seconds.
    const float secondsPerBar = progressTime / distance;  // seconds per bar length
    // The back bar jumps ahead to show where the front bar will arrive.
    const auto showGain = [this](float to) {
        Tweens::Kill(backExpBar.Get());
        backExpBar->SetAlpha(0.6f);
        backExpBar->fill = to;
    };

    barSeq_.Kill();
    barSeq_ = Tweens::NewSequence(this);
    if (levels > 0) showGain(1);
    // One pass per level gained: the first fills what was left of the bar, later ones a full bar,
    // and each then empties it for the next level.
    for (int level = 0; level < levels; ++level) {
        barSeq_
            .Append(
                Motion::Fill(expBar, 1, (level == 0 ? 1 - lastFillAmount_ : 1) * secondsPerBar).SetEase(Ease::Linear))
            .AppendCallback([this] { expBar->fill = 0; });
    }
    // Waits for the full bars, then marks the final fill. The values are captured by copy because
    // this runs after the function has returned.
    barSeq_.AppendCallback([this, showGain, fill] {
        showGain(fill);
        Tweens::Kill(flash.Get());
        flash->fill = fill;
        // The back bar disappears together with the end of the flash.
        FadeFrom(flash, 1, 0.5f).OnComplete([this] { backExpBar->SetAlpha(0); });
    });
    // Without a new level, this part is the entire distance and so gets the entire time.
    const float lastPartSeconds = levels > 0 ? fill * secondsPerBar : progressTime.Get();
    // Captures a copy of the ability: when the bar arrives, the career may already be playing the next days.
    barSeq_.Append(Motion::Fill(expBar, fill, lastPartSeconds).SetEase(Ease::Linear))
        .AppendCallback([this, levels, ability] {
            addBtn->interactable = true;
            // The remembered level and fill move on only now. The button is locked until this
            // callback, so no press can start from outdated values. At the highest level,
            // ShowLevel also hides the button.
            ShowLevel(ability);
            if (levels == 0) return;
            abilityLevel->Rect()->SetScale({1.5f, 1.5f, 1.5f});
            Motion::Scale(abilityLevel->Rect(), 1, 1);
        });
    addBtn->interactable = false;
}

void AddAbilityExpItem::OnClickHelpBtn() { ShowAbilityHelp(id_); }

// ── the screen ──

void AllotExpUI::AddListeners() {
    // Uses just the amount of free experience before the press, as the starting point for the
    // dots.
    On(ActionManager::AllotExpUIAction::addExp, [this](int, int startExp, int) { ShowRemainingExp(startExp, true); });
    On(nextBtn, [this] { OnClickNextBtn(); });
    ReportLogManager::TrackStep(GameTrackStep::AllotExpUI);
}

void AllotExpUI::AfterActive() {
    // Gives the rows their abilities first; ShowRemainingExp then sets the look of their buttons.
    SetAbilityListDatas();
    ShowRemainingExp(0, false);
    UIAnimUtil::FadeShowBottomBtn(nextBtn, 0.3f, 0.5f);
}

void AllotExpUI::SetAbilityListDatas() {
    // Rows and abilities are matched by position in the enum, so the order of the child nodes
    // matters.
    const auto& rows = addAbilityExpItemParent->Children();
    std::size_t rowIndex = 0;
    for (const auto& [name, id] : EnumList<ConfAbilityEnum>()) {
        const UserAbility* const ability = Properties().GetAbility(ConfAbilityEnum(id));
        if (!ability) {
            GolfDebug::LogError("ability is null enmu = ", name);
        } else if (rowIndex < rows.size()) {
            rows[rowIndex]->GetOrThrow<AddAbilityExpItem>()->SetData(static_cast<int>(rowIndex), *ability, true);
        }
        // Advances for a missing ability too, so the ones after it keep their own rows. Abilities
        // beyond the last row are not shown.
        ++rowIndex;
    }
}

// Highlights the buttons that allot experience until the player may go on (CanContinue), and then Next.
void AllotExpUI::ShowRemainingExp(int startExp, bool needAnim) {
    expDotsItem->ReduceExpDot(kGolferExp.ExpTimes(), kGolferExp.FreeExp(), startExp, needAnim);
    // Both backgrounds must exist under these names, since FindOrThrow does not accept a missing
    // node.
    nextBtn->GetNode()->FindOrThrow("EnableBg")->SetActive(CanContinue());
    nextBtn->GetNode()->FindOrThrow("DisableBg")->SetActive(!CanContinue());
    for (Node* row : addAbilityExpItemParent->Children())
        row->GetOrThrow<AddAbilityExpItem>()->addBtn->pale = CanContinue();
}

// Whether the player may go on: no presses or no experience are left, every ability is at its highest level, or the
// developers' switch is on.
bool AllotExpUI::CanContinue() const {
    if (kGolferExp.ExpTimes() < 1 || kGolferExp.FreeExp() < 1 || DevelopManager::Instance().canSkipAllotExp.CheckBool())
        return true;
    return std::ranges::all_of(EnumList<ConfAbilityEnum>(), [](const auto& entry) {
        const UserAbility* const ability = kGolferExp.GetAbility(ConfAbilityEnum(entry.value));
        // A missing ability counts as finished; otherwise it could never reach its highest level
        // and would hold the player here.
        return !ability || ability->IsMaxLevel;
    });
}

void AllotExpUI::OnClickNextBtn() {
    UIUtil::PlayClick();
    // The button takes clicks even while it looks disabled, so that a press can explain what is
    // still to be done.
    if (!CanContinue()) return UIUtil::ShowTip(UIUtil::Local("cs_allot_exp_tip"));
    UIController::Instance().HidePanel<AllotExpUI>();
    CheckNextPop();
}
