/*
 * Draws the bracket of the cup, animates the results of the last round and leads on to the next
 * one. OnPropertiesSet builds the bracket and fills the cells from it; AfterActive then starts the
 * animation, settles the cup and sets the title. For the animation, the screen passes one sequence
 * down to the matches, pairs and lines, which add their steps at given start times. OnClickNextBtn
 * plays the next round if it can and decides which panel follows.
 */
#include "career/pairs/screens/CrossStarSpiderUI.h"

#include <cmath>

#include "career/pairs/screens/CrossStarObtainItemsUI.h"
#include "core/ActionManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/OrderedRows.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Motion.h"
#include "services/ReportLogManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/Transitions.h"

class CrossStarHolesGradeUI;
class CrossStarUI;

using GameLogic::Celebrity;

namespace {
constexpr float kStepSeconds = 0.5f;                  // seconds of each step of the animation
// The outcome starts after one step and the lines after two; the three lines then take a step
// each: 2 + 3 = 5 steps, or 2.5 s. The pairs of the next round are revealed from then on.
constexpr float kLinesLitSeconds = 5 * kStepSeconds;  // seconds until all lines of the winners are lit
constexpr float kPairY[] = {50, -50};                 // y of a match's pairs, in units from its middle
}  // namespace

// ── the lines to the next round ──

void BracketLines::ShapeLines(float startY, const Geometry& geometry) {
    RectTransform* const rect = RectTransform::Of(GetNode());
    // The lines are laid out for one direction and mirrored by the scale for the others, so the
    // height is never negative: from y = 50 to -30 it is 80, with a y scale of -1.
    const float height = std::abs(geometry.endY - startY);
    RectTransformExtensions::SetAnchoredPositionY(rect, startY);
    rect->SetScale({geometry.isFromRight ? -1.0f : 1.0f, geometry.endY < startY ? -1.0f : 1.0f, 1});
    for (const auto& line : lines) line->color = tint;
    lines[1]->Rect()->SetHeight(height);
    RectTransformExtensions::SetAnchoredPositionY(lines[2]->Rect(), height);
    // With a width of 48, for example, this line is 26 units long.
    lines[2]->Rect()->SetWidth(geometry.width - 22);  // it begins at lines[1], 22 units from the pair
    if (!geometry.isFinal) return;
    RectTransformExtensions::SetAnchoredPositionX(lines[1]->Rect(), 0);
    lines[0]->GetNode()->SetActive(false);
    lines[2]->GetNode()->SetActive(false);
}

// The fill is set back to 1 because an animation that was cut short can leave a line partly drawn.
void BracketLines::SetLit(bool isLit) {
    GetNode()->SetActive(isLit);
    for (const auto& line : lines) line->fill = 1;
}

void BracketLines::AnimateLines(const Sequence& sequence, float startSeconds) {
    if (!GetNode()->IsActive()) return;
    for (const auto& line : lines) {
        // A hidden line takes no time. In the final only lines[1] is left, so it is drawn at
        // `startSeconds` itself.
        if (!line->GetNode()->IsActive()) continue;
        line->fill = 0;
        sequence.Insert(startSeconds, Motion::Fill(line.Get(), 1, kStepSeconds));
        startSeconds += kStepSeconds;
    }
}

// ── a pair ──

void CrossStarSpiderPlayerItem::SetData(const CrossStarSpiderTeamData& team) {
    using enum CrossStarSpiderTeamData::State;
    // Any number of players other than two counts as an unknown pair, and the loop below then
    // reads none of them.
    const bool isKnown = team.players.size() == 2;
    plates->SetActive(isKnown);
    // This and the other alphas are set back to 1, since a killed animation can leave them at any
    // value.
    Group::Of(plates)->alpha = 1;
    unknowImage->GetNode()->SetActive(!isKnown);
    unknowImage->SetAlpha(1);
    winLightImage->GetNode()->SetActive(team.state == Win);
    winLightImage->SetAlpha(1);
    loseDarkImage->GetNode()->SetActive(team.state == Lose);
    Group::Of(loseDarkImage->GetNode())->alpha = 1;
    for (int i = 0; isKnown && i < nameTexts.Count(); ++i) {
        const PairPlayer& player = team.players[static_cast<std::size_t>(i)];
        typeImages[i]->sprite = IconUtil::GetCrossStarType(player.Type);
        nameTexts[i]->text = player.Name;
        nameTexts[i]->color = player.IsMe ? selfColor : othersColor;
    }
}

