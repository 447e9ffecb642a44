#pragma once
#include "features/navigation/ResourceWidget.h"
#include "frame/Callback.h"
#include "ui/screens/State.h"
#include "ui/widgets/navigation/LevelWidget.h"
#include "ui/widgets/navigation/NavigationButtonWidget.h"

namespace engine {
class Container;
class SignalBus;
}  // namespace engine

namespace Diza {

class IFeatureController;
class IForgeService;
class IInputBlockerService;
class IPopupFactory;
class IRegimentsModel;
class ITutorialService;
class IUIExecutor;
class IUltraProgressionService;
class MasterAssetSettings;
class RewardFeedbackTargetService;
struct FeatureUnlockedSignal;

/// The frame of the meta game: resources and the player's level at the top, the navigation bar at the bottom. It also
/// watches the back key, and brings the player back to the map after a pause.
class NavigationRootScreenView final : public engine::Component {
public:
    /// The instance that was initialised last.
    static inline Ref<NavigationRootScreenView> instance;

    Ref<ResourceWidget> Resource1, Resource2, Resource3;  // dust, gold, diamonds
    Ref<engine::UISprite> Resource3Sprite;
    Ref<LevelWidget> levelWidget;
    Ref<engine::SceneObject> ShopButton, GoldShopButton;
    Ref<engine::UIButton> SettingsButton;
    Ref<NavigationButtonWidget> ChatButton, InventoryButton, LeaderboardButton, EventlogButton, WorldMapButton,
        BarracksButton, DrillSgtButton, ForgeButton;
    Ref<engine::UILabel> UserId, HelpNotificationCount;

    Callback OnShopButtonPressedAction, OnGoldShopButtonPressedAction, OnSettingsButtonPressedAction,
        OnLeaderboardButtonPressedAction, OnBattleLogButtonPressedAction, OnInventoryButtonPressedAction,
        OnAndroidBackButtonPressedAction, OnChatButtonButtonPressedAction;

    void Init(IViewPresenter& presenter, IPopupFactory& popupFactory, IUIExecutor& uiExecutor);
    /// The buttons of the navigation bar. Its layout tells what each is for.
    std::vector<NavigationButtonWidget*> Buttons() const;
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
    /// Shows the buttons of the features that are unlocked, and hides the others.
    void SetVisibility(const IFeatureController& featureController);
    /// Ignores a resource that has no counter.
    void LoadResource(const Ptr<IUserResourcePresenter>& resource);
    /// Selects the button of the state, or of the nearest state above it that has one.
    void HighlightNavBarButtonForState(State state);

    // The badges on the buttons
    void ShowImprovements();
    void ShowBarracksImprovement();
    /// Updates the badge half a second later, once for all calls in that time.
    void ShowDrillSgtImprovement();
    void ShowMapImprovement() { WorldMapButton->ToggleImprovementIndicator(false); }

    void OnWorldMapButtonPressed() { WorldMapButton->HandleOnClicked(); }
    void OnBarracksButtonPressed() { BarracksButton->HandleOnClicked(); }
    void OnDrillSgtButtonPressed() { DrillSgtButton->HandleOnClicked(); }
    void OnForgeButtonPressed() { ForgeButton->HandleOnClicked(); }
    void OnChatButtonPressed() { CallIfSet(OnChatButtonButtonPressedAction); }
    void OnShopButtonPressed() { CallIfSet(OnShopButtonPressedAction); }
    void OnGoldShopButtonPressed() { CallIfSet(OnGoldShopButtonPressedAction); }
    void OnSettingsButtonPressed() { CallIfSet(OnSettingsButtonPressedAction); }
    void OnLeaderboardButtonPressed() { CallIfSet(OnLeaderboardButtonPressedAction); }
    void OnBattleLogButtonPressed() { CallIfSet(OnBattleLogButtonPressedAction); }
    void OnInventoryButtonPressed() { CallIfSet(OnInventoryButtonPressedAction); }

    void OnLateFrame() override;
    void OnPaused(bool paused) override;
    void OnDestroyed() override;

    FIELDS(Resource1, Resource2, Resource3, Resource3Sprite, levelWidget, _toggleOnMaxVorgauntLevel, ShopButton,
           GoldShopButton, SettingsButton, ChatButton, InventoryButton, LeaderboardButton, EventlogButton,
           WorldMapButton, BarracksButton, DrillSgtButton, ForgeButton, UserId, HelpNotificationCount)
    ACTIONS(OnWorldMapButtonPressed, OnBarracksButtonPressed, OnDrillSgtButtonPressed, OnForgeButtonPressed,
            OnChatButtonPressed, OnShopButtonPressed, OnGoldShopButtonPressed, OnSettingsButtonPressed,
            OnLeaderboardButtonPressed, OnBattleLogButtonPressed, OnInventoryButtonPressed)

private:
    void AddFeedbackTargets();
    void ListenToSignals();
    void ShowEventlogMark();
    void PreloadAllChars();
    void OnFeatureUnlocked(const FeatureUnlockedSignal& signal);
    void ShowDust(bool countsDust);
    void FollowForge();
    engine::Routine RefreshDrillSgtImprovement();

    engine::Service<RewardFeedbackTargetService> _feedbackTargets{this};
    engine::Service<IForgeService> _forge{this};
    engine::Service<const IInputBlockerService> _input{this};
    engine::Service<IUltraProgressionService> _paragon{this};
    engine::Service<IRegimentsModel> _regiments{this};
    engine::Service<engine::Container> _services{this};
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<const ITutorialService> _tutorials{this};
    std::vector<Ref<engine::SceneObject>> _toggleOnMaxVorgauntLevel;  // hidden to make room for the dust counter
    Ref<IViewPresenter> _presenter;
    Ref<IPopupFactory> _popupFactory;
    Ref<IUIExecutor> _uiExecutor;
    engine::RoutineHandle _drillSgtRefresh;
    bool _isAnswerAwaited = false;  // when the game was paused
};

}  // namespace Diza
