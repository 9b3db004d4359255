/*
 * Fills the lobby and answers its buttons and data events. A refresh redraws the leaderboard, the
 * profile and the mode cards at once, but leaves the pager of levels and the daily reward to the
 * next frame. Later events redraw the profile or the red dots, and a check each second shows at
 * most one missed notice. Levels count from 1 and the pager's pages from 0, so the pager's methods
 * convert between the two.
 */
#include "league/lobby/screens/LGMainUI.h"

#include <proto/proto_user.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "core/LocaleSaveUtil.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "league/GameScreens.h"
#include "league/LG.h"
#include "league/LGBattlePassProgress.h"
#include "league/LGLevels.h"
#include "league/LGQuests.h"
#include "league/lobby/screens/LGDailyRewardUI.h"
#include "league/screens/GameResults.h"
#include "league/screens/PlayClickAndLog.h"
#include "shop/PurchaseManager.h"
#include "ui/common/ButtonNames.h"
#include "ui/common/IconUtil.h"
#include "ui/common/Notices.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

// Declarations are enough for these screens, as they serve here only as template arguments that
// tell ShowPanel what to open.
class DevelopUI;
class LGBattlePassUI;
class LGDevelopUI;
class LGQuestUI;
class LGSettingUI;
class LGShopUI;
class LoadingUI;

namespace {
void PlayLobbyClickAndLog(const char* button) { PlayClickAndLog("LGMainUI", button); }

template <class Screen>
void OpenScreen(const char* button) {
    PlayLobbyClickAndLog(button);
    UIController::Instance().ShowPanel<Screen>();
}

// True when the player has not started their first match yet, or when a stroke is due in a game that they have left. No
// window may then cover the buttons that lead there.
bool IsGameWaitingForPlayer() {
    const LGMatchManager& match = LG::Match();
    // A game counts only if it exists and its deadline is above 0. An unfinished game without a
    // deadline doesn't hold any window back.
    const auto isStrokeDue = [](const UnfinishedGame& game) { return game && game.deadline > 0; };
    return LG::HasBattleGuide() || isStrokeDue(match.UnfinishedMatch()) || isStrokeDue(match.UnfinishedWeeklyRound()) ||
           isStrokeDue(match.UnfinishedBirdieStage()) || isStrokeDue(match.UnfinishedConquestHole());
}

// Shows rewards that expired before the player claimed them, and similar gifts: all in one window, each item once.
bool ShowUnclaimedRewards() {
    const auto gifts = LG::Data().TakeGifts();
    std::vector<std::shared_ptr<LGItemData>> rewardItems;
    for (const proto::Gift& gift : gifts) {
        for (const LGItemData& item : LGRewardUtil::StrToRewardList(gift.data())) {
            // Items are the same when both type and id match. Two gifts with 5 and 3 of one item
            // therefore give a single entry with 8.
            const auto sameItem = std::ranges::find_if(rewardItems, [&](const auto& existing) {
                return existing->type == item.type && existing->id == item.id;
            });
            if (sameItem == rewardItems.end()) {
                // The entry is a copy, so adding to its count later leaves the parsed list alone.
                rewardItems.push_back(std::make_shared<LGItemData>(item));
            } else {
                (*sameItem)->AddCount(item.count);
            }
        }
        // Reported once for each gift, even if its data held no items.
        LG::Network().SendHaveRead(0, 0, gift.giftid());
    }
    auto rewards = std::make_shared<ObtainItemsUIProperties>();
    rewards->itemDatas.assign(rewardItems.begin(), rewardItems.end());
    rewards->occasion = "cs_lg_unclaimed";
    UIUtil::QueueRewardsPopUp(std::move(rewards));
    return !gifts.empty();
}
}  // namespace

void LGMainUI::OnCreate() {
    // The birdie card knows nothing of the leaderboards. It only calls this function when its
    // season changes, and the lobby passes the news on.
    modes->birdie->seasonChanged = [this] { rankBox->RefreshIfShown(LGMainRankBox::RankType::Birdie); };
    WriteNodeNamesOnButtons(debugButtonPanel);
}

void LGMainUI::RefreshMain() {
    debugButtonPanel->SetActive(false);
    rankBox->RefreshRankData();
    // Has to run before the next frame's RefreshMainMatch, which jumps to the level chosen here.
    SetSelectLevelToNowMax();
    RefreshPlayerInfo();
    modes->Refresh();
    PurchaseManager::InitPurchase();
    coinFlyRoot->Clear();
    // Wait for the next frame: by then the list knows its size, and a login has opened the game that it resumes.
    FibraUtil::RunNextFrame([lobby = Ref<LGMainUI>(this)] {
        // The lobby may have been destroyed or closed since the refresh. In that case neither the
        // pager is filled nor the reward shown.
        if (!lobby || !lobby->IsOpen()) return;
        lobby->RefreshMainMatch();
        ShowDailyReward();
    });
}

