// Registers the training screens and their previews.
#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/TrainGainItem.h"
#include "career/progression/screens/TrainPersonalUI.h"
#include "career/progression/screens/TrainSpecialDoubleUI.h"
#include "career/progression/screens/TrainSpecialFinishUI.h"
#include "career/progression/screens/TrainSpecialUI.h"
#include "career/progression/screens/TrainUI.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Templates.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Makes a golfer with a beginner's abilities and the training points of a play style.
RoleData& MakeBeginner() {
    // The calls below write into the current role, so one has to exist before any of them runs.
    ScreenPreviews::CreateGolferIfMissing();
    constexpr auto kStyle = ConfPlayStyleEnum::BALANCED;
    // The style goes into the mini data and, two lines on, into the training points. Both must use
    // the same constant, or the play style shown and the points given for it would differ.
    FastLink::RoleMiniData().style = kStyle;
    GameLogic::Ability().InitData(0);
    GameLogic::Train().InitData(kStyle);
    FastLink::RoleData().today = Date(2025, 10, 14);
    return FastLink::RoleData();
}

// Builds on MakeBeginner and returns the same role by reference, so a preview can go on editing
// the live save data. The total level is written directly to 960, while the separate abilities
// stay as MakeBeginner left them.
RoleData& MakeRichProfessional() {
    RoleData& golfer = MakeBeginner();
    golfer.money = 1'234'567'890;
    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_S;
    FastLink::RoleMiniData().totalAbilityLevel = 960;
    return golfer;
}

// MakeBeginner is called only for its effect on the save; the result itself comes from fixed
// numbers and doesn't depend on the golfer.
std::shared_ptr<VOTrainSpecialFinishData> MakeFinishedTraining() {
    MakeBeginner();
    return std::make_shared<VOTrainSpecialFinishData>(1102, 1680, 61, 62);
}
}  // namespace

void RegisterTrainingScreens() {
    Classes::Add<TrainSpecialOSA>();
    Templates::Add<TrainUI>();
    Templates::Add<TalentAddPointItem>();
    Templates::Add<PersonalTrainItem>();
    Templates::Add<TrainPersonalUI>();
    Templates::Add<PersonlTrainSelectItem>();
    Templates::Add<TrainSpecialUI>();
    Templates::Add<TrainSpecialItem>();
    Templates::Add<TrainGainItem>();
    Templates::Add<TrainSpecialFinishUI>();
    Templates::Add<TrainSpecialDoubleUI>();

    ScreenPreviews::Add("TrainUI", [] {
        MakeBeginner();
        return std::make_shared<VOTrainUIData>();
    });
    ScreenPreviews::Add("TrainUI:busy", [] {
        RoleData& golfer = MakeRichProfessional();
        // EnumList yields plain values, so each one is cast back to its enum before the points are
        // added.
        for (const auto& [name, id] : EnumList<ConfTalentEnum>())
            GameLogic::Train().AddTalentPoint(static_cast<ConfTalentEnum>(id), 2);
        // Trainers are keyed by type, one for each, and their dates count from the golfer's own
        // day. With today at 14 October 2025, seven days give 21 October and 99 days give 21
        // January 2026.
        golfer.trainData.PersonalTrain[PersonalTrainType::Physical] = {104, golfer.today.AddDays(7)};
        golfer.trainData.PersonalTrain[PersonalTrainType::Ball] = {204, golfer.today.AddDays(7)};
        golfer.trainData.PersonalTrain[PersonalTrainType::AdvancedExp] = {303, golfer.today.AddDays(99)};
        golfer.trainData.specialTrainDict[1202] = {1202, golfer.today, golfer.today.AddDays(99), 1};
        return std::make_shared<VOTrainUIData>();
    });
    // One preview is added for each trainer type, with the enumerator's name as the suffix, so a
    // new enumerator gets its preview without a change here. The type is captured by copy because
    // the loop variable ends with each pass.
    for (const auto& [name, type] : EnumList<PersonalTrainType>()) {
        ScreenPreviews::Add("TrainPersonalUI:" + std::string(name), [type] {
            MakeRichProfessional().trainData.PersonalTrain[PersonalTrainType::Ball] = {202,
                                                                                       FastLink::Today().AddDays(7)};
            return std::make_shared<TrainPersonalUIProperties>(static_cast<PersonalTrainType>(type));
        });
    }
    ScreenPreviews::Add("TrainSpecialUI", [] {
        RoleData& golfer = MakeRichProfessional();
        golfer.abilityDic[ConfAbilityEnum(2)] = UserAbility::Create(ConfAbilityEnum(2), 60);
        // The key repeats the id held in the entry. This first training starts and ends today,
        // while the second runs nine more days.
        golfer.trainData.specialTrainDict[101] = {101, golfer.today, golfer.today, 2};
        golfer.trainData.specialTrainDict[201] = {201, golfer.today, golfer.today.AddDays(9), 1};
        return nullptr;
    });
    ScreenPreviews::Add("TrainSpecialFinishUI", [] { return MakeFinishedTraining(); });
    ScreenPreviews::Add("TrainSpecialDoubleUI",
                        [] { return std::make_shared<TrainSpecialDoubleUIProperties>(*MakeFinishedTraining(), true); });
}
