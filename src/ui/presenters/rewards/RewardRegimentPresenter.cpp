#include "ui/presenters/rewards/RewardRegimentPresenter.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/stats/UnitStats.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/regimentArt.h"
#include "ui/presenters/stats/DecimatePresenter.h"

namespace Diza {

RewardRegimentPresenter::RewardRegimentPresenter(Ptr<Regiment> regiment, Ptr<RegimentTemplate> regimentTemplate,
                                                 int currentStackSize, int recoveredStackSize)
    : _regiment(std::move(regiment)),
      _template(std::move(regimentTemplate)),
      _currentStackSize(currentStackSize == -1 ? _template->GetInitialStats()->FullStackSize() : currentStackSize),
      _recoveredStackSize(recoveredStackSize == -1 ? _currentStackSize : recoveredStackSize) {}

RewardRegimentPresenter::RewardRegimentPresenter(Ptr<StatefulRegiment> regiment, Ptr<RegimentTemplate> regimentTemplate,
                                                 int level, int currentStackSize, int recoveredStackSize)
    : RewardRegimentPresenter(regiment, std::move(regimentTemplate), currentStackSize, recoveredStackSize) {
    _shownLevel = level;
    _starLevel = regiment->StarLevel();
    _stateful = std::move(regiment);
}

Ptr<RewardRegimentPresenter> RewardRegimentPresenter::For(const std::string& regimentId,
                                                          const IRegimentsModel& regiments) {
    const auto regiment = regiments.GetRegiment(regimentId);
    if (!regiment) return nullptr;
    const auto ranks = regiments.GetRegimentTemplate(regiments.GetRegimentsDefaultTemplateID(regimentId));
    if (!ranks) return nullptr;
    if (const auto own = regiments.GetPlayerRegiment(regimentId))
        return Make<RewardRegimentPresenter>(own, ranks, own->Level(), own->FullStackSize(), -1);
    return Make<RewardRegimentPresenter>(regiment, ranks, -1, -1);
}

std::string RewardRegimentPresenter::Id() const { return _regiment->id; }
std::string RewardRegimentPresenter::Name() const { return _regiment->I18nTitle(); }
std::string RewardRegimentPresenter::Description() const { return _regiment->I18nDesc(); }
std::string RewardRegimentPresenter::SpeciesName() const {
    return NamingConventions::Localization::SpeciesTitle(_regiment->Species());
}
std::string RewardRegimentPresenter::ClassName() const {
    return NamingConventions::Localization::UnitTypePlural(_template->BaseClass());
}
std::string RewardRegimentPresenter::Narrative() const {
    return NamingConventions::Localization::RegimentNarrative(Id());
}
int RewardRegimentPresenter::SortId() const { return _regiment->sortId; }

BattleLogic::MovementType RewardRegimentPresenter::MovementType() const {
    return _regiment->movementType == "Walking" ? BattleLogic::MovementType::Walking
                                                : BattleLogic::MovementType::Flying;
}

std::vector<Ptr<IDecimatePresenter>> RewardRegimentPresenter::DecimateTargets() const {
    return DecimatePresenter::TargetsOf(_template->BaseClass());
}

bool RewardRegimentPresenter::Equals(const Ptr<IRegimentPresenter>& other) const {
    const auto same = other.As<RewardRegimentPresenter>();
    return same && same->_regiment == _regiment;
}

std::string RewardRegimentPresenter::PortraitIcon() const {
    return ParsedRegimentExtensions::PortraitFileName(*_regiment, false);
}
std::string RewardRegimentPresenter::ClassIcon() const {
    return NamingConventions::Assets::ClassIcon(_regiment->unitType, _regiment->AttackType());
}
AssetReference RewardRegimentPresenter::PortraitAtlasPath() const { return PortraitAtlasOf(_regiment->Species()); }
AssetReference RewardRegimentPresenter::PortraitAtlasPathGrey() const {
    return GreyPortraitAtlasOf(_regiment->Species());
}
AssetReference RewardRegimentPresenter::RegimentAtlasPath() const {
    return RegimentAtlasOf(_regiment->Species(), _regiment->unitType, _regiment->artHeadId);
}
std::string RewardRegimentPresenter::BorderSpriteForLevel(int level) const {
    return _template->ArtFrameIdForLevel(level);
}
std::string RewardRegimentPresenter::BorderRarityForLevel(int level) const {
    return _template->ArtFrameRarityForLevel(level);
}

int RewardRegimentPresenter::Level() const { return _stateful ? _stateful->Level() : 0; }
int RewardRegimentPresenter::CurrentXP() const { return _stateful ? _stateful->CurrentXP() : 0; }
bool RewardRegimentPresenter::HasRank(int rank) const { return _template->HasLevel(rank); }
int RewardRegimentPresenter::MaxLevelXPFor(int level) const {
    return HasRank(level) ? _template->XpForLevel(level) : CurrentXP();
}
std::string RewardRegimentPresenter::RankName() const { return Localized("Unit_Rank_WithLevel", _shownLevel); }

std::string RewardRegimentPresenter::LocalizedRankNameForLevel(int level) const {
    return HasRank(level) ? Localized("Unit_Rank_WithLevel", level)
                          : NamingConventions::Localization::LocalizedRegimentMaxRankReached(Name());
}

std::string RewardRegimentPresenter::XPProgressString() const {
    return StringUtils::FormatRegimentXpForProgressBar(CurrentXP(), MaxLevelXP(), HasNextRank());
}

}  // namespace Diza
