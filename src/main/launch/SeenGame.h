#pragma once
#include "engine/container/parameters.h"

namespace Diza {
class ForgeMediator;
class GameModel;
class ICameraService;
class IForgeService;
class IStartNewBattleService;
class IViewPresenter;
class ProvinceController;
class WorldMapController;
class WorldMapViewController;
}  // namespace Diza

/// What scripts read and call in the running game. They stand outside of it and outlast its reloads, so they take it
/// anew each time. The container of the meta game fills the members.
struct SeenGame {
    static SeenGame Now();

    Diza::IStartNewBattleService& battles;
    Diza::IForgeService& forge;
    Diza::WorldMapController& map;
    Diza::GameModel& model;
    Diza::IViewPresenter& presenter;

    // These are only made for the world map.
    engine::Lazy<Diza::ICameraService> camera;
    engine::Lazy<Diza::WorldMapViewController> mapView;
    engine::Lazy<Diza::ProvinceController> provinces;
    engine::Lazy<Diza::ForgeMediator> smithy;
};
