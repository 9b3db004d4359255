/*
 * Shows one mail with its rewards and starts the claim when it is closed. The constructor turns
 * the mail's data into a greeting, a text and a list of rewards; OnPropertiesSet and AfterActive
 * display them. All three buttons end in OnClose, which claims an unread mail and returns to the
 * list of mails.
 */
#include "career/mail/screens/EmailOpenUI.h"

#include <cmath>

#include "career/mail/EmailClaims.h"
#include "career/mail/screens/EmailUI.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "facade/RewardUtil.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

EmailOpenUIProperties::EmailOpenUIProperties(const EmailData& mail)
    : id(mail.id), title(mail.title), state(mail.state) {
    const auto& role = DataManager::Instance().roleMiniData;
    // Without a golfer, the greeting is formatted with an empty name.
    const std::string greeting = Utility::SafeFormat(UIUtil::Local("cs_mail_dear"), role ? role->name : "");
    content = "<size=34><b>" + greeting + "</b></size>\n\n" + mail.content;
    for (const ItemData& item : RewardUtil::StrToItemDataList(mail.rewards, "|", ":"))
        itemDatas.push_back({item, mail.state});
}

void EmailOpenUI::OnPropertiesSet() {
    const EmailOpenUIProperties& mail = Properties();
    titleText->text = mail.title;
    contentText->text = mail.content;
    const bool hasRewards = !mail.itemDatas.empty();
    RectTransform::Of(textScrollRect->GetNode())
        ->SetHeight(hasRewards ? REWARD_CONTENT_HEIGHT : NO_REWARD_CONTENT_HEIGHT);
    osa->GetNode()->SetActive(hasRewards);
    // State 0 offers the rewards and state 1 shows them as received. A mail without rewards has
    // neither button.
    receiveBtn->GetNode()->SetActive(hasRewards && mail.state == 0);
    receivedBtn->GetNode()->SetActive(hasRewards && mail.state == 1);
}

void EmailOpenUI::AfterActive() {
    // Rounded up so that the last line is not cut: 120.3 becomes 121. The height is set before
    // scrolling, because the scroll position is relative to it.
    contentText->Rect()->SetHeight(std::ceil(contentText->PreferredHeight()));
    textScrollRect->SetVerticalNormalizedPosition(1);
    const auto& rewards = Properties().itemDatas;
    // The callback refers to the list inside the properties, which must therefore outlive the
    // rows.
    osa->Show(static_cast<int>(rewards.size()), [&rewards](ListRow& row) {
        const EmailRewardModel& reward = rewards.at(row.index);
        row.root->Get<RewardItemEmail>()->SetData(reward.itemData, reward.state == 1);
    });
}

void EmailOpenUI::AddListeners() {
    const auto logAndPlayClick = [](const char* button) {
        BuglyLogManager::LogButtonTrig("EmailOpenUI", button);
        UIUtil::PlayClick();
    };
    On(closeBtn, [this] { OnClose(); });
    On(receiveBtn, [this, logAndPlayClick] {
        logAndPlayClick("OnRecive");
        OnClose();
    });
    On(receivedBtn, [this, logAndPlayClick] {
        logAndPlayClick("OnRecived");
        UIUtil::ShowTip(UIUtil::Local("cs_email_has_got"));
        OnClose();
    });
}

void EmailOpenUI::OnClose() {
    BuglyLogManager::LogButtonTrig("EmailOpenUI", "OnClose");
    UIController::Instance().HidePanel<EmailOpenUI>();
    // Closing without the receive button claims too, and a mail without rewards is marked as read
    // this way. ClaimRewards changes the state at once, so this comes before the list of mails
    // opens.
    if (Properties().state == 0) EmailClaims::ClaimRewards(Properties().id);
    UIController::Instance().ShowPanel<EmailUI>(std::make_shared<EmailUIProperties>(false));
}
