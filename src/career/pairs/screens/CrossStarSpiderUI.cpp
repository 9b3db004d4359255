#include "career/pairs/screens/CrossStarSpiderUI.h"

#include <cmath>

#include "career/pairs/screens/CrossStarObtainItemsUI.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/StepTables.h"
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
constexpr float kStep = 0.5f;                  // seconds of each step of the animation
constexpr float kLinesLitSeconds = 5 * kStep;  // seconds until all lines of the winners are lit
constexpr float kPairY[] = {50, -50};          // y of a match's pairs, in units from its middle
}  // namespace

// ── the lines to the next round ──

void BracketLines::ShapeLines(float startY, const Course& course) {
    RectTransform* const rect = RectTransform::Of(GetNode());
    const float height = std::abs(course.endY - startY);
    RectTransformExtensions::SetAnchoredPositionY(rect, startY);
    rect->SetScale({course.isFromRight ? -1.0f : 1.0f, course.endY < startY ? -1.0f : 1.0f, 1});
    for (const auto& line : lines) line->color = tint;
    lines[1]->Rect()->SetHeight(height);
    RectTransformExtensions::SetAnchoredPositionY(lines[2]->Rect(), height);
    lines[2]->Rect()->SetWidth(course.width - 22);  // it begins at lines[1], 22 units from the pair
    if (!course.isFinal) return;
    RectTransformExtensions::SetAnchoredPositionX(lines[1]->Rect(), 0);
    lines[0]->GetNode()->SetActive(false);
    lines[2]->GetNode()->SetActive(false);
}

void BracketLines::SetLit(bool isLit) {
    GetNode()->SetActive(isLit);
    for (const auto& line : lines) line->fill = 1;
}

void BracketLines::AnimateLines(const Sequence& sequence, float start) {
    if (!GetNode()->Active()) return;
    for (const auto& line : lines) {
        if (!line->GetNode()->Active()) continue;
        line->fill = 0;
        sequence.Insert(start, Motion::Fill(line.Get(), 1, kStep));
        start += kStep;
    }
}

// ── a pair ──

