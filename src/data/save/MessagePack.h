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
class DamagedSaveError : public std::exception {
public:
    explicit DamagedSaveError(std::string error) : message_(std::move(error)) {}
    const char* what() const noexcept override { return message_.c_str(); }
    // Adds the name of the field that contains the error. Called for the innermost field first.
    void AddFieldName(std::string_view field) {
        message_ = std::string(field) + (hasFieldName_ ? "." : ": ") + message_;
        hasFieldName_ = true;
    }

private:
    std::string message_;
    bool hasFieldName_ = false;
};

class MessagePackWriter {
public:
    void WriteNil() { bytes += '\xc0'; }
    void WriteBool(bool value) { bytes += value ? '\xc3' : '\xc2'; }
    // Writes the shortest form: one byte for most numbers of a career.
    void WriteInteger(std::int64_t value) {
        if (value >= -32 && value < 128) {
            bytes += static_cast<char>(value);
        } else {
            WriteLongInteger(value);
        }
    }
    void WriteFloat(float value);
    void WriteDouble(double value);
    void WriteText(std::string_view value);
    void WriteTime(DateTime value);
    void WriteArrayHeader(std::size_t count);
    void WriteMapHeader(std::size_t pairs);

    std::string bytes;

private:
    void WriteLongInteger(std::int64_t value);
};

class MessagePackReader {
public:
    // Reads the value at `offset`, with everything in it, and moves `offset` past it. Texts point into `bytes`.
    // Throws DamagedSaveError if the bytes end early, are nested too deeply or announce more values than there are
    // bytes.
    MessagePackReader(std::string_view bytes, std::size_t& offset);
    MessagePackReader(const MessagePackReader&) = delete;
    MessagePackReader& operator=(const MessagePackReader&) = delete;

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
    Kind NextKind() const;
    bool IsNextEmptyContainer() const;  // true if the next value is a list or map without entries
    bool SkipIfNil();                   // skips a nil; returns false if the next value is not nil
    bool ReadBool();
    std::int64_t ReadInteger();
    int ReadInt();
    float ReadFloat();    // accepts any kind of number
    double ReadDouble();  // accepts any kind of number
    std::string_view ReadText();
    DateTime ReadTime();
    std::size_t ReadArrayHeader();  // returns the number of values that follow
    std::size_t ReadMapHeader();    // returns the number of pairs; twice as many values follow
    void Skip();

private:
    friend struct MessagePackVisitor;
    struct Node {
        Kind kind;
        std::uint32_t size;  // size of a text, binary data, an extension, an array or a map
        union {
            std::int64_t integer;
            double real;
            const char* data;
        };
    };
    const Node& TakeNode(Kind kind, const char* error);

    std::vector<Node> nodes_;
    const Node* next_;
};
