/*
 * Converts between values and MessagePack, using the msgpack library except for a few forms built
 * by hand. WireWriter appends one value per call to `bytes`; after an array or map header the
 * caller must write as many values as it announced. WireReader parses everything in its
 * constructor, where WireVisitor flattens the nested values into one list of nodes in file order.
 * The read methods then just move `next_` along that list. Nodes of texts, binary data and
 * extensions point into the caller's bytes, which must outlive their use.
 */
#include "data/save/Wire.h"

#include <algorithm>
#include <bit>
#include <limits>

#define MSGPACK_NO_BOOST
#include <msgpack.hpp>

namespace {
constexpr int kMaxDepth = 64;  // levels of nesting; a full career has 14
constexpr std::int64_t kNanosecondsPerTick = 100;

// The output the packer expects: anything with a write(data, size). It refers to the writer's
// string, so packed and hand-made bytes end up in the same place and in order.
struct Sink {
    std::string& bytes;
    void write(const char* data, std::size_t size) { bytes.append(data, size); }
};

// The packer keeps a reference to the sink, so callers hold the sink in a local variable that
// outlives it.
msgpack::packer<Sink> Pack(Sink& sink) { return msgpack::packer<Sink>(sink); }

template <class Number>
void AppendBigEndian(std::string& bytes, Number value) {
    // The highest byte goes first: for 32 bits the shifts are 24, 16, 8 and 0.
    for (int shift = 8 * (sizeof value - 1); shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
}

template <class Number>
Number ReadBigEndian(const char* data) {
    Number value = 0;
    for (std::size_t i = 0; i < sizeof value; ++i) {
        // Without the cast to unsigned char, a byte from 0x80 up could be negative, and its sign
        // would overwrite the higher bits.
        value = static_cast<Number>(value << 8 | static_cast<unsigned char>(data[i]));
    }
    return value;
}
}  // namespace

void WireWriter::LongInteger(std::int64_t value) {
    Sink sink{bytes};
    Pack(sink).pack(value);
}

// Not written by the library, because it would write a float without decimals as an integer.
void WireWriter::Float(float value) {
    bytes += '\xca';
    AppendBigEndian(bytes, std::bit_cast<std::uint32_t>(value));
}

void WireWriter::Double(double value) {
    bytes += '\xcb';
    AppendBigEndian(bytes, std::bit_cast<std::uint64_t>(value));
}

void WireWriter::Text(std::string_view value) {
    Sink sink{bytes};
    auto packer = Pack(sink);
    packer.pack_str(static_cast<std::uint32_t>(value.size()));
    packer.pack_str_body(value.data(), static_cast<std::uint32_t>(value.size()));
}

void WireWriter::Time(DateTime value) {
    // Only a local time is converted; the ticks of any other kind are written as they stand.
    if (value.kind == TimeKind::Local) value = value.ToUniversalTime();
    const std::int64_t ticks = value.ticks - DateTime::kUnixEpochTicks;
    std::int64_t seconds = ticks / TimeSpan::kTicksPerSecond;
    std::int64_t rest = ticks % TimeSpan::kTicksPerSecond;
    if (rest < 0) {  // the fraction is never negative, not even before 1970
        // Half a second before 1970 is -5,000,000 ticks, which division splits into 0 seconds and
        // a rest of -5,000,000. This makes it -1 second and 5,000,000 ticks, or 500,000,000
        // nanoseconds.
        rest += TimeSpan::kTicksPerSecond;
        --seconds;
    }
    const auto nanoseconds = static_cast<std::uint64_t>(rest * kNanosecondsPerTick);
    const auto bits = static_cast<std::uint64_t>(seconds);
    Sink sink{bytes};
    // The shortest of three forms is chosen. Negative seconds have their top bits set once they
    // are unsigned, so times before 1970 always take this longest one.
    if (bits >> 34 != 0) {
        Pack(sink).pack_ext(12, -1);
        AppendBigEndian(bytes, static_cast<std::uint32_t>(nanoseconds));
        AppendBigEndian(bytes, bits);
    } else if (nanoseconds != 0 || bits >> 32 != 0) {
        Pack(sink).pack_ext(8, -1);
        // Nanoseconds stay below 2^30, so they fit into the 30 bits above the 34 bits of the
        // seconds.
        AppendBigEndian(bytes, nanoseconds << 34 | bits);
    } else {
        Pack(sink).pack_ext(4, -1);
        AppendBigEndian(bytes, static_cast<std::uint32_t>(bits));
    }
}

void WireWriter::Array(std::size_t count) {
    Sink sink{bytes};
    Pack(sink).pack_array(static_cast<std::uint32_t>(count));
}

void WireWriter::Map(std::size_t pairs) {
    Sink sink{bytes};
    Pack(sink).pack_map(static_cast<std::uint32_t>(pairs));
}

// Collects the values of a file in their order. Every value takes at least one byte, so a file that announces more
// values than it has bytes is rejected before memory is allocated for them.
struct WireVisitor : msgpack::null_visitor {
    WireVisitor(std::vector<WireReader::Node>& nodes, std::size_t size) : nodes(nodes), room(size) {}

