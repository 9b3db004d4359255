// Creating, choosing and deleting golfers, on the real screens with small tables.
#include "LobbyScreensTest.h"
#include "career/lobby/screens/CreateUI.h"
#include "career/lobby/screens/LoadingUI.h"
#include "career/lobby/screens/SelectRoleUI.h"
#include "career/lobby/screens/TeamInviteUI.h"
#include "career/lobby/screens/TeamSelectUI.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/RecordUtil.h"
#include "engine/base/Device.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Stand-ins for the last screen, and for the question before a golfer is deleted.
class NavigationUI : public APanelController<PanelProperties> {};
// Makes the properties public, so that a test can run the confirm action without a button.
class SecondaryConfirmUI : public AWindowController<SecondaryConfirmUIProperties> {
public:
    using AWindowController::Properties;
};

class NewGolfer : public LobbyScreensTest {
protected:
    void SetUp() override {
        // CA has Createsort 0 and is not offered. GB is there twice and only its first row counts,
        // which leaves three countries: US, GB and JP.
        SetTable<ConfCountry>(
            "Id,Code,Createsort,PosType\n124,CA,0,1\n840,US,1,2\n826,GB,1,2\n999,GB,1,2\n392,JP,1,1\n");
        SetTable<ConfMainMsg>("Id,Content,Icon\n13,{0} joins {1},i\n15,{0},i\n16,{0},i\n");
        SetTable<ConfRoles>("Id,Icon\n1,ann\n2,bob\n3,cho\n");
        SetTable<ConfTeam>("Id,Name,Grade\n300090,First College,8\n300093,Second College,2\n300074,Third College,5\n");
        // With a single row, the random name is known in advance.
        SetTable<ConfName>("Id,FirstName,LastName\n1,Ann, Other\n");
        LobbyScreensTest::SetUp();
        Templates::Add<LoadingUI>();
        Templates::Add<NavigationUI>();
        Templates::Add<SecondaryConfirmUI>();
    }
    void TearDown() override {
        // The device's country is shared by all tests, so the changed value must not stay.
        Device::Info().country = "US";
        LobbyScreensTest::TearDown();
    }
    // The names come in the order of this list, not in the order of opening. Screens without a
    // registered template are skipped before they are asked for.
    static std::vector<std::string> OpenScreens() {
        std::vector<std::string> openScreens;
        for (const char* screen :
             {"LoadingUI", "CreateUI", "TeamInviteUI", "TeamSelectUI", "SelectRoleUI", "NavigationUI"}) {
            if (ui().Frame()->IsScreenRegistered(screen) && ui().Frame()->IsPanelOpen(screen))
                openScreens.push_back(screen);
        }
        return openScreens;
    }
    static void DeleteSelectedGolfer(SelectRoleUI& screen) {
        screen.deleteBtn->Click();
        auto* confirmation = Scene::Find<SecondaryConfirmUI>();
        confirmation->Properties().confirmAction();
        ui().CloseWindow<SecondaryConfirmUI>();
        Run(0.2);
    }
};
}  // namespace

TEST_F(NewGolfer, CountryIsTheDevicesCountryIfOffered) {
    // Lower case is accepted, so "jp" finds Japan. GB gives 826 and not the second row, 999. CA is
    // in the table but not offered, so it ends at the United States like an unknown or empty code.
    const std::pair<const char*, int> cases[] = {{"jp", 392}, {"GB", 826}, {"CA", 840}, {"XX", 840}, {"", 840}};
    for (const auto& [device, country] : cases) {
        Device::Info().country = device;
        CreateUI& screen = Open<CreateUI>();
        EXPECT_EQ(static_cast<int>(ui().selectCreateCountryId), country) << device;
        EXPECT_EQ(screen.createCountryOSA->Count(), 3) << "one for each code, and none that isn't offered";
        // The country is chosen while the screen opens, so it has to be closed before the next
        // device is tried.
        ui().HidePanel<CreateUI>();
    }
    // The second GB row is reported in the log.
    EXPECT_THAT(golfer.log.TakeLines(), Contains(HasSubstr("birthHashSet.Contains(confCountry.Code)")));
}

TEST_F(NewGolfer, ReturnLeadsBackToThePreviousScreen) {
    Open<CreateUI>(std::make_shared<CreateUIProperties>("SelectRoleUI")).returnBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("SelectRoleUI"));
    // Clears the selection screen away, so that the second result does not depend on the first.
    ui().CloseAll();
    Open<CreateUI>().returnBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("LoadingUI")) << "not the screen that opened it the last time";
}

TEST_F(NewGolfer, BlankNameIsReplacedByARandomOne) {
    CreateUI& screen = Open<CreateUI>();
    screen.inputField->text = "\u3000 ";  // spaces as a Japanese keyboard types them
    screen.enterBtn->Click();
    EXPECT_EQ(screen.inputField->text, "AnnOther");
}

