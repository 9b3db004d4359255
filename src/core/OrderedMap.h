// A map, and in OrderedSet.h a set, that keeps the order in which entries were added. In the career, the playing order
// and the order of golfers who tie depend on it. Removed entries leave no gap. Look-ups are fast at any size.
//     OrderedMap<int, Player> players;   players[7].name = "Ann";   if (Player* p = players.Find(7)) ...
//     for (auto& [id, player] : players) ...   // entries added meanwhile are not visited
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

// Finds the index of a key in a list. Uses a hash table, or a search from the front for lists of up to 16 entries.
class KeyIndex {
public:
    static constexpr std::size_t kNotFound = static_cast<std::size_t>(-1);

    // `keyAt(index)` returns the key at that index of the list.
    template <class Key, class KeyAt>
    std::size_t Find(const Key& key, std::size_t size, const KeyAt& keyAt) const {
        if (slots_.empty()) {
            for (std::size_t index = 0; index < size; ++index) {
                if (keyAt(index) == key) return index;
            }
            return kNotFound;
        }
        for (std::size_t slot = Hash(key) & (slots_.size() - 1);; slot = (slot + 1) & (slots_.size() - 1)) {
            if (slots_[slot] == 0) return kNotFound;
            if (keyAt(slots_[slot] - 1) == key) return slots_[slot] - 1;
        }
    }

    template <class KeyAt>
    void IndexLastKey(std::size_t size, const KeyAt& keyAt) {  // call it after adding a key at the end of the list
        if (size <= kMaxUnhashedSize) return;
        if (size * 2 > slots_.size()) {
            Rebuild(size, keyAt);
        } else {
            Insert(size - 1, keyAt);
        }
    }

    template <class KeyAt>
    void Rebuild(std::size_t size, const KeyAt& keyAt) {
        slots_.clear();
        if (size <= kMaxUnhashedSize) return;
        std::size_t slotCount = 2 * kMaxUnhashedSize;
        while (slotCount < size * 3) slotCount *= 2;
        slots_.resize(slotCount);
        for (std::size_t index = 0; index < size; ++index) Insert(index, keyAt);
    }

private:
    static constexpr std::size_t kMaxUnhashedSize = 16;

    template <class Key>
    static std::size_t Hash(const Key& key) {
        if constexpr (std::is_integral_v<Key> || std::is_enum_v<Key>) {
            const std::uint64_t mixed = static_cast<std::uint64_t>(key) * 0x9E3779B97F4A7C15;
            return static_cast<std::size_t>(mixed >> 32);
        } else {
            return std::hash<Key>()(key);
        }
    }

    template <class KeyAt>
    void Insert(std::size_t index, const KeyAt& keyAt) {
        std::size_t slot = Hash(keyAt(index)) & (slots_.size() - 1);
        while (slots_[slot] != 0) slot = (slot + 1) & (slots_.size() - 1);
        slots_[slot] = static_cast<std::uint32_t>(index + 1);
    }

    std::vector<std::uint32_t> slots_;  // index in the list + 1; 0: free slot
};

template <class Key, class Value>
struct OrderedEntry {
    Key key;  // must not be changed, as the index depends on it
    Value value;
    friend bool operator==(const OrderedEntry&, const OrderedEntry&) = default;
};

template <class Key, class Value>
class OrderedMap {
    // Numbers are stored directly in the vector. Anything else is allocated separately, so that references to it stay
    // valid while the map grows.
    static constexpr bool kStoresValuesInline = std::is_arithmetic_v<Value> || std::is_enum_v<Value>;

public:
    using Entry = OrderedEntry<Key, Value>;

    template <class Map, class Item>
    class Iterator {
    public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        using pointer = Item*;
        using reference = Item&;

        Iterator() = default;
        Iterator(Map* map, std::size_t index) : map_(map), index_(index) {}
        Item& operator*() const { return map_->At(index_); }
        Item* operator->() const { return &map_->At(index_); }
        Iterator& operator++() {
            ++index_;
            return *this;
        }
        Iterator operator++(int) {
            Iterator old = *this;
            ++index_;
            return old;
        }
        friend bool operator==(const Iterator& a, const Iterator& b) { return a.index_ == b.index_; }

