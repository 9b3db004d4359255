/*
 * Turns messages into frames and cuts frames back out of a byte stream. ToWire compresses long
 * bodies and puts the header in front. On the other side, a SocketReader collects bytes through
 * Add, and TakeFrame is called until it returns nothing; Error then tells whether it waits for
 * more data or has given up. Both directions rely on the same header offsets, so a change to the
 * layout must be made in ToWire and TakeFrame together.
 */
#include "protocol/SocketData.h"

#include <zlib.h>

#include <algorithm>
#include <cstdint>
#include <stdexcept>

#include "protocol/Messages.h"

namespace {
constexpr char kPlain = 0, kZipped = 8;
constexpr int kGzipWindowBits = 15 + 16;  // the largest window, with a gzip header

// The cast keeps the lowest 8 bits after each shift, so 258 becomes the bytes 0, 0, 1, 2.
void AppendNumber(std::string& bytes, std::uint32_t number) {
    for (const int shift : {24, 16, 8, 0}) bytes += static_cast<char>(number >> shift);
}

// zlib declares its input pointer without const but does not write through it.
Bytef* ZlibInput(std::string_view bytes) { return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data())); }
}  // namespace

std::string SocketData::MsgName() const { return proto::MsgId_Name(static_cast<proto::MsgId>(msgId)); }

std::string SocketData::ToWire() const {
    const bool zipped = pbByteDatas.size() >= ZIP_LENGTH;
    const std::string packed = zipped ? Compress(pbByteDatas) : "";
    const std::string& body = zipped ? packed : pbByteDatas;
    std::string bytes;
    bytes.reserve(kHeaderBytes + body.size());
    bytes += zipped ? kZipped : kPlain;
    AppendNumber(bytes, static_cast<std::uint32_t>(msgId));
    AppendNumber(bytes, static_cast<std::uint32_t>(msgCode));
    AppendNumber(bytes, static_cast<std::uint32_t>(body.size()));
    return bytes += body;
}

std::string SocketData::Compress(std::string_view rawData) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzipWindowBits, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("no gzip");
    // deflateBound gives enough room for the whole result, so a single deflate call with Z_FINISH
    // completes the stream.
    std::string packed(deflateBound(&stream, rawData.size()), '\0');
    stream.next_in = ZlibInput(rawData);
    stream.avail_in = static_cast<uInt>(rawData.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> SocketData::Decompress(std::string_view zippedData, std::size_t limit) {
    z_stream stream{};
    if (inflateInit2(&stream, kGzipWindowBits) != Z_OK) return {};
    stream.next_in = ZlibInput(zippedData);
    stream.avail_in = static_cast<uInt>(zippedData.size());
    std::string bytes;
    char chunk[16 * 1024];
    int result = Z_OK;
    // The limit is checked after each chunk, so tiny input that unpacks to a huge size costs at
    // most one chunk more than the limit. Truncated input ends the loop too: inflate then reports
    // Z_BUF_ERROR because it can make no progress.
    while (result == Z_OK && bytes.size() <= limit) {
        stream.next_out = reinterpret_cast<Bytef*>(chunk);
        stream.avail_out = sizeof chunk;
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.append(chunk, sizeof chunk - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END || bytes.size() > limit) return {};
    return bytes;
}

int SocketReader::ReadNumber(std::size_t offset) const {
    std::uint32_t number = 0;
    // Without the cast to unsigned char, bytes from 0x80 up could be sign-extended and spoil the
    // higher bits.
    for (std::size_t i = 0; i < 4; ++i)
        number = number << 8 | static_cast<unsigned char>(bytes_[readOffset_ + offset + i]);
    return static_cast<int>(number);
}

std::optional<SocketData> SocketReader::StopWithError(SocketError error) {
    error_ = error;
    // Unlike clear(), the swap also frees the memory.
    std::string().swap(bytes_);
    readOffset_ = 0;
    return {};
}

std::optional<SocketData> SocketReader::TakeFrame() {
    if (error_ || WaitingBytes() == 0) return {};
    const char kind = bytes_[readOffset_];
    if (kind != kPlain && kind != kZipped) return StopWithError(SocketError::Type);
    if (WaitingBytes() < SocketData::kHeaderBytes) return {};
    const int length = ReadNumber(9);
    // A length of 2^31 or more arrives here as a negative number. It must be refused before it is
    // added to the header size.
    if (length < 0 || static_cast<std::size_t>(length) > maxPackedBytes_) return StopWithError(SocketError::Length);
    if (WaitingBytes() < SocketData::kHeaderBytes + length) return {};

    SocketData frame{ReadNumber(1), ReadNumber(5), {}};
    const std::string_view body = std::string_view(bytes_).substr(readOffset_ + SocketData::kHeaderBytes, length);
    // An empty body is accepted even with the gzip kind, as Decompress would reject it as an
    // incomplete stream.
    if (kind == kPlain || length == 0) {
        frame.pbByteDatas = body;
    } else if (auto unpacked = SocketData::Decompress(body, maxUnpackedBytes_)) {
        frame.pbByteDatas = std::move(*unpacked);
    } else {
        return StopWithError(SocketError::Content);
    }
    readOffset_ += SocketData::kHeaderBytes + length;
    if (readOffset_ == bytes_.size()) {
        bytes_.clear();
        readOffset_ = 0;
        // Otherwise the memory of one large frame would never be freed.
        if (bytes_.capacity() > 64 * 1024) bytes_.shrink_to_fit();
    } else if (readOffset_ > bytes_.size() / 2) {
        // Erasing moves the remaining bytes to the front. Waiting until more than half is used up
        // means that fewer bytes are moved than dropped.
        bytes_.erase(0, readOffset_);
        readOffset_ = 0;
    }
    return frame;
}
