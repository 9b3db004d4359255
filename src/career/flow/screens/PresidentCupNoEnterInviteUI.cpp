#include "career/flow/screens/PresidentCupNoEnterInviteUI.h"

#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/IconUtil.h"

void PresidentCupNoEnterInviteUI::OnPropertiesSet() {
    InviteCard::OnPropertiesSet();
    constexpr IconUtil::Getter kLargeFlag{"LargeFlag/", "{0:000}"};
    nationImage->sprite = kLargeFlag(FastLink::RoleMiniData().country);
}
