// The trophy room, the card for a new honour, and the rows of the ceremonies.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/flow/screens/HonorGetUI.h"
#include "career/flow/screens/HonorUI.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfPeopleEnums.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
class Honors : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
    }
    // Makes a single row from its template, found by type name, and puts it on the main canvas, so
    // a row can be tested without the ceremony around it.
    template <class Row>
    static Row& MakeRow() {
        return *Templates::Make(std::string(TypeName<Row>()), Canvas::Main().Content()->GetNode())->Get<Row>();
    }
    int nextPageCount_ = 0;
};

TEST_F(Honors, NewHonorsAreShownOneCardAtATime) {
    // 999 is not a known honour. It is logged and skipped, so one click leads from honour 1
    // straight to honour 5.
    const HonorGetUI& screen = Open<HonorGetUI>(std::make_shared<VOHonorGetData>(std::vector{1, 999, 5}));
    EXPECT_EQ(screen.content->text.Get(), "College golfer");
    screen.closeBtn->Click();
    EXPECT_EQ(screen.content->text.Get(), "Winner as a pro");
    EXPECT_THAT(log.TakeLines(), Contains(HasSubstr("confHonor is null,id=999")));
    // The next page has to wait until the last card is closed.
    EXPECT_EQ(nextPageCount_, 0);
    screen.closeBtn->Click();
    EXPECT_FALSE(IsActive(&screen));
    EXPECT_EQ(nextPageCount_, 1);
}

TEST_F(Honors, TrophyRoomListsAllHonorsOfATab) {
    // Maps an honour's id to how often it was won. "Winner as a pro" is missing here, so it must
    // show as x0 and unfinished.
    career_->Role().honorData.dataDic = {{1, 1}, {2, 3}};
    log.TakeLines();
    const HonorUI& room = Open<HonorUI>();
    // Describes an honour as the list shows it, for example "25: x1 won": the number of rows in
    // the tab, then the count and marks of the cell with this name. Only visible rows are
    // searched, so an honour out of view yields just "25:".
    const auto describeHonor = [&](const char* name) {
        std::string description = std::to_string(room.honorRoomOSA->Count()) + ":";
        for (const ListRow* row : room.honorRoomOSA->VisibleRows()) {
            const auto* cell = row->root->Get<HonorItem>();
            if (cell->nameText->text.Get() != name) continue;
            description += " " + cell->countText->text.Get();
            if (cell->countBg->IsActive()) description += " won";
            if (cell->unfinished->IsActive()) description += " unfinished";
        }
        return description;
    };
    EXPECT_EQ(describeHonor("College golfer"), "25: x1 won");
    EXPECT_EQ(describeHonor("Winner as a pro"), "25: x0 unfinished");
    const auto lines = log.TakeLines(LogLevel::Information);
    // Opening the page must load the 25 honours once, not again for each row.
    EXPECT_EQ(std::ranges::count_if(lines, [](auto& line) { return line.ends_with("GetHonorData:25"); }), 1);

    // Switching the toggle replaces the list's content, and the short run gives the rows time to
    // update.
    room.toggles[1]->on = true;
    Run(0.1f);
    EXPECT_EQ(describeHonor("Area champions"), "3: x3 won");
    ui().HidePanel<HonorUI>();
    // The hidden page is kept and shown again as the same object, so it has to return to the first
    // tab by itself.
    EXPECT_EQ(&Open<HonorUI>(), &room);
    EXPECT_EQ(describeHonor("College golfer"), "25: x1 won") << "the page always opens with the golfer's own honours";
}

TEST_F(Honors, HallOfFameRowShowsGolfersOfAYear) {
    auto& row = MakeRow<HOFItem>();
    // Two golfers for a row that has at least three entries: the first flag selects the colour of
    // name and year, and the entry left over must be hidden.
    HOFItemData year{{{false, 2031, "Ida Holm", ConfCountryEnum::SE}, {true, 2031, "Ann", ConfCountryEnum::US}}};
    row.SetData(0, year);
    EXPECT_EQ(row.nameTexts[1]->text.Get(), "Ann");
    EXPECT_EQ(row.nameTexts[0]->color, row.otherColor.Get());
    EXPECT_EQ(row.yearTexts[1]->color, row.mineColor.Get());
    EXPECT_FALSE(row.entries[2]->IsActive());
}

