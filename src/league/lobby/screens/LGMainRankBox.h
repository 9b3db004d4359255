// The lobby's four leaderboards, one at a time. Only the reply to the latest request is shown, and not before half a
// second has passed, so that the loading sign doesn't flicker.
#pragma once

#include "league/lobby/screens/LGMainRankRows.h"
#include "league/screens/WeeklyBoard.h"

class LGMainRankBox final : public Component {
public:
    enum class RankType { Cup, Weekly, ConquestCourse, Birdie };

    // By RankType.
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
    void RefreshSeason(RankType type);  // call it when the season has changed
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    using Fill = std::function<void()>;  // fills a board's list; empty when the board has no rows
    void SetRankType(RankType type);
    void OnClickRankButton(RankType type);
    void OnClickRankMoreButton();
    void Ask();
    template <class Request>
    auto OnReply(Fill (LGMainRankBox::*fillOf)(const std::shared_ptr<typename Exchange<Request>::Reply>& reply));
    void SetRankAfterDelay();
    void ShowList(List* list);  // hides the others; null: hides all

    Fill FillCups(const std::shared_ptr<proto::GetCupRankResp>& reply);
    Fill FillWeekly(const std::shared_ptr<proto::GetMatchWeeklyRankResp>& reply);
    Fill FillConquest(const std::shared_ptr<proto::GetConquestCourseRankResp>& reply);
    Fill FillBirdies(const std::shared_ptr<proto::GetMatchBirdieRankResp>& reply);

    RankType currentRankType_ = RankType::Cup;
    int rankRequestVersion_ = 0;
    bool isDelayByAnim_ = false, isDelayByData_ = false;
    Fill fill_;  // from the last reply
    LGCupRankWindowOSA::Datas moreRankDataList_;
    Listening listening_;
};
