/*
 * Stages an award in the studio in five steps: the studio opens, the nominees are introduced,
 * lights flicker over them until one stays on the winner, the winner's details appear, and the
 * studio closes. ProcessData must run before SetData and the steps, since they read the shuffled
 * candidates it stores. The nominees fade out at the end of one step, before the winner's panel
 * fades in.
 */
#include "career/flow/screens/TorvaneMVPUI.h"

#include <algorithm>

#include "career/sim/Entrants.h"
#include "core/GolfDebug.h"
#include "engine/base/Random.h"
#include "ui/common/IconUtil.h"

std::vector<TorvaneMVPUI::Timeline> TorvaneMVPUI::Steps() {
    using Show = TorvaneMVPUI;
    return {Step(&Show::PlayEnterAnim), Step(&Show::PlayHelloAnim), Step(&Show::PlayBattleAnim),
            Step(&Show::PlayAdvancerAnim), Step(&Show::PlayOverAnim)};
}

void TorvaneMVPUI::ProcessData() {
    commentary_ = Commentary(LiveTV::CollegeAward);
    candidates_ = Properties().Candidates;
    // A count outside 1 to 10 is merely logged. The show goes on, and SetData fills as many items
    // as the list has.
    if (candidates_.empty() || candidates_.size() > 10) {
        GolfDebug::LogError("TorvaneMVPUI , Candidates.Count = ", candidates_.size());
    }
    Random::Shuffle(candidates_);
}

// Null when the player is not nominated. Otherwise it points into candidates_, so the result holds
// only until that vector changes.
const PlayerData* TorvaneMVPUI::MyNominee() const {
    const auto nominee = std::ranges::find_if(candidates_, IsPlayer);
    return nominee == candidates_.end() ? nullptr : &*nominee;
}

void TorvaneMVPUI::SetData() {
    const PlayerData& winner = Properties().Player;
    studio->titleText->text = Properties().MVPTitle();
    dateText->text = VOMvpData::Season();
    nameText->text = Name(winner);
    ageText->text = std::to_string(Age(winner));
    ShowFlag(nationalityLogo, Country(winner));
    teamIcon->sprite = IconUtil::GetNCAATeamIcon(TeamId(winner));
    universityText->text = TeamName(winner);
    for (int i = 0; i < playerItemList.Count(); ++i) {
        const bool isShown = i < static_cast<int>(candidates_.size());
        playerItemList[i]->GetNode()->SetActive(isShown);
        if (isShown) playerItemList[i]->SetData(candidates_[static_cast<std::size_t>(i)]);
    }
}

void TorvaneMVPUI::SetLights(const std::function<bool(const PlayerData&)>& isLit) {
    for (const auto& item : playerItemList) item->darkLightItem->SetLight(isLit(item->playerData));
}

void TorvaneMVPUI::PlayEnterAnim(const Sequence& seq) {
    seq.AppendCallback([this] {
        infoPanel->SetActive(false);
        playerPanel->SetActive(false);
    });
    studio->Open(seq, darkImage);
}

void TorvaneMVPUI::PlayHelloAnim(const Sequence& seq) {
    studio->OpenSpeechBubble(seq);
    seq.AppendCallback([this] {
        // Done while the cover still lies over the board, so that the nominees are dark and
        // transparent when it fades.
        SetLights([](const PlayerData&) { return false; });
        ShowWithAlpha(playerPanel, 0);
    });
    studio->Say(seq, commentary_.OpeningLine(0));
    seq.Append(FadeOut(studio->mainEnterPanel, 0.3f));
    studio->Say(seq, Utility::SafeFormat(commentary_.OpeningLine(1), candidates_.size()));
    // Joins the typing of the line above, so the nominees appear while their number is being told.
    seq.Join(FadeIn(playerPanel, 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);
    if (const PlayerData* myNominee = MyNominee()) {
        studio->Say(seq, commentary_.Introduction(*myNominee));
        seq.AppendInterval(Studio::kSecondsBetweenLines);
    }
    studio->Say(seq, commentary_.OpeningLine(3));
    seq.AppendInterval(Studio::kSecondsBetweenLines);
}

void TorvaneMVPUI::PlayBattleAnim(const Sequence& seq) {
    const PlayerData& winner = Properties().Player;
    studio->Say(seq, "");
    seq.AppendInterval(Studio::kSecondsBetweenLines);
    // Thirty changes, 0.1 seconds apart, make 3 seconds of flicker in which an item has a chance
    // of three in ten to be lit.
    for (int change = 0; change < 30; ++change) {
        seq.AppendInterval(0.1f).AppendCallback(
            [this] { SetLights([](const PlayerData&) { return Random::Range(0, 10) < 3; }); });
    }
    seq.AppendCallback(
        [this, id = winner.playerId] { SetLights([=](const PlayerData& nominee) { return nominee.playerId == id; }); });
    studio->Say(seq, Utility::SafeFormat(UIUtil::Local("cs_torvane_win_player"), Name(winner)));
    seq.AppendCallback([this] { Cheer(); }).AppendInterval(Studio::kSecondsBetweenLines);
    // Inserted, so it delays nothing. TypeLine takes at most 2 seconds, so this line is done by
    // 2.1, before the winner's, which cannot start until 0.4 + 3 = 3.4.
    seq.Insert(0.1f, studio->TypeLine(commentary_.FirstLineOfRound(1)));  // while the lights change
    // Has to stay last, as it reads the finished length: the fade starts 0.1 seconds into the
    // closing pause of 0.4 and ends together with the step.
    seq.Insert(seq.Length() - 0.3f, FadeOut(playerPanel, 0.3f));
}

void TorvaneMVPUI::PlayAdvancerAnim(const Sequence& seq) {
    seq.AppendCallback([this] { ShowWithAlpha(infoPanel, 0); });
    seq.Append(FadeIn(infoPanel, 0.5f)).AppendInterval(Studio::kSecondsBetweenLines);
    // The second argument is null when the player was not among the nominees.
    studio->Say(seq, commentary_.CommentAfterAward(Properties().Player, MyNominee()));
    seq.AppendInterval(2 * Studio::kSecondsBetweenLines);
}

void TorvaneMVPUI::PlayOverAnim(const Sequence& seq) {
    studio->Close(seq, darkImage, UIUtil::Local("cs_torvane_end_text"));
}
