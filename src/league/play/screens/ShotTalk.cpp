/*
 * Comments on strokes in a feed of pooled rows, in a typed speech bubble for each player, and with
 * stroke counters. The strokes come from the match and the wording from Commentary, with other
 * texts during the play-off. New rows go on top, but below a conquest target, and a bubble is
 * visible only while its text isn't blank. The feed's place and height follow from the fixed sizes
 * below and the window's height, and are set again on each late frame. Clear prepares all parts
 * for the next hole.
 */
#include "league/play/screens/ShotTalk.h"

#include "core/Text.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "engine/canvas/ScrollView.h"
#include "league/LG.h"
#include "league/ball/HoleRules.h"
#include "league/play/Commentary.h"
#include "ui/common/IconUtil.h"
#include "ui/common/Typewriter.h"

namespace {
// A row's 68 units include a gap of 8, which is taken off again after the last row.
constexpr float kRowHeight = 68, kRowGap = 8, kMinFeedHeight = 150;
constexpr float kBubblesTop = 571, kMinLandHeight = 650;
constexpr float kBubbleWidth = 332, kSoloBubbleWidth = 680;
constexpr float kBubbleHeight = 112, kSoloBubbleHeight = 50;
constexpr float kRiseWhilePutting = 395;  // to the upper edge of the green, which then covers the map
constexpr float kMakeRoomSeconds = 0.2f;  // as long as the green takes to appear

std::string FormatStrokeNumber(int count) { return count > 0 ? Utility::SafeFormat("#{0}", count) : ""; }

const ConfPvpConquestCourseMap* ConquestHole() {
    return ConfTable<ConfPvpConquestCourseMap>().GetByIDS({LG::Match().CourseId(), LG::Match().Hole(), 0});
}
}  // namespace

// ── the feed ──

void LGFightShotMessageItem::Show(Kind kind, const std::string& message, int index, bool isDark) {
    // Rows are reused, so each panel and background is set both ways. The star and the cross keep
    // their earlier state until SetTargetMissed is called.
    normalPanel->SetActive(kind == Kind::Normal);
    extraGamePanel->SetActive(kind == Kind::Extra);
    targetGamePanel->SetActive(kind == Kind::Target);
    darkBgImage->SetActive(isDark);
    lightBgImage->SetActive(!isDark);
    strokeNumText->text = FormatStrokeNumber(index + 1);
    (kind == Kind::Target ? targetGameTipText : hitTipText)->text = message;
}

void LGFightShotMessageItem::SetTargetMissed(bool isMissed) {
    constexpr float kMissedTargetAlpha = 0.5f;
    targetStar->SetActive(!isMissed);
    missedTargetCross->SetActive(isMissed);
    Group::Of(targetGameTipText->GetNode())->alpha = isMissed ? kMissedTargetAlpha : 1;
}

Sequence LGFightShotMessageItem::PlayEnterAnim() {
    LayoutItem* const item = GetNode()->GetOrAdd<LayoutItem>();
    // The row first grows from 0 to 68 units in 0.5 s, which moves the rows below it down, and
    // only then slides in from 720. The caller keeps the sequence so that Clear can stop it.
    item->height = 0;
    movePanel->SetAnchoredPosition({720, movePanel->AnchoredPosition().y});
    const Sequence enter = Tweens::NewSequence(this);
    enter.Append(Tweens::Make(
                     item, 0.5f, [] {}, [item](float fraction) { item->height = kRowHeight * fraction; }))
        .Append(Motion::AnchoredX(movePanel, 0, 0.5f));
    return enter;
}

// In a duel this is 571 + 112 + 8 = 691, and in solo play 571 + 50 + 8 = 629.
float ShotTalk::FeedTop() const {
    return kBubblesTop + (LG::Match().IsSolo() ? kSoloBubbleHeight : kBubbleHeight) + kRowGap;
}

bool ShotTalk::HasRoomForComments() const {
    // True from a height of 571 + 112 + 650 + 150 = 1483 units. The full bubble height counts even
    // in solo play.
    return RectTransform::Of(GetNode())->Height() - kBubblesTop - kBubbleHeight - kMinLandHeight >= kMinFeedHeight;
}

float ShotTalk::VisibleRowsHeight() const {
    // The two bools add up to 0, 1 or 2 rows, which gives 0, 68 or 136 units.
    return kRowHeight * static_cast<float>(HasRoomForComments() + LG::Match().IsConquestCourse());
}

// With one row in a duel this is 691 + 68 - 8 = 751. With no rows it is 683, the lower edge of the
// bubbles.
float ShotTalk::CommentsBottom() const { return FeedTop() + VisibleRowsHeight() - kRowGap; }