    static constexpr const char* kEndsEarly = "the file ends early";
    using Kind = WireReader::Kind;
    WireReader::Node& Add(Kind kind, std::size_t size = 0) {
        nodes.push_back({kind, static_cast<std::uint32_t>(size), {}});
        // The reference is valid only until the next Add, which may move the nodes. The visit
        // methods use it at once.
        return nodes.back();
    }
    bool visit_nil() { return Add(Kind::Nil), true; }
    bool visit_boolean(bool value) { return Add(Kind::Bool).integer = value, true; }
    bool visit_positive_integer(std::uint64_t value) {
        const bool fits = value <= static_cast<std::uint64_t>(std::numeric_limits<std::int64_t>::max());
        // A number above the range of int64 keeps its bits and is marked Huge. Integer() refuses
        // it, while Double() turns the bits back into the unsigned number.
        Add(fits ? Kind::Integer : Kind::Huge).integer = static_cast<std::int64_t>(value);
        return true;
    }
    bool visit_negative_integer(std::int64_t value) { return Add(Kind::Integer).integer = value, true; }
    bool visit_float32(float value) { return Add(Kind::Float).real = value, true; }
    bool visit_float64(double value) { return Add(Kind::Double).real = value, true; }
    bool visit_str(const char* data, std::uint32_t size) { return Add(Kind::Text, size).data = data, true; }
    bool visit_bin(const char* data, std::uint32_t size) { return Add(Kind::Binary, size).data = data, true; }
    // The first byte is the extension's type.
    bool visit_ext(const char* data, std::uint32_t size) { return Add(Kind::Extension, size).data = data, true; }
    bool start_array(std::uint32_t count) { return Start(Kind::Array, count, count); }
    // A pair is two values. The product is computed as std::size_t, because twice a 32-bit count
    // may need more than 32 bits.
    bool start_map(std::uint32_t pairs) { return Start(Kind::Map, pairs, 2 * std::size_t{pairs}); }
    bool end_array() { return --depth, true; }
    bool end_map() { return --depth, true; }
    void insufficient_bytes(std::size_t, std::size_t) { fault = kEndsEarly; }

    bool Start(Kind kind, std::uint32_t size, std::size_t values) {
        // `room` is shared by all containers of the file. In a file of 10 bytes, an array of 8
        // leaves room for 2, so an array of 5 inside it is refused although 5 is less than 10.
        if (values > room) fault = kEndsEarly;
        if (++depth > kMaxDepth) fault = "nested too deeply";
        // Returning false stops the parser, and the constructor of WireReader then reports
        // `fault`.
        if (fault) return false;
        room -= values;
        Add(kind, size);
        return true;
    }

