// Bytes as texts, and digests. Bytes are held in a std::string.
#pragma once

#include <string>
#include <string_view>

struct CodecUtils {
    static std::string Hex(std::string_view data);  // two lower-case digits a byte
    static std::string UnHex(
        std::string_view data);  // a last single digit is ignored; std::invalid_argument for no digit
    static std::string Md5(std::string_view data);                               // 16 bytes
    static std::string HmacSha256(std::string_view key, std::string_view data);  // 32 bytes
    static std::string NewGuid();  // random digits in groups of 8-4-4-4-12
};

// Amounts that should not be readable in saves and tables: 12 small letters each. Files hold this form for good, so it
// never changes.
struct DecodeUtil {
    static std::string EncodeToStr(int num);
    static int DecodeToInt(std::string_view str);  // std::invalid_argument for any text that EncodeToStr does not make
    static unsigned EncryptInt(int value);
    static int DecryptInt(unsigned encryptedValue);
};

namespace DecodeUtilExtension {
inline std::string Encode(int num) { return DecodeUtil::EncodeToStr(num); }
inline int Decode(std::string_view str) { return DecodeUtil::DecodeToInt(str); }
}  // namespace DecodeUtilExtension
