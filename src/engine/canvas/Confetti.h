// Coloured paper that bursts from the middle of its rectangle and falls.
#pragma once

#include "engine/canvas/Graphic.h"

class Confetti final : public Graphic {
public:
    Confetti() : Graphic(false) {}
    Value<int> pieces{this, "pieces", 80};
    Value<float> seconds{this, "seconds", 3};  // duration of a burst
    Value<bool> loop{this, "loop", false};
    Value<bool> playOnEnable{this, "playOnEnable", false};

    void Play();  // does nothing while it is playing
    void Stop();  // removes all pieces immediately
    void Restart();
    bool IsPlaying() const { return !pieces_.empty(); }

    void Draw(Brush& brush) override;
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void OnFrame() override;

private:
    struct Piece {
        Vec2 position, speed;
        float spin, phase, size;
        Color color;
    };
    std::vector<Piece> pieces_;
    float time_ = 0;
};
