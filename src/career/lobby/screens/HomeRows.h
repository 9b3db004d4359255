// Parts of the career's home and profile pages: the message feed and the five clubs.
#pragma once

#include <optional>
#include <vector>

#include "core/ActionEvent.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Messages.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/AnimationSteps.h"

struct GolfShaftData;

class MainMessageItem final : public Component {
public:
    Field<Node> lightBg{this, "lightBg"}, darkBg{this, "darkBg"};
    Field<RectTransform> movePanel{this, "movePanel"};  // everything but the background
    Field<Image> iconImage{this, "iconImage"};
    Field<Text> messageText{this, "messageText"};
    Field<Node> processedPanel{this, "processedPanel"};        // shown when the message has been dealt with
    Field<Button> processButton{this, "processButton"};        // opens the screen that deals with the message
    Value<float> animtime{this, "animtime", 0.5f};             // seconds that the row takes to slide in
    Value<float> textWidth{this, "textWidth", 600};            // units, when the text is alone in its row
    Value<float> shortTextWidth{this, "shortTextWidth", 395};  // units, when there is also a button or a mark

    // `message` is null for an empty row. A message that has not been shown before slides in.
    void RefreshData(const MessageBase* message, int index);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void OnClickProcessButton();
    MessageType msgType_{};
    ConfTriggerShopTypeEnum shopType_{};
    Sequence sequence_;
    ScopedListeners listeners_;
};

// Keeps its own copy of the message feed, as a career step may change the golfer's feed while rows are drawn.
class MainMessageOSA final : public List {
public:
    Field<RectTransform> spaceBelowNews{this, "spaceBelowNews"};  // as high as what the news leave free

    // Marks these messages as shown in the golfer's feed. New ones still slide in when their row is first visible.
    void SetData(const std::vector<MessageBase*>& datas);

    void Bind(ListRow& row) override;
    void OnLateFrame() override;

private:
    bool UpdateRowHeights();  // returns true when the height of the rows has changed
    std::vector<std::optional<MessageBase>> datas_;
};

// A club on the home page.
class BrassieItem final : public Component {
public:
    Value<ConfGolfShaftEnum> confGolfShaftEnum{this, "confGolfShaftEnum", ConfGolfShaftEnum::Driver};
    Field<Image> icon{this, "icon"};
    Field<Node> star{this, "star"};
    Field<Text> starCount{this, "starCount"}, nameText{this, "nameText"};
    Field<Button> button{this, "button"};

    void SetClubInMain(const GolfShaftData* club);
    void SetReserved();  // a locked slot, reserved for later
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    ScopedListeners listeners_;
};

// A club on the profile page, with one lit star for every five steps.
class GolfShaftItem final : public Component {
public:
    Value<ConfGolfShaftEnum> confGolfShaftEnum{this, "confGolfShaftEnum", ConfGolfShaftEnum::Driver};
    Field<Image> icon{this, "icon"};
    // Name of the club, and of its kind.
    Field<Text> shaftName{this, "shaftName"}, shaftFuncText{this, "shaftFuncText"};
    Field<Node> stars{this, "stars"};  // each child has the children "Light" and "Dark"
    Field<Node> upRedDot{this, "upRedDot"};
    Field<Button> button{this, "button"};

    void SetData(const GolfShaftData& club);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void RefreshRedDot();
    int dbId_ = 0;
    ScopedListeners listeners_;
};
