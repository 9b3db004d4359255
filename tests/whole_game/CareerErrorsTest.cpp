// When something in a career fails, the player must lose no more than necessary.
#include "whole_game/InProcessGame.h"
#include "whole_game/Program.h"

// Breaks careers on purpose, in the save files or in the live role data, and checks that the
// player can still go on. The first test drives the separate program twice on one save folder and
// presses its buttons by script. The other two run inside the test process, change the role data
// directly and read the texts and buttons of the home page. Both of those also expect the damage
// to leave lines in the log.
class TipsUI;

namespace {
using testing::IsEmpty;
using testing::Not;

TEST(CareerErrors, DamagedGolferCanBeDeleted) {
    // One Program serves both runs, so the second start finds the save folder that the first one
    // filled.
    const Program program;
    ASSERT_EQ(program.Drive(kNewGolferSteps).exitCode, 0);
    for (const char* file : {"UserData1.dat", "UserData1.dat.old"}) {  // the save and its backup
        std::ofstream(program.SaveFolder() + "/GameSave/" + file) << "scribbles";
    }
    // Entering the damaged golfer leads to a confirmation window instead of the home page. After
    // that the golfer is deleted through a second confirmation, and arriving at CreateUI is the
    // sign that it worked.
    const ProgramResult result = program.Drive(R"(
wait LoadingUI.enterButton 20
press LoadingUI.enterButton
wait SelectRoleUI
run 1
press SelectRoleUI.enterBtn
wait SecondaryConfirmUI
run 1
press SecondaryConfirmUI.confirmBtn
run 1
press SelectRoleUI.deleteBtn
wait SecondaryConfirmUI
run 1
press SecondaryConfirmUI.destroyBtn
wait CreateUI
)");
    EXPECT_EQ(result.exitCode, 0) << result.output;
}

class CareerHomeErrors : public InProcessGame {};

TEST_F(CareerHomeErrors, FailedCareerStepReturnsToLastSave) {
    MainUI& home = ShowHome();
    // Copied before the date is changed, so the later comparison shows whether the page is back at
    // the day before the failure.
    const std::string date = home.dateItem->dateText->text;
    FastLink::RoleData().today = Date(9999, 12, 31);  // there is no next day
    PressNextButton(home);
    EXPECT_TRUE(Screens().IsWindowOpen<TipsUI>());
    EXPECT_THAT(log_.TakeLines(LogLevel::Error), Not(IsEmpty()));
    EXPECT_EQ(home.dateItem->dateText->text.Get(), date);
    EXPECT_TRUE(home.nextBtn->IsInteractable());
    // The impossible date must be gone from the role data as well as from the page, otherwise this
    // second press would fail like the first.
    PressNextButton(home);
    RunSeconds(3);
    EXPECT_NE(home.dateItem->dateText->text.Get(), date);
}

TEST_F(CareerHomeErrors, HomeOpensForGolferWithUnknownCollege) {
    RoleMiniData& role = FastLink::RoleMiniData();
    // The icon, country and event are values that the tables are not expected to know. Each must
    // cost the page no more than its own text or picture, while the name, the progress and the
    // Next button keep working.
    role.icon = "nobody";
    role.country = static_cast<ConfCountryEnum>(999);
    role.clubId = 1;
    role.matchId = static_cast<ConfMatchEnum>(7777);
    const MainUI& home = ShowHome();
    EXPECT_TRUE(home.GetNode()->IsActive());
    EXPECT_EQ(home.playerName->text.Get(), "Ann");
    EXPECT_EQ(home.universityText->text.Get(), "");
    EXPECT_EQ(home.rankText->text.Get(), "--");
    // An unknown icon, country or event must still leave some picture in place, so the check is
    // for a sprite being set and not for which one.
    for (const Image* image : {home.playerIcon.Get(), home.nationalIcon.Get(), home.mainBtnIcon.Get()}) {
        EXPECT_TRUE(image->sprite.Get());
    }
    EXPECT_EQ(home.progressText->text.Get(), "100%");
    EXPECT_TRUE(home.nextBtn->IsInteractable());
    EXPECT_THAT(log_.TakeLines(), Not(IsEmpty()));
}
}  // namespace
