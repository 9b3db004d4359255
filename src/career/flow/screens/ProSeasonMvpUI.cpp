/*
 * Plays an award ceremony in four timed steps: the board enters, the candidates pass by in random
 * order, the winner is revealed, and the stage fades to black. ProcessData and SetData prepare the
 * candidates and the winner's texts, and the steps then animate nodes that they share. Each step
 * starts from the positions and visibility that the one before it left behind, so their order
 * matters. Candidate rows come from a pool that is emptied after the parade and again when the
 * animations are cleared.
 */
#include "career/flow/screens/ProSeasonMvpUI.h"

#include "career/sim/Entrants.h"
#include "career/sim/RunAndLogMissingData.h"
#include "core/GolfDebug.h"
#include "engine/base/Random.h"
#include "engine/canvas/Motion.h"
#include "ui/common/RectTransformExtensions.h"

using namespace RectTransformExtensions;

namespace {
// x of the speakers, in units from the middle: while visible, and while out of sight.
constexpr float kSpeakerX[] = {340, 440};
// x within the board, in units. Its halves move from their start to 0; the seal and the cup come to rest at kSeamX.
constexpr float kLeftHalfStartX = -334, kRightHalfStartX = 93, kSeamX = 108;
}  // namespace

// The order of this list is the order of the show. PlayEnterAnim hides the panels that later steps
// reveal, and PlayOverAnim moves out what PlayEnterAnim brought in.
std::vector<ProSeasonMvpUI::Timeline> ProSeasonMvpUI::Steps() {
    using Show = ProSeasonMvpUI;
    return {Step(&Show::PlayEnterAnim), Step(&Show::PlayBattleAnim), Step(&Show::PlayAdvancerAnim),
            Step(&Show::PlayOverAnim)};
}

void ProSeasonMvpUI::ProcessData() {
    candidates_ = Properties().Candidates;
    // An empty list is logged but doesn't stop the ceremony: PlayBattleAnim then shows its panel
    // and title with no rows.
    if (candidates_.empty()) GolfDebug::LogError("ProSeasonMvpUI , Properties.Candidates.Count < 1");
    Random::Shuffle(candidates_);
}

void ProSeasonMvpUI::SetData() {
    const PlayerData& winner = Properties().Player;
    signText->text = Properties().MVPTitle();
    dateText->text = VOMvpData::Season();
    // Placeholders go in first, so that the fields hold "--" and not an earlier winner's data if
    // the lambda below doesn't get to fill them.
    playerNameText->text = ageText->text = universityText->text = "--";
    ShowFlag(nationalityLogo, {});
    RunAndLogMissingData("ProSeasonMvpUI , winner", winner.playerId, [&] {
        playerNameText->text = Name(winner);
        ageText->text = std::to_string(Age(winner));
        ShowFlag(nationalityLogo, Country(winner));
        universityText->text = CollegeName(winner);
    });
}

void ProSeasonMvpUI::ClearAllAnim() {
    CeremonyUI::ClearAllAnim();
    playerItemPool_.ClearOutComponent();
}

// The base handles the change first; the pool then gets animSpeed, so that rows already flying
// keep pace with the rest.
void ProSeasonMvpUI::OnQuickPlay(bool isQuick) {
    CeremonyUI::OnQuickPlay(isQuick);
    playerItemPool_.SetSpeed(animSpeed);
}

// Puts the halves at -334 and 93 and shows the mask at full alpha. Two steps use it, since the
// board closes once on the entrance and once more on the winner.
void ProSeasonMvpUI::MoveBoardHalvesApart() {
    ShowWithAlpha(mask, 1);
    SetAnchoredPositionX(leftImage, kLeftHalfStartX);
    SetAnchoredPositionX(rightImage, kRightHalfStartX);
}

// The left half is appended and the right one joined to it, so both move together. Callers add
// further Join calls straight afterwards to start their own motions at the same moment.
void ProSeasonMvpUI::JoinBoardHalves(const Sequence& seq, float seconds) {
    seq.Append(Motion::AnchoredX(leftImage, 0, seconds)).Join(Motion::AnchoredX(rightImage, 0, seconds));
}

void ProSeasonMvpUI::PlayEnterAnim(const Sequence& seq) {
    // The starting state is set in a callback, when playback reaches it, and not while the
    // sequence is being built.
    seq.AppendCallback([this] {
        for (Node* part : {mask.Get(), playerPanel.Get(), mvpPanel.Get(), mvpMovePanel->GetNode(), mvpLogo->GetNode(),
                           paperParticle->GetNode(), leftSpeakerImage->GetNode(), rightSpeakerImage->GetNode(),
                           signPanel->GetNode()}) {
            part->SetActive(false);
        }
        SetLocalScale(screenBgImage, 0.5f);
        ShowWithAlpha(darkImage, 1);
    });
    // The background takes 0.8 seconds to grow, but the fade beside it takes 1.2, so the board
    // appears only after the fade is done.
    seq.Append(Motion::Scale(screenBgImage, 1, 0.8f).SetEase(Ease::OutBack)).Join(FadeFromBlack(1.2f));
    seq.AppendCallback([this] {
        MoveBoardHalvesApart();
        for (Node* part :
             {mvpLogoEnter->GetNode(), enterPanel.Get(), leftSpeakerImage->GetNode(), rightSpeakerImage->GetNode()}) {
            part->SetActive(true);
        }
        SetAnchoredPosition(mvpLogoEnter, 325, -304);
        // The speakers wait out of sight at -440 and 440 and slide in to -340 and 340 below.
        SetAnchoredPositionX(leftSpeakerImage, -kSpeakerX[1]);
        SetAnchoredPositionX(rightSpeakerImage, kSpeakerX[1]);
        ShowWithAlpha(signPanel->GetNode(), 0);
        signPanel->SetRotation(45);
    });
    // Everything joined here starts with the halves and lasts at most 1.2 seconds. With the fade
    // before it and the pause after it, the step takes 1.2 + 1.2 + 0.5 = 2.9 seconds at normal
    // speed.
    JoinBoardHalves(seq, 1.2f);
    seq.Join(Motion::AnchoredPosition(mvpLogoEnter, {kSeamX, 0}, 1.2f).SetEase(Ease::OutBack));
    seq.Join(Motion::AnchoredX(leftSpeakerImage, -kSpeakerX[0], 1.2f).SetEase(Ease::OutBack));
    seq.Join(Motion::AnchoredX(rightSpeakerImage, kSpeakerX[0], 1.2f).SetEase(Ease::OutBack));
    seq.Join(FadeIn(signPanel->GetNode(), 0.6f));
    seq.Join(Motion::RotateTo(signPanel, 0, 1.2f).SetEase(Ease::OutBack));
    seq.AppendInterval(0.5f);
}

