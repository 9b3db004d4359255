// The trophy room, the card for a new honour, and the rows of the ceremonies.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/flow/screens/HonorGetUI.h"
#include "career/flow/screens/HonorUI.h"
#include "career/sim/Entrants.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
class Honors : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        ICheckNextPop::Continue() = [this] { ++left_; };
    }
    template <class Row>
    static Row& Make() {
        return *Templates::Make(std::string(TypeName<Row>()), Canvas::Main().Content()->GetNode())->Get<Row>();
    }
    int left_ = 0;
};

TEST_F(Honors, NewHonorsAreShownOneCardAtATime) {
    const HonorGetUI& screen = Open<HonorGetUI>(std::make_shared<VOHonorGetData>(std::vector{1, 999, 5}));
    EXPECT_EQ(screen.content->text.Get(), "College golfer");
    screen.closeBtn->Click();
    EXPECT_EQ(screen.content->text.Get(), "Tour winner");
    EXPECT_THAT(log.Take(), Contains(HasSubstr("confHonor is null,id=999")));
    EXPECT_EQ(left_, 0);
    screen.closeBtn->Click();
    EXPECT_FALSE(Shown(&screen));
    EXPECT_EQ(left_, 1);
}

TEST_F(Honors, TrophyRoomListsAllHonorsOfATab) {
    career_->Role().honorData.dataDic = {{1, 1}, {2, 3}};
    log.Take();
    const HonorUI& room = Open<HonorUI>();
    const auto cells = [&](const char* name) {
        std::string found = std::to_string(room.honorRoomOSA->Count()) + ":";
        for (const ListRow* row : room.honorRoomOSA->VisibleRows()) {
            const auto* cell = row->root->Get<HonorItem>();
            if (cell->nameText->text.Get() != name) continue;
            found += " " + cell->countText->text.Get();
            if (cell->countBg->Active()) found += " won";
            if (cell->unfinished->Active()) found += " unfinished";
        }
        return found;
    };
    EXPECT_EQ(cells("College golfer"), "25: x1 won");
    EXPECT_EQ(cells("Tour winner"), "25: x0 unfinished");
    const auto lines = log.Take(LogLevel::Information);
    EXPECT_EQ(std::ranges::count_if(lines, [](auto& line) { return line.ends_with("GetHonorData:25"); }), 1);

    room.toggles[1]->on = true;
    Run(0.1f);
    EXPECT_EQ(cells("Area champions"), "3: x3 won");
    ui().HidePanel<HonorUI>();
    EXPECT_EQ(&Open<HonorUI>(), &room);
    EXPECT_EQ(cells("College golfer"), "25: x1 won") << "the page always opens with the golfer's own honours";
}

TEST_F(Honors, HallOfFameRowShowsGolfersOfAYear) {
    auto& row = Make<HOFItem>();
    HOFItemData year{{{false, 2031, "Ida Holm", ConfCountryEnum::SE}, {true, 2031, "Ann", ConfCountryEnum::US}}};
    row.SetData(0, year);
    EXPECT_EQ(row.nameTexts[1]->text.Get(), "Ann");
    EXPECT_EQ(row.nameTexts[0]->color, row.otherColor.Get());
    EXPECT_EQ(row.yearTexts[1]->color, row.mineColor.Get());
    EXPECT_FALSE(row.entries[2]->Active());
}

TEST_F(Honors, PlayersGolferHasADifferentNameColor) {
    const auto shown = [](auto& row) {
        return row.playerName->text.Get() + (row.playerName->color == row.mineColor.Get() ? ", mine" : "");
    };
    auto& candidate = Make<TorvaneMvpPlayerItem>();
    auto& professional = Make<ProSeasonMvpPlayerItem>();
    auto& drafted = Make<DraftItem>();
    const PlayerData golfers[] = {MakePlayer(FastLink::RoleId(), 300046, 0), MakePlayer(100001, 300046, 0)};
    for (const PlayerData& golfer : golfers) {
        const std::string expected = Name(golfer) + (IsPlayer(golfer) ? ", mine" : "");
        candidate.SetData(golfer);
        professional.SetData(golfer);
        DraftItemData entrant(golfer.playerId, Name(golfer), golfer.teamId, "");
        drafted.SetData(0, entrant);
        EXPECT_EQ(shown(candidate), expected);
        EXPECT_EQ(shown(professional), expected);
        EXPECT_EQ(shown(drafted), expected);
        EXPECT_THAT(candidate.teamIcon->sprite.Get()->name, HasSubstr("300046"));
    }
}

TEST_F(Honors, HallOfFameGolferFliesAcrossTheScreen) {
    auto& row = Make<HofFlyPlayerItem>();
    const auto shown = [&](int id) {
        row.SetData(id);
        return row.playerName->text.Get() + ", " + row.collegeName->text.Get() +
               (row.playerName->color == row.mineColor.Get() ? ", mine" : "");
    };
    EXPECT_EQ(shown(170001), "Warren Rockwell, Cape Verbena State");
    EXPECT_EQ(shown(FastLink::RoleId()), "Ann, Marigold Beach College, mine");

    int ended = 0;
    row.ClearAnim();
    EXPECT_FALSE(Shown(&row));
    row.DoFly([&] { ++ended; });
    Run(1.42f);
    EXPECT_NEAR(row.flyRect->AnchoredPosition().x, 0, 2);
    EXPECT_EQ(ended, 0);
    Run(1);
    EXPECT_EQ(row.flyRect->AnchoredPosition().x, -720);
    EXPECT_EQ(ended, 1);
}

TEST_F(Honors, EliminatedGolfersAreDarkened) {
    struct {
        bool isWin;
        int loseRound, roundIndex;
        const char* look;  // how the cell looks immediately, and after a second
    } const cases[] = {{true, -1, -1, "clear clear"}, {true, -1, 2, "clear clear"}, {false, 0, -1, "clear clear"},
                       {false, 2, 1, "clear clear"},  {false, 1, 1, "clear dark"},  {false, 0, 1, "dark dark"}};
    auto& cell = Make<DraftScreenItem>();
    for (const auto& [isWin, loseRound, roundIndex, look] : cases) {
        DraftScreenItemData golfer{{2, "Ida Holm", 300046, ""}, isWin, loseRound};
        cell.roundIndex = roundIndex;
        cell.SetData(0, golfer);
        const auto seen = [&] { return cell.darkImage->color->a == 0 ? "clear" : "dark"; };
        const std::string before = seen();
        Run(1.1f);
        EXPECT_EQ(before + " " + seen(), look) << loseRound << " in round " << roundIndex;
    }
}
}  // namespace
