// One frame of the line between the game and its server: a head of 13 bytes, then a message.
//     kind (0 plain, 8 gzip), message id, result code, length of the body; numbers are 32 bits, highest byte first
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct SocketData {
    static constexpr std::size_t ZIP_LENGTH = 1024;  // from here on a body travels as gzip
    static constexpr std::size_t kHead = 13;

    int msgId = 0;
    int msgCode = 0;          // RetCode; 0 from the game
    std::string pbByteDatas;  // the message, unpacked

    std::string MsgName() const;  // of the id; "" for one that has none
    std::string ToWire() const;

    static std::string Compress(std::string_view rawData);
    // Nothing for bytes that are no whole gzip stream, and for one that unpacks to more than `limit`.
    static std::optional<std::string> Decompress(std::string_view zippedData, std::size_t limit);
};

// What ends a link. The game tells its players nothing of the numbers, but its logs and trails do.
enum class SocketError {
    Write = 1,  // nothing can be sent
    Read = 3,
    Closed = 4,    // by the other side
    Type = 5,      // a frame of no known kind
    Length = 6,    // ... that is impossibly long
    Content = 8,   // ... that cannot be unpacked
    NoAnswer = 9,  // to the probe
    NoHeartbeat = 10
};

// Cuts frames out of a stream. It holds what arrived and nothing more, whatever lengths the stream claims; the first
// error is the last thing that it reads.
class SocketReader {
public:
    SocketReader(std::size_t wireLimit, std::size_t unpackedLimit)
        : wireLimit_(wireLimit), unpackedLimit_(unpackedLimit) {}

    void Add(std::string_view bytes) { bytes_ += bytes; }
    std::optional<SocketData> Next();  // nothing until a frame is whole, and after an error
    std::optional<SocketError> Error() const { return error_; }
    std::size_t Waiting() const { return bytes_.size() - read_; }

private:
    std::optional<SocketData> Fail(SocketError error);
    int Number(std::size_t place) const;

    std::size_t wireLimit_, unpackedLimit_;
    std::string bytes_;
    std::size_t read_ = 0;
    std::optional<SocketError> error_;
};
