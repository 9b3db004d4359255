// The windows of the local store and videos. They lie above all screens: no screen closes them, and no touch reaches
// what is below.
#pragma once

#include <functional>

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "shop/LocalServiceWindows.h"

// A sheet that asks whether to buy.
class LocalStoreUI final : public Component {
public:
    Field<RectTransform> sheet{this, "sheet"};
    Field<Image> icon{this, "icon"};
    Field<Text> nameText{this, "nameText"}, priceText{this, "priceText"};
    Field<Button> buyBtn{this, "buyBtn"}, cancelBtn{this, "cancelBtn"};

    void AskToBuy(const StoreOffer& offer, std::function<void(bool buys)> onAnswer);

private:
    void CloseWithAnswer(bool buys);
    std::function<void(bool buys)> onAnswer_;
    Sequence slide_;
};

// A poster of our own, shown for five seconds.
class LocalVideoUI final : public Component {
public:
    Field<Image> poster{this, "poster"}, ring{this, "ring"};  // `ring` shows the remaining time
    Field<Text> line{this, "line"};
    Field<Button> closeBtn{this, "closeBtn"};

    void Play(std::function<void(bool watched)> onEnd);

private:
    void EndVideo(bool watched);
    std::function<void(bool watched)> onEnd_;
    Tween countdown_;
};

// For developers: shows the state of the video service, and has buttons that choose how videos end from now on.
class LocalInspectorUI final : public Component {
public:
    Field<Text> stateText{this, "stateText"}, answerText{this, "answerText"};
    FieldList<Button> answers{this, "answers"};  // first "the player decides", then each VideoOutcome
    Field<Button> closeBtn{this, "closeBtn"};

    void ShowVideoState(std::function<VideoState()> getState);
    void OnFrame() override;

private:
    std::function<VideoState()> getState_;
};

void RegisterLocalServiceWindows();
