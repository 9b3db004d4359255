/*
 * Writes single MessagePack values to a growing string and reads them back. The writer appends
 * each value at once; a header only announces a count, so the caller must write the values that
 * belong to it right after. The reader works in two steps: its constructor parses one whole value
 * through MessagePackVisitor into a flat list of nodes in file order, then the Read methods move
 * one cursor over that list. Errors in the bytes therefore show up before the first Read call,
 * while a wrong kind of value throws only when it is taken.
 */
#include "data/save/MessagePack.h"

#include <algorithm>
#include <bit>
#include <limits>

#define MSGPACK_NO_BOOST
#include <msgpack.hpp>

namespace {
constexpr int kMaxDepth = 64;  // levels of nesting; a full career has 14
// Reading a time divides by this, so nanoseconds below a tick are dropped: 250 become 2 ticks.
constexpr std::int64_t kNanosecondsPerTick = 100;

// Lets the library's packer append to the same string as the hand-written parts, so both can take
// turns within one value.
struct Sink {
    std::string& bytes;
    void write(const char* data, std::size_t size) { bytes.append(data, size); }
};

// The packer keeps a reference to the sink, so the sink must be a variable that outlives it, not a
// temporary.
msgpack::packer<Sink> PackerFor(Sink& sink) { return msgpack::packer<Sink>(sink); }

// Puts the highest byte first, as the format demands: 0x01020304 is shifted by 24, 16, 8 and 0 and
// gives 01 02 03 04.
template <class Number>
void AppendBigEndian(std::string& bytes, Number value) {
    for (int shift = 8 * (sizeof value - 1); shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
}

// Does not check the length; callers make sure that enough bytes follow.
template <class Number>
Number ReadBigEndian(const char* data) {
    Number value = 0;
    for (std::size_t i = 0; i < sizeof value; ++i) {
        // Without the cast to unsigned char, a byte from 0x80 up could be negative and overwrite
        // the higher bytes with ones. The bytes 01 02 give 1 * 256 + 2 = 258.
        value = static_cast<Number>(value << 8 | static_cast<unsigned char>(data[i]));
    }
    return value;
}
}  // namespace

// Takes the numbers outside -32 to 127, for which the library picks the shortest form that fits:
// 200 becomes the two bytes cc c8.
void MessagePackWriter::WriteLongInteger(std::int64_t value) {
    Sink sink{bytes};
    PackerFor(sink).pack(value);
}

// Not written by the library, because it would write a float without decimals as an integer.
void MessagePackWriter::WriteFloat(float value) {
    bytes += '\xca';
    AppendBigEndian(bytes, std::bit_cast<std::uint32_t>(value));
}

void MessagePackWriter::WriteDouble(double value) {
    bytes += '\xcb';
    AppendBigEndian(bytes, std::bit_cast<std::uint64_t>(value));
}

void MessagePackWriter::WriteText(std::string_view value) {
    Sink sink{bytes};
    auto packer = PackerFor(sink);
    // This writes only the length, so the body must follow directly and with the same size.
    packer.pack_str(static_cast<std::uint32_t>(value.size()));
    packer.pack_str_body(value.data(), static_cast<std::uint32_t>(value.size()));
}

// Picks the shortest of the three timestamp forms, with 4, 8 or 12 bytes. The kind of time zone is
// not stored, so ReadTime returns every time as UTC.
void MessagePackWriter::WriteTime(DateTime value) {
    if (value.kind == TimeZoneKind::Local) value = value.ToUniversalTime();
    const std::int64_t ticks = value.ticks - DateTime::kUnixEpochTicks;
    std::int64_t seconds = ticks / TimeSpan::kTicksPerSecond;
    std::int64_t fractionTicks = ticks % TimeSpan::kTicksPerSecond;
    // Division rounds toward zero, so one tick before 1970 first gives second 0 and fraction -1.
    // It becomes second -1 with a fraction of kTicksPerSecond - 1.
    if (fractionTicks < 0) {  // the fraction is never negative, not even before 1970
        fractionTicks += TimeSpan::kTicksPerSecond;
        --seconds;
    }
    const auto nanoseconds = static_cast<std::uint64_t>(fractionTicks * kNanosecondsPerTick);
    const auto bits = static_cast<std::uint64_t>(seconds);
    Sink sink{bytes};
    // Seconds before 1970 are negative and have their top bits set as unsigned numbers, so they
    // take this form, too. It is the only one that can hold them.
    if (bits >> 34 != 0) {
        PackerFor(sink).pack_ext(12, -1);
        AppendBigEndian(bytes, static_cast<std::uint32_t>(nanoseconds));
        AppendBigEndian(bytes, bits);
    } else if (nanoseconds != 0 || bits >> 32 != 0) {
        PackerFor(sink).pack_ext(8, -1);
        // The upper 30 bits hold the nanoseconds and the lower 34 the seconds. 30 bits suffice
        // because the nanoseconds stay below 1,000,000,000.
        AppendBigEndian(bytes, nanoseconds << 34 | bits);
    } else {
        PackerFor(sink).pack_ext(4, -1);
        AppendBigEndian(bytes, static_cast<std::uint32_t>(bits));
    }
}

void MessagePackWriter::WriteArrayHeader(std::size_t count) {
    Sink sink{bytes};
    PackerFor(sink).pack_array(static_cast<std::uint32_t>(count));
}

// Counts pairs, so twice as many values must follow, each key before its value.
void MessagePackWriter::WriteMapHeader(std::size_t pairs) {
    Sink sink{bytes};
    PackerFor(sink).pack_map(static_cast<std::uint32_t>(pairs));
}

// Collects the values of a file in their order. Every value takes at least one byte, so a file that announces more
// values than it has bytes is rejected before memory is allocated for them.
struct MessagePackVisitor : msgpack::null_visitor {
    MessagePackVisitor(std::vector<MessagePackReader::Node>& nodes, std::size_t size)
        : nodes(nodes), remainingValues(size) {}