void ProSeasonMvpUI::PlayBattleAnim(const Sequence& seq) {
    seq.AppendCallback([this] {
        ShowWithAlpha(playerPanel, 0);
        titleBgImage->GetNode()->SetActive(false);
    });
    seq.Join(FadeIn(playerPanel, 0.8f)).Join(FadeOut(mask, 0.8f)).AppendInterval(0.5f);
    seq.AppendCallback([this] {
        ShowWithAlpha(titleBgImage->GetNode(), 0);
        SetAnchoredPositionX(titleBgImage, -120);
    });
    seq.Append(FadeIn(titleBgImage->GetNode(), 0.8f)).Join(Motion::AnchoredX(titleBgImage, -220, 1.2f));
    for (const PlayerData& candidate : candidates_) {
        // Rows are taken and filled while the sequence is built, so there is one row for each
        // candidate at the same time. Only their flights are spread out, 1.5 seconds apart: four
        // candidates need 6 seconds, plus one more before the pool is cleared.
        ProSeasonMvpPlayerItem* const row = playerItemPool_.GetComponentFormPool();
        row->SetData(candidate);
        // The row pointer is captured by value, as each callback needs its own row. animSpeed is
        // read at launch, so a switch to quick play also reaches rows that haven't started.
        seq.AppendCallback([this, row] { playerItemPool_.Fly(row, animSpeed); }).AppendInterval(1.5f);
    }
    seq.AppendInterval(1).AppendCallback([this] { playerItemPool_.ClearOutComponent(); });
    seq.Join(FadeOut(playerPanel, 0.3f));
}

void ProSeasonMvpUI::PlayAdvancerAnim(const Sequence& seq) {
    seq.AppendCallback([this] {
        // The entrance left the halves joined, so they are moved apart again before they can close
        // over the winner's panel, which replaces the entrance panel in this same callback.
        MoveBoardHalvesApart();
        mvpLogoEnter->GetNode()->SetActive(false);
        enterPanel->SetActive(false);
        mvpPanel->SetActive(true);
        mvpMovePanel->GetNode()->SetActive(true);
        SetAnchoredPosition(mvpMovePanel, 326, -273);
        Cheer();
    });
    JoinBoardHalves(seq, 0.8f);
    // This move outlasts the halves, 1.4 seconds against 0.8, so the pause that follows counts
    // from 1.4 and the confetti and logo begin at 2.2.
    seq.Join(Motion::AnchoredPosition(mvpMovePanel, {kSeamX, 56}, 1.4f).SetEase(Ease::OutBack));
    seq.AppendInterval(0.8f).AppendCallback([this] {
        ShowWithAlpha(mvpLogo->GetNode(), 0);
        SetLocalScale(mvpLogo, 0.4f);
        paperParticle->GetNode()->SetActive(true);
        paperParticle->Play();
        AudioManager::Instance().PlaySound(SoundId::CHEER);
    });
    seq.Append(FadeIn(mvpLogo->GetNode(), 1.2f)).Join(Motion::Scale(mvpLogo, 1, 1.8f).SetEase(Ease::OutBack));
    seq.AppendInterval(0.8f);
}

void ProSeasonMvpUI::PlayOverAnim(const Sequence& seq) {
    seq.AppendCallback([this] { ShowWithAlpha(darkImage, 0); });
    seq.Append(FadeToBlack(1.5f));
    // Reverses the entrance: the speakers return to -440 and 440, and the sign fades while it
    // turns on to 90 degrees.
    seq.Join(Motion::AnchoredX(leftSpeakerImage, -kSpeakerX[1], 0.8f).SetEase(Ease::InBack));
    seq.Join(Motion::AnchoredX(rightSpeakerImage, kSpeakerX[1], 0.8f).SetEase(Ease::InBack));
    seq.Join(FadeOut(signPanel->GetNode(), 0.8f));
    seq.Join(Motion::RotateTo(signPanel, 90, 0.8f).SetEase(Ease::InBack));
    // Insert places these at 0.8 seconds from the start of the sequence, when the speakers and the
    // sign have gone. They run until 1.6, just past the end of the fade to black at 1.5.
    seq.Insert(0.8f, Motion::Scale(screenBgImage, 0.6f, 0.8f).SetEase(Ease::InBack));
    seq.Insert(0.8f, FadeOut(mvpLogo->GetNode(), 0.6f));
    seq.Insert(0.8f, Motion::Scale(mvpLogo, 0.6f, 0.8f).SetEase(Ease::OutBack));
}
