/*
 * Turns a pull on the ball into a stroke and shows the controls around it during a turn. Touches
 * go to `drag_`, which tells how far the ball is pulled, where it aims and when the gauge starts
 * or stops; ShowCurrentDrag then draws that state. On release the stroke is read from the gauge,
 * or on the green from the putt's preview, and handed to the screen. OnHoleOpened has to give
 * `drag_` its measures before the first drag.
 */
#include "league/play/screens/ShotControls.h"

#include "core/ActionManager.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/play/screens/LGFightUI.h"
#include "league/screens/PlayClickAndLog.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr float kIdleSeconds = 8;  // then a hand shows how to strike
// Where the ball is after a full pull, in units above the lower edge of the screen. There must be room below for the
// ring around the ball, and for the bar that some phones show at this edge. Putts have no ring. Their height follows
// from PuttPreview, whose lines begin at the resting ball.
constexpr float kFullPullHeight = 104, kFullPullHeightOfPutt = 62;
}  // namespace

void ShotControls::OnCreate() {
    bigBallDragActionComponent->DragBeginAction = [this](Touch& touch) { OnDragBegin(touch); };
    bigBallDragActionComponent->DragMoveAction = [this](Touch& touch) { OnDragMove(touch); };
    bigBallDragActionComponent->DragEndAction = [this](Touch& touch) { OnDragEnd(touch); };
    listeners_.Add(ActionManager::Common::ApplicationFocus, [this](bool focused) {
        // Losing the focus during a drag cancels it without a stroke, because the finger's release
        // may not reach the game.
        if (focused || !isDragging_) return;
        BreakDrag();
        ClearDragAndPuttLine();
    });
    // The game picks the club, so a press changes nothing.
    changeClubButton->onClick.Attach([] { PlayClickAndLog("LGFightUI", "OnClickChangeClubButton"); });
}

void ShotControls::OnHoleOpened() {
    // The measures come from the layout: the height of the resting ball, and half the width for
    // aiming. The mark may lie on either side, hence the absolute value.
    drag_.SetDragInfo({smallBallImage->LocalPosition().y, std::abs(angleHalfLengthPoint->LocalPosition().x)});
    RefreshBallAppearance();
}

void ShowPulledBall(const BallDrag& drag, const RectTransform* restingBall, RectTransform* movingNode,
                    RectTransform* ball, RectTransform* rubberBand) {
    // Goes from the resting scale to 1 at full pull. With a resting scale of 0.4, half a pull
    // gives 0.4 + 0.5 * 0.6 = 0.7.
    const float restingScale = restingBall->Scale().x, scale = restingScale + drag.Pull() * (1 - restingScale);
    const Vec2 ballPosition = drag.BallPosition();
    movingNode->SetLocalPosition({ballPosition.x, ballPosition.y, 0});
    ball->SetScale({scale, scale, 1});
    // The band spans from the resting place to the pulled ball. Local positions of different nodes
    // are combined here, so their parents must share one origin.
    const RubberBand band =
        GetRubberBand({restingBall->LocalPosition().x, restingBall->LocalPosition().y}, ballPosition, {});
    rubberBand->GetNode()->SetActive(band.isShown);
    rubberBand->SetLocalPosition({ballPosition.x, ballPosition.y, 0});
    rubberBand->SetRotation(band.angle);
    rubberBand->SetScale({band.scale.x, band.scale.y, 1});
}

// ── a turn ──

