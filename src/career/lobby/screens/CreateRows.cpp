/*
 * Shows the choices for a new golfer and passes presses on as events. A pressed item doesn't light
 * itself: portraits and play styles listen to the same event they raise and compare the selection
 * with their own value. Flags instead compare themselves with selectCreateCountryId in
 * UIController, so that id must be set before RefreshSelect is called. Listeners are added on
 * enable and cleared on disable, which keeps a reused item from reacting twice.
 */
#include "career/lobby/screens/CreateRows.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "services/BuglyLogManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

namespace {
// Nodes in the two lists get opposite states, so a node belongs in just one of them.
void ShowLightOrDark(const FieldList<Node>& light, const FieldList<Node>& dark, bool isLight) {
    for (const auto& node : light) node->SetActive(isLight);
    for (const auto& node : dark) node->SetActive(!isLight);
}
void PlaySound(const char* sound) { AudioManager::Instance().PlaySound(sound); }
}  // namespace

// ── flags ──

void CreateCountryItem::SetData(int, CreateCountryData& data) {
    confCountry_ = data.confCountry;
    countryImage->sprite = IconUtil::GetCountryIcon(confCountry_->Id);
    RefreshLight();
}

void CreateCountryItem::RefreshLight() {
    // Before the first SetData there is no country, and the flag counts as not selected. A call
    // for a flag that is already lit restarts its animation.
    const bool isSelected = confCountry_ && confCountry_->Id == UIController::Instance().selectCreateCountryId;
    isSelected ? PlayShowLightAnim() : HideLight();
}

void CreateCountryItem::PlayShowLightAnim() {
    seq_.Kill();
    RectTransform* const rect = selectImage->Rect();
    selectImage->GetNode()->SetActive(true);
    selectImage->SetAlpha(0);
    rect->SetScale({1.2f, 1.2f, 1.2f});
    seq_ = Tweens::NewSequence(this);
    seq_.Append(Motion::Alpha(selectImage.Get(), 1, 0.5f)).Join(Motion::Scale(rect, 1, 0.5f));
}

void CreateCountryItem::HideLight() {
    // Stops a running fade-in first, so that it doesn't go on changing the hidden frame.
    seq_.Kill();
    selectImage->GetNode()->SetActive(false);
}

void CreateCountryItem::OnEnable() {
    listeners_.Add(createCountryItem->onClick, [this] { OnClick(); });
}
void CreateCountryItem::OnDisable() { listeners_.Clear(); }

void CreateCountryItem::OnClick() {
    PlaySound(SoundId::GLORY_SWITCH);
    BuglyLogManager::LogButtonTrig("CreateCountryItem", "OnClick");
    ActionManager::CreateUI::selectCountry.Raise(confCountry_);
}

bool CreateCountryOSA::SetData(Datas datas) {
    // If the base class turns the data down, the list doesn't scroll and the caller gets false.
    if (!MyItemOSABase::SetData(std::move(datas))) return false;
    for (int i = 0; i < Count(); ++i) {
        if (shown_[i]->confCountry->Id != UIController::Instance().selectCreateCountryId) continue;
        // Only the first match is scrolled to; without a match the list stays where it is.
        JumpTo(i, 0.5f, 0);
        break;
    }
    return true;
}

void CreateCountryOSA::RefreshSelect() {
    for (int i = 0; i < Count(); ++i) {
        // Rows without a views holder are skipped. They pick up the right light when SetData binds
        // them, as it calls RefreshLight too.
        if (const auto* holder = FindViewsHolder(i)) holder->Item()->RefreshLight();
    }
}

// ── the marker on the map ──

void SelectCountryMoveItem::SetData(const ConfCountry& country) {
    flag->sprite = IconUtil::GetCountrySelectIcon(country.Id);
    text->text = country.Code;
}

void SelectCountryItem::SetData(const ConfCountry* country) {
    GetNode()->SetActive(country != nullptr);
    if (!country) return GolfDebug::LogWarning("SelectCountryItem , SetData , confCountry == null");
    SelectCountryMoveItem* const labels[] = {leftDown, rightDown, leftUP, rightUP};
    const bool hasLabelSide = country->PosType >= 1 && country->PosType <= 4;
    // PosType 1 to 4 picks labels[0] to labels[3], so 3 means leftUP. With another value the
    // marker keeps its current label, or takes leftDown if it has none yet.
    if (hasLabelSide || !moveItem_) moveItem_ = labels[hasLabelSide ? country->PosType - 1 : 0];
    for (SelectCountryMoveItem* label : labels) label->GetNode()->SetActive(label == moveItem_.Get());
    moveItem_->SetData(*country);
    RectTransform::Of(GetNode())->SetLocalPosition({country->MapX, country->MapY, 0});
    ShowAnim();
}

