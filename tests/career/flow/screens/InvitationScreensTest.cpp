// Invitations on the career's home page: what they say, and that the next result page follows each of them.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/flow/screens/GInviteGameUI.h"
#include "career/flow/screens/PresidentCupInviteUI.h"
#include "career/flow/screens/PresidentCupNoEnterInviteUI.h"

namespace {
using enum ConfMatchEnum;

class InvitationScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        ICheckNextPop::Continue() = [this] { tipsAtLeaving_.push_back(Tip()); };
        log.Take();
    }
    static ScreenPropertiesPtr To(ConfMatchEnum matchId, std::vector<int> met) {
        return std::make_shared<VOGInviteGameData>(matchId, met);
    }
    static void Press(Button* button) {
        button->onClick.Raise();
        Run(0.1);
    }
    std::vector<std::string> tipsAtLeaving_;  // the tip on the screen, each time when the next result page was due
};

TEST_F(InvitationScreens, MajorCardOffersEntryOnlyToQualifiedGolfers) {
    const auto& card = Open<GInviteGameUI>(To(The_Masters, {1}));
    EXPECT_EQ(card.title->text.Get(), "THE BELLWICK");
    EXPECT_EQ(card.courseNameText->text.Get(), "Bellwick Abbey");
    EXPECT_TRUE(Shown(card.championLogo));
    EXPECT_FALSE(Shown(card.helpBtn));
    Press(card.registerBtn);
    EXPECT_FALSE(Shown(&card));

    Open<GInviteGameUI>(To(Hero_Challenge, {}));
    EXPECT_FALSE(Shown(card.championLogo));
    EXPECT_FALSE(Shown(card.registerBtn));
    Press(card.helpBtn);
    EXPECT_TRUE(Shown(&card));
    Press(card.cancelBtn);

    const auto& cup = Open<PresidentCupNoEnterInviteUI>(To(P_CUP, {}));
    Press(cup.cancelBtn);
    const std::string in = UIUtil::Local("cs_reg_success"), out = UIUtil::Local("cs_not_meet_require");
    EXPECT_THAT(tipsAtLeaving_, testing::ElementsAre(in, out, out));
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}

TEST_F(InvitationScreens, NationsCupLetterOpensOncePerShowing) {
    const auto read = [&](ConfCountryEnum country) -> const PresidentCupInviteUI& {
        FastLink::RoleMiniData().country = country;
        return Open<PresidentCupInviteUI>(To(P_CUP, {2}));
    };
    const auto& letter = read(ConfCountryEnum::US);
    EXPECT_THAT(letter.contentText->text.Get(),
                testing::AllOf(testing::HasSubstr("20/9"), testing::HasSubstr("United States")));
    for (int showing = 0; showing < 2; ++showing) {
        EXPECT_FALSE(letter.hidePanel->Active());
        EXPECT_FALSE(Shown(letter.acceptBtn));
        Press(letter.openLetterBtn);
        EXPECT_FALSE(letter.openLetterBtn->interactable);
        Run(1.6);
        EXPECT_TRUE(letter.hidePanel->Active());
        EXPECT_FALSE(Shown(letter.acceptBtn));
        Run(1.2);
        Press(letter.acceptBtn);
        EXPECT_FALSE(Shown(&letter));
        read(ConfCountryEnum::GB);
    }
    EXPECT_THAT(letter.contentText->text.Get(), testing::HasSubstr("International team"));
    EXPECT_THAT(tipsAtLeaving_,
                testing::ElementsAre(UIUtil::Local("cs_accept_national_cup"), UIUtil::Local("cs_accept_national_cup")));
}
}  // namespace
