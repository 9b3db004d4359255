// The player's row moves through a list to its new place. Each frame of the animation is checked.
#include "career/competitions/screens/RankChangeAnimator.h"

#include <gmock/gmock.h>

#include "LogLines.h"
#include "core/Utility.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/scene/Scene.h"
#include "engine/template/Templates.h"

namespace {
struct Golfer {
    int rank;
    bool tied, mine;
};

class GolferRow final : public MyOSAItemBase<Golfer> {
public:
    Field<IRankChangeRow> rankRow{this, "rankRow"};
    void SetData(int index, Golfer& golfer) override {
        rankRow->Bind(index, {golfer.rank, golfer.tied}, golfer.mine);
        ++bindings;
    }
    static inline int bindings = 0;
};

constexpr RankChangeLogTexts kLogTexts{"start {1} {2} {3}", "no row",       "no row above",  "end",
                                       "end error",         "swap {0} {4}", "swap error {5}"};

class Board final : public MyItemOSABase<GolferRow, Golfer>, public IRankChangeList {
public:
    RankChangeAnimator journey{*this, kLogTexts};
    int arrivals = 0;

    UnfoldingList& Rows() override { return *this; }
    Group* Tabs() override { return nullptr; }
    int PlayerRowIndex() const override {
        const auto mine = std::ranges::find_if(shown_, [](const auto& golfer) { return golfer->mine; });
        return mine == shown_.end() ? -1 : static_cast<int>(mine - shown_.begin());
    }
    IRankChangeRow* RowAt(int index) const override {
        const auto* holder = HolderOf(index);
        return holder ? holder->Item()->rankRow.Get() : nullptr;
    }
    void MoveRow(int from, int to) override { Utility::MoveElement(shown_, from, to); }
    void OnRankChangeEnd() override { ++arrivals; }
};

constexpr const char* kBoard = R"(<Node box="0 0 720 852"><Board padding="0 74 0 74" showTime="0.3" unfoldGap="0.02">
  <Component class="Group" field="animCanvasGroup"/>
  <Node field="rows" height="74"><Component class="GolferRow"/><Component class="IRankChangeRow" field="rankRow"/>
    <Node name="Views"><Node field="flyRoot">
      <Image field="shadowImage"/><Image field="lightImage"/><Image field="darkImage"/><Image field="ownBand"/>
      <Image field="meImage"/><Node field="rankPanel"><Image field="rankIcon"/><Node field="rankNumBg"><Text field="rank"/></Node></Node>
      <Node field="upImagePanel"/>
    </Node></Node>
  </Node>
</Board></Node>)";

class AnySprite final : public SpriteSource {
public:
    SpritePtr Icon(const std::string& path) override { return FromAtlas("", path); }
    SpritePtr FromAtlas(const std::string&, const std::string& name) override {
        auto sprite = std::make_shared<Sprite>();
        sprite->name = name;
        return sprite;
    }
    std::vector<std::string> Names(const std::string&) override { return {}; }
};

struct Journey {
    int golfers, from, to;
};
std::ostream& operator<<(std::ostream& out, const Journey& way) {
    return out << way.from << " to " << way.to << " of " << way.golfers;
}

class RankChangeAnimatorTest : public testing::TestWithParam<Journey> {
protected:
    void SetUp() override {
        Clock::Reset();
        Clock::Simulate();
        CanvasPorts::Set(std::make_shared<AnySprite>());
        RegisterCanvasClasses();
        RegisterTemplateClasses();
        Classes::Add<IRankChangeRow>();
        Classes::Add<GolferRow>();
        Classes::Add<Board>();
        Canvas::SetWindowSize(720, 1280);
    }
    void TearDown() override {
        Templates::Forget();
        Scene::Clear();
        CanvasPorts::Set(std::shared_ptr<SpriteSource>());
    }

    // Makes a list with the new standings, but with the player's row still in its old place.
    static Board* Make(const Journey& way) {
        Node* page = Templates::MakeFromText(kBoard, Canvas::Main().Content()->GetNode());
        auto* board = page->GetInChildren<Board>();
        Board::Datas golfers;
        for (int i = 0; i < way.golfers; ++i) golfers.push_back(std::make_shared<Golfer>(i + 1, false, i == way.to));
        Utility::MoveElement(golfers, way.to, way.from);
        Scene::RunFrame(1 / 60.0);
        board->SetData(golfers);
        Scene::RunFrame(1 / 60.0);
        return board;
    }

    static void ExpectPlayersRowVisible(const Board& board) {
        const IRankChangeRow* mine = board.RowAt(board.PlayerRowIndex());
        ASSERT_TRUE(mine);
        const Box row = mine->flyRoot->WorldBox(), view = RectTransform::Of(board.GetNode())->WorldBox();
        if (row.Top() == row.y) return;  // the row is still flat, before it unfolds
        ASSERT_GE(view.Top(), row.Top() - 4);
        ASSERT_LE(view.y, row.y + 4);
    }

