/*
 * Converts bytes to and from hexadecimal text, computes digests with OpenSSL, makes random ids and
 * turns ints into scrambled text and back. The digests are raw bytes; pass them to Hex for
 * readable text. DecodeToInt reverses EncodeToStr and rejects text that EncodeToStr wouldn't have
 * produced.
 */
#include "core/CodecUtils.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <cstdint>
#include <random>
#include <stdexcept>

std::string CodecUtils::Hex(std::string_view data) {
    std::string text;
    for (const char c : data) {
        // Without the cast, a byte above 127 could be negative and index outside the digits.
        const auto byte = static_cast<unsigned char>(c);
        text += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    }
    return text;
}

std::string CodecUtils::UnHex(std::string_view data) {
    const auto digitValue = [](char c) {
        // `c | 32` turns a capital letter into a small one.
        if (c >= '0' && c <= '9') return c - '0';
        if ((c | 32) >= 'a' && (c | 32) <= 'f') return (c | 32) - 'a' + 10;
        throw std::invalid_argument("not a hexadecimal digit");
    };
    std::string bytes;
    // "4a" gives 4 * 16 + 10 = 74. An odd last character is ignored.
    for (std::size_t i = 0; i + 1 < data.size(); i += 2)
        bytes += static_cast<char>(digitValue(data[i]) * 16 + digitValue(data[i + 1]));
    return bytes;
}

std::string CodecUtils::Md5(std::string_view data) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(data.data(), data.size(), digest, &length, EVP_md5(), nullptr)) throw std::runtime_error("no MD5");
    // The length is passed because a digest may contain zero bytes.
    return {reinterpret_cast<char*>(digest), length};
}

std::string CodecUtils::HmacSha256(std::string_view key, std::string_view data) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
              reinterpret_cast<const unsigned char*>(data.data()), data.size(), digest, &length)) {
        throw std::runtime_error("no HMAC");
    }
    return {reinterpret_cast<char*>(digest), length};
}

std::string CodecUtils::NewGuid() {
    std::random_device random;
    std::string id = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";  // "4" and "y" (8, 9, a or b) mark a random id
    for (char& c : id) {
        const unsigned digit = random() & 15;
        // The new digit is never "y", so the next test sees only the template's own "y".
        if (c == 'x') c = "0123456789abcdef"[digit];
        if (c == 'y') c = "89ab"[digit & 3];
    }
    return id;
}

// Each step can be undone: the multipliers are odd, and x ^= x >> 16 is its own inverse. Different
// ints therefore never share a result.
unsigned DecodeUtil::EncryptInt(int value) {
    std::uint32_t x = static_cast<std::uint32_t>(value) * 0x9E3779B1u + 0x3C6EF372u;
    x ^= x >> 16;
    x *= 0x85EBCA6Bu;
    return x ^ (x >> 16);
}

// Undoes EncryptInt's steps in reverse order, multiplying by the inverses of its factors modulo
// 2^32. Change both functions together.
int DecodeUtil::DecryptInt(unsigned encryptedValue) {
    std::uint32_t x = encryptedValue;
    x ^= x >> 16;
    x *= 0xA5CB9243u;
    x ^= x >> 16;
    return static_cast<int>((x - 0x3C6EF372u) * 0x0E8B2F51u);
}

namespace {
// Appends a letter from "a" to "p" for every four bits, the highest bits first.
void AppendLetters(std::string& text, std::uint32_t number, int letterCount) {
    while (letterCount-- > 0) text += static_cast<char>('a' + (number >> (4 * letterCount) & 15));
}
}  // namespace

std::string DecodeUtil::EncodeToStr(int num) {
    std::string text;
    AppendLetters(text, EncryptInt(num), 8);
    // Four check letters, computed from the plain number, follow the eight letters of the
    // scrambled one.
    AppendLetters(text, ((static_cast<std::uint32_t>(num) ^ 0x5BD1E995u) * 0x27D4EB2Fu) >> 16, 4);
    return text;
}

int DecodeUtil::DecodeToInt(std::string_view str) {
    std::uint32_t encrypted = 0;
    // Wrong characters or a wrong length aren't noticed here, but by the comparison below.
    for (const char c : str.substr(0, 8)) encrypted = encrypted << 4 | static_cast<std::uint32_t>(c - 'a');
    const int num = DecryptInt(encrypted);
    // Without this check, a damaged price could make something free.
    if (EncodeToStr(num) != str) throw std::invalid_argument("not an encoded amount");
    return num;
}
