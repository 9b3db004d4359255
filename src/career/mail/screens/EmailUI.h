// The mailbox: a row for each mail, unread ones first.
#pragma once

#include "engine/canvas/Text.h"
#include "services/EmailManager.h"
#include "ui/common/PopUpData.h"
#include "ui/framework/MyItemOSABase.h"

class EmailItem final : public MyOSAItemBase<EmailData> {
public:
    // Only one of these is visible: for a mail with or without rewards, unread or read.
    Field<Node> giftIcon{this, "giftIcon"}, giftOpenIcon{this, "giftOpenIcon"}, textIcon{this, "textIcon"},
        textOpenIcon{this, "textOpenIcon"};
    Field<Text> emailDate{this, "emailDate"}, emailDesc{this, "emailDesc"}, expirationDate{this, "expirationDate"};
    Field<Button> itemBtn{this, "itemBtn"};

    void SetData(int index, EmailData& data) override;
    void OnEnable() override;
    void OnDisable() override { itemBtn->onClick.DetachAll(); }

private:
    std::optional<EmailData> emailData_;
};

class EmailOSA final : public MyItemOSABase<EmailItem, EmailData> {};

class EmailUI final : public APanelController<EmailUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<EmailOSA> osa{this, "osa"};
    Field<Node> loadingAnim{this, "loadingAnim"}, emptyTip{this, "emptyTip"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void ShowMails(const std::vector<EmailData>& mails);
};
