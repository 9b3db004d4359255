// What the career's home and profile are made of besides themselves: the message feed and the five clubs.
#pragma once

#include <optional>
#include <vector>

#include "core/ActionEvent.h"
#include "data/save/Messages.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/Show.h"

struct GolfShaftData;

class MainMessageItem final : public Component {
public:
    Field<Node> lightBg{this, "lightBg"}, darkBg{this, "darkBg"};
    Field<RectTransform> movePanel{this, "movePanel"};  // all but the background
    Field<Image> iconImage{this, "iconImage"};
    Field<Text> messageText{this, "messageText"};
    Field<Node> processedPanel{this, "processedPanel"};        // what was asked for is done
    Field<Button> processButton{this, "processButton"};        // leads to it
    Value<float> animtime{this, "animtime", 0.5f};             // seconds
    Value<float> textWidth{this, "textWidth", 600};            // alone in its row
    Value<float> shortTextWidth{this, "shortTextWidth", 395};  // beside the button or the mark

    // Null for an empty row. An entry that was never shown slides in.
    void RefreshData(const MessageBase* message, int index);
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    void OnClickProcessButton();
    MessageType msgType_{};
    ConfTriggerShopTypeEnum shopType_{};
    Sequence sequence_;
    Listening listening_;
};

// Keeps its own copy of the feed: a career step may write the golfer's one while rows are drawn.
class MainMessageOSA final : public List {
public:
    // All of these count as shown from now on; the rows of new ones still slide in when they are first seen.
    void SetData(const std::vector<MessageBase*>& datas);
    void SetDataAgain() { Reset(static_cast<int>(datas_.size())); }

    void Bind(ListRow& row) override;
    void OnLate() override;

private:
    bool FitRows();  // true when they changed
    std::vector<std::optional<MessageBase>> datas_;
};

class BrassieItem final : public Component {
public:
    Value<ConfGolfShaftEnum> confGolfShaftEnum{this, "confGolfShaftEnum", ConfGolfShaftEnum::Driver};
    Field<Image> icon{this, "icon"};
    Field<Node> star{this, "star"};
    Field<Text> starCount{this, "starCount"}, nameText{this, "nameText"};
    Field<Button> button{this, "button"};

    void SetClubInMain(const GolfShaftData* club);
    void SetReserved();  // a slot for later
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    Listening listening_;
};

// The same on the profile, with a light star for each five steps.
class GolfShaftItem final : public Component {
public:
    Value<ConfGolfShaftEnum> confGolfShaftEnum{this, "confGolfShaftEnum", ConfGolfShaftEnum::Driver};
    Field<Image> icon{this, "icon"};
    Field<Text> shaftName{this, "shaftName"}, shaftFuncText{this, "shaftFuncText"};  // of the club, of its kind
    Field<Node> stars{this, "stars"};  // each child has a "Light" and a "Dark"
    Field<Node> upRedDot{this, "upRedDot"};
    Field<Button> button{this, "button"};

    void SetData(const GolfShaftData& club);
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    void RefreshRedDot();
    int dbId_ = 0;
    Listening listening_;
};
