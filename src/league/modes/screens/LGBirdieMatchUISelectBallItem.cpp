/*
 * Shows a ball with its count and tells a short press from a long one. OnPress starts a
 * half-second wait; if it runs out, the ball's tip opens and longPressTriggered_ makes OnClick
 * swallow the click that follows. Release, exit and disabling stop the wait. A click passes the
 * ball and its availability to the stored action, so an unavailable ball is reported too. SetData
 * keeps a pointer to the ball, which must stay valid while this item uses it.
 */
#include "league/modes/screens/LGBirdieMatchUISelectBallItem.h"

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr float kLongPressSeconds = 0.5f;
int OwnedBallCount(int ballId) { return PlayerRecords::GetBallCount(LG::Data().UpdateListData(), ballId); }
}  // namespace

bool LGBirdieMatchUISelectBallItem::IsAvailable(int ballId) {
    // The normal ball needs no stock, which is also why SetData hides its count.
    return ballId == ConfPvpConst::NORMAL_BALL_ID || OwnedBallCount(ballId) > 0;
}

void LGBirdieMatchUISelectBallItem::SetData(const ConfPvpBall& ball, bool isRecommended, bool isSelected,
                                            ClickAction clickAction) {
    ball_ = &ball;
    itemData_ = LGItemData(ConfPvpItemTypeEnum::BALL, ball.Id, OwnedBallCount(ball.Id));
    clickAction_ = std::move(clickAction);
    ballImage->sprite = IconUtil::GetPvpBallIcon(ball.Id, "");
    nameText->text = ball.Name;
    descText->text = ball.TipDesc;
    numText->text = "x" + std::to_string(itemData_.count);
    numText->GetNode()->SetActive(ball.Id != ConfPvpConst::NORMAL_BALL_ID);
    tagImage->SetActive(isRecommended);
    selectImage->SetActive(isSelected);
}

void LGBirdieMatchUISelectBallItem::OnEnable() {
    listeners_.Add(button->onClick, this, &LGBirdieMatchUISelectBallItem::OnClick);
}

void LGBirdieMatchUISelectBallItem::OnDisable() {
    listeners_.Clear();
    StopCoroutine(longPressWait_);
    longPressTriggered_ = false;
}

void LGBirdieMatchUISelectBallItem::OnPress(Touch&) {
    if (!ball_) return;
    StopCoroutine(longPressWait_);
    // A long press that ended without a click may have left this set, and the next short press
    // would then be ignored.
    longPressTriggered_ = false;
    longPressWait_ = StartCoroutine(WaitForLongPress());
}

Coroutine LGBirdieMatchUISelectBallItem::WaitForLongPress() {
    co_await Wait::RealSeconds(kLongPressSeconds);
    longPressTriggered_ = true;
    UIUtil::PlayClick();
    UIUtil::ShowGoodsTip(&itemData_);
}

void LGBirdieMatchUISelectBallItem::OnClick() {
    if (std::exchange(longPressTriggered_, false) || !ball_) return;
    UIUtil::PlayClick();
    const ClickAction action = clickAction_;  // a copy, as the call may replace clickAction_
    if (action) action(*ball_, IsAvailable(ball_->Id));
}
