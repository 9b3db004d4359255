/*
 * Switches a board between a known player and an unknown one who is still being looked for. Both
 * public methods go through SetDetailsVisible, which shows either the details or the changing
 * portraits.
 */
#include "league/duel/screens/PlayerBoard.h"

#include "core/Utility.h"
#include "ui/common/IconUtil.h"

void PlayerBoard::SetDetailsVisible(bool visible) {
    for (Node* part : {nationalIcon->GetNode(), iconPanel->GetNode(), cupPanel->GetNode()}) part->SetActive(visible);
    playerIconsAnim->SetActive(!visible);
}

void PlayerBoard::ShowUnknownPlayer(const std::string& text) {
    SetDetailsVisible(false);
    nameText->text = text;
}

void PlayerBoard::SetData(const proto::Role& role) {
    SetDetailsVisible(true);
    nameText->text = role.name();
    icon->sprite = IconUtil::GetRoleIcon(role.icon());
    nationalIcon->sprite = IconUtil::GetPvpCountryIcon(role.country());
    cupText->text = Utility::ChangeThousandsSeparator(role.cup());
    // Summed in 64 bits, as is the product below, so large counts can't overflow.
    const std::int64_t played = std::int64_t{role.win()} + role.lose();
    winRate->SetActive(played > 0);
    // Without any match there is nothing to divide by.
    if (played == 0) return;
    // Integer division rounds down, so 199 wins in 200 matches show 99 percent and not 100.
    const std::int64_t percent = 100 * std::int64_t{role.win()} / played;
    winRateText->text = Utility::SafeFormat("{0:P0}", static_cast<double>(percent) / 100);
}
