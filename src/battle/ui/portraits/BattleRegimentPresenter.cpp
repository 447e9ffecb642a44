#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/ui/states/IUnit.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameFlow.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/Regiment.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/regiments/StatefulRegiment.h"
#include "rules/definitions/IUnitDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/damage/DamageSystem.h"
#include "rules/logic/units/SimpleRanged.h"
#include "rules/logic/units/Stats.h"
#include "ui/presenters/regiments/regimentArt.h"
#include "ui/presenters/stats/DecimatePresenter.h"
#include "ui/presenters/stats/StatPresenter.h"

namespace Diza {

Ptr<BattleRegimentPresenter> BattleRegimentPresenter::GetRegiment(
    IViewDataSourceDelegate& viewDataSourceDelegate, const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection,
    BattleLogic::BaseUnit& baseUnit, const BattleLogic::IUnitDefinition& unitDefinition) {
    const std::string& name = unitDefinition.ViewDefinition()->UnitName;
    const auto context = baseUnit.Owner()->IsHumanPlayer()
                             ? metaGameUnitCollection.GetMetaGameUnitContextForPlayer(name)
                             : metaGameUnitCollection.GetMetaGameUnitContextForEnemy(name);
    const Ptr<IUnit> unit = viewDataSourceDelegate.GetUnit(baseUnit);
    return Make<BattleRegimentPresenter>(unit, *context, IGameFlow::Instance() ? TemplateOf(*unit) : nullptr);
}

Ptr<RegimentTemplate> BattleRegimentPresenter::TemplateOf(const IUnit& unit) {
    if (!unit.View()) return nullptr;
    const auto& model = MainGameInstaller::Resolve<IRegimentsModel>();
    const auto regiment = model.GetRegiment(unit.Definition()->ViewDefinition()->UnitId);
    return regiment ? model.GetRegimentTemplate(regiment->templateId) : nullptr;
}

const BattleLogic::IUnitViewDefinition& BattleRegimentPresenter::Look() const {
    return *_unit->Definition()->ViewDefinition();
}

// Both enumerations give their classes the same numbers.
UnitType BattleRegimentPresenter::Class() const { return static_cast<UnitType>(Look().Type); }

int BattleRegimentPresenter::MaxLevelStackSize() const { return _unit->Definition()->BattleDefinition()->StackSize(); }

std::string BattleRegimentPresenter::Id() const { return Look().UnitId; }

std::string BattleRegimentPresenter::Name() const {
    return _context.I18nTitle.empty() ? Look().I18nTitle : _context.I18nTitle;  // summoned regiments have no context
}

std::string BattleRegimentPresenter::ClassName() const {
    return NamingConventions::Localization::UnitTypePlural(Class());
}

std::string BattleRegimentPresenter::Narrative() const {
    return NamingConventions::Localization::RegimentNarrative(Look().UnitName);
}

BattleLogic::MovementType BattleRegimentPresenter::MovementType() const {
    return _unit->Definition()->BattleDefinition()->MovementType();
}

std::string BattleRegimentPresenter::DamageType() const {
    return std::string(NameOf(BattleLogic::UnitStatsExtension::DamageType(*_unit->Definition()->BattleDefinition())));
}

std::string BattleRegimentPresenter::ClassIcon() const {
    return NamingConventions::Assets::ClassIcon(
        Look().Type, BattleLogic::UnitStatsExtension::DamageType(*_unit->Definition()->BattleDefinition()));
}

std::string BattleRegimentPresenter::SpeciesClassHash() const {
    return NamingConventions::Assets::SpeciesClassHash(Look());
}

std::string BattleRegimentPresenter::PortraitIcon() const { return Look().Portrait(); }

AssetReference BattleRegimentPresenter::PortraitAtlasPath() const { return PortraitAtlasOf(Look().Specie); }

AssetReference BattleRegimentPresenter::PortraitAtlasPathGrey() const { return GreyPortraitAtlasOf(Look().Specie); }

AssetReference BattleRegimentPresenter::RegimentAtlasPath() const {
    return RegimentAtlasOf(Look().Specie, Class(), Look().HeadId);
}

std::string BattleRegimentPresenter::BorderSpriteForLevel(int) const { return Look().PortraitFrame; }

std::string BattleRegimentPresenter::BorderRarityForLevel(int) const { return Look().PortraitFrameRarity; }

int BattleRegimentPresenter::SortId() const {
    DebugLog::Info("..anyways that sortId here is not initialized..");
    return 0;
}

int BattleRegimentPresenter::CurrentStackSize() const { return _unit->Base().DamageSystem().UnitsLeft(); }

int BattleRegimentPresenter::RecoveredStackSize() const {
    return _unit->Definition()->MetaGameUnitContext()->FullStackSize;
}

int BattleRegimentPresenter::Level() const { return Look().Level; }

std::string BattleRegimentPresenter::RankName() const {
    return NamingConventions::Localization::LocalizedRegimentRankAsNumber(Level());
}

int BattleRegimentPresenter::MaxLevelXPFor(int level) const {
    if (_template && _template->HasLevel(level)) return _template->XpForLevel(level);
    const auto own = MainGameInstaller::Resolve<IRegimentsModel>().GetPlayerRegiment(Id());
    return own ? own->CurrentXP() : 0;
}

float BattleRegimentPresenter::LevelProgress() const {
    return MaxLevelXP() == 0 ? 0 : static_cast<float>(CurrentXP()) / static_cast<float>(MaxLevelXP());
}

std::string BattleRegimentPresenter::XPProgressString() const {
    return StringUtils::FormatRegimentXpForProgressBar(CurrentXP(), MaxLevelXP(), HasNextRank());
}

std::vector<Ptr<IDecimatePresenter>> BattleRegimentPresenter::DecimateTargets() const {
    return DecimatePresenter::TargetsOf(Class());
}

std::string BattleRegimentPresenter::DecimateTargetsCSV() const { return DecimatePresenter::NamesOfTargets(Class()); }

Ptr<IStatsPresenter> BattleRegimentPresenter::Stats() const { return Make<BattleStatsPresenter>(*_unit, *this); }

bool BattleRegimentPresenter::Equals(const Ptr<IRegimentPresenter>& other) const {
    const auto* inBattle = dynamic_cast<const BattleRegimentPresenter*>(other.Get());
    return inBattle && &inBattle->_unit->Base() == &_unit->Base();
}

BattleStatsPresenter::BattleStatsPresenter(const IUnit& unit, const IRegimentPresenter& regiment) {
    const BattleLogic::IStats& live = *unit.Base().DamageSystem().UnitStats();
    Add(Make<RegimentNameStatPresenter>(StatType::Name, regiment));
    Add(Make<DualStringStatPresenter>(StatType::Rank, regiment.RankName(), regiment.ClassName()));
    AddNumber(StatType::Stacksize, regiment.CurrentStackSize());
    if (regiment.MaxLevelXP() > 0)
        Add(Make<DualStatPresenter>(StatType::XP, regiment.CurrentXP(), regiment.MaxLevelXP(), false));
    AddBaseValues(*unit.Definition()->BattleDefinition());
    AddPercentage(StatType::Decimate, live.DecimateBonus());
    AddPercentage(StatType::CriticalChance, live.CriticalHitChance());
    AddNumber(StatType::CriticalBonus, live.CriticalHitBonusDamage());
    Add(Make<DamageTypeStatPresenter>(StatType::DamageType, regiment.DamageType()));
    AddNumber(StatType::AttackRating, live.Attack());
    AddNumber(StatType::Armor, live.Defense());
    AddNumber(StatType::Resistance, live.Resist());
    Add(StringStatPresenter::LightningRange(live.LightningHitBonusDamageMin(), live.LightningHitBonusDamageMax()));
    AddPercentage(StatType::LightningJumpChance, live.LightningJumpChance());
}

}  // namespace Diza
