// The gallery's pages and rows.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Shapes.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/scene/Field.h"

// A page from which a button leads on to the next one.
class GalleryPage : public Component {
public:
    Field<Button> nextBtn{this, "nextBtn"};
    void OnCreate() override;

protected:
    explicit GalleryPage(const char* next) : next_(next) {}

private:
    const char* next_;
};

class GalleryNews final : public Component {
public:
    Field<Image> paper{this, "paper"};
    Field<Image> mark{this, "mark"};
    Field<Text> line{this, "line"};
    Field<Button> recoverBtn{this, "recoverBtn"};
};

// What a golfer can do, as a shape on a web.
class GalleryRadar final : public MeshGraphic {
protected:
    void Build(MeshData& mesh) override;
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
    GalleryCard() : GalleryPage("GalleryHome") {}
};
