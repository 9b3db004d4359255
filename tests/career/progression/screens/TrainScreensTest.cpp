// The screens for training points, trainers and special trainings.
#include "career/progression/screens/TrainSpecialUI.h"
#include "career/progression/screens/TrainUI.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"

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
// Checks the training pages: moving talent points, hiring trainers, and starting, speeding up and
// finishing special trainings. Most tests run through a table of situations, write each into the
// golfer's training data, open the page anew and then compare its buttons, texts and tips. Rewards
// of videos are called through the button's stored callback, so a test can scroll or close the
// page before the reward arrives. Some tests edit rows of the shared training table and put them
// back.
constexpr int kTraining = 101, kVideoTraining = 102;  // the second one is paid for with a video

// The fixture puts a counter in place of the step to the next page, so a test can tell whether the
// flow went on once, twice or not at all.
class TrainingScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        // The callback is reached through a static function and captures this fixture, so it is
        // set again for each test.
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++continueCount_; };
    }
    RoleData& Golfer() { return career_->Role(); }
    TrainUI& OpenTrainingPage() { return Open<TrainUI>(std::make_shared<VOTrainUIData>()); }
    // Gives write access to the row in the table itself, not to a copy. Whoever changes it must
    // restore it.
    static ConfSpecialTrain& TrainingRow(int id) {
        return const_cast<ConfSpecialTrain&>(ConfTable<ConfSpecialTrain>().GetOrThrow(id));
    }
    // The ability is used without a null check, so the id must exist.
    static int Exp(int id) { return GameLogic::Ability().GetAbility(id)->CurExp; }

    int continueCount_ = 0;
};

// Green lights are points from the playing style, yellow ones were placed by the player, and both
// share six places. Only placed points can be taken back, which is why six green lights leave
// neither button working.
TEST_F(TrainingScreens, SixLightsShowWhereThePointsOfATalentComeFrom) {
    const struct {
        int stylePoints, placed, free;
        const char* lights;
        bool canAdd, canSubtract;  // whether the + and - buttons work
        const char* tip;           // after trying to add one more point
    } rows[] = {
        {2, 0, 8, "GG----", true, false, ""},
        {2, 3, 1, "GGYYY-", true, true, ""},
        {2, 4, 4, "GGYYYY", false, true, "Six is the most."},
        {6, 0, 8, "GGGGGG", false, false, "Six is the most."},
        {2, 2, 0, "GGYY--", true, true, "There is no point to move."},
    };
    const auto lights = [](const TalentAddPointItem& item) {
        // Green is tested first, so a place with both lights on would read as green.
        std::string text;
        for (const auto& point : item.pointItems) {
            text += point->FindOrThrow("GreenLight")->IsActive()    ? 'G'
                    : point->FindOrThrow("YellowLight")->IsActive() ? 'Y'
                                                                    : '-';
        }
        return text;
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.lights);
        constexpr auto kTalent = ConfTalentEnum::Power;
        Golfer().trainData.talentFreePoint = row.free;
        // Stored before the page opens, since the lights are read as drawn at opening.
        Golfer().trainData.talentDict[kTalent] = {
            .Id = kTalent, .UserAddPoint = row.placed, .DefaultAddPoint = row.stylePoints};
        TrainUI& page = OpenTrainingPage();
        TalentAddPointItem& item = *page.talentAddPointItems[0];
        EXPECT_EQ(lights(item), row.lights);
        // Only the limit of six turns the + button grey. With no free points, as in the last row,
        // it stays active and the click itself is refused.
        EXPECT_EQ(IsActive(item.addBtn), row.canAdd);
        EXPECT_EQ(IsActive(item.subtractBtn), row.canSubtract);
        (row.canAdd ? item.addBtn : item.addGaryBtn)->Click();
        Run(0.3f);
        std::string expectedLights = row.lights;
        if (*row.tip) {
            EXPECT_EQ(NewestTip(), row.tip);
        } else {
            // The new point takes the place after the filled ones: 2 + 3 = 5 turns "GGYYY-" into
            // "GGYYYY", and the free points go from 1 to 0.
            expectedLights[row.stylePoints + row.placed] = 'Y';
            EXPECT_EQ(page.leftpPointText->text.Get(), std::to_string(row.free - 1));
        }
        EXPECT_EQ(lights(item), expectedLights);
        Run(3);
    }
}

