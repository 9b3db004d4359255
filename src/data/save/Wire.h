// Writes and reads MessagePack, the format of the save files, value by value. The reader checks all bytes first.
#pragma once

#include <cstdint>

#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Date.h"

// Thrown if a save cannot be read. what() is like "matchData.seasons: not an integer".
class DamagedSave : public std::exception {
public:
    explicit DamagedSave(std::string fault) : text_(std::move(fault)) {}
    const char* what() const noexcept override { return text_.c_str(); }
    // Adds the name of the field that contains the error. Called for the innermost field first.
    void AddFieldName(std::string_view field) {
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
    // Writes the shortest form: one byte for most numbers of a career.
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
    // Reads the value at `offset`, with everything in it, and moves `offset` past it. Texts point into `bytes`.
    // Throws DamagedSave if the bytes end early, are nested too deeply or announce more values than there are bytes.
    WireReader(std::string_view bytes, std::size_t& offset);
    WireReader(const WireReader&) = delete;
    WireReader& operator=(const WireReader&) = delete;

    // Reads only the start of an array, so that its values can be read one by one. Returns their number, or nullopt if
    // there is no array at `offset`.
    static std::optional<std::size_t> ReadArraySize(std::string_view bytes, std::size_t& offset);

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
    Kind Next() const;                  // returns the kind of the next value
    bool IsNextEmptyContainer() const;  // true if the next value is a list or map without entries
    bool SkipIfNil();                   // skips a nil; returns false if the next value is not nil
    bool Bool();
    std::int64_t Integer();
    int Int();
    float Float();    // accepts any kind of number
    double Double();  // accepts any kind of number
    std::string_view Text();
    DateTime Time();
    std::size_t Array();  // returns the number of values that follow
    std::size_t Map();    // returns the number of pairs; twice as many values follow
    void Skip();

private:
    friend struct WireVisitor;
    struct Node {
        Kind kind;
        std::uint32_t size;  // size of a text, binary data, an extension, an array or a map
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
