#pragma once
#include "base/namespaces.h"
#include <string>
#include <string_view>

namespace engine {

/// The words in a name, for guessing what it stands for: "GuardBlue_02" has "guard", "blue" and "02".
class Words {
public:
    explicit Words(std::string_view name);

    /// Whether the name contains any of these as a whole word, or its plural. "arrow_left" matches two successive
    /// words.
    bool Has(std::initializer_list<std::string_view> any) const;

private:
    std::string _joined;  // "_guard_blue_02_"
};

/// Returns what follows the last slash: "GuardBlue" for "models/GuardBlue".
inline std::string_view LastPart(std::string_view path) { return path.substr(path.rfind('/') + 1); }

}  // namespace engine
