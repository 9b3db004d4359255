/*
 * Shows a sign-up page for a draft and carries out the golfer's choice. The properties supply the
 * texts, the flag that picks one of two button pairs, and the Register call that does the actual
 * sign-up. Whichever button ends the page, control passes through ClosePanel, which hides it,
 * shows a tip if there is one and moves on to the next page if the properties ask for it.
 */
#include "career/flow/screens/LeaguePromoteRegUI.h"

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void LeaguePromoteRegUI::OnPropertiesSet() {
    const LeaguePromoteRegUIProperties& draft = Properties();
    titleText->text = draft.MatchTitle;
    matchDateText->text = draft.MatchDate;
    matchPersonText->text = std::to_string(draft.MatchPerson);
    promotePersonText->text = std::to_string(draft.PromotePerson) + "+";  // ties for the last place move up, too
    // Being entered takes precedence: with IsEntered true the text reports success, whatever
    // AvaiableReg says.
    avaiableRegText->text = UIUtil::Local(draft.IsEntered     ? "cs_reg_success"
                                          : draft.AvaiableReg ? "cs_reg_avaiable"
                                                              : "cs_reg_not_avaiable");
    for (Button* button : {cancelBtn.Get(), regBtn.Get()}) button->GetNode()->SetActive(draft.AvaiableReg);
    for (Button* button : {confirmBtn.Get(), helpBtn.Get()}) button->GetNode()->SetActive(!draft.AvaiableReg);
    titleLogo->sprite = IconUtil::GetPromoteRegLogo(draft.MatchId);
}

void LeaguePromoteRegUI::AddListeners() {
    for (Button* button : {cancelBtn.Get(), confirmBtn.Get()}) {
        On(button, [this] {
            UIUtil::PlayClick();
            ClosePanel();
        });
    }
    On(regBtn, [this] { OnClickRegBtn(); });
    On(helpBtn, [this] { OnClickHelp(); });
}

void LeaguePromoteRegUI::OnClickRegBtn() {
    UIUtil::PlayClick();
    // The result of Register, not the flag shown on the page, decides the tip and the refresh. The
    // page closes in both cases, so a refused attempt can't be repeated from here.
    const bool registered = Properties().Register();
    if (registered) ActionManager::Common::RefreshMainUI.Raise();
    ClosePanel(UIUtil::Local(registered ? "cs_reg_success" : "cs_not_meet_require"));
}

void LeaguePromoteRegUI::OnClickHelp() {
    UIUtil::PlayClick();
    const ConfMatch* confMatch = ConfTable<ConfMatch>().GetByID(Properties().MatchId);
    if (!confMatch) {
        return GolfDebug::LogError("LeaguePromoteRegUI , OnClickHelp , confMatch == null , Properties.MatchId = ",
                                   static_cast<int>(Properties().MatchId));
    }
    UIUtil::ShowHelpTip(confMatch->Name, confMatch->EligibilityNotes);
}

void LeaguePromoteRegUI::ClosePanel(const std::string& tip) {
    // Read before hiding, since the panel's properties are needed after it is gone. An empty tip,
    // the default used by cancel and confirm, shows none.
    const bool showsNextPage = Properties().PopNextPanel;
    UIController::Instance().HidePanel<LeaguePromoteRegUI>();
    if (!tip.empty()) UIUtil::ShowTip(tip);
    if (showsNextPage) CheckNextPop();
}
