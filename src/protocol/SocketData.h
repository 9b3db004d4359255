// One frame of the connection between client and server: a header of 13 bytes, then the body, which is a message.
//     kind (one byte: 0 plain, 8 gzip), message id, result code, length of the body (32 bits each, big-endian)
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct SocketData {
    static constexpr std::size_t ZIP_LENGTH = 1024;  // bytes; bodies of at least this length are sent as gzip
    static constexpr std::size_t kHeaderBytes = 13;

    int msgId = 0;
    int msgCode = 0;          // a RetCode; 0 in requests
    std::string pbByteDatas;  // the message, unpacked

    std::string MsgName() const;  // "" for an unknown id
    std::string ToWire() const;

    static std::string Compress(std::string_view rawData);
    // None if the data is no complete gzip stream or unpacks to more than `limit` bytes.
    static std::optional<std::string> Decompress(std::string_view zippedData, std::size_t limit);
};

// Why a connection ended. Players never see the numbers, but logs and crash trails contain them.
enum class SocketError {
    Write = 1,  // nothing can be sent
    Read = 3,
    Closed = 4,   // the other side has closed the connection
    Type = 5,     // a frame has an unknown kind
    Length = 6,   // a frame claims to be impossibly long
    Content = 8,  // a frame cannot be unpacked
    NoReply = 9,  // no reply came to TestReq or to a purchase
    NoHeartbeat = 10
};

// Cuts frames out of a stream. It stores only data that has arrived, whatever length a frame claims, and stops reading
// at the first error.
class SocketReader {
public:
    SocketReader(std::size_t maxPackedBytes, std::size_t maxUnpackedBytes)
        : maxPackedBytes_(maxPackedBytes), maxUnpackedBytes_(maxUnpackedBytes) {}

    void Add(std::string_view bytes) { bytes_ += bytes; }
    std::optional<SocketData> TakeFrame();  // returns nothing until a frame is complete, and nothing after an error
    std::optional<SocketError> Error() const { return error_; }
    std::size_t WaitingBytes() const { return bytes_.size() - readOffset_; }

private:
    std::optional<SocketData> StopWithError(SocketError error);
    int ReadNumber(std::size_t offset) const;

    std::size_t maxPackedBytes_, maxUnpackedBytes_;
    std::string bytes_;
    std::size_t readOffset_ = 0;
    std::optional<SocketError> error_;
};
