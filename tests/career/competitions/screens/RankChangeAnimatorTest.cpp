// The player's row moves through a list to its new place. Each frame of the animation is checked.
#include "career/competitions/screens/RankChangeAnimator.h"

#include <gmock/gmock.h>

#include "LogCapture.h"
#include "core/Utility.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/scene/Scene.h"
#include "engine/template/Templates.h"

namespace {
// Data of one row: just what the animated part of a row needs.
struct Golfer {
    int rank;
    bool tied, isMine;
};

// Joins the list's row type to the row that the animator moves. The template puts both components
// on the same node, and SetData hands the golfer on to rankRow.
class GolferRow final : public MyOSAItemBase<Golfer> {
public:
    Field<IRankChangeRow> rankRow{this, "rankRow"};
    void SetData(int index, Golfer& golfer) override {
        rankRow->Bind(index, {golfer.rank, golfer.tied}, golfer.isMine);
        ++bindings;
    }
    static inline int bindings = 0;
};

// The test of the interrupted animation searches the log for "swap" and "end", so these words have
// to stay in the texts.
constexpr RankChangeLogTexts kLogTexts{"start {1} {2} {3}", "no row",       "no row above",  "end",
                                       "end error",         "swap {0} {4}", "swap error {5}"};

// A minimal list for the animator to work on. The board owns the animator and passes itself in as
// the IRankChangeList, so the animator finds rows, reorders them and reports its end through the
// overrides below. A test waits for `arrivals` to rise.
class Board final : public MyItemOSABase<GolferRow, Golfer>, public IRankChangeList {
public:
    RankChangeAnimator animator{*this, kLogTexts};
    int arrivals = 0;

    UnfoldingList& Rows() override { return *this; }
    Group* Tabs() override { return nullptr; }
    // Searches the data in its current order, so the result follows the player's golfer while
    // MoveRow shifts it. It is -1 if no golfer is the player's.
    int PlayerRowIndex() const override {
        const auto found = std::ranges::find_if(shown_, [](const auto& golfer) { return golfer->isMine; });
        return found == shown_.end() ? -1 : static_cast<int>(found - shown_.begin());
    }
    // Null when the list has no views holder for this index, as for a row that is scrolled far out
    // of sight.
    IRankChangeRow* RowAt(int index) const override {
        const auto* holder = FindViewsHolder(index);
        return holder ? holder->Item()->rankRow.Get() : nullptr;
    }
    // Changes the order of the data and nothing else; the row views are not touched here.
    void MoveRow(int from, int to) override { Utility::MoveElement(shown_, from, to); }
    void OnRankChangeEnd() override { ++arrivals; }
};

// The field names must match the members of Board, GolferRow and IRankChangeRow. At 74 units a
// row, a height of 852 has room for 11.5 rows at most, so a list of 100 golfers must scroll while
// one of 8 fits.
constexpr const char* kBoardTemplate =
    R"(<Node box="0 0 720 852"><Board padding="0 74 0 74" showTime="0.3" unfoldGap="0.02">
  <Component class="Group" field="animCanvasGroup"/>
  <Node field="rows" height="74"><Component class="GolferRow"/><Component class="IRankChangeRow" field="rankRow"/>
    <Node name="Views"><Node field="flyRoot">
      <Image field="shadowImage"/><Image field="lightImage"/><Image field="darkImage"/><Image field="ownBand"/>
      <Image field="meImage"/><Node field="rankPanel"><Image field="rankIcon"/><Node field="rankNumBg"><Text field="rank"/></Node></Node>
      <Node field="upImagePanel"/>
    </Node></Node>
  </Node>
</Board></Node>)";

// Gives a sprite for whatever name is asked and keeps that name in it. This lets
// ExpectFinalStandings tell from the name which rank icon a row shows.
class AnySprite final : public SpriteSource {
public:
    SpritePtr FindIcon(const std::string& path) override { return FindInAtlas("", path); }
    SpritePtr FindInAtlas(const std::string&, const std::string& name) override {
        auto sprite = std::make_shared<Sprite>();
        sprite->name = name;
        return sprite;
    }
    std::vector<std::string> SpriteNames(const std::string&) override { return {}; }
};

// Both places are indexes from 0, so 99 to 0 of 100 brings the last row to the top.
struct RowMove {
    int golferCount, from, to;
};
// GoogleTest prints the parameter of a failed test with this, for example "61 to 10 of 100". It
// has to be in the namespace of RowMove to be found.
std::ostream& operator<<(std::ostream& out, const RowMove& move) {
    return out << move.from << " to " << move.to << " of " << move.golferCount;
}

