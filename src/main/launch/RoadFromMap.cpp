#include "main/launch/RoadFromMap.h"
#include "base/text.h"
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/input/UICamera.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/PannedContent.h"
#include "gameserver/GameServer.h"
#include "gameserver/game/Game.h"
#include "main/launch/SeenGame.h"
#include "main/launch/Session.h"
#include "main/launch/stateDifferences.h"
#include "main/launch/whereabouts.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "visuals/camera/CameraService.h"
#include <set>

namespace {

using Step = RoadFromMap::Step;

/// Stands for a way that taps don't repeat, such as a battle.
const Step Unrepeatable{.hasTraded = true, .hasPaid = true, .hasBeenJudged = true, .hasChangedPlayer = true};

constexpr int FramesOfADeed = 15;  // after a tap; the request and its reply are through by then

/// From the top left to the bottom right. A list uses its rows again, so they stand in the scene in any order.
std::vector<engine::SceneObject*> ObjectsAt(const std::string& place) {
    const std::string name = place.substr(place.rfind('/') + 1);
    std::vector<engine::SceneObject*> objects = engine::SeenScreen::Named(name);
    std::erase_if(objects, [&](const auto* object) { return engine::ScreenLook::PlaceOf(*object) != place; });
    std::ranges::stable_sort(objects, {}, [](const auto* object) {
        const base::Vec3 middle = object->Transform().Position();
        return std::pair(-middle.y, middle.x);
    });
    return objects;
}

Diza::CameraService& MapCamera() { return dynamic_cast<Diza::CameraService&>(*SeenGame::Now().camera); }

std::string Windows() {
    const std::set<std::string> windows = OpenWindows();
    return base::Join(std::vector(windows.begin(), windows.end()), " ");
}

bool HasPaid(const RoadFromMap::Goods& before, const RoadFromMap::Goods& now) {
    return std::ranges::any_of(before, [&](const auto& good) {
        const auto left = now.find(good.first);
        return left == now.end() || left->second < good.second;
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

/// Such as one that has closed the popup of a gift. That isn't there again.
bool IsNeedless(const Step& step) {
    return step.shire.empty() && step.before.windows != step.windows && Windows() == step.windows && !ButtonOf(step);
}

void Repeat(engine::Script& script, const Step& step) {
    if (!step.shire.empty()) {
        script.Run("visit " + step.shire);
        script.Step(1);
        return;
    }
    if (step.camera) MapCamera().TeleportCameraTo(step.camera->XY(), step.camera->z);
    const auto find = [&] {
        const engine::SceneObject* button = ButtonOf(step);
        const auto point = button ? engine::SeenScreen::PointToTap(*button) : std::nullopt;
        if (button && !point) script.ScrollTo(*button);
        return point;
    };
    if (!script.TapAtRest(find)) throw base::GameError("there is no " + step.place + " to be tapped");
    script.Step(0.7);
}

bool AreDifferent(const RoadFromMap::Player& player, const RoadFromMap::Player& other) {
    return player != other && (!player || !other || AreDifferentPlayers(player->dump(), other->dump()));
}

/// Leaves out of the road what isn't needed to come to these windows.
void Shorten(std::vector<Step>& road, const std::string& windows) {
    // The bars can be tapped on the map, too, and what they open doesn't depend on the screen before.
    if (road.size() > 1 && base::Contains(road.back().place, NavigationBars) &&
        !base::Contains(road.back().place, "TopBar") && road.back().before.windows != windows)
        road.erase(road.begin(), road.end() - 1);
    if (road.empty()) return;
    const Step& last = road.back();
    if (last.before.windows == windows) {
        if (*last.hasChangedPlayer || last.windows != windows) road.pop_back();  // closed by the back key
        return;
    }
    const auto sameWindows = [&](const Step& step) { return step.before.windows == windows; };
    const auto detour = std::find_if(road.rbegin(), road.rend(), sameWindows);
    if (detour == road.rend()) return;
    // A tap that closes a popup belongs to the way, since something may have been selected there. The back key doesn't,
    // and neither does a purchase with its thanks.
    const bool hasTraded = std::any_of(road.rbegin(), std::next(detour), std::mem_fn(&Step::hasTraded));
    if (last.windows == windows && !*last.hasChangedPlayer && !hasTraded) return;
    // The same button may have been tapped before, and its popup closed at once by the back key.
    const std::string place = detour->place;
    road.erase(detour.base() - 1, road.end());
    std::erase_if(road, [&](const Step& step) { return sameWindows(step) && step.place == place; });
}

}  // namespace

RoadFromMap::RoadFromMap(Session& session) : _session(session) {
    _starts = session.started.Listen([this] { Begin(); });
    Begin();
}

void RoadFromMap::Begin() {
    _steps = {Unrepeatable};
    _framesToJudgement = 0;
    _frames = engine::Player::Current().At(engine::FrameStep::News).Listen([this] { CountFrame(); });
    _taps = engine::UICamera::OnAnyClick().Listen([this](engine::SceneObject* hit) {
        if (!hit) return;
        if (ModuleName() != "WorldMap") {
            _steps = {Unrepeatable};
            return;
        }
        Step step{.place = engine::ScreenLook::PlaceOf(*hit), .look = engine::ScreenLook::Of(*hit)};
        const auto alike = ObjectsAt(step.place);
        step.number = std::ranges::find(alike, hit) - alike.begin();
        if (hit->GetInParents<engine::PannedContent>())
            step.camera = base::Vec3(MapCamera().GetPanPosition(), MapCamera().ZoomPosition());
        Note(std::move(step));
    });
}

void RoadFromMap::Note(Step step) {
    Judge();
    if (IsOnTheMap()) _steps.clear();
    step.before = {Windows(), PlayersGoods(), KeepPlayer()};
    _steps.push_back(std::move(step));
    _framesToJudgement = FramesOfADeed;
}

/// Judges before time has passed, or what time changes would count as the tap's doing.
void RoadFromMap::CountFrame() {
    const int64_t date = engine::Player::Clock().UtcTicks();
    const bool isLong = std::exchange(_dateOfFrame, date) < date - base::TimeSpan::TicksPerSecond;
    if (_framesToJudgement == 0) return;
    if (--_framesToJudgement == 0 || isLong) return Judge();
    if (_framesToJudgement % 5 == 0) NoteWindows();
}

/// A popup that was closed at once has been open, too.
void RoadFromMap::NoteWindows() {
    Step& last = _steps.back();
    if (last.windows.empty() || last.windows == last.before.windows) last.windows = Windows();
}

void RoadFromMap::Judge() {
    _framesToJudgement = 0;
    if (_steps.empty() || _steps.back().hasBeenJudged) return;
    Step& last = _steps.back();
    last.hasBeenJudged = true;
    NoteWindows();
    const Goods goods = PlayersGoods();
    last.hasTraded = goods != last.before.goods;
    last.hasPaid = HasPaid(last.before.goods, goods);
    last.playerAfter = KeepPlayer();
}

RoadFromMap::Player RoadFromMap::KeepPlayer() const {
    Player player;
    if (gameserver::GameServer* server = _session.FindServer())
        server->With([&, userId = server->LastUserId()](gameserver::Game& game) { player = game.KeepState(userId); });
    return player;
}

std::optional<std::vector<Step>> RoadFromMap::Steps() {
    Judge();
    const bool isOnTheMap = IsOnTheMap();
    if (isOnTheMap) _steps.clear();
    for (Step& step : _steps)
        if (!step.hasChangedPlayer)
            step.hasChangedPlayer = step.hasTraded || AreDifferent(step.before.player, step.playerAfter);

    std::vector<Step> road;
    for (const Step& step : _steps) {
        Shorten(road, step.before.windows);
        road.push_back(step);
    }
    Shorten(road, Windows());
    if (road.empty() && !isOnTheMap) return {};
    // A screen may greet the player with a gift, but it won't do so twice.
    if (!road.empty() && road.front().hasPaid) return {};
    if (road.size() > 1 && std::any_of(road.begin() + 1, road.end(), std::mem_fn(&Step::hasTraded))) return {};
    return road;
}

void RoadFromMap::Follow(engine::Script& script, const std::vector<Step>& steps) const {
    const Player player = KeepPlayer();
    for (const Step& step : steps)
        if (!IsNeedless(step)) Repeat(script, step);
    if (AreDifferent(player, KeepPlayer())) throw base::GameError("the way changes the player");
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
    const auto& model = SeenGame::Now().model;
    const auto state = model.User().State();
    if (!state) return goods;
    for (const auto& [id, resource] : state->resources) goods[id] = resource->stock;
    if (state->inventory) {
        for (const auto& cards : state->inventory->regimentUpgrades) goods[cards->id] = cards->amount;
        for (const auto& potion : state->inventory->consumables) goods[potion->id] = potion->amount;
    }
    std::erase_if(goods, [](const auto& good) { return good.second == 0; });  // as if there were none
    goods.erase("faction_energy");  // grows by itself, and is added up when the tavern is entered
    return goods;
}
