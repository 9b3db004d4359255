// The screens for training points, trainers and special trainings.
#include "career/progression/screens/TrainSpecialUI.h"
#include "career/progression/screens/TrainUI.h"

#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/TrainPersonalUI.h"
#include "career/progression/screens/TrainSpecialDoubleUI.h"
#include "career/progression/screens/TrainSpecialFinishUI.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/screens/SecondaryConfirmUI.h"

using testing::HasSubstr;

namespace {
constexpr int kCourse = 101, kAdvancedCourse = 102;  // the second one is paid for with a video

class Training : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        ICheckNextPop::Continue() = [this] { ++walkedOn_; };
    }
    RoleData& Golfer() { return career_->Role(); }
    TrainUI& Page() { return Open<TrainUI>(std::make_shared<VOTrainUIData>()); }
    static ConfSpecialTrain& Course(int id) {
        return const_cast<ConfSpecialTrain&>(ConfTable<ConfSpecialTrain>().Need(id));
    }
    static int Exp(int id) { return GameLogic::Ability().GetAbility(id)->CurExp; }

    int walkedOn_ = 0;
};

TEST_F(Training, SixLightsShowWhereThePointsOfATalentComeFrom) {
    const struct {
        int given, placed, free;
        const char* lights;
        bool adds, takes;  // whether the + and - buttons work
        const char* tip;   // after trying to add one more point
    } rows[] = {
        {2, 0, 8, "GG----", true, false, ""},
        {2, 3, 1, "GGYYY-", true, true, ""},
        {2, 4, 4, "GGYYYY", false, true, "Six is the most."},
        {6, 0, 8, "GGGGGG", false, false, "Six is the most."},
        {2, 2, 0, "GGYY--", true, true, "There is no point to move."},
    };
    const auto lights = [](const TalentAddPointItem& item) {
        std::string text;
        for (const auto& point : item.pointItems) {
            text += point->FindOrThrow("GreenLight")->Active()    ? 'G'
                    : point->FindOrThrow("YellowLight")->Active() ? 'Y'
                                                                  : '-';
        }
        return text;
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.lights);
        constexpr auto kTalent = ConfTalentEnum::Power;
        Golfer().trainData.talentFreePoint = row.free;
        Golfer().trainData.talentDict[kTalent] = {
            .Id = kTalent, .UserAddPoint = row.placed, .DefaultAddPoint = row.given};
        TrainUI& page = Page();
        TalentAddPointItem& item = *page.talentAddPointItems[0];
        EXPECT_EQ(lights(item), row.lights);
        EXPECT_EQ(Shown(item.addBtn), row.adds);
        EXPECT_EQ(Shown(item.subtractBtn), row.takes);
        (row.adds ? item.addBtn : item.addGaryBtn)->Click();
        Run(0.3f);
        std::string after = row.lights;
        if (*row.tip) {
            EXPECT_EQ(Tip(), row.tip);
        } else {
            after[row.given + row.placed] = 'Y';
            EXPECT_EQ(page.leftpPointText->text.Get(), std::to_string(row.free - 1));
        }
        EXPECT_EQ(lights(item), after);
        Run(3);
    }
}

