// Previews of each clip of a stroke, of the flag and of the score: ./play --screen ShotStrip:Luodi_caodi
// Previews of strokes that land on a sample hole: ./play --screen LGFightUI:on_SAND
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/scene/Scene.h"
#include "league/play/screens/LGFightUI.h"
#include "league/play/screens/PlayScreens.h"
#include "ui/common/ScreenPreviews.h"

namespace {
void AddClipPreviews(const std::string& widget, const std::string& folder, const char* pose) {
    for (const std::string& clip : Resources::List("Clips/" + folder, ResourceKind::Template)) {
        ScreenPreviews::Add(widget + ":" + clip, [=]() -> ScreenPropertiesPtr {
            auto* const player = Canvas::Main().Content()->GetNode()->GetInChildren<ClipPlayer>();
            if (*pose) player->Play(folder + pose);
            player->Play(folder + clip, !*pose);
            return nullptr;
        });
    }
}

// `x` and `y` are pixels on the map.
void AddLandingPreview(const std::string& name, ConfPvpGroundTypeEnum ground, int x, int y) {
    constexpr float kTurnStartSeconds = 1.2f, kPictureDelaySeconds = 1.5f;
    const auto landBall = [=] {
        LGFightUI& screen = *Scene::Find<LGFightUI>();
        proto::StrikeData& strike = *LGMatchManager::Instance().MyReportData()->add_strikes();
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
        screen.landBall->Fall(screen.state, screen.shotShow->VanishingPoint());
        screen.shotShow->PlayLandAnim(false, [] {});
    };
    const auto openAndLand = [landBall] {
        Tweens::NewSequence().AppendInterval(kTurnStartSeconds).AppendCallback(landBall);
        return ScreenPreviews::MakeProperties("LGFightUI");
    };
    ScreenPreviews::Add("LGFightUI:on_" + name, openAndLand, kTurnStartSeconds + kPictureDelaySeconds);
}
}  // namespace

void RegisterClipScreenPreviews() {
    AddClipPreviews("ShotStrip", "ShotStrip/", "pose");
    AddClipPreviews("HoleFlag", "HoleFlag/", "");
    AddClipPreviews("ScoreWord", "Score/", "");

    using enum ConfPvpGroundTypeEnum;
    AddLandingPreview("LONG_GRASS", LONG_GRASS, 560, 1130);
    AddLandingPreview("FAIRWAY", FAIRWAY, 252, 860);
    AddLandingPreview("GREEN", GREEN, 600, 1228);
    AddLandingPreview("SAND", SAND, 176, 1030);
    AddLandingPreview("WATER", WATER, 482, 880);
    AddLandingPreview("HOLE", HOLE, 608, 1250);
    AddLandingPreview("OUT_OF_BOUNDS", OUT_OF_BOUNDS, 40, 860);
}
