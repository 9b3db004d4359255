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
using Course = std::vector<Key>;  // the values of one property over time

float At(const Course& course, float time) {
    const auto next =
        std::upper_bound(course.begin(), course.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (next == course.begin()) return next->value;
    if (next == course.end()) return course.back().value;
    const Key& last = *std::prev(next);
    return last.value +
           (next->value - last.value) * EaseValue(next->ease, (time - last.time) / (next->time - last.time));
}

struct Part {
    std::string path;  // path from the ClipPlayer's node to the animated one; empty: the ClipPlayer's own
    Course x, y, scaleX, scaleY, turn, alpha;
    std::vector<std::pair<float, SpritePtr>> sprites;
    std::vector<std::pair<float, Color>> colors;
};
}  // namespace

struct Clip {
    float length = 0;
    std::vector<Part> parts;
};

namespace {
void Take(Course& course, const pugi::xml_node& key, const char* name, float time, Ease ease) {
    if (const auto given = key.attribute(name)) course.push_back({time, given.as_float(), ease});
}

std::shared_ptr<const Clip> Load(const std::string& name) {
    const std::string file = Resources::Find("Clips/" + name, ResourceKind::Template);
    if (file.empty()) {
        Log::Warning("There is no clip \"" + name + "\"");
        return nullptr;
    }
    pugi::xml_document document;
    if (const std::string fault = ReadXml(file, document); !fault.empty()) {
        Log::Error(fault);
        return nullptr;
    }
    auto clip = std::make_shared<Clip>();
    const auto root = document.document_element();
    for (const auto& node : root.children("Node")) {
        Part part;
        part.path = node.attribute("path").as_string();
        for (const auto& key : node.children("Key")) {
            const float time = key.attribute("t").as_float();
            const Ease ease = EnumFromName<Ease>(key.attribute("ease").as_string()).value_or(Ease::Linear);
            Take(part.x, key, "x", time, ease);
            Take(part.y, key, "y", time, ease);
            Take(part.scaleX, key, "scale", time, ease);
            Take(part.scaleY, key, "scale", time, ease);
            Take(part.scaleX, key, "scaleX", time, ease);
            Take(part.scaleY, key, "scaleY", time, ease);
            Take(part.turn, key, "turn", time, ease);
            Take(part.alpha, key, "alpha", time, ease);
            if (const auto sprite = key.attribute("sprite"))
                part.sprites.emplace_back(time, FindSprite(sprite.as_string()));
            if (Color color; field::Read(key.attribute("color").as_string(), color))
                part.colors.emplace_back(time, color);
            clip->length = std::max(clip->length, time);
        }
        clip->parts.push_back(std::move(part));
    }
    clip->length = root.attribute("length").as_float(clip->length);
    return clip;
}

std::shared_ptr<const Clip> Get(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const Clip>> clips;
    const auto [found, isNew] = clips.try_emplace(name);
    if (isNew) found->second = Load(name);
    return found->second;
}
}  // namespace

float ClipPlayer::Length(const std::string& name) {
    const auto clip = Get(name);
    return clip ? clip->length : 0;
}

ClipPlayer::Track* ClipPlayer::Find(int track) {
    return track >= 0 && track < static_cast<int>(tracks_.size()) && tracks_[track].active ? &tracks_[track] : nullptr;
}

void ClipPlayer::Begin(Track& track, const Named& named) {
    track.playing = named;
    track.clip = Get(named.name);
    track.time = backwards && track.clip ? track.clip->length : 0;
    track.active = true;
    Apply(track);
}

void ClipPlayer::Play(const std::string& name, bool loops, int track) {
    if (track < 0) return;
    if (track >= static_cast<int>(tracks_.size())) tracks_.resize(track + 1);
    tracks_[track].next.clear();
    Begin(tracks_[track], {name, loops});
}

void ClipPlayer::Queue(const std::string& name, bool loops, int track) {
    Track* running = Find(track);
    if (!running) return Play(name, loops, track);
    running->next.push_back({name, loops});
}

void ClipPlayer::Clear(int track) {
    if (Track* running = Find(track)) *running = {};
}

bool ClipPlayer::Playing(int track) const { return const_cast<ClipPlayer*>(this)->Find(track); }

float ClipPlayer::Time(int track) const {
    const Track* running = const_cast<ClipPlayer*>(this)->Find(track);
    return running ? running->time : 0;
}

void ClipPlayer::SetTime(float seconds, int track) {
    Track* running = Find(track);
    if (!running || !running->clip) return;
    running->time = std::clamp(seconds, 0.0f, running->clip->length);
    Apply(*running);
}

void ClipPlayer::OnEnable() {
    if (!clip->empty()) Play(clip, loop);
}

void ClipPlayer::OnFrame() {
    const float step = Clock::Delta() * speed * (backwards ? -1.0f : 1.0f);
    std::vector<std::string> ended;
    for (Track& track : tracks_) {
        if (!track.active) continue;
        const float length = track.clip ? track.clip->length : 0;
        track.time += step;
        const bool over = step < 0 ? track.time <= 0 : track.time >= length;
        if (over && (step != 0 || length == 0)) {
            const float beyond = step < 0 ? -track.time : track.time - length;
            track.time = std::clamp(track.time, 0.0f, length);
            const bool goesOn = track.playing.loops && track.next.empty() && length > 0;
            if (goesOn) {
                const float into = std::fmod(beyond, length);
                track.time = step < 0 ? length - into : into;
            }
            Apply(track);
            if (goesOn) continue;
            if (!track.playing.loops || length == 0) ended.push_back(track.playing.name);
            if (track.next.empty()) {
                track.active = false;
                continue;
            }
            const Named next = track.next.front();
            track.next.erase(track.next.begin());
            Begin(track, next);
            continue;
        }
        Apply(track);
    }
    const Ref<ClipPlayer> self = this;
    for (const auto& name : ended) {
        if (self) onEnd.Raise(name);
    }
}

void ClipPlayer::Apply(const Track& track) {
    if (!track.clip) return;
    for (const Part& part : track.clip->parts) {
        Node* node = part.path.empty() ? GetNode() : GetNode()->Find(part.path);
        if (!node) continue;
        RectTransform* rect = RectTransform::Of(node);
        Vec2 place = rect->AnchoredPosition();
        if (!part.x.empty()) place.x = At(part.x, track.time);
        if (!part.y.empty()) place.y = At(part.y, track.time);
        rect->SetAnchoredPosition(place);
        Vec3 scale = rect->Scale();
        if (!part.scaleX.empty()) scale.x = At(part.scaleX, track.time);
        if (!part.scaleY.empty()) scale.y = At(part.scaleY, track.time);
        rect->SetScale(scale);
        if (!part.turn.empty()) rect->SetRotation(At(part.turn, track.time));
        if (!part.alpha.empty()) Group::Of(node)->alpha = At(part.alpha, track.time);
        auto* image = part.sprites.empty() && part.colors.empty() ? nullptr : node->Get<Image>();
        if (!image) continue;
        for (const auto& [time, sprite] : part.sprites) {
            if (time <= track.time) image->sprite = sprite;
        }
        for (const auto& [time, color] : part.colors) {
            if (time <= track.time) image->color = color;
        }
    }
}
