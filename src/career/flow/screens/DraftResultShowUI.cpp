/*
 * Plays the draft in five timelines: the opening, the introduction of all golfers, the three
 * rounds, those who go on, and the closing. ProcessData prepares the shuffled lists and myGolfer_,
 * which the timelines then read; when myGolfer_ is null, the parts about the player's golfer are
 * left out. A timeline is built as a whole when its step begins, so only code inside callbacks
 * waits for its moment. One grid serves all lists, so it fades out before ShowGrid fills it again.
 */
#include "career/flow/screens/DraftResultShowUI.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"

namespace {
struct RoundClip {
    const char* clip;
    float seconds;  // how long the clip stays after the commentator's line
};
// Indexed by round from 0. If kRoundCount grew, this would still compile, but the new rounds would
// have a null clip and 0 seconds.
constexpr RoundClip kRoundClips[VODraftData::kRoundCount] = {
    {"Fight/dirver", 1.7f}, {"Fight/save", 2.48f}, {"Fight/putting", 1.8f}};
constexpr float kReadingSeconds = 1;  // seconds for reading the line about the player's golfer
}  // namespace

std::vector<DraftResultShowUI::Timeline> DraftResultShowUI::Steps() {
    using Show = DraftResultShowUI;
    // GotoNextStep asks for this list at each step and picks by index, so order and length must
    // stay the same during a ceremony.
    return {Step(&Show::PlayEnterAnim), Step(&Show::PlayHelloAnim), Step(&Show::PlayBattleAnim),
            Step(&Show::PlayAdvancerAnim), Step(&Show::PlayOverAnim)};
}

void DraftResultShowUI::ProcessData() {
    commentary_ = Commentary(LiveTV::Draft);
    golfers_.clear();
    advancers_.clear();
    myGolfer_ = nullptr;
    for (const DraftScreenItemData& golfer : Properties().KnockoutResults()) {
        golfers_.push_back(std::make_shared<DraftScreenItemData>(golfer));
        if (golfer.draftItemData.IsPlayer) myGolfer_ = golfers_.back();
    }
    // Shuffled before the advancers are copied, so both lists have the same relative order.
    // myGolfer_ is a shared pointer, not an index, and stays valid.
    Random::Shuffle(golfers_);
    std::ranges::copy_if(golfers_, std::back_inserter(advancers_), &DraftScreenItemData::isWin,
                         [](const auto& golfer) -> auto& { return *golfer; });
}

void DraftResultShowUI::SetData() {
    studio->titleText->text = UIUtil::Local("cs_qschool_match");
    if (!myGolfer_) return;
    mineTeam->sprite = IconUtil::GetNCAATeamIcon(myGolfer_->draftItemData.TeamId);
    mineName->text = myGolfer_->draftItemData.PlayerName;
    mineCollege->text = myGolfer_->draftItemData.TeamName;
}

void DraftResultShowUI::OnQuickPlay(bool isQuick) {
    CeremonyUI::OnQuickPlay(isQuick);
    // The clip does not belong to the sequence, so it needs the speed that the base has just set.
    fightSkelo->speed = animSpeed;
}

void DraftResultShowUI::ShowMe(const Sequence& seq, int round) {
    const std::string line = myGolfer_ ? commentary_.CommentAfterRound(round, *myGolfer_) : "";
    if (line.empty()) return;
    seq.AppendCallback([this, round] {
        // loseRound counts from 0 and round from 1. A golfer with loseRound 1 is lit after round 1
        // (2 != 1) and dark after round 2.
        mineVerdict->SetLight(myGolfer_->loseRound + 1 != round);
        ShowWithAlpha(minePanel, 0);
    });
    studio->Say(seq, line);
    seq.Join(FadeIn(minePanel, 0.3f)).AppendInterval(kReadingSeconds);
    // Overlaps the end of the reading time instead of adding to it: in a timeline of 4 seconds,
    // the panel fades from 3.7 to 4.
    seq.Insert(seq.Length() - 0.3f, FadeOut(minePanel, 0.3f));
}

Tween DraftResultShowUI::ScrollGridToEnd(float seconds) {
    return OSAAnim::DOScrollToEnd(draftScreenOSA, seconds).SetEase(Ease::Linear);
}

void DraftResultShowUI::ShowGrid(const DraftScreenOSA::Datas& golfers, int roundIndex) {
    ShowWithAlpha(draftScreenOSA->GetNode(), 0);
    // Must be set before SetData, because the cells read it when they are bound.
    draftScreenOSA->roundIndex = roundIndex;
    draftScreenOSA->SetData(golfers);
    OSAAnim::MoveToStart(draftScreenOSA);
}

