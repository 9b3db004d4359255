/*
 * Shows the mailbox, either from the mails EmailManager already holds or from a fresh server
 * reply, and opens a mail when its row is clicked. Both sources end in ShowMails, which picks
 * between the list and the empty tip. Each row keeps its own copy of its mail, and a click builds
 * the properties of EmailOpenUI from that copy before the mailbox is hidden.
 */
#include "career/mail/screens/EmailUI.h"

#include "career/mail/screens/EmailOpenUI.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "services/BuglyLogManager.h"
#include "services/ServerValidator.h"
#include "ui/common/UIUtil.h"

// ── a row ──

void EmailItem::SetData(int, EmailData& data) {
    emailData_ = data;
    emailDate->text = data.sendDate.ToString("yyyy-MM-dd");
    emailDesc->text = data.title;
    // A lifetime of 0 days leaves the text blank instead of showing a count.
    const int days = data.LifetimeDays();
    const std::string redDays = "<color=#AB0D0D>" + std::to_string(days) + "</color>";
    expirationDate->text = days == 0 ? "" : Replace(UIUtil::Local("cs_email_expries_days"), "{days}", redDays);

    // The two flags split the mails into four cases, so exactly one icon shows. A read mail with
    // rewards, for example, gets only giftOpenIcon.
    const bool isUnread = data.state == 0, hasRewards = !IsBlank(data.rewards);
    giftIcon->SetActive(hasRewards && isUnread);
    giftOpenIcon->SetActive(hasRewards && !isUnread);
    textIcon->SetActive(!hasRewards && isUnread);
    textOpenIcon->SetActive(!hasRewards && !isUnread);
}

void EmailItem::OnEnable() {
    // OnDisable detaches this handler again, so a row that is switched off and on does not open
    // its mail twice per click.
    itemBtn->onClick.Attach([this] {
        BuglyLogManager::LogButtonTrig("EmailItem", "OnClickItemBtn");
        UIUtil::PlayClick();
        // A row can be enabled before SetData has given it a mail.
        if (!emailData_) return;
        UIController::Instance().ShowPanel<EmailOpenUI>(std::make_shared<EmailOpenUIProperties>(*emailData_));
        UIController::Instance().HidePanel<EmailUI>();
    });
}

// ── the mailbox ──

void EmailUI::OnPropertiesSet() {
    const bool needsRequest = Properties().needSendRequest;
    loadingAnim->SetActive(needsRequest);
    emptyTip->SetActive(false);
    osa->GetNode()->SetActive(false);
    if (!needsRequest) return ShowMails(EmailManager::GetEmailDatas());
    // The reply may arrive after the panel is gone, so both callbacks hold a Ref and test it
    // before they touch the panel.
    ServerValidator::GetEmailList(
        [self = Ref<EmailUI>(this)](const std::vector<EmailData>& mails) {
            if (self) self->ShowMails(mails);
        },
        [self = Ref<EmailUI>(this)] {
            GolfDebug::LogError("Get email list fail");
            if (!self || !self->loadingAnim->IsActive()) return;  // closed, or already filled by a later reply
            self->ShowMails({});
            UIUtil::ShowTip(UIUtil::Local("cs_network_check"));  // the mailbox looks empty now, but may not be
        });
}

void EmailUI::ShowMails(const std::vector<EmailData>& mails) {
    loadingAnim->SetActive(false);
    emptyTip->SetActive(mails.empty());
    osa->GetNode()->SetActive(!mails.empty());
    EmailOSA::Datas rows;
    for (const EmailData& mail : mails) rows.push_back(std::make_shared<EmailData>(mail));
    // Without mails the list keeps its earlier rows, which stay out of sight because its node has
    // just been deactivated.
    if (!rows.empty()) osa->SetData(std::move(rows));
}

void EmailUI::AddListeners() {
    On(closeBtn, [] {
        BuglyLogManager::LogButtonTrig("EmailUI", "OnClose");
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<EmailUI>();
        // Tells listeners whether unread mails remain, since mails may have been read since the
        // mailbox was opened.
        ActionManager::Common::RefreshEmail.Raise(EmailManager::HasEmailUnread());
    });
}