    static void ExpectFinalStandings(const Board& board, int golfers) {
        for (int i = 0; i < golfers; ++i) EXPECT_EQ(board.listData()[i]->rank, i + 1);
        for (const ListRow* seen : board.VisibleRows()) {
            const IRankChangeRow& row = *board.RowAt(seen->index);
            const int place = seen->index + 1;
            EXPECT_EQ(row.rankIcon->GetNode()->ActiveSelf(), place <= 3);
            EXPECT_EQ(place <= 3 ? row.rankIcon->sprite.Get()->name : row.rank->text.Get(), std::to_string(place));
            EXPECT_EQ(row.flyRoot->AnchoredPosition().y, 0);
            EXPECT_EQ(row.flyRoot->Scale(), (Vec3{1, 1, 1}));
            EXPECT_EQ(row.rankPanel->Scale(), (Vec3{1, 1, 1}));
            EXPECT_EQ(RectTransform::Of(seen->root->Find("Views"))->Scale().y, 1);
            EXPECT_EQ(row.darkImage->GetNode()->ActiveSelf(), seen->index % 2 == 0);
            EXPECT_EQ(row.lightImage->GetNode()->ActiveSelf(), seen->index % 2 == 1);
            for (const Node* gone : {row.meImage->GetNode(), row.shadowImage->GetNode(), row.upImagePanel->GetNode()}) {
                EXPECT_FALSE(gone->ActiveSelf());
            }
        }
        EXPECT_TRUE(board.draggable && board.animCanvasGroup->takesTouches && !board.BusyWithAnimation());
    }

    // Returns how many seconds the animation took. Halfway, one frame lasts `longFrame` seconds, unless that is 0.
    static double Run(const Journey& way, double frame, double longFrame = 0) {
        Board* board = Make(way);
        const int places = std::abs(way.from - way.to);
        const double halfWay = 1 + std::clamp(3.0 / places, 0.05, 0.2) * places / 2;
        board->journey.Play(way.from, way.to);
        double seconds = 0;
        while (board->arrivals == 0 && seconds < 20) {
            EXPECT_FALSE(board->journey.IsInputEnabled());
            const bool isLong = longFrame > 0 && seconds >= halfWay;
            const double step = isLong ? std::exchange(longFrame, 0) : frame;
            Scene::RunFrame(step);
            seconds += step;
            ExpectPlayersRowVisible(*board);
            if (HasFatalFailure()) return -1;
        }
        Scene::RunFrame(frame);
        ExpectFinalStandings(*board, way.golfers);
        EXPECT_EQ(board->arrivals, 1);
        board->GetNode()->Parent()->Destroy();
        return seconds;
    }
    LogLines log_;
};

TEST_P(RankChangeAnimatorTest, PlayersRowStaysVisibleAndArrivesOnTime) {
    constexpr double kQuick = 1 / 60.0, kSlow = 1 / 15.0;
    const double seconds = Run(GetParam(), kQuick);
    EXPECT_NEAR(Run(GetParam(), kSlow), seconds, 2 * kSlow);
    Run(GetParam(), kQuick, 1);
    Run(GetParam(), kSlow, 1);
    EXPECT_THAT(log_.Take(), testing::IsEmpty());
}

// When the list is hidden during the animation, it still ends up with the new standings, and the player can use it
// again.
TEST_F(RankChangeAnimatorTest, InterruptedAnimationEndsWithNewStandings) {
    Board* board = Make({100, 61, 10});
    board->journey.Play(61, 10);
    for (int i = 0; i < 150; ++i) Scene::RunFrame(1 / 60.0);
    EXPECT_LT(board->PlayerRowIndex(), 61);
    board->GetNode()->Parent()->Get<RectTransform>()->SetHeight(0);
    for (int i = 0; i < 10; ++i) Scene::RunFrame(1 / 60.0);
    EXPECT_EQ(board->PlayerRowIndex(), 10);
    EXPECT_TRUE(board->journey.IsInputEnabled());
    EXPECT_THAT(log_.Take(), testing::ElementsAre(testing::HasSubstr("swap"), testing::HasSubstr("end")));
}

INSTANTIATE_TEST_SUITE_P(, RankChangeAnimatorTest,
                         testing::Values(Journey{100, 5, 4}, Journey{100, 2, 5}, Journey{100, 35, 5},
                                         Journey{100, 61, 10}, Journey{100, 99, 0}, Journey{100, 0, 99},
                                         Journey{8, 7, 0}));
}  // namespace