    private:
        Map* map_ = nullptr;
        std::size_t index_ = 0;
    };
    using iterator = Iterator<OrderedMap, Entry>;
    using const_iterator = Iterator<const OrderedMap, const Entry>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) (*this)[entry.key] = entry.value;
    }
    OrderedMap(const OrderedMap& other) : keyIndex_(other.keyIndex_) {
        entries_.reserve(other.size());
        for (const Entry& entry : other) Append(Entry(entry));
    }
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        swap(other);
        return *this;
    }
    void swap(OrderedMap& other) noexcept {
        std::swap(entries_, other.entries_);
        std::swap(keyIndex_, other.keyIndex_);
    }

    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    void clear() { *this = OrderedMap(); }
    void reserve(std::size_t size) { entries_.reserve(size); }
    iterator begin() { return {this, 0}; }
    iterator end() { return {this, size()}; }
    const_iterator begin() const { return {this, 0}; }
    const_iterator end() const { return {this, size()}; }

    // Returns the entry at an index; 0 is the oldest.
    Entry& At(std::size_t index) {
        if constexpr (kStoresValuesInline) {
            return entries_[index];
        } else {
            return *entries_[index];
        }
    }
    const Entry& At(std::size_t index) const { return const_cast<OrderedMap&>(*this).At(index); }

    // Returns null when the map doesn't have the key.
    Value* Find(const Key& key) {
        const std::size_t index = IndexOf(key);
        return index == KeyIndex::kNotFound ? nullptr : &At(index).value;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap&>(*this).Find(key); }
    bool contains(const Key& key) const { return IndexOf(key) != KeyIndex::kNotFound; }

    // Returns the value of the key, or `defaultValue` when the map doesn't have the key.
    Value Get(const Key& key, Value defaultValue = {}) const {
        const Value* const value = Find(key);
        return value ? *value : defaultValue;
    }

    // Returns the value of the key. Adds an empty value at the end when the key is new.
    Value& operator[](const Key& key) {
        if (Value* const value = Find(key)) return *value;
        Append(Entry{key, Value()});
        keyIndex_.IndexLastKey(size(), MakeKeyGetter());
        return At(size() - 1).value;
    }

    bool Remove(const Key& key) {
        const std::size_t index = IndexOf(key);
        if (index == KeyIndex::kNotFound) return false;
        entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(index));
        keyIndex_.Rebuild(size(), MakeKeyGetter());
        return true;
    }

    // Removes all entries for which `shouldRemove(key, value)` is true. Much faster than removing many entries one by
    // one.
    template <class Test>
    std::size_t RemoveIf(const Test& shouldRemove) {
        std::size_t keptCount = 0;
        for (std::size_t index = 0; index < size(); ++index) {
            Entry& entry = At(index);
            if (shouldRemove(std::as_const(entry.key), entry.value)) continue;
            if (keptCount != index) entries_[keptCount] = std::move(entries_[index]);
            ++keptCount;
        }
        const std::size_t removed = size() - keptCount;
        entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(keptCount), entries_.end());
        if (removed) keyIndex_.Rebuild(size(), MakeKeyGetter());
        return removed;
    }

    // Two maps are equal when they have the same entries in the same order.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
        if (a.size() != b.size()) return false;
        for (std::size_t index = 0; index < a.size(); ++index) {
            if (!(a.At(index) == b.At(index))) return false;
        }
        return true;
    }

private:
    auto MakeKeyGetter() const {
        return [this](std::size_t index) -> const Key& { return At(index).key; };
    }
    std::size_t IndexOf(const Key& key) const { return keyIndex_.Find(key, size(), MakeKeyGetter()); }
    void Append(Entry entry) {
        if constexpr (kStoresValuesInline) {
            entries_.push_back(std::move(entry));
        } else {
            entries_.push_back(std::make_unique<Entry>(std::move(entry)));
        }
    }

    std::vector<std::conditional_t<kStoresValuesInline, Entry, std::unique_ptr<Entry>>> entries_;
    KeyIndex keyIndex_;
};
