// Hexadecimal texts, digests, random ids and encoded amounts. Bytes are passed as std::string.
#pragma once

#include <string>
#include <string_view>

struct CodecUtils {
    static std::string Hex(std::string_view data);  // two lower-case digits per byte
    // Ignores a single digit at the end. Throws std::invalid_argument for a character that is not a digit.
    static std::string UnHex(std::string_view data);
    static std::string Md5(std::string_view data);                               // returns 16 bytes
    static std::string HmacSha256(std::string_view key, std::string_view data);  // returns 32 bytes
    static std::string NewGuid();  // random hexadecimal digits in groups of 8-4-4-4-12
};

// Encodes amounts that should not be readable in saves and tables, as 12 lower-case letters each. Existing files
// contain them, so the encoding must never change.
struct DecodeUtil {
    static std::string EncodeToStr(int num);
    static int DecodeToInt(std::string_view str);  // throws std::invalid_argument unless EncodeToStr made this text
    static unsigned EncryptInt(int value);
    static int DecryptInt(unsigned encryptedValue);
};

namespace DecodeUtilExtension {
inline std::string Encode(int num) { return DecodeUtil::EncodeToStr(num); }
inline int Decode(std::string_view str) { return DecodeUtil::DecodeToInt(str); }
}  // namespace DecodeUtilExtension
