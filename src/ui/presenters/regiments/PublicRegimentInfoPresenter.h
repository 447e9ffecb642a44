#pragma once
#include "ui/presenters/regiments/EmptyRegimentPresenter.h"

namespace Diza {

class RegimentTemplate;
struct ParsedRegimentTemplate;
struct PlayerProfileRegiment;
struct Regiment;

/// A regiment in the public profile of another account: enough for its portrait.
class PublicRegimentInfoPresenter final : public DisplayOnlyRegimentPresenter {
public:
    PublicRegimentInfoPresenter(Ptr<PlayerProfileRegiment> regInfo, Ptr<Regiment> regConf,
                                const Ptr<ParsedRegimentTemplate>& regTempl);

    std::string Id() const override;
    std::string PortraitIcon() const override;
    AssetReference PortraitAtlasPath() const override;
    AssetReference PortraitAtlasPathGrey() const override;
    AssetReference RegimentAtlasPath() const override;
    std::string ClassIcon() const override;
    std::string BorderSpriteForLevel(int level) const override;
    std::string BorderRarityForLevel(int level) const override;
    int Level() const override;
    int StarLevel() const override;
    int CurrentStackSize() const override;
    int RecoveredStackSize() const override { return CurrentStackSize(); }
    bool HasRank(int) const override { return false; }
    bool HasNextRank() const override { return false; }
    bool IsRecovering() const override { return false; }
    bool Equals(const Ptr<IRegimentPresenter>&) const override { return false; }

private:
    Ptr<PlayerProfileRegiment> _regInfo;
    Ptr<Regiment> _regConfig;
    Ptr<RegimentTemplate> _template;
};

}  // namespace Diza
