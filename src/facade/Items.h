// An item is a number of things of one kind that a golfer can hold, earn or pay with. Items are plain values: to grant
// or take one, use GameLogic::Item().
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/TextKey.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/conf/ItemChangeReason.h"

// The names of an atlas and of a picture in it. The screens load the picture.
struct SpriteName {
    std::string atlas, name;
    bool operator==(const SpriteName&) const = default;
};

// The interface through which the screens see an item. Both the career's and the league's items implement it.
class IItemData {
public:
    virtual ~IItemData() = default;
    virtual std::unique_ptr<IItemData> Copy() const = 0;  // for callers that store the item
    virtual int Id() const = 0;
    virtual std::int64_t Count() const = 0;
    virtual int Tier() const = 0;
    virtual std::string ItemName() const = 0;
    virtual std::string ItemDesc() const = 0;
    virtual const std::string& Icon() const = 0;
    virtual SpriteName GetSprite() const = 0;
    virtual bool CanBeOwned() const { return true; }  // false: takes effect immediately, like experience
    virtual std::int64_t GetNowCount() const = 0;     // how many the player holds now
    virtual void AddCount(std::int64_t count) = 0;
    virtual void SetCount(std::int64_t count) = 0;
    void SetDiscount(int offPercent);
};

// Base of the career's and of the league's items. `Kind` is the enum that says which table `id` belongs to.
template <class Kind>
class ItemBase : public IItemData {
public:
    Kind type{};
    int id = 0;
    std::int64_t count = 0;  // may be negative: the career's item manager then takes items away
    int tier = 0;
    TextKey itemName, itemDesc;
    std::string icon;

    ItemBase() = default;
    ItemBase(Kind type, int id, std::int64_t count) : type(type), id(id), count(count) {}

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
class ItemData : public ItemBase<ConfItemTypeEnum> {
public:
    ItemData() = default;
    ItemData(ConfItemTypeEnum type, int id, std::int64_t count);  // looks up texts, icon and tier

    std::unique_ptr<IItemData> Copy() const override { return std::make_unique<ItemData>(*this); }
    std::string ItemDesc() const override;
    ConfItemTypeEnum Type() const { return type; }
    SpriteName GetSprite() const override;
    bool CanBeOwned() const override;
    std::int64_t GetNowCount() const override;

    bool IsEnough() const { return GetNowCount() >= count; }
    std::string GetLackOfStr() const;  // "not enough ..." with the item's name
};

namespace ItemDataExtensions {
bool Equals(const ItemData& a, const ItemData& b, bool needCountSame);
std::vector<ItemData> ToItemDataList(const std::string& rewardsStr);
std::optional<ItemData> ToSingleItemData(const std::string& rewardStr);  // returns the first item in the text
// True if there is enough of each item; true for an empty list. Does not add up entries for the same item.
bool IsEnough(const std::vector<ItemData>& list);
std::string GetLackOfStr(const std::vector<ItemData>& list);  // names the first item that is missing; "" if none is
}  // namespace ItemDataExtensions
