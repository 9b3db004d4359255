// A loaded table: its rows in file order, and an index of their keys. As it never changes after loading, any thread may
// read it without a lock.
#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "core/Columns.h"

struct TableInfo;

// A number of a key. Look-ups may pass an enumeration as it is.
struct KeyNumber {
    KeyNumber(int number) : value(number) {}
    template <class Enum>
        requires std::is_enum_v<Enum>
    KeyNumber(Enum enumerator) : value(static_cast<int>(enumerator)) {}
    int value;
};

// The part of a table that does not depend on its row class.
class IConfigTable {
public:
    explicit IConfigTable(const TableInfo& info) : info_(info) {}
    virtual ~IConfigTable() = default;
    IConfigTable(const IConfigTable&) = delete;
    IConfigTable& operator=(const IConfigTable&) = delete;

    // Loads the text resource "Config/Auto/...". A missing one is logged and leaves the table empty.
    void LoadData(const std::string& tablePath);
    // Like LoadData, for a text in memory; `tablePath` is only used in log lines.
    void LoadText(std::string_view text, const std::string& tablePath);

    const TableInfo& Info() const { return info_; }
    virtual std::size_t Count() const = 0;
    virtual const void* RowAt(std::size_t index) const = 0;
    // The index of the row with this key, or -1. If several rows have it, the first one counts.
    int FindIndex(KeyNumber id) const {
        const auto found = rowIndexById_.find(id.value);
        return found == rowIndexById_.end() ? -1 : found->second;
    }
    int FindIndex(std::span<const KeyNumber> key) const;  // takes a key of one or more columns

protected:
    virtual void Reserve(std::size_t rows) = 0;
    virtual void* AddRow() = 0;
    [[noreturn]] void ThrowMissingRow(std::initializer_list<KeyNumber> key) const;
    friend class World;  // World generates the rows; it is defined in content/world

private:
    void ProcessData();

    const TableInfo& info_;
    std::string tableNameOrPath_;
    std::unordered_map<int, int> rowIndexById_;
    std::unordered_map<std::string, int> rowIndexByKey_;  // "1004,2"
};

template <class Row>
class ConfigTable final : public IConfigTable {
public:
    using IConfigTable::IConfigTable;

    const std::vector<Row>& GetList() const { return list_; }
    // Null when there is no such row.
    const Row* GetByID(KeyNumber id) const { return RowOrNull(FindIndex(id)); }
    const Row* GetByIDS(std::initializer_list<KeyNumber> ids) const { return RowOrNull(FindIndex(ids)); }
    // Throws MissingDataError when there is no such row.
    const Row& GetOrThrow(KeyNumber id) const {
        if (const Row* row = GetByID(id)) return *row;
        ThrowMissingRow({id});
    }
    const Row& GetOrThrow(std::initializer_list<KeyNumber> ids) const {
        if (const Row* row = GetByIDS(ids)) return *row;
        ThrowMissingRow(ids);
    }

    std::size_t Count() const override { return list_.size(); }
    const void* RowAt(std::size_t index) const override { return &list_[index]; }

private:
    const Row* RowOrNull(int index) const { return index < 0 ? nullptr : &list_[index]; }
    void Reserve(std::size_t rows) override { list_.reserve(rows); }
    void* AddRow() override { return &list_.emplace_back(); }

    friend class World;
    std::vector<Row> list_;
};