TEST_F(Honors, PlayersGolferHasADifferentNameColor) {
    // The three row types share the members playerName and mineColor, so one generic lambda can
    // describe them.
    const auto describeRow = [](auto& row) {
        return row.playerName->text.Get() + (row.playerName->color == row.mineColor.Get() ? ", mine" : "");
    };
    auto& candidate = MakeRow<TorvaneMvpPlayerItem>();
    auto& professional = MakeRow<ProSeasonMvpPlayerItem>();
    auto& drafted = MakeRow<DraftItem>();
    // Both golfers are in the same team, so the colour can differ only because of the golfer. The
    // player comes first, so the reused rows also have to drop the player's colour for the second
    // one.
    const PlayerData golfers[] = {MakePlayer(FastLink::RoleId(), 300046, 0), MakePlayer(100001, 300046, 0)};
    for (const PlayerData& golfer : golfers) {
        const std::string expected = Name(golfer) + (IsPlayer(golfer) ? ", mine" : "");
        candidate.SetData(golfer);
        professional.SetData(golfer);
        DraftItemData entrant(golfer.playerId, Name(golfer), golfer.teamId, "");
        drafted.SetData(0, entrant);
        EXPECT_EQ(describeRow(candidate), expected);
        EXPECT_EQ(describeRow(professional), expected);
        EXPECT_EQ(describeRow(drafted), expected);
        EXPECT_THAT(candidate.teamIcon->sprite.Get()->name, HasSubstr("300046"));
    }
}

TEST_F(Honors, HallOfFameGolferFliesAcrossTheScreen) {
    auto& row = MakeRow<HofFlyPlayerItem>();
    // SetData gets nothing but an id, so the row has to find name and college itself, also for the
    // player's own golfer.
    const auto describeRow = [&](int id) {
        row.SetData(id);
        return row.playerName->text.Get() + ", " + row.collegeName->text.Get() +
               (row.playerName->color == row.mineColor.Get() ? ", mine" : "");
    };
    EXPECT_EQ(describeRow(170001), "Warren Rockwell, Cape Verbena State");
    EXPECT_EQ(describeRow(FastLink::RoleId()), "Ann, Marigold Beach College, mine");

    int endCount = 0;
    // The row is hidden until DoFly starts.
    row.ClearAnim();
    EXPECT_FALSE(IsActive(&row));
    row.DoFly([&] { ++endCount; });
    // After 1.42 s the row is within 2 units of the centre and the callback has not run. A second
    // later it rests at -720, and the callback has run exactly once.
    Run(1.42f);
    EXPECT_NEAR(row.flyRect->AnchoredPosition().x, 0, 2);
    EXPECT_EQ(endCount, 0);
    Run(1);
    EXPECT_EQ(row.flyRect->AnchoredPosition().x, -720);
    EXPECT_EQ(endCount, 1);
}

TEST_F(Honors, EliminatedGolfersAreDarkened) {
    // Losing before the shown round gives a dark cell at once (0 in round 1), losing in it darkens
    // the cell within a second (1 in round 1), and losing later leaves it clear (2 in round 1).
    // Round -1 comes before any loss. Winners have loseRound -1, which is less than round 2, so
    // isWin has to be considered first.
    struct {
        bool isWin;
        int loseRound, roundIndex;
        const char* expected;  // how the cell looks immediately, and after a second
    } const cases[] = {{true, -1, -1, "clear clear"}, {true, -1, 2, "clear clear"}, {false, 0, -1, "clear clear"},
                       {false, 2, 1, "clear clear"},  {false, 1, 1, "clear dark"},  {false, 0, 1, "dark dark"}};
    auto& cell = MakeRow<DraftScreenItem>();
    for (const auto& [isWin, loseRound, roundIndex, expected] : cases) {
        DraftScreenItemData golfer{{2, "Ida Holm", 300046, ""}, isWin, loseRound};
        // Set before SetData, which compares it with the golfer's loseRound.
        cell.roundIndex = roundIndex;
        cell.SetData(0, golfer);
        // Any alpha above 0 counts as dark, so the first reading has to be taken before a frame
        // runs: a cell that is about to fade is still clear then.
        const auto brightness = [&] { return cell.darkImage->color->a == 0 ? "clear" : "dark"; };
        const std::string initialBrightness = brightness();
        // Slightly more than a second, to let the darkening take effect.
        Run(1.1f);
        EXPECT_EQ(initialBrightness + " " + brightness(), expected) << loseRound << " in round " << roundIndex;
    }
}
}  // namespace