// The full refresh for when the lobby is already open: unlike OnPropertiesSet, it also plays the
// buttons' entrance animation.
void LGMainUI::RefreshMainAll() {
    RefreshMain();
    lGMainUIWindowFX->PlayButtonAnim(nullptr, true);
}

void LGMainUI::AddListeners() {
    On(settingButton, [] { OpenScreen<LGSettingUI>("OnClickSettingButton"); });
    On(returnBtn, [this] { OnClickReturnBtn(); });
    On(changeModeBtn, [this] { OnClickChangeModeBtn(); });
    On(shopBtn, [] { OpenScreen<LGShopUI>("OnClickShopButton"); });
    On(questBtn, [] { OpenScreen<LGQuestUI>("OnClickQuestButton"); });
    On(battlePassButton, [] { OpenScreen<LGBattlePassUI>("OnClickBattlePassButton"); });
    On(developBtnPVE, [] {
        PlayClickAndLog("MainUI", "OnClickDevelopBtnPVE");
        UIController::Instance().ShowPanel<DevelopUI>();
    });
    On(developBtnPVP, [this] { OnClickDevelopBtnPVP(); });
    const std::pair<Button*, int> coinTests[] = {{coinTestBtn1, 3}, {coinTestBtn2, 6}, {coinTestBtn3, 9}};
    for (const auto& [button, level] : coinTests) {
        // The level is copied into the handler, because the loop's own variable is gone by the
        // time the button is clicked.
        On(button, [this, level = level] {
            PlayClickAndLog("LGMainUI", "OnClickCoinTestBtn");
            coinFlyRoot->FlyCoin(RectTransform::Of(coinFlyRoot->GetNode()), lGAllResourceItem->coinIcon, level);
        });
    }
    On(ActionManager::UpdateData::RefreshRole, [this] { RefreshPlayerInfo(); });
    On(ActionManager::UpdateData::RefreshBattlePass, [this] { RefreshRedDots(); });
    On(ActionManager::UpdateData::RefreshQuest, [this] { RefreshRedDots(); });
    On(ActionManager::Update::OnSecondUpdate, [this] {
        RefreshRedDots();  // a round of the pass may have ended
        ShowNextMissedNotice();
    });
    On(ActionManager::LGMain::RefreshMainAll, [this] { RefreshMainAll(); });
    On(ActionManager::LGMain::NeedPlayCoinAddAmin, [this](Node* from, int level, int coins) {
        coinFlyRoot->PlayCoinAddFullAnim(RectTransform::Of(from), lGAllResourceItem, level, coins);
    });
    // Both events move by one level from the page in view; TurnPage ignores a step past either
    // end.
    On(ActionManager::LGMain::OnMainMatchLeft, [this] { TurnPage(-1); });
    On(ActionManager::LGMain::OnMainMatchRight, [this] { TurnPage(1); });
}

void LGMainUI::RefreshPlayerInfo() {
    const proto::Role& role = LG::Data().UpdateData().role();
    palyerName->text = role.name();
    playerIcon->sprite = IconUtil::GetRoleIcon(role.icon());
    nationalIcon->sprite = IconUtil::GetPvpCountryIcon(role.country());
    myCupNumText->text = Utility::ChangeThousandsSeparator(role.cup());
    const auto& titles = ConfTable<ConfPvpPrestige>().GetList();
    // Finds the first title that the player has not reached; the one before it is the current
    // title. With thresholds 0, 100 and 300, 150 points stop at 300 and give the title of 100. At
    // 300 or more nothing is found, and the step back from the end gives the last title. Below the
    // first threshold the first title is used. The table must be sorted by rising TotalExp.
    const auto nextTitle = std::ranges::find_if(titles, [&](const auto& title) { return title.TotalExp > role.exp(); });
    if (!titles.empty())
        titleContentText->text = (nextTitle == titles.begin() ? nextTitle : std::prev(nextTitle))->Name;
    RefreshRedDots();
}

// Also called every second, so the dots catch up with changes that raise no event.
void LGMainUI::RefreshRedDots() {
    questBtnRedDot->SetActive(LGQuests::IsCanClaimQuest());
    battlePassRedDot->SetActive(LGBattlePassProgress::Now().CanClaimAny());
}

