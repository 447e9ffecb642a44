#pragma once
#include "base/text.h"
#include "model/registries/GameConfig.h"

namespace Diza {

/// The limits of a player's name.
class NameValidationPresenter {
public:
    explicit NameValidationPresenter(const GameConfig& gameConfig) : _gameConfig(gameConfig) {}

    bool isTooShort(std::string_view name) const { return std::cmp_less(Length(name), getMinimumPlayerNameLength()); }
    bool isTooLong(std::string_view name) const { return std::cmp_greater(Length(name), getMaximumPlayerNameLength()); }
    int getMinimumPlayerNameLength() const { return _gameConfig.MinimumPlayerNameLength(); }
    int getMaximumPlayerNameLength() const { return _gameConfig.MaximumPlayerNameLength(); }

private:
    const GameConfig& _gameConfig;
};

}  // namespace Diza
