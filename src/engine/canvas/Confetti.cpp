/*
 * Simulates a burst of paper frame by frame. Play fills pieces_ with positions relative to the
 * middle of the rectangle, OnFrame moves them and ends or repeats the burst, and Draw works out
 * tumbling and fading from time_ and the values each piece got at its start. A burst counts as
 * running while pieces_ is not empty, so with `pieces` at 0 nothing plays.
 */
#include "engine/canvas/Confetti.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/canvas/Brush.h"

namespace {
constexpr float kGravity = 700, kDrag = 0.35f;  // units per second squared; part of the speed left after a second
constexpr Color kPaperColors[] = {{0.898f, 0.702f, 0.263f, 1},
                                  {0.184f, 0.620f, 0.357f, 1},
                                  {0.890f, 0.176f, 0.110f, 1},
                                  {0.239f, 0.494f, 0.651f, 1},
                                  {0.965f, 0.945f, 0.894f, 1}};
}  // namespace

void Confetti::Play() {
    if (IsPlaying()) return;
    time_ = 0;
    const Vec2 size = Rect()->Size();
    for (int i = 0; i < pieces; ++i) {
        const float angle = Random::Range(0.15f, 0.85f) * 3.14159265f;  // pieces fly up and to both sides
        // Grows with the mean of width and height: a rectangle of 300 by 500 gives 200 to 600
        // units per second.
        const float speed = Random::Range(0.5f, 1.5f) * (size.x + size.y) / 2;
        pieces_.push_back({{0, 0},
                           Vec2{std::cos(angle), std::sin(angle)} * speed,
                           Random::Range(4.0f, 12.0f),
                           Random::Range(0.0f, 6.28f),
                           Random::Range(8.0f, 16.0f),
                           kPaperColors[Random::Range(0, static_cast<int>(std::size(kPaperColors)))]});
    }
}

void Confetti::Stop() { pieces_.clear(); }

void Confetti::Restart() {
    // Play returns at once while pieces exist, so they have to go first.
    Stop();
    Play();
}

void Confetti::OnEnable() {
    if (playOnEnable) Play();
}

void Confetti::OnFrame() {
    if (!IsPlaying()) return;
    const float delta = Clock::DeltaTime();
    time_ += delta;
    if (time_ >= seconds) return loop ? Restart() : Stop();
    // A power of the frame time keeps the drag independent of the frame rate: two half frames
    // multiply to the same factor as a whole one.
    const float speedFactor = std::pow(kDrag, delta);
    for (Piece& piece : pieces_) {
        piece.speed = piece.speed * speedFactor + Vec2{0, -kGravity * delta};
        piece.position = piece.position + piece.speed * delta;
    }
}

void Confetti::Draw(Brush& brush) {
    const Box box = Rect()->LocalBox();
    const Vec2 middle{box.x + box.width / 2, box.y + box.height / 2};
    const float remaining = 1 - time_ / seconds;
    // The last quarter fades out: with 3 seconds, from 2.25 seconds on.
    const float alpha = remaining < 0.25f ? remaining * 4 : 1;
    for (const Piece& piece : pieces_) {
        // Tumbling paper looks like a box whose height shrinks and grows.
        const float tilt = std::cos(piece.phase + piece.spin * time_);
        const float height = piece.size * (0.15f + 0.85f * std::abs(tilt));
        const Vec2 position = middle + piece.position;
        // A negative tilt shows the back of the paper, which is darker.
        Color color = piece.color * (tilt < 0 ? 0.8f : 1.0f);
        color.a = alpha;
        brush.Fill({position.x - piece.size / 2, position.y - height / 2, piece.size, height}, color);
    }
}
