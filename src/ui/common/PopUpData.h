// The properties of the pop-ups and notices that all screens share.
//     auto notice = std::make_shared<GameUpdateUIProperties>(2, "Version 2.1 is out.", "https://puttora.example/get");
//     UIController::Instance().OpenWindow<GameUpdateUI>(notice);
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/canvas/Sprites.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

// ── texts, questions and rewards; UIUtil opens all but the last, BallBagOpenUI ──
struct TipProperties : WindowProperties {
    explicit TipProperties(std::string message = {}) : message(std::move(message)) {}
    std::string message;
};

struct HelpTipProperties : PanelProperties {
    HelpTipProperties() = default;
    HelpTipProperties(std::string title, std::string content) : title(std::move(title)), content(std::move(content)) {}
    std::string title, content;
};

struct GoodsTipsUIProperties : WindowProperties {
    explicit GoodsTipsUIProperties(std::shared_ptr<const IItemData> item = nullptr) : iItemData(std::move(item)) {}
    std::shared_ptr<const IItemData> iItemData;
};

struct SecondaryConfirmUIProperties : WindowProperties {
    using Action = std::function<void()>;

    // Sets the default title and labels. The constructors below do so, too, for those that are not among their
    // parameters.
    SecondaryConfirmUIProperties();
    SecondaryConfirmUIProperties(std::string title, std::string content, std::string confirmText,
                                 std::string cancelText, Action confirmAction, Action cancelAction,
                                 bool needCheckNextPop, bool needMoney, bool needDiamond);
    SecondaryConfirmUIProperties(std::string title, std::string content, Action confirmAction, Action cancelAction,
                                 bool needCheckNextPop, bool needMoney, bool needDiamond);
    SecondaryConfirmUIProperties(std::string content, Action confirmAction, Action cancelAction, bool needCheckNextPop,
                                 bool needMoney, bool needDiamond);

    std::string title, content, confirmText, cancelText;
    Action confirmAction, cancelAction;  // either may be empty
    bool NeedCheckNextPop = false;       // the answer calls CheckNextPop (ICheckNextPop.h)
    bool needMoney = false, needDiamond = false;
    bool isIrreversible = false;  // the action can't be undone: its button is red
};

struct ObtainItemsUIProperties : WindowProperties {
    std::vector<std::shared_ptr<const IItemData>> itemDatas;
    std::string occasion;                 // key of a text that says why the player gets the items; may be empty
    std::function<void()> closeCallback;  // called when the player has closed the pop-up
};
namespace UIUtil {
// Adds a pop-up to the queue of ShowRewards, unless it has no items. Replaces its closeCallback.
void QueueRewardsPopUp(std::shared_ptr<ObtainItemsUIProperties> rewards);
}  // namespace UIUtil

// The player opens a bag of balls. Its content has already been granted.
struct BallBagOpenUIProperties : WindowProperties {
    BallBagOpenUIProperties() = default;
    BallBagOpenUIProperties(std::vector<ItemData> itemDatas, std::function<void()> closeCallback)
        : itemDatas(std::move(itemDatas)), closeCallback(std::move(closeCallback)) {}
    std::vector<ItemData> itemDatas;
    std::function<void()> closeCallback;  // may be empty
};

// ── the mask that blocks input while the game waits ──
struct NetworkMaskUIProperties : WindowProperties {
    explicit NetworkMaskUIProperties(bool waitNetwork = false, float hideTimeInSeconds = 5, std::string tipContent = {})
        : waitNetwork(waitNetwork), hideTimeInSeconds(hideTimeInSeconds), tipContent(std::move(tipContent)) {}
    bool waitNetwork;  // true: the mask is invisible for the first 0.3 s
    float hideTimeInSeconds;
    std::string tipContent;  // blank: no text
};

