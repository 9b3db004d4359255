// An item is a number of things of one kind that a golfer can hold, earn or pay with. Items are plain values: to grant
// or take one, use GameLogic::Item().
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/TextKey.h"
#include "data/conf/ConfEnums.h"
#include "data/conf/ItemChangeReason.h"

// The atlas and the name of a picture, which the screens then load.
struct SpriteName {
    std::string atlas, name;
    bool operator==(const SpriteName&) const = default;
};

// The interface through which the screens see an item, of the career or of the league.
class IItemData {
public:
    virtual ~IItemData() = default;
    virtual std::unique_ptr<IItemData> Copy() const = 0;  // for callers that keep the item
    virtual int Id() const = 0;
    virtual std::int64_t Count() const = 0;
    virtual int Tier() const = 0;
    virtual std::string ItemName() const = 0;
    virtual std::string ItemDesc() const = 0;
    virtual const std::string& Icon() const = 0;
    virtual SpriteName GetSprite() const = 0;
    virtual bool IsHeld() const { return true; }   // false: takes effect immediately, like experience
    virtual std::int64_t GetNowCount() const = 0;  // how many the player holds now
    virtual void AddCount(std::int64_t count) = 0;
    virtual void SetCount(std::int64_t count) = 0;
    void SetDiscount(int offPercent);
};

// Base of the career's and of the league's items. `Kind` is the enum that says which table `id` belongs to.
template <class Kind>
class ItemFields : public IItemData {
public:
    Kind type{};
    int id = 0;
    std::int64_t count = 0;  // the career's item manager reads a negative count as taking away
    int tier = 0;
    TextKey itemName, itemDesc;
    std::string icon;

    ItemFields() = default;
    ItemFields(Kind type, int id, std::int64_t count) : type(type), id(id), count(count) {}

    int Id() const override { return id; }
    std::int64_t Count() const override { return count; }
    int Tier() const override { return tier; }
    std::string ItemName() const override { return itemName; }
    std::string ItemDesc() const override { return itemDesc; }
    const std::string& Icon() const override { return icon; }
    void AddCount(std::int64_t n) override { count += n; }
    void SetCount(std::int64_t n) override { count = n; }
};

// An item of the career.
class ItemData : public ItemFields<ConfItemTypeEnum> {
public:
    ItemData() = default;
    ItemData(ConfItemTypeEnum type, int id, std::int64_t count);  // looks up texts, icon and tier

    std::unique_ptr<IItemData> Copy() const override { return std::make_unique<ItemData>(*this); }
    std::string ItemDesc() const override;
    ConfItemTypeEnum Type() const { return type; }
    SpriteName GetSprite() const override;
    bool IsHeld() const override;
    std::int64_t GetNowCount() const override;

    bool IsEnough() const { return GetNowCount() >= count; }
    std::string GetLackOfStr() const;  // "not enough ..." with the item's name
};

namespace ItemDataExtensions {
bool Equals(const ItemData& a, const ItemData& b, bool needCountSame);
std::vector<ItemData> ToItemDataList(const std::string& rewardsStr);
std::optional<ItemData> ToSingleItemData(const std::string& rewardStr);  // the first item of the text
bool IsEnough(const std::vector<ItemData>& list);             // checks each item on its own; true for an empty list
std::string GetLackOfStr(const std::vector<ItemData>& list);  // for the first item that is missing; empty when none is
}  // namespace ItemDataExtensions