void ShotControls::PlayControlPanelEnterAnim(bool isWindowOpen, std::function<void()> onEntered) {
    RefreshBallAppearance();
    ClearDrag();
    controlPanelEnterSeq_.Kill();
    // With a window open, the controls start hidden and wait 0.6 s before they appear. Otherwise
    // they fade in from their present alpha.
    if (isWindowOpen) HideAll();
    RefreshUsingClub();
    const bool isGreen = fight->IsOnGreen(), isTee = fight->CurrentLie().ground == ConfPvpGroundTypeEnum::TEE_BOX;
    peg->SetActive(isTee);
    ballShadow->SetActive(!isTee && !isGreen);
    bigBallPanel->SetAnchoredPosition({0, isGreen ? kFullPullHeightOfPutt : kFullPullHeight});
    if (!isGreen) strengthPanel->SetBestHolePosStrength();
    hitTipText->text = UIUtil::Local(ShotTipTextKey());
    controlPanelEnterSeq_ = Tweens::NewSequence(this);
    // The joined fades run beside this one, so the callback comes after 0.25 s, or after 0.85 s
    // with an open window.
    controlPanelEnterSeq_.AppendInterval(isWindowOpen ? 0.6f : 0).Append(Motion::Alpha(teePanel.Get(), 1, 0.25f));
    controlPanelEnterSeq_.Join(Motion::Alpha(hitTipPanel.Get(), 1, 0.2f));
    if (!isGreen) {
        controlPanelEnterSeq_.Join(Motion::Alpha(strengthGroup.Get(), 1, 0.2f))
            .Join(Motion::Alpha(clubGroup.Get(), 1, 0.2f));
    }
    // The groups take touches only once the fade is over; the gauge and the club stay untouchable
    // on the green. `onEntered` is called without a check, so it must hold a function.
    controlPanelEnterSeq_.AppendCallback([this, isGreen, entered = std::move(onEntered)] {
        teePanel->takesTouches = true;
        strengthGroup->takesTouches = clubGroup->takesTouches = !isGreen;
        entered();
    });
}

// The order matters: on the green the putt's tip wins even while the guide is running, and the
// guide's tip wins over the one for zooming.
const char* ShotControls::ShotTipTextKey() const {
    if (fight->IsOnGreen()) return "cs_lg_fight_putt_tip";
    if (screen->guideBattle->IsRunning()) return "cs_lg_fight_guide_strength_low_tip";
    return strengthPanel->speedScalePanel->IsActiveSelf() ? "cs_lg_fight_zoom_tip" : "cs_lg_fight_swing_tip";
}

// Hides the controls. The gauge stays visible for a moment, so that players can read their power, or that it was too
// much.
void ShotControls::SetAfterShootHide() {
    // HideAll sets this alpha to 0, so it is kept here and restored below.
    const float strength = strengthGroup->alpha;
    HideAll();
    SetDragEnabled(false);
    StopIdleTime();
    strengthPanel->ClearStrengthMoveAnim(false);
    strengthGroup->alpha = strength;
    controlPanelEnterSeq_ = Tweens::NewSequence(this);
    // The gauge stays for 0.4 s, or 0.8 s with the text for too much power. The sequence shares
    // its member with the entrance, so the next turn or HideAll stops it.
    controlPanelEnterSeq_.AppendInterval(strengthPanel->IsHeavyTextShown() ? 0.8f : 0.4f)
        .Append(Motion::Alpha(strengthGroup.Get(), 0, 0.2f));
}

void ShotControls::HideAll() {
    // Stop the sequence first, or it would go on to raise the alphas and turn the touches on
    // again.
    controlPanelEnterSeq_.Kill();
    for (Group* group : {teePanel.Get(), hitTipPanel.Get(), strengthGroup.Get(), clubGroup.Get()}) {
        group->alpha = 0;
        group->takesTouches = false;
    }
}

void ShotControls::Clear() {
    HideAll();
    SetDragEnabled(false);
    StopIdleTime();
    strengthPanel->Clear();
    BreakDrag();
    ClearDrag();
}

