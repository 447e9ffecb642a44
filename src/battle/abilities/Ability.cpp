#include "battle/abilities/Ability.h"
#include "battle/events/SequenceEvent.h"
#include "battle/logic/GameStateEventDispatcher.h"
#include "battle/logic/PlayerAction.h"
#include "foundation/StringUtils.h"

namespace BattleLogic {

std::string Ability::LocalizedText(std::string_view ending) const {
    const AbilityTypes type = TextType();
    const std::string key = type == AbilityTypes::None ? "" : std::string(NameOf(type)).append(ending);
    const auto& translate = _owner.Objects().Services().GetLocalizedString;
    return translate ? translate(key) : key;
}

std::string Ability::DescriptionWith(const Value::List& arguments) const {
    return Diza::StringUtils::SafeFormat(LocalizedText("_description"), arguments);
}

Ptr<SequenceEvent> Ability::CloseBatch() {
    const auto dispatcher = _owner.EventDispatcher();
    return dispatcher ? dispatcher->StopBatching() : Ptr<SequenceEvent>();
}

Ptr<IGameStateEvent> Ability::Emit(Ptr<IGameStateEvent> event) {
    _owner.EventDispatcher()->EmitEvent(event);
    return event;
}

Generator<Ptr<TileObjectAction>> SingleUseAbility::CastsFrom(ITile& tile, Board& board) {
    if (_used) return {};
    return ValidCastsOn(tile, board);
}

}  // namespace BattleLogic
