#include "base/text.h"
#include "engine/storage/files.h"
#include <gtest/gtest.h>
#include <regex>
#include <unordered_map>

// The documents are compared with the project that they describe.

namespace {

using namespace base;
namespace fs = std::filesystem;

struct File {
    std::string path;
    std::string text;
};

struct Project {
    std::vector<File> documents;
    std::vector<File> sources;
    std::string paths = "\n";  // a line for each source, such as "/src/base/text.h"

    Project() {
        for (const fs::directory_entry& entry : fs::directory_iterator(".")) {
            const std::string name = entry.path().filename();
            if (entry.is_regular_file()) Add(name);
            if (!entry.is_directory() || name == "build" || name == ".git") continue;
            for (const auto& file : fs::recursive_directory_iterator(name))
                if (file.is_regular_file()) Add(file.path());
        }
    }

private:
    void Add(const fs::path& file) {
        paths += "/" + file.string() + "\n";
        if (file.extension() == ".png" || Contains(file.string(), "/Bundles/")) return;
        (file.extension() == ".md" ? documents : sources).push_back({file, *engine::ReadFile(file)});
    }
};

const Project& TheProject() {
    static const Project project;
    return project;
}

std::vector<std::string> AllOf(const std::string& text, const std::regex& pattern) {
    std::vector<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match)
        found.push_back((*match)[match->size() - 1]);
    return found;
}

/// Splits a document at its ```: every second part is a block of code, after the name of its language.
std::vector<std::string> ExamplesOf(const std::string& document) {
    std::vector<std::string> examples;
    const std::vector<std::string> parts = Split(document, "```");
    for (size_t i = 1; i < parts.size(); i += 2) examples.push_back(parts[i].substr(parts[i].find('\n')));
    return examples;
}

/// What stands `like this`, the paths with which indented lines begin, and what links lead to.
std::vector<std::string> NamesOf(const std::string& document) {
    std::vector<std::string> names;
    const std::vector<std::string> parts = Split(document, "```");
    for (size_t i = 0; i < parts.size(); i += 2)
        for (const char* pattern : {"`([^`\n]+)`", R"(\n +(?:\d  )?(\S*/\S*))", R"(\]\(([^)#]+))"})
            std::ranges::move(AllOf(parts[i], std::regex(pattern)), std::back_inserter(names));
    return names;
}

/// Code without blanks and comments, so that an example may have its own.
std::string Bare(std::string_view code) {
    std::string bare;
    for (size_t at = 0; at < code.size(); ++at) {
        if (code.substr(at, 2) == "//") at = std::min(code.find('\n', at), code.size() - 1);
        if (!std::isspace(static_cast<unsigned char>(code[at]))) bare += code[at];
    }
    return bare;
}

/// Whether all parts of the example stand in this code, in their order.
bool HasExample(const std::string& code, const std::vector<std::string>& parts) {
    size_t place = 0;
    for (const std::string& part : parts) {
        place = code.find(part, place);
        if (place == code.npos) return false;
        place += part.size();
    }
    return true;
}

/// The build names programs after a folder or file: "engine_tests", "screens_benchmark".
std::string WithoutKind(std::string name) {
    for (const std::string_view kind : {"_tests", "_benchmark"})
        if (name.ends_with(kind)) name.resize(name.size() - kind.size());
    return name;
}

bool IsSomewhere(std::string_view text) {
    return std::ranges::any_of(TheProject().sources, [&](const File& file) { return Contains(file.text, text); });
}

/// A path may begin at any folder, and lack its extension.
bool HasPath(const std::string& path) {
    const std::string& paths = TheProject().paths;
    for (size_t at = 0; (at = paths.find("/" + path, at)) != paths.npos; ++at)
        if (path.ends_with('/') || Contains("./\n", paths.substr(at + 1 + path.size(), 1))) return true;
    return false;
}

}  // namespace

/// So it is compiled, loaded or played like the rest of that file.
TEST(Documents, EachExampleIsAnExcerptOfAFile) {
    std::vector<std::string> codes;
    for (const File& file : TheProject().sources) codes.push_back(Bare(file.text));
    for (const File& document : TheProject().documents)
        for (const std::string& example : ExamplesOf(document.text)) {
            const std::vector<std::string> parts = Split(Bare(example), "…");
            EXPECT_TRUE(std::ranges::any_of(codes, [&](const auto& code) { return HasExample(code, parts); }))
                << document.path << " has an example that no file has:\n"
                << example;
        }
}

TEST(Documents, NameOnlyWhatExists) {
    const std::regex pathOrOption(R"((--[\w-]+|[\w.-]+/[\w./<>*…-]*|[\w-]+\.(?:h|cpp|json|play|txt|cmake)))");
    const std::regex word(R"(\b[A-Za-z_]\w+)");
    std::unordered_map<std::string, std::string> missing;  // words, each with a document that has it
    for (const File& document : TheProject().documents)
        for (const std::string& name : NamesOf(document.text)) {
            for (const std::string& part : Split(name, ' ')) {
                if (!std::regex_match(part, pathOrOption) || part.starts_with("build/")) continue;
                const std::string fixed = part.substr(0, part.find_first_of("<*"));  // what follows varies
                EXPECT_TRUE(HasPath(fixed) || IsSomewhere(fixed)) << document.path << " names " << part;
            }
            for (const std::string& one : AllOf(name, word)) missing.emplace(WithoutKind(one), document.path);
        }

    const auto strike = [&](const std::string& text) {
        const auto isLetter = [](char letter) {
            return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
        };
        for (auto end = text.begin(); end != text.end();) {
            const auto begin = std::find_if(end, text.end(), isLetter);
            end = std::find_if_not(begin, text.end(), isLetter);
            missing.erase(std::string(begin, end));
        }
    };
    strike(TheProject().paths);
    for (const File& file : TheProject().sources) strike(file.text);
    for (const auto& [name, document] : missing)
        if (std::ranges::any_of(name, [](char letter) { return std::islower(letter); }))  // NAME stands for any
            ADD_FAILURE() << document << " names " << name;
}
