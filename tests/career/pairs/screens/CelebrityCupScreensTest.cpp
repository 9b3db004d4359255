// The screens of the celebrity cup: invitations, the holes with their cards, the bracket, prizes, records.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/pairs/screens/CelebrityCupScreens.h"
#include "career/pairs/screens/CrossStarConditionUI.h"
#include "career/pairs/screens/CrossStarGiftUI.h"
#include "career/pairs/screens/CrossStarHolesGradeUI.h"
#include "career/pairs/screens/CrossStarInviteResultUI.h"
#include "career/pairs/screens/CrossStarObtainItemsUI.h"
#include "career/pairs/screens/CrossStarRecordUI.h"
#include "career/pairs/screens/CrossStarRogueSelectUI.h"
#include "career/pairs/screens/CrossStarSpiderUI.h"
#include "career/pairs/screens/CrossStarUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/ActionManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeople.h"
#include "ui/common/screens/ObtainItemsUI.h"

namespace {
using GameLogic::Celebrity;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

// The fixture starts each test with a golfer who qualifies for the cup and can pay for an
// invitation. Tests then change the cup's data directly through Cup() and reopen a screen, or
// press its buttons and let time pass with Run.
class CelebrityCupScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        RegisterCompetitionScreens();
        RegisterCelebrityCupScreens();
        career_->Account().SetDiamond(1000);
        // Ten is the club level that the entry condition asks for. Together with the abilities set
        // below it makes the golfer eligible; with nine, the invite button leads to the list of
        // conditions instead.
        for (auto& [kind, club] : career_->Account().golfShaft.allShaft) club.starCount2 = 10;
        for (auto& [id, ability] : career_->Role().abilityDic) ability = UserAbility::Create(id, 150);
        Celebrity().InitMatch([] {});
        // Drops the lines logged during setup, so that the tests can compare the whole log with
        // exactly what they caused.
        log.TakeLines();
    }
    // Returns a reference into the role's data, so an assignment through it changes what the
    // screens read when they open.
    CelebrityMatch& Cup() { return career_->Role().matchData.celebrityMatch; }
    // TimeUtils is started again after the clock is set, so that the times it hands out follow the
    // new clock.
    static void AdvanceClock(int seconds) {
        Clock::SetUtcTicks((TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(seconds)).ticks);
        TimeUtils::Startup();
    }
    // Skips the home page and takes the first celebrity in the list, for tests that only need a
    // complete pair.
    void InvitePartner() { Celebrity().SelectTeammate(Celebrity().GetPlayerDataList().front().playerId); }
    // Plays the golfer's next round, in which these cards are offered.
    std::shared_ptr<VOCrossStarHolesGradeData> PlayRound(std::vector<RoguelikeData> offers) {
        const auto round = Celebrity().Next();
        // The offers replace those in the golfer's own entry of the first battle. This has to
        // happen before the screen data is built, because building it already checks the offers
        // and logs one that has no cards.
        round->battleDatas.front()->players[FastLink::RoleId()].roguelikeDatas = std::move(offers);
        return std::make_shared<VOCrossStarHolesGradeData>(round);
    }
    // Counts the rows given to the list so far, which grows as the reveal goes on, not the rows
    // that fit in the window.
    static int RevealedHoleCount(const CrossStarHolesGradeUI& screen) {
        return static_cast<int>(screen.crossStarHoleGradeOSA->listData().size());
    }
    // Takes an id from the table itself, so the tests keep working when its rows are renumbered.
    static int FirstOfferId() { return ConfTable<ConfMatchTalentRandom>().GetList().front().Id; }
};