void ShotControls::RefreshBallAppearance() {
    constexpr float BirdieBallIconSizeScale = 1.6964285f;  // makes up for the margin in the pictures of birdie balls
    // The layout's own picture and size are saved once, before they are first overwritten.
    // Otherwise the birdie scale would be applied again to an already enlarged ball at each call.
    if (!normalBall_) normalBall_ = {bigBallImage->sprite, bigBallImage->Rect()->SizeDelta()};
    BallAppearance appearance = *normalBall_;
    const auto& birdie = LG::Match().matchBirdieGameInfoData;
    if (birdie && birdie->ballid() != ConfPvpConst::NORMAL_BALL_ID &&
        ConfTable<ConfPvpBall>().GetByID(birdie->ballid())) {
        const SpritePtr birdieBall = IconUtil::GetPvpBallIcon(birdie->ballid(), "");
        // A ball without a picture of its own keeps the normal look. With the factor, a size of 56
        // becomes 95.
        if (birdieBall && birdieBall->name != "default")
            appearance = {birdieBall, appearance.size * BirdieBallIconSizeScale};
    }
    // Both balls get the same size; the resting one looks smaller through its node's scale.
    for (Image* ball : {bigBallImage.Get(), smallBallImage->GetNode()->GetOrThrow<Image>()}) {
        ball->sprite = appearance.sprite;
        ball->Rect()->SetSizeDelta(appearance.size);
    }
}

void ShotControls::RefreshUsingClub() {
    const ConfPvpClubEnum club = fight->CurrentClub();
    const auto* const row = ConfTable<ConfPvpClub>().GetByID(club);
    // Without a row in the table, the club shown before stays.
    if (!row) return;
    clubImage->sprite = IconUtil::GetLGClubIconWhite(row->Type);
    clubNameText->text = row->Name;
    clubLevelText->text = Utility::SafeFormat("Lv.{0}", GetClubStar(club));
    // Stores the new type and goes on only if it differs from the last one, so a refresh with the
    // same club isn't animated.
    if (std::exchange(lastUsedClubType_, row->Type) == row->Type) return;
    for (Graphic* graphic : std::initializer_list<Graphic*>{clubImage, clubNameText, clubLevelText}) {
        Tweens::Kill(graphic, true);
        Tweens::From(
            graphic, [=] { return graphic->Alpha(); }, [=](float alpha) { graphic->SetAlpha(alpha); }, 0.0f, 0.2f);
    }
    RectTransform* const picture = clubImage->Rect();
    // An earlier slide has to be finished before the position is read, or a picture caught on its
    // way would come to rest too far to the right.
    Tweens::Kill(picture, true);
    const Vec3 restPosition = picture->LocalPosition();
    Tweens::From(
        picture, [=] { return picture->LocalPosition(); }, [=](Vec3 position) { picture->SetLocalPosition(position); },
        restPosition + Vec3{100, 0, 0}, 0.3f);
}

// ── the finger ──

void ShotControls::OnDragBegin(Touch&) {
    if (!fight->mapInfo || !LG::Match().HasCurrentGame()) return BreakDrag();
    isDragging_ = true;
    // Whether this is a putt is fixed here for the whole drag; the later steps ask `drag_` and not
    // the lie.
    drag_.Begin(fight->IsOnGreen());
    strengthPanel->ClearStrengthMoveAnim(true);
    StopIdleTime();
    ShowCurrentDrag();
}

void ShotControls::OnDragMove(Touch& touch) {
    if (!IsDragging(touch)) return;
    Vec2 finger = bigBallPanel->ToLocal(touch.worldPosition);
    const RectTransform* const stopMark = screen->guideBattle->GaugeStopMark();
    // While the guide has a stop mark, the finger counts as being in the middle, so the stroke
    // can't be aimed sideways.
    if (stopMark) finger.x = 0;
    const BallDrag::Change change = drag_.Move(finger);
    // Lock and Unlock are reported as changes, so the gauge and the map's line start or stop once
    // and not at each move. With a stop mark the gauge is given that mark, and the guide hears
    // when it is ready.
    if (change == BallDrag::Change::Lock) {
        stopMark ? strengthPanel->PlayStrengthMoveAnim(*stopMark, [this] { screen->guideBattle->OnGaugeReady(); })
                 : strengthPanel->PlayStrengthMoveAnim();
    }
    if (change == BallDrag::Change::Unlock) strengthPanel->ClearStrengthMoveAnim(true);
    if (change != BallDrag::Change::None) screen->miniMap->SetLocked(change == BallDrag::Change::Lock);
    ShowCurrentDrag();
    if (drag_.IsOnGreen()) screen->greenView->Aim(drag_.Pull(), drag_.AimDegrees());
}

