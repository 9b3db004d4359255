// Titles of the majors, on badges and cards.
#include "LobbyScreensTest.h"
#include "career/lobby/screens/GrandSlamBadges.h"
#include "career/lobby/screens/GrandSlamUI.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"

class GrandSlam : public LobbyScreensTest {
protected:
    // The name must be that of a template with a T on its top node. The new node becomes a child
    // of the main canvas, so the scene owns it and TearDown destroys it with the rest.
    template <class T>
    static T& MakeFromTemplate(const char* name) {
        return *Templates::Make(name, Canvas::Main().Content()->GetNode())->Get<T>();
    }
};

TEST_F(GrandSlam, BadgesCountTitles) {
    auto& badge = MakeFromTemplate<GrandSlamItem>("GrandSlamItem");
    badge.confHonorEnum = ConfHonorEnum::CHAMPOIN_US_MASTERS;
    // The honour of this badge is in the list twice and another one once, so the badge counts 2,
    // not 3.
    badge.RefreshData({17, 5, 17});
    EXPECT_EQ(badge.countText->text.Get(), "x2");
    EXPECT_EQ(badge.iconImage->grey.Get(), 0);
    badge.RefreshData({5});
    EXPECT_FALSE(badge.countText->GetNode()->IsActive());
    EXPECT_EQ(badge.iconImage->grey.Get(), 1);
}

TEST_F(GrandSlam, CardsShowPrizeRecordAndRequiredTier) {
    // The condition in AtLevel separates the two leagues used below: Tier_B does not meet it,
    // Tier_A does.
    SetTable<ConfMatch>("Id,Name,AtLevel\n1002,Copper,\n1003,Silver,\n2003,The Cup, >= 1003\n");
    // Match 2003 is on the calendar twice, and the card shows the earlier date. 15 percent of
    // 1,234,567 is 185,185, which the card cuts down to full hundreds: 185,100.
    SetTable<ConfSchedule>(
        "Id,MatchId,Month,Day,Purse,RankErningId,RankPointId\n"
        "1,2001,1,1,5,1,1\n2,2003,4,9,1234567,1,1\n3,2003,5,5,5,1,1\n");
    SetTable<ConfRankErning>("RankErningId,Order,PursePercent\n1,1,15\n");
    SetTable<ConfRankPoint>("RankPointId,Order,WorldPts\n1,1,1200\n");
    auto& seasons = golfer.Role().careerData.matchLogs[ConfMatchEnum::The_Masters];
    // Each season counts as played, even the one with rank 0, but only rank 1 counts as a win:
    // four played, two won.
    for (const auto& [year, rank] : {std::pair(2030, 1), {2031, 40}, {2032, 1}, {2033, 0}}) {
        seasons[year].rank = rank;
    }
    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_B;
    auto& card = MakeFromTemplate<GrandSlamUIItem>("GrandSlamUIItem");
    EXPECT_EQ(card.nameText->text.Get(), "The Cup");
    EXPECT_EQ(card.dateText->text.Get(), "04.09");
    EXPECT_EQ(card.bonusNumText->text.Get(), "185,100");
    EXPECT_EQ(card.pointsNumText->text.Get(), "1,200");
    EXPECT_EQ(card.playCountNumText->text.Get(), "4");
    EXPECT_EQ(card.winCountNumText->text.Get(), "2") << "the last one is not over";
    EXPECT_FALSE(card.openPanel->IsActive());
    EXPECT_TRUE(card.closeTipText->GetNode()->IsActive());

    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_A;
    // A new league alone does not change a card that is already shown. Hiding and showing it makes
    // it check the condition again.
    card.GetNode()->SetActive(false);
    card.GetNode()->SetActive(true);
    EXPECT_TRUE(card.openPanel->IsActive());
    EXPECT_FALSE(card.closeTipText->GetNode()->IsActive());
}
