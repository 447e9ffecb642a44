#include "base/OrderedMap.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>
#include <set>

namespace {

#define ROW(Class) #Class,
const std::pair<const char*, std::set<std::string>> listed[] = {
    {"InstallerSubset",
     {
#include "lists/installers.inc"
     }},
    {"MetaInstallerSubset",
     {
#include "lists/metaInstallers.inc"
     }},
};
#undef ROW

/// The first base class of each class in the game's headers.
base::OrderedMap<std::string, std::string> BasesOfClasses() {
    static const std::regex declaration(R"((?:^|\n)(?:class|struct)\s+(\w+)(?:\s+final)?\s*:\s*(?:public\s+)?(\w+))");
    base::OrderedMap<std::string, std::string> bases;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        if (entry.path().extension() != ".h") continue;
        std::ifstream file(entry.path());
        const std::string text(std::istreambuf_iterator<char>(file), {});
        if (text.find("Subset") == text.npos && text.find("Installer") == text.npos) continue;
        for (std::sregex_iterator found(text.begin(), text.end(), declaration), end; found != end; ++found)
            bases.Set((*found)[1].str(), (*found)[2].str());
    }
    return bases;
}

}  // namespace

TEST(Installers, EveryFeatureIsListedInItsContainer) {
    const auto bases = BasesOfClasses();
    ASSERT_TRUE(bases.Has("InstallerSubset"));
    std::set<std::string> parents;
    for (const auto& [name, base] : bases) parents.insert(base);
    for (const auto& [name, base] : bases) {
        if (parents.contains(name) || name.starts_with("Base")) continue;  // a common base of several classes
        std::string kind = base;
        while (kind != "InstallerSubset" && kind != "MetaInstallerSubset" && bases.Has(kind)) kind = bases.At(kind);
        for (const auto& [root, names] : listed)
            if (kind == root) EXPECT_TRUE(names.contains(name)) << name << " has no row in the list of " << root;
    }
}
