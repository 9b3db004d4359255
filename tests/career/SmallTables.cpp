/*
 * Fills the tables that career tests need with rows written as CSV text, one SetTable call for
 * each table. Inside a cell, | separates the entries of a list and : the parts of one entry. Rows
 * refer to each other by id across tables, for example shaft 400001 to fragment 500001, so a
 * changed id has to be changed everywhere it is used.
 */
#include "career/SmallTables.h"

void SetSmallTables() {
    // There are twelve abilities because the lists in ConfBaseProp and ConfPlayStyle below have
    // twelve entries each.
    std::string text = "Id,Name,BattleRate\n";
    for (int id = 1; id <= 12; ++id) text += std::to_string(id) + ",ability" + std::to_string(id) + ",1\n";
    SetTable<ConfAbility>(text);
    text = "Id,Level,TotalExp,UpgradeExp\n";  // level n begins at 100 * n points
    // With 250 points a golfer is past the start of level 2 at 200 and 50 points short of level 3.
    for (int n = 1; n <= 50; ++n) {
        text += std::to_string(n) + "," + std::to_string(n) + "," + std::to_string(100 * n) + ",100\n";
    }
    SetTable<ConfAbilityLevel>(text);
    SetTable<ConfBaseProp>("Id,AbilityLv,ExpBuff\n100,5|5|5|5|5|5|5|5|5|5|5|7,0\n102,9|9|9|9|9|9|9|9|9|9|9|9,20\n");
    SetTable<ConfPlayStyle>(
        "Id,TalentBuff,AbilityRatio,BaseAbilityLevel\n"
        "2,2|2|2|2,150|100|100|100|100|100|100|100|100|100|100|100,70|70|70|70|70|70|70|70|70|70|70|70\n");
    // Golfer::AddGolfer makes golfers of 18, so they start with the row of 100, and one year later
    // the value is half of that.
    SetTable<ConfAge>("Id,HpRecoverDiscount\n18,100\n19,50\n");
    SetTable<ConfMatch>("Id,TrainExp\n1001,1\n1003,3\n1004,4\n");

    SetTable<ConfResource>(
        "Id,Name,Tier,Icon\n1,money,1,1\n2,diamonds,3,2\n3,energy,1,energy\n201,talent points,2,tp\n");
    SetTable<ConfGoods>("Id,Name,Tier,Icon\n300001,ticket,2,ticket\n900001,candy,1,candy\n900002,sock,1,sock\n");
    SetTable<ConfShaftChip>("Id,Name,Tier,Icon\n500001,driver fragment,2,f1\n500002,iron fragment,2,f2\n");
    SetTable<ConfGolfBall>(
        "Id,Name,Durability,Abilities\n7001,normal,-1,\n7002,durable,20,1:3:50\n7005,sand,20,\n9001,broken row,0,\n");
    SetTable<ConfGolfShaft>("Id,Name\n1,driver\n2,long iron\n3,short iron\n4,wedge\n5,putter\n");
    SetTable<ConfGolfShaftInfo>(
        "Id,Name,ChipId,Type,Tier\n400001,D,500001,1,1\n400002,L,500002,2,1\n400003,S,500003,3,1\n400004,W,500004,4,1\n"
        "400005,P,500005,5,1\n400011,D2,500001,1,2\n");
    SetTable<ConfGolfShaftStar>("Id,Star,StuffCost\n1,2,6\n2,3,7\n3,4,0\n");
    SetTable<ConfGolfShaftAttribute>(
        "Id,ShaftId,Star,Abilities\n40000101,400001,1,1:1:0|2:1:0\n40000102,400001,2,1:2:10|2:2:0\n");
    // Each group of a box has a single row, so the weights leave nothing to chance. Box 3 holds an
    // entry with the amount 0.
    SetTable<ConfBoxReward>(
        "Id,BoxId,Group,Reward,Weight\n1,1,1,1:1:100,1\n2,1,2,3:300001:1,1\n3,1,3,1:2:5,0\n4,2,1,7:7005:1,1\n"
        "5,2,2,1:1:10,1\n6,3,1,1:1:0,1\n");
    // This table has a header but no rows.
    SetTable<ConfExchange>("Id,Diamond,Reward\n");

    // The grid of talents, by id. Those in the top row need no unlocked neighbour, the others do, so 9 can never be
    // unlocked. 2 and 6 are one cell wide and two high.
    //    1 2 3 .
    //    5 2 6 8
    //    . . 6 .
    //    9
    SetTable<ConfTalent2>(
        "Id,EftType,EftValue,IsFirst,Group,GridOcuupy,UnlockNeed\n"
        "1,EFT_Drive,0.5,true,Longgame,1,1:201:10\n2,EFT_Focus,0.25,true,Mental,2|6,1:201:10\n"
        "3,EFT_BATTLEPASS,0.1,true,Mental,3,ADS\n5,EFT_Drive,0.5,false,Longgame,5,1:201:10|1:1:100\n"
        "6,EFT_Focus,0.25,false,Longgame,7|11,1:201:10\n8,EFT_None,1,false,Nobody,8,1:201:10\n"
        "9,EFT_Drive,0.5,false,Longgame,13,1:201:10\n");
    // Talent 2 has rows for levels 1 to 3 and talent 1 just for level 2. The other talents have
    // none.
    SetTable<ConfTalentLevelUp>(
        "Id,TalentId,Level,UpgradeNeed,EftValue\n1,2,1,1:1:1,0.25\n2,2,2,1:201:20,0.4\n3,2,3,1:201:30,0.9\n"
        "4,1,2,1:201:20,0.8\n");
    // Effects 7 and 8 have an empty list of abilities, unlike effect 1.
    SetTable<ConfTalentEffect>("Id,AbilityItems\n1,1|2\n7,\n8,\n");
    SetTable<ConfTalentGroup>("Id,BgIndex\n1,1\n3,3\n");
    SetTable<ConfTalentGroupLevelUp>("Id,GroupId,Star,ExpNeedTotal\n1,3,1,20\n2,3,2,60\n3,1,1,100\n");

    SetTable<ConfTalent>("Id,Ability\n300001,1|2|3\n300002,4\n300003,5|6\n300004,\n");
    SetTable<ConfMainMsg>(
        "Id,Content,Icon\n2,{0} is over,i2\n3,up: {0},i3\n4,trained: {0},i4\n5,{0} left,i5\n6,{0} stays below,i6\n");
    SetTable<ConfEvent>("Id,Pause\n503,0\n801,0\n202,1\n");
}
