/*
 * Plays one stroke as timed sequences over a shared strip: the swing, then, away from the green,
 * the flight through LandBall, and later, on a separate call, the landing. Each new sequence kills
 * its predecessor, so an interrupted stroke can be replaced at once. PlayClip sets the strip's
 * main clip and clears the second track, so variants for low flights and holed putts have to be
 * played after it. Delayed sounds run apart from the sequences, and Clear stops both.
 */
#include "league/play/screens/ShotShow.h"

#include <cmath>

#include "core/AudioManager.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/ball/ShotTimes.h"
#include "league/ball/Yards.h"
#include "league/play/Commentary.h"
#include "ui/common/Extensions.h"

namespace {
constexpr float kStripFadeSeconds = 0.2f;
constexpr int kMaxHopYards = 1, kMaxLowYards = 4;  // heights of flights that stay in the strip
constexpr int kVariantTrack = 1;                   // of the strip's ClipPlayer: plays what differs from the usual clip
constexpr double kWalkSeconds = 0.5;               // after a landing, players walk to their ball
constexpr float kSmallStripHeight = 258, kLargeStripHeight = 470, kLargeStripScale = 1.35f;

// The name of the node that shows the club head in the clip from the tee. On every other ground the clip has a fixed
// club.
std::string_view ClubHeadName(ConfPvpClubEnum club) {
    // The names must match children of World/TeeClub: PlayShootAnim shows the child with an equal
    // name and hides the others.
    switch (club) {
        case ConfPvpClubEnum::W1:
        case ConfPvpClubEnum::W3: return "wood";
        case ConfPvpClubEnum::PW:
        case ConfPvpClubEnum::SW: return "wedge";
        case ConfPvpClubEnum::PUTTER: return "putter";
        default: return "iron";
    }
}

// Players have just seen such a ball drop. So instead of its fall, they see a bird that fetches it.
const char* VariantAfterHoledPutt(int overPar) {
    return overPar < 0 ? "ShotStrip/fetch_birdie" : overPar == 0 ? "ShotStrip/fetch_par" : "ShotStrip/fetch_bogey";
}
}  // namespace

void ShotShow::PlayClip(const char* name, bool loops) {
    Group* const group = Group::Of(stripWindow->GetNode());
    // A fade from HideClipPlayer may still be running. Left alone, it would dim the new clip and
    // then deactivate the window.
    Tweens::Kill(group);
    group->alpha = 1;
    stripWindow->GetNode()->SetActive(true);
    strip->Clear(kVariantTrack);
    strip->Play("ShotStrip/pose");
    strip->Play(std::string("ShotStrip/") + name, loops);
}

void ShotShow::ResizeClipPlayer(bool isLarge, float seconds) {
    RectTransform* const scene = RectTransform::Of(strip->GetNode());
    Tweens::Kill(stripWindow);
    Tweens::Kill(scene);
    const float height = isLarge ? kLargeStripHeight : kSmallStripHeight, scale = isLarge ? kLargeStripScale : 1;
    if (seconds == 0) {
        stripWindow->SetHeight(height);
        return scene->SetScale({scale, scale, 1});
    }
    Motion::Height(stripWindow, height, seconds).SetEase(Ease::InOutQuad);
    Motion::Scale(scene, scale, seconds).SetEase(Ease::InOutQuad);
}

// The callback keeps the pointer, not a copy of the text, so `name` must stay valid until the
// delay is over. An empty name means no sound.
void ShotShow::PlaySoundAfter(double seconds, const char* name) {
    if (!*name) return;
    std::erase_if(pendingSounds_, [](const Tween& sound) { return !sound.Alive(); });
    const auto play = [name] { AudioManager::Instance().PlaySound(name); };
    if (seconds == 0) return play();
    const Sequence sound = Tweens::NewSequence(this);
    sound.AppendInterval(static_cast<float>(seconds)).AppendCallback(play);
    pendingSounds_.push_back(sound);
}

