// A mail with its text and its rewards. Closing an unread mail claims them, whichever button the player uses.
#pragma once

#include "engine/canvas/List.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Text.h"
#include "services/EmailManager.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct EmailRewardModel {
    ItemData itemData;
    int state = 0;  // as EmailData::state: 0 unread, 1 read
};

struct EmailOpenUIProperties : PanelProperties {
    EmailOpenUIProperties() = default;
    explicit EmailOpenUIProperties(const EmailData& mail);

    int id = 0;
    std::string title, content;
    std::vector<EmailRewardModel> itemDatas;
    int state = -1;  // as EmailData::state
};

class EmailOpenUI final : public APanelController<EmailOpenUIProperties> {
public:
    Field<Text> titleText{this, "titleText"}, contentText{this, "contentText"};
    Field<Button> closeBtn{this, "closeBtn"}, receiveBtn{this, "receiveBtn"}, receivedBtn{this, "receivedBtn"};
    Field<List> osa{this, "osa"};
    Field<ScrollView> textScrollRect{this, "textScrollRect"};
    // Height of textScrollRect, in units.
    Value<float> NO_REWARD_CONTENT_HEIGHT{this, "NO_REWARD_CONTENT_HEIGHT", 661},
        REWARD_CONTENT_HEIGHT{this, "REWARD_CONTENT_HEIGHT", 410};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    void OnClose();
};
