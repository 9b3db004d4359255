// Shows how far the start is, until the loading screen is built.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

class LoadingStandIn : public Component {
public:
    Field<Text> percent{this, "percent"};
    Field<Image> bar{this, "bar"};

    void OnCreate() override;
    void OnStart() override;

private:
    Steps Watch();
    void Show(float part);
};