void ShotControls::OnDragEnd(Touch& touch) {
    if (!IsDragging(touch)) return;
    isDragging_ = false;
    const bool isPushedBack = drag_.Pull() == 0;  // the player has pushed the ball back, so this is no stroke
    // End stands first so that it runs in any case; the conditions after it only decide whether
    // the release counts as a stroke. While the guide is running, it receives this answer and
    // decides what follows.
    const bool isStroke = drag_.End() && !isPushedBack && LG::Match().HasCurrentGame() && !LG::Match().IsAllEnd();
    if (screen->guideBattle->IsRunning()) return screen->guideBattle->OnDragEnd(isStroke);
    isStroke ? OnShoot() : ClearDragAndPuttLine();
}

void ShotControls::OnShoot() {
    // A putt takes its swing from the preview and not from the gauge, which is hidden on the
    // green.
    if (drag_.IsOnGreen()) return screen->OnShoot(screen->greenView->SwingToSend());
    const int strength = PowerGauge::ToStrength(strengthPanel->GetStrengthPercent());
    // Too much power is still a stroke; the text only tells the player, and makes the gauge stay
    // longer in SetAfterShootHide.
    if (PowerGauge::IsTooStrong(strength)) strengthPanel->PlayShowHeavyTextAnim();
    screen->OnShoot({strength, ComputeStrikeAngle(*fight->mapInfo, fight->CurrentLie(), drag_.AimDegrees())});
}

// Ends the drag at its source as well as here, without passing through OnShoot.
void ShotControls::BreakDrag() {
    bigBallDragActionComponent->BreakDrag();
    isDragging_ = false;
}

void ShotControls::ClearDrag() {
    // Begin also serves as a reset, after which ShowCurrentDrag draws the ball at rest. `drag_`
    // then counts as off the green until the next drag begins.
    drag_.Begin(false);
    strengthPanel->ClearStrengthMoveAnim(true);
    screen->miniMap->SetLocked(false);
    ShowCurrentDrag();
}

void ShotControls::ClearDragAndPuttLine() {
    ClearDrag();
    // Asks the lie, because ClearDrag has just made `drag_` forget that this was a putt.
    if (fight->IsOnGreen()) screen->greenView->Aim(0, 0);
}

void ShotControls::ShowCurrentDrag() {
    const float pull = drag_.Pull();
    ShowPulledBall(drag_, smallBallImage, bigBallImageRoot, bigBallImage->Rect(), pathImage->Rect());
    // The ring grows and becomes opaque with the pull: half a pull gives half its size and an
    // alpha of 0.5. On the green it stays invisible.
    ciecleImage->Rect()->SetScale({pull, pull, 1});
    ciecleImage->SetAlpha(drag_.IsOnGreen() ? 0 : pull);
    hitTipPanel->GetNode()->SetActive(pull == 0);  // hide the tip during a pull, because the ball would cover it
    screen->miniMap->Aim(drag_.AimDegrees());
}

// ── a hint for players who do nothing ──

void ShotControls::OnFrame() {
    // An empty `idleSeconds_` means that no time is being counted. Without a current game the
    // count stands still.
    if (!idleSeconds_ || !LG::Match().HasCurrentGame()) return;
    *idleSeconds_ += Clock::DeltaTime();
    if (*idleSeconds_ >= kIdleSeconds) ShowStrikeHint(true);
}

void ShotControls::StopIdleTime() {
    // Empties the count instead of setting it to 0, so the hand can't return until counting is
    // started again.
    idleSeconds_.reset();
    ShowStrikeHint(false);
}

void ShotControls::ShowStrikeHint(bool isVisible) { idleHand->GetNode()->SetActive(isVisible); }