// The money rows stand on both sides of a price of 400, and the diamond rows on both sides of 60.
// The 999 diamonds in the second row do not help, because that trainer is paid in money.
TEST_F(TrainingScreens, ATrainerIsHiredReplacedAndDismissed) {
    const struct {
        PersonalTrainType kind;
        std::int64_t money;
        // `hired` is the id of the trainer already employed, 0 for none, and `row` is the place in
        // the list that gets the click. With 201 employed the second trainer can replace him; with
        // 202 employed the same place offers only dismissal.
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
        // Removes whoever was hired in the previous row, so that each row begins with its own
        // trainer or none.
        Golfer().trainData.PersonalTrain.clear();
        if (row.hired) Golfer().trainData.PersonalTrain[row.kind] = {row.hired, Golfer().today.AddDays(7)};
        const TrainPersonalUI& list = Open<TrainPersonalUI>(std::make_shared<TrainPersonalUIProperties>(row.kind));
        const PersonlTrainSelectItem& trainer = *list.personTrainItem[row.row];
        const bool isMental = row.kind == PersonalTrainType::AdvancedExp;
        EXPECT_THAT(trainer.costValue->text.Get(), HasSubstr(isMental ? "60 for 30 days" : " a week"));
        Button* const buttons[] = {trainer.trainBtn, trainer.trainGrayBtn, trainer.unTrainBtn};
        // The characters stand in the same order as the buttons, so exactly one button may be
        // active in each row.
        for (int i = 0; i < 3; ++i) EXPECT_EQ(IsActive(buttons[i]), row.button == "+x-"[i]) << i;
        for (Button* button : buttons) {
            if (!IsActive(button)) continue;
            button->Click();
            // Stops at the first active button, because its click can change which of the others
            // are active.
            break;
        }
        Run(0.3f);
        if (*row.tip) EXPECT_EQ(NewestTip(), row.tip);
        EXPECT_EQ(IsActive(&list), row.button != '+') << "a hire closes the list";
        const PersonalTrainData* const record = GameLogic::Train().GetPersonalTrainData(row.kind);
        // A dismissed trainer may leave no record or one with id 0; both count as nobody.
        EXPECT_EQ(record && record->Id != 0, row.button == '+');
        Run(3);
        // Refusals and dismissals leave the list open, so it is closed here for the next row.
        ui().HidePanel<TrainPersonalUI>();
    }
}

TEST_F(TrainingScreens, MentalCoachIsLockedUntilTotalLevel960) {
    // The reference is kept through the later openings, so the test relies on the page being the
    // same object each time.
    const PersonalTrainItem& coach = *OpenTrainingPage().personalTrain_3;
    EXPECT_TRUE(coach.lockIcon->IsActive());
    coach.addTrainBtn->Click();
    Run(0.2f);
    EXPECT_THAT(NewestTip(), HasSubstr("960"));
    EXPECT_FALSE(ui().IsPanelShow<TrainPersonalUI>());

    // Exactly 960 is enough; the limit itself counts as reached.
    career_->Summary().totalAbilityLevel = 960;
    career_->Summary().matchId = ConfMatchEnum::Tier_A;
    OpenTrainingPage();
    EXPECT_FALSE(coach.lockIcon->IsActive());
    EXPECT_TRUE(coach.addIcon->IsActive());
    Golfer().trainData.PersonalTrain[PersonalTrainType::AdvancedExp] = {301, Golfer().today.AddDays(12)};
    OpenTrainingPage();
    EXPECT_EQ(coach.lastDays->text.Get(), "Days left: 12");
    EXPECT_FALSE(coach.costNode->IsActive()) << "paid in advance";
}

// A requirement is written as ability:level, with | between several, and all must be met. An
// unknown ability such as 99 keeps the training locked without a text and is logged. Once a
// training is running or done, its requirement no longer matters.
TEST_F(TrainingScreens, LockedSpecialTrainingShowsItsRequirement) {
    const struct {
        const char* requires_;
        int state;
        const char *button, *requirementText;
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
        // Writes the row's requirement into the table and keeps the old one, which is put back at
        // the end of each pass.
        const std::string before = std::exchange(TrainingRow(kTraining).Requires, row.requires_);
        Golfer().trainData.specialTrainDict.clear();
        // State 0 is expressed by having no entry at all.
        if (row.state) Golfer().trainData.specialTrainDict[kTraining] = {.Id = kTraining, .State = row.state};
        const TrainSpecialUI& list = Open<TrainSpecialUI>();
        // Row 0 heads the list at opening only if it can be started; otherwise the list opens with
        // another row first.
        EXPECT_EQ(list.trainSpecialOSA->VisibleRows().front()->index == 0, std::string(row.button) == "start");
        // Brings row 0 back into view, since only a live row has a holder to look at.
        list.trainSpecialOSA->JumpTo(0);
        const TrainSpecialItem& item = *list.trainSpecialOSA->FindViewsHolder(0)->Item();
        EXPECT_EQ(IsActive(item.trainBtn), std::string(row.button) == "start");
        EXPECT_EQ(IsActive(item.trainGrayBtn), std::string(row.button) == "locked");
        EXPECT_EQ(item.trainning->IsActive(), std::string(row.button) == "running");
        EXPECT_EQ(item.trained->IsActive(), std::string(row.button) == "done");
        EXPECT_EQ(item.reqText->text.Get(), row.requirementText);
        // 13 / 200 is 6.5%, which is shown rounded up to 7.
        EXPECT_EQ(item.energy->text.Get(), "up to −7%");  // 13 of 200
        TrainingRow(kTraining).Requires = before;
    }
    // Checked after the loop, as the log is not emptied between the rows.
    EXPECT_THAT(log.TakeLines(), testing::Contains(HasSubstr("abilityId:99 not found")));
}

