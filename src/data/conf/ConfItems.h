// What the player can own, buy and spend in the career: resources, goods, balls, clubs, boxes and shops.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

struct ConfItemType : ConfigBase {
    TABLE_ROW(ConfItemType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

struct ConfResource : ConfigBase {
    TABLE_ROW(ConfResource);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Tier);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    TABLE_KEY(Id);
};

struct ConfGoods : ConfigBase {
    TABLE_ROW(ConfGoods);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Tier);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

// Fragments, with which clubs are upgraded.
struct ConfShaftChip : ConfigBase {
    TABLE_ROW(ConfShaftChip);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Tier);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

// `Abilities`: "ability:flat bonus:percent of the trained level|...".
struct ConfGolfBall : ConfigBase {
    TABLE_ROW(ConfGolfBall);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Durability);  // -1: never wears out
    COLUMN(int, WindResist);  // percent
    COLUMN(int, Strength);
    COLUMN(int, Accuracy);
    COLUMN(int, Spin);
    COLUMN(std::string, Abilities);
    COLUMN(TextKey, Desc, .maxLetters = 180);
    COLUMN(TextKey, TipDesc, .maxLetters = 90);
    TABLE_KEY(Id);
};

struct ConfGolfShaft : ConfigBase {
    TABLE_ROW(ConfGolfShaft);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    TABLE_KEY(Id);
};

struct ConfGolfShaftInfo : ConfigBase {
    TABLE_ROW(ConfGolfShaftInfo);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(int, ChipId, .references = "conf_shaft_chip");
    COLUMN(int, Type, .references = "conf_golf_shaft");
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(int, Tier);
    TABLE_KEY(Id);
};

// `StuffCost` is the number of fragments that raise a club to the step `Star`; five steps are shown as one star.
struct ConfGolfShaftStar : ConfigBase {
    TABLE_ROW(ConfGolfShaftStar);
    COLUMN(int, Id);
    COLUMN(int, Star);
    COLUMN(int, StuffCost);
    TABLE_KEY(Id);
};

// `Id` is the club's id x 100 + `Star`, which counts steps: five of them are shown as one star. `Abilities` has the
// same format as a ball's.
struct ConfGolfShaftAttribute : ConfigBase {
    TABLE_ROW(ConfGolfShaftAttribute);
    COLUMN(int, Id);
    COLUMN(int, ShaftId, .references = "conf_golf_shaft_info");
    COLUMN(int, Star);
    COLUMN(int, Strength);
    COLUMN(float, Accuracy);
    COLUMN(int, Spin);
    COLUMN(std::string, Abilities);
    TABLE_KEY(Id);
};

// Opening a box draws one row from each of its groups. Rows whose item the golfer can't fully use are left out, for
// example energy above the maximum.
struct ConfBoxReward : ConfigBase {
    TABLE_ROW(ConfBoxReward);
    COLUMN(int, Id);
    COLUMN(int, BoxId);
    COLUMN(int, Group);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 1);
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

// The player pays the encoded prices; the plain ones are only shown.
struct ConfShopBox : ConfigBase {
    TABLE_ROW(ConfShopBox);
    COLUMN(int, Id);
    COLUMN(int, Diamond);
    COLUMN(int, TenDiamond);
    COLUMN(int, BoxId);
    COLUMN(std::string, DiamondEncode, .format = CellFormat::Amount);
    COLUMN(std::string, TenDiamondEncode, .format = CellFormat::Amount);
    TABLE_KEY(Id);
};

struct ConfExchange : ConfigBase {
    TABLE_ROW(ConfExchange);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(std::string, Diamond, .format = CellFormat::Amount);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 1);
    TABLE_KEY(Id);
};

// `Type` 1: offers of the store, with a `Price` like "$4.99". 2: offers of the daily shop, 3: its offers of balls.
// These two are paid with items, so their `Price` is like "1:2:20" (type:id:count).
struct ConfShop : ConfigBase {
    TABLE_ROW(ConfShop);
    COLUMN(int, Id);
    COLUMN(int, Type);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, PurchaseType);
    COLUMN(std::string, Price);
    COLUMN(int, Discount);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(std::string, Reward, .format = CellFormat::Reward);
    COLUMN(std::string, Dreward);
    COLUMN(int, DoubleFirst);
    COLUMN(int, ProductType);
    COLUMN(std::string, AppleAppStoreId);
    COLUMN(std::string, GooglePlayId);
    COLUMN(std::string, LogStr);
    COLUMN(int, DailyLimit);
    TABLE_KEY(Id);
};

// Packs that are offered after certain events. The player picks `SelfCount` entries of `Reward`; 0: the player gets
// them all.
struct ConfTriggerShop : ConfigBase {
    TABLE_ROW(ConfTriggerShop);
    COLUMN(int, Id);
    COLUMN(ConfTriggerShopTypeEnum, Type, .references = "conf_trigger_shop_type");
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(int, IsPurchase);
    COLUMN(std::string, Price);
    COLUMN(int, Discount);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 5);
    COLUMN(int, SelfCount);
    COLUMN(int, ProductType);
    COLUMN(std::string, AppleAppStoreId);
    COLUMN(std::string, GooglePlayId);
    COLUMN(std::string, LogStr);
    TABLE_KEY(Id);
};

struct ConfTriggerShopType : ConfigBase {
    TABLE_ROW(ConfTriggerShopType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

struct ConfTourBuyTicket : ConfigBase {
    TABLE_ROW(ConfTourBuyTicket);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(int, Type);
    COLUMN(std::string, Diamond, .format = CellFormat::Amount);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 1);
    TABLE_KEY(Id);
};
