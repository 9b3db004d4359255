#include "devtools/gallery/Pages.h"

#include <cmath>
#include <numbers>
#include <string>

#include "devtools/gallery/Gallery.h"
#include "engine/template/Theme.h"

void GalleryPage::OnCreate() {
    nextBtn->onClick.Attach([this] { Gallery::Open()(next_); });
}

void GalleryRadar::Build(MeshData& mesh) {
    constexpr float kValues[] = {0.8f, 0.65f, 0.82f, 0.57f, 0.7f}, kLine = 1.5f;
    constexpr int kSides = 5;
    const Box box = Rect()->LocalBox();
    const Vec2 centre{box.x + box.width / 2, box.y + box.height / 2};
    Vec2 corners[kSides];
    const int middle = mesh.Add(centre, {1, 1, 1, 0.42f});
    std::vector<int> shape;
    for (int k = 0; k < kSides; ++k) {
        const float angle = static_cast<float>(k) * 2 * std::numbers::pi_v<float> / kSides;
        corners[k] = centre + Vec2{-std::sin(angle), std::cos(angle)} * (kValues[k] * box.width / 2);
        shape.push_back(mesh.Add(corners[k], {1, 1, 1, 0.42f}));
    }
    for (int k = 0; k < kSides; ++k) mesh.AddTriangle(middle, shape[k], shape[(k + 1) % kSides]);
    for (int k = 0; k < kSides; ++k) {
        const Vec2 from = corners[k], to = corners[(k + 1) % kSides], way = to - from;
        const Vec2 along = way * (kLine / std::hypot(way.x, way.y)), aside{-along.y, along.x};
        const int edge[] = {mesh.Add(from - along + aside), mesh.Add(to + along + aside), mesh.Add(to + along - aside),
                            mesh.Add(from - along - aside)};
        mesh.AddTriangle(edge[0], edge[1], edge[2]);
        mesh.AddTriangle(edge[2], edge[3], edge[0]);
        mesh.AddRim(edge, SoftEdge());
    }
}

void GalleryClub::OnCreate() {
    name->text = letter.Get();
    for (int i = 0; i < marks.Count(); ++i) marks[i]->GetNode()->SetActive(i < stars);
}

void GalleryHole::OnCreate() {
    holeText->text = hole.Get();
    parText->text = par.Get();
    scoreText->text = score.Get();
    markImage->drawn = mark.Get() != nullptr;
    if (!mark.Get()) return;
    markImage->sprite = mark.Get();
    const std::string& name = mark.Get()->name;
    scoreText->color = ThemeColor(name == "eagle" ? "white" : name == "birdie" ? "flag" : "sky");
}

void GalleryHome::OnStart() {
    static const struct {
        const char *color, *line;
        bool recover;
    } rows[] = {{"green", "Round 1: 71 (−1), tied 8th in the South area.", false},
                {"gold", "You have 3 talent points to place.", false},
                {"sky", "Coach Ilves signed on until 12 January.", false},
                {"flag", "Energy is low.", true},
                {"clear", "", false},
                {"clear", "", false}};
    news->Show(static_cast<int>(std::size(rows)), [this](ListRow& row) {
        const auto& sample = rows[row.index];
        auto* item = row.root->Get<GalleryNews>();
        item->paper->color = ThemeColor(row.index % 2 == 0 ? "paper" : "paper-alt");
        item->mark->color = ThemeColor(sample.color);
        item->line->text = sample.line;
        item->recoverBtn->GetNode()->SetActive(sample.recover);
        item->recoverBtn->onClick.DetachAll();
        item->recoverBtn->onClick.Attach([this] {
            energy->text = "100%";
            energyBar->fill = 1;
        });
    });
}

void GalleryBoard::OnStart() {
    static const struct {
        const char *place, *flag, *name, *scores[3];
    } rows[] = {{"1", "sky", "Noa Lindqvist", {"−4", "−5", "−9"}},  {"2", "gold", "Mateo Arce", {"−3", "−4", "−7"}},
                {"T3", "green", "Wren Okafor", {"−2", "−3", "−5"}}, {"T3", "red", "Joon Seo", {"−1", "−4", "−5"}},
                {"5", "ink", "Theo Marsh", {"−1", "−3", "−4"}},     {"6", "sky", "Idris Vance", {"E", "−3", "−3"}},
                {"T7", "gold", "Pia Sorel", {"+1", "−3", "−2"}},    {"T7", "green", "Callum Reay", {"−2", "E", "−2"}},
                {"9", "red", "Emeka Duru", {"+2", "−3", "−1"}},     {"10", "sky", "Rafe Tolland", {"E", "E", "E"}}};
    players->Show(static_cast<int>(std::size(rows)), [](ListRow& row) {
        const auto& sample = rows[row.index];
        auto* item = row.root->Get<GalleryPlayer>();
        const bool own = row.index == 4;
        item->paper->color = ThemeColor(own ? "green" : row.index % 2 == 0 ? "paper" : "paper-alt");
        item->place->text = sample.place;
        item->player->text = sample.name;
        item->place->color = item->player->color = ThemeColor(own ? "white" : "ink");
        item->flag->sprite = FindSprite(std::string("gallery/flag-") + sample.flag);
        for (int i = 0; i < 3; ++i) {
            const std::string score = sample.scores[i];
            const bool under = score.starts_with("−");
            item->scores[i]->text = score;
            item->scores[i]->color = ThemeColor(under ? (own ? "ice" : "flag") : "ink");
        }
    });
}
