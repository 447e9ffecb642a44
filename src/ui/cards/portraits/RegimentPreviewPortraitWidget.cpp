#include "ui/cards/portraits/RegimentPreviewPortraitWidget.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Assets.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/Regiment.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "ui/presenters/regiments/regimentArt.h"

namespace Diza {

void RegimentPreviewPortraitWidget::Show(const Ptr<PVSEMissionRegiment>& missionPreview,
                                         RegimentDisplayOptions options) {
    _level = missionPreview->level;
    _soldiers = missionPreview->stackSize;
    _starLevel = missionPreview->starLevel;
    ShowPreview(options, missionPreview->regimentId);
}

void RegimentPreviewPortraitWidget::Show(const Ptr<ParsedStatefulRegiment>& regiment, RegimentDisplayOptions options) {
    _level = regiment->level;
    _soldiers = regiment->stackSize;
    _starLevel = regiment->starLevel;
    ShowPreview(options, regiment->name);
}

void RegimentPreviewPortraitWidget::ShowPreview(RegimentDisplayOptions options, const std::string& regimentId) {
    const auto definition = _regiments->GetRegiment(regimentId);
    if (!definition) return DebugLog::Error("no rudavudRegiment with id '{0}'", regimentId);
    RudavudRegiment = definition;
    _regimentTemplate = _regiments->GetRegimentTemplate(_regiments->GetRegimentsDefaultTemplateID(regimentId));
    ShowWithOptions(options, false, false, false);
}

AssetReference RegimentPreviewPortraitWidget::GetGreyRegimentPortraitAtlasPath() const {
    return GreyPortraitAtlasOf(RudavudRegiment->Species());
}
AssetReference RegimentPreviewPortraitWidget::GetRegimentAtlasPath() const {
    return PortraitAtlasOf(RudavudRegiment->Species());
}
std::string RegimentPreviewPortraitWidget::GetRegimentPortraitIcon() const {
    return ParsedRegimentExtensions::PortraitFileName(*RudavudRegiment, false);
}
std::string RegimentPreviewPortraitWidget::GetRegimentClassIcon() const {
    return NamingConventions::Assets::ClassIcon(RudavudRegiment->unitType, RudavudRegiment->AttackType());
}
std::string RegimentPreviewPortraitWidget::GetRegimentBorderRarity() const {
    return _regimentTemplate->ArtFrameRarityForLevel(_level);
}
std::string RegimentPreviewPortraitWidget::GetRegimentBorderIcon() const {
    return _regimentTemplate->ArtFrameIdForLevel(_level);
}

}  // namespace Diza