void ShotShow::TintLongGrass(Color grass) {
    constexpr float kBrightness = 1.35f;  // the strip is brighter than the evening land
    // Channels above about 0.74 reach the limit: 0.8 * 1.35 is 1.08 and becomes 1, while 0.4
    // becomes 0.54.
    const auto brighten = [](float channel) { return std::min(channel * kBrightness, 1.0f); };
    const Color tint{brighten(grass.r), brighten(grass.g), brighten(grass.b), 1};
    Node* const world = strip->GetNode()->FindOrThrow("World");
    for (const char* const layer : {"Rough", "RoughFront"})
        world->FindOrThrow(layer)->GetInChildren<Image>(true)->color = tint;
}

// ── the stroke ──

void ShotShow::PlayShootAnim(std::function<void()> onEnded) {
    const ConfPvpGroundTypeEnum start = fight->startGroundType;
    const ShotTimes::SwingAnimation swing = ShotTimes::SwingAnimationFrom(start);
    ResizeClipPlayer(true, 0);
    for (Node* head : strip->GetNode()->FindOrThrow("World/TeeClub")->Children()) {
        head->SetActive(head->Name() == ClubHeadName(fight->startClub));
    }
    PlayClip(swing.clip);
    PlaySoundAfter(swing.soundAt, swing.soundId);
    landSeq_.Kill();  // the server may strike for the player again while its last stroke is being shown
    shootSeq_.Kill();
    // The steps follow one another: the swing, the flight unless the ball lies on the green, then
    // `onEnded`. FlyBallAway runs between the first two, when the swing's clip has ended.
    shootSeq_ = Tweens::NewSequence(this);
    shootSeq_.AppendInterval(static_cast<float>(swing.seconds));
    if (start != ConfPvpGroundTypeEnum::GREEN) {
        shootSeq_.AppendCallback([this] { FlyBallAway(); })
            .AppendInterval(static_cast<float>(ShotTimes::kFlightSeconds));
    }
    shootSeq_.AppendCallback(std::move(onEnded));
}

// The sequence starts only inside `rolled`, as the length of the roll is not known here. `onEnded`
// comes kPauseAfterRollSeconds after that call, and not at all if `roll` never makes it.
void ShotShow::PlayShootAnim(const std::function<void(std::function<void()> rolled)>& roll,
                             std::function<void()> onEnded) {
    AudioManager::Instance().PlaySound(SoundId::LG_SHOOT_PUTTER_SHORT);
    shootSeq_.Kill();
    roll([this, ended = std::move(onEnded)] {
        shootSeq_ = Tweens::NewSequence(this);
        shootSeq_.AppendInterval(static_cast<float>(ShotTimes::kPauseAfterRollSeconds)).AppendCallback(ended);
    });
}

int ShotShow::FlightHeight(const HoleReport::Strikes& strikes) const {
    return fight->mapInfo ? GetLastFlightData(*fight->mapInfo, strikes, fight->extraGame.HasStarted()).height : 0;
}

// The ball leaves the strip from where the swing's clip has moved it. Meanwhile the strip plays the clips of the
// flight.
void ShotShow::FlyBallAway() {
    // Read this before the next clip and the resize can move the ball.
    const Vec3 start = RectTransform::Of(strip->GetNode()->FindOrThrow("World/Ball"))->WorldPosition();
    strip->Play("ShotStrip/rise");
    strip->Queue("ShotStrip/flight", true);  // loops, as the server's reply may be late
    std::optional<int> height;
    // While the result is unknown, `height` stays empty and the strip keeps to the usual clip.
    // With a result, 1 yard gives the hop, 3 yards the low flight, and 5 yards no variant. Without
    // map data the height is 0, so it counts as a hop.
    if (fight->pendingStrike.IsResultKnown()) height = FlightHeight(MyStrikesOnCurrentHole());
    if (height && *height <= kMaxLowYards) {
        strip->Play(*height <= kMaxHopYards ? "ShotStrip/hop" : "ShotStrip/low", false, kVariantTrack);
    }
    ResizeClipPlayer(false, LandBall::kStripShrinkSeconds);
    landBall->FlyAway(*fight, {start.x, start.y}, height);
}

void ShotShow::PlaySpeakerSoundOnShoot(int strength) {
    if (const char* voice = GetShotAnnouncementSound(strength); *voice) AudioManager::Instance().PlaySoundMixing(voice);
}