    static constexpr const char* kEndsEarlyError = "the file ends early";
    using Kind = MessagePackReader::Kind;
    // The reference is valid only until the next node is added, because the vector may then move.
    // Callers set the union member that belongs to the kind at once.
    MessagePackReader::Node& AddNode(Kind kind, std::size_t size = 0) {
        nodes.push_back({kind, static_cast<std::uint32_t>(size), {}});
        return nodes.back();
    }
    bool visit_nil() { return AddNode(Kind::Nil), true; }
    bool visit_boolean(bool value) { return AddNode(Kind::Bool).integer = value, true; }
    bool visit_positive_integer(std::uint64_t value) {
        // A number above the signed range keeps its bits but is marked Huge. ReadDouble turns the
        // bits back into an unsigned number, while ReadInteger refuses them.
        const bool fits = value <= static_cast<std::uint64_t>(std::numeric_limits<std::int64_t>::max());
        AddNode(fits ? Kind::Integer : Kind::Huge).integer = static_cast<std::int64_t>(value);
        return true;
    }
    bool visit_negative_integer(std::int64_t value) { return AddNode(Kind::Integer).integer = value, true; }
    bool visit_float32(float value) { return AddNode(Kind::Float).real = value, true; }
    bool visit_float64(double value) { return AddNode(Kind::Double).real = value, true; }
    bool visit_str(const char* data, std::uint32_t size) { return AddNode(Kind::Text, size).data = data, true; }
    bool visit_bin(const char* data, std::uint32_t size) { return AddNode(Kind::Binary, size).data = data, true; }
    // The first byte is the extension's type.
    bool visit_ext(const char* data, std::uint32_t size) { return AddNode(Kind::Extension, size).data = data, true; }
    bool start_array(std::uint32_t count) { return StartContainer(Kind::Array, count, count); }
    // Widened before doubling, since 2 * pairs may not fit into 32 bits.
    bool start_map(std::uint32_t pairs) { return StartContainer(Kind::Map, pairs, 2 * std::size_t{pairs}); }
    bool end_array() { return --depth, true; }
    bool end_map() { return --depth, true; }
    void insufficient_bytes(std::size_t, std::size_t) { error = kEndsEarlyError; }

