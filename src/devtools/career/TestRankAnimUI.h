// Tests an animation of a ranking: all rows fly from their old positions to the new ones.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/common/ButtonNames.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct TestRankAnimData : MyOSAItemDataBase {
    TestRankAnimData(int rank, std::string name, int lastRank)
        : Rank(rank), Name(std::move(name)), LastRank(lastRank) {}
    int Rank;  // from 1, like LastRank
    std::string Name;
    int LastRank;
};

class TestRankAnimItem final : public MyOSAItemBase<TestRankAnimData> {
public:
    Field<RectTransform> flyRoot{this, "flyRoot"};  // the row's content, which moves while the row stays
    Field<Node> darkBg{this, "darkBg"}, lightBg{this, "lightBg"};
    Field<Text> rankText{this, "rankText"}, nameText{this, "nameText"};
    void SetData(int index, TestRankAnimData& data) override;
};

class TestRankAnimOSA final : public MyItemOSABase<TestRankAnimItem, TestRankAnimData> {
public:
    // Moves all rows from their last ranks to the new ones. Every `delay` seconds one more row starts to go up, and one
    // more to go down. Returns false before the list has started.
    bool InsertSortChangeItemPos(float delay, float moveTime);
    // Moves a single row: it is lifted, waits in front of the list until that has scrolled to `newIndex`, and lands.
    // When there is no row at `oldIndex` or the list cannot scroll, logs an error and returns false.
    bool ItemIndexChangeWithAnim(Node* flyNode, int oldIndex, int newIndex);
    void OnDisable() override;

private:
    float RowHeight() const { return RectTransform::Of(rows[0])->Height(); }
    void StopSortAnimation();
    void ReinsertSingleRow();  // puts the single row back into the list
    void StopSingleRowAnimation();
    // Animations of all rows, of a single row until it lands, and of its landing.
    Sequence insertSeq_, sequence_, sameSequence_;
    std::vector<Ref<Node>> leavingRows_;  // copies of rows on their way out of sight
    Ref<Node> singleRow_;
    std::shared_ptr<TestRankAnimData> singleData_;
    int singleIndex_ = 0;
};

class TestRankAnimUI final : public APanelController<> {
public:
    Field<TestRankAnimOSA> testRankAnimOSA{this, "testRankAnimOSA"};
    Field<Button> closeBtn{this, "closeBtn"}, removeBtn{this, "removeBtn"};  // removeBtn starts the animation
    Field<Node> flyNode{this, "flyNode"};  // holds the flying row, in front of the list
    void OnCreate() override { WriteNodeNamesOnButtons(GetNode()); }
    void AddListeners() override;
    void AfterActive() override;
};
