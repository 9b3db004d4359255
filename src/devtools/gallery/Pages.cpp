/*
 * Fills the gallery's pages with fixed sample data and wires their buttons. Lists get a binding
 * function that runs when a row comes to show an index, so it sets what differs between rows. The
 * widgets page reads the theme and builds a sample for each colour and for the styles that can
 * stand alone. The motion and list pages keep state in members, which the button handlers change
 * together with the animation or the lists.
 */
#include "devtools/gallery/Pages.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <string>

#include "devtools/gallery/Gallery.h"
#include "engine/canvas/Motion.h"
#include "engine/template/Templates.h"
#include "engine/template/Theme.h"

void GalleryPage::OnCreate() {
    nextBtn->onClick.Attach([this] { Gallery::OpenPageCallback()(nextPage_); });
}

void GalleryRadar::BuildMesh(MeshData& mesh) {
    constexpr float kValues[] = {0.8f, 0.65f, 0.82f, 0.57f, 0.7f}, kLineWidth = 1.5f;
    constexpr int kSides = 5;
    const Box box = Rect()->LocalBox();
    const Vec2 centre{box.x + box.width / 2, box.y + box.height / 2};
    Vec2 corners[kSides];
    const int middle = mesh.AddVertex(centre, {1, 1, 1, 0.42f});
    std::vector<int> shape;
    for (int k = 0; k < kSides; ++k) {
        const float angle = static_cast<float>(k) * 2 * std::numbers::pi_v<float> / kSides;
        // The first corner lies straight along +y and the next is 72 degrees on, towards -x. Each
        // value scales half the width: 0.8 in a box 200 wide gives a distance of 80.
        corners[k] = centre + Vec2{-std::sin(angle), std::cos(angle)} * (kValues[k] * box.width / 2);
        shape.push_back(mesh.AddVertex(corners[k], {1, 1, 1, 0.42f}));
    }
    // The remainder closes the shape: the last triangle joins corner 4 with corner 0.
    for (int k = 0; k < kSides; ++k) mesh.AddTriangle(middle, shape[k], shape[(k + 1) % kSides]);
    for (int k = 0; k < kSides; ++k) {
        const Vec2 from = corners[k], to = corners[(k + 1) % kSides], side = to - from;
        // Both vectors have the length kLineWidth: for a side of (30, 40) they are (0.9, 1.2) and
        // (-1.2, 0.9). The quad reaches that far to both sides and past both corners, so
        // neighbouring lines overlap there without a gap.
        const Vec2 lengthwise = side * (kLineWidth / std::hypot(side.x, side.y)), sideways{-lengthwise.y, lengthwise.x};
        const int edge[] = {mesh.AddVertex(from - lengthwise + sideways), mesh.AddVertex(to + lengthwise + sideways),
                            mesh.AddVertex(to + lengthwise - sideways), mesh.AddVertex(from - lengthwise - sideways)};
        mesh.AddTriangle(edge[0], edge[1], edge[2]);
        mesh.AddTriangle(edge[2], edge[3], edge[0]);
        mesh.AddSoftEdge(edge, SoftEdgeWidth());
    }
}

void GalleryClub::OnCreate() {
    name->text = letter.Get();
    // With stars = 3 the marks 0, 1 and 2 stay on.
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
    // Static, because the binding function below reads the rows after OnStart has returned.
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
        // A row's node can be bound more than once. Without this, earlier handlers would stay and
        // pile up.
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
        const bool isPlayer = row.index == 4;
        item->paper->color = ThemeColor(isPlayer ? "green" : row.index % 2 == 0 ? "paper" : "paper-alt");
        item->place->text = sample.place;
        item->player->text = sample.name;
        item->place->color = item->player->color = ThemeColor(isPlayer ? "white" : "ink");
        item->flag->sprite = FindSprite(std::string("gallery/flag-") + sample.flag);
        for (int i = 0; i < 3; ++i) {
            const std::string score = sample.scores[i];
            // This is the sign U+2212 and not the hyphen of the keyboard, so the table above must
            // use it too. "E" and "+1" do not count as under par.
            const bool isUnderPar = score.starts_with("−");
            item->scores[i]->text = score;
            item->scores[i]->color = ThemeColor(isUnderPar ? (isPlayer ? "ice" : "flag") : "ink");
        }
    });
}