TEST_F(Training, ATrainerIsHiredReplacedAndDismissed) {
    const struct {
        PersonalTrainType kind;
        std::int64_t money;
        int diamonds, hired, row;
        char button;  // the visible button in `row`: + hire, x too expensive, - dismiss
        const char* tip;
    } rows[] = {
        {PersonalTrainType::Physical, 400, 0, 0, 0, '+', ""},
        {PersonalTrainType::Physical, 399, 999, 0, 0, 'x', "Not enough money."},
        {PersonalTrainType::Ball, 9999, 0, 201, 1, '+', ""},
        {PersonalTrainType::Ball, 9999, 0, 202, 1, '-', ""},
        {PersonalTrainType::AdvancedExp, 9999, 59, 0, 0, 'x', "Not enough diamonds."},
        {PersonalTrainType::AdvancedExp, 0, 60, 0, 0, '+', ""},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(testing::Message() << row.money << ' ' << row.diamonds << ' ' << row.hired);
        Golfer().money = row.money;
        career_->Account().SetDiamond(row.diamonds);
        Golfer().trainData.PersonalTrain.clear();
        if (row.hired) Golfer().trainData.PersonalTrain[row.kind] = {row.hired, Golfer().today.AddDays(7)};
        const TrainPersonalUI& list = Open<TrainPersonalUI>(std::make_shared<TrainPersonalUIProperties>(row.kind));
        const PersonlTrainSelectItem& trainer = *list.personTrainItem[row.row];
        const bool isMental = row.kind == PersonalTrainType::AdvancedExp;
        EXPECT_THAT(trainer.costValue->text.Get(), HasSubstr(isMental ? "60 for 30 days" : " a week"));
        Button* const buttons[] = {trainer.trainBtn, trainer.trainGrayBtn, trainer.unTrainBtn};
        for (int i = 0; i < 3; ++i) EXPECT_EQ(Shown(buttons[i]), row.button == "+x-"[i]) << i;
        for (Button* button : buttons) {
            if (!Shown(button)) continue;
            button->Click();
            break;
        }
        Run(0.3f);
        if (*row.tip) EXPECT_EQ(Tip(), row.tip);
        EXPECT_EQ(Shown(&list), row.button != '+') << "a hire closes the list";
        const PersonalTrainData* const record = GameLogic::Train().GetPersonalTrainData(row.kind);
        EXPECT_EQ(record && record->Id != 0, row.button == '+');
        Run(3);
        ui().HidePanel<TrainPersonalUI>();
    }
}

TEST_F(Training, MentalCoachIsLockedUntilTotalLevel960) {
    const PersonalTrainItem& coach = *Page().personalTrain_3;
    EXPECT_TRUE(coach.lockIcon->Active());
    coach.addTrainBtn->Click();
    Run(0.2f);
    EXPECT_THAT(Tip(), HasSubstr("960"));
    EXPECT_FALSE(ui().IsPanelShow<TrainPersonalUI>());

    career_->Summary().totalAbilityLevel = 960;
    career_->Summary().matchId = ConfMatchEnum::Tier_A;
    Page();
    EXPECT_FALSE(coach.lockIcon->Active());
    EXPECT_TRUE(coach.addIcon->Active());
    Golfer().trainData.PersonalTrain[PersonalTrainType::AdvancedExp] = {301, Golfer().today.AddDays(12)};
    Page();
    EXPECT_EQ(coach.lastDays->text.Get(), "Days left: 12");
    EXPECT_FALSE(coach.costNode->Active()) << "paid in advance";
}

TEST_F(Training, LockedSpecialTrainingShowsItsRequirement) {
    const struct {
        const char* requires_;
        int state;
        const char *button, *line;
    } rows[] = {
        {"", 0, "start", ""},
        {"3:1", 0, "start", ""},
        {"3:1|4:90", 0, "locked", "Fade and draw must be at level 90"},
        {"99:4", 0, "locked", ""},
        {"3:90", 1, "running", ""},
        {"3:90", 2, "done", ""},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(testing::Message() << row.requires_ << ' ' << row.state);
        const std::string before = std::exchange(Course(kCourse).Requires, row.requires_);
        Golfer().trainData.specialTrainDict.clear();
        if (row.state) Golfer().trainData.specialTrainDict[kCourse] = {.Id = kCourse, .State = row.state};
        const TrainSpecialUI& list = Open<TrainSpecialUI>();
        const TrainSpecialItem& course = *list.trainSpecialOSA->HolderOf(0)->Item();
        EXPECT_EQ(Shown(course.trainBtn), std::string(row.button) == "start");
        EXPECT_EQ(Shown(course.trainGrayBtn), std::string(row.button) == "locked");
        EXPECT_EQ(course.trainning->Active(), std::string(row.button) == "running");
        EXPECT_EQ(course.trained->Active(), std::string(row.button) == "done");
        EXPECT_EQ(course.reqText->text.Get(), row.line);
        Course(kCourse).Requires = before;
    }
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("abilityId:99 not found")));
}