void ShotTalk::PlayOnceMyMessage(Kind kind, const std::string& message, int index) {
    LGFightShotMessageItem* const row = messages_.GetComponentFormPool();
    // Index 0 is the top. With a target there, a new comment goes to index 1, which gives the
    // order target, new, old.
    const bool isPinned = conquestTargetMessageItem_ && conquestTargetMessageItem_->GetNode()->IsActiveSelf();
    row->GetNode()->SetSiblingIndex(isPinned && kind != Kind::Target ? 1 : 0);
    if (kind == Kind::Target) conquestTargetMessageItem_ = row;
    row->Show(kind, message, index, messages_.GetOutComponentSet().size() % 2 == 1);
    messageSeqList_.push_back(row->PlayEnterAnim());
    messageScrollView->GetNode()->GetOrThrow<ScrollView>()->SetVerticalNormalizedPosition(1);
}

void ShotTalk::PlayAllMyMessage() {
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    // Each row goes on top, so adding the strokes from first to last leaves the newest uppermost.
    // The target is added after them and so ends above them all.
    for (int i = 0; i < strikes.size() && fight->mapInfo; ++i) {
        PlayOnceMyMessage(Kind::Normal, GetMessageText(*fight->mapInfo, strikes, i), i);
        const bool isHoledOut = strikes[i].m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
        if (isHoledOut && LG::Match().IsExtra()) AnnouncePlayoffOnce();
    }
    if (!LG::Match().IsConquestCourse()) return;
    if (const auto* const hole = ConquestHole()) PlayOnceMyMessage(Kind::Target, hole->Desc.Text());
    RefreshTarget();
}

void ShotTalk::RefreshTarget() {
    if (!conquestTargetMessageItem_) return;
    const auto* const hole = ConquestHole();
    std::vector<ConfPvpGroundTypeEnum> endGrounds;
    for (const auto& strike : MyStrikesOnCurrentHole())
        endGrounds.push_back(static_cast<ConfPvpGroundTypeEnum>(strike.m()));
    // The rule gets the end grounds of all strokes on the hole, not just the last. Without a table
    // entry, the target counts as not missed.
    conquestTargetMessageItem_->SetTargetMissed(hole && IsConquestTargetMissed(hole->Pass, hole->Par, endGrounds));
}

void ShotTalk::AnnouncePlayoffOnce() {
    if (!std::exchange(isPlayoffAnnounced_, true)) PlayOnceMyMessage(Kind::Extra, "");
}

void ShotTalk::PlayOnceMessageAnim(const std::string& messageStr) {
    if (!fight->mapInfo) return;
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    const int lastIndex = strikes.size() - 1;
    std::string message = messageStr;
    if (IsBlank(message)) {
        // Without strokes `lastIndex` is -1, and the check keeps strikes[-1] from being read.
        message = fight->extraGame.HasStarted() && lastIndex >= 0
                      ? GetBlueExtraGameMessage(*fight->mapInfo, strikes[lastIndex])
                      : GetMessageText(*fight->mapInfo, strikes, lastIndex);
    }
    PlayOnceMyMessage(Kind::Normal, message, lastIndex);
}

void ShotTalk::ShowFeed(bool isVisible) {
    Group* const feed = Group::Of(messageContent);
    // Stops a fade in the other direction, which would compete for the same alpha. The hidden feed
    // stays active, so rows can still be added.
    Tweens::Kill(feed);
    Motion::Alpha(feed, isVisible ? 1 : 0, kMakeRoomSeconds);
}

// ── the bubbles ──

void ShotTalk::TypeComment(Text* label, const std::string& comment, Tween& typing) {
    typing.Kill();
    label->text = "";
    // The bubble's visibility depends on its text, so each typing step refreshes the panel and the
    // bubble appears with the first letters. The call below hides it while the text is still
    // empty.
    typing = AnimationExtensions::DOTypewriter(label, comment, 0.5f).OnUpdate([this] { RefreshShootDetailPanel(); });
    RefreshShootDetailPanel();
}

void ShotTalk::RefreshMySpeakerContent() {
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    myParText->text = FormatStrokeNumber(strikes.size());
    if (strikes.empty() || !fight->mapInfo) return;
    TypeComment(myContentText,
                fight->extraGame.HasStarted() ? GetBlueExtraGameMessage(*fight->mapInfo, *strikes.rbegin())
                                              : GetCommentOnLastStrike(*fight->mapInfo, strikes),
                myTyping_);
}

void ShotTalk::RefreshEnemySpeakerContent(const HoleReport::Strikes& strikes) {
    enemyParText->text = FormatStrokeNumber(strikes.size());
    if (strikes.empty() || !fight->mapInfo) return;
    TypeComment(enemyContentText,
                fight->extraGame.HasStarted() ? GetRedExtraGameMessage(*fight->mapInfo, *strikes.rbegin())
                                              : GetCommentOnLastStrike(*fight->mapInfo, strikes),
                enemyTyping_);
}

void ShotTalk::RefreshShootDetailPanel() {
    const bool hasMyComment = !IsBlank(myContentText->text.Get()),
               hasEnemyComment = !IsBlank(enemyContentText->text.Get());
    myBubble->GetNode()->SetActive(hasMyComment);
    enemyBubble->SetActive(hasEnemyComment);
    shootDetailPanel->SetActive(!fight->extraGame.HasStarted() && (hasMyComment || hasEnemyComment));
}

