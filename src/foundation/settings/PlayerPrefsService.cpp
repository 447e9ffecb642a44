#include "foundation/settings/PlayerPrefsService.h"

#include <openssl/evp.h>

#include "base/OrderedMap.h"
#include "base/numbers.h"
#include "base/text.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/services/StandIns.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "foundation/Foundation.h"

namespace Diza {

namespace {

using engine::Log;
using engine::LogType;

/// std::monostate stands for a value whose type in the file is unknown. It is not written back.
using Stored = std::variant<std::monostate, std::string, int32_t, int64_t, float, bool>;

constexpr std::string_view typeNames[] = {
    "", "System.String", "System.Int32", "System.Int64", "System.Single", "System.Boolean"};

constexpr std::string_view EntrySeparator = " ; ";
constexpr std::string_view FieldSeparator = " : ";
const std::vector<std::string> seperators = {";", ":"};

constexpr std::string_view KeyStart = "DzPr";  // the build's half of the cipher key

std::string TextOf(const Stored& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* number = std::get_if<int32_t>(&value)) return std::to_string(*number);
    if (const auto* big = std::get_if<int64_t>(&value)) return std::to_string(*big);
    if (const auto* real = std::get_if<float>(&value)) return ShortestText(*real);
    if (const auto* flag = std::get_if<bool>(&value)) return *flag ? "True" : "False";
    return {};
}

/// Returns nothing when the text is not a value of this type.
std::optional<Stored> Parse(const std::string& type, const std::string& text) {
    if (type == "System.String") return text;
    if (type == "System.Int32") {
        if (const auto number = ParseInt(text)) return *number;
    } else if (type == "System.Int64") {
        if (const auto number = ParseLong(text)) return *number;
    } else if (type == "System.Single") {
        // Older files have the comma of the device's language.
        if (const auto number = ParseDouble(ReplaceAll(text, ",", "."))) return static_cast<float>(*number);
    } else if (type == "System.Boolean") {
        const std::string_view word = Trim(text);
        if (EqualsIgnoringCase(word, "True")) return true;
        if (EqualsIgnoringCase(word, "False")) return false;
    } else {
        Log::Write(LogType::Error, nullptr, "Unsupported type: {0}", type);
        return Stored();
    }
    return std::nullopt;
}

/// DES in CBC mode, which is triple DES with three equal keys. Returns nothing when the text can't be deciphered.
std::optional<std::string> Cipher(std::string_view text, const std::string& bytes, bool isEnciphering) {
    const std::string key = bytes + bytes + bytes;
    const auto* keyBytes = reinterpret_cast<const unsigned char*>(key.data());
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    std::string result(text.size() + 16, '\0');
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int size = 0, rest = 0;
    if (!context || !EVP_CipherInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, keyBytes, keyBytes, isEnciphering) ||
        !EVP_CipherUpdate(context.get(), out, &size, reinterpret_cast<const unsigned char*>(text.data()),
                          static_cast<int>(text.size())) ||
        !EVP_CipherFinal_ex(context.get(), out + size, &rest))
        return std::nullopt;
    result.resize(static_cast<size_t>(size + rest));
    return result;
}

std::string DeviceId() {
    return engine::Player::Exists() ? engine::Player::Current().Part<engine::DeviceStandIn>().UniqueId() : "";
}

class Preferences {
public:
    /// Does nothing from the second call on.
    void ReadOnce() {
        if (std::exchange(_isRead, true)) return;
        const std::string folder = engine::Folders::Persistent();
        _fileName = folder + "/PlayerPrefs.txt";
        _secureFileName = folder + "/AdvancedPlayerPrefs.txt";
        _bytes = std::string(KeyStart) + DeviceId().substr(0, 4);
        _bytes.resize(8, '0');
        Read();
    }

    OrderedMap<std::string, Stored> playerPrefsHashtable;
    bool hashTableChanged = false;
    bool wasEncrypted = false;
    bool securityModeEnabled = false;

    void Set(std::string_view key, Stored value) {
        playerPrefsHashtable.Set(key, std::move(value));
        hashTableChanged = true;
    }

    void Flush() const {
        if (!hashTableChanged) return;
        std::string text;
        for (const auto& [key, value] : playerPrefsHashtable) {
            if (std::holds_alternative<std::monostate>(value)) continue;
            if (!text.empty()) text += EntrySeparator;
            (text += PlayerPrefsService::EscapeNonSeperators(key, seperators)) += FieldSeparator;
            (text += PlayerPrefsService::EscapeNonSeperators(TextOf(value), seperators)) += FieldSeparator;
            text += typeNames[value.index()];
        }
        if (securityModeEnabled && !text.empty()) text = Base64(Cipher(text, _bytes, true).value());
        try {
            engine::WriteFile(securityModeEnabled ? _secureFileName : _fileName, text);
        } catch (const GameError&) {
            Log::Write(LogType::Warning, nullptr, "PlayerPrefs::Flush() opening file for writing failed: {0}",
                       _fileName);
            return;
        }
        // Only after a successful write: until then the other file may be the only intact one.
        std::error_code missing;
        std::filesystem::remove(securityModeEnabled ? _fileName : _secureFileName, missing);
    }

private:
    void Read() {
        if (const auto secure = engine::ReadOwnFile(_secureFileName)) {
            const auto bytes = FromBase64(*secure);
            const auto text = bytes && !bytes->empty() ? Cipher(*bytes, _bytes, false) : bytes;
            if (text) {
                wasEncrypted = true;
                return Parse(*text);
            }
            Log::Write(LogType::Warning, nullptr, "{0} can't be deciphered", _secureFileName);
            engine::SetAside(_secureFileName);
        }
        Parse(engine::ReadOwnFile(_fileName).value_or(""));
    }