void CrossStarSpiderPlayerItem::AnimateOutcome(const Sequence& sequence, float startSeconds) {
    // Relies on SetData having switched on the image for the result; a pair that has neither won
    // nor lost gets no animation.
    if (winLightImage->GetNode()->IsActive()) {
        winLightImage->SetAlpha(0);
        sequence.Insert(startSeconds, Motion::Alpha(winLightImage, 1, kStepSeconds));
    } else if (loseDarkImage->GetNode()->IsActive()) {
        Group* const shade = Group::Of(loseDarkImage->GetNode());
        shade->alpha = 0;
        sequence.Insert(startSeconds, Motion::Alpha(shade, 1, kStepSeconds));
    }
}

void CrossStarSpiderPlayerItem::RevealPair(const Sequence& sequence, float startSeconds, bool hasWon) {
    // A pair that is still unknown keeps its empty ring.
    if (!plates->IsActive()) return;
    Group::Of(plates)->alpha = 0;
    // SetData has hidden this image for a known pair. It is shown again so that it can fade out
    // while the plates fade in.
    unknowImage->GetNode()->SetActive(true);
    sequence.Insert(startSeconds, Motion::Alpha(unknowImage, 0, kStepSeconds));
    sequence.Insert(startSeconds, Motion::Alpha(Group::Of(plates), 1, kStepSeconds));
    // For the champions the light follows one step after the reveal: 2.5 + 0.5 = 3 s.
    if (hasWon) AnimateOutcome(sequence, startSeconds + kStepSeconds);
}

// ── a match ──

void CrossStarSpiderGroupItem::OnCreate() {
    // pairs, darkWays and lightWays run in parallel, and kPairY allows at most two of each. Both
    // ways get the same shape, so the lit lines lie exactly on the dark ones.
    for (int i = 0; i < pairs.Count(); ++i) {
        const BracketLines::Geometry course{next, reach, isFromRight, isFinal};
        darkWays[i]->ShapeLines(kPairY[i], course);
        lightWays[i]->ShapeLines(kPairY[i], course);
        RectTransformExtensions::SetAnchoredPositionY(RectTransform::Of(pairs[i]->GetNode()), kPairY[i]);
    }
}

void CrossStarSpiderGroupItem::SetData(const CrossStarSpiderGroupData& group) {
    scoreText->text = group.Score;
    scorePanel->SetActive(!group.Score.empty());
    Group::Of(scorePanel)->alpha = 1;
    for (int i = 0; i < pairs.Count(); ++i) {
        const CrossStarSpiderTeamData& team = group.teamDataList[static_cast<std::size_t>(i)];
        pairs[i]->SetData(team);
        lightWays[i]->SetLit(team.state == CrossStarSpiderTeamData::State::Win);
    }
}

void CrossStarSpiderGroupItem::AnimateOutcome(const Sequence& sequence) {
    Group* const score = Group::Of(scorePanel);
    // Hidden at once, not at the first step, or the score would be visible for half a second
    // before it fades in.
    score->alpha = 0;
    sequence.Insert(kStepSeconds, Motion::Alpha(score, 1, kStepSeconds));
    for (int i = 0; i < pairs.Count(); ++i) {
        pairs[i]->AnimateOutcome(sequence, kStepSeconds);
        lightWays[i]->AnimateLines(sequence, 2 * kStepSeconds);
    }
}

void CrossStarSpiderGroupItem::RevealGolferPairs(const Sequence& sequence, float startSeconds) {
    for (const auto& pair : pairs) pair->RevealPair(sequence, startSeconds, false);
}

// ── the screen ──

