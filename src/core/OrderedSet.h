// A set that keeps the order in which its members were added; see OrderedMap.h.
#pragma once

#include <initializer_list>

#include "core/OrderedMap.h"

// Keeps the keys in a vector in the order they were added, beside a KeyIndex that holds only
// positions in that vector and reads the keys through a getter. A change to the vector must
// therefore be followed by an update of the index before the next look-up. Duplicates are dropped,
// so {3, 1, 3} gives 3, 1.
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
    bool contains(const Key& key) const { return IndexOf(key) != KeyIndex::kNotFound; }

    // Returns false when the set has the key already.
    bool Add(const Key& key) {
        if (contains(key)) return false;
        keys_.push_back(key);
        // Indexes the key at size() - 1, so the key must be in the vector first.
        keyIndex_.IndexLastKey(size(), MakeKeyGetter());
        return true;
    }

    bool Remove(const Key& key) {
        const std::size_t index = IndexOf(key);
        if (index == KeyIndex::kNotFound) return false;
        keys_.erase(keys_.begin() + static_cast<std::ptrdiff_t>(index));
        // Keys behind the removed one have moved down by one, so their stored positions are wrong
        // until this runs.
        keyIndex_.Rebuild(size(), MakeKeyGetter());
        return true;
    }

    friend bool operator==(const OrderedSet& a, const OrderedSet& b) { return a.keys_ == b.keys_; }

private:
    auto MakeKeyGetter() const {
        return [this](std::size_t index) -> const Key& { return keys_[index]; };
    }
    std::size_t IndexOf(const Key& key) const { return keyIndex_.Find(key, size(), MakeKeyGetter()); }

    std::vector<Key> keys_;
    KeyIndex keyIndex_;
};
