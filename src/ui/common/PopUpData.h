// What the pop-ups and notices that all screens share are opened with.
//     auto notice = std::make_shared<GameUpdateUIProperties>(2, "Version 2.1 is out.", "https://puttora.example/get");
//     UIController::Instance().OpenWindow<GameUpdateUI>(notice);
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/canvas/Painter.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

// ── texts and questions; UIUtil opens these ──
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

    SecondaryConfirmUIProperties();  // title and labels in the player's language, as where they are not given below
    SecondaryConfirmUIProperties(std::string title, std::string content, std::string confirmText,
                                 std::string cancelText, Action confirmAction, Action cancelAction,
                                 bool needCheckNextPop, bool needMoney, bool needDiamond);
    SecondaryConfirmUIProperties(std::string title, std::string content, Action confirmAction, Action cancelAction,
                                 bool needCheckNextPop, bool needMoney, bool needDiamond);
    SecondaryConfirmUIProperties(std::string content, Action confirmAction, Action cancelAction, bool needCheckNextPop,
                                 bool needMoney, bool needDiamond);

    std::string title, content, confirmText, cancelText;
    Action confirmAction, cancelAction;  // either may be empty
    bool NeedCheckNextPop = false;       // the answer continues the walk that follows a career step
    bool needMoney = false, needDiamond = false;
    bool destroys = false;  // nobody can take back a yes: its button is red
};

struct ObtainItemsUIProperties : WindowProperties {
    std::vector<std::shared_ptr<const IItemData>> itemDatas;
    std::string occasion;                 // key of a text; may be empty
    std::function<void()> closeCallback;  // the player has closed it
};
namespace UIUtil {
void ShowInTurn(std::shared_ptr<ObtainItemsUIProperties> rewards);  // among those of ShowRewards
}

// A bag of balls is opened: what was in it has been granted already.
struct BallBagOpenUIProperties : WindowProperties {
    BallBagOpenUIProperties() = default;
    BallBagOpenUIProperties(std::vector<ItemData> itemDatas, std::function<void()> closeCallback)
        : itemDatas(std::move(itemDatas)), closeCallback(std::move(closeCallback)) {}
    std::vector<ItemData> itemDatas;
    std::function<void()> closeCallback;  // may be empty
};

// ── the wait mask ──
struct NetworkMaskUIProperties : WindowProperties {
    explicit NetworkMaskUIProperties(bool waitNetwork = false, float hideTimeInSeconds = 5, std::string tipContent = {})
        : waitNetwork(waitNetwork), hideTimeInSeconds(hideTimeInSeconds), tipContent(std::move(tipContent)) {}
    bool waitNetwork;  // a wait of less than 0.3 s shows nothing
    float hideTimeInSeconds;
    std::string tipContent;  // blank: no text
};

// ── the wipes between a lobby and a match ──
struct BattleAnimData : WindowProperties {
    Ref<RectTransform> fitPanel;  // what the wipe covers; usually the root of the calling screen
    Ref<RectTransform> nextBtn;   // the circle's middle, unless a place is given
    bool useTargetLocalPosition = false;
    Vec3 targetLocalPosition;              // in fitPanel
    TexturePtr screenshot;                 // of the old screen; the window takes and frees it
    std::function<void()> OnAnimFinished;  // let go of, when the wipe was closed early

protected:
    BattleAnimData() = default;
    BattleAnimData(RectTransform* fitPanel, RectTransform* nextBtn, TexturePtr screenshot,
                   std::function<void()> finished)
        : fitPanel(fitPanel),
          nextBtn(nextBtn),
          screenshot(std::move(screenshot)),
          OnAnimFinished(std::move(finished)) {}
    BattleAnimData(RectTransform* fitPanel, Vec3 place, TexturePtr screenshot, std::function<void()> finished)
        : BattleAnimData(fitPanel, nullptr, std::move(screenshot), std::move(finished)) {
        useTargetLocalPosition = true;
        targetLocalPosition = place;
    }
};

// Into a match: a circle of fairway grows until it covers all. With a screenshot, a hole grows in that and shows
// `revealPanel`, which lies below.
struct BattleBgAnimData : BattleAnimData {
    BattleBgAnimData() = default;
    BattleBgAnimData(RectTransform* fitPanel, RectTransform* nextBtn, std::function<void()> finished)
        : BattleAnimData(fitPanel, nextBtn, nullptr, std::move(finished)) {}
    BattleBgAnimData(RectTransform* fitPanel, Vec3 targetLocalPosition, std::function<void()> finished)
        : BattleAnimData(fitPanel, targetLocalPosition, nullptr, std::move(finished)) {}
    BattleBgAnimData(RectTransform* fitPanel, Vec3 targetLocalPosition, TexturePtr screenshot,
                     IPanelController* revealPanel, std::function<void()> finished)
        : BattleAnimData(fitPanel, targetLocalPosition, std::move(screenshot), std::move(finished)),
          revealPanel(revealPanel) {}
    Ref<IPanelController> revealPanel;
};

// Back to a lobby: the screenshot of the match shrinks into a circle.
struct BattleBgOppositeAnimData : BattleAnimData {
    BattleBgOppositeAnimData() = default;
    BattleBgOppositeAnimData(RectTransform* fitPanel, RectTransform* nextBtn, TexturePtr screenshot,
                             bool needCheckNextPop, std::function<void()> finished)
        : BattleAnimData(fitPanel, nextBtn, std::move(screenshot), std::move(finished)),
          needCheckNextPop(needCheckNextPop) {}
    BattleBgOppositeAnimData(RectTransform* fitPanel, Vec3 targetLocalPosition, TexturePtr screenshot,
                             bool needCheckNextPop, std::function<void()> finished)
        : BattleAnimData(fitPanel, targetLocalPosition, std::move(screenshot), std::move(finished)),
          needCheckNextPop(needCheckNextPop) {}
    bool needCheckNextPop = false;
};

// ── notices ──
NAMED_ENUM(GameUpdateType, None = 0, SoftUpdate = 1, ForceUpdate = 2);

struct GameUpdateUIProperties : WindowProperties {
    GameUpdateUIProperties() = default;
    GameUpdateUIProperties(int updateType, std::string content, std::string appUrl)
        : updateType(static_cast<GameUpdateType>(updateType)), content(std::move(content)), appUrl(std::move(appUrl)) {}
    GameUpdateType updateType = GameUpdateType::SoftUpdate;  // any number, as the web backend sent it
    std::string content, appUrl;
};

struct ForbidAccountUIProperties : WindowProperties {
    explicit ForbidAccountUIProperties(bool isChineseIp = false) : IsChineseIp(isChineseIp) {}
    bool IsChineseIp;  // a blocked region, else a banned account
};

// EmailUI: with the backend's list, or with the one it gave last.
struct EmailUIProperties : PanelProperties {
    explicit EmailUIProperties(bool needSendRequest = true) : needSendRequest(needSendRequest) {}
    bool needSendRequest;
};
