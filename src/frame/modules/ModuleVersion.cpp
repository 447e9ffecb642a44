#include "frame/modules/ModuleVersion.h"
#include "base/numbers.h"
#include "base/text.h"
#include "frame/modules/ModularityException.h"

namespace Diza {

namespace {

ModuleVersion Read(std::string_view text, const std::string& fileName) {
    const auto check = [&](bool isRight, const char* message) {
        if (!isRight) throw ModularityException(message, {fileName});
    };
    const auto number = [&](std::string_view piece, const char* message) {
        const auto read = ParseInt(piece);
        check(read.has_value(), message);
        return *read;
    };
    const std::vector<std::string> pieces = Split(text, '-');
    check(pieces.size() >= 2, ModularityException::ModuleVersionCanNotBeParsed);
    const std::vector<std::string> numbers = Split(pieces[1], '.');
    check(numbers.size() == 3, ModularityException::ModuleVersionCanNotBeParsed);

    auto modularity = ModularityVersion::Elite;
    if (!Parse(pieces[0], modularity))
        modularity =
            static_cast<ModularityVersion>(number(pieces[0], ModularityException::ModuleVersionCanNotParseModularity));
    return {modularity, number(numbers[0], ModularityException::ModuleVersionCanNotParseMajor),
            number(numbers[1], ModularityException::ModuleVersionCanNotParseMinor),
            number(numbers[2], ModularityException::ModuleVersionCanNotParseFixes)};
}

}  // namespace

std::string ModularityText(ModularityVersion version) {
    const std::string_view name = NameOf(version);
    return name.empty() ? std::to_string(static_cast<int>(version)) : std::string(name);
}

ModuleVersion::ModuleVersion(ModularityVersion modularity, int major, int minor, int fixes)
    : _modularity(modularity),
      _major(major),
      _minor(minor),
      _fixes(fixes),
      _fullVersion(ModularityText(modularity) + "-" + std::to_string(major) + "." + std::to_string(minor) + "." +
                   std::to_string(fixes)) {}

ModuleVersion::ModuleVersion(std::string_view versionText, const std::string& fileName)
    : ModuleVersion(Read(versionText, fileName)) {}

}  // namespace Diza
