#include "league/play/screens/ShotTalk.h"

#include "core/Text.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/play/Commentary.h"
#include "ui/common/IconUtil.h"
#include "ui/common/Typewriter.h"

namespace {
constexpr float kRowHeight = 109, kMinFeedHeight = 150;
constexpr float kInfoBoxHeight = 53;  // height of the box above the speech bubble in solo games
constexpr float kBubbleWidth = 332, kSoloBubbleWidth = 680;

std::string FormatStrokeNumber(int count) { return count > 0 ? Utility::SafeFormat("#{0}", count) : ""; }

void MoveTop(RectTransform* rect, float top) { rect->SetOffsetMax({rect->OffsetMax().x, top}); }
}  // namespace

bool HasTopShotsInfo() { return LG::Match().match1V1GameInfoData && !LG::Match().IsSolo() && !LG::HasBattleGuide(); }

// ── the feed ──

void LGFightShotMessageItem::Show(Kind kind, const std::string& message, int index, bool isDark) {
    normalPanel->SetActive(kind == Kind::Normal);
    extraGamePanel->SetActive(kind == Kind::Extra);
    targetGamePanel->SetActive(kind == Kind::Target);
    darkBgImage->SetActive(isDark);
    lightBgImage->SetActive(!isDark);
    strokeNumText->text = FormatStrokeNumber(index + 1);
    (kind == Kind::Target ? targetGameTipText : hitTipText)->text = message;
}

Sequence LGFightShotMessageItem::PlayEnterAnim() {
    LayoutItem* const item = GetNode()->GetOrAdd<LayoutItem>();
    item->height = 0;
    movePanel->SetAnchoredPosition({720, movePanel->AnchoredPosition().y});
    const Sequence enter = Tweens::NewSequence(this);
    enter.Append(Tweens::Make(
                     item, 0.5f, [] {}, [item](float part) { item->height = kRowHeight * part; }))
        .Append(Motion::AnchoredX(movePanel, 0, 0.5f));
    return enter;
}

bool ShotTalk::HasRoomForComments() const { return messageScrollView->Height() >= kMinFeedHeight; }

void ShotTalk::PlayOnceMyMessage(Kind kind, const std::string& message, int index) {
    LGFightShotMessageItem* const row = messages_.GetComponentFormPool();
    const bool isPinned = conquestTargetMessageItem_ && conquestTargetMessageItem_->GetNode()->ActiveSelf();
    row->GetNode()->SetSiblingIndex(isPinned && kind != Kind::Target ? 1 : 0);
    if (kind == Kind::Target) conquestTargetMessageItem_ = row;
    row->Show(kind, message, index, messages_.GetOutComponentSet().size() % 2 == 1);
    messageSeqList_.push_back(row->PlayEnterAnim());
}

void ShotTalk::PlayAllMyMessage() {
    const Reports::Strikes strikes = MyStrikes();
    for (int i = 0; i < strikes.size() && fight->mapInfo && HasRoomForComments(); ++i) {
        PlayOnceMyMessage(Kind::Normal, GetMessageText(*fight->mapInfo, strikes, i), i);
        const bool isIn = strikes[i].m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
        if (isIn && LG::Match().IsExtra()) AnnouncePlayoffOnce();
    }
    if (!LG::Match().IsConquestCourse()) return;
    const auto* const hole =
        ConfTable<ConfPvpConquestCourseMap>().GetByIDS({LG::Match().CourseId(), LG::Match().Hole(), 0});
    if (hole) PlayOnceMyMessage(Kind::Target, hole->Desc.Text());
}

void ShotTalk::AnnouncePlayoffOnce() {
    if (!std::exchange(hasExtraMessage_, true)) PlayOnceMyMessage(Kind::Extra, "");
}

void ShotTalk::PlayOnceMessageAnim(const std::string& messageStr) {
    if (!HasRoomForComments() || !fight->mapInfo) return;
    const Reports::Strikes strikes = MyStrikes();
    const int last = strikes.size() - 1;
    std::string message = messageStr;
    if (IsBlank(message)) {
        message = fight->extraGame.HasStarted() && last >= 0 ? GetBlueExtraGameMessage(*fight->mapInfo, strikes[last])
                                                             : GetMessageText(*fight->mapInfo, strikes, last);
    }
    PlayOnceMyMessage(Kind::Normal, message, last);
}

// ── the bubbles ──

void ShotTalk::TypeComment(Text* label, const std::string& words, Tween& typing) {
    typing.Kill();
    label->text = "";
    typing = AnimationExtensions::DOTypewriter(label, words, 0.5f).OnUpdate([this] { RefreshShootDetailPanel(); });
    RefreshShootDetailPanel();
}

