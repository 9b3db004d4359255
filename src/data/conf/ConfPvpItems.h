// What a league player owns and buys. The league's server keeps the amounts.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

// Describes what can be owned or bought in the league: resources, goods, clubs and balls, with the
// boxes and shop offers that hand them out. Each kind has its own table and its own ids, and these
// overlap: 300001 is TOUR_TICKETS among the goods but Normal among the balls. An id therefore
// names an item only together with its kind. Clubs spread over several tables, with the fixed data
// in one row and the values for each star in others.
struct ConfPvpItemType : ConfigBase {
    TABLE_ROW(ConfPvpItemType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

struct ConfPvpResource : ConfigBase {
    TABLE_ROW(ConfPvpResource);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Tier);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    TABLE_KEY(Id);
};

struct ConfPvpGoods : ConfigBase {
    TABLE_ROW(ConfPvpGoods);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(int, Tier);
    // The kind within the goods, not a ConfPvpItemTypeEnum: 2 means BOX here, but GOODS there.
    COLUMN(int, Type, .references = "conf_pvp_goods_type");
    COLUMN(int, Param1);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(std::string, Price, .format = CellFormat::LeaguePrice);
    TABLE_KEY(Id);
};

struct ConfPvpGoodsType : ConfigBase {
    TABLE_ROW(ConfPvpGoodsType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

struct ConfPvpClub : ConfigBase {
    TABLE_ROW(ConfPvpClub);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    // Points to a goods row, not to a club. The reference need not be unique, so several clubs can
    // name the same goods.
    COLUMN(int, ChipId, .references = "conf_pvp_goods");
    // A number from 1 to 6, not a club's id: PUTTER is 6 here but 100011 in ConfPvpClubEnum.
    COLUMN(ConfPvpClubTypeEnum, Type, .references = "conf_pvp_club_type");
    COLUMN(int, Init);
    COLUMN(int, HeadDeg);
    COLUMN(int, BackSpin);
    COLUMN(float, OffCenterDeg);
    COLUMN(TextKey, Desc, .maxLetters = 180);
    COLUMN(std::string, ShortName, .maxLetters = 4);
    TABLE_KEY(Id);
};

struct ConfPvpClubType : ConfigBase {
    TABLE_ROW(ConfPvpClubType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    TABLE_KEY(Id);
};

// `Id` is the club's id x 100 + the star.
struct ConfPvpClubAttribute : ConfigBase {
    TABLE_ROW(ConfPvpClubAttribute);
    // W1 (100001) with star 3 has the id 10000103. Stars must stay below 100: star 100 of W1 would
    // give 10000200, which is star 0 of W3.
    COLUMN(int, Id);
    // `ClubId` and `Star` repeat what `Id` contains (`Id` / 100 and `Id` % 100), so the three must
    // be changed together.
    COLUMN(int, ClubId, .references = "conf_pvp_club");
    COLUMN(int, Star);
    COLUMN(int, Strength);
    COLUMN(float, Accuracy);
    COLUMN(int, Spin);
    COLUMN(int, ClubControlMoveTimeDelta);
    COLUMN(int, GuideLinePercent);
    TABLE_KEY(Id);
};

struct ConfPvpClubStar : ConfigBase {
    TABLE_ROW(ConfPvpClubStar);
    COLUMN(int, Id);
    COLUMN(int, Star);
    COLUMN(int, StuffCost);
    COLUMN(int, GoldCost);
    TABLE_KEY(Id);
};

struct ConfPvpBall : ConfigBase {
    TABLE_ROW(ConfPvpBall);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, WindResist);
    COLUMN(int, Strength);
    COLUMN(int, Accuracy);
    COLUMN(int, Spin);
    COLUMN(TextKey, TipDesc, .maxLetters = 90);
    TABLE_KEY(Id);
};

struct ConfPvpBox : ConfigBase {
    TABLE_ROW(ConfPvpBox);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(int, Diamond);
    COLUMN(int, TenDiamond);
    TABLE_KEY(Id);
};

struct ConfPvpBoxReward : ConfigBase {
    TABLE_ROW(ConfPvpBoxReward);
    COLUMN(int, Id);
    // Many rows can belong to one box. The key is the row's own `Id`, so a box's rewards are found
    // by going through the rows with its `BoxId`.
    COLUMN(int, BoxId, .references = "conf_pvp_box");
    COLUMN(int, Group);
    COLUMN(int, RewardType);
    // Declares no reference, so the id alone doesn't tell which table it belongs to; read it
    // together with `RewardType`.
    COLUMN(int, RewardId);
    COLUMN(int, RewardCount);
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

struct ConfPvpShop : ConfigBase {
    TABLE_ROW(ConfPvpShop);
    COLUMN(int, Id);
    COLUMN(int, Type);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, PurchaseType);
    // Plain text without a declared format, unlike `Price` in ConfPvpGoods, so don't assume that
    // both are written alike.
    COLUMN(std::string, Price);
    COLUMN(int, Discount);
    COLUMN(std::string, Icon);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    COLUMN(std::string, DReward, .format = CellFormat::LeagueReward);
    COLUMN(int, DoubleFirst);
    COLUMN(int, ProductType);
    COLUMN(std::string, AppleAppStoreId);
    COLUMN(std::string, GooglePlayId);
    COLUMN(std::string, LogStr);
    COLUMN(int, DailyLimit);
    TABLE_KEY(Id);
};
