/*
 * Makes the mail screens and their list known to the registries, starts the listening for new
 * mails and adds sample content for previews. The previews of a single mail share makeMail and
 * differ in state, text and rewards, while the mailbox preview goes through EmailManager, as the
 * real screen does.
 */
#include "career/mail/screens/MailScreens.h"

#include "career/mail/EmailClaims.h"
#include "career/mail/screens/EmailOpenUI.h"
#include "career/mail/screens/EmailUI.h"
#include "core/TimeUtils.h"
#include "engine/template/Templates.h"
#include "services/ReplyReading.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/UIUtil.h"

void RegisterMailScreens() {
    Classes::Add<EmailOSA>();
    Templates::Add<EmailItem>();
    Templates::Add<EmailUI>();
    Templates::Add<EmailOpenUI>();
    EmailClaims::ListenForNewMails();
    RegisterMailScreenPreviews();
}

void RegisterMailScreenPreviews() {
    const auto makeMail = [](int state, const std::string& content, const std::string& rewards) {
        EmailData data{.id = 1, .title = UIUtil::Local("cs_mail_welcome_title"), .content = content, .state = state};
        data.rewards = rewards;
        data.sendDate = DateTime(2025, 10, 14);
        // The sample mail runs from 14 October to 13 November 2025.
        data.expirationDate = data.sendDate + TimeSpan::FromDays(30);
        return data;
    };
    // This is a function rather than a string, so that the text is looked up when a preview is
    // built and not when it is registered.
    const auto welcomeText = [] { return UIUtil::Local("cs_mail_welcome_text"); };
    ScreenPreviews::Add("EmailUI", [=] {
        nlohmann::json mails = nlohmann::json::array();
        // The remainders mix the cases: mails 3, 6, 9 and 12 are read, the even ones have no
        // rewards, and 4 and 9 get a long title. Mail 12 is therefore read and without rewards.
        for (int id = 1; id <= 12; ++id) {
            mails.push_back({{"id", id},
                             {"title", id % 5 == 4 ? welcomeText() : UIUtil::Local("cs_mail_welcome_title")},
                             {"content", welcomeText()},
                             {"state", id % 3 == 0 ? 1 : 0},
                             {"rewards", id % 2 == 0 ? "" : "1:2:30"},
                             {"time", 1'760'000'000 + id * 86400},
                             {"expire_time", 1'760'000'000 + (id + 30) * 86400}});
        }
        // The mails must be in EmailManager before the screen opens, because EmailUI reads them
        // from there when it sends no request.
        EmailManager::PaserEmailDatas(mails);
        return std::make_shared<EmailUIProperties>(false);
    });
    ScreenPreviews::Add("EmailOpenUI",
                        [=] { return std::make_shared<EmailOpenUIProperties>(makeMail(0, welcomeText(), "1:2:30")); });
    ScreenPreviews::Add("EmailOpenUI:letter",
                        [=] { return std::make_shared<EmailOpenUIProperties>(makeMail(0, welcomeText(), "")); });
    // The crowded case is a read mail with at least 3000 bytes of text and eight rewards, two of
    // them with ten-digit numbers.
    ScreenPreviews::Add("EmailOpenUI:full", [=] {
        std::string longText;
        while (longText.size() < 3000) longText += welcomeText() + " ";
        return std::make_shared<EmailOpenUIProperties>(makeMail(
            1, longText, "1:2:1234567890|1:1:1234567890|3:300001:5|7:7002:12|1:3:200|5:500001:3|5:500002:3|6:20:2"));
    });
}