// ── widgets ──

void GalleryWidgets::OnStart() {
    pressBtn->onClick.Attach([this] {
        pressBtn->GetNode()->GetInChildren<Text>()->text = std::to_string(++pressCount_);
        confetti->Restart();
    });
    for (const auto& name : Theme::Get().ColorNames()) {
        Node* cell = Templates::MakeFromText("<Image sprite='ui/round8' color='" + name + "'/>", colors->GetNode());
        const Color color = ThemeColor(name);
        auto* label = RectTransform::Create("Name", cell)->GetNode()->Add<Text>();
        label->text = name;
        label->size = 18;
        label->align = Align::Middle;
        // Green stands in for brightness, as it adds most to it. Pure red, with green 0, gets the
        // paper label, and so does a colour that is mostly transparent.
        label->color = ThemeColor(color.a < 0.5f || color.g < 0.5f ? "paper" : "ink");
    }
    for (const auto& name : Theme::Get().StyleNames()) {
        const auto& values = *Theme::Get().FindStyle(name);
        const auto hasValue = [&](const char* key) {
            return std::any_of(values.begin(), values.end(), [&](const auto& value) { return value.first == key; });
        };
        if (hasValue("inset")) continue;  // such a style fills its parent
        const std::string attributes = " style='" + name + "' text='" + name + "'";
        std::string row;
        // The first match wins, so the order matters: a style with both pressedSprite and sprite
        // is shown as a button, and one with a height but no size as a bar beside its name.
        if (hasValue("pressedSprite")) {
            row = "<Node><LayoutItem height='84'/><Button" + attributes + " inset='0 0 0 0'/></Node>";
        } else if (hasValue("height") && !hasValue("size")) {
            row = "<Node><Text style='quiet' text='" + name + "'/><Image style='" + name +
                  "' left='120' right='0'/></Node>";
        } else if (hasValue("sprite")) {
            row = "<Node><Image" + attributes + " label='label' inset='0 0 0 0'/></Node>";
        } else {
            const auto color =
                std::find_if(values.begin(), values.end(), [](auto& value) { return value.first == "color"; });
            // Light text goes on pine and dark text on paper, so that it can be read. A style
            // without a colour counts as dark.
            const bool isLight = color != values.end() && ThemeColor(color->second).g > 0.5f;
            row = std::string("<Image sprite='ui/round12' color='") + (isLight ? "pine" : "paper") + "'><Text" +
                  attributes + " inset='20 4 20 4'/></Image>";
        }
        Node* rowNode = Templates::MakeFromText(row, styles->GetNode());
        rowNode->GetOrAdd<LayoutItem>()->height = hasValue("height") ? 40 : name == "hero" ? 110 : 72;
    }
}

// ── motion ──

void GalleryMotion::OnStart() {
    for (const auto& entry : EnumList<Ease>()) {
        Node* tile = Templates::Make("GalleryEase", eases->GetNode());
        auto* ease = tile->Get<GalleryEase>();
        ease->name->text = std::string(entry.name);
        // The target is 130 beyond the place that the template gives the dot, so that place can
        // change without a change here.
        Motion::AnchoredX(ease->dot->Rect(), ease->dot->Rect()->AnchoredPosition().x + 130, 1.5f)
            .SetEase(static_cast<Ease>(entry.value))
            .SetLoops(kEndless, Loop::ToAndFro);
    }
    pauseBtn->onClick.Attach([this] {
        isPaused_ = !isPaused_;
        isPaused_ ? sequence_.Pause() : sequence_.Play();
        ShowState(isPaused_ ? "paused" : "running");
    });
    speedBtn->onClick.Attach([this] {
        isFast_ = !isFast_;
        sequence_.SetSpeed(isFast_ ? 2 : 1);
        ShowState(isFast_ ? "double speed" : "single speed");
    });
    restartBtn->onClick.Attach([this] {
        // A killed sequence cannot restart, so a new one is built. isPaused_ is cleared on both
        // paths, so the next press of pauseBtn pauses.
        sequence_.Alive() ? sequence_.Restart() : StartSequence();
        isPaused_ = false;
        ShowState("begun anew");
    });
    killBtn->onClick.Attach([this] {
        sequence_.Kill();
        ShowState("killed");
    });
    StartSequence();
    ShowState("running");
}