// ── the wipes between a lobby and a match ──
struct BattleAnimData : WindowProperties {
    Ref<RectTransform> fitPanel;  // what the wipe covers; usually the root of the calling screen
    Ref<RectTransform> nextBtn;   // the centre of the circle, unless a position is given
    bool useTargetLocalPosition = false;
    Vec3 targetLocalPosition;              // position in fitPanel
    TexturePtr screenshot;                 // shows the old screen; the window releases it
    std::function<void()> OnAnimFinished;  // not called when the wipe is closed early

protected:
    BattleAnimData() = default;
    BattleAnimData(RectTransform* fitPanel, RectTransform* nextBtn, TexturePtr screenshot,
                   std::function<void()> onFinished)
        : fitPanel(fitPanel),
          nextBtn(nextBtn),
          screenshot(std::move(screenshot)),
          OnAnimFinished(std::move(onFinished)) {}
    BattleAnimData(RectTransform* fitPanel, Vec3 center, TexturePtr screenshot, std::function<void()> onFinished)
        : BattleAnimData(fitPanel, nullptr, std::move(screenshot), std::move(onFinished)) {
        useTargetLocalPosition = true;
        targetLocalPosition = center;
    }
};

// The wipe into a match: a circle that shows a fairway grows until it covers everything. With a screenshot, a hole
// grows in the screenshot instead and reveals `revealPanel` below.
struct BattleBgAnimData : BattleAnimData {
    BattleBgAnimData() = default;
    BattleBgAnimData(RectTransform* fitPanel, RectTransform* nextBtn, std::function<void()> onFinished)
        : BattleAnimData(fitPanel, nextBtn, nullptr, std::move(onFinished)) {}
    BattleBgAnimData(RectTransform* fitPanel, Vec3 targetLocalPosition, std::function<void()> onFinished)
        : BattleAnimData(fitPanel, targetLocalPosition, nullptr, std::move(onFinished)) {}
    BattleBgAnimData(RectTransform* fitPanel, Vec3 targetLocalPosition, TexturePtr screenshot,
                     IPanelController* revealPanel, std::function<void()> onFinished)
        : BattleAnimData(fitPanel, targetLocalPosition, std::move(screenshot), std::move(onFinished)),
          revealPanel(revealPanel) {}
    Ref<IPanelController> revealPanel;
};

// The wipe back to a lobby: the screenshot of the match is cut to a circle, which shrinks to nothing.
struct BattleBgOppositeAnimData : BattleAnimData {
    BattleBgOppositeAnimData() = default;
    BattleBgOppositeAnimData(RectTransform* fitPanel, RectTransform* nextBtn, TexturePtr screenshot,
                             bool needCheckNextPop, std::function<void()> onFinished)
        : BattleAnimData(fitPanel, nextBtn, std::move(screenshot), std::move(onFinished)),
          needCheckNextPop(needCheckNextPop) {}
    BattleBgOppositeAnimData(RectTransform* fitPanel, Vec3 targetLocalPosition, TexturePtr screenshot,
                             bool needCheckNextPop, std::function<void()> onFinished)
        : BattleAnimData(fitPanel, targetLocalPosition, std::move(screenshot), std::move(onFinished)),
          needCheckNextPop(needCheckNextPop) {}
    bool needCheckNextPop = false;
};

// ── notices ──
NAMED_ENUM(GameUpdateType, None = 0, SoftUpdate = 1, ForceUpdate = 2);

struct GameUpdateUIProperties : WindowProperties {
    GameUpdateUIProperties() = default;
    GameUpdateUIProperties(int updateType, std::string content, std::string appUrl)
        : updateType(static_cast<GameUpdateType>(updateType)), content(std::move(content)), appUrl(std::move(appUrl)) {}
    GameUpdateType updateType = GameUpdateType::SoftUpdate;  // from the web backend: may be any number
    std::string content, appUrl;
};

struct ForbidAccountUIProperties : WindowProperties {
    explicit ForbidAccountUIProperties(bool isChineseIp = false) : IsChineseIp(isChineseIp) {}
    bool IsChineseIp;  // true: the region is blocked, false: the account is banned
};

// For EmailUI. `needSendRequest`: ask the backend for the mails; false: show those that it sent last.
struct EmailUIProperties : PanelProperties {
    explicit EmailUIProperties(bool needSendRequest = true) : needSendRequest(needSendRequest) {}
    bool needSendRequest;
};
