// A set that keeps the order in which its members were added; see OrderedMap.h.
#pragma once

#include <initializer_list>

#include "core/OrderedMap.h"

template <class Key>
class OrderedSet {
public:
    using const_iterator = typename std::vector<Key>::const_iterator;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<Key> keys) {
        for (const Key& key : keys) Add(key);
    }

    std::size_t size() const { return keys_.size(); }
    bool empty() const { return keys_.empty(); }
    void clear() { *this = OrderedSet(); }
    const_iterator begin() const { return keys_.begin(); }
    const_iterator end() const { return keys_.end(); }
    const Key& At(std::size_t index) const { return keys_[index]; }
    bool contains(const Key& key) const { return Place(key) != KeyIndex::kNone; }

    // Returns false when the set has the key already.
    bool Add(const Key& key) {
        if (contains(key)) return false;
        keys_.push_back(key);
        index_.AddLastKey(size(), Keys());
        return true;
    }

    bool Remove(const Key& key) {
        const std::size_t place = Place(key);
        if (place == KeyIndex::kNone) return false;
        keys_.erase(keys_.begin() + static_cast<std::ptrdiff_t>(place));
        index_.Rebuild(size(), Keys());
        return true;
    }

    friend bool operator==(const OrderedSet& a, const OrderedSet& b) { return a.keys_ == b.keys_; }

private:
    auto Keys() const {
        return [this](std::size_t place) -> const Key& { return keys_[place]; };
    }
    std::size_t Place(const Key& key) const { return index_.Find(key, size(), Keys()); }

    std::vector<Key> keys_;
    KeyIndex index_;
};