// When the video ends, the list may have been scrolled. The training whose button was pressed must start.
TEST_F(TrainingScreens, VideoStartsTheTrainingThatWasPressed) {
    // Without a requirement the training can be started, so its video button is shown.
    TrainingRow(kVideoTraining).Requires = "";
    const TrainSpecialUI& list = Open<TrainSpecialUI>();
    const TrainSpecialItem& item = *list.trainSpecialOSA->FindViewsHolder(1)->Item();
    ASSERT_TRUE(IsActive(item.videoBtn));
    // Copied before scrolling, because the row's view may be showing another training when the
    // reward arrives.
    const auto reward = item.videoBtn->rewardCallback;
    list.trainSpecialOSA->JumpTo(20);
    Run(0.1f);
    reward();
    EXPECT_EQ(GameLogic::Train().GetSpecialTrainState(kVideoTraining), UserSkillState::TRAINING);
    EXPECT_FALSE(IsActive(&list));

    // A second reward for the same training must be refused with a tip and must not start it
    // again.
    reward();
    Run(0.1f);
    EXPECT_EQ(NewestTip(), i18nManager::i18n("cs_sameskill_once_learn"));
    // Restores a literal and not a saved value, so it has to follow the table if that requirement
    // changes.
    TrainingRow(kVideoTraining).Requires = "1:60";
}

// The card and the screen for the doubled reward can each lead on to the next page, but together
// they may do so only once.
TEST_F(TrainingScreens, ClosingTheResultOpensTheNextPageOnce) {
    const struct {
        const char* name;
        int course;
        // Whether the video is watched, and whether the card is closed before the video ends.
        bool pressesVideo, closesFirst;
        int doubled;  // extra experience
    } rows[] = {
        {"closed", kTraining, false, true, 0},
        {"doubled", kTraining, true, false, 420},
        {"doubled after it was left", kTraining, true, true, 420},
        {"a course without a row", 9, true, false, 0},
        {"a course without a row, after it was left", 9, true, true, 0},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        continueCount_ = 0;
        const int before = Exp(1);
        TrainSpecialFinishUI& card =
            Open<TrainSpecialFinishUI>(std::make_shared<VOTrainSpecialFinishData>(row.course, 420, 3, 4));
        // Taken while the card is open, so that it can still be called after the card has been
        // closed.
        const auto reward = card.doubleClaimBtn->rewardCallback;
        if (row.closesFirst) {
            card.confirmBtn->Click();
            EXPECT_EQ(continueCount_, 1);
        }
        if (row.pressesVideo) reward();
        Run(0.5f);
        EXPECT_FALSE(IsActive(&card));
        // The 420 on the card are not paid out here, as the first row shows. The video adds the
        // same amount again, and the next screen gives the sum, 840.
        EXPECT_EQ(Exp(1) - before, row.doubled);
        EXPECT_EQ(ui().IsPanelShow<TrainSpecialDoubleUI>(), row.doubled > 0);
        if (row.doubled > 0) {
            const TrainSpecialDoubleUI& doubleScreen = *ui().GetPanel<TrainSpecialDoubleUI>();
            EXPECT_EQ(doubleScreen.gain->abilityExp->text.Get(), "+840");
            // If the card was closed first, it has already led on and the count is 1. Otherwise it
            // is still 0 and the double screen must do it when it closes.
            EXPECT_EQ(continueCount_, row.closesFirst);
            doubleScreen.closeBtn->Click();
        }
        EXPECT_EQ(continueCount_, 1);
        Run(3);
    }
}

// Speeding up takes 7 of the 14 days and costs 30 diamonds, 100 - 30 = 70. The button then
// disappears, so it cannot be bought twice.
TEST_F(TrainingScreens, SpecialTrainingCanBeSpedUpOnlyOnce) {
    career_->Account().SetDiamond(100);
    GameLogic::Train().LearnSpecialSkill(kTraining);
    const TrainUI& page = OpenTrainingPage();
    EXPECT_EQ(page.specialTrainLeftDay->text.Get(), "Days left: 14");
    page.speedUpBtn->Click();
    Run(0.5f);
    // The first click only asks for confirmation; the days and diamonds are compared after this
    // second one.
    Scene::Find<SecondaryConfirmUI>()->confirmBtn->Click();
    Run(0.5f);
    EXPECT_EQ(page.specialTrainLeftDay->text.Get(), "Days left: 7");
    EXPECT_FALSE(IsActive(page.speedUpBtn));
    EXPECT_EQ(career_->Account().Diamond(), 70);
}
}  // namespace
