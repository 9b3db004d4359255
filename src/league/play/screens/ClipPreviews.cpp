// Previews of each clip of a stroke, of the flag and of the score: ./play --screen ShotStrip:Luodi_caodi
// Previews of strokes that land on a sample hole: ./play --screen LGFightUI:on_SAND
// Previews of the end of a match: ./play --screen LGFightUI:won
#include <proto/proto_match_1v1.pb.h>

#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/scene/Scene.h"
#include "league/LG.h"
#include "league/play/screens/LGFightUI.h"
#include "league/play/screens/PlayScreens.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Registers one preview for each clip template found in the folder, so a new clip needs no entry
// here. The clip is played when its preview is opened. The lambda copies the strings but keeps
// `pose` as a pointer, so it must stay valid, as a literal does.
void AddClipPreviews(const std::string& widget, const std::string& folder, const char* pose) {
    for (const std::string& clip : Resources::List("Clips/" + folder, ResourceKind::Template)) {
        ScreenPreviews::Add(widget + ":" + clip, [=]() -> ScreenPropertiesPtr {
            auto* const player = Canvas::Main().Content()->GetNode()->GetInChildren<ClipPlayer>();
            // An empty `pose` means that the clip needs no starting pose. Otherwise the pose is
            // played first and the clip follows on the same player.
            if (*pose) player->Play(folder + pose);
            player->Play(folder + clip, !*pose);
            return nullptr;
        });
    }
}

constexpr float kTurnStartSeconds = 1.2f;

ScreenPropertiesPtr OpenThen(const char* preview, std::function<void(LGFightUI&)> show) {
    // The screen is looked up inside the callback, since it is not open yet when the sequence is
    // made: the caller still needs the properties returned below.
    Tweens::NewSequence().AppendInterval(kTurnStartSeconds).AppendCallback([show = std::move(show)] {
        show(*Scene::Find<LGFightUI>());
    });
    return ScreenPreviews::MakeProperties(preview);
}

// `x` and `y` are pixels on the map.
void AddLandingPreview(const std::string& name, ConfPvpGroundTypeEnum ground, int x, int y) {
    // Added to the wait in OpenThen: 1.2 + 1.5 gives the 2.7 seconds passed to
    // ScreenPreviews::Add.
    constexpr float kPictureDelaySeconds = 1.5f;
    const auto landBall = [=](LGFightUI& screen) {
        // The parts of the screen called below are not handed this stroke, so it has to be in the
        // match's report before they run.
        proto::StrikeData& strike = *LGMatchManager::Instance().MyReportData()->add_strikes();
        // Strokes store thousandths of a map pixel: 560 becomes 560,000. The 20'000 taken from y
        // below is therefore 20 pixels.
        strike.set_x(x * 1000);
        strike.set_y(y * 1000);
        strike.set_lx(strike.x());
        strike.set_ly(strike.y() - 20'000);
        strike.set_hz(60'000);
        strike.set_r(2'480'000);
        strike.set_v(50'000);
        strike.set_m(static_cast<int>(ground));
        screen.shotControls->SetAfterShootHide();
        screen.turnClock->Hide();
        screen.miniMap->SetAfterShootHide();
        screen.shotShow->PlayDataChangeAnim();
        screen.bigMap->PlayDrawLineAnim();
        const Vec3 tee = screen.shotControls->smallBallImage->WorldPosition();
        screen.landBall->FlyAway(screen.state, {tee.x, tee.y}, std::nullopt);
        // The view turns only if ComeDown returns a place.
        if (const auto place = screen.landBall->ComeDown(screen.state)) screen.ballGround->TurnTo(*place);
        screen.shotShow->PlayLandAnim(false, [] {});
    };
    ScreenPreviews::Add(
        "LGFightUI:on_" + name, [landBall] { return OpenThen("LGFightUI", landBall); },
        kTurnStartSeconds + kPictureDelaySeconds);
}

void AddMatchEndPreview(const std::string& name, bool hasWon) {
    constexpr float kPictureDelaySeconds = 1.9f;
    const auto endMatch = [hasWon](LGFightUI& screen) {
        const auto end = std::make_shared<proto::NotifyMatch1V1End>();
        // Carries the id of the present match, and the winner's uid decides between the two
        // previews. It must be stored before CheckPlayEnd is called.
        end->set_vsid(LG::Match().VsId());
        end->set_winner(hasWon ? LG::MyUid() : LG::Match().EnemyRole()->uid());
        LG::Match().notifyMatch1V1End = end;
        screen.CheckPlayEnd();
    };
    ScreenPreviews::Add(
        "LGFightUI:" + name, [endMatch] { return OpenThen("LGFightUI:chip", endMatch); },
        kTurnStartSeconds + kPictureDelaySeconds);
}
}  // namespace

void RegisterClipScreenPreviews() {
    AddClipPreviews("ShotStrip", "ShotStrip/", "pose");
    AddClipPreviews("HoleFlag", "HoleFlag/", "");
    AddClipPreviews("ScoreWord", "Score/", "");

    using enum ConfPvpGroundTypeEnum;
    // The ground is passed along with the position and not looked up, so the two have to be kept
    // in step by hand when the sample hole changes.
    AddLandingPreview("LONG_GRASS", LONG_GRASS, 560, 1130);
    AddLandingPreview("FAIRWAY", FAIRWAY, 252, 860);
    AddLandingPreview("GREEN", GREEN, 626, 1240);
    AddLandingPreview("SAND", SAND, 176, 1030);
    AddLandingPreview("WATER", WATER, 482, 880);
    AddLandingPreview("HOLE", HOLE, 644, 1222);
    AddLandingPreview("OUT_OF_BOUNDS", OUT_OF_BOUNDS, 40, 860);
    AddMatchEndPreview("won", true);
    AddMatchEndPreview("lost", false);
}
