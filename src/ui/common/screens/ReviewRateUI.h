// Asks whether the player likes the game.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

// Its three buttons all end in Answer, which closes the window and adds the button's weight to a
// stored sum.
class ReviewRateUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, likeBtn{this, "likeBtn"}, dislikeBtn{this, "dislikeBtn"};
    Field<Text> descText{this, "descText"};

    void AddListeners() override;

private:
    void Answer(int weight);
};
