/*
 * Shows the league pass: a header with points and time, a list with one row for each level, and
 * the purchase of the premium track. LGBattlePassProgress::Now() gives a snapshot, from which
 * RefreshUI redraws everything; the rows share one copy of it. Claims and purchases go through the
 * managers, and the screen is redrawn when the pass data changes. A check every second updates the
 * time left and notices when the round ends or begins.
 */
#include "league/clubhouse/screens/LGBattlePassUI.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/Numbers.h"
#include "league/LG.h"
#include "league/LGBattlePassManager.h"
#include "league/LGItemData.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"
#include "shop/PurchaseManager.h"

// The name is enough here, as it serves only as a template argument for opening and closing the
// window.
class LGBattlePassBuyLevelUI;

namespace {
// The parsed list is gone after the loop, so the rows need copies that they own.
std::vector<std::shared_ptr<const IItemData>> ParseRewardItems(const std::string& reward) {
    std::vector<std::shared_ptr<const IItemData>> items;
    for (const LGItemData& item : LGRewardUtil::StrToRewardList(reward)) items.push_back(item.Copy());
    return items;
}

void ShowHelp(const char* titleKey, const char* textKey) {
    UIUtil::ShowHelpTip(UIUtil::Local(titleKey), UIUtil::Local(textKey));
}
}  // namespace

// ── a level ──

void LGBattlePassItem::OnCreate() {
    // Attached once for the life of the row. The handlers read rewardLevel_ when pressed, so a row
    // that is reused for another level claims the right one.
    freeReward->button->onClick.Attach([this] { ClaimAll(false, "LGBattlePassRewardView"); });
    premiumReward->button->onClick.Attach([this] { ClaimAll(true, "LGBattlePassRewardView"); });
    ultimateReward->button->onClick.Attach([this] { ClaimAll(true, "LGBattlePassUltimateItem"); });
    buyLevelButton->onClick.Attach([this] { OnClickBuyLevelButton(); });
    helpButton->onClick.Attach([] {
        PlayClickAndLog("LGBattlePassUltimateItem", "OnClickHelpButton");
        ShowHelp("cs_lg_battlepass_ultimate_title", "cs_lg_battlepass_ultimate_help");
    });
}

// Fills a row for any level, also one that showed another level before, so both panels and both
// images are set each time.
void LGBattlePassItem::SetData(int, LGBattlePassItemData& data) {
    const LGBattlePassProgress& progress = *data.progress;
    const int level = rewardLevel_ = data.config->Level;
    const bool reached = progress.currentLevel >= level;
    levelPanel->SetActive(!data.isUltimate);
    ultimatePanel->SetActive(data.isUltimate);
    // The last row is lit only while its reward is due: otherwise it shows a level that the player has not reached yet.
    const bool isLit = data.isUltimate ? progress.UltimatePending() > 0 : reached;
    reachedImage->SetActive(isLit);
    unreachedImage->SetActive(!isLit);
    for (const auto& text : levelTexts) text->text = std::to_string(data.isUltimate ? progress.UltimateBadge() : level);
    // Only the level directly after the current one can be bought: at level 3, that is the row of
    // level 4.
    const bool isForSale = progress.CanBuyLevel() && level == progress.currentLevel + 1;
    buyLevelHint->SetActive(isForSale);
    buyLevelButton->interactable = isForSale;

    // The pass stores just the highest claimed level of each track. With premiumreward() at 3, the
    // rows 1 to 3 count as claimed.
    PassReward premium{.items = ParseRewardItems(data.config->Reward2),
                       .isReached = reached,
                       .isClaimed = progress.data.premiumreward() >= level,
                       .isTrackUnlocked = progress.premiumUnlocked};
    // The last reward can be due several times, so the stored level doesn't tell whether it is
    // claimed. It counts as claimed when the level is reached and nothing is pending; with 3
    // pending, the row shows x3.
    if (data.isUltimate) {
        const int pending = progress.UltimatePending();
        premium.isClaimed = reached && pending == 0;
        ultimateReward->SetData(premium);
        quantityText->GetNode()->SetActive(pending > 0);
        quantityText->text = "x" + Utility::ChangeThousandsSeparator(pending);
        return;
    }
    premiumReward->SetData(premium);
    // The free track has no lock, so isTrackUnlocked keeps its default.
    freeReward->SetData({.items = ParseRewardItems(data.config->Reward1),
                         .isReached = reached,
                         .isClaimed = progress.data.normalreward() >= level});
}

