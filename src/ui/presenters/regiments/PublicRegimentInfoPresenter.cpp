#include "ui/presenters/regiments/PublicRegimentInfoPresenter.h"
#include "frame/naming/Assets.h"
#include "model/regiments/Regiment.h"
#include "model/regiments/RegimentTemplate.h"
#include "net/signon/socialRecords.h"
#include "ui/presenters/regiments/regimentArt.h"

namespace Diza {

PublicRegimentInfoPresenter::PublicRegimentInfoPresenter(Ptr<PlayerProfileRegiment> regInfo, Ptr<Regiment> regConf,
                                                         const Ptr<ParsedRegimentTemplate>& regTempl)
    : _regInfo(std::move(regInfo)), _regConfig(std::move(regConf)), _template(Make<RegimentTemplate>(*regTempl)) {}

std::string PublicRegimentInfoPresenter::Id() const { return _regConfig->id; }

std::string PublicRegimentInfoPresenter::PortraitIcon() const {
    return ParsedRegimentExtensions::PortraitFileName(*_regConfig, false);
}

AssetReference PublicRegimentInfoPresenter::PortraitAtlasPath() const { return PortraitAtlasOf(_regConfig->Species()); }

AssetReference PublicRegimentInfoPresenter::PortraitAtlasPathGrey() const {
    return GreyPortraitAtlasOf(_regConfig->Species());
}

AssetReference PublicRegimentInfoPresenter::RegimentAtlasPath() const {
    return RegimentAtlasOf(_regConfig->Species(), _regConfig->unitType, _regConfig->artHeadId);
}

std::string PublicRegimentInfoPresenter::ClassIcon() const {
    return NamingConventions::Assets::ClassIcon(_regConfig->unitType, _regConfig->AttackType());
}

std::string PublicRegimentInfoPresenter::BorderSpriteForLevel(int level) const {
    return _template->ArtFrameIdForLevel(level);
}

std::string PublicRegimentInfoPresenter::BorderRarityForLevel(int level) const {
    return _template->ArtFrameRarityForLevel(level);
}

int PublicRegimentInfoPresenter::Level() const { return _regInfo->level; }

int PublicRegimentInfoPresenter::StarLevel() const { return _regInfo->starLevel; }

int PublicRegimentInfoPresenter::CurrentStackSize() const { return _regInfo->stackSize; }

}  // namespace Diza