// ── the landing ──

void ShotShow::PlayLandAnim(bool isFormGreen, std::function<void()> onLanded, std::function<void()> onRested) {
    // The result is read once, here. The callback below works on the captured strokes, ground and
    // error instead of asking the match again after the pause.
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    const bool isTooFast = !strikes.empty() && strikes.rbegin()->error() == proto::StrikeData::PUTTER_LARGE;
    const auto end = static_cast<ConfPvpGroundTypeEnum>(LG::Match().GetMyLastGroundType(true));
    const ShotTimes::LandingAnimation landing = ShotTimes::LandingAnimationOn(fight->startGroundType, end, isTooFast);
    // On the green, the clip starts at time 0 and `landed` counts from there. Elsewhere the clip
    // starts kFallSeconds before touchdown, and `landed` counts from touchdown. If the pause were
    // 1 s and the fall 0.4 s, the clip would start at 0.6 s. The pause must not be shorter than
    // the fall, or that start would be negative.
    const double touchdown = isFormGreen ? ShotTimes::kFallSeconds : ShotTimes::kPauseBeforeLandingSeconds,
                 landed = landing.seconds + (isFormGreen ? 0 : ShotTimes::kPauseBeforeLandingSeconds);
    const auto callAt = [this](double seconds, std::function<void()> call) {
        landSeq_.InsertCallback(static_cast<float>(seconds), std::move(call));
    };
    landSeq_.Kill();
    landSeq_ = Tweens::NewSequence(this);
    callAt(touchdown - ShotTimes::kFallSeconds, [this, landing, end, isFormGreen, isTooFast, strikes] {
        const bool isOpen = stripWindow->GetNode()->IsActiveSelf();
        // After a flight, players watch how the ball comes down on the land, so the strip must leave that visible.
        ResizeClipPlayer(isFormGreen, isOpen ? 0.3f : 0);
        PlayClip(landing.clip);
        if (isFormGreen && end == ConfPvpGroundTypeEnum::HOLE) {
            const int overPar = HoleReport::CountStrokes(strikes) - fight->hole.par;
            strip->Play(VariantAfterHoledPutt(overPar), false, kVariantTrack);
        }
        if (end == ConfPvpGroundTypeEnum::GREEN && !isTooFast) PlaceFlag(strikes);
        if (!isFormGreen && end != ConfPvpGroundTypeEnum::HOLE && FlightHeight(strikes) <= kMaxHopYards) {
            const bool isFairway = end == ConfPvpGroundTypeEnum::FAIRWAY;  // where balls hop most
            strip->Play(isFairway ? "ShotStrip/hopOnFairway" : "ShotStrip/hopLands", false, kVariantTrack);
        }
        const char* const voice =
            end == ConfPvpGroundTypeEnum::GREEN ? GetGreenAnnouncementSound(strikes, fight->hole.par) : "";
        if (*voice) AudioManager::Instance().PlaySoundMixing(voice);
        PlaySoundAfter(landing.soundAt, landing.soundId);
    });
    if (onRested) callAt(landed - kWalkSeconds, std::move(onRested));
    callAt(landed, [this, call = std::move(onLanded)] {
        // Hide first, then call: if the caller starts the next clip, PlayClip stops the fade. In
        // the other order, the fade would hide that clip.
        HideClipPlayer();
        call();
    });
}

