// A map and a set that keep the order in which entries were added: a removed entry leaves no gap, a new one goes to the
// end. The career's playing order and its tied places rest on that order, and it survives a save.
//     OrderedMap<int, PlayerData> players;  players[7].rank = 1;  if (PlayerData* p = players.Find(7)) ...
//     for (auto& [id, player] : players) ...
// Keys are numbers or enumerations. Records stay where they are in memory until they are removed, so a reference to one
// outlives any number of additions; plain numbers lie in one block and do move.
#pragma once

#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace ordered {
constexpr std::size_t kNone = ~std::size_t{0};

// Where each key stands. A short container is searched from the front; a longer one has a hash table of positions.
class Index {
public:
    template <class KeyAt>
    std::size_t Find(std::uint64_t key, std::size_t count, const KeyAt& keyAt) const {
        if (slots_.empty()) {
            for (std::size_t i = 0; i < count; ++i) {
                if (keyAt(i) == key) return i;
            }
            return kNone;
        }
        for (std::size_t slot = First(key); slots_[slot] != 0; slot = (slot + 1) & (slots_.size() - 1)) {
            if (keyAt(slots_[slot] - 1) == key) return slots_[slot] - 1;
        }
        return kNone;
    }

    // The entry at count - 1 is new.
    template <class KeyAt>
    void Added(std::size_t count, const KeyAt& keyAt) {
        if (count <= kShort) return;
        if (count * 2 > slots_.size()) return Build(count, keyAt);
        Put(keyAt(count - 1), count - 1);
    }

    template <class KeyAt>
    void Build(std::size_t count, const KeyAt& keyAt) {
        slots_.clear();
        if (count <= kShort) return;
        std::size_t size = 4 * kShort;
        while (size < count * 3) size *= 2;
        slots_.resize(size);
        for (std::size_t i = 0; i < count; ++i) Put(keyAt(i), i);
    }

private:
    static constexpr std::size_t kShort = 16;
    std::size_t First(std::uint64_t key) const {
        return static_cast<std::size_t>((key * 0x9E3779B97F4A7C15u) >> 32) & (slots_.size() - 1);
    }
    void Put(std::uint64_t key, std::size_t position) {
        std::size_t slot = First(key);
        while (slots_[slot] != 0) slot = (slot + 1) & (slots_.size() - 1);
        slots_[slot] = static_cast<std::uint32_t>(position + 1);
    }
    std::vector<std::uint32_t> slots_;  // position + 1, 0 for free
};
}  // namespace ordered

template <class K, class V>
class OrderedMap {
    static_assert(std::is_integral_v<K> || std::is_enum_v<K>, "keys are numbers or enumerations");

public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<const K, V>;

private:
    static constexpr bool kFlat = std::is_arithmetic_v<V> || std::is_enum_v<V>;
    using Stored = std::conditional_t<kFlat, value_type, std::unique_ptr<value_type>>;

    template <class Entry, class Pointer>
    class Walk {
    public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = OrderedMap::value_type;
        using difference_type = std::ptrdiff_t;
        using pointer = Entry*;
        using reference = Entry&;

        Walk() = default;
        explicit Walk(Pointer at) : at_(at) {}
        Entry& operator*() const {
            if constexpr (kFlat) {
                return *at_;
            } else {
                return **at_;
            }
        }
        Entry* operator->() const { return &**this; }
        Walk& operator++() {
            ++at_;
            return *this;
        }
        Walk operator++(int) { return Walk(at_++); }
        bool operator==(const Walk&) const = default;

