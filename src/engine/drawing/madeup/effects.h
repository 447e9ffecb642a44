#pragma once
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Template;

/// Makes up effects from their names. A row in the table of looks names the template to copy, with its tint and scale.
/// Without a row the words of the name decide: "fx/FireHit" burns, "fx/HealAura" rises in green.
struct Effects {
    static Ptr<Template> MakeEffect(std::string_view name);
    /// Whether the name contains a word for an effect, such as "fx".
    static bool IsEffect(std::string_view name);
};

}  // namespace engine
