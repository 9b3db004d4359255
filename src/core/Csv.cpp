/*
 * Turns CSV text into members of row objects, and members back into the text of cells. In
 * ReadRows, LineReader hands out the lines, LineSplitter cuts each into cells, the first line is
 * matched to the columns, and SetField converts a cell and stores it at its column's offset in the
 * row that `addRow` returned. Cells are views into the splitter's buffer, so whatever must outlive
 * the next Split is copied. A wrong cell is reported and reading goes on. CellText is the way back
 * and has to stay in step with SetField.
 */
#include "core/Csv.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <cstring>

#include "core/GolfDebug.h"
#include "core/Text.h"

namespace {
bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    const auto toLower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return toLower(x) == toLower(y); });
}

// Splits lines into cells. The cells point into the splitter's buffer and are valid until the next Split.
class LineSplitter {
public:
    // Returns false when the line ends inside quotes.
    bool Split(std::string_view line) {
        cells.clear();
        buffer_.clear();
        buffer_.reserve(line.size());  // must not grow later: cells point into it
        if (line.empty()) return true;
        std::size_t start = 0;
        bool quoted = false;
        const auto endCell = [&] {
            cells.push_back(Trim(std::string_view(buffer_).substr(start)));
            start = buffer_.size();
        };
        for (const char c : line) {
            // Quotes only switch the mode and are never stored: `"a,b",c` gives the two cells a,b
            // and c. No quote character, doubled or not, reaches a cell.
            if (c == '"') {
                quoted = !quoted;
            } else if (c == ',' && !quoted) {
                endCell();
            } else if (c != '\t' || quoted) {
                buffer_ += c;
            }
        }
        endCell();
        // After an unclosed quote, `cells` is still filled, with the rest of the line in the last
        // cell; the callers go on with it.
        return !quoted;
    }

    std::vector<std::string_view> cells;

private:
    std::string buffer_;
};

// Sets the row's member. Returns what is wrong with the cell, or "" when nothing is.
std::string SetField(const TableColumn& column, std::string_view cell, void* row) {
    // The offset counts bytes from the start of the row, so `row` must be an object of the class
    // that declares this column.
    char* const member = static_cast<char*>(row) + column.offset;
    const auto describeMismatch = [&](const char* expected) { return fmt::format("\"{}\" is no {}", cell, expected); };
    switch (column.kind) {
        case CellKind::Text: *reinterpret_cast<std::string*>(member) = cell; return {};
        case CellKind::Translated: *reinterpret_cast<TextKey*>(member) = TextKey(std::string(cell)); return {};
        case CellKind::Int: {
            int number = 0;
            if (!TryParse(cell, number)) return describeMismatch("whole number");
            CSVService::SetNumber(column, row, number);
            return {};
        }
        case CellKind::Float:
            return TryParse(cell, *reinterpret_cast<float*>(member)) ? "" : describeMismatch("number");
        case CellKind::Bool: {
            // Any text but "true" stores false; "1" or an empty cell does so too and is also
            // reported.
            const bool value = EqualIgnoringCase(cell, "true");
            *reinterpret_cast<bool*>(member) = value;
            return value || EqualIgnoringCase(cell, "false") ? "" : describeMismatch("true or false");
        }
        case CellKind::List: {
            auto& list = *reinterpret_cast<ListInt*>(member);
            // Clearing first and filling a separate list means that one bad entry leaves the
            // member empty, not half filled.
            list = ListInt();
            if (cell.empty()) return {};
            ListInt values(static_cast<int>(std::count(cell.begin(), cell.end(), '|')) + 1);
            std::string_view remaining = cell;
            for (int& value : values.Array) {
                if (!TryParse(remaining.substr(0, remaining.find('|')), value))
                    return describeMismatch("list of whole numbers");
                // At the last entry `find` returns npos, and npos + 1 wraps to 0, so nothing is
                // removed; the loop ends there, because the list has one entry more than there are
                // separators. For "4|7" the first pass removes "4|", the second nothing.
                remaining.remove_prefix(std::min(remaining.size(), remaining.find('|') + 1));
            }
            list = std::move(values);
            return {};
        }
    }
    return {};
}

// Returns the lines that are not empty. `lineNumber` is the line's number in the file, from 1.
class LineReader {
public:
    explicit LineReader(std::string_view text) : remaining_(text) {}
    bool Next(std::string_view& line) {
        do {
            if (remaining_.empty()) return false;
            line = remaining_.substr(0, remaining_.find('\n'));
            // Also skips the line break; the minimum covers a last line without one.
            remaining_.remove_prefix(std::min(remaining_.size(), line.size() + 1));
            ++lineNumber;
        } while (line.empty());
        return true;
    }
    int lineNumber = 0;

private:
    std::string_view remaining_;
};

void ReportOrLog(const std::function<void(const CSVService::ParseError&)>& reportError,
                 const CSVService::ParseError& error) {
    if (reportError) return reportError(error);
    Log::Write(error.level, error.text);
}
}  // namespace

