#pragma once
#include "base/namespaces.h"
#include <string>
#include <string_view>

namespace engine {

/// A name as its words, for guessing what it stands for: "GuardBlue_02" has "guard", "blue" and "02".
class Words {
public:
    explicit Words(std::string_view name);

    /// Whether any of them is a whole word of the name, or its plural. "arrow_left" asks for two words in a row.
    bool Has(std::initializer_list<std::string_view> any) const;

private:
    std::string _joined;  // "_guard_blue_02_"
};

/// "models/GuardBlue" gives "GuardBlue".
inline std::string_view LastPart(std::string_view path) { return path.substr(path.rfind('/') + 1); }

}  // namespace engine
