// Tests how result lists move the player's row to its new rank: here from the first of 150 rows to the last.
#pragma once

#include "career/competitions/screens/RankChangeOSA.h"
#include "ui/framework/Screen.h"

struct DevelopListItemData : MyOSAItemDataBase {
    int index = 0;  // the row's rank, from 0
    bool IsMine = false;
};

class DevelopListItem final : public MyOSAItemBase<DevelopListItemData> {
public:
    Field<IRankChangeRow> rankRow{this, "rankRow"};
    Field<Text> messageText{this, "messageText"};
    void SetData(int index, DevelopListItemData& data) override;
};

class DevelopListOSA final : public RankChangeOSA<DevelopListItem, DevelopListItemData> {
public:
    DevelopListOSA();
};

class DevelopListAnimUI final : public APanelController<> {
public:
    Field<DevelopListOSA> developListOSA{this, "developListOSA"};
    Field<Button> closeBtn{this, "closeBtn"};

    void AddListeners() override;
    void AfterActive() override;
    static void MoveElement(DevelopListOSA::Datas& rows, int from, int to);  // logs an error for an index out of range
};