void SelectCountryItem::ShowAnim() {
    // A quick change of country can come while the last animation is still running. It is stopped
    // before the start values are set, or both would drive the same dot.
    showSeq_.Kill();
    RectTransform *const dotRect = dotImage->Rect(), *const flagRect = moveItem_->flag->Rect();
    Image* const flagImage = moveItem_->flag;
    Text* const codeText = moveItem_->text;
    dotRect->SetScale({});
    flagRect->SetScale({});
    flagImage->SetAlpha(0);
    codeText->SetAlpha(0);
    showSeq_ = Tweens::NewSequence(this);
    showSeq_.Append(Motion::Scale(dotRect, 1.1f, 0.1f)).Append(Motion::Scale(dotRect, 1, 0.06f));
    showSeq_.Append(Motion::Scale(flagRect, 1.1f, 0.3f)).Append(Motion::Scale(flagRect, 1, 0.2f));
    // Both fades join the last Append, the flag's settling from 1.1 to 1. They therefore run from
    // 0.46 s, after 0.1 + 0.06 + 0.3, to 0.66 s.
    showSeq_.Join(Motion::Alpha(codeText, 1, 0.2f)).Join(Motion::Alpha(flagImage, 1, 0.2f));
}

// ── portraits ──

void SelectPlayerItem::SetData(const std::string& icon, bool isLight) {
    roleIcon_ = icon;
    playerIcon->sprite = IconUtil::GetRoleIcon(icon);
    SetLight(isLight);
}

void SelectPlayerItem::SetLight(bool isLight) { ShowLightOrDark(lightShowObjectList, darkShowObjectList, isLight); }

void SelectPlayerItem::OnEnable() {
    listeners_.Add(button->onClick, [this] {
        PlaySound(SoundId::GLORY_SWITCH);
        ActionManager::CreateUI::selectRole.Raise(roleIcon_);
    });
    // The event also reaches the portraits that were not pressed, and that is how the previously
    // selected one goes dark.
    listeners_.Add(ActionManager::CreateUI::selectRole,
                   [this](const std::string& icon) { SetLight(icon == roleIcon_); });
}

void SelectPlayerItem::OnDisable() {
    listeners_.Clear();
    // A disabled portrait no longer hears about selections, so it goes dark rather than keep a
    // light that may be outdated. SetData can light it again.
    SetLight(false);
}

// ── play styles ──

void SelectStrategyItem::SetLight(bool isLight) { ShowLightOrDark(lightShowObjectList, darkShowObjectList, isLight); }

void SelectStrategyItem::PlayShowAnim(float delay) {
    showSeq_.Kill();
    RectTransform* const rect = RectTransform::Of(GetNode());
    // Scale 0 is set at once rather than in the sequence, so the item stays invisible during its
    // delay. With a delay of 0.2 s it reaches its final size at 0.75 s.
    rect->SetScale({});
    showSeq_ = Tweens::NewSequence(this);
    showSeq_.AppendInterval(delay).Append(Motion::Scale(rect, 1.1f, 0.35f)).Append(Motion::Scale(rect, 1, 0.2f));
}

void SelectStrategyItem::OnEnable() {
    listeners_.Add(button->onClick, [this] {
        PlaySound(SoundId::GLORY_SWITCH);
        ActionManager::CreateUI::selectStyle.Raise(Style);
    });
    listeners_.Add(helpButton->onClick, [this] { OnClickHelpButton(); });
    listeners_.Add(ActionManager::CreateUI::selectStyle,
                   [this](ConfPlayStyleEnum selectedStyle) { SetLight(selectedStyle == Style); });
}

void SelectStrategyItem::OnDisable() { listeners_.Clear(); }

void SelectStrategyItem::OnClickHelpButton() {
    UIUtil::PlayClick();
    const int id = static_cast<int>(Style.Get());
    const ConfPlayStyle* conf = ConfTable<ConfPlayStyle>().GetByID(id);
    // A style without a row leaves a crash-log entry with its number, and no tip opens.
    if (!conf) {
        return BuglyLogManager::AddCrashLog("SelectStrategyItem , OnClickHelpButton . conf == null , (int)style = " +
                                            std::to_string(id));
    }
    UIUtil::ShowHelpTip(conf->Name, conf->SelectTip);
}
