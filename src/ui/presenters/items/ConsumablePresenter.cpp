#include "ui/presenters/items/ConsumablePresenter.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/matching.h"
#include "model/config/economyRecords.h"
#include "model/state/playerRecords.h"
#include "ui/presenters/regiments/RegimentHelper.h"

namespace Diza {

std::string ConsumablePresenter::Id() const { return _config->id; }

std::string ConsumablePresenter::Rarity() const { return _config->rarity; }

int ConsumablePresenter::Amount() const { return _consumable ? _consumable->amount : 0; }

int ConsumablePresenter::EffectAmount() const {
    return _config->effect && _config->effect->details ? _config->effect->details->amount : 0;
}

Ptr<ICostPresenter> ConsumablePresenter::Revenue() const { return Make<CostPresenter>(_config->revenue); }

Ptr<ICostPresenter> ConsumablePresenter::Cost() const { return Make<CostPresenter>(_config->cost); }

std::string ConsumablePresenter::LocalizedDetailedDescription() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ConsumableDescription(Id()));
}

std::string ConsumablePresenter::LocalizedShortDescription() const {
    if (_consumableType != ConsumableType::Scroll) return LocalizedDetailedDescription();
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ConsumableShortDescription(Id()));
}

std::string ConsumablePresenter::LocalizedName() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ConsumableName(Id()));
}

std::string ConsumablePresenter::SpriteName() const {
    return NamingConventions::Assets::ConsumableSprite(_config->artId);
}

std::vector<LevelProgress> ConsumablePresenter::QueryConsumeWith(const Ptr<IRegimentPresenter>& regiment) const {
    return RegimentHelper::QueryConsumeWith(*regiment, EffectAmount());
}

bool ConsumablePresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &ConsumablePresenter::Id);
}

}  // namespace Diza