void ShotTalk::RefreshMySpeakerContent() {
    const Reports::Strikes strikes = MyStrikes();
    myParText->text = FormatStrokeNumber(strikes.size());
    if (strikes.empty() || !fight->mapInfo) return;
    TypeComment(myContentText,
                fight->extraGame.HasStarted() ? GetBlueExtraGameMessage(*fight->mapInfo, *strikes.rbegin())
                                              : GetSpeechBubbleText(*fight->mapInfo, strikes),
                mySpeaker_);
}

void ShotTalk::RefreshEnemySpeakerContent(const Reports::Strikes& strikes) {
    enemyParText->text = FormatStrokeNumber(strikes.size());
    if (strikes.empty() || !fight->mapInfo) return;
    TypeComment(enemyContentText,
                fight->extraGame.HasStarted() ? GetRedExtraGameMessage(*fight->mapInfo, *strikes.rbegin())
                                              : GetSpeechBubbleText(*fight->mapInfo, strikes),
                enemySpeaker_);
}

void ShotTalk::RefreshShootDetailPanel() {
    const bool mine = !IsBlank(myContentText->text.Get()), others = !IsBlank(enemyContentText->text.Get());
    myBubble->GetNode()->SetActive(mine);
    enemyBubble->SetActive(others);
    shootDetailPanel->SetActive(!fight->extraGame.HasStarted() && (mine || others));
}

void ShotTalk::ClearSpeakerContent() {
    mySpeaker_.Kill();
    enemySpeaker_.Kill();
    for (Text* const text : {myParText.Get(), myContentText.Get(), enemyParText.Get(), enemyContentText.Get()}) {
        text->text = "";
    }
}

// ── the counters ──

void ShotTalk::InitTopShotsInfo() {
    const bool isVisible = HasTopShotsInfo();
    topShotsInfoPanel->SetActive(isVisible);
    if (!isVisible) return;
    const auto show = [](const proto::Role* role, Text* name, Image* country) {
        if (!role) return;
        name->text = role->name();
        country->sprite = IconUtil::GetPvpCountryIcon(role->country());
    };
    show(LG::Match().MyRole(), myTopNameText, myCountryImage);
    show(LG::Match().EnemyRole(), enemyTopNameText, enemyCountryImage);
    RefreshMyTopShotCount(false);
    SetEnemyTopShotCount(Reports::Count(LG::Match().EnemyStrikes()), false);
}

void ShotTalk::RefreshMyTopShotCount(bool playAnim) {
    SetTopShotCount(myShotCountText, Reports::Count(MyStrikes()), my_, playAnim);
}

void ShotTalk::SetEnemyTopShotCount(int count, bool playAnim) {
    if (!playAnim || count > enemy_.displayed) SetTopShotCount(enemyShotCountText, count, enemy_, playAnim);
}

void ShotTalk::SetTopShotCount(Text* label, int count, Counter& counter, bool playAnim) {
    if (!topShotsInfoPanel->ActiveSelf() || count == counter.displayed) return;
    counter.displayed = count;
    label->text = count == 0 ? "-" : std::to_string(count);
    counter.pop.Kill();
    label->Rect()->SetScale({1, 1, 1});
    if (!playAnim) return;
    counter.pop = Tweens::NewSequence(this);
    counter.pop.Append(Motion::Scale(label->Rect(), 1.3f, 0.1f).SetEase(Ease::OutQuad))
        .Append(Motion::Scale(label->Rect(), 1, 0.15f).SetEase(Ease::InOutQuad));
}

// ── the screen ──

void ShotTalk::OnCreate() { messages_.InitComponentPool(messageItem, 5, messageContent); }

void ShotTalk::OnHoleOpened() {
    if (!feedTop_) {
        feedTop_ = messageScrollView->OffsetMax().y;
        bubbleTop_ = myBubble->OffsetMax().y;
    }
    MoveTop(messageScrollView, *feedTop_ + (HasTopShotsInfo() ? 0 : kTopShotsHeight));
    messageScrollView->GetNode()->SetActive(HasRoomForComments() || LG::Match().IsConquestCourse());
    const bool isSolo = LG::Match().IsSolo();
    MoveTop(myBubble, *bubbleTop_ - (isSolo ? kInfoBoxHeight : 0));
    myBubble->SetWidth(isSolo ? kSoloBubbleWidth : kBubbleWidth);
}

void ShotTalk::Clear() {
    ClearSpeakerContent();
    for (const Sequence& entrance : messageSeqList_) entrance.Kill();
    messageSeqList_.clear();
    conquestTargetMessageItem_ = nullptr;
    hasExtraMessage_ = false;
    messages_.ClearOutComponent();
    my_.pop.Kill();
    enemy_.pop.Kill();
    my_ = enemy_ = {};
    for (Text* const count : {myShotCountText.Get(), enemyShotCountText.Get()}) count->Rect()->SetScale({1, 1, 1});
    topShotsInfoPanel->SetActive(false);
    RefreshShootDetailPanel();
}
