#include "battle/ui/input/TutorialInteractionListener.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/spells/Nova.h"
#include "rules/abilities/spells/RainOfFire.h"
#include "rules/abilities/strikes/CripplingShotAbility.h"
#include "rules/abilities/strikes/DualShot.h"
#include "rules/abilities/strikes/FuriousWhirlwindAbility.h"
#include "rules/abilities/strikes/LanceDance.h"
#include "rules/abilities/strikes/PushBack.h"
#include "rules/abilities/strikes/Retribution.h"

namespace Diza {

namespace {

template <class Kind>
bool IsAbility(Link<BattleLogic::IAbility> ability) {
    return static_cast<bool>(ability.As<Kind>());
}

// The first matching row is used, so a subclass must stand before its base class.
constexpr std::pair<bool (*)(Link<BattleLogic::IAbility>), const char*> TutorialAbilityIds[] = {
    {IsAbility<BattleLogic::RainOfFire>, "RainOfFire"},
    {IsAbility<BattleLogic::PushBack>, "PushBack"},
    {IsAbility<BattleLogic::LanceDance>, "LanceDance"},
    {IsAbility<BattleLogic::Nova>, "Nova"},
    {IsAbility<BattleLogic::MagicalAttackAbility>, "MagicalAttackAbility"},
    {IsAbility<BattleLogic::AttackAbility>, "AttackAbility"},
    {IsAbility<BattleLogic::Retribution>, "Retribution"},
    {IsAbility<BattleLogic::DualShot>, "DualShot"},
    {IsAbility<BattleLogic::CripplingShotAbility>, "CripplingShot"},
    {IsAbility<BattleLogic::FuriousWhirlwindAbility>, "FuriousWhirlwind"},
};

}  // namespace

void TutorialInteractionListener::EmptyTileSelected(int x, int y) {
    SendTutorialAction(TutorialGameAction::SelectTile, "Collision_" + std::to_string(x) + "_" + std::to_string(y));
}

void TutorialInteractionListener::AbilitySelected(Link<BattleLogic::IAbility> ability) {
    SendTutorialAction(TutorialGameAction::AbilitySelected, AbilityId(ability));
}

std::string TutorialInteractionListener::AbilityId(Link<BattleLogic::IAbility> ability) {
    for (const auto& [fits, id] : TutorialAbilityIds)
        if (fits(ability)) return id;
    return {};
}

}  // namespace Diza
