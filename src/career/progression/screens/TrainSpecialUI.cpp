#include "career/progression/screens/TrainSpecialUI.h"

#include "career/progression/TrainManager.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfigManger.h"
#include "facade/GameLogic.h"
#include "facade/Refusal.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
// Takes an id, not a row: when a video ends, the row may already show another training.
void StartSpecialTraining(int id) {
    const std::string refusal = GameLogic::Train().LearnSpecialSkill(id);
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
    const bool isOpen = GameLogic::Train().CheckSkillCanTrain(conf_) == 0;
    const UserSkillState state = GameLogic::Train().GetSpecialTrainState(conf_->Id);
    trained->SetActive(state == UserSkillState::COMPLETE);
    trainning->SetActive(state == UserSkillState::TRAINING);
    trainBtn->GetNode()->SetActive(isOpen && conf_->NeedAd == 0);
    videoBtn->GetNode()->SetActive(isOpen && conf_->NeedAd > 0);
    videoBtn->RemoveListener();
    videoBtn->InitCallback(VideoId::TRAIN_SPECIAL, [id = conf_->Id] { StartSpecialTraining(id); });
    const bool isBarred = !isOpen && state == UserSkillState::None;
    trainGrayBtn->GetNode()->SetActive(isBarred);
    reqText->text = isBarred ? Requirement() : "";
    desc->text = isBarred ? "" : conf_->Desc.Text();
}

std::string TrainSpecialItem::Requirement() const {
    if (const char* const reason = Refusal::ReasonIfGolferRetired()) return UIUtil::Local(reason);
    const auto unmet = GameLogic::TrainManager::UnmetRequirement(*conf_);
    if (unmet.level == 0) return "";
    const ConfAbility* const ability = ConfTable<ConfAbility>().GetByID(unmet.ability);
    if (ability) return Utility::SafeFormat(UIUtil::Local("cs_need_ability_level"), ability->Name.Text(), unmet.level);
    GolfDebug::LogError("abilityId:", unmet.ability, " not found");
    return "";
}

void TrainSpecialItem::OnEnable() {
    listening_.Add(trainBtn->onClick, [this] {
        UIUtil::PlayClick();
        StartSpecialTraining(conf_->Id);
    });
    listening_.Add(trainGrayBtn->onClick, [this] {
        UIUtil::PlayClick();
        const std::string requirement = Requirement();
        if (!requirement.empty()) UIUtil::ShowTip(requirement);
    });
}

void TrainSpecialUI::OnPropertiesSet() {
    TrainSpecialOSA::Datas courses;
    for (const ConfSpecialTrain& row : ConfTable<ConfSpecialTrain>().GetList())
        courses.push_back(std::make_shared<TrainSpecialItemData>(&row));
    trainSpecialOSA->SetData(std::move(courses));
}

void TrainSpecialUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHide<TrainSpecialUI>); }