void CrossStarSpiderUI::OnPropertiesSet() {
    const bool isAfterFight = Properties().isAfterFight;
    GetNode()->GetOrThrow<WindowFX>()->isNeedJumpDarkFade = Properties().isNeedJumpDarkFade;
    // Stops the old animation before the cells are filled again, as its steps would go on changing
    // the alphas and fills that SetData resets. This happens when the language changes while the
    // animation runs.
    seq_.Kill();
    // Has to come before the bracket is built, so that the results of these rounds are in it.
    Celebrity().PlayDueRounds();
    bracket_.emplace();
    const int roundCount = static_cast<int>(bracket_->groupListList.size());
    // After a fight this is the round just played, otherwise the next one: with two rounds played,
    // 2 or 3. The min keeps it at the last round once all are played.
    const int round = std::min(bracket_->roundsPlayed + !isAfterFight, roundCount);
    battleComTopInfoItem->SetData(ResultHeader(Date::Today(), ConfMatchEnum::Celebrity, 1, round));
    battleComTopInfoItem->PlayShowAnim();

    // The cells of all rounds are in one list, round after round, so `cell` isn't reset between
    // rounds.
    int cell = 0;
    for (const auto& groups : bracket_->groupListList) {
        for (const auto& group : groups) crossStarSpiderGroupItemList[cell++]->SetData(group);
    }
    crossStarSpiderPlayerItemWinner->SetData(bracket_->winTeamData);
    ScrollToMine();
}

// The order matters: the settling pauses the sequence that the animation has created, and the
// title depends on isCupOver_, which the settling sets.
void CrossStarSpiderUI::AfterActive() {
    if (Properties().isAfterFight) PlayAfterFightAnim();
    SettleCupAndShowPrize();
    RefreshTitle();
}

void CrossStarSpiderUI::AddListeners() {
    for (Button* const button : {nextButton.Get(), returnButton.Get()}) {
        On(button, [this] {
            UIUtil::PlayClick();
            OnClickNextBtn();
        });
    }
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshTitle(); });
}

void CrossStarSpiderUI::SettleCupAndShowPrize() {
    const auto result = Celebrity().Settle();
    isCupOver_ = result.has_value();
    if (!result) return;
    ReportLogManager::LogCrossStarRank(result->rank);
    ActionManager::Common::RefreshRedDot.Raise();
    // A rank without a row in the table has no prize; no window opens and the animation runs on.
    if (!ConfigRowForRank<ConfCelebrityRankReward>(result->rank)) return;
    auto prize = std::make_shared<CrossStarObtainItemsUIProperties>();
    prize->result = *result;
    // The bracket's animation waits until the window above it is closed.
    seq_.Pause();
    // The screen may be gone by the time the window closes, so `self` is tested before seq_ is
    // used.
    prize->closeCallback = [this, self = Ref<CrossStarSpiderUI>(this)] {
        if (self) seq_.Play();
    };
    UIController::Instance().OpenWindow<CrossStarObtainItemsUI>(prize);
}

// Animates the results of the last round, then the pairs that meet in the next one or, after the final, the champions.
void CrossStarSpiderUI::PlayAfterFightAnim() {
    // Rounds count from 0, so this is -1 before the first one, when there is nothing to animate.
    const int lastRound = bracket_->roundsPlayed - 1;
    if (lastRound < 0) return;
    seq_ = Tweens::NewSequence(this);
    int cell = 0;
    for (int round = 0; round < static_cast<int>(bracket_->groupListList.size()); ++round) {
        for (std::size_t i = 0; i < bracket_->groupListList[static_cast<std::size_t>(round)].size(); ++i, ++cell) {
            // After the first round, cells 0 to 7 show their outcome and cells 8 to 11 reveal
            // their pairs.
            if (round == lastRound) crossStarSpiderGroupItemList[cell]->AnimateOutcome(seq_);
            if (round == lastRound + 1) crossStarSpiderGroupItemList[cell]->RevealGolferPairs(seq_, kLinesLitSeconds);
        }
    }
    // Needs no check for the final: RevealPair returns at once while the champions are unknown.
    crossStarSpiderPlayerItemWinner->RevealPair(seq_, kLinesLitSeconds, true);
}

// A wide window shows more of the bracket.
float CrossStarSpiderUI::ViewWidth() const {
    const InterfaceCamera& camera = Canvas::Camera();
    // Pixels divided by pixels per unit: 1600 pixels at 2 per unit make 800 units, or less if the
    // content is narrower.
    return std::min(static_cast<float>(camera.Width()) / camera.PixelsPerUnit(), scrollView->Content()->Width());
}

void CrossStarSpiderUI::OnLateFrame() {
    // ScrollToMine stores the width it used, so this scrolls once per change and leaves the
    // player's own scrolling alone in other frames.
    if (ViewWidth() != viewWidth_) ScrollToMine();  // the window has changed
}