TEST_F(CelebrityCupScreens, HomePageInvitesAPartnerAndCountsDownToTheCup) {
    const auto& home = Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>());
    const auto cells = home.layout->GetAllInChildren<CrossStarItem>();
    EXPECT_EQ(cells.size(), 31u);
    // Counting over all cells shows that selecting one also clears the one selected before.
    const auto selectedCount = [&] {
        return std::ranges::count_if(cells, [](const auto* cell) { return cell->selectImage->IsActive(); });
    };
    EXPECT_TRUE(cells[0]->selectImage->IsActive());
    cells[4]->crossStarItemButton->Click();
    EXPECT_TRUE(cells[4]->selectImage->IsActive());
    EXPECT_EQ(selectedCount(), 1);

    // Two presses send only one invitation.
    home.inviteButton->Click();
    home.inviteButton->Click();
    EXPECT_THAT(log.TakeLines(), Contains(HasSubstr("teammateId = 0")));
    // The partner is fixed as soon as the button is pressed, before the answer appears half a
    // second later.
    EXPECT_TRUE(Celebrity().IsTeammateSelected());
    Run(0.5);
    const auto& answer = *ui().GetPanel<CrossStarInviteResultUI>();
    EXPECT_TRUE(IsActive(&answer));
    const int initialDiamonds = career_->Account().Diamond();
    // The celebrity may accept or ask for money, and the test follows whichever button is shown.
    // The second press must do nothing: 1000 diamonds become 940 at a price of 60, not 880.
    const bool hasAccepted = IsActive(answer.startBtn);
    (hasAccepted ? answer.startBtn : answer.costBtn)->Click();
    (hasAccepted ? answer.startBtn : answer.costBtn)->Click();
    EXPECT_EQ(initialDiamonds - career_->Account().Diamond(), hasAccepted ? 0 : 60);
    EXPECT_FALSE(IsActive(&home));
    EXPECT_TRUE(IsActive(ui().GetPanel<CrossStarSpiderUI>()));
    ui().CloseAll();

    // Some seconds pass while the screen opens.
    Cup().startDate = Date(TimeUtils::ServerNow()).AddSeconds(((24 + 2) * 60 + 3) * 60 + 5);
    Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>());
    std::vector<std::string> tiles;
    for (const auto& tile : home.tileNumText) tiles.push_back(tile->text);
    // The start was set 1 day, 2 hours, 3 minutes and 5 seconds ahead. Days are shown without a
    // leading zero and the rest with two digits; the last tile reads 04 because the countdown has
    // already begun to run.
    EXPECT_THAT(tiles, testing::ElementsAre("1", "02", "03", "04"));
    EXPECT_TRUE(IsActive(home.spiderButton));
    // Two days are 172,800 seconds, more than the 93,785 that the countdown started with, so the
    // start now lies in the past.
    AdvanceClock(2 * 86400);
    // The event is raised by hand, so the open screen notices the new time without waiting for the
    // next second.
    ActionManager::Update::OnSecondUpdate.Raise();
    EXPECT_FALSE(home.timePanel->IsActive());
    EXPECT_TRUE(IsActive(home.nextButton));
}

TEST_F(CelebrityCupScreens, UnqualifiedGolferSeesMissingConditions) {
    // One step short of ten fails the club condition, while the abilities from the setup still
    // meet the other. This shows that the two are judged separately.
    for (auto& [kind, club] : career_->Account().golfShaft.allShaft) club.starCount2 = 9;
    Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>()).inviteButton->Click();
    Run(0.5);
    const auto& conditions = *ui().GetPanel<CrossStarConditionUI>();
    EXPECT_TRUE(conditions.condition1->failImage->IsActive());
    EXPECT_TRUE(conditions.condition2->successImage->IsActive());
    EXPECT_EQ(conditions.condition1->descText->text.Get(), "Every club at level 10");
    // The two values must differ: the button is shown exactly when no growth gift pack is
    // available.
    EXPECT_NE(IsActive(conditions.okBtn), GameLogic::Game().IsGrowthGiftPackAvailable());
    EXPECT_FALSE(Celebrity().IsTeammateSelected());

    // The tip needs both a club below ten and an unclaimed box with fragments. With four boxes
    // claimed the fifth is still left, with five there is nothing to point to, and with clubs at
    // ten fragments are not needed.
    const struct {
        int clubSteps, claimedBoxes;
        bool showsTip;
    } rows[] = {{9, 4, true}, {9, 5, false}, {10, 4, false}};  // the first five boxes have fragments
    for (const auto& row : rows) {
        for (auto& [kind, club] : career_->Account().golfShaft.allShaft) club.starCount2 = row.clubSteps;
        auto& claimedBoxes = career_->Account().achievementData.pointRewardGetDic;
        // Without this, the five boxes of the second row would still count as claimed in the
        // third.
        claimedBoxes.clear();
        for (int box = 1; box <= row.claimedBoxes; ++box) claimedBoxes[box] = 1;
        // The reopened screen is the same panel object, so the reference taken earlier shows the
        // new state.
        Open<CrossStarConditionUI>();
        EXPECT_EQ(IsActive(conditions.fragmentTip), row.showsTip) << row.clubSteps << ' ' << row.claimedBoxes;
    }
}