    void Parse(std::string_view text) {
        if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // a text editor's byte-order mark
        if (text.ends_with('\n')) text.remove_suffix(1);
        if (text.ends_with('\r')) text.remove_suffix(1);
        for (const std::string& entry : Split(text, EntrySeparator)) {
            if (entry.empty()) continue;
            const std::vector<std::string> fields = Split(entry, FieldSeparator);
            if (fields.size() != 3)
                Log::Write(LogType::Warning, nullptr, "PlayerPrefs::Deserialize() parameterContent has {0} elements",
                           fields.size());
            if (fields.size() < 3) continue;
            const std::string key = PlayerPrefsService::DeEscapeNonSeperators(fields[0], seperators);
            auto value = Diza::Parse(fields[2], PlayerPrefsService::DeEscapeNonSeperators(fields[1], seperators));
            if (value)
                playerPrefsHashtable.Set(key, std::move(*value));
            else
                Log::Write(LogType::Warning, nullptr, "the stored value of {0} is no {1}", key, fields[2]);
        }
    }

    bool _isRead = false;
    std::string _fileName;
    std::string _secureFileName;
    std::string _bytes;  // the cipher key, which is also the initialisation vector
};

Preferences& Table() {
    auto& table = Foundation::Current().Part<Preferences>();
    table.ReadOnce();
    return table;
}

template <class T>
T Get(std::string_view key) {
    const Stored* value = Table().playerPrefsHashtable.Find(key);
    const T* own = value ? std::get_if<T>(value) : nullptr;
    return own ? *own : T();
}

template <class T>
T Get(std::string_view key, T defaultValue) {
    const Stored* value = Table().playerPrefsHashtable.Find(key);
    if (!value) Table().Set(key, defaultValue);
    const T* own = value ? std::get_if<T>(value) : nullptr;
    return own ? *own : defaultValue;
}

}  // namespace

bool PlayerPrefsService::HasKey(std::string_view key) { return Table().playerPrefsHashtable.Has(key); }

void PlayerPrefsService::DeleteKey(std::string_view key) {
    Table().playerPrefsHashtable.Remove(key);
    Table().hashTableChanged = true;
}

void PlayerPrefsService::DeleteAll() {
    Table().playerPrefsHashtable.Clear();
    Table().hashTableChanged = true;
}

void PlayerPrefsService::RenameAll(const std::function<std::string(const std::string& key)>& newKey) {
    OrderedMap<std::string, Stored> renamed;
    for (auto& [key, value] : Table().playerPrefsHashtable) renamed.Set(newKey(key), std::move(value));
    Table().playerPrefsHashtable = std::move(renamed);
    Table().hashTableChanged = true;
}

void PlayerPrefsService::SetString(std::string_view key, std::string_view value) {
    Table().Set(key, std::string(value));
}
void PlayerPrefsService::SetInt(std::string_view key, int32_t value) { Table().Set(key, value); }
void PlayerPrefsService::SetLong(std::string_view key, int64_t value) { Table().Set(key, value); }
void PlayerPrefsService::SetFloat(std::string_view key, float value) { Table().Set(key, value); }
void PlayerPrefsService::SetBool(std::string_view key, bool value) { Table().Set(key, value); }

std::optional<std::string> PlayerPrefsService::GetString(std::string_view key) {
    const Stored* value = Table().playerPrefsHashtable.Find(key);
    return value ? std::optional(TextOf(*value)) : std::nullopt;
}
int32_t PlayerPrefsService::GetInt(std::string_view key) { return Get<int32_t>(key); }
int64_t PlayerPrefsService::GetLong(std::string_view key) { return Get<int64_t>(key); }
float PlayerPrefsService::GetFloat(std::string_view key) { return Get<float>(key); }
bool PlayerPrefsService::GetBool(std::string_view key) { return Get<bool>(key); }

std::string PlayerPrefsService::GetString(std::string_view key, std::string_view defaultValue) {
    if (const auto text = GetString(key)) return *text;
    SetString(key, defaultValue);
    return std::string(defaultValue);
}
int32_t PlayerPrefsService::GetInt(std::string_view key, int32_t defaultValue) { return Get(key, defaultValue); }
int64_t PlayerPrefsService::GetLong(std::string_view key, int64_t defaultValue) { return Get(key, defaultValue); }
float PlayerPrefsService::GetFloat(std::string_view key, float defaultValue) { return Get(key, defaultValue); }
bool PlayerPrefsService::GetBool(std::string_view key, bool defaultValue) { return Get(key, defaultValue); }

void PlayerPrefsService::Flush() { Table().Flush(); }

void PlayerPrefsService::EnableEncryption(bool isEnabled) { Table().securityModeEnabled = isEnabled; }

bool PlayerPrefsService::WasReadPlayerPrefsFileEncrypted() { return Table().wasEncrypted; }

std::string PlayerPrefsService::EscapeNonSeperators(std::string_view text, const std::vector<std::string>& seperators) {
    std::string escaped = ReplaceAll(text, "\\", "\\\\");
    for (const std::string& seperator : seperators) escaped = ReplaceAll(escaped, seperator, "\\" + seperator);
    return escaped;
}

std::string PlayerPrefsService::DeEscapeNonSeperators(std::string_view text,
                                                      const std::vector<std::string>& seperators) {
    std::string plain(text);
    for (const std::string& seperator : seperators) plain = ReplaceAll(plain, "\\" + seperator, seperator);
    return ReplaceAll(plain, "\\\\", "\\");
}

}  // namespace Diza
