#include "main/launch/whereabouts.h"
#include "base/text.h"
#include "engine/input/UICamera.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/SeenScreen.h"
#include "features/worldmap/model/WorldMapController.h"
#include "flow/loadingscreen/LoadingScreenPanel.h"
#include "flow/modules/GameLoader.h"
#include "frame/IGameModuleService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "main/launch/SeenGame.h"
#include "tutorial/TutorialService.h"
#include "tutorial/batches/TutorialBatch.h"
#include "ui/input/InputBlockerService.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/screens/IUIExecutor.h"

std::string ModuleName() {
    const auto* modules = Diza::MainGameInstaller::TryResolve<Diza::IGameModuleService>();
    return modules ? std::string(base::NameOf(modules->CurrentModule())) : "None";
}

std::string ScreenName() {
    const auto* screens = Diza::MetaGameInstaller::TryResolve<Diza::IUIExecutor>();
    return screens ? std::string(base::NameOf(screens->CurrentState())) : "None";
}

bool IsLoading() { return engine::SceneObject::Find("LoadingScreen(Clone)") != nullptr; }

namespace {

/// The views of which something can be seen, apart from the bars.
std::string SeenViews() {
    std::set<std::string> views;
    const engine::SeenScreen screen;
    for (const auto& seen : screen.Widgets()) {
        const auto names = base::Split(engine::ScreenLook::PlaceOf(seen.widget->Object()), '/');
        if (names.size() > 1 && names[1] != NavigationBars && screen.IsVisible(seen)) views.insert(names[1]);
    }
    return base::Join({views.begin(), views.end()}, ", ");
}

std::string Lesson() {
    const auto* tutorials = Diza::MainGameInstaller::TryResolve<Diza::TutorialService>();
    const auto lesson = tutorials ? tutorials->CurrentTutorial() : nullptr;
    const auto step = lesson ? lesson->CurrentStep() : nullptr;
    return step ? "; the lesson " + lesson->Id() + " is at its step " + step->Id() : "";
}

/// The news that other news and lessons wait for, though it may show nothing.
std::string QueuedPopup() {
    const auto* queue = Diza::MetaGameInstaller::TryResolve<Diza::IWorldMapPopupQueue>();
    const auto* popup = queue ? queue->Current() : nullptr;
    if (!popup) return "";
    const std::string name = base::ReadableName(typeid(*popup).name());
    return "; the popups' queue waits for the end of " + name.substr(name.rfind(':') + 1);
}

}  // namespace

std::string Whereabouts() {
    const std::string module = ModuleName();
    const engine::SceneObject* loadingScreen = engine::SceneObject::Find("LoadingScreen(Clone)");
    if (!loadingScreen) {
        const std::string views = SeenViews();
        return "the game is in the module " + module + ", on the screen " + ScreenName() +
               (views.empty() ? "" : ", and shows " + views) + Lesson() + QueuedPopup() +
               (IsInputBlocked() ? "; it takes no taps now" : "");
    }
    const auto* loader = engine::FindComponent<Diza::GameLoader>();
    if (module == "None" || !loader || !loader->HasFinished()) return "the module " + module + " is still loading";
    const auto* panel = engine::FindComponent<Diza::LoadingScreenPanel>();
    if (panel && panel->IsShown())
        return "the module " + module + " has been loaded, but nothing hides the loading screen";
    return "the loading screen is hidden, but not destroyed: " + loadingScreen->Path();
}

bool IsInputBlocked() {
    const auto* blocker = Diza::MainGameInstaller::TryResolve<Diza::IInputBlockerService>();
    return blocker && blocker->IsInputBlocked();
}

bool IsOnTheMap() {
    if (ModuleName() != "WorldMap" || ScreenName() != "WorldMap" || IsLoading()) return false;
    if (IsInputBlocked()) return false;  // a finger would miss whatever lies on the map
    const engine::Rect screen = engine::SeenScreen::Screen();
    return std::ranges::any_of(std::array{0.15f, 0.3f, 0.7f, 0.85f}, [&](float share) {
        return !engine::UICamera::Raycast({screen.Width() * share, screen.Height() / 2});
    });
}

bool IsInBattle() { return ModuleName() == "Battle" && !IsLoading(); }

std::set<std::string> OpenWindows() {
    std::set<std::string> windows{ScreenName()};
    for (const auto& button : engine::SeenScreen::Buttons()) {
        const auto names = base::Split(engine::ScreenLook::PlaceOf(*button.object), '/');
        if (names.size() > 1 && names[1] != NavigationBars) windows.insert(names[1]);
    }
    return windows;
}

std::vector<std::string> ShiresToVisit() {
    const auto& map = SeenGame::Now().map;
    std::vector<std::string> shires = map.PlayableMissions().Keys();
    for (const auto& [id, site] : map.PointOfInterests()) shires.push_back(id);
    return shires;
}