void LGBattlePassItem::ClaimAll(bool premium, const char* windowName) {
    PlayClickAndLog(windowName, "OnClickClaimButton");
    LGBattlePassManager::Instance().ClaimAll(rewardLevel_, premium,
                                             [](const auto& rewards) { UIUtil::ShowRewards(rewards); });
}

void LGBattlePassItem::OnClickBuyLevelButton() {
    PlayClickAndLog("LGBattlePassItem", "OnClickBuyLevelButton");
    // Progress may have changed since the row was drawn, so the sale is checked again with current
    // data.
    const auto progress = LGBattlePassProgress::Now();
    if (progress.CanBuyLevel() && rewardLevel_ == progress.currentLevel + 1)
        UIController::Instance().OpenWindow<LGBattlePassBuyLevelUI>();
}

// ── the levels ──

void LGBattlePassOSA::OnCreate() {
    MyItemOSABase::OnCreate();
    // The height depends on the data in shown_, since the last row has its own height. An index
    // without data throws here.
    sizeOf = [this](int index) { return shown_.at(index)->isUltimate ? ultimateHeight.Get() : levelHeight.Get(); };
}

// Rebuilds the rows from one snapshot. With focus, or when the number of rows changes, the list
// scrolls to the next level to reach; otherwise it stays where the player left it. Invalid
// progress gives an empty list.
void LGBattlePassOSA::SetProgress(const LGBattlePassProgress& progress, bool focus) {
    const auto sharedProgress = std::make_shared<const LGBattlePassProgress>(progress);
    Datas rows;
    int nextIndex = 0;
    for (const auto* row : progress.valid ? progress.rewards : std::vector<const ConfPvpBattlePassReward*>()) {
        // Counts the reached levels, which gives the index of the first row not yet reached: at
        // level 3, index 3 is the row of level 4. When all are reached, it stops at the last row.
        if (row->Level <= progress.currentLevel)
            nextIndex = std::min(nextIndex + 1, static_cast<int>(progress.rewards.size()) - 1);
        rows.push_back(std::make_shared<LGBattlePassItemData>());
        rows.back()->config = row;
        rows.back()->progress = sharedProgress;
        rows.back()->isUltimate = row == progress.rewards.back();
    }
    InitIfNeeded();
    if (!focus && rows.size() == shown_.size()) {  // keep the scroll position
        shown_ = std::move(rows);
        return RebindRows();
    }
    // Must be read before the move below, which takes the rows away.
    const bool hasRows = !rows.empty();
    SetData(std::move(rows));
    if (hasRows) JumpTo(nextIndex, 0.5f);
}

// ── the screen ──

void LGBattlePassUI::OnPropertiesSet() {
    PurchaseManager::InitPurchase();
    // Differs from the number of a real round, so RefreshUI treats each opening as a new round and
    // scrolls to the next level.
    displayedRound_ = -1;
    RefreshUI();
}