// Shows the next thing that the player has missed: lost data, the result of a game, a reward. Does nothing while
// another screen is open, so that nothing is interrupted.
void LGMainUI::ShowNextMissedNotice() {
    // The order below is the order of importance. Each notice ends the call, so the others wait
    // for a later second, when the screen check passes again.
    for (const IUIScreenController* screen :
         UIController::Instance().Frame()->GetNode()->GetAllInChildren<IUIScreenController>()) {
        if (screen->ScreenId != "LGMainUI" && screen->ScreenId != "LGNavigationUI") return;
    }
    LGMatchManager& match = LG::Match();
    // The exchange resets the flag while reading it, so one loss is reported only once.
    if (const auto lostData = std::exchange(match.lostData, proto::LoginResp::NOTHING)) {
        const bool isEverythingLost = lostData == proto::LoginResp::EVERYTHING;
        return Notices::Show(isEverythingLost ? "cs_lg_server_file_damaged" : "cs_lg_server_copy_taken");
    }
    if (match.LoadUnseenResult()) return ShowGameResult();
    if (LG::SignRewardDay() > 0) return ShowDailyReward();  // not shown yet if the login has resumed a game
    // The order of the two conditions matters: ShowUnclaimedRewards takes the gifts and reports
    // them as read, so it must not run while a game is waiting. Without gifts it returns false and
    // the check goes on to the green challenge.
    if (!IsGameWaitingForPlayer() && ShowUnclaimedRewards()) return;
    // The challenge's id is read only after IsGreenEnded has said yes, so keep that test first.
    if (!match.IsGreenEnded() || match.HasSeenResult(match.matchGreenGameInfoData->vsid())) return;
    // Mark the result before opening the screen, otherwise a failure would repeat every second.
    match.MarkResultSeen(match.matchGreenGameInfoData->vsid());
    GameScreens::OpenGreenChallenge();
}

// ── the pager ──

void LGMainUI::SetSelectLevelToNowMax() {
    // The role's level is forced into the range of existing levels: with 10 levels, a role at
    // level 12 gets 10.
    const int highestLevel = Utility::KeepInRange(LG::Data().UpdateData().role().level(), 1, LGLevels::MaxLevel());
    // Here -1 means that no level has been saved. A saved level wins over the highest one, even if
    // the player has climbed since.
    const int savedLevel = LocaleSaveUtil::LoadInt("lastSelectedLevel", -1);
    selectLevel_ = savedLevel == -1 ? highestLevel : savedLevel;
}

void LGMainUI::RefreshMainMatch() {
    LGMainMatchOSA::Datas levels;
    // Each item is built from a pointer to its row in the table, and the pages follow the table's
    // order. The index used below is right only if the levels start at 1 and have no gaps.
    for (const ConfPvpMatch1vs1& row : ConfTable<ConfPvpMatch1vs1>().GetList())
        levels.push_back(std::make_shared<MainMatchItemData>(MainMatchItemData{&row}));
    lGMainMatchOSA->InitIfNeeded();
    lGMainMatchOSA->SetData(std::move(levels));
    // Level 4 is on page 3, hence the subtraction.
    lGMainMatchOSA->JumpTo(selectLevel_ - 1, 0.5f, 0.5f);
}

// Starts from the page in view and not from selectLevel_, so it stays right if the list has been
// moved in another way. On page 3, which shows level 4, a delta of 1 gives level 5 and scrolls to
// page 4. Steps below level 1 or above the highest level change nothing.
void LGMainUI::TurnPage(int delta) {
    const int level = lGMainMatchOSA->CurrentPage() + 1 + delta;
    if (level < 1 || level > LGLevels::MaxLevel()) return;
    selectLevel_ = level;
    lGMainMatchOSA->ScrollToPage(level - 1);
}

// ── leaving the lobby ──

void LGMainUI::OnClickReturnBtn() {
    PlayLobbyClickAndLog("OnClickReturnBtn");
    LG::Login().GoToLoading();
}

// The connection stays open, so that the way back is quick.
void LGMainUI::OnClickChangeModeBtn() {
    PlayLobbyClickAndLog("OnClickChangeModeBtn");
    UIUtil::ShowSecondaryConfirm(
        UIUtil::Local("cs_main_change_mode_confirm_to_career"),
        [] {
            // Closing comes first; the other way round, the loading screen would be closed along
            // with the rest.
            UIController::Instance().CloseAll();
            UIController::Instance().ShowPanel<LoadingUI>();
        },
        nullptr);
}

// Opens the developer screen if the server lets this player use it.
void LGMainUI::OnClickDevelopBtnPVP() {
    PlayClickAndLog("MainUI", "OnClickDevelopBtnPVP");
    LG::Network().SendOpenDevelop({this, [](proto::RetCode code, const auto&) {
                                       // Any other code leaves the player in the lobby without a
                                       // message from here.
                                       if (code == proto::SUCCESS) UIController::Instance().ShowPanel<LGDevelopUI>();
                                   }});
}
