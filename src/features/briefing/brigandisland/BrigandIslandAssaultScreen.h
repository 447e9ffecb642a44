#pragma once

#include "assets/references/AssetReference.h"
#include "features/briefing/brigandisland/BrigandIslandSubScreen.h"
#include "features/briefing/missions/MissionService.h"
#include "foundation/Pair.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/screens/IUIStateHandler.h"

namespace engine {
class UIButton;
}

namespace Diza {

class BrigandIslandAssaultButtonStateWidget;
class BrigandIslandCell;
class BrigandIslandInfoWidget;
class IMissionCacheService;
class IPopupFactory;
class IPVSELevelPresenter;
class IPVSEPresenter;
class MissionService;
class TimerWidget;
class UIStateHandlerFactory;
class WorldMapController;

/// One set of buttons. The page shows the set with as many buttons as the level has battles.
struct ButtonConfiguration {
    Ref<engine::SceneObject> Root;
    std::vector<Ref<BrigandIslandAssaultButtonStateWidget>> Battles;

    FIELDS(Root, Battles)
};

/// The page of a running assault. Its medal panel counts as a popup, so that the back key closes it.
class BrigandIslandAssaultScreenView final : public BrigandIslandSubScreenView, public IPopup {
public:
    /// Replaces the battles' briefings, since the next battle may be another one at each entry.
    void LoadBattleAndPreviews(MissionService& missionService, Ptr<IPVSEPresenter> presenter,
                               const Ptr<IPVSELevelPresenter>& level, const std::vector<AssaultButtonData>& battles);
    const std::vector<Ref<BrigandIslandAssaultButtonStateWidget>>& CurrentWidgets() const { return _currentWidgets; }
    void SetInfoState(bool on);
    void HandleInfoButtonPress() { SetInfoState(!_infoState); }
    void Hide() override;

    void Close() override { SetInfoState(false); }
    bool IsShown() const override { return _infoState; }
    bool CanCloseWithBackButton() const override { return _infoState; }

    Ref<engine::UIButton> BattleButton;
    Ref<engine::SceneObject> PreviewAnchor, BattlesPanel, ButtonOverlayInfo, ButtonOverlayBattles;
    Ref<BrigandIslandInfoWidget> InfoWidget;
    std::vector<ButtonConfiguration> BattlesConfig;
    Ref<BrigandIslandCell> Medal;
    Ref<engine::UILabel> TimeRemaining;
    Ref<TimerWidget> Timer;

    FIELDS_OF(BrigandIslandSubScreenView, BattleButton, PreviewAnchor, BattlesPanel, ButtonOverlayInfo,
              ButtonOverlayBattles, InfoWidget, BattlesConfig, Medal, TimeRemaining, Timer)
    ACTIONS(HandleInfoButtonPress)

private:
    engine::Service<IPopupFactory> _popups{this};
    std::vector<Ref<BrigandIslandAssaultButtonStateWidget>> _currentWidgets;
    bool _infoState = false;
};

/// The state in which the player fights the battles of a level, one after the other.
class BrigandIslandAssaultScreen final : public BrigandIslandSubScreen {
public:
    BrigandIslandAssaultScreen(UIStateHandlerFactory& factory, MissionService& missionService,
                               IMissionCacheService& missionCache, WorldMapController& map)
        : BrigandIslandSubScreen(factory), _missionService(missionService), _missionCache(missionCache), _map(map) {}

    void OnEntry() override;
    void OnStateChangeTimeout() override;

private:
    PrefabAssetReference ResolveAssetPath() const override;
    void InjectViewDelegates() override;
    BrigandIslandAssaultScreenView& View() const { return static_cast<BrigandIslandAssaultScreenView&>(*_view); }
    void ListBattles(const IPVSELevelPresenter& level);
    void OnSelectWidget(int index);
    void StartBattle();

    MissionService& _missionService;
    IMissionCacheService& _missionCache;
    WorldMapController& _map;
    std::vector<AssaultButtonData> _assaultButtonDatas;
    int _currentSelection = -1;
};

}  // namespace Diza
