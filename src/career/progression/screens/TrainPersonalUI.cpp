/*
 * Shows the trainers of one type and lets the player hire or dismiss them. When the screen
 * receives its type, it hands the matching table rows to its fixed set of cards. Each card keeps a
 * pointer to its row and works out from the training state which of its three buttons to show. It
 * does so again whenever personal training or the player's resources change. A successful hire
 * closes the whole screen, while a refused one leaves it open with a tip.
 */
#include "career/progression/screens/TrainPersonalUI.h"

#include "career/progression/TrainManager.h"
#include "core/ActionManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Utf8.h"
#include "engine/canvas/Motion.h"
#include "facade/Training.h"
#include "services/ReportLogManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
const char* TitleKey(PersonalTrainType type) {
    switch (type) {
        case PersonalTrainType::AdvancedExp: return "cs_exp_train";
        case PersonalTrainType::Ball: return "cs_ballskill_train";
        // Physical takes this branch, as would a type that has no case of its own.
        default: return "cs_physical_train";
    }
}
}  // namespace

void PersonlTrainSelectItem::SetData(const ConfPersonalTrian& row) {
    conf_ = &row;
    const bool isMental = Type() == PersonalTrainType::AdvancedExp;
    const std::string cost = Utility::ChangeThousandsSeparator(row.WeekCost);
    costIcon->sprite = IconUtil::GetGoodsIcon(isMental ? "2" : "1");
    // An AdvancedExp trainer is priced for a fixed number of days, the others by the week, so the
    // text and the icon differ.
    costValue->text = isMental ? Utility::SafeFormat(UIUtil::Local("cs_price_for_days"), cost, row.LastDays)
                               : Utility::SafeFormat(UIUtil::Local("cs_weekly_salary"), cost);
    trainName->text = row.Name;
    buff->text = row.Desc;
    trainBg->sprite = IconUtil::GetTrainPersonalBg(row.IconBack);
    trainIcon->sprite = IconUtil::GetTrainPersonalIcon(row.Icon);
    RefreshButtons();
}

PersonalTrainType PersonlTrainSelectItem::Type() const { return conf_->Type; }

void PersonlTrainSelectItem::RefreshButtons() {
    // The listeners are added in OnEnable, so an event can arrive before SetData has given the
    // card a row.
    if (!conf_) return;
    const bool isHired = GameLogic::Train().IsPersonalLearning(conf_);
    const bool isAffordable = GameLogic::TrainManager::HireRefusalReason(*conf_).empty();
    // One of the three buttons is visible at a time. Being hired comes first: a current trainer
    // can be dismissed even if the player could no longer afford to hire them.
    unTrainBtn->GetNode()->SetActive(isHired);
    trainBtn->GetNode()->SetActive(!isHired && isAffordable);
    trainGrayBtn->GetNode()->SetActive(!isHired && !isAffordable);
}

void PersonlTrainSelectItem::OnEnable() {
    listeners_.Add(trainBtn->onClick, this, &PersonlTrainSelectItem::OnClickTrainBtn);
    listeners_.Add(trainGrayBtn->onClick, [this] {
        UIUtil::PlayClick();
        // The reason is worked out at the press, so the tip matches the present state and not that
        // of the last refresh.
        UIUtil::ShowTip(GameLogic::TrainManager::HireRefusalReason(*conf_));
    });
    listeners_.Add(unTrainBtn->onClick, [this] {
        UIUtil::PlayClick();
        GameLogic::Train().StopPersonalTrain(Type(), 2);
    });
    listeners_.Add(ActionManager::Train::LearnPersonalTrain, this, &PersonlTrainSelectItem::RefreshButtons);
    listeners_.Add(ActionManager::Common::ResoucesChanged, this, &PersonlTrainSelectItem::RefreshButtons);
}

void PersonlTrainSelectItem::OnClickTrainBtn() {
    UIUtil::PlayClick();
    const std::string refusal = GameLogic::Train().LearnPersonalSkill(conf_);
    // An empty string means success. On a refusal the screen stays open and nothing is logged.
    if (!refusal.empty()) return UIUtil::ShowTip(refusal);
    UIController::Instance().HidePanel<TrainPersonalUI>();
    // The money is read after the hire, so the log gets the balance that the hire left behind.
    ReportLogManager::LogSignCoach(FastLink::RoleMiniData().age, static_cast<int>(conf_->MatchType), conf_->IconBack,
                                   static_cast<int>(conf_->Type), conf_->WeekCost, FastLink::RoleData().money);
}

void TrainPersonalUI::OnPropertiesSet() {
    const PersonalTrainType type = Properties().trainType;
    title->text = ToUpper(UIUtil::Local(TitleKey(type)));
    int shownCount = 0;
    for (const ConfPersonalTrian& row : ConfTable<ConfPersonalTrian>().GetList()) {
        // Rows beyond the number of cards are dropped: with 3 cards and 5 matching rows, the first
        // 3 in table order appear.
        if (row.Type != type || shownCount >= personTrainItem.Count()) continue;
        personTrainItem[shownCount]->GetNode()->SetActive(true);
        personTrainItem[shownCount++]->SetData(row);
    }
    // Cards without a row are hidden, since they may still show a trainer from an earlier opening.
    for (; shownCount < personTrainItem.Count(); ++shownCount) personTrainItem[shownCount]->GetNode()->SetActive(false);
}

void TrainPersonalUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<TrainPersonalUI>); }
