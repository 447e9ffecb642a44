#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/SpellEvents.h"
#include "rules/logic/GameStateEventDispatcher.h"
#include "rules/logic/actions/PlayerAction.h"
#include <algorithm>

namespace BattleLogic {

void IActiveAbility::Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) {
    if (const Ptr<TileObjectAction> cast = BuildActionTo(from, {target}, board)) cast->Foresee(forecast);
}

std::string Ability::LocalizedText(std::string_view ending) const {
    const AbilityTypes type = TextType();
    const std::string key = type == AbilityTypes::None ? "" : std::string(NameOf(type)).append(ending);
    const auto& translate = _owner.Objects().Services().GetLocalizedString;
    return translate ? translate(key) : key;
}

std::string Ability::GetLocalizedDescription() const {
    return DescribeAbility(LocalizedText("_description"), _parameters.Get());
}

Ptr<SequenceEvent> Ability::CloseBatch() {
    const auto dispatcher = _owner.EventDispatcher();
    return dispatcher ? dispatcher->StopBatching() : Ptr<SequenceEvent>();
}

Ptr<IGameStateEvent> Ability::Emit(Ptr<IGameStateEvent> event) {
    _owner.EventDispatcher()->EmitEvent(event);
    return event;
}

int32_t Ability::SumOfExpected(const IActiveAbility::Predictions& predictions) {
    int32_t sum = 0;
    for (const auto& [unit, prediction] : predictions) sum += prediction.ExpectedValue();
    return sum;
}

int32_t Ability::BestExpected(const IActiveAbility::Predictions& predictions) {
    int32_t best = 0;
    for (const auto& [unit, prediction] : predictions) best = std::max(best, prediction.ExpectedValue());
    return best;
}

Ptr<IGameStateEvent> SingleUseAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<CastSpellEvent>(Owner(), Type());
}

Generator<Ptr<TileObjectAction>> SingleUseAbility::CastsFrom(ITile& tile, Board& board) {
    if (_used) return {};
    return ValidCastsOn(tile, board);
}

Generator<Ptr<TileObjectAction>> SingleUseAbility::ValidCastsOn(ITile& tile, Board& board) {
    for (const Link<ITargetable> target : ValidCastTiles(tile, board)) {
        const Link<TileObject> object = target.As<TileObject>();
        const Tiles to{object ? object->CurrentTile() : target.As<ITile>()};
        if (const Ptr<TileObjectAction> cast = BuildActionTo(tile, to, board)) co_yield cast;
    }
}

Ptr<AbilityAction> SingleUseAbility::Cast(ITile& target, std::vector<Ptr<TileObjectAction>> steps) {
    return Make<AbilityAction>(Owner(), target, *this, Make<SequenceAction>(std::move(steps), Owner()));
}

}  // namespace BattleLogic
