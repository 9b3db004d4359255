// What the career's home page and its tab bar show.
#include "career/sim/Messages.h"
#include "career/sim/Seasons.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/template/Theme.h"
#include "facade/CareerStep.h"
#include "whole_game/InProcessGame.h"

// Writes the golfer's data straight into the live save objects, opens the career's home page on
// them, and reads back what its widgets show. Tests change the state through Golfer() and
// Summary(), then call ShowHome() again or raise an event so that the page takes it over. Several
// keep the page reference from their first ShowHome() and read it after later calls, so they rely
// on the screen object being reused. What slides in is checked after a second of simulated frames.
class RecoverUI;
class TrainUI;

namespace {
class Home : public InProcessGame {
protected:
    static RoleData& Golfer() { return FastLink::RoleData(); }
    static RoleMiniData& Summary() { return FastLink::RoleMiniData(); }
    // Starts a season of this competition, and sets the date to the day before its first event, which is returned.
    MatchSchedule& ScheduleEventTomorrow(ConfMatchEnum competition, int stage = 1) {
        const auto season = CreateMatch(Golfer().matchData, competition, stage);
        StartSeason(*season, true);
        Golfer().today = season->schedules.front()->startDate.AddDays(-1);
        // The reference outlives the local `season`, so a test must not replace the golfer's match
        // data while it still uses the event.
        return *season->schedules.front();
    }
    static bool IsVisible(const Component* component) { return component->GetNode()->IsActive(); }
};

TEST_F(Home, EnergyBarShowsRemainingEnergy) {
    // The energy is out of 200 and the percentage is cut off, not rounded: 15 is 7.5 % and shows
    // as 7%, 199 is 99.5 % and shows as 99%. 14 and 15 share a text but lie on either side of the
    // change of colour.
    const struct {
        int energy;
        const char* text;
        const char* color;
    } rows[] = {
        {0, "0%", "flag"}, {14, "7%", "flag"}, {15, "7%", "green"}, {199, "99%", "green"}, {200, "100%", "green"}};
    Golfer().messageList = {Messages::HpNotEnough()};
    MainUI& home = ShowHome();
    RunSeconds(1);
    const auto* const reminder = home.mainMessageOSA->FindLiveRow(0)->root->Get<MainMessageItem>();
    for (const auto& row : rows) {
        Golfer().energy = row.energy;
        // Goes with the energy, so that it isn't counted on from an older time.
        Golfer().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        // The page stays open for all rows, so this event alone has to bring the new energy onto
        // it.
        ActionManager::Common::EnergyChanged.Raise();
        EXPECT_EQ(home.progressText->text.Get(), row.text) << row.energy;
        EXPECT_EQ(home.progressBar->color.Get(), ThemeColor(row.color)) << row.energy;
        EXPECT_EQ(IsVisible(home.addEnergyBtn), row.energy < 200) << row.energy;
        EXPECT_EQ(home.cdTimePanel->IsActive(), row.energy < 200) << row.energy;
        // The rows on either side of this limit are 15 and 199, so the exact value of 40 isn't
        // pinned down here.
        EXPECT_EQ(IsVisible(reminder->movePanel), row.energy < 40) << row.energy;
    }
}

TEST_F(Home, EventCardShowsWeatherOrRest) {
    Summary().matchId = ConfMatchEnum::Tier_B;
    EXPECT_TRUE(ShowHome().restInfo->IsActive());

    MatchSchedule& event = ScheduleEventTomorrow(ConfMatchEnum::Tier_B);
    // The temperature is held between 5 and 40 degrees, so 3 shows as 5 and 45 as 40. The fill is
    // 0.5 + temperature / 80: 22.5 gives 0.5 + 0.28125. Green falls evenly from 1 at 5 degrees to
    // 0 at 40, which is 17.5 / 35 = 0.5 in the middle.
    const struct {
        float temp;
        const char* text;
        float fill, green;
    } rows[] = {{3, "5.0°C", 0.5625f, 1}, {22.5f, "22.5°C", 0.78125f, 0.5f}, {45, "40.0°C", 1, 0}};
    for (const auto& row : rows) {
        // `event` refers into the running season, so the next ShowHome() reads this weather. The
        // wind speed of 3.44 shows with one decimal, and the 90 turns the wind icon.
        event.weathers.at(0) = {3.44f, row.temp, 90};
        const MainUI& home = ShowHome();
        EXPECT_EQ(home.tempValue->text.Get(), row.text);
        EXPECT_FLOAT_EQ(home.tempProgress->fill, row.fill);
        EXPECT_FLOAT_EQ(home.tempProgress->color->g, row.green);
        EXPECT_EQ(home.windSpeedValue->text.Get(), "3.4 M / S");
        EXPECT_FLOAT_EQ(home.windIcon->Rotation(), 90);
        EXPECT_FALSE(home.restInfo->IsActive() || home.sides->IsActive());
    }
}

TEST_F(Home, EventCardNamesBothTeams) {
    MainUI& home = ShowHome();
    EXPECT_EQ(home.leftCountryName->text.Get(), "Tamber Falls Tech");
    EXPECT_FALSE(home.rightInfor->IsActive());

    ScheduleEventTomorrow(ConfMatchEnum::CGL);
    ShowHome();
    EXPECT_TRUE(home.eventInfo->IsActive());
    EXPECT_FALSE(home.rightInfor->IsActive()) << "the first stage has no pairs";

    // Drops the CGL season from above, so that the card shows the cup's event.
    Golfer().matchData = {};
    ScheduleEventTomorrow(ConfMatchEnum::P_CUP);
    // The golfer's own team stands on the left, whichever it is. The loop ends with the American
    // golfer, on which the language check below relies.
    for (const bool isAmerican : {false, true}) {
        Summary().country = isAmerican ? ConfCountryEnum::US : ConfCountryEnum::DE;
        ShowHome();
        EXPECT_EQ(home.leftCountryName->text.Get(), isAmerican ? "United States" : "International team");
        EXPECT_EQ(home.rightCountryName->text.Get(), isAmerican ? "International team" : "United States");
    }
    // The page isn't opened again here: the open card has to change its names by itself.
    i18nManager::SetLanguageType("de");
    EXPECT_EQ(home.leftCountryName->text.Get(), i18nManager::i18n("cs_us_team")) << "names follow the language";
}

TEST_F(Home, NewsSlideInOnce) {
    // Low enough for the energy reminder to stay visible, as it would be hidden from 40 upwards.
    Golfer().energy = 10;
    Golfer().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    auto& feed = Golfer().messageList;
    feed = {Messages::CommonText(ConfMainMsgEnum::welcomeMessage, {}), Messages::HpNotEnough()};
    // Both messages are still expected on the page below, so a message is shown on its expiry date
    // too.
    for (MessageBase& message : feed) message.Expiredtime = Golfer().today;
    const MainUI& home = ShowHome();
    // Looks the row up anew at each call, because the list is reset and the page is reopened in
    // between.
    const auto row = [&](int index) { return home.mainMessageOSA->FindLiveRow(index)->root->Get<MainMessageItem>(); };
    // Two messages still give six rows: the rest are empty ones, whose panels stay hidden while
    // their dark stripes go on alternating.
    EXPECT_EQ(home.mainMessageOSA->Count(), 6);
    // ShowHome() runs frames for only 0.1 seconds, so the first message is still far to the right,
    // on its way in.
    EXPECT_GT(row(0)->movePanel->AnchoredPosition().x, 300);
    RunSeconds(1);
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(IsVisible(row(i)->movePanel), i < 2) << i;
        EXPECT_EQ(row(i)->darkBg->IsActive(), i % 2 == 1) << i;
    }
    EXPECT_FLOAT_EQ(row(0)->movePanel->AnchoredPosition().x, 0);
    EXPECT_FALSE(IsVisible(row(0)->processButton));
    EXPECT_TRUE(IsVisible(row(1)->processButton));
    const std::string first = row(0)->messageText->text;
    // Rebuilding the rows must not change the wording of a message that is already shown.
    home.mainMessageOSA->Reset(home.mainMessageOSA->Count());
    EXPECT_EQ(row(0)->messageText->text.Get(), first);
    row(1)->processButton->Click();
    RunSeconds(1);
    EXPECT_TRUE(Screens().IsPanelShow<RecoverUI>());