TEST_F(NewGolfer, IsSavedAsChosen) {
    CreateUI& screen = Open<CreateUI>();
    // The picks are the third face, the third offered country and the second play style. None is
    // the first in its list, so a default that is saved by mistake would be noticed.
    screen.playerContent->GetNode()->Children()[2]->Get<SelectPlayerItem>()->button->Click();
    screen.createCountryOSA->FindViewsHolder(2)->Item()->createCountryItem->Click();
    screen.selectStrategyItems[1]->button->Click();
    // Typed text goes to the field that has the focus.
    screen.inputField->Focus();
    InputField::Type("Bernardita Subercaseaux");  // as long as the longest random names
    screen.enterBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("TeamInviteUI"));
    auto* const letter = ui().GetPanel<TeamInviteUI>();
    EXPECT_FALSE(letter->enterBtn->GetNode()->IsActive()) << "the letter is still being typed";
    // Long enough for the letter to be typed to its end, which brings up the button.
    Run(10);
    letter->enterBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("TeamSelectUI"));
    // The third card is Third College, again not the one that is selected by default.
    ui().GetPanel<TeamSelectUI>()->teamSelectItems[2]->GetToggle()->on = true;
    ui().GetPanel<TeamSelectUI>()->OnLanguageChange();  // the chosen team stays selected
    ui().GetPanel<TeamSelectUI>()->enterBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("NavigationUI"));

    // Reads the golfer back from the save, so the checks below see what was written and not what
    // is still in memory. The reference is taken afterwards for the same reason.
    golfer.Reload();
    const RoleMiniData& savedGolfer = FastLink::RoleMiniData();
    EXPECT_EQ(savedGolfer.name, "Bernardita Subercaseaux");
    EXPECT_EQ(savedGolfer.icon, "cho");
    EXPECT_EQ(savedGolfer.country, ConfCountryEnum::JP);
    EXPECT_EQ(savedGolfer.style, ConfPlayStyleEnum::BALANCED);
    EXPECT_EQ(savedGolfer.clubId, 300074);
    EXPECT_EQ(savedGolfer.age, 18);
    EXPECT_THAT(savedGolfer.honorGetIds, ElementsAre(1));
}

TEST_F(NewGolfer, TeamCardsTellFavouritesFromUnderdogs) {
    // The cards keep the order of the table. Grade 8 is the favourite, 2 the underdog, and 5 lies
    // between them.
    TeamSelectUI& screen = Open<TeamSelectUI>(std::make_shared<VOTeamSelectData>());
    std::vector<std::string> standings;
    for (int i = 0; i < 3; ++i) standings.push_back(screen.teamSelectItems[i]->standing->text);
    EXPECT_THAT(standings, ElementsAre(UIUtil::Local("cs_team_favourite"), UIUtil::Local("cs_team_underdog"),
                                       UIUtil::Local("cs_team_midtable")));
}

TEST_F(NewGolfer, FirstOfferedTeamIsPreselected) {
    TeamSelectUI& screen = Open<TeamSelectUI>(std::make_shared<VOTeamSelectData>());
    const int twoTeams[] = {300093, 300074};
    // There are three cards for two teams, so the last one has to be hidden.
    screen.ShowTeams(twoTeams);
    for (int i = 0; i < screen.teamSelectItems.Count(); ++i) {
        EXPECT_EQ(screen.teamSelectItems[i]->GetNode()->IsActive(), i < 2) << i;
    }
    const std::size_t golferCount = golfer.Account().roleIds.size();
    // Without teams the earlier choice must be dropped too. If it were kept, the press would
    // create a golfer for a team that is no longer offered.
    screen.ShowTeams({});
    screen.enterBtn->Click();
    EXPECT_EQ(golfer.Account().roleIds.size(), golferCount) << "nobody plays without a team";
    EXPECT_THAT(OpenScreens(), ElementsAre("TeamSelectUI"));
    // No card is touched here: showing the teams again is enough to select the first one.
    screen.ShowTeams(twoTeams);
    screen.enterBtn->Click();
    EXPECT_EQ(FastLink::RoleMiniData().clubId, 300093);
}

TEST_F(NewGolfer, CreationScreenOpensAfterDeletingTheLastGolfer) {
    // The added golfer becomes the current one, so the age below is his, and he is also the first
    // to be deleted.
    golfer.AddGolfer();
    FastLink::RoleMiniData().age = 19;
    SelectRoleUI& screen = Open<SelectRoleUI>();
    DeleteSelectedGolfer(screen);
    EXPECT_THAT(OpenScreens(), ElementsAre("SelectRoleUI"));
    EXPECT_THAT(golfer.Account().roleIds, ElementsAre(1)) << "the golfer played last was selected";
    // The same screen is still open and has selected the remaining golfer by itself.
    DeleteSelectedGolfer(screen);
    EXPECT_THAT(OpenScreens(), ElementsAre("CreateUI"));
    // There is no golfer to select any more, so the way back leads to the loading screen. The
    // league stays unlocked although the golfer who was old enough is gone.
    ui().GetPanel<CreateUI>()->returnBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("LoadingUI"));
    EXPECT_TRUE(LoadingUI::IsPvpUnlocked()) << "one of them had turned 19";

    ui().CloseAll();
    Open<SelectRoleUI>();
    EXPECT_THAT(OpenScreens(), ElementsAre("CreateUI")) << "there are no golfers left";
}

TEST_F(NewGolfer, UnreadableSaveKeepsGolferSelectionOpen) {
    golfer.AddGolfer();
    SelectRoleUI& screen = Open<SelectRoleUI>();
    // This is the save of the golfer added last, who is also the selected one. The check that the
    // file exists keeps the test from damaging a file that nobody reads.
    const std::string careerFile = RecordUtil::MakeFileDirPath("", "UserData" + std::to_string(FastLink::RoleId()));
    ASSERT_TRUE(Files::TheDisk().Exists(careerFile));
    Files::TheDisk().Write(careerFile, "no golfer", false);
    screen.enterBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("SelectRoleUI"));
    // The tip appears only after a frame has run.
    Run(0.1);
    EXPECT_EQ(golfer.tips.size(), 1u);
    // The damaged golfer can still be deleted. The other one is selected then, and his save loads.
    DeleteSelectedGolfer(screen);
    screen.enterBtn->Click();
    EXPECT_THAT(OpenScreens(), ElementsAre("NavigationUI"));
    EXPECT_EQ(FastLink::RoleId(), 1);
}
