/*
 * Runs the play-off on the shot screen. CheckExtraGame starts it and launches three independent
 * sequences: the flying tip, the move to the special tee, and the delay that holds back the
 * opponent's distance. The two reveal methods take a stroke from the shared `fight->extraGame`
 * when it has one to show, and write its distance. Clear must stop all three sequences, since
 * their callbacks act on other parts of the screen.
 */
#include "league/play/screens/ExtraGamePanel.h"

#include "core/RandUtil.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/play/Commentary.h"
#include "league/play/screens/LGFightUI.h"

namespace {
constexpr float kSmallTipScale = 0.43f;  // scale of the message about the play-off when it has flown to its place
constexpr const char* kNoYards = "-";

float PickRevealDelay() {
    // A named local, so that it lasts until the number has been drawn; a temporary would end on
    // this line.
    const RandUtil::ScopedSeparateSources separateRandom;
    return RandUtil::Range(3.0f, 5.0f);
}
}  // namespace

void ExtraGamePanel::CheckExtraGame() {
    LGMatchManager& match = LG::Match();
    // The map is needed later, too: RevealExtraYard reads it without a check.
    if (!fight->mapInfo || match.IsSolo() || !match.HasCurrentGame() || screen->IsPlayingShootAnim()) return;
    if (!fight->extraGame.BeginIfTied(match)) return;
    PlayExtraDetailEnterAnim();
    // The player's stroke may already be known here. Its distance is then shown without the pulse,
    // after the line above has reset both texts to "-".
    RevealMyExtraYard(false);
    RefreshExtraWaitPanel();
    PlayExtraTeeEnterAnim();
    screen->shotTalk->RefreshShootDetailPanel();
    screen->shotTalk->AnnouncePlayoffOnce();
    enemyExtraRevealSeq_ = Tweens::NewSequence(this);
    // The callback only permits the reveal; TryRevealEnemyExtraYard does the drawing, and only if
    // a stroke is there to take.
    enemyExtraRevealSeq_.AppendInterval(PickRevealDelay()).AppendCallback([this] {
        fight->extraGame.AllowShowingEnemyStrike();
        screen->CheckPlayEnd();
    });
}

// The tip first appears large in the middle of the screen, over the hidden feed, then it flies to its place between the
// two distances.
void ExtraGamePanel::PlayExtraDetailEnterAnim() {
    screen->shotTalk->ShowFeed(false);
    extraDetailPanel->SetActive(true);
    myExtraYardText->text = enemyExtraYardText->text = kNoYards;
    extraFlyPanel->SetWorldPosition({0, 0, 0});
    extraFlyPanel->SetScale({0.5f, 0.5f, 1});
    // An earlier play-off has left both at 0.
    extraRuleText->alpha = extraTipBgImage->alpha = 1;
    extraFlySeq_ = Tweens::NewSequence(this);
    // The tip grows until 0.3 s and stands until 2 s. The rule is gone at 2.2 s and the background
    // at 3 s, when the flight starts; the feed returns as it lands at 3.5 s.
    extraFlySeq_.Insert(0, Motion::Scale(extraFlyPanel, 1, 0.3f).SetEase(Ease::OutBack))
        .Insert(2, Motion::Alpha(extraRuleText.Get(), 0, 0.2f))
        .Insert(2, Motion::Alpha(extraTipBgImage.Get(), 0, 1).SetEase(Ease::Linear))
        .Insert(3, Motion::LocalPosition(extraFlyPanel, {}, 0.5f).SetEase(Ease::OutBack))
        .Insert(3, Motion::Scale(extraFlyPanel, kSmallTipScale, 0.5f).SetEase(Ease::OutBack))
        .InsertCallback(3.5f, [this] { screen->shotTalk->ShowFeed(true); });
}

void ExtraGamePanel::PlayExtraTeeEnterAnim() {
    extraTeeEnterSeq_ = Tweens::NewSequence(this);
    // Three seconds, so the view changes just as the tip starts to fly.
    extraTeeEnterSeq_.AppendInterval(3)
        .AppendCallback([this] {
            if (!HasPlayedPlayoffStroke()) screen->ballGround->FadeToBall(0.5f);
            screen->bigMap->PlayExtraTeeEnterAnim();
            screen->bigMap->RefreshBigMapLine();
            screen->miniMap->RefreshMiniMap();
        })
        .AppendInterval(0.6f)
        .AppendCallback([this] {
            // Asked again, because the report may have changed during the 0.6 s since the last
            // check. A player who has already had the extra stroke gets no second turn.
            if (HasPlayedPlayoffStroke()) return RefreshExtraWaitPanel();
            screen->BeginTurn(false);
        });
}

bool ExtraGamePanel::HasPlayedPlayoffStroke() const {
    const proto::ReportData* const report = LG::Match().MyReportData();
    return report && HoleReport::PlayoffStroke(*report);
}

void ExtraGamePanel::RevealMyExtraYard(bool animate) {
    if (const auto* const strike = fight->extraGame.TakeMyStrikeToShow(LG::Match())) {
        RevealExtraYard(myExtraYardText, *strike, animate);
    }
}

void ExtraGamePanel::TryRevealEnemyExtraYard() {
    if (const auto* const strike = fight->extraGame.TakeEnemyStrikeToShow(LG::Match())) {
        RevealExtraYard(enemyExtraYardText, *strike, true);
    }
}

void ExtraGamePanel::RevealExtraYard(Text* text, const proto::StrikeData& strike, bool animate) {
    text->text = FormatDistanceToHole(*fight->mapInfo, strike);
    RefreshExtraWaitPanel();
    if (!animate) return;
    const Sequence pulse = Tweens::NewSequence(text);
    pulse.Append(Motion::Scale(text->Rect(), 1.2f, 0.15f)).Append(Motion::Scale(text->Rect(), 1, 0.15f));
}

void ExtraGamePanel::RefreshExtraWaitPanel() {
    fight->extraGame.IsWaitingForEnemy() ? screen->PlayShowWaitPanelAnim() : screen->PlayHideWaitPanelAnim();
}

void ExtraGamePanel::Clear() {
    // A callback left alive could begin a turn or show the feed after the reset.
    for (const Sequence& sequence : {extraFlySeq_, extraTeeEnterSeq_, enemyExtraRevealSeq_}) sequence.Kill();
    for (Text* text : {myExtraYardText.Get(), enemyExtraYardText.Get()}) {
        Tweens::Kill(text, true);
        text->text = kNoYards;
    }
    extraDetailPanel->SetActive(false);
}
