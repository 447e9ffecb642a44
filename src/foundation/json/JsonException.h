#pragma once
#include "base/GameError.h"

namespace Diza {

/// What the object mapper, its reader and its writer refuse. Where a text is at fault, its place stands in front:
/// "line 3:17: units[2].level: Can't assign …".
class JsonException final : public GameError {
public:
    using GameError::GameError;
};

}  // namespace Diza