// Fixture for both kinds of test here. The parameterized one runs PlayMove, which makes a board,
// plays the move frame by frame and checks the result. The TEST_F one has no parameter, so it must
// not call GetParam.
class RankChangeAnimatorTest : public testing::TestWithParam<RowMove> {
protected:
    // The classes must be registered before MakeBoard is called, because kBoardTemplate names
    // them.
    void SetUp() override {
        Clock::Reset();
        Clock::Simulate();
        CanvasBackend::Set(std::make_shared<AnySprite>());
        RegisterCanvasClasses();
        RegisterTemplateClasses();
        Classes::Add<IRankChangeRow>();
        Classes::Add<GolferRow>();
        Classes::Add<Board>();
        Canvas::SetWindowSize(720, 1280);
    }
    // Templates, scene and sprite source are shared by the whole program, so they are reset to
    // keep AnySprite and old boards out of later tests.
    void TearDown() override {
        Templates::Forget();
        Scene::Clear();
        CanvasBackend::Set(std::shared_ptr<SpriteSource>());
    }

    // Makes a list with the new standings, but with the player's row still in its old place.
    static Board* MakeBoard(const RowMove& move) {
        Node* parent = Templates::MakeFromText(kBoardTemplate, Canvas::Main().Content()->GetNode());
        auto* board = parent->GetInChildren<Board>();
        Board::Datas golfers;
        for (int i = 0; i < move.golferCount; ++i)
            golfers.push_back(std::make_shared<Golfer>(i + 1, false, i == move.to));
        // The golfers were made in their new order, with the player's at index `to`, and now that
        // one goes back to `from`. For {100, 61, 10} the golfer with rank 11 stands at index 61
        // and already carries the new rank.
        Utility::MoveElement(golfers, move.to, move.from);
        Scene::RunFrame(1 / 60.0);
        board->SetData(golfers);
        Scene::RunFrame(1 / 60.0);
        return board;
    }

    static void ExpectPlayersRowVisible(const Board& board) {
        const IRankChangeRow* myRow = board.RowAt(board.PlayerRowIndex());
        // A failed ASSERT leaves just this function, so PlayMove asks HasFatalFailure afterwards.
        ASSERT_TRUE(myRow);
        const Box row = myRow->flyRoot->WorldBox(), view = RectTransform::Of(board.GetNode())->WorldBox();
        if (row.Top() == row.y) return;  // the row is still flat, before it unfolds
        // The row may stick out by up to 4 units at the top or bottom.
        ASSERT_GE(view.Top(), row.Top() - 4);
        ASSERT_LE(view.y, row.y + 4);
    }

    static void ExpectFinalStandings(const Board& board, int golferCount) {
        for (int i = 0; i < golferCount; ++i) EXPECT_EQ(board.listData()[i]->rank, i + 1);
        // The data was checked for all golfers; the look can be checked just for rows that have
        // views.
        for (const ListRow* visibleRow : board.VisibleRows()) {
            const IRankChangeRow& row = *board.RowAt(visibleRow->index);
            const int rank = visibleRow->index + 1;
            // Ranks 1 to 3 show an icon, and from 4 on the rank is a text.
            EXPECT_EQ(row.rankIcon->GetNode()->IsActiveSelf(), rank <= 3);
            EXPECT_EQ(rank <= 3 ? row.rankIcon->sprite.Get()->name : row.rank->text.Get(), std::to_string(rank));
            // Offsets and scales must be back at their resting values, or a row would keep a trace
            // of the animation.
            EXPECT_EQ(row.flyRoot->AnchoredPosition().y, 0);
            EXPECT_EQ(row.flyRoot->Scale(), (Vec3{1, 1, 1}));
            EXPECT_EQ(row.rankPanel->Scale(), (Vec3{1, 1, 1}));
            EXPECT_EQ(RectTransform::Of(visibleRow->root->Find("Views"))->Scale().y, 1);
            // Stripes go by the index and not by the golfer, so they must alternate again after
            // rows have changed places.
            EXPECT_EQ(row.darkImage->GetNode()->IsActiveSelf(), visibleRow->index % 2 == 0);
            EXPECT_EQ(row.lightImage->GetNode()->IsActiveSelf(), visibleRow->index % 2 == 1);
            for (const Node* hiddenNode :
                 {row.meImage->GetNode(), row.shadowImage->GetNode(), row.upImagePanel->GetNode()}) {
                EXPECT_FALSE(hiddenNode->IsActiveSelf());
            }
        }
        EXPECT_TRUE(board.draggable && board.animCanvasGroup->takesTouches && !board.BusyWithAnimation());
    }

