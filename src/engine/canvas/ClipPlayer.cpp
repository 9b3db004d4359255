/*
 * Plays keyframe clips, read from XML, on a node and the nodes below it. GetClip loads each clip
 * once and shares it; Play or Queue puts it on a track, OnFrame moves the time of the active
 * tracks, and ApplyToNodes writes the values for that time into positions, scales, rotations,
 * alphas and images. OnFrame applies the tracks in index order, so the higher one wins when two
 * animate the same property. Clips that have ended are reported through onEnd after all tracks
 * have moved.
 */
#include "engine/canvas/ClipPlayer.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/XmlFile.h"
#include "engine/scene/Tween.h"

namespace {
struct Key {
    float time, value;
    Ease ease;  // between the key before and this one
};
using Curve = std::vector<Key>;  // the values of one property over time

// The curve must not be empty and its keys must rise in time; LoadClip keeps the order of the
// file. Linear keys of 10 at 0 s and 20 at 2 s give 10 + 10 * 0.25 = 12.5 at 0.5 s.
float ValueAt(const Curve& curve, float time) {
    const auto next =
        std::upper_bound(curve.begin(), curve.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (next == curve.begin()) return next->value;
    if (next == curve.end()) return curve.back().value;
    // Here previous.time <= time < next.time, so the division below is never by zero, even when
    // two keys share a time.
    const Key& previous = *std::prev(next);
    return previous.value + (next->value - previous.value) *
                                EaseValue(next->ease, (time - previous.time) / (next->time - previous.time));
}

// An empty curve or list leaves that property of the node alone.
struct AnimatedNode {
    std::string path;  // path from the ClipPlayer's node to the animated one; empty: the ClipPlayer's own
    Curve x, y, scaleX, scaleY, rotation, alpha;
    std::vector<std::pair<float, SpritePtr>> sprites;
    std::vector<std::pair<float, Color>> colors;
};
}  // namespace

struct Clip {
    float length = 0;
    std::vector<AnimatedNode> nodes;
};

namespace {
// Adds a key only if the attribute exists, so each property has its own key times.
void ReadKey(Curve& curve, const pugi::xml_node& key, const char* name, float time, Ease ease) {
    if (const auto attribute = key.attribute(name)) curve.push_back({time, attribute.as_float(), ease});
}

std::shared_ptr<const Clip> LoadClip(const std::string& name) {
    const std::string file = Resources::Find("Clips/" + name, ResourceKind::Template);
    if (file.empty()) {
        Log::Warning("There is no clip \"" + name + "\"");
        return nullptr;
    }
    pugi::xml_document document;
    std::string errorMessage;
    if (!ReadXml(file, document, errorMessage)) {
        Log::Error(errorMessage);
        return nullptr;
    }
    auto clip = std::make_shared<Clip>();
    const auto root = document.document_element();
    for (const auto& node : root.children("Node")) {
        AnimatedNode animated;
        animated.path = node.attribute("path").as_string();
        for (const auto& key : node.children("Key")) {
            const float time = key.attribute("t").as_float();
            const Ease ease = EnumFromName<Ease>(key.attribute("ease").as_string()).value_or(Ease::Linear);
            ReadKey(animated.x, key, "x", time, ease);
            ReadKey(animated.y, key, "y", time, ease);
            ReadKey(animated.scaleX, key, "scale", time, ease);
            ReadKey(animated.scaleY, key, "scale", time, ease);
            ReadKey(animated.scaleX, key, "scaleX", time, ease);
            ReadKey(animated.scaleY, key, "scaleY", time, ease);
            ReadKey(animated.rotation, key, "turn", time, ease);
            ReadKey(animated.alpha, key, "alpha", time, ease);
            if (const auto sprite = key.attribute("sprite"))
                animated.sprites.emplace_back(time, FindSprite(sprite.as_string()));
            if (Color color; field::Read(key.attribute("color").as_string(), color))
                animated.colors.emplace_back(time, color);
            clip->length = std::max(clip->length, time);
        }
        clip->nodes.push_back(std::move(animated));
    }
    // Without a length attribute the clip ends at its latest key; a greater length holds the last
    // values until then.
    clip->length = root.attribute("length").as_float(clip->length);
    return clip;
}

// A failed load is stored as null too, so it is logged once and never tried again.
std::shared_ptr<const Clip> GetClip(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const Clip>> clips;
    const auto [found, isNew] = clips.try_emplace(name);
    if (isNew) found->second = LoadClip(name);
    return found->second;
}
}  // namespace

float ClipPlayer::Length(const std::string& name) {
    const auto clip = GetClip(name);
    return clip ? clip->length : 0;
}

ClipPlayer::Track* ClipPlayer::FindActiveTrack(int track) {
    return track >= 0 && track < static_cast<int>(tracks_.size()) && tracks_[track].active ? &tracks_[track] : nullptr;
}

// A clip that could not be loaded still makes the track active; its length counts as 0, so the
// next OnFrame ends it and goes on with the queue.
void ClipPlayer::StartClip(Track& track, const QueuedClip& queued) {
    track.playing = queued;
    track.clip = GetClip(queued.name);
    track.time = backwards && track.clip ? track.clip->length : 0;
    track.active = true;
    ApplyToNodes(track);
}

void ClipPlayer::Play(const std::string& name, bool loops, int track) {
    if (track < 0) return;
    if (track >= static_cast<int>(tracks_.size())) tracks_.resize(track + 1);
    tracks_[track].queue.clear();
    StartClip(tracks_[track], {name, loops});
}

void ClipPlayer::Queue(const std::string& name, bool loops, int track) {
    Track* activeTrack = FindActiveTrack(track);
    if (!activeTrack) return Play(name, loops, track);
    activeTrack->queue.push_back({name, loops});
}

// The nodes keep the values last applied, and onEnd is not raised.
void ClipPlayer::Clear(int track) {
    if (Track* activeTrack = FindActiveTrack(track)) *activeTrack = {};
}

bool ClipPlayer::IsPlaying(int track) const { return const_cast<ClipPlayer*>(this)->FindActiveTrack(track); }

float ClipPlayer::Time(int track) const {
    const Track* activeTrack = const_cast<ClipPlayer*>(this)->FindActiveTrack(track);
    return activeTrack ? activeTrack->time : 0;
}

void ClipPlayer::SetTime(float seconds, int track) {
    Track* activeTrack = FindActiveTrack(track);
    if (!activeTrack || !activeTrack->clip) return;
    activeTrack->time = std::clamp(seconds, 0.0f, activeTrack->clip->length);
    ApplyToNodes(*activeTrack);
}

void ClipPlayer::OnEnable() {
    if (!clip->empty()) Play(clip, loop);
}

void ClipPlayer::OnFrame() {
    const float delta = Clock::DeltaTime() * speed * (backwards ? -1.0f : 1.0f);
    std::vector<std::string> ended;
    for (Track& track : tracks_) {
        if (!track.active) continue;
        const float length = track.clip ? track.clip->length : 0;
        track.time += delta;
        const bool isAtEnd = delta < 0 ? track.time <= 0 : track.time >= length;
        // While delta is 0, a clip at its end has not finished: played backwards it starts there,
        // and would end at once. Clips of length 0 end anyway.
        if (isAtEnd && (delta != 0 || length == 0)) {
            const float overshoot = delta < 0 ? -track.time : track.time - length;
            track.time = std::clamp(track.time, 0.0f, length);
            // Once another clip is waiting, a looping one stops repeating at the end of its
            // current round.
            const bool isRepeating = track.playing.loops && track.queue.empty() && length > 0;
            if (isRepeating) {
                // With length 2, a step to 2.2 s gives 0.2, and backwards a step to -0.2 s gives
                // 1.8. The fmod also copes with steps longer than the whole clip.
                const float secondsIntoLoop = std::fmod(overshoot, length);
                track.time = delta < 0 ? length - secondsIntoLoop : secondsIntoLoop;
            }
            // Applied before the next clip starts, so what that clip doesn't animate keeps the
            // exact end values.
            ApplyToNodes(track);
            if (isRepeating) continue;
            if (!track.playing.loops || length == 0) ended.push_back(track.playing.name);
            if (track.queue.empty()) {
                track.active = false;
                continue;
            }
            // Copied, because erase destroys the queue's first element.
            const QueuedClip next = track.queue.front();
            track.queue.erase(track.queue.begin());
            StartClip(track, next);
            continue;
        }
        ApplyToNodes(track);
    }
    // Handlers run only now, because they may call Play, which can resize tracks_ during the loop.
    // One may also destroy this player, so self is checked before each call.
    const Ref<ClipPlayer> self = this;
    for (const auto& name : ended) {
        if (self) onEnd.Raise(name);
    }
}

void ClipPlayer::ApplyToNodes(const Track& track) {
    if (!track.clip) return;
    for (const AnimatedNode& animated : track.clip->nodes) {
        Node* node = animated.path.empty() ? GetNode() : GetNode()->Find(animated.path);
        if (!node) continue;
        RectTransform* rect = RectTransform::Of(node);
        Vec2 position = rect->AnchoredPosition();
        if (!animated.x.empty()) position.x = ValueAt(animated.x, track.time);
        if (!animated.y.empty()) position.y = ValueAt(animated.y, track.time);
        rect->SetAnchoredPosition(position);
        Vec3 scale = rect->Scale();
        if (!animated.scaleX.empty()) scale.x = ValueAt(animated.scaleX, track.time);
        if (!animated.scaleY.empty()) scale.y = ValueAt(animated.scaleY, track.time);
        rect->SetScale(scale);
        if (!animated.rotation.empty()) rect->SetRotation(ValueAt(animated.rotation, track.time));
        if (!animated.alpha.empty()) Group::Of(node)->alpha = ValueAt(animated.alpha, track.time);
        auto* image = animated.sprites.empty() && animated.colors.empty() ? nullptr : node->Get<Image>();
        if (!image) continue;
        // The last key in the list whose time has come wins. Before the first one the image keeps
        // its sprite, even one set in the previous round of a loop.
        for (const auto& [time, sprite] : animated.sprites) {
            if (time <= track.time) image->sprite = sprite;
        }
        for (const auto& [time, color] : animated.colors) {
            if (time <= track.time) image->color = color;
        }
    }
}
