/*
 * Fills an invitation card from its properties and the competition's table row, and handles its
 * two buttons. Both handlers and the texts read the same properties, and the row is looked up
 * again whenever it is needed instead of being kept. Closing the card hides it, shows a tip and
 * then calls CheckNextPop.
 */
#include "career/flow/screens/InviteCard.h"

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/UIUtil.h"

const ConfMatch* InviteCard::FindMatchRow() const { return ConfTable<ConfMatch>().GetByID(Properties().MatchId); }

void InviteCard::OnPropertiesSet() {
    const VOGInviteGameData& invitation = Properties();
    const ConfMatch* match = FindMatchRow();
    // An unknown MatchId is tolerated here: the title becomes "---" while the remaining texts
    // still come from the invitation itself.
    title->text = match ? ToUpper(match->Name) : "---";
    dateText->text = invitation.MatchDate;
    bounsText->text = Utility::SafeFormat("{0:N0}", invitation.Bouns);
    pointsText->text = Utility::SafeFormat("{0:N0}", invitation.Points);
    avaiableText->text = UIUtil::Local(invitation.CanReg ? "cs_meet_require" : "cs_not_meet_require");
}

void InviteCard::AddListeners() {
    On(cancelBtn, [this] { CloseAndShowNextPage(); });
    On(helpBtn, [this] { OnClickDescBtn(); });
}

void InviteCard::CloseAndShowNextPage() {
    // Read before the panel is hidden, so that the tip and the refresh below both go by the card
    // being closed.
    const bool canReg = Properties().CanReg;
    UIUtil::PlayClick();
    UIController::Instance().HidePanel(ScreenId);
    UIUtil::ShowTip(UIUtil::Local(canReg ? "cs_reg_success" : "cs_not_meet_require"));
    if (canReg) ActionManager::Common::RefreshMainUI.Raise();
    CheckNextPop();
}

void InviteCard::OnClickDescBtn() {
    UIUtil::PlayClick();
    const ConfMatch* match = FindMatchRow();
    if (match) return UIUtil::ShowHelpTip(match->Name, match->EligibilityNotes);
    GolfDebug::LogError(ScreenId,
                        " , OnClickDescBtn , confMatch == null , Properties.MatchId = ", Properties().MatchId);
}
