/*
 * Lets a developer drag the ball, see the predicted line and watch a short replay. Opening the
 * panel places tee and hole and gives the preview its map, lie and putter. Each drag event then
 * updates drag_, and Aim() redraws the ball and the line from it. Letting go calls StrikeBall(),
 * which replays the last prediction on a timer, and EndReplay() brings back the aiming view. The
 * drag keeps its pull and angle after the release, so the line can be drawn again from them.
 */
#include "devtools/league/LGFightGreenDevUI.h"

#include <cmath>

#include "core/FibraUtil.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "league/play/PathLines.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr int kPutterStars = 10;       // makes the putter fast enough for any putt
constexpr double kMetersFromHole = 5;  // on both axes of the map

void MoveFlag(RectTransform* flag, Vec2 position) { flag->SetLocalPosition({position.x, position.y, 0}); }

// The speed of the ball where it stopped, or dropped into the cup.
double FinalSpeed(const GolfBallistics& ball) {
    const auto& rollingPath = ball.rollingResults2.empty() ? ball.rollingResults : ball.rollingResults2;
    // An empty path counts as standing still, since back() needs at least one element. A last
    // velocity of (3, 4) gives 5.
    return rollingPath.empty() ? 0 : std::hypot(rollingPath.back().vx, rollingPath.back().vy);
}
}  // namespace

void LGFightGreenDevUI::OnCreate() {
    puttPreview->settings = {.minSpeed = 3, .maxSpeed = 50, .rollingStep = 0.5, .minFullLengthMeters = 0};
    puttPreview->pace = 3;
    puttPreview->warning = "";
    puttPreview->shakenOnWarning = bigBallImage->Rect();
    bigBallDragActionComponent->DragBeginAction = [this](Touch&) {
        // A new drag may begin while the last putt is still replayed. Ending the replay first
        // keeps its callbacks from dropping the ball in the middle of the new aim.
        EndReplay();
        puttPreview->ClearTooFastAnim();
        drag_.Begin(true);
        Aim();
    };
    bigBallDragActionComponent->DragMoveAction = [this](Touch& touch) {
        drag_.Move(bigBallPanel->ToLocal(touch.worldPosition));
        Aim();
    };
    bigBallDragActionComponent->DragEndAction = [this](Touch&) {
        StrikeBall();
        // Only the picture goes back to its place; drag_ is left alone, because EndReplay() still
        // needs its pull and angle.
        bigBallImageRoot->SetLocalPosition(smallBallImage->LocalPosition());
    };
}

void LGFightGreenDevUI::OnPropertiesSet() {
    const auto* const map = LG::Match().GetMapInfo(mapName);
    bigBallDragActionComponent->SetEnabled(map != nullptr);
    // Dragging is already switched off, so no putt can be made without a map. Hiding waits for the
    // next frame, so that the panel isn't hidden from within its own opening.
    if (!map) return FibraUtil::RunNextFrame([] { UIController::Instance().HidePanel<LGFightGreenDevUI>(); });

    // A hole at (20, 30) puts the tee at (15, 25), a putt of about 7.07 metres.
    const Vector2Double tee = map->holePos - Vector2Double{kMetersFromHole, kMetersFromHole};
    mapImage->sprite = IconUtil::GetPvpMap(mapName.Get());
    MoveFlag(teeFlag, MapPosToLocalPosition(*map, tee));
    MoveFlag(holeFlag, MapPosToLocalPosition(*map, map->holePos));
    // The absolute value lets the marker for the half angle stand on either side of the centre.
    drag_.SetDragInfo({.ballMaxYLocalPoint = smallBallImage->LocalPosition().y,
                       .halfLength = std::abs(angleHalfLengthPoint->LocalPosition().x),
                       .halfAngle = halfAngle});
    drag_.Begin(true);
    ShowBall();
    puttPreview->Show(*map, LieAt(*map, tee, ConfPvpGroundTypeEnum::GREEN), kPutterStars);
    puttPreview->PlayShowSlopePanelAnim();
    // Must follow Show(), because it draws the line on the preview that was just set up. It also
    // clears whatever an earlier putt left hidden or visible.
    EndReplay();

    const PuttSimulation& putt = puttPreview->Simulation();
    const double meters = Vector2Double::Distance(tee, map->holePos), holeDiameter = 2 * map->holeRadius;
    GolfDebug::LogWarning(Utility::SafeFormat(
        "距离洞{0}米，距离洞像素{1}像素，洞口直径{2}米，洞口直径像素{3}， holeScale: {4} , renderLineScale: {5}",
        meters, putt.HoleY(), holeDiameter, holeDiameter * putt.UnitsPerMeter(), putt.HoleScale(),
        putt.UnitsPerMeter()));
    GolfDebug::LogWarning("speedEnd:", putt.FullPullSpeed());
}

