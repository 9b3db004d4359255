#include "World.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "data/conf/Tables.h"
#include "engine/base/Files.h"

namespace {
std::uint64_t Mix(std::uint64_t x) {
    x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
    x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
    return x ^ (x >> 31);
}

std::uint64_t Hash(std::string_view text, std::uint64_t hash = 0x5EED0F60) {
    for (const unsigned char c : text) hash = Mix(hash ^ c) + 0x9E3779B97F4A7C15;
    return hash;
}
}  // namespace

World::World(std::string root) : root_(std::move(root)) {
    for (const TableInfo& info : AllTables()) tables_.push_back(info.make(info));
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(root_ + "/content/tables")) {
        names.push_back(entry.path().filename().string());
    }
    std::sort(names.begin(), names.end());
    for (const std::string& name : names) {
        const TableInfo* info = name.ends_with(".csv") ? FindTable(name.substr(0, name.size() - 4)) : nullptr;
        if (!info) {
            Fault("content/tables/" + name + ": there is no table of this name");
            continue;
        }
        Read("content/tables/" + name, info->columns, [&] { return tables_[info->number]->AddRow(); });
    }
}

int World::TableNumber(const TableInfo& info) { return info.number; }

void World::Read(const std::string& file, const std::vector<Column>& columns, const std::function<void*()>& newRow) {
    const auto text = Files::Read(root_ + "/" + file);
    if (!text || text->empty()) return Fault(file + ": is missing or empty");
    for (const std::string& name : CSVService::HeaderNames(*text)) {
        const auto same = [&](const Column& column) { return column.name == name; };
        if (!name.starts_with('#') && std::none_of(columns.begin(), columns.end(), same)) {
            Fault(fmt::format("{}:1: there is no column \"{}\"", file, name));
        }
    }
    CSVService::ReadRows(*text, columns, newRow, [&](const CSVService::Fault& fault) {
        Fault(
            fmt::format("{}:{}: {}{}{}", file, fault.line, fault.column, fault.column.empty() ? "" : ": ", fault.text));
    });
}

void World::Missing(const TableInfo& info, int id) {
    Fault(fmt::format("content/tables/{}.csv: has no row {}", info.name, id));
}

Dice::Dice(std::string_view what, int id) : state_(Mix(Hash(what) + static_cast<std::uint64_t>(id))) {}

std::uint64_t Dice::Next() { return Mix(state_ += 0x9E3779B97F4A7C15); }

int Dice::Below(int count) { return static_cast<int>((Next() >> 32) * static_cast<std::uint64_t>(count) >> 32); }

int Dice::Between(int low, int high) { return low + Below(high - low + 1); }

double Dice::Part() { return static_cast<double>(Next() >> 11) * 0x1p-53; }

double Dice::Bell() {
    double sum = -6;
    for (int i = 0; i < 12; ++i) sum += Part();
    return sum;
}

const std::string& Pick(const std::vector<std::string>& texts, std::string_view what, int id, int turn) {
    const std::uint64_t row = Hash(what) + static_cast<std::uint64_t>(id) * 1000 + static_cast<std::uint64_t>(turn);
    return *std::max_element(texts.begin(), texts.end(), [&](const std::string& a, const std::string& b) {
        return Mix(Hash(a, row)) < Mix(Hash(b, row));
    });
}

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    while (!text.empty()) {
        const std::string_view piece = text.substr(0, text.find(separator));
        pieces.emplace_back(piece);
        text.remove_prefix(std::min(text.size(), piece.size() + 1));
    }
    return pieces;
}