void DraftResultShowUI::PlayEnterAnim(const Sequence& seq) {
    seq.AppendCallback([this] {
        draftScreenOSA->GetNode()->SetActive(false);
        mainBattlePanel->SetActive(false);
        minePanel->SetActive(false);
    });
    studio->Open(seq, darkImage);
}

void DraftResultShowUI::PlayHelloAnim(const Sequence& seq) {
    studio->OpenSpeechBubble(seq);
    seq.Append(FadeOut(studio->mainEnterPanel, 0.3f));
    seq.AppendCallback([this] { ShowGrid(golfers_, -1); });
    studio->Say(seq, commentary_.OpeningLine(0));
    seq.Join(FadeIn(GridNode(), 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);

    const float scrollStart = seq.Length();
    studio->Say(seq, Utility::SafeFormat(commentary_.OpeningLine(1), golfers_.size()));
    seq.AppendInterval(Studio::kSecondsBetweenLines);
    studio->Say(seq, myGolfer_ ? commentary_.Introduction(myGolfer_->draftItemData) : "");
    seq.AppendInterval(Studio::kSecondsBetweenLines);
    studio->Say(seq, commentary_.OpeningLine(3));
    // Inserted last, because its duration depends on the lines said since scrollStart. If these
    // run from second 5 to 17, the scroll starts at 4.9, takes 12 seconds and ends at 16.9.
    // Without the player's golfer it is shorter by one pause.
    seq.Insert(scrollStart - 0.1f,
               ScrollGridToEnd(seq.Length() - scrollStart - (myGolfer_ ? 0 : Studio::kSecondsBetweenLines)));
    seq.AppendInterval(Studio::kSecondsBetweenLines);
}

void DraftResultShowUI::PlayBattleAnim(const Sequence& seq) {
    studio->Say(seq, "");
    seq.Join(FadeOut(GridNode(), 0.3f)).AppendInterval(Studio::kSecondsBetweenLines);
    for (int i = 0; i < VODraftData::kRoundCount; ++i) {
        // The callbacks run long after this loop has ended, so they capture i by value. Clips and
        // the grid use i, the commentary and ShowMe i + 1.
        seq.AppendCallback([this, i] {
            ShowWithAlpha(mainBattlePanel, 0);
            fightSkelo->Play(kRoundClips[i].clip);
            Cheer();
        });
        studio->Say(seq, commentary_.FirstLineOfRound(i + 1));
        seq.Join(FadeIn(mainBattlePanel, 0.5f)).AppendInterval(kRoundClips[i].seconds);
        seq.Append(FadeOut(mainBattlePanel, 0.3f));

        seq.AppendCallback([this, i] { ShowGrid(golfers_, i); });
        studio->Say(seq, commentary_.LastLineOfRound(i + 1));
        seq.Join(FadeIn(GridNode(), 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);
        seq.Append(ScrollGridToEnd(2)).AppendInterval(1);
        seq.Append(FadeOut(GridNode(), 0.3f));
        ShowMe(seq, i + 1);
    }
}

void DraftResultShowUI::PlayAdvancerAnim(const Sequence& seq) {
    const bool hasMyGolferAdvanced = myGolfer_ && myGolfer_->isWin;
    // Not in a callback: the timeline is built when its step begins, so the crowd cheers at once.
    if (hasMyGolferAdvanced) Cheer();
    seq.AppendCallback([this] { ShowGrid(advancers_, -1); });
    studio->Say(seq, UIUtil::Local("cs_qschool_success_players"));
    seq.Join(FadeIn(GridNode(), 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);
    seq.Append(ScrollGridToEnd(2)).AppendInterval(Studio::kSecondsBetweenLines);
    if (!hasMyGolferAdvanced) return;
    seq.AppendCallback([] { UIUtil::ShowTip(UIUtil::Local("cs_qschool_success_promote")); });
    studio->Say(seq, commentary_.CommentAfterRound(VODraftData::kRoundCount, *myGolfer_));
    seq.AppendInterval(kReadingSeconds);
}

void DraftResultShowUI::PlayOverAnim(const Sequence& seq) {
    // As this is the last step, the base waits another 0.3 seconds and then closes the screen.
    studio->Close(seq, darkImage, UIUtil::Local("cs_qschool_end_text"));
}
