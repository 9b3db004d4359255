/*
 * Keeps a queue of text keys in the preferences and shows the oldest in a confirmation window. A
 * key is stored before its window opens and removed only by the window's callbacks.
 */
#include "ui/common/Notices.h"

#include "engine/base/Preferences.h"
#include "ui/common/UIUtil.h"

class SecondaryConfirmUI;

namespace {
constexpr const char* kUnreadNoticesKey = "UnreadNotices";  // text keys, oldest first, a space after each

void RemoveOldestNotice() {
    const std::string unread = Preferences::GetText(kUnreadNoticesKey);
    // "a b " becomes "b ". Without a space, find gives npos, npos + 1 is 0, and the text stays
    // unchanged.
    Preferences::SetText(kUnreadNoticesKey, unread.substr(unread.find(' ') + 1));
}
}  // namespace

void Notices::Show(const std::string& i18NKey) {
    const std::string unread = Preferences::GetText(kUnreadNoticesKey);
    // A key that is already waiting is not added twice.
    if (unread.find(i18NKey + ' ') == unread.npos) Preferences::SetText(kUnreadNoticesKey, unread + i18NKey + ' ');
    ShowUnread();
}

void Notices::ShowUnread() {
    const std::string unread = Preferences::GetText(kUnreadNoticesKey);
    if (unread.empty() || UIController::Instance().IsWindowOpen<SecondaryConfirmUI>()) return;
    UIUtil::ShowSecondaryConfirm(UIUtil::Local("cs_notice_title"), UIUtil::Local(unread.substr(0, unread.find(' '))),
                                 UIUtil::Local("cs_notice_ok"), "", &RemoveOldestNotice, &RemoveOldestNotice);
}
