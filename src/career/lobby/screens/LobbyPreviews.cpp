// Sample golfers for previews of the screens before the career: a long career, a short one, long names.
#include "career/flow/PromptData.h"
#include "career/lobby/LobbyData.h"
#include "career/lobby/screens/LoadingUI.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Canvas.h"
#include "ui/common/PopUpData.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/framework/UIController.h"

namespace {
// The samples below fill these fields by position, so a new or moved field has to be matched in
// every row of them.
struct SampleGolfer {
    const char *name, *icon;
    ConfCountryEnum country;
    int age, clubId;
    ConfMatchEnum match;
    int level, point, worldRank;
    std::vector<int> honors;
};

// Fills roleMinDict with the samples, but only if it is empty. Previews can therefore all call
// this: once the golfers are there, later calls return at once and change neither them nor
// gameData.
void AddSampleGolfers() {
    DataManager& data = DataManager::Instance();
    if (!data.roleMinDict.empty()) return;  // keeps the golfers of a real game
    ScreenPreviews::CreateGolferIfMissing();
    const SampleGolfer samples[] = {
        {"Theo Marsh",
         "1",
         ConfCountryEnum::GB,
         27,
         300074,
         ConfMatchEnum::Tier_S,
         1284,
         3120,
         14,
         {1, 5, 5, 5, 6, 7, 8, 10, 17, 17, 19, 21}},
        {"Bernardita Subercaseaux", "2", ConfCountryEnum::CL, 18, 300036, ConfMatchEnum::CGL, 900, 0, 612, {1}},
    };
    for (const SampleGolfer& sample : samples) {
        auto role = std::make_shared<RoleMiniData>();
        // The id is the position in the array plus 1, so the samples get 1 and 2.
        role->roleId = 1 + static_cast<int>(&sample - samples);
        role->name = sample.name;
        role->icon = sample.icon;
        role->country = sample.country;
        role->age = sample.age;
        role->clubId = sample.clubId;
        role->matchId = sample.match;
        role->style = ConfPlayStyleEnum::EXACT;
        role->createTime = 1760400000000;
        role->totalAbilityLevel = sample.level;
        role->point = sample.point;
        role->worldRank = sample.worldRank;
        role->honorGetIds = sample.honors;
        for (const auto& [name, ability] : EnumList<ConfAbilityEnum>()) {
            // Spreads the abilities around a base taken from the level, so that they don't all
            // look alike. Level 1284 gives a base of 107, and an ability with the value 5 adds 25
            // % 24 = 1, which makes 108. The addition stays below 24.
            role->abilityDic[ConfAbilityEnum(ability)] = sample.level / 12 + ability * 5 % 24;
        }
        data.roleMinDict[role->roleId] = role;
    }
    // Both numbers depend on the samples above: 2 is how many there are, and 1 is the id of the
    // first.
    data.gameData->unlocked = 2;
    data.gameData->lastPlayed = 1;
}

// Puts the current golfer into the wanted state before the prompt's data is built. The golfer has
// to exist first, because status and energy are written straight into its record.
ScreenPropertiesPtr MakeRecoverData(MessageKind kind, int status, const char* message) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleData().status = status;
    FastLink::RoleData().energy = 4;
    FastLink::RoleData().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    auto data = std::make_shared<VORecoverData>(false, MessageBase(kind));
    data->Message = message;
    return data;
}
}  // namespace

void RegisterLobbyScreenPreviews() {
    // These screens are opened without properties, hence the nullptr.
    for (const char* screen : {"CreateUI", "TeamInviteUI", "TeamSelectUI"})
        ScreenPreviews::Add(screen, [] { return nullptr; });
    // The two dates span seven days, counting both the 24th and the 30th.
    ScreenPreviews::Add(
        "CalendarUI",
        [] { return std::make_shared<CalendarUIProperties>(Date(2026, 9, 24), Date(2026, 9, 30), nullptr); },
        1.2f);  // the screen closes itself soon after
    ScreenPreviews::Add("RecoverUI", [] {
        return MakeRecoverData(MessageKind::HpNotEnoughMessage, 70, "Your legs have asked for a meeting. Energy: 4.");
    });
    // The part after the colon tells apart several previews of one screen.
    ScreenPreviews::Add("RecoverUI:form",
                        [] { return MakeRecoverData(MessageKind::StatusBadMessage, 40, "Even the putter sighs."); });
    // Builds the data from the message kind alone, without a text of its own. Only the status is
    // set here, so the energy stays as it was.
    ScreenPreviews::Add("RecoverUI:normal", [] {
        ScreenPreviews::CreateGolferIfMissing();
        FastLink::RoleData().status = 70;
        return std::make_shared<VORecoverData>(MessageKind::StatusBadMessage);
    });
    ScreenPreviews::Add("SelectRoleUI", [] {
        AddSampleGolfers();
        return nullptr;
    });
    ScreenPreviews::Add("SelectRoleUI:new", [] {
        AddSampleGolfers();
        // Has to come after AddSampleGolfers, which sets lastPlayed to 1 when it creates the
        // samples.
        DataManager::Instance().gameData->lastPlayed = 2;
        return nullptr;
    });
    // The transition to another page, partway through.
    ScreenPreviews::Add(
        "BattleBgAnimUI:reveal",
        [] {
            // The screenshot is taken before LoadingUI is shown, so that it holds the page being
            // left. GetPanel is asked only after ShowPanel, when LoadingUI has been opened.
            const TexturePtr screenshot = Canvas::Camera().TakeScreenshot();
            UIController::Instance().ShowPanel<LoadingUI>();
            return std::make_shared<BattleBgAnimData>(Canvas::Main().Content(), Vec3{250, -400, 0}, screenshot,
                                                      UIController::Instance().GetPanel<LoadingUI>(), nullptr);
        },
        0.32f);
}
