#include "rules/definitions/AbilityDefinitions.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"

namespace BattleLogic {

std::string DescribeAbility(const std::string& text, const IAbilityDefinition* definition) {
    const Value::List numbers = definition ? definition->Numbers() : Value::List();
    const std::string described = numbers.empty() ? text : Diza::StringUtils::SafeFormat(text, numbers);
    if (described.find('{') != std::string::npos)
        Diza::DebugLog::Error("An ability has no numbers for its description: {0}", described);
    return described;
}

}  // namespace BattleLogic
