#pragma once
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Template;

/// Effects made up from a name: a copy of the template that the table of looks names, tinted and scaled. Without a row
/// its words decide: "fx/FireHit" burns, "fx/HealAura" rises in green.
struct Effects {
    static Ptr<Template> MakeEffect(std::string_view name);
    /// Whether a name speaks of an effect.
    static bool IsEffect(std::string_view name);
};

}  // namespace engine
