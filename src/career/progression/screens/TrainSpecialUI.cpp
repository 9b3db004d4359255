/*
 * Lists the special trainings and starts the chosen one, either directly or after a video. The
 * screen wraps each table row in item data and gives them to the list, which jumps to the first
 * training that can begin. Each item derives its buttons and texts from the training's state and
 * requirements. Both ways of starting end in StartSpecialTraining, which closes the screen on
 * success.
 */
#include "career/progression/screens/TrainSpecialUI.h"

#include <algorithm>
#include <cmath>

#include "career/progression/TrainManager.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfigManger.h"
#include "facade/AdManager.h"
#include "facade/Refusal.h"
#include "facade/Training.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
// Takes an id, not a row: when a video ends, the row may already show another training.
void StartSpecialTraining(int id) {
    const std::string refusal = GameLogic::Train().LearnSpecialSkill(id);
    // On a refusal the list stays open, so the player can choose another training.
    if (!refusal.empty()) return UIUtil::ShowTip(refusal);
    UIController::Instance().HidePanel<TrainSpecialUI>();
    ActionManager::Common::RefreshRedDot.Raise();
}
}  // namespace

void TrainSpecialItem::SetData(int, TrainSpecialItemData& data) {
    conf_ = data.conf;
    if (!conf_) return;
    icon->sprite = IconUtil::GetTrainSpecialIcon(conf_->Icon);
    title->text = conf_->Name;
    const ConfAbility* const ability = ConfTable<ConfAbility>().GetByID(conf_->Ability);
    gain->text = Utility::SafeFormat(UIUtil::Local("cs_course_gain"), ability ? ability->Name.Text() : "",
                                     Utility::ChangeThousandsSeparator(conf_->ExpBase * conf_->TrainTime));
    days->text = Utility::SafeFormat(UIUtil::Local("cs_course_days"), conf_->TrainTime);
    // In percent, like the energy on the home page.
    const double percent = std::ceil(100.0 * GameLogic::TrainManager::MaxEnergyCost(*conf_) / ConfConst::INIT_MAX_HP);
    energy->text = Utility::SafeFormat(UIUtil::Local("cs_course_energy"), Utility::SafeFormat("{0:P0}", percent / 100));
    // CheckSkillCanTrain returns 0 when the training can begin; another value means that it can't.
    const bool canStart = GameLogic::Train().CheckSkillCanTrain(conf_) == 0;
    const UserSkillState state = GameLogic::Train().GetSpecialTrainState(conf_->Id);
    trained->SetActive(state == UserSkillState::COMPLETE);
    trainning->SetActive(state == UserSkillState::TRAINING);
    cost->SetActive(state == UserSkillState::None);
    // NeedAd chooses between the two start buttons, so they are never visible together.
    trainBtn->GetNode()->SetActive(canStart && conf_->NeedAd == 0);
    videoBtn->GetNode()->SetActive(canStart && conf_->NeedAd > 0);
    // An item is filled again for other trainings, so the callback of the previous one is removed
    // before the new one is set.
    videoBtn->RemoveListener();
    videoBtn->InitCallback(VideoId::TRAIN_SPECIAL, [id = conf_->Id] { StartSpecialTraining(id); });
    // A training that is running or completed can't be started either, but it has its own mark and
    // isn't treated as locked.
    const bool isLocked = !canStart && state == UserSkillState::None;
    trainGrayBtn->GetNode()->SetActive(isLocked);
    reqText->text = isLocked ? ReasonIfLocked() : "";
    desc->text = isLocked ? "" : conf_->Desc.Text();
}

std::string TrainSpecialItem::ReasonIfLocked() const {
    // Retirement comes before an unmet level, because a higher level wouldn't help a retired
    // golfer.
    if (const char* const reason = Refusal::ReasonKeyIfGolferRetired()) return UIUtil::Local(reason);
    const auto unmet = GameLogic::TrainManager::UnmetRequirement(*conf_);
    // Level 0 stands for no unmet requirement. The empty text then also keeps the grey button from
    // showing a tip.
    if (unmet.level == 0) return "";
    const ConfAbility* const ability = ConfTable<ConfAbility>().GetByID(unmet.abilityId);
    if (ability) return Utility::SafeFormat(UIUtil::Local("cs_need_ability_level"), ability->Name.Text(), unmet.level);
    GolfDebug::LogError("abilityId:", unmet.abilityId, " not found");
    return "";
}

void TrainSpecialItem::OnEnable() {
    listeners_.Add(trainBtn->onClick, [this] {
        UIUtil::PlayClick();
        StartSpecialTraining(conf_->Id);
    });
    listeners_.Add(trainGrayBtn->onClick, [this] {
        UIUtil::PlayClick();
        const std::string reason = ReasonIfLocked();
        if (!reason.empty()) UIUtil::ShowTip(reason);
    });
}

bool TrainSpecialOSA::SetData(Datas datas) {
    // The search below reads `shown_`, so the base class has to take the data first. If it returns
    // false, the list doesn't jump.
    if (!MyItemOSABase::SetData(std::move(datas))) return false;
    const auto available = std::ranges::find_if(
        shown_, [](const auto& training) { return GameLogic::Train().CheckSkillCanTrain(training->conf) == 0; });
    // If the first two trainings can't begin but the third can, the list jumps to index 2. If none
    // can, it starts at the top.
    JumpTo(available == shown_.end() ? 0 : static_cast<int>(available - shown_.begin()));
    return true;
}

void TrainSpecialUI::OnPropertiesSet() {
    TrainSpecialOSA::Datas trainings;
    // Trainings that are locked or completed are listed, too; each item shows its own state.
    for (const ConfSpecialTrain& row : ConfTable<ConfSpecialTrain>().GetList())
        trainings.push_back(std::make_shared<TrainSpecialItemData>(&row));
    trainSpecialOSA->SetData(std::move(trainings));
}

void TrainSpecialUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<TrainSpecialUI>); }
