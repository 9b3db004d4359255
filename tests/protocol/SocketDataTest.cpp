// Frames, and the reader that finds them in the received bytes.
#include "protocol/SocketData.h"

#include <gmock/gmock.h>

#include "core/CodecUtils.h"

namespace {
// The limit in both of the reader's arguments. The lengths 100000 and 100001 in the hex headers
// below are this number and one more, so they have to change with it.
constexpr std::size_t kMaxBytes = 1 << 20;

std::string HeaderFromHex(const char* hex) { return CodecUtils::UnHex(hex); }
}  // namespace

// The header is one byte for the kind, then id, code and body length with four bytes each, highest
// byte first: 256 is 00000100 and -1 is ffffffff.
TEST(SocketData, HasAHeaderOfThirteenBytes) {
    EXPECT_EQ(CodecUtils::Hex(SocketData{256, 0, "abc"}.ToWire()), "00000001000000000000000003616263");
    EXPECT_EQ(CodecUtils::Hex(SocketData{5, -1, ""}.ToWire()), "0000000005ffffffff00000000");
    // 1023 bytes are the longest body sent as it is. From 1024 on it is compressed, and the kind
    // becomes 8.
    EXPECT_EQ(SocketData({1, 0, std::string(1023, 'a')}).ToWire().size(), 13u + 1023);
    const std::string zipped = SocketData{1, 0, std::string(1024, 'a')}.ToWire();
    EXPECT_EQ(zipped[0], 8);
    EXPECT_LT(zipped.size(), 100u);
    SocketReader reader(kMaxBytes, kMaxBytes);
    reader.Add(HeaderFromHex("08000000010000000000000000"));
    EXPECT_TRUE(reader.TakeFrame()) << "an empty body is valid, whatever its kind";
}

TEST(SocketData, SplitStreamGivesTheSameFrames) {
    const std::vector<SocketData> sent{
        {256, 0, "abc"}, {5, 100, ""}, {7, 0, std::string(1023, 'x')}, {8, -2, std::string(1024, 'y')}, {1, 0, "end"}};
    std::string stream;
    for (const auto& frame : sent) stream += frame.ToWire();
    // Cuts the stream at each position, so headers and bodies are split everywhere. The first and
    // last cuts add an empty piece, which must do no harm.
    for (std::size_t cut = 0; cut <= stream.size(); ++cut) {
        SocketReader reader(kMaxBytes, kMaxBytes);
        std::vector<SocketData> received;
        // Frames are taken after each piece, since either one may complete several.
        for (const auto& piece : {stream.substr(0, cut), stream.substr(cut)}) {
            reader.Add(piece);
            while (auto frame = reader.TakeFrame()) received.push_back(std::move(*frame));
        }
        ASSERT_EQ(received.size(), sent.size()) << cut;
        for (std::size_t i = 0; i < sent.size(); ++i) {
            ASSERT_EQ(received[i].msgId, sent[i].msgId);
            ASSERT_EQ(received[i].msgCode, sent[i].msgCode);
            ASSERT_EQ(received[i].pbByteDatas, sent[i].pbByteDatas);
        }
        ASSERT_FALSE(reader.Error());
        ASSERT_EQ(reader.WaitingBytes(), 0u);
    }
}

TEST(SocketData, ReaderStopsAtTheFirstError) {
    // Small when packed but four times the limit when unpacked, so a check of the length in the
    // header cannot stop it.
    const std::string bomb = SocketData::Compress(std::string(4 * kMaxBytes, 'a'));
    std::string cutOff = SocketData{1, 0, std::string(2000, 'a')}.ToWire();
    cutOff.erase(20, 1);  // one byte is missing, so the body ends with the first byte of the next frame
    const struct {
        const char* problem;
        std::string bytes;
        // Empty where the reader has found nothing wrong and just waits for more bytes.
        std::optional<SocketError> error;
    } rows[] = {
        {"unknown kind", HeaderFromHex("01"), SocketError::Type},
        {"negative length", HeaderFromHex("000000000100000000ffffffff"), SocketError::Length},
        {"longer than allowed", HeaderFromHex("00000000010000000000100001"), SocketError::Length},
        {"the longest, not yet here", HeaderFromHex("00000000010000000000100000"), {}},
        {"no gzip", HeaderFromHex("080000000100000000000000036162") + "c", SocketError::Content},
        {"gzip without end",
         HeaderFromHex("0800000001000000000000") + std::string{char(bomb.size() >> 8), char(bomb.size())} + bomb,
         SocketError::Content},
        {"a byte lost", cutOff + SocketData{1, 0, ""}.ToWire(), SocketError::Content},
    };
    for (const auto& row : rows) {
        SocketReader reader(kMaxBytes, kMaxBytes);
        reader.Add(SocketData{9, 0, "before"}.ToWire() + row.bytes);
        ASSERT_TRUE(reader.TakeFrame()) << row.problem;  // the frame before the error is still returned
        EXPECT_FALSE(reader.TakeFrame()) << row.problem;
        EXPECT_EQ(reader.Error(), row.error) << row.problem;
        // Without an error the reader still waits for a body, and the bytes of another frame would
        // be taken for it.
        if (!row.error) continue;
        // After an error nobody knows where the next frame begins, so even a good one must not
        // come out.
        reader.Add(SocketData{9, 0, "after"}.ToWire());
        EXPECT_FALSE(reader.TakeFrame()) << row.problem;
    }
}
