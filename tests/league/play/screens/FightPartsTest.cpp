// The parts of the shot screen that show a stroke, with their real templates and a real hole.
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "../../../ui/common/screens/ScreensFixture.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Group.h"
#include "league/LG.h"
#include "league/ball/ShotTimes.h"
#include "league/play/screens/BigMap.h"
#include "league/play/screens/PlayScreens.h"
#include "league/play/screens/ShotShow.h"
#include "league/play/screens/ShotTalk.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;
using Ground = ConfPvpGroundTypeEnum;

// Records which sounds were played, and when.
class SoundRecorder final : public Sounds::Output {
public:
    // Pairs of clip name and clock time, in the order in which the sounds started. They pile up
    // until a test clears them.
    std::vector<std::pair<std::string, double>> sounds;
    int Start(const SoundClip& clip, bool, float, float) override {
        sounds.emplace_back(clip.name, Clock::Time());
        // Every sound gets the same handle, which is enough because SetVolume and Stop ignore it.
        return 1;
    }
    void SetVolume(int, float) override {}
    void Stop(int) override {}
};

// Builds one part at a time instead of opening the whole screen. Each part points to the same
// `state`, so a test can change `state` or the match data between calls and the part works with
// the new values.
class FightParts : public ScreensTest {
protected:
    void SetUp() override {
        // This runs before the base set-up, so the folder with the test sounds is already among
        // the resource roots when later steps look for files.
        MakeSounds();
        ScreensTest::SetUp();
        Sounds::SetOutput(soundRecorder);
        AudioManager::Instance().SetSoundSet(true);
        AutoLoadConf::LoadAll();
        RegisterLGPlayScreens();
        auto game = std::make_shared<proto::Match1V1GameInfoData>();
        game->set_courseid(2004);
        game->mutable_role1()->set_uid(1);
        // The name holds a tag on purpose: the test of the counters checks that the text showing
        // it doesn't interpret tags.
        game->mutable_role1()->set_name("<b>Ann");
        game->mutable_role2()->set_uid(2);
        game->mutable_role2()->set_name("Ben");
        proto::UpdateData me;
        *me.mutable_role() = game->role1();
        me.mutable_role()->set_guidebattle(1);
        // The local player gets a copy of role1, so "my" side of the match is uid 1 and the enemy
        // is uid 2.
        LG::Data().DoRefreshUpdateData(me);
        LG::Match().match1V1GameInfoData = game;
        // Hole and map are looked up from the match, so the game must be stored in LG::Match()
        // first.
        state.hole = GetCurrentHole(LG::Match());
        state.mapInfo = GetCurrentMap(LG::Match());
        // AddStrike dereferences the map without a check. A fatal failure here makes the test
        // framework skip the test body.
        ASSERT_TRUE(state.mapInfo);
    }
    void TearDown() override {
        // LG::Match(), the sound output and the resource roots are global, so whatever SetUp
        // changed there has to be undone or the next test would start with it.
        LG::Match().ClearAllCachedData();
        Sounds::SetOutput(nullptr);
        ScreensTest::TearDown();
        Resources::SetRoots(roots);
    }
    // Creates short silent sounds, because sanitizer builds have none.
    void MakeSounds() {
        std::filesystem::create_directories(folder / "Audio/Sound");
        for (const char* name : {"pvp_shoot_wood1", "pvp_shoot_iron", "pvp_shoot_sand", "pvp_shoot_putter",
                                 "pvp_land_fairway", "pvp_land_green", "pvp_birdie_try"}) {
            // The length is passed explicitly because the data contains zero bytes; without it the
            // view would end at the first one. Binary mode keeps the bytes unchanged on every
            // platform.
            std::ofstream(folder / "Audio/Sound/" + name + ".wav", std::ios::binary) << std::string_view(
                "RIFF\x2c\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0"
                "data\x08\0\0\0\0\0\0\0\0\0\0\0",
                52);
        }
        // Works on a copy, so that `roots` still holds the original list for TearDown.
        auto rootsWithSounds = roots;
        rootsWithSounds.insert(rootsWithSounds.begin(), folder / "");
        Resources::SetRoots(rootsWithSounds);
    }
    template <class T>
    T* MakePart() {
        // The template is found by the name of the type, so a part can be made this way only if
        // its template is called like its class. GetOrThrow stops the test if the template lacks
        // that component.
        T* const part =
            Templates::Make(std::string(TypeName<T>()), Canvas::Main().Content()->GetNode())->GetOrThrow<T>();
        // A part keeps a pointer to the fixture's state, not a copy. Set it before calling
        // anything else on the part.
        part->fight = &state;
        return part;
    }
    ShotShow* MakeShotShow() {
        auto* const shotShow = MakePart<ShotShow>();
        // The flying ball is not looked up in the template but gets a node of its own. Tests that
        // only land a ball use MakePart directly and do without it.
        shotShow->landBall = Node::Create("LandBall", Canvas::Main().Content()->GetNode())->Add<LandBall>();
        return shotShow;
    }
    // Adds a stroke that ended on this ground. `fractionToHole`: how far it got from the tee to the hole, 0 to 1.
    proto::StrikeData& AddStrike(Ground ground, double fractionToHole,
                                 proto::ReportData* report = LG::Match().MyReportData()) {
        const MapInfo& map = *state.mapInfo;
        // Goes along the straight line from tee to hole: with the tee at y = 0 and the hole at y =
        // 400, a fraction of 0.5 gives y = 200. Nothing limits the fraction, so 1.05 is a point
        // just behind the hole.
        const Lie lie = LieAt(map,
                              Vector2Double{map.teePos.x + (map.holePos.x - map.teePos.x) * fractionToHole,
                                            map.teePos.y + (map.holePos.y - map.teePos.y) * fractionToHole},
                              ground);
        // The stroke is stored in the report itself, so changes made through the returned
        // reference are seen by the parts. The reference is valid until the strokes are cleared.
        proto::StrikeData& strike = *report->add_strikes();
        strike.set_x(lie.x);
        strike.set_y(lie.y);
        strike.set_m(static_cast<int>(ground));
        // Must not be 0, because a stroke with v = 0 counts as never made and gets no mark on the
        // map.
        strike.set_v(50'000);
        return strike;
    }
    FightState state;
    // Shared with the sound system, which receives it in SetUp and lets go of it in TearDown.
    std::shared_ptr<SoundRecorder> soundRecorder = std::make_shared<SoundRecorder>();
    // Initialised when the fixture is constructed, thus before MakeSounds changes the roots.
    const std::vector<std::string> roots = Resources::Roots();
};

// Grounds from which strokes start in these tests. Together with the end grounds and both values
// of `tooFast` they give 5 * 7 * 2 = 70 landings.
constexpr Ground kStartGrounds[] = {Ground::TEE_BOX, Ground::LONG_GRASS, Ground::FAIRWAY, Ground::GREEN, Ground::SAND};
constexpr Ground kEndGrounds[] = {Ground::OUT_OF_BOUNDS, Ground::LONG_GRASS, Ground::FAIRWAY, Ground::GREEN,
                                  Ground::SAND,          Ground::WATER,      Ground::HOLE};

float ClipSeconds(const char* clip) { return ClipPlayer::Length(std::string("ShotStrip/") + clip); }

TEST_F(FightParts, ClipsEndWithinTheirReservedTime) {
    for (const Ground start : kStartGrounds) {
        const ShotTimes::SwingAnimation swing = ShotTimes::SwingAnimationFrom(start);
        // The clip must still be running when its sound is due, and must be over when the reserved
        // time is, or the next step would cut it off.
        EXPECT_GT(ClipSeconds(swing.clip), swing.soundAt) << swing.clip;
        EXPECT_LE(ClipSeconds(swing.clip), static_cast<float>(swing.seconds)) << swing.clip;
        for (const Ground end : kEndGrounds) {
            for (const bool tooFast : {false, true}) {
                const ShotTimes::LandingAnimation landing = ShotTimes::LandingAnimationOn(start, end, tooFast);
                EXPECT_GT(ClipSeconds(landing.clip), landing.soundAt) << landing.clip;
                EXPECT_LE(ClipSeconds(landing.clip), static_cast<float>(landing.seconds)) << landing.clip;
            }
        }
    }
    // The fetch clips are not returned by LandingAnimationOn, yet they have to fit into the time
    // that it reserves for a holed putt.
    const ShotTimes::LandingAnimation holedPutt = ShotTimes::LandingAnimationOn(Ground::GREEN, Ground::HOLE, false);
    for (const char* clip : {"fetch_birdie", "fetch_par", "fetch_bogey"}) {
        EXPECT_GT(ClipSeconds(clip), holedPutt.soundAt) << clip;
        EXPECT_LE(ClipSeconds(clip), static_cast<float>(holedPutt.seconds)) << clip;
    }
    for (const char* score : {"eagle", "birdie", "par", "bogey", "double bogey", "par+3", "par+4", "finishd"}) {
        const float length = ClipPlayer::Length(std::string("Score/") + score);
        EXPECT_GT(length, 0) << score;
        // A score has no reserved time of its own in ShotTimes; it may last as long as the ball
        // fades plus the time for which the score is shown.
        EXPECT_LE(length, static_cast<float>(ShotTimes::kBallFadeSeconds + ShotTimes::kScoreShownSeconds)) << score;
    }
}

// Describes the position, scale, rotation and alpha of a node and of all nodes below it.
std::string DescribeNode(Node* node) {
    const RectTransform& rect = *RectTransform::Of(node);
    std::ostringstream description;
    // Only the properties listed here are compared, so a clip that animates another one needs it
    // added. The stream prints six significant digits, which hides smaller rounding differences.
    description << node->Name() << ' ' << rect.AnchoredPosition().x << ' ' << rect.AnchoredPosition().y << ' '
                << rect.Scale().x << ' ' << rect.Scale().y << ' ' << rect.Rotation() << ' ' << Group::Of(node)->alpha
                << '\n';
    for (Node* child : node->Children()) description << DescribeNode(child);
    return description.str();
}

TEST_F(FightParts, ClipLooksTheSameAfterAnyOtherClip) {
    Node* const strip = Templates::Make("ShotStrip", Canvas::Main().Content()->GetNode());
    const auto describeEndOf = [&](const std::string& name) {
        auto* const player = strip->GetOrThrow<ClipPlayer>();
        // Each clip is played on top of the pose. This is what should wipe out the traces of the
        // previous clip, so a property that a clip changes but the pose doesn't reset makes the
        // test fail.
        player->Play("ShotStrip/pose");
        player->Play("ShotStrip/" + name);
        // A time far beyond the end puts the clip into its final state without running any frames.
        player->SetTime(100);
        return DescribeNode(strip);
    };
    std::map<std::string, std::string> expectedLooks;
    for (const std::string& name : Resources::List("Clips/ShotStrip/", ResourceKind::Template))
        expectedLooks[name] = describeEndOf(name);
    // With an empty or wrong folder the loops below would have nothing to compare and the test
    // would pass.
    ASSERT_GT(expectedLooks.size(), 10u);
    for (const auto& [before, _] : expectedLooks) {
        for (const auto& [name, look] : expectedLooks) {
            // The result is not needed; the call only leaves the strip as `before` ends. All
            // ordered pairs are tried, so 11 clips mean 121 comparisons.
            describeEndOf(before);
            ASSERT_EQ(describeEndOf(name), look) << name << " after " << before;
        }
    }
}

TEST_F(FightParts, SwingSoundPlaysWhenClubHitsBall) {
    auto* const shotShow = MakeShotShow();
    for (const Ground start : kStartGrounds) {
        const ShotTimes::SwingAnimation swing = ShotTimes::SwingAnimationFrom(start);
        soundRecorder->sounds.clear();
        state.startGroundType = start;
        const double begin = Clock::Time();
        // Stays 0 if the callback never comes, which fails the check of the duration below.
        double end = 0;
        shotShow->PlayShootAnim([&] { end = Clock::Time(); });
        // Longer than swing and flight together, so the callback has run before `end`, which it
        // captures by reference, goes out of scope.
        Run(5);
        ASSERT_EQ(soundRecorder->sounds.size(), 1u) << swing.clip;
        EXPECT_EQ(soundRecorder->sounds[0].first, swing.soundId);
        EXPECT_NEAR(soundRecorder->sounds[0].second - begin, swing.soundAt, 0.03) << swing.clip;
        // A putt has no flight, so the callback follows directly after the swing.
        const double flight = start == Ground::GREEN ? 0 : ShotTimes::kFlightSeconds;
        EXPECT_NEAR(end - begin, swing.seconds + flight, 0.05) << swing.clip;
    }
    shotShow->PlayShootAnim([] { FAIL() << "the screen has gone"; });
    soundRecorder->sounds.clear();
    // Has to cancel both the sound that is still due and the callback, which would fail the test
    // if it came.
    shotShow->Clear();
    Run(5);
    EXPECT_THAT(soundRecorder->sounds, IsEmpty()) << "the screen was closed during the swing";
}

TEST_F(FightParts, LandingSoundPlaysWhenBallLands) {
    auto* const shotShow = MakePart<ShotShow>();
    state.startGroundType = Ground::TEE_BOX;
    // With one stroke made, the next one would be the second on a par 3, one under par, hence the
    // birdie sound.
    state.hole.par = 3;
    AddStrike(Ground::GREEN, 0.9);
    const double begin = Clock::Time();
    bool landed = false;
    shotShow->PlayLandAnim(false, [&] { landed = true; });
    // The two runs enclose the end of the landing: it must come later than 3.7 seconds and no
    // later than about 3.9.
    Run(3.7f);
    EXPECT_FALSE(landed);
    Run(0.2f);
    EXPECT_TRUE(landed);
    ASSERT_EQ(soundRecorder->sounds.size(), 2u);
    EXPECT_EQ(soundRecorder->sounds[0].first, "pvp_birdie_try") << "one stroke on a par 3";
    EXPECT_EQ(soundRecorder->sounds[1].first, "pvp_land_green");
    EXPECT_NEAR(soundRecorder->sounds[1].second - begin, 1, 0.03);
}

TEST_F(FightParts, BirdFetchesHoledPutt) {
    auto* const shotShow = MakePart<ShotShow>();
    std::vector<std::string> clips;
    shotShow->strip->onEnd.Attach([&](const std::string& clip) { clips.push_back(clip); });
    state.startGroundType = Ground::GREEN;
    // The ball is holed with the second of two strokes, so the score is par and fetch_par is
    // expected.
    state.hole.par = 2;
    AddStrike(Ground::GREEN, 0.9);
    AddStrike(Ground::HOLE, 1);
    shotShow->PlayLandAnim(true, [] {});
    Run(3.9f);
    // The order matters: the ordinary landing clip has to end before the bird's clip does, and no
    // other clip may end in between.
    EXPECT_THAT(clips, ElementsAre("ShotStrip/Luodi_jindong", "ShotStrip/fetch_par"));
}

TEST_F(FightParts, FlagStandsAsFarFromLandedBallAsHole) {
    auto* const shotShow = MakePart<ShotShow>();
    state.startGroundType = Ground::TEE_BOX;
    const RectTransform* const hole = RectTransform::Of(shotShow->strip->GetNode()->FindOrThrow("World/Hole"));
    const auto flagAfterLandingAt = [&](double fractionToHole) {
        // Leaves a single stroke in the report, so each landing is independent of the one before.
        LG::Match().MyReportData()->clear_strikes();
        AddStrike(Ground::GREEN, fractionToHole);
        shotShow->PlayLandAnim(false, [] {});
        Run(3);
        // A pair, not a position: x is the flag's horizontal position and y its scale.
        return Vec2{hole->AnchoredPosition().x, hole->Scale().x};
    };
    // The ball stops 5 % short of the hole, 0.1 % short and 5 % behind it. Equal distances on
    // either side must give mirrored positions, so `past` is compared with the negative of `far`.
    const Vec2 far = flagAfterLandingAt(0.95), near = flagAfterLandingAt(0.999), past = flagAfterLandingAt(1.05);
    EXPECT_GT(near.x, 0);
    EXPECT_GT(far.x, near.x);
    EXPECT_LT(far.y, near.y) << "it looks smaller";
    EXPECT_NEAR(past.x, -far.x, 0.1);
}

std::vector<std::string> MarksOn(Node* layer) {
    std::vector<std::string> marks;
    for (Node* mark : layer->Children()) {
        // Each child of the layer must carry a BigMapMarkItem, since it is used without a check.
        const auto* const item = mark->Get<BigMapMarkItem>();
        // Inactive marks may remain in the layer and don't count. For the others the cross wins
        // over the number, and the order is that of the children.
        if (mark->IsActiveSelf())
            marks.push_back(item->crossImage->IsActiveSelf() ? "x" : item->numberText->text.Get());
    }
    return marks;
}

TEST_F(FightParts, MarksShowTheirStrokeNumbers) {
    auto* const map = MakePart<BigMap>();
    AddStrike(Ground::FAIRWAY, 0.3);
    AddStrike(Ground::OUT_OF_BOUNDS, 0.5);
    AddStrike(Ground::FAIRWAY, 0.6);
    map->SetMapData();
    // When the whole map is filled, the lost second stroke gets no mark but still uses up its
    // number, so the third stroke shows 3.
    EXPECT_THAT(MarksOn(map->blueMarkLayer), ElementsAre("1", "3"));
    AddStrike(Ground::WATER, 0.7);
    map->AddBlueBigMapMark();
    // A stroke added while playing is different: if it is lost, it gets a cross.
    EXPECT_THAT(MarksOn(map->blueMarkLayer), ElementsAre("1", "3", "x"));

    proto::StrikeData& enemyStrike = AddStrike(Ground::FAIRWAY, 0.2, LG::Match().EnemyReportData());
    int shownCount = 0;
    // The first argument counts from 0 and the mark shows it plus one, so 0 appears as 1.
    map->AddRedBigMapMark(0, enemyStrike, [&] { ++shownCount; });
    EXPECT_EQ(shownCount, 0) << "the mark still pops up";
    Run(0.5f);
    EXPECT_EQ(shownCount, 1);
    enemyStrike.set_v(0);
    // With v = 0 the callback must come within the call itself, as no frame runs before the check.
    // Otherwise a caller waiting for it would get stuck.
    map->AddRedBigMapMark(1, enemyStrike, [&] { ++shownCount; });
    EXPECT_EQ(shownCount, 2) << "a stroke that was never made has no mark to wait for";
    EXPECT_THAT(MarksOn(map->redMarkLayer), ElementsAre("1"));
    map->Clear();
    EXPECT_THAT(MarksOn(map->blueMarkLayer), IsEmpty());
}

TEST_F(FightParts, CrossOfBallLostBeyondMapIsAtItsEdge) {
    auto* const map = MakePart<BigMap>();
    map->SetMapData();
    proto::StrikeData& strike = AddStrike(Ground::OUT_OF_BOUNDS, 1);
    // The list is built before the loop starts, so its first value is the original y although the
    // loop overwrites it. Each value is used for both coordinates; the other two lie far outside
    // on either side.
    for (const int y : {strike.y(), -100'000, 5'000'000}) {
        SCOPED_TRACE(y);
        strike.set_x(y);
        strike.set_y(y);
        map->AddBlueBigMapMark();
        // Lets the mark finish popping up, so that the cross is measured at its final size.
        Run(0.5f);
        // Marks of earlier rounds stay in the layer; the newest one is the last child.
        const Node* const mark = map->blueMarkLayer->Children().back();
        const Box cross = RectTransform::Of(mark->Get<BigMapMarkItem>()->crossImage)->WorldBox(),
                  picture = map->bigMapImage->Rect()->WorldBox();
        // The whole cross has to be inside the picture, not just its centre. The 0.1 allows for
        // rounding.
        EXPECT_GE(cross.x, picture.x - 0.1f);
        EXPECT_LE(cross.x + cross.width, picture.x + picture.width + 0.1f);
        EXPECT_GE(cross.y, picture.y - 0.1f);
        EXPECT_LE(cross.Top(), picture.Top() + 0.1f);
    }
}

TEST_F(FightParts, LostBallPathDisappearsAfterLanding) {
    auto* const map = MakePart<BigMap>();
    AddStrike(Ground::FAIRWAY, 0.3);
    map->DrawAllLine();
    // A copy, because the line's own points change when the next path is drawn.
    const auto before = map->bigMapLineRender1->Points();
    AddStrike(Ground::WATER, 0.6);
    map->PlayDrawLineAnim();
    // At 0.6 seconds the path of the lost ball has to be visible; one second later only the points
    // of the first stroke may be left.
    Run(0.6f);
    EXPECT_GT(map->bigMapLineRender1->Points().size(), before.size());
    Run(1);
    EXPECT_EQ(map->bigMapLineRender1->Points().size(), before.size());
}

// In the window of these tests, the area for screens has its minimum height.
TEST_F(FightParts, ConquestTargetIsVisibleOnSmallestScreen) {
    // Removes the game from SetUp, so that the conquest game is the only one. `state` keeps the
    // hole and map that were read before.
    LG::Match().ClearAllCachedData();
    auto game = std::make_shared<proto::ConquestCourseGameInfoData>();
    game->set_courseid(1);
    game->set_hole(1);
    LG::Match().conquestCourseGameInfoData = game;
    auto* const talk = MakePart<ShotTalk>();
    talk->OnHoleOpened();
    talk->PlayAllMyMessage();
    Run(1.1f);
    const auto* const row = talk->messageContent->GetInChildren<LGFightShotMessageItem>();
    ASSERT_TRUE(row);
    EXPECT_TRUE(row->targetGameTipText->GetNode()->IsActive());
    // Boxes are compared in world units, where y is the lower edge, so the row has to lie between
    // the feed's lower and upper edge.
    const Box feed = talk->messageScrollView->WorldBox(), target = row->movePanel->WorldBox();
    EXPECT_GE(target.y, feed.y);
    EXPECT_LE(target.Top(), feed.Top());
}

TEST_F(FightParts, StrokesUpdateCountersAndComments) {
    auto* const talk = MakePart<ShotTalk>();
    talk->Clear();
    talk->OnHoleOpened();
    talk->InitTopShotsInfo();
    // Before the first stroke the counter shows a dash, not 0.
    EXPECT_EQ(talk->myShotCountText->text, "-");
    EXPECT_FALSE(talk->myTopNameText->tags) << "players choose their names, so tags must not work in them";
    EXPECT_FALSE(talk->shootDetailPanel->IsActiveSelf()) << "nothing was said yet";

    AddStrike(Ground::FAIRWAY, 0.5);
    talk->RefreshMyTopShotCount(true);
    talk->RefreshMySpeakerContent();
    // Gives the counter and the comment time to finish their animations before the texts are read.
    Run(0.6f);
    EXPECT_EQ(talk->myShotCountText->text, "1");
    EXPECT_EQ(talk->myParText->text, "#1");
    EXPECT_NE(talk->myContentText->text, "");
    EXPECT_TRUE(talk->shootDetailPanel->IsActiveSelf());

    talk->SetEnemyTopShotCount(3, true);
    // Counts may arrive out of order, so the larger one has to win: 3 followed by 2 stays 3.
    talk->SetEnemyTopShotCount(2, true);
    EXPECT_EQ(talk->enemyShotCountText->text, "3") << "late news must not lower the count";
    talk->Clear();
    EXPECT_FALSE(talk->shootDetailPanel->IsActiveSelf());
}
}  // namespace
