#pragma once
#include "base/GameError.h"

namespace Diza {

/// An error of JsonMapper, JsonReader or JsonWriter. For a bad text the message begins with the position: "line 3:17:
/// units[2].level: Can't assign …".
class JsonException final : public GameError {
public:
    using GameError::GameError;
};

}  // namespace Diza
