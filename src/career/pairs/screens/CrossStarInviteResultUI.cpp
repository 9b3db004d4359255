/*
 * Shows how a celebrity answered an invitation and leads on to the bracket. After a yes only the
 * start button is offered. After a no, the player can accept the other partner or pay for the
 * invited one. Each way on ends in CloseAndOpenBracket, and only the paid one changes the partner
 * first.
 */
#include "career/pairs/screens/CrossStarInviteResultUI.h"

#include "career/flow/CelebrityCupData.h"
#include "career/sim/Entrants.h"
#include "core/CodecUtils.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeople.h"
#include "facade/Belongings.h"
#include "ui/common/UIUtil.h"

class CrossStarSpiderUI;
class CrossStarUI;

using GameLogic::Celebrity;

namespace {
// The cup's main screen is closed too, so that it does not stay open behind the bracket.
void CloseAndOpenBracket() {
    UIController::Instance().HidePanel<CrossStarInviteResultUI>();
    UIController::Instance().HidePanel<CrossStarUI>();
    UIController::Instance().ShowPanel<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>(true));
}
}  // namespace

void CrossStarInviteResultUI::OnPropertiesSet() {
    const bool isSuccess = Properties().isInviteSuccess;
    successPanel->SetActive(isSuccess);
    startBtn->GetNode()->SetActive(isSuccess);
    for (Node* const node : {alertPanel.Get(), randomBtn->GetNode(), costBtn->GetNode(), allResourceItem.Get()}) {
        node->SetActive(!isSuccess);
    }
    // The price constant is stored encoded, so it has to be decoded for display.
    costText->text = "x" + std::to_string(DecodeUtilExtension::Decode(ConfConst::CELEBRITY_SPONSORSHIP_DIAMOND));
    // The lookup can give null; the card is then hidden and both texts are left empty.
    const ConfCelebrityNpc* celebrity = CelebrityNpcCfg(Properties().selectTeammateData);
    card->GetNode()->SetActive(celebrity);
    descText->text = celebrity ? celebrity->Description.Text() : "";
    failText->text =
        celebrity ? Utility::SafeFormat(UIUtil::Local("cs_cross_star_invite_fail_title"), celebrity->Name) : "";
    if (celebrity) card->SetData(*celebrity);
}

void CrossStarInviteResultUI::AddListeners() {
    // Both buttons just move on, because the partner is already settled by the time this panel
    // opens.
    for (Button* const button : {startBtn.Get(), randomBtn.Get()}) {
        On(button, [] {
            UIUtil::PlayClick();
            CloseAndOpenBracket();
        });
    }
    On(costBtn, [this] { OnClickCostBtn(); });
}

void CrossStarInviteResultUI::OnClickCostBtn() {
    UIUtil::PlayClick();
    // This takes the constant still encoded, unlike the price text. If the check fails, the panel
    // stays open and the other button remains available.
    if (!GameLogic::Item().CheckDiamondEnough(ConfConst::CELEBRITY_SPONSORSHIP_DIAMOND)) {
        return UIUtil::ShowTip(UIUtil::Local("cs_lack_diamond"));
    }
    // The partner is replaced before the bracket opens, so that the bracket finds the new pair.
    Celebrity().ForceSelectTeammate(Properties().selectTeammateData.playerId);
    CloseAndOpenBracket();
}