// When the video ends, the list may have been scrolled. The training whose button was pressed must start.
TEST_F(Training, AVideoPaysForTheCourseThatWasPressed) {
    Course(kAdvancedCourse).Requires = "";
    const TrainSpecialUI& list = Open<TrainSpecialUI>();
    const TrainSpecialItem& course = *list.trainSpecialOSA->HolderOf(1)->Item();
    ASSERT_TRUE(Shown(course.videoBtn));
    const auto reward = course.videoBtn->rewardCallback;
    list.trainSpecialOSA->JumpTo(20);
    Run(0.1f);
    reward();
    EXPECT_EQ(GameLogic::Train().GetSpecialTrainState(kAdvancedCourse), UserSkillState::TRAINING);
    EXPECT_FALSE(Shown(&list));

    reward();
    Run(0.1f);
    EXPECT_EQ(Tip(), i18nManager::i18n("cs_sameskill_once_learn"));
    Course(kAdvancedCourse).Requires = "1:60";
}

TEST_F(Training, ResultPagesContinueOnceHoweverTheCardIsClosed) {
    const struct {
        const char* what;
        int course;
        // Whether the video is watched, and whether the card is closed before the video ends.
        bool presses, leavesFirst;
        int doubled;  // extra experience
    } rows[] = {
        {"closed", kCourse, false, true, 0},
        {"doubled", kCourse, true, false, 420},
        {"doubled after it was left", kCourse, true, true, 420},
        {"a course without a row", 9, true, false, 0},
        {"a course without a row, after it was left", 9, true, true, 0},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.what);
        walkedOn_ = 0;
        const int before = Exp(1);
        TrainSpecialFinishUI& card =
            Open<TrainSpecialFinishUI>(std::make_shared<VOTrainSpecialFinishData>(row.course, 420, 3, 4));
        const auto reward = card.doubleClaimBtn->rewardCallback;
        if (row.leavesFirst) {
            card.confirmBtn->Click();
            EXPECT_EQ(walkedOn_, 1);
        }
        if (row.presses) reward();
        Run(0.5f);
        EXPECT_FALSE(Shown(&card));
        EXPECT_EQ(Exp(1) - before, row.doubled);
        EXPECT_EQ(ui().IsPanelShow<TrainSpecialDoubleUI>(), row.doubled > 0);
        if (row.doubled > 0) {
            const TrainSpecialDoubleUI& second = *ui().GetPanel<TrainSpecialDoubleUI>();
            EXPECT_EQ(second.gain->abilityExp->text.Get(), "+840");
            EXPECT_EQ(walkedOn_, row.leavesFirst);
            second.closeBtn->Click();
        }
        EXPECT_EQ(walkedOn_, 1);
        Run(3);
    }
}

TEST_F(Training, SpecialTrainingCanBeSpedUpOnlyOnce) {
    career_->Account().SetDiamond(100);
    GameLogic::Train().LearnSpecialSkill(kCourse);
    const TrainUI& page = Page();
    EXPECT_EQ(page.specialTrainLeftDay->text.Get(), "Days left: 14");
    page.speedUpBtn->Click();
    Run(0.5f);
    Scene::Find<SecondaryConfirmUI>()->confirmBtn->Click();
    Run(0.5f);
    EXPECT_EQ(page.specialTrainLeftDay->text.Get(), "Days left: 7");
    EXPECT_FALSE(Shown(page.speedUpBtn));
    EXPECT_EQ(career_->Account().Diamond(), 70);
}
}  // namespace