TEST_F(CelebrityCupScreens, HoleByHoleRevealPausesForPartnerCards) {
    InvitePartner();
    // The second number is the hole. Only the offers at holes 2 and 4 stop the reveal: 12345 has
    // no row in the table, and the offer at hole 5 ends in a 1, which marks it as already taken.
    auto data = PlayRound({{FirstOfferId(), 2}, {12345, 3}, {FirstOfferId(), 4}, {FirstOfferId(), 5, 0, 1}});
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(HasSubstr("an offer has no cards")));
    const auto& reveal = Open<CrossStarHolesGradeUI>(data);
    const auto& myGolfer = data->matchSchedule->battleDatas.front()->players[FastLink::RoleId()];
    Run(1.5);
    // The reveal waits in front of hole 2, so the cards appear while only the first hole is
    // listed.
    EXPECT_EQ(RevealedHoleCount(reveal), 1);
    const auto& cards = *ui().GetPanel<CrossStarRogueSelectUI>();
    ASSERT_TRUE(IsActive(&cards));
    // Returns how much the club gift gauge rose. If both presses counted, the rise would be the
    // sum of two cards. The wait of about half a second lets the card screen close.
    const auto pressTwoCards = [&] {  // presses two cards in one frame
        const int before = Cup().shaftMaster;
        cards.crossStarRogueSelectItemList[0]->crossStarRogueSelectItem->Click();
        cards.crossStarRogueSelectItemList[1]->crossStarRogueSelectItem->Click();
        Run(0.52f);
        EXPECT_FALSE(IsActive(&cards));
        return Cup().shaftMaster - before;
    };
    // Only the first card's result is added, and the offer remembers 1 as the choice.
    EXPECT_EQ(pressTwoCards(), ConfTable<ConfMatchTalentRandom>().GetOrThrow(FirstOfferId()).Talent1Result);
    EXPECT_EQ(myGolfer.roguelikeDatas[0].choose, 1);
    EXPECT_THAT(NewestTip(), HasSubstr("Club gift +"));

    // The card was already taken elsewhere: the press is refused, and the offer doesn't appear again.
    Run(2);
    // Hole 3 went by without a stop, since its offer was dropped, and the reveal now waits in
    // front of hole 4.
    EXPECT_EQ(RevealedHoleCount(reveal), 3);
    ASSERT_TRUE(IsActive(&cards));
    // Index 2 is the offer at hole 4, because the dropped offer keeps its place in the golfer's
    // list. The change is made behind the open card screen, which still shows both cards.
    data->matchSchedule->battleDatas.front()->players[FastLink::RoleId()].roguelikeDatas[2].choose = 2;
    EXPECT_EQ(pressTwoCards(), 0);
    Run(10);
    // All holes are listed without another press, so neither the refused offer nor the one at hole
    // 5 halted the reveal.
    EXPECT_EQ(RevealedHoleCount(reveal), static_cast<int>(data->HoleDatas.size()));
    EXPECT_TRUE(IsActive(reveal.nextBtn));
    const auto* lastRow = reveal.crossStarHoleGradeOSA->FindViewsHolder(RevealedHoleCount(reveal) - 1);
    ASSERT_TRUE(lastRow);
    // An offset of zero means that the last row has finished sliding in.
    EXPECT_EQ(lastRow->Item()->moveNode->AnchoredPosition().x, 0);
}

