// The leaderboard of teams in a college tournament. A press on a team unfolds the list of its golfers.
#pragma once

#include "career/competitions/screens/RankChangeAnimator.h"
#include "career/competitions/screens/RoundLeaderboard.h"
#include "career/competitions/screens/StandingTexts.h"
#include "career/flow/CollegeLeaderboard.h"
#include "ui/framework/TreeList.h"

class CGLBattleTeamItem final : public Component {
public:
    Field<IRankChangeRow> rankRow{this, "rankRow"};
    Field<StandingTexts> texts{this, "texts"};
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Image> arrow{this, "arrow"};

    void SetData(int index, const CGLBattleTeamPlayerData::Ptr& data);

private:
    CGLBattleTeamPlayerData::Ptr data_;
};

class CGLBattlePlayerItem final : public Component {
public:
    Field<StandingTexts> texts{this, "texts"};
    Field<Node> lightBg{this, "lightBg"}, darkBg{this, "darkBg"}, ownBand{this, "ownBand"};
    void SetData(int index, const CGLBattleTeamPlayerData& data);
};

// A row shows either a team or a golfer; the other part is hidden.
class CGLBattleTeamPlayerItem final : public Component {
public:
    Field<Button> clickBtn{this, "clickBtn"};  // folds or unfolds the team
    Field<CGLBattleTeamItem> cGLBattleTeamItem{this, "cGLBattleTeamItem"};
    Field<CGLBattlePlayerItem> cGLBattlePlayerItem{this, "cGLBattlePlayerItem"};
    Field<RectTransform> views{this, "views"};
    void SetData(int index, const CGLBattleTeamPlayerData::Ptr& data);
};

class CGLBattleTeamsOSA final : public TreeList<CGLBattleTeamPlayerData>, public IRankChangeList {
public:
    Field<Group> roundTogglesCanvasGroup{this, "roundTogglesCanvasGroup"};

    CGLBattleTeamsOSA();
    void SetData(Entries datas, bool needShowPlayer);
    void PlayListAnim(int oldIndex, int newIndex) { rankChange_.Play(oldIndex, newIndex); }
    void ShowMinePlayer();  // scrolls to the player's team and unfolds it

    std::unique_ptr<ListRow> MakeRow(int) override;
    void Bind(ListRow& row) override;
    void OnDisable() override;

    UnfoldingList& Rows() override { return *this; }
    Group* Tabs() override { return roundTogglesCanvasGroup; }
    int PlayerRowIndex() const override;
    IRankChangeRow* RowAt(int index) const override;
    void MoveRow(int from, int to) override;
    void OnRankChangeEnd() override;

protected:
    const Entries& ChildrenOf(CGLBattleTeamPlayerData& team) override;
    RectTransform* UnfoldingPartOf(int index) const override;

private:
    struct Row;
    const Row* FindRow(int index) const;
    RankChangeAnimator rankChange_;
};

class CGLBattleTeamsDataUI final : public RoundLeaderboard<VOCGLBattleTeamsData> {
public:
    Field<CGLBattleTeamsOSA> cglBattleTeamsOSA{this, "cglBattleTeamsOSA"};

protected:
    void ShowRows(Rows rows, bool animatesMove) override {
        ShowRowsIn(*cglBattleTeamsOSA, std::move(rows), animatesMove);
    }
};
