#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/units/UnitView.h"
#include "foundation/enumerations.h"
#include "rules/logic/ai/ComputerPlayers.h"

namespace Diza {

namespace {

BattleSide SideOfPlayer(Link<BattleLogic::BaseDizaPlayer> player) {
    if (player && player->IsHumanPlayer()) return BattleSide::Player;
    return player.As<BattleLogic::EnvironmentAI>() ? BattleSide::Environment : BattleSide::Enemy;
}

}  // namespace

UnitType UnitResult::UnitType() const {
    using From = BattleLogic::UnitClass;
    using To = ::Diza::UnitType;
    static const OrderedMap<From, To> types{
        {From::Archer, To::Ranged}, {From::Guardian, To::Guardian}, {From::LightCavalry, To::LightCavalry},
        {From::Mage, To::Mage},     {From::Pike, To::Pike},         {From::Boss, To::Boss},
    };
    return types.Get(UnitClass, To::None);
}

void BattleResultsInfo::AddUnit(const BattleLogic::BaseUnit& unit, const UnitView& unitView, std::string playerId) {
    const BattleLogic::DamageSystem& stack = unit.DamageSystem();
    MapFor(unit).Set(&unit, Make<UnitResult>(UnitResult{
                                .Id = unitView.GetUnitId(),
                                .Portrait = unitView.GetPortrait(),
                                .Border = unitView.GetPortraitFrameSprite(),
                                .UnitBorderRarity = unitView.GetPortraitFrameRarity(),
                                .PlayerId = std::move(playerId),
                                .Side = SideOfPlayer(unit.Owner()),
                                .UnitClass = stack.Class(),
                                .Statistics = {.InitialHitpoints = stack.HP(),
                                               .InitialStackSize = stack.UnitsLeft(),
                                               .StackSizeLeft = stack.UnitsLeft()},
                            }));
}

void BattleResultsInfo::SetRaidData(int damageTaken) {
    _raidBossDamage = damageTaken;
    _isRaidBattle = true;
}

void BattleResultsInfo::Clear() {
    _unitXPs.Clear();
    _gainedXPs.Clear();
    _units.Clear();
    _environment.Clear();
    _isRaidBattle = false;
}

BattleResultsInfo::Units& BattleResultsInfo::MapFor(const BattleLogic::BaseUnit& unit) {
    return dynamic_cast<const BattleLogic::EnvironmentUnit*>(&unit) ? _environment : _units;
}

}  // namespace Diza
