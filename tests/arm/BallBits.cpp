// Checks that balls fly alike on all processors: ball_bits prints strokes, ball_bits FILE compares them with FILE.
#include "league/ball/BallBits.h"

int main(int argc, char** argv) {
    if (argc < 2) {
        for (const std::string& stroke : BallBits::Play()) std::puts(stroke.c_str());
        return 0;
    }
    const auto others = BallBits::DifferingStrokes(argv[1]);
    if (!others.empty()) {
        std::printf("%zu of %d strokes differ; the first one is stroke %d\n", others.size(), BallBits::kStrokes,
                    others[0]);
    }
    return others.empty() ? 0 : 1;
}
