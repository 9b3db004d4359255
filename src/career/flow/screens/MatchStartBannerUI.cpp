/*
 * Shows the name of a season's stage on a banner that closes by itself. OnPropertiesSet sets the
 * text and plays the sound, AfterActive runs the timed sequence, and the sequence's last callback
 * leads on to the next page.
 */
#include "career/flow/screens/MatchStartBannerUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

void MatchStartBannerUI::OnPropertiesSet() {
    const auto* const stage = ConfTable<ConfScheduleStage>().GetByIDS({Properties().MatchId, Properties().Stage});
    for (const auto& name : stageNames) name->text = stage ? stage->Name.Text() : "";
    AudioManager::Instance().PlaySound(SoundId::SEASON_START);
}

void MatchStartBannerUI::AfterActive() {
    using enum AnimatedProperty;
    bgShiny->shine = false;
    // The banner unfolds from 0 to 0.8 seconds, stands until 1.8 and folds up by 2.6, when the
    // closing callback runs. The shine starts at 0.8, once the banner is fully open.
    PlayAnimationSteps(
        enterSeq_, this,
        {{banner, ScaleY, 0, 1, 0, 0.8f, Ease::OutBack}, {banner, ScaleY, {}, 0, 1.8f, 0.8f, Ease::InBack}});
    enterSeq_.InsertCallback(0.8f, [this] { bgShiny->shine = true; });
    enterSeq_.AppendCallback([this] { CloseAndShowNextPage(); });
}

void MatchStartBannerUI::CloseAndShowNextPage() {
    // Read now, because the next result page may be this screen again.
    const ConfMatchEnum matchId = Properties().MatchId;
    UIController::Instance().HidePanel<MatchStartBannerUI>();
    CheckNextPop();
    ActionManager::Common::RefreshMainUI.Raise();
    if (matchId == ConfMatchEnum::Tier_B) UIUtil::AskForReview();
}
