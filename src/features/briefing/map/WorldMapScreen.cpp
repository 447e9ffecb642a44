#include "features/briefing/map/WorldMapScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Drawing.h"
#include "features/alliance/hall/WelcomeToAllianceScreenMediator.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "features/projectlist/ProjectListMediator.h"
#include "features/worldmap/view/MapNews.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/Pair.h"
#include "frame/Follow.h"
#include "frame/routines/ICoroutineService.h"
#include "model/signals/shopSignals.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/screens/State.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/teardown.h"

namespace Diza {

void WorldMapScreen::OnEntry() { _coroutineService.StartCoroutine(LoadAssets(PtrTo(this), ++_entry)); }

// `self` keeps the screen alive until the routine ends.
engine::Routine WorldMapScreen::LoadAssets([[maybe_unused]] Ptr<WorldMapScreen> self, int entry) {
    // What comes over the map is seen together with it, also the next popup.
    const auto keptPicture = engine::Drawing::Current().KeepPictureMeanwhile();
    const std::vector<AssetReference> assets = {UiUtils::Templates().WORLDMAP_PANEL};
    if (!_worldMapPanel) co_yield _resourcesManager.PreloadAssetBundlesForAssetsEnum(assets);
    if (entry != _entry) co_return;

    _projectsList = _uiFactory.GetStateHandler(State::ProjectList).As<ProjectListMediator>();
    if (!_projectsList) co_return;
    co_yield _projectsList->OnPreEntry();
    if (entry == _entry) ShowView();
}

void WorldMapScreen::ShowView() {
    if (!_worldMapPanel) _worldMapPanel = CreateHiddenView<WorldMapScreenView>(UiUtils::Templates().WORLDMAP_PANEL);
    _projectsList->OnEntry();
    CreatePopups();
    _worldMapPanel->Show();
    _projectsList->Show();
    _signalBus.Fire(CheckExistingResourceBundlesSignal{});
    _deliveries = Follow(
        this, [this] { return _subscriptionController.DeliveryId(); },
        [this] { _subscriptionController.QueueSubscriptionPopupIfNeccesary(); });
    _gifts = Follow(
        this, [this] { return _mapNews.HasDailyLoginReward(); },
        [this] { _mapNews.QueueDailyLoginRewardsPopupIfNecessary(); });
    _worldMapPopupQueue.Refresh();
    // News may also come while the player looks at the map, or at a popup over it.
    _news = Follow(
        this, [this] { return _worldMapPopupQueue.CanStartNext(); },
        [this](bool canStart) {
            if (canStart) _worldMapPopupQueue.Refresh();
        });
}

void WorldMapScreen::CreatePopups() {
    _mapNews.QueueLostBattlePopupIfNecessary();
    _mapNews.QueueMissedRewards();
    _allianceWelcome.QueueIfMissed();
    _mapNews.QueueAnnouncementsPopupIfNecessary();
    _mapNews.QueueAppRatingPopupIfNecessary();
    _worldMapViewController.StartInteraction();
}

void WorldMapScreen::OnExit(bool isReentry) {
    ++_entry;
    _deliveries.End();
    _gifts.End();
    _news.End();
    if (_worldMapPanel && !isReentry) _worldMapPanel->Hide();
    if (_projectsList) _projectsList->OnExit(isReentry);
    _worldMapViewController.StopInteraction();
}

void WorldMapScreen::Dispose() {
    ++_entry;
    _deliveries.End();
    _gifts.End();
    _news.End();
    if (_projectsList) _projectsList->Dispose();
    DestroyView(_worldMapPanel);
}

}  // namespace Diza
