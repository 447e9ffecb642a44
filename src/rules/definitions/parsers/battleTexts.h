#pragma once
#include "foundation/json/JsonMapper.h"

namespace BattleLogic {

[[noreturn]] void ThrowBadText(std::string_view name, const Diza::JsonException& fault);
[[noreturn]] void ThrowAbsentText(std::string_view name);

/// Parses one of the texts from which a battle is built. Throws if the text is missing or invalid. The error begins
/// with the text's name.
template <class T>
T ReadBattleText(std::string_view name, std::string_view json) {
    try {
        if (auto read = Diza::JsonMapper::ToObject<std::conditional_t<HasFields<T>, T, std::optional<T>>>(json))
            return std::move(*read);
    } catch (const Diza::JsonException& fault) {
        ThrowBadText(name, fault);
    }
    ThrowAbsentText(name);
}

}  // namespace BattleLogic
