#include "career/flow/screens/PresidentCupInviteUI.h"

#include <algorithm>

#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/Show.h"

namespace {
// The day on which the cup's season begins, as day/month.
std::string CupDay() {
    const auto& contents = ConfTable<ConfEventContent>().GetList();
    const auto start = std::ranges::find_if(contents, [](const ConfEventContent& row) {
        return row.EventId == static_cast<int>(ConfEventEnum::SeasonStart) &&
               row.MatchId == static_cast<int>(ConfMatchEnum::P_CUP);
    });
    if (start == contents.end()) return "--";
    const auto& days = ConfTable<ConfTimeline>().GetList();
    const auto day = std::ranges::find(days, start->Id, &ConfTimeline::EventContentId);
    return day == days.end() ? "--" : Utility::SafeFormat("{0}/{1}", day->Day, day->Month);
}
}  // namespace

void PresidentCupInviteUI::OnPropertiesSet() {
    const ConfCountryEnum country = FastLink::RoleMiniData().country;
    showSeq_.Kill();
    letter->Play("PresidentCupInviteUI/closed", true);
    openLetterBtn->interactable = true;
    hidePanel->SetActive(false);
    acceptBtn->GetNode()->SetActive(false);
    nationalityImage->sprite = IconUtil::GetCountryIcon(static_cast<int>(country));
    contentText->text =
        Utility::SafeFormat(UIUtil::Local("cs_pcup_invite"), CupDay(), i18nEnumTool::GetPcupTeamName(country));
}

void PresidentCupInviteUI::AddListeners() {
    On(openLetterBtn, [this] { OnClickOpenLetterBtn(); });
    On(acceptBtn, [this] {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<PresidentCupInviteUI>();
        UIUtil::ShowTip(UIUtil::Local("cs_accept_national_cup"));
        CheckNextPop();
    });
}

void PresidentCupInviteUI::OnClickOpenLetterBtn() {
    UIUtil::PlayClick();
    openLetterBtn->interactable = false;
    letter->Play("PresidentCupInviteUI/animation");
    using enum ShowProperty;
    constexpr float kOpen = 1.6f, kFade = 0.6f;  // seconds: the letter opens, then text and button fade in
    PlayShow(showSeq_, this,
             {{RectTransform::Of(hidePanel), Alpha, 0, 1, kOpen, kFade},
              {RectTransform::Of(acceptBtn->GetNode()), Alpha, 0, 1, kOpen + kFade, kFade}});
    showSeq_.InsertCall(kOpen, [this] { hidePanel->SetActive(true); });
    showSeq_.InsertCall(kOpen + kFade, [this] { acceptBtn->GetNode()->SetActive(true); });
}
