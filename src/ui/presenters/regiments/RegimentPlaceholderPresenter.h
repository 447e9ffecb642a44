#pragma once
#include "base/Ref.h"
#include "ui/presenters/regiments/EmptyRegimentPresenter.h"

namespace Diza {

class IPresenterSource;
struct ParsedRegimentPlaceholder;

/// A regiment that isn't released yet: with its portrait when it is announced, otherwise with its class alone.
class RegimentPlaceholderPresenter final : public EmptyRegimentPresenter {
public:
    RegimentPlaceholderPresenter(IPresenterSource& presenterSource, Ptr<ParsedRegimentPlaceholder> regiment);

    std::string Id() const override;
    std::string Name() const override;
    std::string Narrative() const override;
    std::string PortraitIcon() const override { return _portraitIcon; }
    /// Used when the portrait can't be shown. Only an announced regiment has one.
    const std::string& FallbackPortraitIcon() const { return _fallbackPortraitIcon; }
    void SetFallbackPortraitIcon(std::string icon) { _fallbackPortraitIcon = std::move(icon); }
    AssetReference PortraitAtlasPath() const override { return _portraitAtlasPath; }
    AssetReference RegimentAtlasPath() const override { return _regimentAtlasPath; }
    int Level() const override { return 0; }
    int SortId() const override;
    RegimentState State() const override;
    bool IsUnlocked() const override { return false; }
    bool IsUnlockableAndAffordable() const override { return false; }
    std::vector<Ptr<IAbilityPresenter>> Abilities() const override;

private:
    Ptr<ParsedRegimentPlaceholder> _regiment;
    Ref<IPresenterSource> _presenterSource;
    std::string _portraitIcon;
    std::string _fallbackPortraitIcon;
    AssetReference _portraitAtlasPath;
    AssetReference _regimentAtlasPath;
};

}  // namespace Diza
