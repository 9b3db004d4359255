// The leaderboard of a college round: teams in their order, each of which unfolds into its golfers.
#pragma once

#include "career/competitions/screens/RankChange.h"
#include "career/competitions/screens/RoundBoard.h"
#include "career/competitions/screens/StandingTexts.h"
#include "career/flow/CollegeData.h"

class CGLBattleTeamItem final : public Component {
public:
    Field<IRankChangeRow> rankRow{this, "rankRow"};
    Field<StandingTexts> texts{this, "texts"};
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Image> arrow{this, "arrow"};  // points left while the team is folded, else down

    void SetData(int index, const CGLBattleTeamPlayerData::Ptr& data);
    void DoArrowAnim(bool isExpand, bool anim);

private:
    CGLBattleTeamPlayerData::Ptr data_;
};

class CGLBattlePlayerItem final : public Component {
public:
    Field<StandingTexts> texts{this, "texts"};
    Field<Node> lightBg{this, "lightBg"}, darkBg{this, "darkBg"}, ownBand{this, "ownBand"};
    void SetData(int index, const CGLBattleTeamPlayerData& data);
};

// A row shows one of its two parts.
class CGLBattleTeamPlayerItem final : public Component {
public:
    Field<Button> clickBtn{this, "clickBtn"};  // folds and unfolds
    Field<CGLBattleTeamItem> cGLBattleTeamItem{this, "cGLBattleTeamItem"};
    Field<CGLBattlePlayerItem> cGLBattlePlayerItem{this, "cGLBattlePlayerItem"};
    Field<RectTransform> views{this, "views"};
    void SetData(int index, const CGLBattleTeamPlayerData::Ptr& data);
};

class CGLBattleTeamsOSA final : public UnfoldingList, public IRankChangeList {
public:
    using Entry = CGLBattleTeamPlayerData::Ptr;  // a team or a golfer
    using Entries = CGLBattleTeamPlayerData::List;

    Field<Group> roundTogglesCanvasGroup{this, "roundTogglesCanvasGroup"};
    Value<bool> animatedFoldOut{this, "animatedFoldOut", true};  // golfers come and go one after another

    CGLBattleTeamsOSA();
    void SetData(Entries datas, bool needShowPlayer);
    void PlayListAnim(int oldIndex, int newIndex) { rankChange_.Play(oldIndex, newIndex); }
    void ShowMinePlayer();  // brings the user's team into view, unfolded
    void CollapseAll();
    void ExpandAll();
    void OnDirectoryFoldOutClicked(int index);  // of the row
    const Entries& flattenedVisibleHierarchy() const { return shown_; }

    std::unique_ptr<ListRow> MakeRow(int) override;
    void Bind(ListRow& row) override;
    void OnDisable() override;

    UnfoldingList& Rows() override { return *this; }
    Group* Tabs() override { return roundTogglesCanvasGroup; }
    int MyIndex() const override;
    IRankChangeRow* RowAt(int index) const override;
    void MoveRow(int from, int to) override;
    void OnRankChangeEnd() override;

protected:
    RectTransform* ViewsOf(int index) const override;

private:
    struct Row;
    const Row* HolderOf(int index) const;
    void Show(Entries rows);
    void Add(int index, const Entries& nodes);
    void Remove(int index, int count);
    Steps GradualAdd(int index, Entries nodes);
    Steps GradualRemove(int index, int count);

    Entries listData_;  // the teams
    Entries shown_;     // with the golfers of those that are unfolded
    RankChange rankChange_;
};

class CGLBattleTeamsDataUI final : public RoundBoard<VOCGLBattleTeamsData> {
public:
    Field<CGLBattleTeamsOSA> cglBattleTeamsOSA{this, "cglBattleTeamsOSA"};

protected:
    void ShowRows(Rows rows, bool travels) override { ShowIn(*cglBattleTeamsOSA, std::move(rows), travels); }
};