void CSVService::ReadRows(std::string_view text, const std::vector<TableColumn>& columns,
                          const std::function<void*()>& addRow,
                          const std::function<void(const ParseError&)>& reportError) {
    struct HeaderName {
        std::string text;
        std::size_t cellIndex;
        const TableColumn* column;
    };
    LineReader lines(text);
    LineSplitter splitter;
    const auto splitOrReport = [&](std::string_view line) {
        if (splitter.Split(line)) return;
        ReportOrLog(reportError, {LogLevel::Error, lines.lineNumber, "", "csv line format error" + std::string(line)});
    };

    std::string_view line;
    if (!lines.Next(line)) throw std::out_of_range("The text has no first line.");
    splitOrReport(Trim(line));
    std::vector<HeaderName> names;
    for (std::size_t i = 0; i < splitter.cells.size(); ++i) {
        const std::string_view name = splitter.cells[i];
        // A column marked with # is left out, but `i` still counts it: in "Id,#note,Name" the cell
        // index of Name is 2.
        if (name.starts_with('#')) continue;
        const auto repeated =
            std::find_if(names.begin(), names.end(), [&](const HeaderName& n) { return n.text == name; });
        if (repeated != names.end()) {
            // Of columns with the same name, the last one supplies the value.
            repeated->cellIndex = i;
            continue;
        }
        const auto column = std::find_if(columns.begin(), columns.end(),
                                         [&](const TableColumn& c) { return EqualIgnoringCase(c.name, name); });
        // A name unknown to the row class stays in the list with a null column: its cells are not
        // stored, but a line too short to reach it still gets a warning.
        names.push_back({std::string(name), i, column == columns.end() ? nullptr : &*column});
    }

    while (lines.Next(line)) {
        splitOrReport(line);
        const auto hasCell = [&](const HeaderName& n) { return n.column && n.cellIndex < splitter.cells.size(); };
        // `row` is null only when no known column has a cell in this line. The loop below then
        // never calls SetField, since that needs the same two conditions. The row is added before
        // its cells are parsed, so a wrong cell does not remove it.
        void* const row = std::any_of(names.begin(), names.end(), hasCell) ? addRow() : nullptr;
        for (const HeaderName& name : names) {
            if (name.cellIndex >= splitter.cells.size()) {
                ReportOrLog(reportError, {LogLevel::Warning, lines.lineNumber, name.text,
                                          fmt::format("CsvUtil: error parsing line '{}': not enough fields", line)});
            } else if (name.column) {
                const std::string error = SetField(*name.column, splitter.cells[name.cellIndex], row);
                if (!error.empty()) {
                    ReportOrLog(reportError,
                                {LogLevel::Error, lines.lineNumber, name.text, "ParseString error:" + error});
                }
            }
        }
    }
}

std::vector<std::string> CSVService::ReadColumnNames(std::string_view text) {
    LineReader lines(text);
    std::string_view line;
    LineSplitter splitter;
    // A text without lines gives no names here, whereas ReadRows throws. Names marked with # and
    // repeated names are kept.
    if (lines.Next(line)) splitter.Split(Trim(line));
    return {splitter.cells.begin(), splitter.cells.end()};
}

std::vector<std::string> CSVService::parseLine2(std::string_view line) {
    LineSplitter splitter;
    if (!splitter.Split(line)) GolfDebug::Log("csv line format error");
    std::vector<std::string> cells(splitter.cells.begin(), splitter.cells.end());
    // The marker is needed because LineReader and FetchRows cut the text at each line break, even
    // inside quotes.
    for (std::string& cell : cells) cell = Replace(cell, "{{n}}", "\n");
    return cells;
}

std::string CSVService::CellText(const TableColumn& column, const void* row) {
    const char* const member = static_cast<const char*>(row) + column.offset;
    switch (column.kind) {
        case CellKind::Text: return *reinterpret_cast<const std::string*>(member);
        case CellKind::Translated: return reinterpret_cast<const TextKey*>(member)->Key();
        case CellKind::Int: return std::to_string(GetNumber(column, row));
        case CellKind::Float: {
            // Tables need no more than three decimals; further ones would differ between libraries.
            std::string text = fmt::format("{:.3f}", *reinterpret_cast<const float*>(member));
            // 1.500 becomes 1.5. For 2.000 the erasing stops at the point, which the next line
            // removes; -0.0001 is rounded to -0.000 and ends as 0.
            text.erase(text.find_last_not_of('0') + 1);
            if (text.ends_with('.')) text.pop_back();
            return text == "-0" ? "0" : text;
        }
        case CellKind::Bool: return *reinterpret_cast<const bool*>(member) ? "true" : "false";
        case CellKind::List: return fmt::format("{}", fmt::join(reinterpret_cast<const ListInt*>(member)->Array, "|"));
    }
    return {};
}

// Copying the bytes is allowed for every type; a pointer to int must not point to an enumeration.
int CSVService::GetNumber(const TableColumn& column, const void* row) {
    int number;
    std::memcpy(&number, static_cast<const char*>(row) + column.offset, sizeof(number));
    return number;
}

// Writes exactly the size of an int. CellKindOf accepts an enumeration only if its underlying type
// is int, so neighbouring members stay untouched.
void CSVService::SetNumber(const TableColumn& column, void* row, int number) {
    std::memcpy(static_cast<char*>(row) + column.offset, &number, sizeof(number));
}

// Outside quotes, Split would end the cell at a comma and drop a tab.
std::string CSVService::QuoteIfNeeded(const std::string& cell) {
    return cell.find_first_of(",\t") == cell.npos ? cell : '"' + cell + '"';
}
