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

class CelebrityCupScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        RegisterCompetitionScreens();
        RegisterCelebrityCupScreens();
        career_->Account().SetDiamond(1000);
        for (auto& [kind, club] : career_->Account().golfShaft.allShaft) club.starCount2 = 10;
        for (auto& [id, ability] : career_->Role().abilityDic) ability = UserAbility::Create(id, 150);
        Celebrity().InitMatch([] {});
        log.Take();
    }
    CelebrityMatch& Cup() { return career_->Role().matchData.celebrityMatch; }
    static void Wait(int seconds) {
        Clock::SetUtcTicks((TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(seconds)).ticks);
        TimeUtils::Startup();
    }
    void Invite() { Celebrity().SelectTeammate(Celebrity().GetPlayerDataList().front().playerId); }
    // Plays the golfer's next round, in which these cards are offered.
    std::shared_ptr<VOCrossStarHolesGradeData> Round(std::vector<RoguelikeData> offers) {
        const auto round = Celebrity().Next();
        round->battleDatas.front()->players[FastLink::RoleId()].roguelikeDatas = std::move(offers);
        return std::make_shared<VOCrossStarHolesGradeData>(round);
    }
    static int Rows(const CrossStarHolesGradeUI& screen) {
        return static_cast<int>(screen.crossStarHoleGradeOSA->listData().size());
    }
    static int Offer() { return ConfTable<ConfMatchTalentRandom>().GetList().front().Id; }
};

TEST_F(CelebrityCupScreens, HomeInvitesAPartnerAndCountsDown) {
    const auto& home = Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>());
    const auto cells = home.layout->GetAllInChildren<CrossStarItem>();
    EXPECT_EQ(cells.size(), 31u);
    const auto chosen = [&] {
        return std::ranges::count_if(cells, [](const auto* cell) { return cell->selectImage->Active(); });
    };
    EXPECT_TRUE(cells[0]->selectImage->Active());
    cells[4]->crossStarItemButton->Click();
    EXPECT_TRUE(cells[4]->selectImage->Active());
    EXPECT_EQ(chosen(), 1);

    // Two presses send only one invitation.
    home.inviteButton->Click();
    home.inviteButton->Click();
    EXPECT_THAT(log.Take(), Contains(HasSubstr("teammateId = 0")));
    EXPECT_TRUE(Celebrity().IsTeammateSelected());
    Run(0.5);
    const auto& answer = *ui().GetPanel<CrossStarInviteResultUI>();
    EXPECT_TRUE(Shown(&answer));
    const int before = career_->Account().Diamond();
    const bool isYes = Shown(answer.startBtn);
    (isYes ? answer.startBtn : answer.costBtn)->Click();
    (isYes ? answer.startBtn : answer.costBtn)->Click();
    EXPECT_EQ(before - career_->Account().Diamond(), isYes ? 0 : 60);
    EXPECT_FALSE(Shown(&home));
    EXPECT_TRUE(Shown(ui().GetPanel<CrossStarSpiderUI>()));
    ui().CloseAll();

    // Some seconds pass while the screen opens.
    Cup().startDate = Date(TimeUtils::ServerNow()).AddSeconds(((24 + 2) * 60 + 3) * 60 + 5);
    Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>());
    std::vector<std::string> tiles;
    for (const auto& tile : home.tileNumText) tiles.push_back(tile->text);
    EXPECT_THAT(tiles, testing::ElementsAre("1", "02", "03", "04"));
    EXPECT_TRUE(Shown(home.spiderButton));
    Wait(2 * 86400);
    ActionManager::Update::OnSecondUpdate.Raise();
    EXPECT_FALSE(home.timePanel->Active());
    EXPECT_TRUE(Shown(home.nextButton));
}

TEST_F(CelebrityCupScreens, UnqualifiedGolferSeesMissingConditions) {
    for (auto& [kind, club] : career_->Account().golfShaft.allShaft) club.starCount2 = 9;
    Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>()).inviteButton->Click();
    Run(0.5);
    const auto& doorman = *ui().GetPanel<CrossStarConditionUI>();
    EXPECT_TRUE(doorman.condition1->failImage->Active());
    EXPECT_TRUE(doorman.condition2->successImage->Active());
    EXPECT_EQ(doorman.condition1->descText->text.Get(), "Every club at level 10");
    EXPECT_NE(Shown(doorman.okBtn), GameLogic::Game().IsGrowthGiftPackAvailable());
    EXPECT_FALSE(Celebrity().IsTeammateSelected());
}

