#include "features/army/abilities/AbilityPresenter.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/abilities/auras/DivinePresenceAbility.h"
#include "battle/abilities/auras/SandStormAbility.h"
#include "battle/abilities/spells/PullOfTheGraveAbility.h"
#include "battle/abilities/spells/SunLanceAbility.h"
#include "battle/abilities/spells/UnholyRiftAbility.h"
#include "battle/abilities/strikes/SlaughterAbility.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/definitions/DesecratedPlagueExtensions.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"

namespace Diza {
namespace {

/// Multiplies in the precision of the share.
template <class Share>
int Percent(Share share) {
    return RoundToInt(share * 100);
}

/// Returns the text of an ability with its numbers; returns nothing when the definition is missing or of another kind.
std::optional<std::string> WithNumbers(BattleLogic::AbilityTypes type,
                                       const BattleLogic::IAbilityDefinition* definition, const std::string& text) {
    using namespace BattleLogic;

// One row for each ability whose text has numbers. `d` is its definition.
#define FILLED(Ability, Definition, filled)                                             \
    case AbilityTypes::Ability:                                                         \
        if (const auto* d = dynamic_cast<const Definition*>(definition)) return filled; \
        return std::nullopt;
#define NUMBERS(Ability, Definition, ...) FILLED(Ability, Definition, StringUtils::SafeFormat(text, __VA_ARGS__))

    // clang-format off
    switch (type) {
    NUMBERS(LightningNova,       INovaDefinition,                   Percent(d->TurnDamageDelta), Percent(d->TurnDamageDelta * d->TurnsForAccum))
    NUMBERS(CripplingShot,       ICripplingShotDefinition,          Percent(d->BaseDamageMultiplier), d->BuffExpireTurns)
    NUMBERS(FuriousWhirlwind,    IFuriousWhirlwindDefinition,       Percent(d->DamageMultiplier))
    NUMBERS(Rush,                IRushDefinition,                   Percent(d->DamageBonus), d->MovementBonus)
    NUMBERS(Evasion,             IEvasionDefinition,                Percent(d->DamageBonus))
    NUMBERS(ProtectedFlanks,     IProtectedFlanksDefinition,        Percent(d->DamageBonus))
    NUMBERS(CounterShock,        ICounterShockDefinition,           Percent(d->DamageBonus), d->CountersPerTurn)
    NUMBERS(MonsterSlayer,       IMonsterSlayerDefinition,          Percent(d->Multiplier - 1))
    NUMBERS(Lock,                ILockDefinition,                   Percent(d->DamageMultiplier - 1))
    NUMBERS(MasterOfPlains,      IMasterOfPlainsDefinition,         Percent(d->MultiplierBonus - 1))
    NUMBERS(OrcGadgeteer,        IOrcGadgeteerDefinition,           Percent(d->MultiplierBonus))
    NUMBERS(HealingPresence,     IHealingPresenceDefinition,        Percent(d->HealPercentage))
    NUMBERS(TreeOfHealing,       ITreeOfHealingDefinition,          Percent(d->HealMultiplier), d->TreeHP, d->CastRange, d->TreeExpireTurns)
    NUMBERS(Devour,              IDevourDefinition,                 Percent(d->Multiplier))
    NUMBERS(Slam,                ISlamDefinition,                   Percent(d->DamageFactor))
    NUMBERS(Weakness,            IWeaknessDefinition,               Percent(d->InitialAttackDamageFactor), std::to_string(Percent(d->OtherAttacksDamageFactor - 1)) + "%")
    NUMBERS(TreeOfCorruption,    ITreeOfCorruptionDefinition,       Percent(d->DamageMultiplier))
    NUMBERS(ThickSkin,           IThickSkinDefinition,              Percent(d->DamageBonus))
    NUMBERS(DeviousStep,         IDeviousStepDefinition,            Percent(d->DamageReductionFactor))
    NUMBERS(MagicalAura,         IMagicalAuraDefinition,            Percent(d->DamageReductionFactor))
    NUMBERS(BloodFrenzy,         IBloodFrenzyDefinition,            Percent(d->ActivateIfBelowHP), Percent(d->DamageBonus))
    NUMBERS(TaintingPresence,    ITaintingPresenceDefinition,       Percent(d->DamageMultiplier))
    NUMBERS(EmbraceThePain,      IEmbraceThePainDefinition,         Percent(d->AmountParsed))
    NUMBERS(Impale,              IImpaleDefinition,                 "100%", Percent(d->BleedingDamagePercentageParsed))
    NUMBERS(Goblinschreck,       IAttackAndSpawnDefinition,         Percent(d->DamagePercentage))
    NUMBERS(BirdAttack,          IBirdAttackDefinition,             Truncate(d->Chance * 100), Truncate(d->AttackMultiplier * 100))
    NUMBERS(ReignInBlood,        IReignInBloodDefinition,           Truncate(d->DamageBonusPerDeath * 100))
    NUMBERS(IlluminatingCascade, IIlluminatingCascadeDefinition,    d->JumpCount, Percent(d->HealPercentage), Percent(d->DamagePercentage))
    NUMBERS(PiercingPassive,     IPiercingPassiveAbilityDefinition, 100, Percent(d->DamageMultiplier), RoundToInt(d->DamageMultiplier * static_cast<float>(Percent(d->DamageMultiplier))))
    FILLED(UnholyRift,           IUnholyRiftDefinition,             UnholyRiftExtensions::LocalizedDescription(*d, text))
    FILLED(DivinePresence,       IDivinePresenceDefinition,         DivinePresenceExtensions::LocalizedDescription(*d, text))
    FILLED(PullOfTheGrave,       IPullOfTheGraveDefinition,         PullOfTheGraveExtensions::LocalizedDescription(*d, text))
    FILLED(SandStorm,            ISandStormDefinition,              SandStormExtensions::LocalizedDescription(*d, text))
    FILLED(SunLance,             ISunLanceDefinition,               SunLanceExtensions::LocalizedDescription(*d, text))
    FILLED(Slaughter,            ISlaughterDefinition,              SlaughterExtensions::LocalizedDescription(*d, text))
    FILLED(DesecratedPlague,     IDesecratedPlagueDefinition,       DesecratedPlagueExtensions::LocalizedDescription(*d, text))
    default: return text;
    }
    // clang-format on
#undef NUMBERS
#undef FILLED
}

}  // namespace

AbilityPresenter::AbilityPresenter(std::string id, Ptr<const BattleLogic::IAbilitiesDefinition> battleConfig,
                                   bool locked)
    : _id(std::move(id)),
      _locked(locked),
      _abilitiesConfig(MainGameInstaller::Resolve<MasterAssetSettings>().BattleSettings().ComputeAbilitiesDefinition(
          std::move(battleConfig))) {}

std::string AbilityPresenter::Icon() const {
    return NamingConventions::Assets::AbilityIcon(NamingConventions::Assets::AbilityNumber(_id));
}

std::string AbilityPresenter::Name() const { return NamingConventions::Localization::AbilityTitle(_id); }

std::string AbilityPresenter::Description() const {
    const std::string text = StringUtils::GetLocalizedString(NamingConventions::Localization::AbilityDescription(_id));
    const auto type = StringExtension::ToEnum(_id, BattleLogic::AbilityTypes::None);
    const auto definition =
        _abilitiesConfig && _abilitiesConfig->Contains(type) ? _abilitiesConfig->GetAbility(type) : nullptr;
    if (const auto filled = WithNumbers(type, definition.Get(), text)) return *filled;
    DebugLog::Error("The configuration has no parameters for the ability {0}", _id);
    return text;
}

std::string UnknownAbilityPresenter::Description() const {
    return StringUtils::GetLocalizedString("Ability_ComingSoon_description");
}

}  // namespace Diza