// Scrolls to the next match of the player's pair, even if the pair is out, and after the final to the champions. When
// an earlier round has just been played, scrolls to the middle between its match and the next one. Without a partner,
// shows the middle of the bracket.
void CrossStarSpiderUI::ScrollToMine() {
    const RectTransform* const content = scrollView->Content();
    const float contentWidth = content->Width();
    viewWidth_ = ViewWidth();
    RectTransform::Of(scrollView->GetNode())->SetWidth(viewWidth_);
    const auto middleX = [&](const Component* component) {  // in units from the content's left edge
        return content->ToLocal({RectTransform::Of(component->GetNode())->WorldPosition().x, 0}).x -
               content->LocalBox().x;
    };
    const auto& firstRound = bracket_->groupListList[0];
    // If no match is the player's, this is the size of the round, which is tested below.
    const auto myMatchIndex =
        static_cast<int>(std::ranges::find_if(firstRound, &CrossStarSpiderGroupData::IsPlayer) - firstRound.begin());
    const auto myMatchX = [&](int round) {
        // The rounds have 8, 4, 2 and 1 matches, and each round halves the index. Match 5 of the
        // first round leads to 5 >> 1 = 2, cell 10, then to cell 13 and then to the final, cell
        // 14.
        constexpr int kFirstCellOfRound[] = {0, 8, 12, 14};
        if (round > 3) return middleX(crossStarSpiderPlayerItemWinner.Get());
        return middleX(crossStarSpiderGroupItemList[kFirstCellOfRound[round] + (myMatchIndex >> round)]);
    };
    const int nextRound = bracket_->roundsPlayed;
    float x = contentWidth / 2;
    if (myMatchIndex < static_cast<int>(firstRound.size())) x = myMatchX(nextRound);
    if (Properties().isAfterFight && nextRound > 0 && nextRound < 4) x = (x + myMatchX(nextRound - 1)) / 2;
    // If all the content fits, there is nothing to scroll and the divisor would be 0. With 1000
    // units of content, a view of 600 and x = 500, the position is (500 - 300) / 400 = 0.5; x =
    // 100 is clamped to 0.
    if (viewWidth_ < contentWidth)
        scrollView->SetHorizontalNormalizedPosition(
            std::clamp((x - viewWidth_ / 2) / (contentWidth - viewWidth_), 0.0f, 1.0f));
}

void CrossStarSpiderUI::RefreshTitle() {
    const bool isOver = Properties().isAfterFight || isCupOver_;
    // After a fight or a settled cup the countdown is ignored, so nextButton is the visible one.
    const bool isWaiting = !isOver && Celebrity().GetCountdownType() != 0;
    // Once the player's pair is out, the time is that until the end of the cup.
    const char* const waitingTitle =
        Celebrity().IsPlayerEliminated() ? "cs_lg_ends_in" : "cs_cross_star_spider_title_battle_cd";
    titleText->text = UIUtil::Local(isOver      ? "cs_cross_star_spider_title_after_fight"
                                    : isWaiting ? waitingTitle
                                                : "cs_cross_star_spider_title_before_fight");
    timeText->GetNode()->SetActive(isWaiting);
    timeText->text = Utility::FormatLeftTime(static_cast<int>(Celebrity().GetLeftTime()));
    nextButton->GetNode()->SetActive(!isWaiting);
    returnButton->GetNode()->SetActive(isWaiting);
}

void CrossStarSpiderUI::OnClickNextBtn() {
    // The countdown is checked here even after a fight, when the title doesn't show it. While it
    // runs, or once the cup is over, no round is played and the click leads to CrossStarUI.
    const bool isPlaying = !isCupOver_ && Celebrity().GetCountdownType() == 0;
    const auto round = isPlaying ? Celebrity().Next() : nullptr;
    // Hidden before anything is shown, because the last branch below shows this same panel again.
    UIController::Instance().HidePanel<CrossStarSpiderUI>();
    if (!round) {
        UIController::Instance().ShowPanel<CrossStarUI>(std::make_shared<CrossStarUIProperties>(true));
        return;
    }
    const auto holes = std::make_shared<VOCrossStarHolesGradeData>(round);
    if (holes->isFindMe) {
        UIController::Instance().ShowPanel<CrossStarHolesGradeUI>(holes);
    } else {
        // There are no holes of the player to show, so the bracket opens again as after a fight
        // and animates the new results.
        UIController::Instance().ShowPanel<CrossStarSpiderUI>(
            std::make_shared<CrossStarSpiderUIProperties>(true, true));
    }
}