void ShotTalk::MakeRoomForGreen(bool isPutting) {
    RectTransform* const panel = RectTransform::Of(shootDetailPanel);
    // Kept from the first call and not measured again, because later calls may find the panel
    // raised or on its way. From a rest at y = 100, putting leads to 495 however often this is
    // called.
    if (!bubblesY_) bubblesY_ = panel->AnchoredPosition().y;
    Tweens::Kill(panel);
    Motion::AnchoredY(panel, *bubblesY_ + (isPutting ? kRiseWhilePutting : 0), kMakeRoomSeconds);
    ShowFeed(!isPutting);
}

void ShotTalk::ClearSpeakerContent() {
    myTyping_.Kill();
    enemyTyping_.Kill();
    for (Text* const text : {myParText.Get(), myContentText.Get(), enemyParText.Get(), enemyContentText.Get()}) {
        text->text = "";
    }
}

// ── the counters ──

void ShotTalk::InitTopShotsInfo() {
    const bool isVisible = LG::Match().match1V1GameInfoData && !LG::Match().IsSolo() && !LG::HasBattleGuide();
    // This has to come before the counts are set, since SetTopShotCount ignores calls while the
    // panel is inactive.
    topShotsInfoPanel->SetActive(isVisible);
    if (!isVisible) return;
    const auto showPlayer = [](const proto::Role* role, Text* name, Image* country) {
        if (!role) return;
        name->text = role->name();
        country->sprite = IconUtil::GetPvpCountryIcon(role->country());
    };
    showPlayer(LG::Match().MyRole(), myTopNameText, myCountryImage);
    showPlayer(LG::Match().EnemyRole(), enemyTopNameText, enemyCountryImage);
    RefreshMyTopShotCount(false);
    SetEnemyTopShotCount(HoleReport::CountStrokes(LG::Match().EnemyStrikes()), false);
}

void ShotTalk::RefreshMyTopShotCount(bool playAnim) {
    SetTopShotCount(myShotCountText, HoleReport::CountStrokes(MyStrikesOnCurrentHole()), myCounter_, playAnim);
}

void ShotTalk::SetEnemyTopShotCount(int count, bool playAnim) {
    // An animated count can only rise: with 4 on display, a 3 is ignored. Without animation, a
    // lower count is accepted too.
    if (!playAnim || count > enemyCounter_.displayedCount)
        SetTopShotCount(enemyShotCountText, count, enemyCounter_, playAnim);
}

void ShotTalk::SetTopShotCount(Text* label, int count, Counter& counter, bool playAnim) {
    // A fresh counter holds -1, so a first count of 0 still differs and is shown as a dash.
    if (!topShotsInfoPanel->IsActiveSelf() || count == counter.displayedCount) return;
    counter.displayedCount = count;
    label->text = count == 0 ? "-" : std::to_string(count);
    counter.popAnimation.Kill();
    // A pop that was killed midway may leave the label enlarged, up to 1.3 times its size.
    label->Rect()->SetScale({1, 1, 1});
    if (!playAnim) return;
    counter.popAnimation = Tweens::NewSequence(this);
    counter.popAnimation.Append(Motion::Scale(label->Rect(), 1.3f, 0.1f).SetEase(Ease::OutQuad))
        .Append(Motion::Scale(label->Rect(), 1, 0.15f).SetEase(Ease::InOutQuad));
}

// ── the screen ──

void ShotTalk::OnCreate() { messages_.InitComponentPool(messageItem, 5, messageContent); }

void ShotTalk::OnHoleOpened() {
    const bool isSolo = LG::Match().IsSolo();
    // Raising the lower edge by 112 - 50 = 62 leaves a solo bubble 50 high. The 0 undoes this when
    // a duel follows.
    myBubble->SetBottomLeftOffset({myBubble->BottomLeftOffset().x, isSolo ? kBubbleHeight - kSoloBubbleHeight : 0});
    myBubble->SetWidth(isSolo ? kSoloBubbleWidth : kBubbleWidth);
}

// Fits the feed to the window, which may have been resized.
void ShotTalk::OnLateFrame() {
    const float feedHeight = VisibleRowsHeight();
    messageScrollView->GetNode()->SetActive(feedHeight > 0);
    messageScrollView->SetHeight(feedHeight - kRowGap);
    messageScrollView->SetAnchoredPosition({0, -FeedTop()});
}

void ShotTalk::Clear() {
    ClearSpeakerContent();
    // Entrances must end before the rows go back to the pool below, or they would still move rows
    // that are in use again.
    for (const Sequence& entrance : messageSeqList_) entrance.Kill();
    messageSeqList_.clear();
    conquestTargetMessageItem_ = nullptr;
    isPlayoffAnnounced_ = false;
    messages_.ClearOutComponent();
    myCounter_.popAnimation.Kill();
    enemyCounter_.popAnimation.Kill();
    myCounter_ = enemyCounter_ = {};
    for (Text* const count : {myShotCountText.Get(), enemyShotCountText.Get()}) count->Rect()->SetScale({1, 1, 1});
    topShotsInfoPanel->SetActive(false);
    RefreshShootDetailPanel();
}