TEST_F(CelebrityCupScreens, HoleByHoleRevealPausesForPartnerCards) {
    Invite();
    auto data = Round({{Offer(), 2}, {12345, 3}, {Offer(), 4}, {Offer(), 5, 0, 1}});
    EXPECT_THAT(log.Take(), testing::ElementsAre(HasSubstr("an offer has no cards")));
    const auto& reveal = Open<CrossStarHolesGradeUI>(data);
    const auto& mine = data->matchSchedule->battleDatas.front()->players[FastLink::RoleId()];
    Run(1.5);
    EXPECT_EQ(Rows(reveal), 1);
    const auto& cards = *ui().GetPanel<CrossStarRogueSelectUI>();
    ASSERT_TRUE(Shown(&cards));
    const auto press = [&] {  // presses two cards in one frame
        const int before = Cup().shaftMaster;
        cards.crossStarRogueSelectItemList[0]->crossStarRogueSelectItem->Click();
        cards.crossStarRogueSelectItemList[1]->crossStarRogueSelectItem->Click();
        Run(0.52f);
        EXPECT_FALSE(Shown(&cards));
        return Cup().shaftMaster - before;
    };
    EXPECT_EQ(press(), ConfTable<ConfMatchTalentRandom>().Need(Offer()).Talent1Result);
    EXPECT_EQ(mine.roguelikeDatas[0].choose, 1);
    EXPECT_THAT(Tip(), HasSubstr("Club gift +"));

    // The card was already taken elsewhere: the press is refused, and the offer doesn't appear again.
    Run(2);
    EXPECT_EQ(Rows(reveal), 3);
    ASSERT_TRUE(Shown(&cards));
    data->matchSchedule->battleDatas.front()->players[FastLink::RoleId()].roguelikeDatas[2].choose = 2;
    EXPECT_EQ(press(), 0);
    Run(10);
    EXPECT_EQ(Rows(reveal), static_cast<int>(data->HoleDatas.size()));
    EXPECT_TRUE(Shown(reveal.nextBtn));
    const auto* last = reveal.crossStarHoleGradeOSA->HolderOf(Rows(reveal) - 1);
    ASSERT_TRUE(last);
    EXPECT_EQ(last->Item()->moveNode->AnchoredPosition().x, 0);
}

TEST_F(CelebrityCupScreens, BracketPlaysARoundAndPaysThePrizeOnce) {
    Invite();
    const auto& bracket = Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>());
    EXPECT_EQ(bracket.titleText->text.Get(), "The tee is free.");
    bracket.nextButton->Click();
    bracket.nextButton->Click();
    EXPECT_EQ(Celebrity().GetFinishSchedule(), 1);
    EXPECT_TRUE(Shown(ui().GetPanel<CrossStarHolesGradeUI>()));
    ui().CloseAll();

    Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>());
    EXPECT_EQ(bracket.titleText->text.Get(), "Next round in");
    EXPECT_TRUE(Shown(bracket.returnButton));
    ui().CloseAll();

    while (Celebrity().GetFinishSchedule() < 4) Celebrity().Next();
    Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>(true, true));
    const auto& prize = *ui().Frame()->GetNode()->GetAllInChildren<CrossStarObtainItemsUI>().at(0);
    EXPECT_THAT(prize.titleText->text.Get(), HasSubstr("Winners"));
    EXPECT_EQ(Celebrity().GetRecordDataList().size(), 1u);
    EXPECT_EQ(Celebrity().GetCountdownType(), -1);
    prize.closeBtn->Click();
    Run(4);
    EXPECT_TRUE(bracket.crossStarSpiderPlayerItemWinner->plates->Active()) << "the champion is still there";
    bracket.nextButton->Click();
    Run(0.5);
    EXPECT_EQ(ui().GetPanel<CrossStarUI>()->titleText->text.Get(), "Not yet");
    EXPECT_EQ(Celebrity().GetRecordDataList().size(), 1u);
    EXPECT_THAT(log.Take(), IsEmpty());
}

TEST_F(CelebrityCupScreens, ARoundThatCannotBePlayedLeadsHome) {
    Invite();
    for (const auto& round : Cup().schedules) round->scheduleId = 12345;
    Open<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>()).nextButton->Click();
    Run(0.5);
    EXPECT_TRUE(Shown(ui().GetPanel<CrossStarUI>()));
    EXPECT_THAT(log.Take(), testing::ElementsAre(HasSubstr("no row 12345")));
}

TEST_F(CelebrityCupScreens, FullClubGiftCanBeClaimedOnce) {
    const auto& gift = Open<CrossStarGiftUI>();
    gift.grayButtonMid->Click();
    EXPECT_THAT(Tip(), HasSubstr("Not full yet"));
    Cup().shaftMaster = 100;
    Open<CrossStarGiftUI>();
    int told = 0;
    Listening listening;
    listening.Add(ActionManager::CrossStar::AfterGetShaftGift, [&] { ++told; });
    gift.greenButtonMid->Click();
    gift.greenButtonMid->Click();
    Run(0.5);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Cup().shaftMaster, 0);
    EXPECT_TRUE(ui().IsWindowOpen<ObtainItemsUI>());
}

TEST_F(CelebrityCupScreens, RecordsListTheLatestCupFirst) {
    const int partner = Celebrity().GetPlayerDataList().front().playerId;
    Cup().recordDatas = {
        {partner, 1, Date(2041, 3, 1)}, {partner, 99, Date(2026, 3, 9)}, {12345, 16, Date(2026, 3, 9)}};
    const auto& records = Open<CrossStarRecordUI>();
    std::vector<std::string> places;
    for (int i = 0; i < 3; ++i) places.push_back(records.crossStarRecordOSA->HolderOf(i)->Item()->rankText->text);
    EXPECT_THAT(places, testing::ElementsAre("First round", "-", "Winners"));
    EXPECT_EQ(records.crossStarRecordOSA->HolderOf(0)->Item()->nameText->text.Get(), "--");
}

// A missing table row leaves one field on the screen empty; the rest works.
TEST_F(CelebrityCupScreens, MissingTableRowLeavesOneCellEmpty) {
    const int gone = Celebrity().GetPlayerDataList()[1].playerId;
    Cup().players[gone].playerId = 12345;
    const auto& home = Open<CrossStarUI>(std::make_shared<CrossStarUIProperties>());
    EXPECT_THAT(log.Take(), testing::ElementsAre(HasSubstr("celebrityNpcCfg == null , playerId = 12345")));
    const auto cells = home.layout->GetAllInChildren<CrossStarItem>();
    EXPECT_FALSE(Shown(cells[1]->card));
    EXPECT_TRUE(Shown(cells[2]->card));
}
}  // namespace
