#include "gameserver/game/Files.h"
#include "engine/bundles/Digest.h"
#include "engine/storage/files.h"
#include "gameserver/game/Game.h"

namespace gameserver {

namespace {

/// Whether a client's text is safe as a part of a path.
bool IsPlainName(std::string_view name) {
    return !name.empty() && !name.starts_with('.') && std::ranges::all_of(name, [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_' || letter == '-' || letter == '.';
    });
}

}  // namespace

const Json& Files::Configuration(int64_t now) {
    if (now / SecondsPerDay == _day) return _configuration;
    Json configuration = _world.Configuration();
    for (const Rules::ConfigurationStep& configure : _rules.configuring) configure(configuration, _world);
    for (const Rules::CalendarStep& fill : _rules.calendar) fill(configuration, worldBegan, now);
    std::string text = JsonText(configuration);
    _hash = engine::Md5(text);
    _textsByHash[_hash] = std::move(text);
    _day = now / SecondsPerDay;
    return _configuration = std::move(configuration);
}

std::filesystem::path Files::TextsFile(const std::string& locale) const {
    return _world.Content() / "resources" / ("Localization." + locale + ".txt");
}

bool Files::HasTexts(const std::string& locale) const { return IsPlainName(locale) && exists(TextsFile(locale)); }

Json Files::TextsIn(const std::string& locale) const {
    const std::filesystem::path file = TextsFile(HasTexts(locale) ? locale : "en");
    return ParseJson(engine::ReadFile(file).value_or("{}"), file.native());
}

Answer Files::Page(const std::string& locale, const std::string& key) const {
    const Json texts = TextsIn(locale);
    if (!texts.contains(key)) return {404, "There is no such page"};
    return {200, texts.at(key), {{"Content-Type", "text/plain; charset=utf-8"}}};
}

Json Files::Setup(const std::string& locale, int64_t now) {
    Configuration(now);
    const std::string language = HasTexts(locale) ? locale : "en";
    const auto version = engine::ReadFile(bundles / "AssetsVersionFile.json");
    return {
        {"config_file_url", url + "configuration/" + _hash},
        {"config_file_hash", _hash},
        {"localization_file_url", url + "texts/" + language},
        {"localization_file_hash", engine::Md5(engine::ReadFile(TextsFile(language)).value_or(""))},
        {"asset_sources", Json::array({url + "bundles/"})},
        {"asset_file_hash", version ? ParseJson(*version, "AssetsVersionFile.json").value("Hash", "") : ""},
        {"shop_iap_ids", Json::array()},
        {"serverTime", now},
    };
}

Answer Files::Serve(std::string_view path) {
    const std::string_view kind = path.substr(0, path.find('/'));
    const std::string name(path.substr(path.rfind('/') + 1));
    const std::filesystem::path bundle = bundles / name;
    if (kind == "reachable") return {200, "ok"};
    if (kind == "configuration" && _textsByHash.contains(name)) return {200, _textsByHash[name]};
    if (kind == "texts" && HasTexts(name)) return {.file = TextsFile(name)};
    if (kind == "bundles" && IsPlainName(name) && is_regular_file(bundle)) return {.file = bundle};
    if (const std::vector<std::string> parts = base::Split(path, '/'); kind == "news" && parts.size() == 3)
        return Page(parts[1], name + "_page");
    return {404, "There is no such file"};
}

}  // namespace gameserver
