#include "ui/presenters/regiments/RegimentPlaceholderPresenter.h"
#include "base/format.h"
#include "foundation/logging/faults.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "model/config/ParsedRegimentPlaceholder.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/regiments/regimentArt.h"

namespace Diza {

RegimentPlaceholderPresenter::RegimentPlaceholderPresenter(IPresenterSource& presenterSource,
                                                           Ptr<ParsedRegimentPlaceholder> regiment)
    : _regiment(std::move(regiment)), _presenterSource(presenterSource) {
    const std::string classIcon = NamingConventions::Assets::RegimentPlaceholderIcon(_regiment->baseClass);
    if (State() == RegimentState::UnknownRegimentPlaceholder) {
        _portraitIcon = classIcon;
        _portraitAtlasPath = PlaceholderIconAtlas();
    } else if (_regiment->species && _regiment->artHeadId) {
        _portraitIcon = NamingConventions::Assets::RegimentIcon(*_regiment->species, _regiment->baseClass,
                                                                *_regiment->artHeadId, false);
        _portraitAtlasPath = PortraitAtlasOf(*_regiment->species);
        _fallbackPortraitIcon = classIcon;
    } else {
        RecordFault("[RegimentPlaceholderDataError]",
                    Format("The regiment placeholder has undefined values  id:{0} species:{1} artHeadId: {2}",
                           {_regiment->id, _regiment->species, _regiment->artHeadId}));
        return;
    }
    _regimentAtlasPath = PlaceholderIllustrationOf(_regiment->baseClass);
}

std::string RegimentPlaceholderPresenter::Id() const { return _regiment->id; }

std::string RegimentPlaceholderPresenter::Name() const {
    return NamingConventions::Localization::RegimentPlaceHolderTitle(Id());
}

std::string RegimentPlaceholderPresenter::Narrative() const {
    return NamingConventions::Localization::RegimentNarrative(Id());
}

int RegimentPlaceholderPresenter::SortId() const { return _regiment->sortId; }

RegimentState RegimentPlaceholderPresenter::State() const {
    return _regiment->placeholder.value_or(false) ? RegimentState::UnknownRegimentPlaceholder
                                                  : RegimentState::KnownRegimentPlaceholder;
}

std::vector<Ptr<IAbilityPresenter>> RegimentPlaceholderPresenter::Abilities() const {
    std::vector<Ptr<IAbilityPresenter>> abilities;
    for (const std::string& abilityId : _regiment->possibleAbilities)
        if (auto ability = _presenterSource->GetRegimentAbility(Id(), abilityId))
            abilities.push_back(std::move(ability));
    return abilities;
}

}  // namespace Diza
