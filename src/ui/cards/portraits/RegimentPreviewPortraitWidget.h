#pragma once
#include "ui/cards/portraits/RegimentPortraitWidget.h"

namespace Diza {

class IRegimentsModel;
class RegimentTemplate;
struct ParsedStatefulRegiment;
struct PVSEMissionRegiment;
struct Regiment;

/// The card of a regiment without a presenter: an enemy in a preview, or another player's regiment. Show it with
/// KeepImprovementHidden.
class RegimentPreviewPortraitWidget final : public RegimentPortraitWidget {
public:
    Ptr<::Diza::Regiment> RudavudRegiment;

    void Show(const Ptr<PVSEMissionRegiment>& missionPreview, RegimentDisplayOptions options);
    void Show(const Ptr<ParsedStatefulRegiment>& regiment, RegimentDisplayOptions options);
    void ShowPreview(RegimentDisplayOptions options, const std::string& regimentId);
    int GetLevel() const { return _level; }

private:
    RegimentVisualState GetVisualStateOfRegiment() const override { return RegimentVisualState::Active; }
    AssetReference GetGreyRegimentPortraitAtlasPath() const override;
    AssetReference GetRegimentAtlasPath() const override;
    std::string GetRegimentPortraitIcon() const override;
    std::string GetRegimentClassIcon() const override;
    std::string GetRegimentBorderRarity() const override;
    std::string GetRegimentBorderIcon() const override;
    int GetRegimenStackSize() const override { return _soldiers; }
    int GetRegimenStarLevel() const override { return _starLevel; }

    engine::Service<IRegimentsModel> _regiments{this};
    Ptr<RegimentTemplate> _regimentTemplate;
    int _level = 0;
    int _soldiers = 0;
    int _starLevel = 0;
};

}  // namespace Diza