    ShowHome();
    // No second of waiting this time: after the same 0.1 seconds as at first, the row must already
    // be in place, because it has slid in before.
    EXPECT_FLOAT_EQ(row(0)->movePanel->AnchoredPosition().x, 0);
}

TEST_F(Home, OffersQualifyingOnlyToGolfersWhoAreNotYetOnTheList) {
    for (const bool isEntered : {false, true}) {  // by the coach, at 21
        // Age is the only difference between the two passes: the same message has its button at 20
        // and loses it at 21.
        Summary().age = isEntered ? 21 : 20;
        Golfer().messageList = {Messages::DraftSign(ConfMatchEnum::CGL, "Qualifying", 20, 0, "msg_draft")};
        const auto* news = ShowHome().mainMessageOSA->FindLiveRow(0)->root->Get<MainMessageItem>();
        EXPECT_EQ(IsVisible(news->processButton), !isEntered);
    }
}

TEST_F(Home, PictureBelowNewsShowsPlaceAndSeason) {
    using enum ConfMatchEnum;
    // The month picks the landscape and the competition picks the place. Winter also swaps the
    // place for its snowy picture: CGL shows collegeSnow in February but college in March.
    const struct {
        ConfMatchEnum competition;
        int month;
        const char *landscape, *place;
    } rows[] = {{CGL, 2, "winter", "collegeSnow"},
                {CGL, 3, "spring", "college"},
                {Tier_B, 8, "summer", "caravan"},
                {Tier_A, 11, "autumn", "house"},
                {Tier_S, 12, "winter", "villaSnow"}};
    const MainUI& home = ShowHome();
    for (const auto& row : rows) {
        Summary().matchId = row.competition;
        Golfer().today = Date(2026, row.month, 1);
        ShowHome();
        EXPECT_EQ(home.surroundings->landscapeImages[0]->sprite.Get()->name, row.landscape);
        EXPECT_EQ(home.surroundings->placeImage->sprite.Get()->name, row.place);
    }
    // With an event on the next day, the golf course takes the place of the home. The helper also
    // moves the date, so the snow belongs to the day before that event and not to the last row.
    ScheduleEventTomorrow(Tier_B);
    ShowHome();
    EXPECT_EQ(home.surroundings->placeImage->sprite.Get()->name, "courseSnow");
    EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());
}

