// The engine: a frame drawn and not drawn, lists, layout and templates.
#include <cmath>

#include "Ratio.h"
#include "app/Game.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Fonts.h"
#include "engine/sdl/Platform.h"
#include "engine/sdl/SdlPainter.h"
#include "engine/template/Templates.h"

namespace {
// Compares pieces of the engine's work with plainer work that is measured beside them. A Recorder
// takes the place of the canvas's painter: it passes calls on to the SDL painter, and for one
// frame also keeps the copies and lines of text. Replaying these is the baseline for drawing the
// board. The recorder's seen flag then tells the scene whether anybody would see a frame, and the
// later checks open other gallery pages for lists, layout and templates.
constexpr double kFrame = 1.0 / 60;

// Draws like the real one, and writes down which texture went where.
class Recorder final : public Painter {
public:
    struct Piece {
        SDL_Texture* texture;
        SDL_Rect from, to;
    };
    SdlPainter real{nullptr};
    // main sets records for exactly one frame. If it stayed on, the pieces of several frames would
    // pile up and the baseline would copy more than one frame does.
    bool records = false, seen = true;
    std::vector<Piece> pieces;

    bool Seen() const override { return seen; }
    void Begin(int width, int height, bool picture) override { real.Begin(width, height, picture); }
    void End() override { real.End(); }
    void Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) override {
        auto* const picture = static_cast<Picture*>(texture.get());
        // Fills, triangles and masks are not kept, and neither is the paint, so the replay is only
        // the plain copying within a frame. A null texture is passed on but not recorded.
        if (records && picture) pieces.push_back({picture->Drawn(real.Renderer(), 1), Whole(source), Whole(target)});
        real.Copy(texture, source, target, paint);
    }
    void Fill(const Box& target, Color color) override { real.Fill(target, color); }
    void Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                   const Paint& paint) override {
        real.Triangles(texture, vertices, indices, paint);
    }
    void Text(const TextRun& run, Vec2 baseline, float scale, const Affine* turn) override {
        if (records) {
            int ascent = 0;
            // The whole line becomes one texture here, so the replay pays for one copy and not for
            // drawing letters.
            const SurfacePtr line(
                Fonts::Draw(run.text, Fonts::StyleOf(run.size * scale, run.bold), {255, 255, 255, 255}, ascent));
            if (line) {
                pieces.push_back(
                    {SDL_CreateTextureFromSurface(real.Renderer(), line.get()),
                     {0, 0, line->w, line->h},
                     {static_cast<int>(baseline.x), static_cast<int>(baseline.y) - ascent, line->w, line->h}});
            }
        }
        real.Text(run, baseline, scale, turn);
    }
    TexturePtr Letters(const TextRun& run, float scale, float& ascent) override {
        return real.Letters(run, scale, ascent);
    }
    void PushClip(const Box& box) override { real.PushClip(box); }
    void PopClip() override { real.PopClip(); }
    void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) override {
        real.PushMask(box, shape, radius, inverse);
    }
    void PopMask() override { real.PopMask(); }
    TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) override {
        return real.MakeTexture(width, height, pixels);
    }
    TexturePtr Snapshot() override { return real.Snapshot(); }
    bool Save(const std::string& file) override { return real.Save(file); }

private:
    static SDL_Rect Whole(const Box& box) {
        // lround takes halves away from zero, so 10.5 becomes 11. Position and size are rounded
        // separately.
        const auto round = [](float value) { return static_cast<int>(std::lround(value)); };
        return {round(box.x), round(box.y), round(box.width), round(box.height)};
    }
};

// The same way for each number of rows, 400 units in 20 frames that are seen.
std::size_t FillAndScroll(List& list, int rows) {
    list.Show(rows, [](ListRow& row) { row.root->GetBelow<Text>()->text = std::to_string(row.index); });
    // The distance that the list can scroll, with 74 units for a row. In a list 800 high, 1,000
    // rows give 73,200 and 20 rows give 680. It must be above zero, as the loop divides by it.
    const float range = static_cast<float>(rows) * 74 - RectTransform::Of(list.GetNode())->Height();
    for (int i = 0; i < 20; ++i) {
        // Positions are fractions of the range, so dividing by it moves a long and a short list by
        // the same 20 units per frame. The loop starts at 1, and its last frame stands 380 units
        // away from there.
        list.SetPosition(1 - static_cast<float>(i) * 20 / range);
        Scene::RunFrame(kFrame);
    }
    return list.SeenRows().size();
}
}  // namespace

int main() {
    Log::Quiet(true);
    Clock::Drive();
    Platform::StartHeadless();
    // main keeps its own pointer after handing the painter over, as it switches the flags between
    // frames.
    const auto recorder = std::make_shared<Recorder>();
    CanvasPorts::Set(std::shared_ptr<Painter>(recorder));
    Canvas::SetWindow(720, 1280);
    Game::Start();
    Game::Open("GalleryBoard");
    for (int i = 0; i < 5; ++i) Scene::RunFrame(kFrame);
    // Recording starts after five frames, so work done only when the page opens is not in the
    // recorded one.
    recorder->records = true;
    Scene::RunFrame(kFrame);
    recorder->records = false;

    bool good = true;
    SDL_Renderer* const renderer = recorder->real.Renderer();
    const auto copies = [&] {
        for (const auto& piece : recorder->pieces) SDL_RenderCopy(renderer, piece.texture, &piece.from, &piece.to);
    };
    const auto drawn = [&] {
        // Set on each call, because the undrawn case below leaves the flag false.
        recorder->seen = true;
        Scene::RunFrame(kFrame);
    };
    good &= Compare("GalleryBoard drawn", drawn, "the same textures copied", copies, 1.2);
    good &= Compare(
        "a frame without drawing",
        [&] {
            recorder->seen = false;
            Scene::RunFrame(kFrame);
        },
        "the same frame drawn", drawn, 0.05);

    // The check before may have ended with an undrawn frame, and the lists are meant to be
    // measured with drawing.
    recorder->seen = true;
    Game::Open("GalleryList");
    Scene::RunFrame(kFrame);
    List* const list = Scene::Find<List>();
    // Both lists must show equally many rows. Otherwise the times below would compare different
    // amounts of work.
    good &= FillAndScroll(*list, 1000) == FillAndScroll(*list, 20);
    good &= Compare(
        "list of 1,000 rows, filled and scrolled", [&] { FillAndScroll(*list, 1000); }, "list of 20 rows",
        [&] { FillAndScroll(*list, 20); }, 1.1);

    // Fetched before the next page opens but used after it, so this has to be the node that holds
    // the pages and not one of a page.
    Node* const content = Canvas::Main().Content()->GetNode();
    Game::Open("GalleryWidgets");
    Scene::RunFrame(kFrame);
    good &= Compare(
        "layout of a screen without a change", [] { Canvas::LayOut(); }, "its first layout",
        [&] { Layout::Now(content); }, 0.02);

    Node* const parent = Node::Create("Rows");
    good &= Compare(
        "a row copied", [&] { Templates::Make("GalleryPlayer", parent)->Destroy(); }, "its template loaded",
        [&] {
            // Both sides make and destroy a row. Only this side drops the loaded templates first,
            // so the difference is the loading.
            Templates::Forget();
            Templates::Make("GalleryPlayer", parent)->Destroy();
        },
        0.2);
    return good ? 0 : 1;
}
