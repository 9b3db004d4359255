// Plays recorded motion: a clip moves named child nodes by key frames. assets/Clips/NAME.xml:
//     <Clip length="1.2">
//       <Node path="Ball">  <Key t="0" x="0" y="0" scale="1" turn="0" alpha="1"/>  <Key t="0.5" y="80" ease="OutQuad"/>
//       </Node>
//     </Clip>
// A key may leave out what it does not change. `scaleX` and `scaleY` scale one direction only. `sprite` and `color`
// (#RRGGBB) are set when their key is reached.
#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Field.h"

struct Clip;

class ClipPlayer final : public Component {
public:
    Value<std::string> clip{this, "clip"};  // played when the node appears
    Value<bool> loop{this, "loop", false};  // repeats `clip`
    Value<float> speed{this, "speed", 1};
    Value<bool> backwards{this, "backwards", false};

    Signal<void(const std::string&)> onEnd;  // raised when a clip that does not loop has ended

    // Tracks play at the same time; a higher one overrides lower ones. A missing clip is logged once and ends in the
    // next frame.
    void Play(const std::string& name, bool loops = false, int track = 0);
    // Plays a clip after the current one. A looping clip then stops at the end of its current loop.
    void Queue(const std::string& name, bool loops = false, int track = 0);
    // Stops a track, or all tracks, and empties the queue. onEnd is not raised, and the nodes stay where they are.
    void Clear(int track);
    void Clear() { tracks_.clear(); }
    bool IsPlaying(int track = 0) const;
    float Time(int track = 0) const;               // seconds into the clip
    void SetTime(float seconds, int track = 0);    // shows that moment immediately
    static float Length(const std::string& name);  // seconds; 0 when missing

    void OnEnable() override;
    void OnFrame() override;

private:
    struct QueuedClip {
        std::string name;
        bool loops = false;
    };
    struct Track {
        QueuedClip playing;
        std::shared_ptr<const Clip> clip;  // null when nothing plays or the clip is missing
        float time = 0;
        std::vector<QueuedClip> queue;
        bool active = false;
    };
    Track* FindActiveTrack(int track);
    void StartClip(Track& track, const QueuedClip& queued);
    void ApplyToNodes(const Track& track);
    std::vector<Track> tracks_;
};