TEST_F(Home, ProfessionalHomeShowsAchievements) {
    using enum ConfMatchEnum;
    using enum ConfHonorEnum;
    // The rows fit one gnome for every five years from 30 on: none at 29, one at 30, two at 39
    // (for 30 and 35), five at 51. Being at college shows no decoration, even with a professional
    // title. The last golfer is both retired and honoured, so that row can't tell which of the two
    // brings the statue or the deckchair.
    const struct {
        ConfMatchEnum tier;
        int age;
        bool isRetired;
        std::vector<ConfHonorEnum> honours;
        const char* pictures;
    } rows[] = {
        {CGL, 20, false, {CGL_PLAYER, PROFESSIONAL_CHAMPION}, " college"},
        {Tier_B, 21, false, {CHAMPION_CGL_TEAM, TORVANE, MATCH_B_PLAYER}, " caravan"},
        {Tier_B, 29, false, {PROFESSIONAL_CHAMPION, CHAMPION_MATCH_B}, " bunting caravan cup"},
        {Tier_A, 30, false, {}, " house gnome"},
        {Tier_S, 39, false, {CHAMPION_MATCH_A, CHAMPION_MATCH_S, CHAMPOIN_BGA}, " bunting villa gnome gnome goose"},
        {Tier_S, 51, true, {HOF_PLAYER}, " villa statue gnome gnome gnome gnome gnome deckchair"},
    };
    // A summer date, as winter would change the names of the places to their snowy versions.
    Golfer().today = Date(2026, 6, 1);
    for (const auto& row : rows) {
        Summary().matchId = row.tier;
        Summary().age = row.age;
        Summary().isRetire = row.isRetired;
        Golfer().honorData.dataDic.clear();
        for (const ConfHonorEnum honour : row.honours) Golfer().honorData.dataDic[static_cast<int>(honour)] = 2;
        std::string pictures;
        // Names are joined in the order of the child nodes, so the expected texts also fix that
        // order: the bunting comes before the home, the other decorations after it. Each name
        // brings its own leading space.
        for (const Node* child : ShowHome().surroundings->place->GetNode()->Children()) {
            if (child->IsActive()) pictures += " " + child->Get<Image>()->sprite.Get()->name;
        }
        EXPECT_EQ(pictures, row.pictures) << row.age;
    }
}

TEST_F(Home, PlaceAndLandscapeFitTheSpaceBelowNews) {
    const MainUI& home = ShowHome();
    auto& feed = Golfer().messageList;
    feed.clear();
    // The feed grows by one message per pass, so row `count - 1` is the lowest one with news and
    // marks where the free space begins.
    for (int count = 1; count <= 4; ++count) {
        feed.push_back(Messages::CommonText(ConfMainMsgEnum::welcomeMessage, {}));
        feed.back().Expiredtime = Golfer().today;
        ShowHome();
        RunSeconds(1);
        const Box news = RectTransform::Of(home.mainMessageOSA->FindLiveRow(count - 1)->root.Get())->WorldBox();
        const Box place = home.surroundings->placeImage->Rect()->WorldBox();
        // Heights grow upwards: `y` is the lower edge of the news, and the top of the place may
        // not rise above it, give or take a rounding error of 0.1.
        EXPECT_LE(place.Top(), news.y + 0.1f) << count;
        EXPECT_GT(place.height, 50) << count;
        // The landscape must begin at least as far left as the news, so that no gap shows beside
        // it.
        EXPECT_LE(home.surroundings->landscapeImages[0]->Rect()->WorldBox().x, news.x) << count;
    }
}

