// MessagePack as the save files use it: writing value by value, reading with a cursor over a checked file.
#pragma once

#include <cstdint>

#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Date.h"

// A save that cannot be read. `what` ends up as "matchData.seasons: not an integer".
class DamagedSave : public std::exception {
public:
    explicit DamagedSave(std::string fault) : text_(std::move(fault)) {}
    const char* what() const noexcept override { return text_.c_str(); }
    // The fault lies inside this field; called from the innermost one outward.
    void Within(std::string_view field) {
        text_ = std::string(field) + (inField_ ? "." : ": ") + text_;
        inField_ = true;
    }

private:
    std::string text_;
    bool inField_ = false;
};

class WireWriter {
public:
    void Nil() { bytes += '\xc0'; }
    void Bool(bool value) { bytes += value ? '\xc3' : '\xc2'; }
    // The shortest form: one byte for most numbers of a career.
    void Integer(std::int64_t value) {
        if (value >= -32 && value < 128) {
            bytes += static_cast<char>(value);
        } else {
            LongInteger(value);
        }
    }
    void Float(float value);
    void Double(double value);
    void Text(std::string_view value);
    void Time(DateTime value);
    void Array(std::size_t count);
    void Map(std::size_t pairs);

    std::string bytes;

private:
    void LongInteger(std::int64_t value);
};

class WireReader {
public:
    // Takes one value, with all that lies in it, from `bytes` at `offset`, and moves the offset behind it. Texts point
    // into the bytes. Throws when they end early, nest deeper than any save does, or name more values than there are
    // bytes.
    WireReader(std::string_view bytes, std::size_t& offset);
    WireReader(const WireReader&) = delete;
    WireReader& operator=(const WireReader&) = delete;

    // Takes only the head of an array, to read its values one by one: gives their count, nothing when there is no
    // array.
    static std::optional<std::size_t> TakeArrayHead(std::string_view bytes, std::size_t& offset);

    enum class Kind : std::uint8_t {
        Nil,
        Bool,
        Integer,
        Huge,
        Float,
        Double,
        Text,
        Binary,
        Extension,
        Array,
        Map,
        End
    };
    Kind Next() const;         // what the next call would read
    bool NextIsEmpty() const;  // a list or map without entries
    bool TakeNil();            // false, and nothing is taken, when the next value is another one
    bool Bool();
    std::int64_t Integer();
    int Int();
    float Float();  // any number
    double Double();
    std::string_view Text();
    DateTime Time();
    std::size_t Array();  // gives the count; that many values follow
    std::size_t Map();    // gives the pairs; twice as many values follow
    void Skip();

private:
    friend struct WireBuilder;
    struct Node {
        Kind kind;
        std::uint32_t size;  // of a text, an extension, an array or a map
        union {
            std::int64_t integer;
            double real;
            const char* data;
        };
    };
    const Node& Take(Kind kind, const char* fault);

    std::vector<Node> nodes_;
    const Node* next_;
};
