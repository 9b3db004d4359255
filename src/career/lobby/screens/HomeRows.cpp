/*
 * Fills the message feed and the club items, and leads from a tap to the screen behind it.
 * MainMessageOSA copies the feed, sizes its rows and binds each one to a MainMessageItem, which
 * draws the message and remembers its type. A tap on the row's button then picks a screen by that
 * type and looks the message up afresh by kind. BrassieItem and GolfShaftItem get their texts and
 * icons from outside, but open the upgrade screen for the club kind set on the item itself. Button
 * listeners are added in OnEnable and cleared in OnDisable, so they don't pile up when an item is
 * switched off and on.
 */
#include "career/lobby/screens/HomeRows.h"

#include <algorithm>
#include <cmath>

#include "career/flow/HomeData.h"
#include "career/flow/PromptData.h"
#include "career/lobby/LobbyData.h"
#include "career/progression/GolfShaftManager.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Account.h"
#include "facade/Belongings.h"
#include "facade/UIDataManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"

class ChooseGiftUI;
class GolfShaftUpgradeUI;
class LeaguePromoteRegUI;
class RecoverUI;

namespace {
// On a phone of normal height, the message feed shows as many small rows as fit; on a tall one, seven larger rows.
constexpr float kSmallRowHeight = 65, kLargeRowHeight = 84, kVisibleLargeRows = 7;
constexpr float kSmallTextSize = 22, kLargeTextSize = 26;
constexpr float kEmptyLightRowAlpha = 0.06f, kEmptyDarkRowAlpha = 0;

// Opens the screen for this kind of message, with the data of the newest one that has not expired.
template <class Screen, class Data, class... Args>
void OpenScreenForMessage(MessageKind kind, Args... args) {
    // Looked up at the time of the tap, not when the row was drawn. If no message of this kind is
    // left by then, the tap does nothing. The message goes last to the constructor of Data, after
    // `args`.
    const auto messages = UIDataManager::GetTypeMessageList(kind);
    if (messages.empty()) return;
    UIController::Instance().ShowPanel<Screen>(std::make_shared<Data>(args..., *messages.front()));
}
}  // namespace

// ── the message feed ──

void MainMessageItem::RefreshData(const MessageBase* message, int index) {
    lightBg->SetActive(index % 2 == 0);
    darkBg->SetActive(index % 2 != 0);
    // Empty rows let the picture below the news shine through.
    Extensions::SetAlpha(lightBg, message ? 1 : kEmptyLightRowAlpha);
    Extensions::SetAlpha(darkBg, message ? 1 : kEmptyDarkRowAlpha);
    // A slide that is still running from the previous call would go on moving and fading the
    // panel, so it ends first, for empty rows too.
    sequence_.Kill();
    movePanel->GetNode()->SetActive(message);
    // An empty row keeps the type and texts of its former message; they are hidden together with
    // movePanel.
    if (!message) return;

    msgType_ = message->MsgType;
    shopType_ = message->ShopType;
    messageText->text = message->Message;
    // Text grows with the row: a height of 65 gives 0 and size 22, 74.5 gives 0.5 and size 24, 84
    // gives 1 and size 26. The clamp holds size 26 on rows that are taller still.
    const float growth =
        (RectTransform::Of(GetNode())->Height() - kSmallRowHeight) / (kLargeRowHeight - kSmallRowHeight);
    messageText->size = std::lerp(kSmallTextSize, kLargeTextSize, std::clamp(growth, 0.0f, 1.0f));
    iconImage->sprite = IconUtil::GetMainMessageIcon(message->Icon);
    const bool hasAction = message->MsgShowType == MessageShowType::FUNCTION;
    // The oldest college golfers are on the list for qualifying without signing up.
    const bool isHandled =
        message->MsgState == MessageState::HANDLED ||
        (message->kind == MessageKind::DraftSignMessage && LeaguePromoteRegUIProperties(*message).IsEntered);
    processedPanel->SetActive(hasAction && isHandled);
    processButton->GetNode()->SetActive(hasAction && !isHandled);
    messageText->Rect()->SetWidth(hasAction ? shortTextWidth : textWidth);

    // A message that was shown before goes straight to the end position of the slide. Both values
    // must be set, as the killed slide may have left the panel halfway.
    if (message->AniState != 0) {
        RectTransformExtensions::SetAnchoredPositionX(movePanel, 0);
        Extensions::SetAlpha(movePanel->GetNode(), 1);
        return;
    }
    using enum AnimatedProperty;
    PlayAnimationSteps(sequence_, this, {{movePanel, X, 720, 0, 0, animtime}, {movePanel, Alpha, 0, 1, 0, animtime}});
}

void MainMessageItem::OnEnable() {
    listeners_.Add(processButton->onClick, this, &MainMessageItem::OnClickProcessButton);
}

