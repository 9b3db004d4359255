#include "core/Csv.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/Text.h"

namespace {
bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

// Splits lines into cells. The cells point into the splitter's buffer and are valid until the next Split.
class Splitter {
public:
    // Returns false when the line ends inside quotes.
    bool Split(std::string_view line) {
        cells.clear();
        buffer_.clear();
        buffer_.reserve(line.size());  // must not grow later: cells point into it
        if (line.empty()) return true;
        std::size_t start = 0;
        bool quoted = false;
        const auto end = [&] {
            cells.push_back(Trim(std::string_view(buffer_).substr(start)));
            start = buffer_.size();
        };
        for (const char c : line) {
            if (c == '"') {
                quoted = !quoted;
            } else if (c == ',' && !quoted) {
                end();
            } else if (c != '\t' || quoted) {
                buffer_ += c;
            }
        }
        end();
        return !quoted;
    }

    std::vector<std::string_view> cells;

private:
    std::string buffer_;
};

// Sets the row's member. Returns what is wrong with the cell, or "" when nothing is.
std::string SetField(const TableColumn& column, std::string_view cell, void* row) {
    char* const member = static_cast<char*>(row) + column.offset;
    const auto wrong = [&](const char* wanted) { return fmt::format("\"{}\" is no {}", cell, wanted); };
    switch (column.kind) {
        case CellKind::Text: *reinterpret_cast<std::string*>(member) = cell; return {};
        case CellKind::Translated: *reinterpret_cast<TextKey*>(member) = TextKey(std::string(cell)); return {};
        case CellKind::Int: return TryParse(cell, *reinterpret_cast<int*>(member)) ? "" : wrong("whole number");
        case CellKind::Float: return TryParse(cell, *reinterpret_cast<float*>(member)) ? "" : wrong("number");
        case CellKind::Bool: {
            const bool value = EqualIgnoringCase(cell, "true");
            *reinterpret_cast<bool*>(member) = value;
            return value || EqualIgnoringCase(cell, "false") ? "" : wrong("true or false");
        }
        case CellKind::List: {
            auto& list = *reinterpret_cast<ListInt*>(member);
            list = ListInt();
            if (cell.empty()) return {};
            ListInt values(static_cast<int>(std::count(cell.begin(), cell.end(), '|')) + 1);
            std::string_view rest = cell;
            for (int& value : values.Array) {
                if (!TryParse(rest.substr(0, rest.find('|')), value)) return wrong("list of whole numbers");
                rest.remove_prefix(std::min(rest.size(), rest.find('|') + 1));
            }
            list = std::move(values);
            return {};
        }
    }
    return {};
}

// Returns the lines that are not empty. `number` is the line's number in the file, from 1.
class Lines {
public:
    explicit Lines(std::string_view text) : rest_(text) {}
    bool Next(std::string_view& line) {
        do {
            if (rest_.empty()) return false;
            line = rest_.substr(0, rest_.find('\n'));
            rest_.remove_prefix(std::min(rest_.size(), line.size() + 1));
            ++number;
        } while (line.empty());
        return true;
    }
    int number = 0;

private:
    std::string_view rest_;
};

void Report(const std::function<void(const CSVService::ParseError&)>& report, const CSVService::ParseError& fault) {
    if (report) return report(fault);
    Log::Write(fault.level, fault.text);
}
}  // namespace

void CSVService::ReadRows(std::string_view text, const std::vector<TableColumn>& columns,
                          const std::function<void*()>& newRow, const std::function<void(const ParseError&)>& report) {
    struct Name {
        std::string text;
        std::size_t cell;
        const TableColumn* column;
    };
    Lines lines(text);
    Splitter splitter;
    const auto split = [&](std::string_view line) {
        if (splitter.Split(line)) return;
        Report(report, {LogLevel::Error, lines.number, "", "csv line format error" + std::string(line)});
    };

    std::string_view line;
    if (!lines.Next(line)) throw std::out_of_range("The text has no first line.");
    split(Trim(line));
    std::vector<Name> names;
    for (std::size_t i = 0; i < splitter.cells.size(); ++i) {
        const std::string_view name = splitter.cells[i];
        if (name.starts_with('#')) continue;
        const auto same = std::find_if(names.begin(), names.end(), [&](const Name& n) { return n.text == name; });
        if (same != names.end()) {
            same->cell = i;
            continue;
        }
        const auto column = std::find_if(columns.begin(), columns.end(),
                                         [&](const TableColumn& c) { return EqualIgnoringCase(c.name, name); });
        names.push_back({std::string(name), i, column == columns.end() ? nullptr : &*column});
    }

    while (lines.Next(line)) {
        split(line);
        const auto filled = [&](const Name& n) { return n.column && n.cell < splitter.cells.size(); };
        void* const row = std::any_of(names.begin(), names.end(), filled) ? newRow() : nullptr;
        for (const Name& name : names) {
            if (name.cell >= splitter.cells.size()) {
                Report(report, {LogLevel::Warning, lines.number, name.text,
                                fmt::format("CsvUtil: error parsing line '{}': not enough fields", line)});
            } else if (name.column) {
                const std::string wrong = SetField(*name.column, splitter.cells[name.cell], row);
                if (!wrong.empty()) {
                    Report(report, {LogLevel::Error, lines.number, name.text, "ParseString error:" + wrong});
                }
            }
        }
    }
}

std::vector<std::string> CSVService::HeaderNames(std::string_view text) {
    Lines lines(text);
    std::string_view line;
    Splitter splitter;
    if (lines.Next(line)) splitter.Split(Trim(line));
    return {splitter.cells.begin(), splitter.cells.end()};
}

std::vector<std::string> CSVService::parseLine2(std::string_view line) {
    Splitter splitter;
    if (!splitter.Split(line)) GolfDebug::Log("csv line format error");
    std::vector<std::string> cells(splitter.cells.begin(), splitter.cells.end());
    for (std::string& cell : cells) cell = Replace(cell, "{{n}}", "\n");
    return cells;
}

std::string CSVService::CellText(const TableColumn& column, const void* row) {
    const char* const member = static_cast<const char*>(row) + column.offset;
    switch (column.kind) {
        case CellKind::Text: return *reinterpret_cast<const std::string*>(member);
        case CellKind::Translated: return reinterpret_cast<const TextKey*>(member)->Key();
        case CellKind::Int: return std::to_string(*reinterpret_cast<const int*>(member));
        case CellKind::Float: {
            // Tables need no more than three decimals; further ones would differ between libraries.
            std::string text = fmt::format("{:.3f}", *reinterpret_cast<const float*>(member));
            text.erase(text.find_last_not_of('0') + 1);
            if (text.ends_with('.')) text.pop_back();
            return text == "-0" ? "0" : text;
        }
        case CellKind::Bool: return *reinterpret_cast<const bool*>(member) ? "true" : "false";
        case CellKind::List: return fmt::format("{}", fmt::join(reinterpret_cast<const ListInt*>(member)->Array, "|"));
    }
    return {};
}

std::string CSVService::QuoteIfNeeded(const std::string& cell) {
    return cell.find_first_of(",\t") == cell.npos ? cell : '"' + cell + '"';
}
