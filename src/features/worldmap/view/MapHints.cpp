#include "features/worldmap/view/MapHints.h"
#include "engine/drawing/Camera.h"
#include "engine/ui/UIKit.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "frame/features/IFeatureController.h"
#include "frame/naming/Localization.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/missions/APlayableMission.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

MapHints::MapHints(const WorldMapController& world, const ProvinceController& provinces,
                   const IFeatureController& features, Ptr<IAutoFitTooltipManager> tooltips)
    : _world(world), _provinces(provinces), _features(features), _tooltips(std::move(tooltips)) {}

std::string MapHints::WhatComesBefore(std::string_view shireId) const {
    const Ptr<Shire> shire = _world.GetShire(shireId);
    if (!shire || shire->Reachable) return {};
    // Once a player has the events, their sites open on a date, even in a province that isn't explored yet.
    if (DavorudadEventTypeExtensions::IsEventShire(shireId) && _features.IsFeatureUnlocked(FeatureType::Events))
        return {};
    const bool isExplored = std::ranges::count(_provinces.UnlockedProvinces(), shire->ProvinceId) > 0;
    if (const auto& next = _provinces.NextProvinces(); !isExplored && !next.empty())
        return Localized("map_explore_first", Localized(NamingConventions::Localization::ProvinceTitle(next.front())));

    // Raiders and bosses also return to freed shires. The story waits for the furthest battle.
    Ptr<APlayableMission> next;
    for (const auto& [province, shires] : _world.GetProvinces())
        for (const Ptr<Shire>& each : shires)
            if (const auto mission = _world.GetMission(each->Id); mission && mission->IsPve() && each->Reachable)
                next = mission;
    return next ? Localized("map_free_first", next->LocalizedChallengeTitle()) : "";
}

void MapHints::Show(std::string text, const Vec3& place, const engine::Camera& camera, engine::SceneObject& labels) {
    const auto point = engine::UIKit::PointUnder(labels, camera.WorldToScreen(place).XY());
    if (!point) return;
    if (!_spot) _spot = engine::UIKit::AddChild(labels, "HintPlace");
    _spot->Transform().SetLocalPosition(*point);
    _tooltips->CreateTooltip<std::string, PlainTextTooltipWidget>(std::move(text), _spot->Transform());
}

void MapHints::Hide() { _tooltips->HideCurrentTooltip(); }

}  // namespace Diza