void GalleryMotion::StartSequence() {
    RectTransform* const rect = ball->Rect();
    // A track 600 wide gives a distance of 276, so the ball runs from -276 to 276. Place and scale
    // are set anew because a killed sequence may have left the ball halfway and enlarged.
    const float distance = RectTransform::Of(track)->Width() / 2 - 24;
    rect->SetAnchoredPosition({-distance, 0});
    rect->SetScale({1, 1, 1});
    // A new sequence runs at single speed, and the flag must agree.
    isFast_ = false;
    sequence_ = Tweens::NewSequence(rect);
    // A round takes 2.5 seconds: across with the tint until 1, growing until 1.2, shrinking until
    // 1.5, a wait until 1.8, and back until 2.5. Join runs together with the tween appended before
    // it. The ball ends where it began, so the loop has no jump.
    sequence_.Append(Motion::AnchoredX(rect, distance, 1).SetEase(Ease::InOutCubic));
    sequence_.Join(Motion::Tint(ball, ThemeColor("gold"), 1));
    sequence_.Append(Motion::Scale(rect, 1.5f, 0.2f)).Append(Motion::Scale(rect, 1, 0.3f).SetEase(Ease::OutBack));
    sequence_.AppendInterval(0.3f).AppendCallback([this] { ShowState("round " + std::to_string(++roundCount_)); });
    sequence_.Append(Motion::AnchoredX(rect, -distance, 0.7f).SetEase(Ease::OutBounce));
    sequence_.Join(Motion::Tint(ball, ThemeColor("paper"), 0.7f));
    sequence_.SetLoops(kEndless);
}

void GalleryMotion::ShowState(const std::string& text) { state->text = text; }

// ── list ──

void GalleryList::OnStart() {
    numbers_.resize(1000);
    std::iota(numbers_.begin(), numbers_.end(), 0);
    // Both lists share the numbers and this function. The shade follows the number and not the
    // index, so an insertion does not change the shade of the rows after it.
    const auto bind = [this](ListRow& row) {
        auto* item = row.root->Get<GalleryLine>();
        const int number = numbers_[row.index];
        item->line->text = cells->GetNode()->IsActiveSelf() ? std::to_string(number) : "Row " + std::to_string(number);
        if (item->paper) item->paper->color = ThemeColor(number % 2 == 0 ? "paper" : "paper-alt");
    };
    const int count = static_cast<int>(numbers_.size());
    rows->Show(count, bind);
    cells->Show(count, bind);
    jumpBtn->onClick.Attach([this] { rows->JumpTo(500, 0.5f, 0.5f); });
    scrollBtn->onClick.Attach([this] { rows->ScrollTo(0, 0.5f); });
    insertBtn->onClick.Attach([this] {
        // The numbers change before the lists are told, as binding reads numbers_ by index.
        numbers_.insert(numbers_.begin() + 1, nextNumber_++);
        rows->Insert(1);
        cells->Insert(1);
    });
    removeBtn->onClick.Attach([this] {
        // Three numbers become two, and two stay, so position 1 remains valid for insertBtn.
        if (numbers_.size() < 3) return;
        numbers_.erase(numbers_.begin() + 1);
        rows->Remove(1);
        cells->Remove(1);
    });
    gridBtn->onClick.Attach([this] {
        const bool grid = !cells->GetNode()->IsActiveSelf();
        rows->GetNode()->SetActive(!grid);
        cells->GetNode()->SetActive(grid);
        // The text depends on which list is active, so the one just shown is bound again: in the
        // grid "Row 7" becomes "7".
        grid ? cells->RebindRows() : rows->RebindRows();
    });
}