    // Each container pays for its direct values out of one common budget, so nested containers
    // cannot announce more in total than the budget. With 10 bytes, a list of 6 leaves 4, and a
    // map of 3 pairs inside it needs 6 and is rejected. Returning false stops the parser.
    bool StartContainer(Kind kind, std::uint32_t size, std::size_t values) {
        if (values > remainingValues) error = kEndsEarlyError;
        if (++depth > kMaxDepth) error = "nested too deeply";
        if (error) return false;
        remainingValues -= values;
        AddNode(kind, size);
        return true;
    }

    std::vector<MessagePackReader::Node>& nodes;
    std::size_t remainingValues;
    int depth = 0;
    const char* error = nullptr;
};

MessagePackReader::MessagePackReader(std::string_view bytes, std::size_t& offset) {
    // Only a first guess: 800 remaining bytes reserve 501 nodes, and the vector grows if that is
    // too few. The min keeps the subtraction from wrapping around if the offset lies past the end.
    nodes_.reserve((bytes.size() - std::min(offset, bytes.size())) * 5 / 8 + 1);  // enough for a career
    MessagePackVisitor visitor(nodes_, bytes.size());
    if (!msgpack::parse(bytes.data(), bytes.size(), offset, visitor)) {
        throw DamagedSaveError(visitor.error ? visitor.error : "not a value");
    }
    // Set only after parsing, when the nodes no longer move.
    next_ = nodes_.data();
}

std::optional<std::size_t> MessagePackReader::ReadArraySize(std::string_view bytes, std::size_t& offset) {
    const std::string_view remainingBytes = bytes.substr(std::min(offset, bytes.size()));
    // An empty rest gives 0, which is no array mark, so the result is nullopt.
    const auto firstByte = remainingBytes.empty() ? 0 : static_cast<unsigned char>(remainingBytes[0]);
    // Short arrays hold their count in the lower four bits: 0x93 announces 3 values. The two
    // longer forms below store it in 2 or 4 bytes after the mark. The offset moves only if the
    // header is complete.
    if (firstByte >> 4 == 9) return offset += 1, firstByte & 15;
    if (firstByte == 0xdc && remainingBytes.size() >= 3)
        return offset += 3, ReadBigEndian<std::uint16_t>(remainingBytes.data() + 1);
    if (firstByte == 0xdd && remainingBytes.size() >= 5)
        return offset += 5, ReadBigEndian<std::uint32_t>(remainingBytes.data() + 1);
    return std::nullopt;
}

bool MessagePackReader::IsNextEmptyContainer() const {
    return (NextKind() == Kind::Array || NextKind() == Kind::Map) && next_->size == 0;
}

// End is not stored as a node but follows from the cursor's position, so reading past the last
// value throws the usual error for a wrong kind.
MessagePackReader::Kind MessagePackReader::NextKind() const {
    return next_ == nodes_.data() + nodes_.size() ? Kind::End : next_->kind;
}

// The cursor moves only if the kind matches.
const MessagePackReader::Node& MessagePackReader::TakeNode(Kind kind, const char* error) {
    if (NextKind() != kind) throw DamagedSaveError(error);
    return *next_++;
}

bool MessagePackReader::SkipIfNil() {
    if (NextKind() != Kind::Nil) return false;
    ++next_;
    return true;
}

bool MessagePackReader::ReadBool() { return TakeNode(Kind::Bool, "not a flag").integer != 0; }

std::int64_t MessagePackReader::ReadInteger() {
    if (NextKind() == Kind::Huge) throw DamagedSaveError("a number too large");
    return TakeNode(Kind::Integer, "not an integer").integer;
}

int MessagePackReader::ReadInt() {
    const std::int64_t value = ReadInteger();
    if (value < std::numeric_limits<int>::min() || value > std::numeric_limits<int>::max()) {
        throw DamagedSaveError("a number too large");
    }
    return static_cast<int>(value);
}

double MessagePackReader::ReadDouble() {
    switch (NextKind()) {
        case Kind::Integer: return static_cast<double>((next_++)->integer);
        case Kind::Huge: return static_cast<double>(static_cast<std::uint64_t>((next_++)->integer));
        case Kind::Float: return (next_++)->real;
        default: return TakeNode(Kind::Double, "not a number").real;
    }
}

float MessagePackReader::ReadFloat() { return static_cast<float>(ReadDouble()); }

// The text is not copied, so it is valid only as long as the bytes given to the constructor.
std::string_view MessagePackReader::ReadText() {
    const Node& node = TakeNode(Kind::Text, "not a text");
    return {node.data, node.size};
}

DateTime MessagePackReader::ReadTime() {
    const Node& node = TakeNode(Kind::Extension, "not a time");
    const char* const data = node.data + 1;
    std::int64_t seconds = 0;
    std::uint64_t nanoseconds = 0;
    if (node.size == 0 || node.data[0] != -1) throw DamagedSaveError("not a time");
    // The size includes the type byte, so it is taken off before comparing with the lengths that
    // WriteTime produces.
    switch (node.size - 1) {
        case 4: seconds = ReadBigEndian<std::uint32_t>(data); break;
        case 8:
            nanoseconds = ReadBigEndian<std::uint64_t>(data) >> 34;
            seconds = static_cast<std::int64_t>(ReadBigEndian<std::uint64_t>(data) & ((std::uint64_t{1} << 34) - 1));
            break;
        case 12:
            nanoseconds = ReadBigEndian<std::uint32_t>(data);
            seconds = static_cast<std::int64_t>(ReadBigEndian<std::uint64_t>(data + 4));
            break;
        default: throw DamagedSaveError("not a time");
    }
    constexpr std::int64_t kMinUnixSeconds = -DateTime::kUnixEpochTicks / TimeSpan::kTicksPerSecond;
    constexpr std::int64_t kMaxUnixSeconds =
        (DateTime::kMaxTicks - DateTime::kUnixEpochTicks) / TimeSpan::kTicksPerSecond;
    // Must come before the multiplication below, which could overflow with the 64-bit seconds of
    // the longest form. The nanoseconds need a check as well, because 30 bits reach 1,073,741,823.
    if (seconds < kMinUnixSeconds || seconds > kMaxUnixSeconds || nanoseconds >= 1'000'000'000) {
        throw DamagedSaveError("a time outside the calendar");
    }
    return DateTime(DateTime::kUnixEpochTicks + seconds * TimeSpan::kTicksPerSecond +
                        static_cast<std::int64_t>(nanoseconds) / kNanosecondsPerTick,
                    TimeZoneKind::Utc);
}

std::size_t MessagePackReader::ReadArrayHeader() { return TakeNode(Kind::Array, "not a list").size; }
std::size_t MessagePackReader::ReadMapHeader() { return TakeNode(Kind::Map, "not a map").size; }

// Passes one value with everything in it, without recursion, by counting the values still to pass.
// For a list of two numbers the count goes from 1 to 3 at the list, and reaches 0 after three
// nodes. At the end of the nodes it does nothing.
void MessagePackReader::Skip() {
    for (std::size_t remaining = 1; remaining > 0 && next_ != nodes_.data() + nodes_.size(); --remaining, ++next_) {
        if (next_->kind == Kind::Array) remaining += next_->size;
        if (next_->kind == Kind::Map) remaining += 2 * std::size_t{next_->size};
    }
}