void LGFightGreenDevUI::AddListeners() { On(returnBtn, UIUtil::PlayClickAndHidePanel<LGFightGreenDevUI>); }

// The replay's callbacks use this panel's widgets, so they must not run once it is hidden. Killing
// the replay after breaking the drag also stops one that the end of that drag would start.
void LGFightGreenDevUI::WhileHiding() {
    bigBallDragActionComponent->BreakDrag();
    replay_.Kill();
    puttPreview->Clear();
}

void LGFightGreenDevUI::ShowBall() {
    ShowPulledBall(drag_, smallBallImage, bigBallImageRoot, bigBallImage->Rect(), pathImage->Rect());
}

void LGFightGreenDevUI::Aim() {
    ShowBall();
    puttPreview->DrawRenderLine(drag_.Pull(), drag_.AimDegrees());
    const PuttSimulation& putt = puttPreview->Simulation();
    // The third value is the starting speed: a full-pull speed of 8 and a pull of 0.5 are logged
    // as 4.
    GolfDebug::LogWarning(
        Utility::SafeFormat("停止时速度为: {0}, golfBallistics.rollingResults.Count = {1}，velocityMag = {2}，scale = "
                            "{3} , resultState ={4}",
                            FinalSpeed(putt.Ball()), putt.Ball().rollingResults.size(),
                            putt.FullPullSpeed() * drag_.Pull(), putt.UnitsPerMeter(), putt.Ball().resultState));
}

void LGFightGreenDevUI::StrikeBall() {
    GolfDebug::Log("成功发射球，角度=", drag_.AimDegrees(), Utility::SafeFormat("°，发射力度={0:P1}", drag_.Pull()));
    puttPreview->ClearTooFastAnim();
    ballGroup->alpha = 0;
    puttPreview->slopeArrows->GetNode()->SetActive(false);

    constexpr float kRollSeconds = 0.8f, kFadeSeconds = 0.2f, kResultSeconds = 1.5f;
    replay_.Kill();
    replay_ = Tweens::NewSequence(this);
    // The putt is not simulated again; the state left by the last drawn prediction decides. A putt
    // that isn't rolled waits just as long, so the steps after it keep their times.
    if (puttPreview->Simulation().Ball().resultState == 1) {
        replay_.Append(puttPreview->DOOffset(kRollSeconds));
    } else {
        puttPreview->HideLine();
        replay_.AppendInterval(kRollSeconds);
    }
    // The ball drops after 0.8 seconds, and the aiming view returns 0.2 + 1.5 seconds later, 2.5
    // seconds after the release.
    replay_
        .AppendCallback([this] {
            puttPreview->DropBallIntoHole();
            parAnim->GetNode()->SetActive(true);
            parAnim->Play("Score/par");
        })
        .AppendInterval(kFadeSeconds + kResultSeconds)
        .AppendCallback([this] { EndReplay(); });
}

// Undoes what StrikeBall() hid and stops the sequence. It also works when no replay is running,
// which is how opening the panel and starting a drag use it.
void LGFightGreenDevUI::EndReplay() {
    replay_.Kill();
    parAnim->GetNode()->SetActive(false);
    ballGroup->alpha = 1;
    puttPreview->slopeArrows->GetNode()->SetActive(true);
    puttPreview->DrawRenderLine(drag_.Pull(), drag_.AimDegrees());
}
