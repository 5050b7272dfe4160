#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string toBase64(std::string_view data);
/// Nothing when the text is not Base64.
std::optional<std::string> fromBase64(std::string_view text);

/// Digests as hexadecimal text in small letters.
std::string md5(std::string_view data);
std::string hmacSha256(std::string_view key, std::string_view data);
/// What signs a form: the MD5 of "name=value&name=value", in the order of the names, with the
/// secret behind it.
std::string signatureOf(const std::map<std::string, std::string>& form, const std::string& secret);

/// XXTEA as the game's server and the settings file use it: the key cut or padded with zeros to 16
/// bytes, the data to whole little-endian words, its length behind them. Empty data stays empty.
std::string encryptXxtea(std::string_view data, std::string_view keyText);
/// Nothing when the data was not made with this key.
std::optional<std::string> decryptXxtea(std::string_view data, std::string_view keyText);

}  // namespace engine