// The ball rests in the middle of the strip. Its flag stands there as near as it really does: before the ball or, when
// that has gone past it, behind. Far ones are small.
void ShotShow::PlaceFlag(const HoleReport::Strikes& strikes) {
    // Gap and size approach their limits smoothly, so even a distant flag stays within 185 units.
    // At 2 yards the gap is 55 + 130 * 2 / 8 = 87.5 and the size 8 / 10 = 0.8; at 6 yards the gap
    // is halfway, 120.
    constexpr float kSmallestGap = 55, kWidestGap = 185;       // units from the ball
    constexpr float kHalfWidestYards = 6, kHalfSizeYards = 8;  // from the hole
    constexpr float kFootHeight = -42;                         // of the flag, in the strip
    if (!fight->mapInfo) return;
    const MapInfo& map = *fight->mapInfo;
    const Lie lie{strikes.rbegin()->x(), strikes.rbegin()->y()};
    const Vector2Double start = PositionOf(map, GetPreviousLie(map, strikes, fight->extraGame.HasStarted())),
                        ball = PositionOf(map, lie);
    // The sign of this dot product tells whether the hole still lies ahead in the direction of the
    // stroke. From 0 with the hole at 100, a ball at 90 gives 10 * 90 > 0, and one at 110 gives
    // -10 * 110 < 0, so it has gone past.
    const bool isPast =
        (map.holePos.x - ball.x) * (ball.x - start.x) + (map.holePos.y - ball.y) * (ball.y - start.y) < 0;
    const auto yards = static_cast<float>(MetersToYards(MetersToHole(map, lie)));
    const float gap = std::lerp(kSmallestGap, kWidestGap, yards / (yards + kHalfWidestYards)),
                size = kHalfSizeYards / (yards + kHalfSizeYards);
    RectTransform* const hole = RectTransform::Of(strip->GetNode()->FindOrThrow("World/Hole"));
    hole->SetAnchoredPosition({isPast ? -gap : gap, kFootHeight * (1 - size)});
    hole->SetScale({size, size, 1});
}

void ShotShow::PlayWaitAnim() {
    Node* const window = stripWindow->GetNode();
    // An open strip keeps its size. A hidden one may still be large from an earlier stroke, and
    // needs no tween as nobody sees the change.
    if (!window->IsActiveSelf()) ResizeClipPlayer(false, 0);
    PlayClip("wait", true);
}

void ShotShow::HideClipPlayer() {
    Motion::Alpha(Group::Of(stripWindow->GetNode()), 0, kStripFadeSeconds).OnComplete([this] {
        stripWindow->GetNode()->SetActive(false);
    });
}

Tween ShotShow::AnimateNumber(Text* label, double from, double to, float seconds) {
    return Tweens::Make(
        label, seconds, [] {},
        [=](float fraction) { label->text = Utility::SafeFormat("{0:F1}", from + (to - from) * fraction); });
}

void ShotShow::PlayDataChangeAnim() {
    if (!fight->mapInfo) return;
    const FlightData data = GetLastFlightData(*fight->mapInfo, MyStrikesOnCurrentHole(), fight->extraGame.HasStarted());
    flyDataRpmNumText->text = Utility::SafeFormat("{0} rpm", data.rpm);
    flyDataHeightNumText->text = std::to_string(data.height);
    flyDataYardsNumText->text = "0";
    Group* const group = Group::Of(flyDataMovePanel->GetNode());
    dataChangeSeq_.Kill();
    // Append waits for what comes before, and Join runs alongside it. The panel slides in as it
    // appears, the yards count up in 0.6 s and 0.2 s, the result stays for 1 s, and the panel
    // leaves: 2.2 s in all.
    dataChangeSeq_ = Tweens::NewSequence(this);
    dataChangeSeq_.Append(Motion::Alpha(group, 1, 0.2f))
        .Join(Motion::LocalX(flyDataMovePanel, 0, 0.2f))
        .Append(AnimateNumber(flyDataYardsNumText, 0, data.carry, 0.6f))
        .Append(AnimateNumber(flyDataYardsNumText, data.carry, data.total, 0.2f))
        .AppendInterval(1)
        .Append(Motion::Alpha(group, 0, 0.2f))
        .Join(Motion::LocalX(flyDataMovePanel, -300, 0.2f));
}

void ShotShow::Clear() {
    shootSeq_.Kill();
    landSeq_.Kill();
    dataChangeSeq_.Kill();
    for (const Tween& sound : std::exchange(pendingSounds_, {})) sound.Kill();
    stripWindow->GetNode()->SetActive(false);
    Extensions::SetAlpha(flyDataMovePanel->GetNode(), 0);
    // With the zero alpha, this is the state from which PlayDataChangeAnim slides in. OnCreate
    // calls Clear too, so it also holds before the first stroke.
    const Vec3 panelPosition = flyDataMovePanel->LocalPosition();
    flyDataMovePanel->SetLocalPosition({-300, panelPosition.y, panelPosition.z});
}
