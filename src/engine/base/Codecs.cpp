/*
 * Turns bytes into text forms and back, and makes digests, signatures and ciphertext. Base64 and
 * the digests go through OpenSSL, while the XXTEA cipher is worked out here on vectors of 32-bit
 * words that toWords packs and toBytes unpacks. Encryption hides the data's length in a last word,
 * and decryption judges its own result by that word. Nothing is kept between calls.
 */
#include "engine/base/Codecs.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <vector>

namespace engine {

namespace {

using Words = std::vector<uint32_t>;
using Key = std::array<uint32_t, 4>;

const unsigned char* bytes(std::string_view data) {
    return reinterpret_cast<const unsigned char*>(data.data());
}

std::string toHex(const unsigned char* digest, unsigned size) {
    constexpr char DIGITS[] = "0123456789abcdef";
    std::string text;
    for (unsigned i = 0; i < size; ++i) {
        text += DIGITS[digest[i] >> 4];
        text += DIGITS[digest[i] & 15];
    }
    return text;
}

// Byte 0 lands in the lowest bits whatever the machine's byte order, and a part-filled last word
// keeps zeros on top: the bytes 1 2 3 4 5 give 0x04030201 and 0x00000005.
Words toWords(std::string_view data) {
    Words words((data.size() + 3) / 4);
    for (size_t i = 0; i < data.size(); ++i)
        words[i / 4] |= uint32_t{bytes(data)[i]} << (i % 4 * 8);
    return words;
}

std::string toBytes(const Words& words) {
    std::string data(words.size() * 4, '\0');
    for (size_t i = 0; i < data.size(); ++i)
        data[i] = static_cast<char>(words[i / 4] >> (i % 4 * 8));
    return data;
}

Key toKey(std::string_view text) {
    std::string padded(text.substr(0, 16));
    // Exactly 16 bytes make exactly four words, so the copy below fills the key and can't run past
    // it.
    padded.resize(16);
    Key key;
    std::ranges::copy(toWords(padded), key.begin());
    return key;
}

constexpr uint32_t DELTA = 0x9E3779B9;

/// What a word is changed by: a mix of its neighbours, the round and the key.
uint32_t mix(uint32_t before, uint32_t after, uint32_t sum, size_t place, const Key& key) {
    return (((before >> 5) ^ (after << 2)) + ((after >> 3) ^ (before << 4))) ^
           ((sum ^ after) + (key[(place & 3) ^ ((sum >> 2) & 3)] ^ before));
}

}  // namespace

std::string toBase64(std::string_view data) {
    // EVP_EncodeBlock puts a zero byte behind the letters, hence the one extra; the resize to the
    // length it returns drops it again. Four bytes of data give 8 letters in a buffer of 9.
    std::string text((data.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes(data),
                                static_cast<int>(data.size())));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    constexpr std::string_view LETTERS =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    const size_t letters = std::min(text.find_first_not_of(LETTERS), text.size());
    const size_t padding = text.size() - letters;
    // The padding is limited to two before it measures the view of "==", which would otherwise
    // reach past the literal.
    if (text.size() % 4 || padding > 2 || text.substr(letters) != std::string_view("==", padding))
        return {};
    std::string data(text.size() / 4 * 3, '\0');
    EVP_DecodeBlock(reinterpret_cast<unsigned char*>(data.data()), bytes(text),
                    static_cast<int>(text.size()));
    // The decoder counts each "=" as a zero byte: "QQ==" comes back as three bytes, of which one
    // is data.
    data.resize(data.size() - padding);
    return data;
}

std::string md5(std::string_view data) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(data.data(), data.size(), digest, &size, EVP_md5(), nullptr);
    return toHex(digest, size);
}

std::string hmacSha256(std::string_view key, std::string_view data) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), bytes(data), data.size(), digest,
         &size);
    return toHex(digest, size);
}

std::string signatureOf(const std::map<std::string, std::string>& form, const std::string& secret) {
    std::string text;
    for (const auto& [name, value] : form) text += (text.empty() ? "" : "&") + name + "=" + value;
    return md5(text + secret);
}

std::string encryptXxtea(std::string_view data, std::string_view keyText) {
    if (data.empty()) return {};
    const Key key = toKey(keyText);
    Words words = toWords(data);
    // The extra word also means that even one byte of data makes two words, so a word has a
    // neighbour other than itself. Decryption refuses less than 8 bytes to match.
    words.push_back(static_cast<uint32_t>(data.size()));
    const size_t last = words.size() - 1;
    uint32_t sum = 0;
    // Short data gets more rounds: 2 words take 32, and from 53 words on it is 6.
    for (size_t rounds = 6 + 52 / words.size(); rounds > 0; --rounds) {
        sum += DELTA;
        // Words change in place, so each sees a left neighbour already changed in this round,
        // except word 0. Decryption must therefore undo them from last to first.
        for (size_t i = 0; i <= last; ++i)
            words[i] += mix(words[i ? i - 1 : last], words[i < last ? i + 1 : 0], sum, i, key);
    }
    return toBytes(words);
}

std::optional<std::string> decryptXxtea(std::string_view data, std::string_view keyText) {
    if (data.empty()) return std::string();
    if (data.size() % 4 || data.size() < 8) return {};
    const Key key = toKey(keyText);
    Words words = toWords(data);
    const size_t last = words.size() - 1;
    // Starts from the sum that encryption ended with and takes the rounds back until it is 0; the
    // count of rounds must come from the same formula.
    for (uint32_t sum = static_cast<uint32_t>(6 + 52 / words.size()) * DELTA; sum; sum -= DELTA)
        for (size_t i = last + 1; i-- > 0;)
            words[i] -= mix(words[i ? i - 1 : last], words[i < last ? i + 1 : 0], sum, i, key);
    const size_t size = words.back();
    // The length must end within the last data word: with two data words only 5 to 8 pass. A wrong
    // key nearly always yields a number outside that range.
    if (size > last * 4 || size + 3 < last * 4) return {};
    return toBytes(words).substr(0, size);
}

}  // namespace engine
