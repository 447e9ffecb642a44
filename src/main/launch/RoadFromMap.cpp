#include "main/launch/RoadFromMap.h"
#include "base/text.h"
#include "engine/input/UICamera.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/PannedContent.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "main/launch/Session.h"
#include "main/launch/whereabouts.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "visuals/camera/CameraService.h"

namespace {

using Goods = RoadFromMap::Goods;
using Step = RoadFromMap::Step;

constexpr double TapPatience = 5;
constexpr double SameScreen = 0.97;          // the likeness of two looks at a screen where nothing has happened
constexpr double SameScreenAfterDeed = 0.5;  // after a purchase, for example

std::vector<engine::SceneObject*> ObjectsAt(const std::string& place) {
    const std::string name = place.substr(place.rfind('/') + 1);
    std::vector<engine::SceneObject*> objects = engine::SeenScreen::Named(name);
    std::erase_if(objects, [&](const auto* object) { return engine::ScreenLook::PlaceOf(*object) != place; });
    return objects;
}

Diza::CameraService& MapCamera() {
    return dynamic_cast<Diza::CameraService&>(Diza::MetaGameInstaller::Resolve<Diza::ICameraService>());
}

bool HasPaid(const Goods& before) {
    const Goods now = RoadFromMap::PlayersGoods();
    return std::ranges::any_of(before, [&](const auto& good) {
        const auto left = now.find(good.first);
        return (left == now.end() ? 0 : left->second) < good.second;
    });
}

/// Finds the button even if its list has another order now.
const engine::SceneObject* ButtonOf(const Step& step) {
    const auto alike = ObjectsAt(step.place);
    const auto* same = step.number < alike.size() ? alike[step.number] : nullptr;
    if (same && engine::ScreenLook::Of(*same) == step.look) return same;
    const auto other =
        std::ranges::find_if(alike, [&](const auto* one) { return engine::ScreenLook::Of(*one) == step.look; });
    return other == alike.end() ? same : *other;
}

void Repeat(engine::Script& script, const Step& step) {
    if (!step.shire.empty()) {
        script.Run("visit " + step.shire);
        script.Step(1);
        return;
    }
    if (step.camera) MapCamera().TeleportCameraTo(step.camera->XY(), step.camera->z);
    std::optional<engine::Vec2> last;  // the button must have stopped moving
    for (double waited = 0; waited < TapPatience; waited += engine::Script::FrameSeconds) {
        const engine::SceneObject* button = ButtonOf(step);
        const auto point = button ? engine::SeenScreen::PointToTap(*button) : std::nullopt;
        if (button && !point) script.ScrollTo(*button);
        if (point && last && (*point - *last).Length() < 3 && script.Tap(*point)) {
            script.Step(0.7);
            return;
        }
        last = point;
        script.Step();
    }
    throw base::GameError("there is no " + step.place + " to be tapped");
}

}  // namespace

RoadFromMap::RoadFromMap(Session& session) {
    _starts = session.started.Listen([this] { Begin(); });
    Begin();
}

void RoadFromMap::Begin() {
    _steps.clear();
    _isLost = false;
    _taps = engine::UICamera::OnAnyClick().Listen([this](engine::SceneObject* hit) {
        if (!hit || ModuleName() != "WorldMap") return;
        Step step{.place = engine::ScreenLook::PlaceOf(*hit), .look = engine::ScreenLook::Of(*hit)};
        const auto alike = ObjectsAt(step.place);
        step.number = std::ranges::find(alike, hit) - alike.begin();
        if (hit->GetInParents<engine::PannedContent>())
            step.camera = base::Vec3(MapCamera().GetPanPosition(), MapCamera().ZoomPosition());
        Note(std::move(step));
    });
}

void RoadFromMap::Note(Step step) {
    if (base::Contains(step.place, "NavigationRoot")) {  // its bars are on the map, too
        _steps.clear();
        _isLost = false;
    } else if (!Steps() && !IsOnTheMap()) {
        return;
    }
    step.screen = ScreenName();
    step.things.Add(false);
    step.goods = PlayersGoods();
    _steps.push_back(std::move(step));
}

std::optional<std::vector<Step>> RoadFromMap::Steps() {
    if (IsOnTheMap()) {
        _steps.clear();
        _isLost = false;
        return _steps;
    }
    if (_steps.empty()) return {};
    engine::ScreenLook now;
    now.Add(false);
    _isLost = _isLost || HasPaid(_steps.back().goods);
    double most = _isLost ? SameScreenAfterDeed : SameScreen;
    size_t length = _steps.size();
    for (size_t i = 0; i < _steps.size(); ++i)
        if (const double likeness = _steps[i].screen == ScreenName() ? _steps[i].things.LikenessTo(now) : 0;
            likeness > most) {
            most = likeness;
            length = i;
        }
    if (length < _steps.size()) {
        _steps.resize(length);
        _isLost = false;
    }
    return _isLost ? std::optional<std::vector<Step>>() : _steps;
}

void RoadFromMap::Follow(engine::Script& script, const std::vector<Step>& steps) {
    const Goods goods = PlayersGoods();
    for (const Step& step : steps) Repeat(script, step);
    if (HasPaid(goods)) throw base::GameError("the way costs something");
}

std::string RoadFromMap::Told(const std::vector<Step>& steps) {
    std::string told;
    for (const Step& step : steps) {
        const auto names = base::Split(step.place, '/');
        const std::vector<std::string> last(names.end() - std::min<ptrdiff_t>(names.size(), 3), names.end());
        told += " > " + (step.shire.empty() ? base::Join(last, "/") : "shire " + step.shire);
    }
    return told;
}

RoadFromMap::Goods RoadFromMap::PlayersGoods() {
    Goods goods;
    const auto& model = Diza::MainGameInstaller::Resolve<Diza::GameModel>();
    const auto state = model.User().State();
    if (!state) return goods;
    for (const auto& [id, resource] : state->resources) goods[id] = resource->stock;
    if (!state->inventory) return goods;
    for (const auto& cards : state->inventory->regimentUpgrades) goods[cards->id] = cards->amount;
    for (const auto& potion : state->inventory->consumables) goods[potion->id] = potion->amount;
    return goods;
}
