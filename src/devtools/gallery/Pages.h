// The gallery's pages and rows.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Confetti.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Shapes.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/scene/Field.h"
#include "engine/scene/Tween.h"

// A page with a button that opens the next one.
class GalleryPage : public Component {
public:
    Field<Button> nextBtn{this, "nextBtn"};
    void OnCreate() override;

protected:
    explicit GalleryPage(const char* nextPage) : nextPage_(nextPage) {}

private:
    const char* nextPage_;
};

class GalleryNews final : public Component {
public:
    Field<Image> paper{this, "paper"};
    Field<Image> mark{this, "mark"};
    Field<Text> line{this, "line"};
    Field<Button> recoverBtn{this, "recoverBtn"};
};

// A radar chart of a golfer's abilities.
class GalleryRadar final : public MeshGraphic {
protected:
    void BuildMesh(MeshData& mesh) override;
};

class GalleryClub final : public Component {
public:
    Value<std::string> letter{this, "letter"};
    Value<int> stars{this, "stars"};
    Field<Text> name{this, "name"};
    FieldList<Image> marks{this, "marks"};
    void OnCreate() override;
};

// A hole of the scorecard.
class GalleryHole final : public Component {
public:
    Value<std::string> hole{this, "hole"}, par{this, "par"}, score{this, "score"};
    Value<SpritePtr> mark{this, "mark"};
    Field<Text> holeText{this, "holeText"}, parText{this, "parText"}, scoreText{this, "scoreText"};
    Field<Image> markImage{this, "markImage"};
    void OnCreate() override;
};

class GalleryHome final : public GalleryPage {
public:
    GalleryHome() : GalleryPage("GalleryBoard") {}
    Field<List> news{this, "news"};
    Field<Text> energy{this, "energy"};
    Field<Image> energyBar{this, "energyBar"};
    void OnStart() override;
};

class GalleryPlayer final : public Component {
public:
    Field<Image> paper{this, "paper"};
    Field<Text> place{this, "place"};
    Field<Image> flag{this, "flag"};
    Field<Text> player{this, "player"};
    FieldList<Text> scores{this, "scores"};
};

class GalleryBoard final : public GalleryPage {
public:
    GalleryBoard() : GalleryPage("GalleryCard") {}
    FieldList<Toggle> rounds{this, "rounds"};
    Field<List> players{this, "players"};
    void OnStart() override;
};

class GalleryCard final : public GalleryPage {
public:
    GalleryCard() : GalleryPage("GalleryWidgets") {}
};

// Widgets to try, and each colour and style with its name, except for styles that fill their parent.
class GalleryWidgets final : public GalleryPage {
public:
    GalleryWidgets() : GalleryPage("GalleryMotion") {}
    Field<Column> styles{this, "styles"};
    Field<Grid> colors{this, "colors"};
    Field<Button> pressBtn{this, "pressBtn"};
    Field<Toggle> toggle{this, "toggle"};
    Field<Slider> slider{this, "slider"};
    Field<InputField> input{this, "input"};
    Field<Confetti> confetti{this, "confetti"};  // starts with each press of pressBtn
    void OnStart() override;

private:
    int pressCount_ = 0;
};

class GalleryEase final : public Component {
public:
    Field<Text> name{this, "name"};
    Field<Image> dot{this, "dot"};
};

// Shows each ease, and a sequence that can be paused, sped up, restarted and killed.
class GalleryMotion final : public GalleryPage {
public:
    GalleryMotion() : GalleryPage("GalleryList") {}
    Field<Node> track{this, "track"};
    Field<Image> ball{this, "ball"};
    Field<Button> pauseBtn{this, "pauseBtn"}, speedBtn{this, "speedBtn"};
    Field<Button> restartBtn{this, "restartBtn"}, killBtn{this, "killBtn"};
    Field<Text> state{this, "state"};
    Field<Grid> eases{this, "eases"};
    void OnStart() override;

private:
    void StartSequence();
    void ShowState(const std::string& text);
    Sequence sequence_;
    bool isPaused_ = false, isFast_ = false;
    int roundCount_ = 0;
};

class GalleryLine final : public Component {
public:
    Field<Image> paper{this, "paper", kOptional};
    Field<Text> line{this, "line"};
};

// A list of a thousand rows, of which only the visible ones exist.
class GalleryList final : public GalleryPage {
public:
    GalleryList() : GalleryPage("GalleryText") {}
    Field<List> rows{this, "rows"}, cells{this, "cells"};
    Field<Button> jumpBtn{this, "jumpBtn"}, scrollBtn{this, "scrollBtn"}, insertBtn{this, "insertBtn"};
    Field<Button> removeBtn{this, "removeBtn"}, gridBtn{this, "gridBtn"};
    void OnStart() override;

private:
    std::vector<int> numbers_;
    int nextNumber_ = 1000;
};

class GalleryText final : public GalleryPage {
public:
    GalleryText() : GalleryPage("GalleryHome") {}
};

// Buttons that can't be pressed: one lies under a picture, the other is not interactable.
class GalleryCover final : public Component {
public:
    Field<Button> under{this, "under"}, dead{this, "dead"};
};