TEST_F(CelebrityCupScreens, BracketPlaysARoundAndPaysThePrizeOnce) {
    InvitePartner();
    const auto& bracket = Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>());
    EXPECT_EQ(bracket.titleText->text.Get(), "The tee is free.");
    bracket.nextButton->Click();
    bracket.nextButton->Click();
    // The second press came before anything else could run and must not play another round, which
    // would make this 2.
    EXPECT_EQ(Celebrity().GetFinishSchedule(), 1);
    EXPECT_TRUE(IsActive(ui().GetPanel<CrossStarHolesGradeUI>()));
    ui().CloseAll();

    Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>());
    EXPECT_EQ(bracket.titleText->text.Get(), "Ends in") << "the pair is out";
    EXPECT_TRUE(IsActive(bracket.returnButton));
    ui().CloseAll();

    while (Celebrity().GetFinishSchedule() < 4) Celebrity().Next();
    // All four rounds are finished by now, and the screen is opened with both flags set so that it
    // shows the prize.
    Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>(true, true));
    const auto& prize = *ui().Frame()->GetNode()->GetAllInChildren<CrossStarObtainItemsUI>().at(0);
    EXPECT_THAT(prize.titleText->text.Get(), HasSubstr("Winners"));
    EXPECT_EQ(Celebrity().GetRecordDataList().size(), 1u);
    // No countdown is left to show once the cup is over.
    EXPECT_EQ(Celebrity().GetCountdownType(), -1);
    prize.closeBtn->Click();
    Run(4);
    EXPECT_TRUE(bracket.crossStarSpiderPlayerItemWinner->plates->IsActive()) << "the champion is still there";
    bracket.nextButton->Click();
    Run(0.5);
    EXPECT_EQ(ui().GetPanel<CrossStarUI>()->titleText->text.Get(), "Not yet");
    // Still one record: going through the prize and back to the home page must not enter the same
    // cup twice.
    EXPECT_EQ(Celebrity().GetRecordDataList().size(), 1u);
    EXPECT_THAT(log.TakeLines(), IsEmpty());
}

TEST_F(CelebrityCupScreens, BracketFitsTheWindowAfterItBecameNarrower) {
    // The screen opens in a wide window and is not reopened afterwards, so its scroll area has to
    // follow the change from 1920 to 720 while it is open.
    Canvas::SetWindowSize(1920, 1080);
    const auto& bracket = Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>());
    Canvas::SetWindowSize(720, 1280);
    Run(0.1);
    EXPECT_EQ(RectTransform::Of(bracket.scrollView->GetNode())->Width(), 720) << "otherwise it could not be scrolled";
}

TEST_F(CelebrityCupScreens, UnplayableRoundLeadsBackToHomePage) {
    InvitePartner();
    // Every round gets an id without a table row, so whichever is played next can't be built. The
    // player must land on the home page instead of being stuck in the bracket.
    for (const auto& round : Cup().schedules) round->scheduleId = 12345;
    Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>()).nextButton->Click();
    Run(0.5);
    EXPECT_TRUE(IsActive(ui().GetPanel<CrossStarUI>()));
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(HasSubstr("no row 12345")));
}

