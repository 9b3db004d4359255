// The whole numbers of a table cell such as "3|4|5". Access by index is checked.
#pragma once

#include <cstddef>
#include <stdexcept>
#include <vector>

class ListInt {
public:
    ListInt() = default;
    // Parentheses and braces differ: ListInt(3) holds three zeros, ListInt{3} holds the single
    // number 3.
    explicit ListInt(int length) : Array(length) {}
    ListInt(std::initializer_list<int> values) : Array(values) {}

    int Length() const { return static_cast<int>(Array.size()); }
    int operator[](int index) const { return Array[CheckedIndex(index)]; }
    int& operator[](int index) { return Array[CheckedIndex(index)]; }
    auto begin() const { return Array.begin(); }
    auto end() const { return Array.end(); }
    bool operator==(const ListInt&) const = default;

    // Access through this member bypasses the index check.
    std::vector<int> Array;

private:
    std::size_t CheckedIndex(int index) const {
        // Tested while still signed: converted to std::size_t first, -1 would become a huge
        // number.
        if (index < 0 || index >= Length()) throw std::out_of_range("Index is out of range.");
        return static_cast<std::size_t>(index);
    }
};
