// Four presses distribute all of a round's experience.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/AbilityChangeUI.h"
#include "career/progression/screens/AllotExpUI.h"
#include "career/progression/screens/ProgressionScreens.h"

using testing::HasSubstr;

namespace {
class AllotExpScreen : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        // Replaces the step to the next screen with a counter, so a test can see how often the
        // screen asked to go on.
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++continueCount_; };
    }
    // Sets the experience and the number of presses left before opening, so the screen starts with
    // four lit dots whatever an earlier round left behind.
    AllotExpUI& OpenWithExp(int exp) {
        career_->Role().freeExp = exp;
        DataManager::Instance().expTimes = 4;
        return Open<AllotExpUI>();
    }
    // Rows follow the order of the ability ids, starting at zero: row 0 is ability 1, and rows 2
    // and 3 are abilities 3 and 4.
    static AddAbilityExpItem& Row(const AllotExpUI& screen, int index) {
        return *screen.addAbilityExpItemParent->Children()[index]->Get<AddAbilityExpItem>();
    }
    UserAbility& Ability(int id) { return *GameLogic::Ability().GetAbility(static_cast<ConfAbilityEnum>(id)); }
    static int LitDotCount(const AllotExpUI& screen) {
        int lit = 0;
        for (const auto& dot : screen.expDotsItem->expDots) lit += dot->Find("ExpDotLight")->IsActive();
        return lit;
    }

    int continueCount_ = 0;
};
}  // namespace

TEST_F(AllotExpScreen, SpendsAllExperienceInFourPresses) {
    // Each press spends the remaining experience divided by the presses left, rounded down. For 10
    // that is 10/4 = 2, 8/3 = 2, 6/2 = 3 and 3/1 = 3, which leaves 8, 6, 3 and 0. With 1 the first
    // three presses spend nothing, and the last one takes the rest.
    const std::pair<int, std::vector<int>> cases[] = {
        {10, {8, 6, 3, 0}}, {1, {1, 1, 1, 0}}, {100, {75, 50, 25, 0}}, {3, {3, 2, 1, 0}}};
    for (const auto& [exp, remainingExp] : cases) {
        SCOPED_TRACE(exp);
        AllotExpUI& screen = OpenWithExp(exp);
        // The abilities keep their experience from one case to the next, so only the difference is
        // compared.
        const int before = Ability(3).CurExp + Ability(4).CurExp;
        continueCount_ = 0;
        for (int press = 0; press < 4; ++press) {
            EXPECT_EQ(LitDotCount(screen), 4 - press);
            // The screen can't be left while presses remain, so this must not reach the callback.
            screen.nextBtn->Click();
            EXPECT_EQ(continueCount_, 0);
            Row(screen, press % 2 ? 2 : 3).addBtn->Click();
            Run(1.1f);
            // The sign before the number and the start of a tag after it pin down the whole
            // number, so "+7" can't pass for "+75".
            EXPECT_THAT(screen.expDotsItem->expText->text.Get(),
                        HasSubstr("+" + std::to_string(remainingExp[press]) + "<"));
        }
        EXPECT_EQ(Ability(3).CurExp + Ability(4).CurExp - before, exp);
        Row(screen, 0).addBtn->Click();
        Run(0.1f);
        EXPECT_EQ(NewestTip(), "That was all of it.");
        screen.nextBtn->Click();
        screen.nextBtn->Click();
        EXPECT_EQ(continueCount_, 1) << "the second press does nothing";
        EXPECT_FALSE(IsActive(&screen));
    }
}

TEST_F(AllotExpScreen, BarRunsThroughSeveralGainedLevels) {
    // The first press spends 40000 / 4 = 10000, enough for at least two levels at once.
    AllotExpUI& screen = OpenWithExp(40000);
    AddAbilityExpItem& row = Row(screen, 0);
    const int level = Ability(1).Level;
    row.addBtn->Click();
    const int gained = Ability(1).Level - level;
    ASSERT_GE(gained, 2);
    // The ability has its new level at once, while the row still shows the old one and stays
    // locked until the bar has caught up.
    EXPECT_FALSE(row.addBtn->IsInteractable());
    EXPECT_EQ(row.abilityLevel->text.Get(), "Lv" + std::to_string(level));
    int restartCount = 0;
    float lastFill = row.expBar->fill;
    for (int frame = 0; frame < 20; ++frame) {
        Run(0.02f);
        // The bar empties at each new level, which shows up as a fill smaller than in the frame
        // before.
        if (row.expBar->fill < lastFill) ++restartCount;
        lastFill = row.expBar->fill;
    }
    EXPECT_GE(restartCount, 1);
    EXPECT_FLOAT_EQ(lastFill, Ability(1).FillAmount());
    EXPECT_TRUE(row.addBtn->IsInteractable());
    EXPECT_EQ(row.abilityLevel->text.Get(), "Lv" + std::to_string(level + gained));
}

TEST_F(AllotExpScreen, IgnoresPressesWhileTheBarMoves) {
    career_->Role().freeExp = 100;
    DataManager::Instance().expTimes = 4;
    ui().ShowPanel<AllotExpUI>();
    AllotExpUI& screen = *ui().GetPanel<AllotExpUI>();
    // No time has run since the panel was shown, so its bars are still moving and the press must
    // not use up one of the four.
    Row(screen, 0).addBtn->Click();
    EXPECT_EQ(DataManager::Instance().expTimes, 4);
    Run(0.5f);
    Row(screen, 0).addBtn->Click();
    EXPECT_EQ(DataManager::Instance().expTimes, 3);
}

TEST_F(AllotExpScreen, CanBeLeftWhenAllAbilitiesAreAtTheirMaximum) {
    // So much experience puts each ability at its highest level. Nothing can take the 100 points
    // then, and the screen has to let the player go on although all four presses remain.
    for (auto& [id, ability] : career_->Role().abilityDic) ability = UserAbility(id, 1'000'000'000);
    AllotExpUI& screen = OpenWithExp(100);
    EXPECT_FALSE(IsActive(Row(screen, 5).addBtn));
    EXPECT_TRUE(Row(screen, 5).maxLevelTag->IsActive());
    screen.nextBtn->Click();
    EXPECT_EQ(continueCount_, 1);
}

TEST_F(AllotExpScreen, ComparisonScreenShowsGainedLevels) {
    auto before = career_->Role().abilityDic;
    // An ability without an earlier state must still get its row, just without a gain. The list
    // therefore keeps all 11 rows, and row 1 shows an empty text.
    before.Remove(ConfAbilityEnum(2));
    GameLogic::Ability().AddAbilityExp(ConfAbilityEnum(1), 20000, false);
    const int gained = Ability(1).Level - before[ConfAbilityEnum(1)].Level;
    const AbilityChangeUI& screen = Open<AbilityChangeUI>(std::make_shared<AbilityChangeUIProperties>(before));
    EXPECT_EQ(screen.abilityChangeOSA->Count(), 11);
    const auto row = [&](int index) { return screen.abilityChangeOSA->FindViewsHolder(index)->Item(); };
    EXPECT_EQ(row(0)->abilityAddText->text.Get(), "+" + std::to_string(gained));
    EXPECT_EQ(row(1)->abilityAddText->text.Get(), "");
    EXPECT_EQ(row(1)->abilityNameText->text.Get(), "Fairway shots");
}