    std::vector<WireReader::Node>& nodes;
    std::size_t room;
    int depth = 0;
    const char* fault = nullptr;
};

WireReader::WireReader(std::string_view bytes, std::size_t& offset) {
    // An estimate of five nodes for eight bytes: 800 bytes reserve 501. If more are needed, the
    // vector grows. The min keeps the subtraction from wrapping around when `offset` lies behind
    // the end.
    nodes_.reserve((bytes.size() - std::min(offset, bytes.size())) * 5 / 8 + 1);  // enough for a career
    WireVisitor builder(nodes_, bytes.size());
    if (!msgpack::parse(bytes.data(), bytes.size(), offset, builder)) {
        throw DamagedSave(builder.fault ? builder.fault : "not a value");
    }
    // Set only after parsing, because the nodes can move while they are being added. From here on
    // the vector no longer changes.
    next_ = nodes_.data();
}

std::optional<std::size_t> WireReader::ReadArraySize(std::string_view bytes, std::size_t& offset) {
    const std::string_view rest = bytes.substr(std::min(offset, bytes.size()));
    const auto head = rest.empty() ? 0 : static_cast<unsigned char>(rest[0]);
    // The short form has the count in its low four bits: 0x93 is an array of 3, and `offset` moves
    // by one. In each form `offset` moves only if the header is complete.
    if (head >> 4 == 9) return offset += 1, head & 15;
    if (head == 0xdc && rest.size() >= 3) return offset += 3, ReadBigEndian<std::uint16_t>(rest.data() + 1);
    if (head == 0xdd && rest.size() >= 5) return offset += 5, ReadBigEndian<std::uint32_t>(rest.data() + 1);
    return std::nullopt;
}

bool WireReader::IsNextEmptyContainer() const {
    return (Next() == Kind::Array || Next() == Kind::Map) && next_->size == 0;
}

// The end counts as a kind of its own, so a read past the last value fails in Take like any other
// mismatch.
WireReader::Kind WireReader::Next() const { return next_ == nodes_.data() + nodes_.size() ? Kind::End : next_->kind; }

const WireReader::Node& WireReader::Take(Kind kind, const char* fault) {
    // Throws before `next_` moves, so the reader still stands at the value that did not fit.
    if (Next() != kind) throw DamagedSave(fault);
    return *next_++;
}

bool WireReader::SkipIfNil() {
    if (Next() != Kind::Nil) return false;
    ++next_;
    return true;
}

bool WireReader::Bool() { return Take(Kind::Bool, "not a flag").integer != 0; }

std::int64_t WireReader::Integer() {
    if (Next() == Kind::Huge) throw DamagedSave("a number too large");
    return Take(Kind::Integer, "not an integer").integer;
}

int WireReader::Int() {
    const std::int64_t value = Integer();
    if (value < std::numeric_limits<int>::min() || value > std::numeric_limits<int>::max()) {
        throw DamagedSave("a number too large");
    }
    return static_cast<int>(value);
}

double WireReader::Double() {
    switch (Next()) {
        // Whole numbers may be stored as integers, so these are accepted as well.
        case Kind::Integer: return static_cast<double>((next_++)->integer);
        case Kind::Huge: return static_cast<double>(static_cast<std::uint64_t>((next_++)->integer));
        case Kind::Float: return (next_++)->real;
        default: return Take(Kind::Double, "not a number").real;
    }
}

float WireReader::Float() { return static_cast<float>(Double()); }

std::string_view WireReader::Text() {
    const Node& node = Take(Kind::Text, "not a text");
    return {node.data, node.size};
}

DateTime WireReader::Time() {
    const Node& node = Take(Kind::Extension, "not a time");
    const char* const data = node.data + 1;
    std::int64_t seconds = 0;
    std::uint64_t nanoseconds = 0;
    // The size includes the byte for the type, and -1 is the type of timestamps. An empty
    // extension is ruled out first, because it has no byte to look at.
    if (node.size == 0 || node.data[0] != -1) throw DamagedSave("not a time");
    switch (node.size - 1) {
        case 4: seconds = ReadBigEndian<std::uint32_t>(data); break;
        case 8:
            nanoseconds = ReadBigEndian<std::uint64_t>(data) >> 34;
            // The low 34 bits are the seconds; the shift above has taken the nanoseconds from the
            // rest.
            seconds = static_cast<std::int64_t>(ReadBigEndian<std::uint64_t>(data) & ((std::uint64_t{1} << 34) - 1));
            break;
        case 12:
            nanoseconds = ReadBigEndian<std::uint32_t>(data);
            seconds = static_cast<std::int64_t>(ReadBigEndian<std::uint64_t>(data + 4));
            break;
        default: throw DamagedSave("not a time");
    }
    constexpr std::int64_t kMinUnixSeconds = -DateTime::kUnixEpochTicks / TimeSpan::kTicksPerSecond;
    constexpr std::int64_t kMaxUnixSeconds =
        (DateTime::kMaxTicks - DateTime::kUnixEpochTicks) / TimeSpan::kTicksPerSecond;
    // Checked in seconds, before the multiplication below, which could overflow with the 64-bit
    // seconds of the longest form.
    if (seconds < kMinUnixSeconds || seconds > kMaxUnixSeconds || nanoseconds >= 1'000'000'000) {
        throw DamagedSave("a time outside the calendar");
    }
    // Nanoseconds are cut down to whole ticks of 100: 250 become 2 ticks.
    return DateTime(DateTime::kUnixEpochTicks + seconds * TimeSpan::kTicksPerSecond +
                        static_cast<std::int64_t>(nanoseconds) / kNanosecondsPerTick,
                    TimeKind::Utc);
}

std::size_t WireReader::Array() { return Take(Kind::Array, "not a list").size; }
std::size_t WireReader::Map() { return Take(Kind::Map, "not a map").size; }

void WireReader::Skip() {
    // `left` counts the values still to pass, so no recursion is needed. For a list of a number
    // and a list of two, it goes from 1 to 2, 1, 2, 1 and 0, which passes five nodes. At the end
    // of the nodes it simply stops.
    for (std::size_t left = 1; left > 0 && next_ != nodes_.data() + nodes_.size(); --left, ++next_) {
        if (next_->kind == Kind::Array) left += next_->size;
        if (next_->kind == Kind::Map) left += 2 * std::size_t{next_->size};
    }
}
