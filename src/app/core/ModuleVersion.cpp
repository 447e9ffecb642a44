#include "app/core/ModuleVersion.h"
#include "app/core/ModularityException.h"
#include "base/text.h"
#include <charconv>

namespace Diza {

namespace {

bool ReadInt(std::string_view text, int& number) {
    text = Trim(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    const char* end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number);
    return read == end && error == std::errc();
}

ModuleVersion Read(std::string_view text, const std::string& fileName) {
    const auto check = [&](bool isRight, const char* message) {
        if (!isRight) throw ModularityException(message, {fileName});
    };
    const std::vector<std::string> pieces = Split(text, '-');
    check(pieces.size() >= 2, ModularityException::ModuleVersionCanNotBeParsed);
    const std::vector<std::string> numbers = Split(pieces[1], '.');
    check(numbers.size() == 3, ModularityException::ModuleVersionCanNotBeParsed);

    auto modularity = ModularityVersion::Elite;
    if (!Parse(pieces[0], modularity)) {
        int number = 0;
        check(ReadInt(pieces[0], number), ModularityException::ModuleVersionCanNotParseModularity);
        modularity = static_cast<ModularityVersion>(number);
    }
    int major = 0, minor = 0, fixes = 0;
    check(ReadInt(numbers[0], major), ModularityException::ModuleVersionCanNotParseMajor);
    check(ReadInt(numbers[1], minor), ModularityException::ModuleVersionCanNotParseMinor);
    check(ReadInt(numbers[2], fixes), ModularityException::ModuleVersionCanNotParseFixes);
    return {modularity, major, minor, fixes};
}

}  // namespace

std::string ToText(ModularityVersion version) {
    const std::string_view name = NameOf(version);
    return name.empty() ? std::to_string(static_cast<int>(version)) : std::string(name);
}

ModuleVersion::ModuleVersion(ModularityVersion modularity, int major, int minor, int fixes)
    : _modularity(modularity),
      _major(major),
      _minor(minor),
      _fixes(fixes),
      _fullVersion(ToText(modularity) + "-" + std::to_string(major) + "." + std::to_string(minor) + "." +
                   std::to_string(fixes)) {}

ModuleVersion::ModuleVersion(std::string_view versionText, const std::string& fileName)
    : ModuleVersion(Read(versionText, fileName)) {}

}  // namespace Diza
