// The lobby's four leaderboards, one at a time. Only the reply to the latest request is shown, and not before half a
// second has passed, so that the loading sign doesn't flicker.
#pragma once

#include "league/lobby/screens/LGMainRankRows.h"
#include "league/screens/WeeklyLeaderboard.h"

class LGMainRankBox final : public Component {
public:
    enum class RankType { Cup, Weekly, ConquestCourse, Birdie };

    // These lists are indexed by RankType.
    FieldList<Button> rankButtons{this, "rankButtons"};
    FieldList<DarkLightItem> rankButtonLights{this, "rankButtonLights"};
    FieldList<Node> rankTitlePanels{this, "rankTitlePanels"};
    Field<LGMainRankOSA> lGMainRankOSA{this, "lGMainRankOSA"};
    Field<LGWeeklyMatchRankUIOSA> lGMainWeeklyRankOSA{this, "lGMainWeeklyRankOSA"};
    Field<LGConquestCourseRankOSA> lGConquestCourseRankOSA{this, "lGConquestCourseRankOSA"};
    Field<LGBirdieMatchRankOSA> lGBirdieMatchRankOSA{this, "lGBirdieMatchRankOSA"};
    Field<Node> rankLoadingPanel{this, "rankLoadingPanel"}, rankEmptyPanel{this, "rankEmptyPanel"};
    Field<Button> rankMoreButton{this, "rankMoreButton"};

    void RefreshRankData();
    void RefreshIfShown(RankType type);  // call it when the season has changed
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    using ListFiller = std::function<void()>;  // fills a leaderboard's list; null: nothing to show
    void SetRankType(RankType type);
    void OnClickRankButton(RankType type);
    void OnClickRankMoreButton();
    void RequestRanks();
    template <class Request>
    auto MakeListReplyCallback(
        ListFiller (LGMainRankBox::*makeFiller)(const std::shared_ptr<typename Exchange<Request>::Reply>& reply));
    void SetRankAfterDelay();
    void ShowList(List* list);  // hides the other lists; null: hides all

    ListFiller MakeCupFiller(const std::shared_ptr<proto::GetCupRankResp>& reply);
    ListFiller MakeWeeklyFiller(const std::shared_ptr<proto::GetMatchWeeklyRankResp>& reply);
    ListFiller MakeConquestFiller(const std::shared_ptr<proto::GetConquestCourseRankResp>& reply);
    ListFiller MakeBirdieFiller(const std::shared_ptr<proto::GetMatchBirdieRankResp>& reply);

    RankType currentRankType_ = RankType::Cup;
    int rankRequestVersion_ = 0;
    bool isWaitingForDelay_ = false, isWaitingForReply_ = false;
    ListFiller fillList_;  // created from the last reply
    LGCupRankWindowOSA::Datas moreRankDataList_;
    ScopedListeners listeners_;
};
