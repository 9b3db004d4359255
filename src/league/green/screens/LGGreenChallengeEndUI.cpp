/*
 * Shows how a round ended and lets the player confirm it once. A result with a rank above 0 is a
 * success; a lower rank or no result at all is shown as a timeout. The same test picks the titles,
 * the panels and the sound.
 */
#include "league/green/screens/LGGreenChallengeEndUI.h"

#include <proto/proto_match_green.pb.h>

#include <numeric>

#include "core/AudioManager.h"
#include "league/green/GreenScore.h"
#include "league/screens/PlayClickAndLog.h"

void LGGreenChallengeEndUI::OnPropertiesSet() {
    confirmButton->interactable = true;
    for (const auto& node : winTitle) node->SetActive(HasHoledOut());
    for (const auto& node : loseTitle) node->SetActive(!HasHoledOut());
    successPanel->SetActive(HasHoledOut());
    timeoutImage->SetActive(!HasHoledOut());
    // Without a result an empty message takes its place, which gives 0 strokes and a duration of
    // 0.
    const proto::NotifyMatchGreenEnd none, &end = Properties().Result ? *Properties().Result : none;
    // Entries are added up, so 3 and 2 are shown as 5 strokes.
    const int strokes = std::accumulate(end.strokes().begin(), end.strokes().end(), 0);
    strokesText->text = Utility::SafeFormat(UIUtil::Local("cs_green_challenge_end_strokes"),
                                            "<color=#D56900>" + std::to_string(strokes) + "</color>");
    durationText->text = GreenScore::FormatTime(end.duration());
}

bool LGGreenChallengeEndUI::HasHoledOut() const { return Properties().Result && Properties().Result->rank() > 0; }

void LGGreenChallengeEndUI::AfterActive() {
    bgBonva->Play("GreenChallenge/play");
    AudioManager::Instance().PlaySound(HasHoledOut() ? SoundId::WIN_GAME : SoundId::LOSE_GAME);
}

void LGGreenChallengeEndUI::AddListeners() {
    On(confirmButton, [this] { OnConfirm(); });
}

void LGGreenChallengeEndUI::OnConfirm() {
    // The first click disables the button, so a second one can't confirm again; new properties
    // enable it.
    if (!confirmButton->interactable) return;
    confirmButton->interactable = false;
    PlayClickAndLog("LGGreenChallengeEndUI", "OnConfirm");
    // The local copy keeps the function alive while it runs, even if it closes this window.
    // Closing is then left to it.
    if (const auto confirm = Properties().Confirm) return confirm();
    UIController::Instance().CloseWindow<LGGreenChallengeEndUI>();
}
