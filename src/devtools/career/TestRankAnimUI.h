// A board on which everybody changes places at once, to see how that looks: each row flies from the old place to the
// new.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/common/ToolName.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct TestRankAnimData : MyOSAItemDataBase {
    TestRankAnimData(int rank, std::string name, int lastRank)
        : Rank(rank), Name(std::move(name)), LastRank(lastRank) {}
    int Rank;  // from 1, as the next
    std::string Name;
    int LastRank;
};

class TestRankAnimItem final : public MyOSAItemBase<TestRankAnimData> {
public:
    Field<RectTransform> flyRoot{this, "flyRoot"};  // all that moves
    Field<Node> darkBg{this, "darkBg"}, lightBg{this, "lightBg"};
    Field<Text> rankText{this, "rankText"}, nameText{this, "nameText"};
    void SetData(int index, TestRankAnimData& data) override;
};

class TestRankAnimOSA final : public MyItemOSABase<TestRankAnimItem, TestRankAnimData> {
public:
    // All rows fly from their last ranks to the new ones; the next one begins `delay` seconds after the one before, up
    // and down at the same time. False before the list has started.
    bool InsertSortChangeItemPos(float delay, float moveTime);
    // A single row rises, waits above the list until that has scrolled to the new place, and settles there.
    bool ItemIndexChangeWithAnim(Node* flyNode, int oldIndex, int newIndex);
    void OnDisable() override;

private:
    float RowHeight() const { return RectTransform::Of(rows[0])->Height(); }
    void EndSort();
    void PutBack();  // the single row is in the list again
    void EndSingle();
    Sequence insertSeq_, sequence_, sameSequence_;  // all rows; a single one up to its new place, and there
    std::vector<Ref<Node>> leaving_;                // copies of rows on their way out of sight
    Ref<Node> single_;
    std::shared_ptr<TestRankAnimData> singleData_;
    int singleIndex_ = 0;
};

class TestRankAnimUI final : public APanelController<> {
public:
    Field<TestRankAnimOSA> testRankAnimOSA{this, "testRankAnimOSA"};
    Field<Button> closeBtn{this, "closeBtn"}, removeBtn{this, "removeBtn"};  // the second one plays it
    Field<Node> flyNode{this, "flyNode"};                                    // above the list
    void OnCreate() override { ShowToolNames(GetNode()); }
    void AddListeners() override;
    void AfterActive() override;
};