    // Returns how many seconds the animation took. Halfway, one frame lasts `longFrameSeconds` seconds, unless that is
    // 0.
    static double PlayMove(const RowMove& move, double frameSeconds, double longFrameSeconds = 0) {
        Board* board = MakeBoard(move);
        const int swapCount = std::abs(move.from - move.to);
        // Estimated as one second before the swaps plus half of them, at 0.05 to 0.2 seconds a
        // swap. From 61 to 10 there are 51 swaps of 3 / 51 = 0.059 seconds, so half way is 1 + 1.5
        // = 2.5 seconds.
        const double halfWay = 1 + std::clamp(3.0 / swapCount, 0.05, 0.2) * swapCount / 2;
        board->animator.Play(move.from, move.to);
        double seconds = 0;
        // The limit of 20 seconds ends the loop if the row never arrives; the check of `arrivals`
        // below then fails.
        while (board->arrivals == 0 && seconds < 20) {
            EXPECT_FALSE(board->animator.IsInputEnabled());
            const bool isLong = longFrameSeconds > 0 && seconds >= halfWay;
            // The exchange sets longFrameSeconds to 0, so the long frame comes once.
            const double stepSeconds = isLong ? std::exchange(longFrameSeconds, 0) : frameSeconds;
            Scene::RunFrame(stepSeconds);
            seconds += stepSeconds;
            ExpectPlayersRowVisible(*board);
            if (HasFatalFailure()) return -1;
        }
        // One more frame runs before the checks, so a second report of the end in that frame would
        // be noticed too.
        Scene::RunFrame(frameSeconds);
        ExpectFinalStandings(*board, move.golferCount);
        EXPECT_EQ(board->arrivals, 1);
        // Removes the template's outer node, so the next PlayMove in the same test starts without
        // this board.
        board->GetNode()->Parent()->Destroy();
        return seconds;
    }
    LogCapture log_;
};

TEST_P(RankChangeAnimatorTest, PlayersRowStaysVisibleAndArrivesOnTime) {
    constexpr double kShortFrameSeconds = 1 / 60.0, kLongFrameSeconds = 1 / 15.0;
    const double seconds = PlayMove(GetParam(), kShortFrameSeconds);
    // The time must not depend on the frame rate: at 15 frames a second it may differ by two
    // frames, about 0.13 seconds.
    EXPECT_NEAR(PlayMove(GetParam(), kLongFrameSeconds), seconds, 2 * kLongFrameSeconds);
    PlayMove(GetParam(), kShortFrameSeconds, 1);
    PlayMove(GetParam(), kLongFrameSeconds, 1);
    // An undisturbed animation must log nothing, even with a frame of a whole second in it.
    EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());
}

// When the list is hidden during the animation, it still ends up with the new standings, and the player can use it
// again.
TEST_F(RankChangeAnimatorTest, InterruptedAnimationEndsWithNewStandings) {
    for (const int shownFrames : {5, 150}) {  // while the rows unfold, and while the player's row moves
        Board* board = MakeBoard({100, 61, 10});
        board->animator.Play(61, 10);
        for (int i = 0; i < shownFrames; ++i) Scene::RunFrame(1 / 60.0);
        // At 60 frames a second, 5 frames are 0.08 seconds and the row has not moved yet; 150
        // frames are 2.5 seconds and it is on its way.
        EXPECT_EQ(board->PlayerRowIndex() < 61, shownFrames == 150);
        // Without height the list has no room to show a row, which interrupts the animation.
        board->GetNode()->Parent()->Get<RectTransform>()->SetHeight(0);
        for (int i = 0; i < 100; ++i) Scene::RunFrame(1 / 60.0);
        EXPECT_EQ(board->PlayerRowIndex(), 10);
        EXPECT_TRUE(board->animator.IsInputEnabled());
        EXPECT_THAT(log_.TakeLines(), testing::ElementsAre(testing::HasSubstr("swap"), testing::HasSubstr("end")));
    }
}

// Moves of 1, 3 and 7 places reach the upper limit of 0.2 seconds a swap in PlayMove's estimate,
// and 99 places reach the lower one of 0.05. Two of the moves go down the list, and the last list
// is short enough to fit without scrolling.
INSTANTIATE_TEST_SUITE_P(, RankChangeAnimatorTest,
                         testing::Values(RowMove{100, 5, 4}, RowMove{100, 2, 5}, RowMove{100, 35, 5},
                                         RowMove{100, 61, 10}, RowMove{100, 99, 0}, RowMove{100, 0, 99},
                                         RowMove{8, 7, 0}));
}  // namespace