void MainMessageItem::OnClickProcessButton() {
    UIUtil::PlayClick();
    // The type comes from the last RefreshData. The screens get the front message of the kind, so
    // with two messages of one kind in the feed, both rows open the same one.
    switch (msgType_) {
        case MessageType::HP_NOT_ENOUGH:
            return OpenScreenForMessage<RecoverUI, VORecoverData>(MessageKind::HpNotEnoughMessage, false);
        case MessageType::QSchool_DRAFT_SIGN:
            return OpenScreenForMessage<LeaguePromoteRegUI, LeaguePromoteRegUIProperties>(
                MessageKind::DraftSignMessage);
        case MessageType::STATUS_BAD:
            return OpenScreenForMessage<RecoverUI, VORecoverData>(MessageKind::StatusBadMessage, false);
        case MessageType::GIFT_SALE:
            // The shop type tells the sales apart. One without a screen here just logs a warning,
            // and the row stays as it is.
            if (shopType_ == ConfTriggerShopTypeEnum::GolfShaftSale) {
                UIController::Instance().ShowPanel<ChooseGiftUI>();
                return;
            }
            return GolfDebug::LogWarning(
                "MessageManager , ProcessMainMessage , messageBase type not processed , messageBase.MsgType = ",
                msgType_, "messageBase.ShopType = ", shopType_);
        default:
            GolfDebug::LogWarning(
                "MessageManager , ProcessMainMessage , messageBase type not processed , messageBase.MsgType = ",
                msgType_);
    }
}

void MainMessageOSA::SetData(const std::vector<MessageBase*>& datas) {
    datas_.clear();
    for (MessageBase* message : datas) {
        // The copy is taken before the original is marked, so it still has the old AniState and
        // can slide in. The next SetData copies the mark too, and that row then stands still. Null
        // entries become empty rows.
        datas_.push_back(message ? std::optional(*message) : std::nullopt);
        if (message) message->AniState = 1;
    }
    InitIfNeeded();
    UpdateRowHeights();
    Reset(static_cast<int>(datas_.size()));
}

bool MainMessageOSA::UpdateRowHeights() {
    // A feed 588 units high gets seven rows of 84. One of 390 would get rows of 55.7, so the
    // minimum of 65 applies and six fit.
    const float rowHeight = std::max(kSmallRowHeight, RectTransform::Of(GetNode())->Height() / kVisibleLargeRows);
    if (rowSize == rowHeight) return false;
    rowSize = rowHeight;
    return true;
}

void MainMessageOSA::OnLateFrame() {
    if (UpdateRowHeights()) RebindRows();  // the size of the window has changed
    List::OnLateFrame();
    // The count serves as the index after the last news. This holds as long as empty rows come
    // after the news in `datas_`, so keep that order in SetData's input.
    const auto newsCount = std::ranges::count_if(datas_, [](const auto& news) { return news.has_value(); });
    spaceBelowNews->SetHeight(FreeSpaceAfter(static_cast<int>(newsCount)));
}

void MainMessageOSA::Bind(ListRow& row) {
    auto& message = datas_.at(row.index);
    row.root->GetOrThrow<MainMessageItem>()->RefreshData(message ? &*message : nullptr, row.index);
    // Marked after RefreshData, which must still see 0 to start the slide. When the row is bound
    // again, after scrolling or a new row height, the message stays in place.
    if (message) message->AniState = 1;
}

// ── clubs ──

namespace {
void OpenClubUpgrade(ConfGolfShaftEnum kind) {
    UIUtil::PlayClick();
    UIController::Instance().ShowPanel<GolfShaftUpgradeUI>(std::make_shared<VOGolfShaftUpgradeData>(kind));
}
}  // namespace

void BrassieItem::SetClubInMain(const GolfShaftData* club) {
    const auto data = UIDataManager::GetBrassieItemData(club);
    // Without data the item keeps what it showed before.
    if (!data) return;
    icon->sprite = IconUtil::GetGolfShaftIconWhite(data->icon);
    starCount->text = std::to_string(data->starCount);
    nameText->text = data->nameText;
}

// SetClubInMain turns neither the star nor the button back on, so a slot stays locked once this
// has run.
void BrassieItem::SetReserved() {
    star->SetActive(false);
    icon->sprite = IconUtil::GetGolfShaftIconGold("Lock");
    button->interactable = false;
}

void BrassieItem::OnEnable() {
    listeners_.Add(button->onClick, [this] { OpenClubUpgrade(confGolfShaftEnum); });
}

void GolfShaftItem::SetData(const GolfShaftData& club) {
    // Must be set before RefreshRedDot runs below, as the dot is looked up by this id.
    dbId_ = club.dbId;
    icon->sprite = IconUtil::GetGolfShaftIconWhite(club.Icon());
    shaftName->text = club.ShaftName();
    shaftFuncText->text = club.ShaftTypeName();
    // Whole stars only: with five steps to a star, 12 steps light two and the remaining 2 steps
    // don't show. The count goes down once per child, so the first two are lit and the rest dark.
    // A child without "Light" or "Dark" throws.
    int starsToLight = club.starCount2 / GameLogic::GolfShaftManager::kStepsPerStar;
    for (Node* const star : stars->Children()) {
        const bool isLit = starsToLight-- > 0;
        star->FindOrThrow("Light")->SetActive(isLit);
        star->FindOrThrow("Dark")->SetActive(!isLit);
    }
    RefreshRedDot();
}

void GolfShaftItem::OnEnable() {
    listeners_.Add(button->onClick, [this] { OpenClubUpgrade(confGolfShaftEnum); });
    // The state of the dot can change while the page is open, without a new SetData.
    listeners_.Add(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
}

void GolfShaftItem::RefreshRedDot() { upRedDot->SetActive(GameLogic::GolfShaft().CheckGolfShaftChip(dbId_)); }
