#pragma once

#include "assets/references/AssetReference.h"
#include "features/briefing/brigandisland/BrigandIslandSubScreen.h"
#include "foundation/Pair.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/screens/IUIStateHandler.h"

namespace engine {
class Tween;
class UIButton;
class UISprite;
}  // namespace engine

namespace Diza {

class BrigandIslandInfoWidget;
class BrigandIslandLevelsWidget;
class BrigandIslandPreviewWidget;
class IPVSELevelPresenter;
class IPVSEPresenter;
class IPurchaseService;
class NetworkOperationUIButton;
class PVSEController;
class ScreenServices;
class TimerWidget;
class UIStateHandlerFactory;

/// The page with the island's levels, or with the time until it opens.
class BrigandIslandOpenScreenView final : public BrigandIslandSubScreenView {
public:
    static constexpr const char* LEVEL_LOCALE = "BrigandIsland_Open_Level";

    void SetOpen();
    void SetClose(Ptr<IPVSEPresenter> presenter);
    void UpdateLevelView(const IPVSELevelPresenter& level);
    void Hide() override;

    Ref<BrigandIslandLevelsWidget> LevelsWidget;
    Ref<BrigandIslandPreviewWidget> PreviewWidget;
    Ref<BrigandIslandInfoWidget> InfoWidget;
    Ref<engine::SceneObject> OpenPanel, ClosePanel, InfoPanel, GoldPanel, PreviewPanel, LockedPanel;
    Ref<engine::UILabel> LevelId, MountPrice, Duration;
    Ref<engine::UISprite> MountCurrency;
    Ref<NetworkOperationUIButton> MountButton;
    Ref<engine::UIButton> InfoButton, BeBackButton;
    std::vector<Ref<engine::Tween>> OnSelectTweens;
    Ref<TimerWidget> Timer;

    FIELDS_OF(BrigandIslandSubScreenView, LevelsWidget, PreviewWidget, InfoWidget, OpenPanel, ClosePanel, InfoPanel,
              GoldPanel, PreviewPanel, LockedPanel, LevelId, MountPrice, Duration, MountCurrency, MountButton,
              InfoButton, BeBackButton, OnSelectTweens, Timer)
};

/// The state in which the player chooses a level and pays for the assault. Its medal panel counts as a popup, so that
/// the back key closes it.
class BrigandIslandOpenScreen final : public BrigandIslandSubScreen, public IPopup {
public:
    BrigandIslandOpenScreen(UIStateHandlerFactory& factory, IPurchaseService& purchases, PVSEController& islands,
                            ScreenServices& screens)
        : BrigandIslandSubScreen(factory), _purchases(purchases), _islands(islands), _screens(screens) {}

    void OnEntry() override;
    void OnExit(bool isReentry) override;
    void OnStateChangeTimeout() override;

    void Close() override { ToggleInfo(_previousMode); }
    bool IsShown() const override { return _mode == PreviewMode::info; }
    bool CanCloseWithBackButton() const override { return IsShown(); }

private:
    enum class PreviewMode { preview, gold, info, locked };

    PrefabAssetReference ResolveAssetPath() const override;
    void InjectViewDelegates() override;
    BrigandIslandOpenScreenView& View() const { return static_cast<BrigandIslandOpenScreenView&>(*_view); }
    void UpdateState(bool init);
    void SelectLastUnlockedLevel();
    void OnSelectLevel(const Ptr<IPVSELevelPresenter>& level);
    void ToggleInfo(PreviewMode mode);
    void Mount();
    void MountLevel(const Ptr<IPVSELevelPresenter>& level);
    void TrackPurchaseMount(const IPVSELevelPresenter& level) const;
    void CleanTooltips();

    IPurchaseService& _purchases;
    PVSEController& _islands;
    ScreenServices& _screens;
    PreviewMode _previousMode = PreviewMode::preview;
    PreviewMode _mode = PreviewMode::preview;
    Ptr<IPVSELevelPresenter> _selectedLevel;
};

}  // namespace Diza
