// Plays recorded motion: a clip moves named child nodes by key frames. assets/Clips/NAME.xml:
//     <Clip length="1.2">
//       <Node path="Ball">  <Key t="0" x="0" y="0" scale="1" turn="0" alpha="1"/>  <Key t="0.5" y="80" ease="OutQuad"/>
//       </Node>
//     </Clip>
// A key may leave out what it does not change; `sprite` is set when its key is reached.
#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Field.h"

struct Clip;

class ClipPlayer final : public Component {
public:
    Value<std::string> clip{this, "clip"};  // played when the node appears
    Value<bool> loop{this, "loop", false};
    Value<float> speed{this, "speed", 1};
    Value<bool> backwards{this, "backwards", false};

    Signal<void(const std::string&)> onEnd;  // a clip has ended; each round of a looping one

    // Tracks run side by side; a later one writes last. A missing clip is logged once and ends in the next frame.
    void Play(const std::string& name, bool loops = false, int track = 0);
    void Queue(const std::string& name, bool loops = false, int track = 0);  // after the present one
    void Clear(int track);
    void Clear();
    bool Playing(int track = 0) const;
    float Time(int track = 0) const;               // seconds into the clip
    void SetTime(float seconds, int track = 0);    // shows that moment at once
    static float Length(const std::string& name);  // seconds; 0 when missing

    void OnEnable() override;
    void OnFrame() override;
    ClipPlayer();
    ~ClipPlayer() override;

private:
    struct Track;
    void Apply(const Track& track);
    std::vector<Track> tracks_;
};
