#include "net/accounts/SecurePlayerPrefs.h"
#include "base/text.h"
#include "engine/bundles/Digest.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/argumentErrors.h"
#include "foundation/logging/DebugLog.h"
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace Diza {

namespace {

constexpr int DesBlock = 8;  // in bytes, for the key too

unsigned char* RawBytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

/// Returns nothing when the padding of a deciphered text is wrong.
std::optional<std::string> RunDes(bool enciphers, std::string input, std::string_view password, std::string salt) {
    std::string key(DesBlock, '\0');
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), RawBytes(salt), DesBlock,
                                DESEncryption::Iterations, DesBlock, RawBytes(key)))
        return {};
    // Triple DES with one key three times is DES, which OpenSSL otherwise offers only through a plug-in.
    key += key + key;
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string output(input.size() + DesBlock, '\0');
    int size = 0;
    int last = 0;
    if (!cipher ||
        !EVP_CipherInit_ex(cipher.get(), EVP_des_ede3_cbc(), nullptr, RawBytes(key), RawBytes(salt), enciphers) ||
        !EVP_CipherUpdate(cipher.get(), RawBytes(output), &size, RawBytes(input), static_cast<int>(input.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), RawBytes(output) + size, &last))
        return {};
    output.resize(static_cast<size_t>(size + last));
    return output;
}

std::string CipherPassword(std::string_view password, std::string_view deviceId) {
    return SecurePlayerPrefs::GenerateMD5(std::string(deviceId).append(password));
}

}  // namespace

std::string DESEncryption::Encrypt(std::string_view plainText, std::string_view password) {
    if (password.empty()) throw ArgumentNullException("password");
    std::string salt(DesBlock, '\0');
    const auto bytes =
        RAND_bytes(RawBytes(salt), DesBlock) == 1 ? RunDes(true, std::string(plainText), password, salt) : std::nullopt;
    if (!bytes) throw GameError("the device can't encipher");
    return Base64(salt + *bytes);
}

bool DESEncryption::TryDecrypt(std::string_view cipherText, std::string_view password, std::string& plainText) {
    plainText.clear();
    if (cipherText.empty() || password.empty()) return false;
    const std::string bytes = FromBase64(cipherText).value_or("");
    const auto text = bytes.size() > DesBlock
                          ? RunDes(false, bytes.substr(DesBlock), password, bytes.substr(0, DesBlock))
                          : std::nullopt;
    // One wrong key in 256 still gives valid padding, but hardly ever valid UTF-8.
    if (!text || ToUtf8(ToUtf16(*text)) != *text) {
        DebugLog::Warning("A stored value could not be deciphered");
        return false;
    }
    plainText = *text;
    return true;
}

void SecurePlayerPrefs::SetString(std::string_view key, std::string_view value, std::string_view password,
                                  std::string_view deviceId) {
    engine::KeyValueStore::SetText(GenerateMD5(key), DESEncryption::Encrypt(value, CipherPassword(password, deviceId)));
}

std::string SecurePlayerPrefs::GetString(std::string_view key, std::string_view password, std::string_view deviceId) {
    std::string value;
    DESEncryption::TryDecrypt(engine::KeyValueStore::GetText(GenerateMD5(key)), CipherPassword(password, deviceId),
                              value);
    return value;
}

std::string SecurePlayerPrefs::GetString(std::string_view key, std::string_view defaultValue, std::string_view password,
                                         std::string_view deviceId) {
    return HasKey(key) ? GetString(key, password, deviceId) : std::string(defaultValue);
}

bool SecurePlayerPrefs::HasKey(std::string_view key) { return engine::KeyValueStore::Has(GenerateMD5(key)); }

void SecurePlayerPrefs::DeleteKey(std::string_view key) { engine::KeyValueStore::Delete(GenerateMD5(key)); }

std::string SecurePlayerPrefs::GenerateMD5(std::string_view text) { return ToUpper(engine::Md5(text)); }

}  // namespace Diza
