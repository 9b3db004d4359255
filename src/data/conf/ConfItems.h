// What a career can own, buy and spend: resources, goods, balls, clubs, boxes and shops.
#pragma once

#include "core/Columns.h"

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
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(int, Tier);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    COLUMN(TextKey, Desc, .letters = 90);
    TABLE_KEY(Id);
};

struct ConfGoods : ConfigBase {
    TABLE_ROW(ConfGoods);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(int, Tier);
    COLUMN(TextKey, Desc, .letters = 90);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    TABLE_KEY(Id);
};

// Fragments, with which clubs are upgraded.
struct ConfShaftChip : ConfigBase {
    TABLE_ROW(ConfShaftChip);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(int, Tier);
    COLUMN(TextKey, Desc, .letters = 90);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    TABLE_KEY(Id);
};

// `Abilities`: "ability:flat bonus:percent of the trained level|...".
struct ConfGolfBall : ConfigBase {
    TABLE_ROW(ConfGolfBall);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(int, Durability);  // -1: never wears out
    COLUMN(int, WindResist);  // percent
    COLUMN(int, Strength);
    COLUMN(int, Accuracy);
    COLUMN(int, Spin);
    COLUMN(std::string, Abilities);
    COLUMN(TextKey, Desc, .letters = 180);
    COLUMN(TextKey, TipDesc, .letters = 90);
    TABLE_KEY(Id);
};

struct ConfGolfShaft : ConfigBase {
    TABLE_ROW(ConfGolfShaft);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(TextKey, Desc, .letters = 90);
    TABLE_KEY(Id);
};

struct ConfGolfShaftInfo : ConfigBase {
    TABLE_ROW(ConfGolfShaftInfo);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    COLUMN(int, ChipId, .of = "conf_shaft_chip");
    COLUMN(int, Type, .of = "conf_golf_shaft");
    COLUMN(TextKey, Desc, .letters = 90);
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
    COLUMN(int, ShaftId, .of = "conf_golf_shaft_info");
    COLUMN(int, Star);
    COLUMN(int, Strength);
    COLUMN(float, Accuracy);
    COLUMN(int, Spin);
    COLUMN(std::string, Abilities);
    TABLE_KEY(Id);
};

// Opening a box draws one row from each of its groups, among the items that the golfer can receive in full.
struct ConfBoxReward : ConfigBase {
    TABLE_ROW(ConfBoxReward);
    COLUMN(int, Id);
    COLUMN(int, BoxId);
    COLUMN(int, Group);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 1);
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

// The encoded prices are charged, the plain ones shown.
struct ConfShopBox : ConfigBase {
    TABLE_ROW(ConfShopBox);
    COLUMN(int, Id);
    COLUMN(int, Diamond);
    COLUMN(int, TenDiamond);
    COLUMN(int, BoxId);
    COLUMN(std::string, DiamondEncode, .form = CellForm::Amount);
    COLUMN(std::string, TenDiamondEncode, .form = CellForm::Amount);
    TABLE_KEY(Id);
};

struct ConfExchange : ConfigBase {
    TABLE_ROW(ConfExchange);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(std::string, Diamond, .form = CellForm::Amount);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 1);
    TABLE_KEY(Id);
};

// `Type` 1: store offers, whose `Price` is a text. 2: the daily shop, 3: its balls; their `Price` is a cost.
struct ConfShop : ConfigBase {
    TABLE_ROW(ConfShop);
    COLUMN(int, Id);
    COLUMN(int, Type);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(int, PurchaseType);
    COLUMN(std::string, Price);
    COLUMN(int, Discount);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    COLUMN(std::string, Reward, .form = CellForm::Reward);
    COLUMN(std::string, Dreward);
    COLUMN(int, DoubleFirst);
    COLUMN(int, ProductType);
    COLUMN(std::string, AppleAppStoreId);
    COLUMN(std::string, GooglePlayId);
    COLUMN(std::string, LogStr);
    COLUMN(int, DailyLimit);
    TABLE_KEY(Id);
};

// Packs that are offered after certain events. The player picks `SelfCount` entries of `Reward`; 0: they get them all.
struct ConfTriggerShop : ConfigBase {
    TABLE_ROW(ConfTriggerShop);
    COLUMN(int, Id);
    COLUMN(int, Type, .of = "conf_trigger_shop_type");
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(TextKey, Desc, .letters = 90);
    COLUMN(int, IsPurchase);
    COLUMN(std::string, Price);
    COLUMN(int, Discount);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 5);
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
    COLUMN(std::string, Diamond, .form = CellForm::Amount);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 1);
    TABLE_KEY(Id);
};