void CrossStarSpiderPlayerItem::SetData(const CrossStarSpiderTeamData& team) {
    using enum CrossStarSpiderTeamData::State;
    const bool isKnown = team.players.size() == 2;
    plates->SetActive(isKnown);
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

void CrossStarSpiderPlayerItem::PlayOutcome(const Sequence& sequence, float start) {
    if (winLightImage->GetNode()->Active()) {
        winLightImage->SetAlpha(0);
        sequence.Insert(start, Motion::Alpha(winLightImage, 1, kStep));
    } else if (loseDarkImage->GetNode()->Active()) {
        Group* const shade = Group::Of(loseDarkImage->GetNode());
        shade->alpha = 0;
        sequence.Insert(start, Motion::Alpha(shade, 1, kStep));
    }
}

void CrossStarSpiderPlayerItem::RevealPair(const Sequence& sequence, float start, bool hasWon) {
    if (!plates->Active()) return;
    Group::Of(plates)->alpha = 0;
    unknowImage->GetNode()->SetActive(true);
    sequence.Insert(start, Motion::Alpha(unknowImage, 0, kStep));
    sequence.Insert(start, Motion::Alpha(Group::Of(plates), 1, kStep));
    if (hasWon) PlayOutcome(sequence, start + kStep);
}

// ── a match ──

void CrossStarSpiderGroupItem::OnCreate() {
    for (int i = 0; i < pairs.Count(); ++i) {
        const BracketLines::Course course{next, reach, isFromRight, isFinal};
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

void CrossStarSpiderGroupItem::PlayOutcome(const Sequence& sequence) {
    Group* const score = Group::Of(scorePanel);
    score->alpha = 0;
    sequence.Insert(kStep, Motion::Alpha(score, 1, kStep));
    for (int i = 0; i < pairs.Count(); ++i) {
        pairs[i]->PlayOutcome(sequence, kStep);
        lightWays[i]->AnimateLines(sequence, 2 * kStep);
    }
}

void CrossStarSpiderGroupItem::RevealPairs(const Sequence& sequence, float start) {
    for (const auto& pair : pairs) pair->RevealPair(sequence, start, false);
}

// ── the screen ──

void CrossStarSpiderUI::OnPropertiesSet() {
    const bool isAfterFight = Properties().isAfterFight;
    GetNode()->GetOrThrow<WindowFX>()->isNeedJumpDarkFade = Properties().isNeedJumpDarkFade;
    seq_.Kill();
    Celebrity().PlayDueRounds();
    bracket_.emplace();
    const int rounds = static_cast<int>(bracket_->groupListList.size());
    const int round = std::min(bracket_->roundsPlayed + !isAfterFight, rounds);
    battleComTopInfoItem->SetData(ResultHeader(TimeUtils::ServerDate(), ConfMatchEnum::Celebrity, 1, round));
    battleComTopInfoItem->PlayShowAnim();

    int cell = 0;
    for (const auto& groups : bracket_->groupListList) {
        for (const auto& group : groups) crossStarSpiderGroupItemList[cell++]->SetData(group);
    }
    crossStarSpiderPlayerItemWinner->SetData(bracket_->winTeamData);
    ScrollToMine();
}

void CrossStarSpiderUI::AfterActive() {
    if (Properties().isAfterFight) PlayAfterFightAnim();
    Settle();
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

void CrossStarSpiderUI::Settle() {
    const auto result = Celebrity().Settle();
    isEnd_ = result.has_value();
    if (!result) return;
    ReportLogManager::LogCrossStarRank(result->rank);
    ActionManager::Common::RefreshRedDot.Raise();
    if (!RowForRank<ConfCelebrityRankReward>(result->rank)) return;
    auto won = std::make_shared<CrossStarObtainItemsUIProperties>();
    won->result = *result;
    // The bracket's animation waits until the window above it is closed.
    seq_.Pause();
    won->closeCallback = [this, self = Ref<CrossStarSpiderUI>(this)] {
        if (self) seq_.Play();
    };
    UIController::Instance().OpenWindow<CrossStarObtainItemsUI>(won);
}

// Animates the results of the last round, then the pairs that meet in the next one or, after the final, the champions.
void CrossStarSpiderUI::PlayAfterFightAnim() {
    const int played = bracket_->roundsPlayed - 1;
    if (played < 0) return;
    seq_ = Tweens::NewSequence(this);
    int cell = 0;
    for (int round = 0; round < static_cast<int>(bracket_->groupListList.size()); ++round) {
        for (std::size_t i = 0; i < bracket_->groupListList[static_cast<std::size_t>(round)].size(); ++i, ++cell) {
            if (round == played) crossStarSpiderGroupItemList[cell]->PlayOutcome(seq_);
            if (round == played + 1) crossStarSpiderGroupItemList[cell]->RevealPairs(seq_, kLinesLitSeconds);
        }
    }
    crossStarSpiderPlayerItemWinner->RevealPair(seq_, kLinesLitSeconds, true);
}

// Scrolls to the next match of the player's pair, even if the pair is out, and after the final to the champions. When
// an earlier round has just been played, scrolls to the middle between its match and the next one. Without a partner,
// shows the middle of the bracket.
void CrossStarSpiderUI::ScrollToMine() {
    const RectTransform* const content = scrollView->Content();
    const InterfaceCamera& camera = Canvas::Camera();
    const float all = content->Width();
    const float view = std::min(static_cast<float>(camera.Width()) / camera.PixelsPerUnit(), all);
    RectTransform::Of(scrollView->GetNode())->SetWidth(view);  // a wide window shows more of the bracket
    const auto middle = [&](const Component* part) {           // in units from the content's left edge
        return content->ToLocal({RectTransform::Of(part->GetNode())->Position().x, 0}).x - content->LocalBox().x;
    };
    const auto& first = bracket_->groupListList[0];
    const auto mine =
        static_cast<int>(std::ranges::find_if(first, &CrossStarSpiderGroupData::IsPlayer) - first.begin());
    const auto place = [&](int round) {
        constexpr int kFirstCellOfRound[] = {0, 8, 12, 14};
        if (round > 3) return middle(crossStarSpiderPlayerItemWinner.Get());
        return middle(crossStarSpiderGroupItemList[kFirstCellOfRound[round] + (mine >> round)]);
    };
    const int next = bracket_->roundsPlayed;
    float x = all / 2;
    if (mine < static_cast<int>(first.size())) x = place(next);
    if (Properties().isAfterFight && next > 0 && next < 4) x = (x + place(next - 1)) / 2;
    if (view < all) scrollView->SetHorizontalNormalizedPosition(std::clamp((x - view / 2) / (all - view), 0.0f, 1.0f));
}

void CrossStarSpiderUI::RefreshTitle() {
    const bool isOver = Properties().isAfterFight || isEnd_;
    const bool isWaiting = !isOver && Celebrity().GetCountdownType() != 0;
    titleText->text = UIUtil::Local(isOver      ? "cs_cross_star_spider_title_after_fight"
                                    : isWaiting ? "cs_cross_star_spider_title_battle_cd"
                                                : "cs_cross_star_spider_title_before_fight");
    timeText->GetNode()->SetActive(isWaiting);
    timeText->text = Utility::FormatLeftTime(static_cast<int>(Celebrity().GetLeftTime()));
    nextButton->GetNode()->SetActive(!isWaiting);
    returnButton->GetNode()->SetActive(isWaiting);
}

void CrossStarSpiderUI::OnClickNextBtn() {
    const bool isPlaying = !isEnd_ && Celebrity().GetCountdownType() == 0;
    const auto round = isPlaying ? Celebrity().Next() : nullptr;
    UIController::Instance().HidePanel<CrossStarSpiderUI>();
    if (!round) {
        UIController::Instance().ShowPanel<CrossStarUI>(std::make_shared<CrossStarUIProperties>(true));
        return;
    }
    const auto reveal = std::make_shared<VOCrossStarHolesGradeData>(round);
    if (reveal->isFindMe) {
        UIController::Instance().ShowPanel<CrossStarHolesGradeUI>(reveal);
    } else {
        UIController::Instance().ShowPanel<CrossStarSpiderUI>(
            std::make_shared<CrossStarSpiderUIProperties>(true, true));
    }
}