TEST_F(CelebrityCupScreens, ClubGiftCanBeClaimedOnlyOncePerFullGauge) {
    const auto& gift = Open<CrossStarGiftUI>();
    gift.grayButtonMid->Click();
    EXPECT_THAT(NewestTip(), HasSubstr("Not full yet"));
    Cup().shaftMaster = 100;
    // Opened again so that the screen reads the full gauge; the first opening saw less than 100.
    Open<CrossStarGiftUI>();
    int eventCount = 0;
    ScopedListeners listeners;
    // The handler refers to the local eventCount, so it must not stay registered after the test.
    listeners.Add(ActionManager::CrossStar::AfterGetShaftGift, [&] { ++eventCount; });
    gift.greenButtonMid->Click();
    // The first press empties the gauge, so the second must neither raise the event nor pay again.
    gift.greenButtonMid->Click();
    Run(0.5);
    EXPECT_EQ(eventCount, 1);
    EXPECT_EQ(Cup().shaftMaster, 0);
    EXPECT_TRUE(ui().IsWindowOpen<ObtainItemsUI>());
}

TEST_F(CelebrityCupScreens, RecordsListTheLatestCupFirst) {
    const int partner = Celebrity().GetPlayerDataList().front().playerId;
    // New cups are added at the end of this list, and the screen shows it from the back. The year
    // 2041 comes first here and therefore last on the screen, which proves that the order follows
    // the position and not the date.
    Cup().recordDatas = {
        {partner, 1, Date(2041, 3, 1)}, {partner, 99, Date(2026, 3, 9)}, {12345, 16, Date(2026, 3, 9)}};
    const auto& records = Open<CrossStarRecordUI>();
    std::vector<std::string> rankTexts;
    for (int i = 0; i < 3; ++i)
        rankTexts.push_back(records.crossStarRecordOSA->FindViewsHolder(i)->Item()->rankText->text);
    // From the back, place 16 reads "First round", 99 has no text and becomes a dash, and 1 is the
    // winner. The top row belongs to 12345, who is in no table, hence the empty name below.
    EXPECT_THAT(rankTexts, testing::ElementsAre("First round", "-", "Winners"));
    EXPECT_EQ(records.crossStarRecordOSA->FindViewsHolder(0)->Item()->nameText->text.Get(), "--");
}

TEST_F(CelebrityCupScreens, ShowThePlayersOwnDate) {
    Clock::SetTimeZone("America/New_York");
    // 01:30 UTC on January 1 is 20:30 on December 31 in New York, five hours behind. A screen that
    // used the UTC date would show the wrong day and the wrong year.
    Clock::SetUtcTicks(DateTime(2027, 1, 1, 1, 30, 0, TimeZoneKind::Utc).ticks);  // there it is still evening
    TimeUtils::Startup();
    Celebrity().ClearMatchCD();
    InvitePartner();
    const auto& bracket = Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>());
    EXPECT_EQ(bracket.battleComTopInfoItem->dateItem->dateText->text.Get(), "2026/12/31");
    // No cards are offered here, since only the date of the round matters.
    EXPECT_EQ(PlayRound({})->PlaceInfoData.time.ToString(), "2026/12/31");
    ui().CloseAll();
    Cup().recordDatas = {{0, 1, TimeUtils::ServerDate()}};
    const auto& records = Open<CrossStarRecordUI>();
    EXPECT_EQ(records.crossStarRecordOSA->FindViewsHolder(0)->Item()->dateText->text.Get(), "2026/12/31");
}

// A missing table row leaves one field on the screen empty; the rest works.
TEST_F(CelebrityCupScreens, MissingTableRowLeavesOneCellEmpty) {
    const int missingId = Celebrity().GetPlayerDataList()[1].playerId;
    // The map's key stays the same and only the id inside changes, so the golfer keeps the second
    // cell but can't be found in the table.
    Cup().players[missingId].playerId = 12345;
    const auto& home = Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>());
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(HasSubstr("celebrityNpcCfg == null , playerId = 12345")));
    const auto cells = home.layout->GetAllInChildren<CrossStarItem>();
    EXPECT_FALSE(IsActive(cells[1]->card));
    // The cell after the faulty one is still filled, so the missing row didn't stop the loop over
    // the golfers.
    EXPECT_TRUE(IsActive(cells[2]->card));
}
}  // namespace