void LGBattlePassUI::AddListeners() {
    // Logs each press before its action. The listener keeps buttonName as a bare pointer, so pass
    // string literals.
    const auto addListener = [this](Button* button, const char* buttonName, std::function<void()> action) {
        On(button, [buttonName, action = std::move(action)] {
            PlayClickAndLog("LGBattlePassUI", buttonName);
            action();
        });
    };
    addListener(returnBtn, "OnClickReturnButton", [] { UIController::Instance().HidePanel<LGBattlePassUI>(); });
    addListener(head->pointImage, "OnClickPointHelpButton",
                [] { ShowHelp("cs_battlepass_exp_tip_title", "cs_lg_battlepass_exp_help"); });
    addListener(head->levelBgImage, "OnClickLevelHelpButton",
                [] { ShowHelp("cs_battlepass_level_tip_title", "cs_lg_battlepass_level_help"); });
    addListener(purchaseButton, "OnClickPurchaseButton", [] {
        // Checked again at the press, because the round can end or the premium track be unlocked
        // after the button was drawn.
        const auto progress = LGBattlePassProgress::Now();
        const auto* const product = LGBattlePassManager::GetPremiumShop();
        if (progress.active && !progress.premiumUnlocked && product)
            PurchaseManager::Purchase(PurchaseConfigEnum::LGShop, product->Id);
    });
    On(ActionManager::UpdateData::RefreshBattlePass, [this] { RefreshUI(); });
    On(ActionManager::Login::OnReconnectSuccess, [this] { RefreshUI(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { OnSecond(); });
    // Store prices may only be known from now on.
    On(ActionManager::Purchase::OnSdkInitSuccess, [this] { RefreshPurchaseUI(); });
}

void LGBattlePassUI::WhileHiding() { UIUtil::CloseWindowsIfOpen<LGBattlePassBuyLevelUI>(); }

void LGBattlePassUI::RefreshUI() {
    const auto progress = LGBattlePassProgress::Now();
    head->SetData({.nextLevel = progress.valid ? SumWithoutOverflow(progress.currentLevel, 1) : 0,
                   .points = progress.progressPoint,
                   .pointsToNextLevel = progress.requiredPoint});
    RefreshPurchaseUI();
    // Stores the new round and compares the old one with it: after opening, -1 against 1 is a new
    // round, and the next refresh, 1 against 1, is not.
    const bool isNewRound = std::exchange(displayedRound_, progress.data.round()) != progress.data.round();
    if (isNewRound || !progress.active)
        UIUtil::CloseWindowsIfOpen<LGBattlePassBuyLevelUI>();  // this window sells a level of the old round
    battlePassOSA->SetProgress(progress, isNewRound);
    // Must come before OnSecond, which compares this panel with the progress and calls RefreshUI
    // again if they disagree. In the other order the two would call each other without end.
    expiredPanel->SetActive(!progress.active);
    OnSecond();
}

void LGBattlePassUI::RefreshPurchaseUI() {
    const auto progress = LGBattlePassProgress::Now();
    const auto* const product = LGBattlePassManager::GetPremiumShop();
    const std::string price = product ? PurchaseManager::GetPriceStr(PurchaseConfigEnum::LGShop, product->Id) : "";
    // Falls back to the price in the product's row while the store gives none. Without a product
    // the text is empty and the button below is disabled.
    buyText->text = price.empty() && product ? product->Price : price;
    purchaseButton->GetNode()->SetActive(!progress.premiumUnlocked);
    purchaseButton->interactable = progress.active && product;
    purchasedPanel->SetActive(progress.premiumUnlocked);
}

void LGBattlePassUI::OnSecond() {
    const auto progress = LGBattlePassProgress::Now();
    // The panel is visible exactly when the round is not active, so equal values mean that the
    // screen is out of date.
    if (expiredPanel->IsActiveSelf() == progress.active) return RefreshUI();  // the round has just ended or begun
    // Milliseconds become whole seconds, rounded down: 90'500 gives 90. After the end it stays at
    // 0.
    const std::int64_t remainingSeconds =
        std::max<std::int64_t>(progress.data.endtime() - LG::Time().ServerTimeEx(), 0) / 1000;
    head->leftTimeText->text = Utility::FormatLeftTimePlace(ClampToInt(remainingSeconds));
}