TEST_F(Home, LockedButtonShowsTipInsteadOfOpening) {
    const MainUI& home = ShowHome();
    // This changes the table that the whole process shares, so the original has to go back at the
    // end. Keep to EXPECT in between: a failed ASSERT would return before that.
    std::string& unlockCondition = const_cast<ConfMatch&>(ConfTable<ConfMatch>().GetOrThrow(5001)).AtLevel;
    const std::string originalCondition = std::exchange(unlockCondition, " >= 1002 ");
    const struct {
        const Button* button;
        std::string tip;
    } rows[] = {
        {home.tourBtn, "Opens when you play in: "},
        {home.ballEntryBtn, i18nManager::i18n("cs_main_ball_lock")},
        {home.changeModeBtn, i18nManager::i18n("cs_main_change_mode_tip")},
    };
    for (const auto& row : rows) {
        // Empties the log, so that the tip found below can only come from this click.
        log_.TakeLines();
        const_cast<Button*>(row.button)->Click();
        EXPECT_THAT(log_.TakeLines(LogLevel::Information), testing::Contains(testing::HasSubstr(row.tip)));
        EXPECT_TRUE(IsVisible(&home));
    }
    unlockCondition = originalCondition;
}

TEST_F(Home, ScreenIsNotRefreshedDuringCareerStep) {
    const MainUI& home = ShowHome();
    // No earlier step may still be under way, or the click would not start its own.
    CareerStep::Finish();
    home.nextBtn->Click();
    // Without a running step the checks below would prove nothing, so the test stops here.
    ASSERT_TRUE(CareerStep::IsRunning());
    EXPECT_FALSE(home.nextBtn->IsInteractable());
    // Marks both texts with a word that a refresh would overwrite with the real energy and name.
    home.progressText->text = home.playerName->text = "untouched";
    ActionManager::Update::OnSecondUpdate.Raise();
    ActionManager::Common::RefreshMainUI.Raise();
    EXPECT_EQ(home.progressText->text.Get(), "untouched");
    EXPECT_EQ(home.playerName->text.Get(), "untouched");
    // Ends the step before the scene is torn down.
    CareerStep::Finish();
}

TEST_F(Home, TabsLieEdgeToEdge) {
    ShowHome();
    const NavigationUI& bar = *Screens().GetPanel<NavigationUI>();
    const auto middleX = [](const Component* component) {
        // Positions count from the middle of the window, which is 720 wide, so half of that is
        // added.
        return RectTransform::Of(component->GetNode())->AnchoredPosition().x + 360;  // distance from the left edge
    };
    const NavigationBtnItem* const tabs[] = {bar.userBtn, bar.trainBtn, bar.mainBtn, bar.dataBtn, bar.honorBtn};
    // Four tabs are 130 wide and the one in the middle 200, which adds up to 720. Their edges lie
    // at 130, 260, 460 and 590, so the middle tab runs from 260 to 460 around 360. Each line is 2
    // to the right of its edge.
    constexpr float kMiddles[] = {65, 195, 360, 525, 655}, kLines[] = {132, 262, 462, 592};
    for (int i = 0; i < 5; ++i) EXPECT_FLOAT_EQ(middleX(tabs[i]), kMiddles[i]);
    for (int i = 0; i < 4; ++i) EXPECT_FLOAT_EQ(middleX(bar.line[i]), kLines[i]);

    // No frame runs between the click and the checks, so the tab and the screen must change at
    // once.
    bar.trainBtn->selBtn->Click();
    EXPECT_TRUE(bar.trainBtn->IsSelect() && !bar.mainBtn->IsSelect());
    EXPECT_TRUE(Screens().IsPanelShow<TrainUI>() && !Screens().IsPanelShow<MainUI>());
}

TEST_F(Home, TabBarOpensHomeByDefault) {
    ShowHome();
    const NavigationUI& bar = *Screens().GetPanel<NavigationUI>();
    auto data = std::make_shared<NavigationUIProperties>();
    // Counted from 0 on the left, so 1 is the training tab.
    data->selIndex = 1;
    Screens().ShowPanel<NavigationUI>(data);
    EXPECT_TRUE(bar.trainBtn->IsSelect());
    // Without properties the bar must go back to the home tab instead of keeping the last
    // selection. ShowHome() depends on this.
    Screens().ShowPanel<NavigationUI>();
    EXPECT_TRUE(bar.mainBtn->IsSelect());
}
}  // namespace