    private:
        Pointer at_ = nullptr;
    };

public:
    using iterator = Walk<value_type, Stored*>;
    using const_iterator = Walk<const value_type, const Stored*>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries) (*this)[key] = value;
    }
    OrderedMap(const OrderedMap& other) : index_(other.index_) {
        entries_.reserve(other.entries_.size());
        for (const value_type& entry : other) Append(entry);
    }
    OrderedMap(OrderedMap&& other) noexcept
        : entries_(std::exchange(other.entries_, {})), index_(std::exchange(other.index_, {})) {}
    OrderedMap& operator=(OrderedMap other) noexcept {
        entries_.swap(other.entries_);
        std::swap(index_, other.index_);
        return *this;
    }

    // The value of `key`, added at the end when missing.
    V& operator[](K key) {
        if (V* found = Find(key)) return *found;
        Append(value_type(key, V{}));
        index_.Added(entries_.size(), KeyAt());
        return At(entries_.size() - 1).second;
    }

    // Null when missing.
    V* Find(K key) {
        const std::size_t position = Position(key);
        return position == ordered::kNone ? nullptr : &At(position).second;
    }
    const V* Find(K key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    V ValueOr(K key, V otherwise) const {
        const V* found = Find(key);
        return found ? *found : otherwise;
    }
    bool contains(K key) const { return Position(key) != ordered::kNone; }

    // False when it was not there.
    bool erase(K key) {
        return EraseIf([key](const value_type& entry) { return entry.first == key; }) != 0;
    }
    // Gives the number of entries removed; those that stay keep their order.
    template <class Predicate>
    std::size_t EraseIf(const Predicate& predicate) {
        std::vector<Stored> kept;
        kept.reserve(entries_.size());
        for (Stored& stored : entries_) {
            if (!predicate(static_cast<const value_type&>(Entry(stored)))) kept.push_back(std::move(stored));
        }
        const std::size_t removed = entries_.size() - kept.size();
        entries_.swap(kept);
        if (removed != 0) index_.Build(entries_.size(), KeyAt());
        return removed;
    }
    void clear() {
        entries_.clear();
        index_ = {};
    }
    void reserve(std::size_t count) { entries_.reserve(count); }

    bool empty() const { return entries_.empty(); }
    std::size_t size() const { return entries_.size(); }
    // The entry at a place in the order, from 0.
    value_type& At(std::size_t position) { return Entry(entries_[position]); }
    const value_type& At(std::size_t position) const { return const_cast<OrderedMap*>(this)->At(position); }

    iterator begin() { return iterator(entries_.data()); }
    iterator end() { return iterator(entries_.data() + entries_.size()); }
    const_iterator begin() const { return const_iterator(entries_.data()); }
    const_iterator end() const { return const_iterator(entries_.data() + entries_.size()); }

private:
    static value_type& Entry(Stored& stored) {
        if constexpr (kFlat) {
            return stored;
        } else {
            return *stored;
        }
    }
    void Append(const value_type& entry) {
        if constexpr (kFlat) {
            entries_.push_back(entry);
        } else {
            entries_.push_back(std::make_unique<value_type>(entry));
        }
    }
    void Append(value_type&& entry) {
        if constexpr (kFlat) {
            entries_.push_back(entry);
        } else {
            entries_.push_back(std::make_unique<value_type>(std::move(entry)));
        }
    }
    auto KeyAt() const {
        return [this](std::size_t position) { return static_cast<std::uint64_t>(At(position).first); };
    }
    std::size_t Position(K key) const { return index_.Find(static_cast<std::uint64_t>(key), entries_.size(), KeyAt()); }

    std::vector<Stored> entries_;
    ordered::Index index_;
};

template <class T>
class OrderedSet {
    static_assert(std::is_integral_v<T> || std::is_enum_v<T>, "members are numbers or enumerations");

public:
    using value_type = T;
    using const_iterator = typename std::vector<T>::const_iterator;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<T> members) {
        for (T member : members) insert(member);
    }

    // False when it was there already.
    bool insert(T member) {
        if (contains(member)) return false;
        members_.push_back(member);
        index_.Added(members_.size(), KeyAt());
        return true;
    }
    bool contains(T member) const {
        return index_.Find(static_cast<std::uint64_t>(member), members_.size(), KeyAt()) != ordered::kNone;
    }
    // False when it was not there.
    bool erase(T member) {
        if (std::erase(members_, member) == 0) return false;
        index_.Build(members_.size(), KeyAt());
        return true;
    }
    void clear() {
        members_.clear();
        index_ = {};
    }

    bool empty() const { return members_.empty(); }
    std::size_t size() const { return members_.size(); }
    const_iterator begin() const { return members_.begin(); }
    const_iterator end() const { return members_.end(); }
    bool operator==(const OrderedSet& other) const { return members_ == other.members_; }

private:
    auto KeyAt() const {
        return [this](std::size_t position) { return static_cast<std::uint64_t>(members_[position]); };
    }
    std::vector<T> members_;
    ordered::Index index_;
};
