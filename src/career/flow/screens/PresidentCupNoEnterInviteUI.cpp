/*
 * Adds the flag of the golfer's own country to the texts that the base card fills.
 */
#include "career/flow/screens/PresidentCupNoEnterInviteUI.h"

#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/IconUtil.h"

void PresidentCupNoEnterInviteUI::OnPropertiesSet() {
    InviteCard::OnPropertiesSet();
    nationImage->sprite = IconUtil::GetLargeCountryIcon(FastLink::RoleMiniData().country);
}
