// Invitations on the career's home page: what they say, and that the next result page follows each of them.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/flow/screens/GInviteGameUI.h"
#include "career/flow/screens/PresidentCupInviteUI.h"
#include "career/flow/screens/PresidentCupNoEnterInviteUI.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"

namespace {
using enum ConfMatchEnum;

// Opens invitations with chosen conditions and presses their buttons. The callback for the next
// result page notes the newest tip, so one list shows how many pages were requested and what the
// player had been told by then.
class InvitationScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        // The tip is read at the moment of the request, so it has to be shown before the next page
        // is asked for.
        ICheckNextPop::OpenNextScreenCallback() = [this] { tipsAtNextPage_.push_back(NewestTip()); };
        log.TakeLines();
    }
    static ScreenPropertiesPtr MakeInvitation(ConfMatchEnum matchId, std::vector<int> metConditions) {
        return std::make_shared<VOGInviteGameData>(matchId, metConditions);
    }
    // Raises the button's event directly, then runs 0.1 s so that the screen can react.
    static void Press(Button* button) {
        button->onClick.Raise();
        Run(0.1);
    }
    std::vector<std::string> tipsAtNextPage_;  // the tip on the screen, each time when the next result page was due
};

TEST_F(InvitationScreens, MajorCardOffersEntryOnlyToQualifiedGolfers) {
    const auto& card = Open<GInviteGameUI>(MakeInvitation(The_Masters, {1}));
    EXPECT_EQ(card.title->text.Get(), "THE BELLWICK");
    EXPECT_EQ(card.courseNameText->text.Get(), "Bellwick Abbey");
    EXPECT_TRUE(IsActive(card.championLogo));
    EXPECT_FALSE(IsActive(card.helpBtn));
    Press(card.registerBtn);
    EXPECT_FALSE(IsActive(&card));

    // With no condition met, the card offers help in place of registration. The checks go on using
    // `card`, so this has to show the same object again.
    Open<GInviteGameUI>(MakeInvitation(Hero_Challenge, {}));
    EXPECT_FALSE(IsActive(card.championLogo));
    EXPECT_FALSE(IsActive(card.registerBtn));
    // Help leaves the card open and asks for no page, which is why the list below has three tips
    // for four presses.
    Press(card.helpBtn);
    EXPECT_TRUE(IsActive(&card));
    Press(card.cancelBtn);

    const auto& cup = Open<PresidentCupNoEnterInviteUI>(MakeInvitation(P_CUP, {}));
    Press(cup.cancelBtn);
    const std::string entered = UIUtil::Local("cs_reg_success"), refused = UIUtil::Local("cs_not_meet_require");
    EXPECT_THAT(tipsAtNextPage_, testing::ElementsAre(entered, refused, refused));
    EXPECT_THAT(log.TakeLines(), testing::IsEmpty());
}

TEST_F(InvitationScreens, NationsCupLetterIsSealedAgainForTheNextInvitation) {
    const auto openLetter = [&](ConfCountryEnum country) -> const PresidentCupInviteUI& {
        // The letter's text depends on the golfer's country, so it is set before the letter opens.
        FastLink::RoleMiniData().country = country;
        return Open<PresidentCupInviteUI>(MakeInvitation(P_CUP, {2}));
    };
    const auto& letter = openLetter(ConfCountryEnum::US);
    EXPECT_THAT(letter.contentText->text.Get(),
                testing::AllOf(testing::HasSubstr("20/9"), testing::HasSubstr("United States")));
    // Each pass ends by opening a new letter, so the second pass proves that the seal, the panel
    // and the buttons were reset.
    for (int showing = 0; showing < 2; ++showing) {
        EXPECT_FALSE(letter.hidePanel->IsActive());
        EXPECT_FALSE(IsActive(letter.acceptBtn));
        Press(letter.openLetterBtn);
        EXPECT_FALSE(letter.openLetterBtn->interactable);
        // With the 0.1 s from Press, this is 1.7 s after opening: the panel is there, but the
        // accept button isn't yet. It is pressed after another 1.2 s.
        Run(1.6);
        EXPECT_TRUE(letter.hidePanel->IsActive());
        EXPECT_FALSE(IsActive(letter.acceptBtn));
        Run(1.2);
        Press(letter.acceptBtn);
        EXPECT_FALSE(IsActive(&letter));
        openLetter(ConfCountryEnum::GB);
    }
    // The letter opened by the last pass is still showing, for a golfer from GB. It was never
    // accepted, so there are two tips and not three.
    EXPECT_THAT(letter.contentText->text.Get(), testing::HasSubstr("International team"));
    EXPECT_THAT(tipsAtNextPage_,
                testing::ElementsAre(UIUtil::Local("cs_accept_national_cup"), UIUtil::Local("cs_accept_national_cup")));
}
}  // namespace
