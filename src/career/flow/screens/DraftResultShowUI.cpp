#include "career/flow/screens/DraftResultShowUI.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"

namespace {
struct Test {
    const char* clip;
    float seconds;  // how long the clip stays after the commentator's line
};
constexpr Test kDraftTests[VODraftData::kRounds] = {
    {"Fight/dirver", 1.7f}, {"Fight/save", 2.48f}, {"Fight/putting", 1.8f}};
constexpr float kReadingSeconds = 1;  // seconds for reading the line about the player's golfer
}  // namespace

std::vector<DraftResultShowUI::Timeline> DraftResultShowUI::Steps() {
    using Show = DraftResultShowUI;
    return {Step(&Show::PlayEnterAnim), Step(&Show::PlayHelloAnim), Step(&Show::PlayBattleAnim),
            Step(&Show::PlayAdvancerAnim), Step(&Show::PlayOverAnim)};
}

void DraftResultShowUI::ProcessData() {
    commentary_ = Commentary(LiveTV::Draft);
    golfers_.clear();
    advancers_.clear();
    mine_ = nullptr;
    for (const DraftScreenItemData& golfer : Properties().Rounds()) {
        golfers_.push_back(std::make_shared<DraftScreenItemData>(golfer));
        if (golfer.draftItemData.IsPlayer) mine_ = golfers_.back();
    }
    Random::Shuffle(golfers_);
    std::ranges::copy_if(golfers_, std::back_inserter(advancers_), &DraftScreenItemData::isWin,
                         [](const auto& golfer) -> auto& { return *golfer; });
}

void DraftResultShowUI::SetData() {
    studio->titleText->text = UIUtil::Local("cs_qschool_match");
    if (!mine_) return;
    mineTeam->sprite = IconUtil::GetNCAATeamIcon(mine_->draftItemData.TeamId);
    mineName->text = mine_->draftItemData.PlayerName;
    mineCollege->text = mine_->draftItemData.TeamName;
}

void DraftResultShowUI::OnQuickPlay(bool isQuick) {
    CeremonyUI::OnQuickPlay(isQuick);
    fightSkelo->speed = animSpeed;
}

void DraftResultShowUI::ShowMe(const Sequence& seq, int round) {
    const std::string line = mine_ ? commentary_.CommentAfterRound(round, *mine_) : "";
    if (line.empty()) return;
    seq.Call([this, round] {
        mineVerdict->SetLight(mine_->loseRound + 1 != round);
        ShowWithAlpha(minePanel, 0);
    });
    studio->Say(seq, line);
    seq.Join(FadeIn(minePanel, 0.3f)).AppendInterval(kReadingSeconds);
    seq.Insert(seq.Length() - 0.3f, FadeOut(minePanel, 0.3f));
}

Tween DraftResultShowUI::Scroll(float seconds) {
    return OSAAnim::DOScrollToEnd(draftScreenOSA, seconds).SetEase(Ease::Linear);
}

void DraftResultShowUI::ShowGrid(const DraftScreenOSA::Datas& golfers, int roundIndex) {
    ShowWithAlpha(draftScreenOSA->GetNode(), 0);
    draftScreenOSA->roundIndex = roundIndex;
    draftScreenOSA->SetData(golfers);
    OSAAnim::MoveToStart(draftScreenOSA);
}

void DraftResultShowUI::PlayEnterAnim(const Sequence& seq) {
    seq.Call([this] {
        draftScreenOSA->GetNode()->SetActive(false);
        mainBattlePanel->SetActive(false);
        minePanel->SetActive(false);
    });
    studio->Open(seq, darkImage);
}

void DraftResultShowUI::PlayHelloAnim(const Sequence& seq) {
    studio->OpenSpeechBubble(seq);
    seq.Append(FadeOut(studio->mainEnterPanel, 0.3f));
    seq.Call([this] { ShowGrid(golfers_, -1); });
    studio->Say(seq, commentary_.Hello(0));
    seq.Join(FadeIn(Grid(), 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);

    const float start = seq.Length();
    studio->Say(seq, Utility::SafeFormat(commentary_.Hello(1), golfers_.size()));
    seq.AppendInterval(Studio::kSecondsBetweenLines);
    studio->Say(seq, mine_ ? commentary_.Greeting(mine_->draftItemData) : "");
    seq.AppendInterval(Studio::kSecondsBetweenLines);
    studio->Say(seq, commentary_.Hello(3));
    seq.Insert(start - 0.1f, Scroll(seq.Length() - start - (mine_ ? 0 : Studio::kSecondsBetweenLines)));
    seq.AppendInterval(Studio::kSecondsBetweenLines);
}

void DraftResultShowUI::PlayBattleAnim(const Sequence& seq) {
    studio->Say(seq, "");
    seq.Join(FadeOut(Grid(), 0.3f)).AppendInterval(Studio::kSecondsBetweenLines);
    for (int i = 0; i < VODraftData::kRounds; ++i) {
        seq.Call([this, i] {
            ShowWithAlpha(mainBattlePanel, 0);
            fightSkelo->Play(kDraftTests[i].clip);
            Cheer();
        });
        studio->Say(seq, commentary_.First(i + 1));
        seq.Join(FadeIn(mainBattlePanel, 0.5f)).AppendInterval(kDraftTests[i].seconds);
        seq.Append(FadeOut(mainBattlePanel, 0.3f));

        seq.Call([this, i] { ShowGrid(golfers_, i); });
        studio->Say(seq, commentary_.Last(i + 1));
        seq.Join(FadeIn(Grid(), 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);
        seq.Append(Scroll(2)).AppendInterval(1);
        seq.Append(FadeOut(Grid(), 0.3f));
        ShowMe(seq, i + 1);
    }
}

void DraftResultShowUI::PlayAdvancerAnim(const Sequence& seq) {
    const bool isMineIn = mine_ && mine_->isWin;
    if (isMineIn) Cheer();
    seq.Call([this] { ShowGrid(advancers_, -1); });
    studio->Say(seq, UIUtil::Local("cs_qschool_success_players"));
    seq.Join(FadeIn(Grid(), 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);
    seq.Append(Scroll(2)).AppendInterval(Studio::kSecondsBetweenLines);
    if (!isMineIn) return;
    seq.Call([] { UIUtil::ShowTip(UIUtil::Local("cs_qschool_success_promote")); });
    studio->Say(seq, commentary_.CommentAfterRound(VODraftData::kRounds, *mine_));
    seq.AppendInterval(kReadingSeconds);
}

void DraftResultShowUI::PlayOverAnim(const Sequence& seq) {
    studio->Close(seq, darkImage, UIUtil::Local("cs_qschool_end_text"));
}
