// Four presses distribute all of a round's experience.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/AbilityChangeUI.h"
#include "career/progression/screens/AllotExpUI.h"
#include "career/progression/screens/ProgressionScreens.h"

using testing::HasSubstr;

namespace {
class Allotment : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        ICheckNextPop::Continue() = [this] { ++left_; };
    }
    AllotExpUI& OpenWith(int exp) {
        career_->Role().freeExp = exp;
        DataManager::Instance().expTimes = 4;
        return Open<AllotExpUI>();
    }
    static AddAbilityExpItem& Row(const AllotExpUI& screen, int index) {
        return *screen.addAbilityExpItemParent->Children()[index]->Get<AddAbilityExpItem>();
    }
    UserAbility& Ability(int id) { return *GameLogic::Ability().GetAbility(static_cast<ConfAbilityEnum>(id)); }
    static int Lit(const AllotExpUI& screen) {
        int lit = 0;
        for (const auto& dot : screen.expDotsItem->expDots) lit += dot->Find("ExpDotLight")->Active();
        return lit;
    }

    int left_ = 0;
};
}  // namespace

TEST_F(Allotment, SpendsAllExperienceInFourPresses) {
    const std::pair<int, std::vector<int>> cases[] = {
        {10, {8, 6, 3, 0}}, {1, {1, 1, 1, 0}}, {100, {75, 50, 25, 0}}, {3, {3, 2, 1, 0}}};
    for (const auto& [exp, counter] : cases) {
        SCOPED_TRACE(exp);
        AllotExpUI& screen = OpenWith(exp);
        const int before = Ability(3).CurExp + Ability(4).CurExp;
        left_ = 0;
        for (int press = 0; press < 4; ++press) {
            EXPECT_EQ(Lit(screen), 4 - press);
            screen.nextBtn->Click();
            EXPECT_EQ(left_, 0);
            Row(screen, press % 2 ? 2 : 3).addBtn->Click();
            Run(1.1f);
            EXPECT_THAT(screen.expDotsItem->expText->text.Get(), HasSubstr("+" + std::to_string(counter[press]) + "<"));
        }
        EXPECT_EQ(Ability(3).CurExp + Ability(4).CurExp - before, exp);
        Row(screen, 0).addBtn->Click();
        Run(0.1f);
        EXPECT_EQ(Tip(), "That was all of it.");
        screen.nextBtn->Click();
        screen.nextBtn->Click();
        EXPECT_EQ(left_, 1) << "the second press does nothing";
        EXPECT_FALSE(Shown(&screen));
    }
}

TEST_F(Allotment, BarRunsThroughSeveralGainedLevels) {
    AllotExpUI& screen = OpenWith(40000);
    AddAbilityExpItem& row = Row(screen, 0);
    const int level = Ability(1).Level;
    row.addBtn->Click();
    const int gained = Ability(1).Level - level;
    ASSERT_GE(gained, 2);
    EXPECT_FALSE(row.addBtn->IsInteractable());
    EXPECT_EQ(row.abilityLevel->text.Get(), "Lv" + std::to_string(level));
    int fallsBack = 0;
    float last = row.expBar->fill;
    for (int frame = 0; frame < 20; ++frame) {
        Run(0.02f);
        if (row.expBar->fill < last) ++fallsBack;
        last = row.expBar->fill;
    }
    EXPECT_GE(fallsBack, 1);
    EXPECT_FLOAT_EQ(last, Ability(1).FillAmount());
    EXPECT_TRUE(row.addBtn->IsInteractable());
    EXPECT_EQ(row.abilityLevel->text.Get(), "Lv" + std::to_string(level + gained));
}

TEST_F(Allotment, IgnoresPressesWhileTheBarMoves) {
    career_->Role().freeExp = 100;
    DataManager::Instance().expTimes = 4;
    ui().ShowPanel<AllotExpUI>();
    AllotExpUI& screen = *ui().GetPanel<AllotExpUI>();
    Row(screen, 0).addBtn->Click();
    EXPECT_EQ(DataManager::Instance().expTimes, 4);
    Run(0.5f);
    Row(screen, 0).addBtn->Click();
    EXPECT_EQ(DataManager::Instance().expTimes, 3);
}

TEST_F(Allotment, CanBeLeftWhenAllAbilitiesAreAtTheirMaximum) {
    for (auto& [id, ability] : career_->Role().abilityDic) ability = UserAbility(id, 1'000'000'000);
    AllotExpUI& screen = OpenWith(100);
    EXPECT_FALSE(Shown(Row(screen, 5).addBtn));
    EXPECT_TRUE(Row(screen, 5).maxLevelTag->Active());
    screen.nextBtn->Click();
    EXPECT_EQ(left_, 1);
}

TEST_F(Allotment, ComparisonScreenShowsGainedLevels) {
    auto before = career_->Role().abilityDic;
    before.Remove(ConfAbilityEnum(2));
    GameLogic::Ability().AddAbilityExp(ConfAbilityEnum(1), 20000, false);
    const int gained = Ability(1).Level - before[ConfAbilityEnum(1)].Level;
    const AbilityChangeUI& screen = Open<AbilityChangeUI>(std::make_shared<AbilityChangeUIProperties>(before));
    EXPECT_EQ(screen.abilityChangeOSA->Count(), 11);
    const auto row = [&](int index) { return screen.abilityChangeOSA->HolderOf(index)->Item(); };
    EXPECT_EQ(row(0)->abilityAddText->text.Get(), "+" + std::to_string(gained));
    EXPECT_EQ(row(1)->abilityAddText->text.Get(), "");
    EXPECT_EQ(row(1)->abilityNameText->text.Get(), "Fairway shots");
}
