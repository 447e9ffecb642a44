#include "engine/sound/Film.h"
#include "base/numbers.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Stage.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/drawing/text/Font.h"
#include "engine/input/Keys.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

namespace engine {
namespace {

constexpr double ShownFor = 4.5;  // in seconds
constexpr int AboveAll = 100'000;
constexpr int BarHeight = 104;

/// Stands in for the film. It closes by itself, with a tap or with the back key.
class FilmScreen : public Component {
public:
    void OnClick() { Object().Parent()->Destroy(); }
    void OnStarted() override { _end = Player::Clock().UnscaledTime() + ShownFor; }
    void OnFrame() override {
        if (Player::Clock().UnscaledTime() >= _end || Keys::Take(Key::Escape)) OnClick();
    }

    Ptr<Texture> land;  // the widget that shows it doesn't keep it

    ACTIONS(OnClick)

private:
    double _end = 0;
};

struct Shown {
    Ref<SceneObject> film;

    static Shown& Current() { return Player::Current().Part<Shown>(); }
};

/// Returns the root whose camera draws in front of the others. Some roots rest without one, such as that of a loading
/// screen.
UIRoot* FrontRoot() {
    UIRoot* front = nullptr;
    float depth = 0;
    for (UIRoot* root : Stage::Current().roots) {
        const auto* camera = root->Object().GetInChildren<Camera>();
        if (!camera || !camera->IsActiveAndEnabled() || (front && camera->Depth() < depth)) continue;
        front = root;
        depth = camera->Depth();
    }
    return front;
}

/// Returns "Unlock_Archers" for "movies/Unlock_Archers.mp4".
std::string_view NameOf(std::string_view path) {
    path.remove_prefix(path.rfind('/') + 1);
    return path.substr(0, path.rfind('.'));
}

void Glide(SceneObject& object, const Vec3& from, const Vec3& to) {
    auto& way = object.AddComponent<PositionTween>();
    way.from = from;
    way.to = to;
    way.SetDuration(static_cast<float>(ShownFor));
    way.SetCurve(Curve({{0, 0}, {0.35f, 0.85f}, {1, 1}}));
}

/// Shows a troop that marches into a landscape. The table of looks has the figure of each film.
void AddScene(SceneObject& film, FilmScreen& screen, std::string_view name, int width, int height) {
    const std::string figure = "film_" + std::string(name);
    if (!Pictures::IsKnown(figure)) return;
    auto& land = UIKit::AddChild<UITexture>(film, "Land");
    land.SetSize(width * 9 / 8, height * 9 / 8);
    land.SetDepth(1);
    screen.land = Pictures::Picture("film_land", 960, 540);
    land.SetTexture(screen.land);
    Glide(land.Object(), {static_cast<float>(width) / 24, 0, 0}, {static_cast<float>(-width) / 24, 0, 0});

    constexpr Vec2 Places[] = {{-250, 0}, {250, 0}, {-125, -35}, {125, -35}, {0, -75}};  // from the back to the front
    int depth = 2;
    for (const Vec2 place : Places) {
        const int size = 300 - RoundToInt(place.y);
        auto& soldier = UIKit::AddSprite(film, "Soldier", figure, size, size, depth++);
        Glide(soldier.Object(), {place.x - static_cast<float>(width) * 0.7f, place.y, 0}, {place.x, place.y, 0});
    }
}

}  // namespace

void Film::Play(std::string_view path, const Color& background) {
    UIRoot* root = FrontRoot();
    if (Player::Current().Settings().isStepped || !root) return;
    if (Shown::Current().film) Shown::Current().film->Destroy();
    SceneObject& film = UIKit::AddChild(root->Object(), "Film");
    Shown::Current().film = film;
    film.AddComponent<UIPanel>().SetDepth(AboveAll);
    const int width = root->Width(), height = root->Height();
    UISprite& screen = UIKit::AddSprite(film, "Screen", "white", 2 * width, 2 * height);  // the window may grow
    screen.SetColor(background.WithAlpha(1));
    UIKit::AddCollider(&screen);
    AddScene(film, screen.Object().AddComponent<FilmScreen>(), NameOf(path), width, height);

    constexpr int Front = 10;
    for (const int side : {-1, 1}) {
        UISprite& bar = UIKit::AddSprite(film, "Bar", "white", 2 * width, height, Front);
        bar.SetColor(background.WithAlpha(1));
        bar.Transform().SetLocalPosition({0, static_cast<float>(side * (height - BarHeight)), 0});
    }
    UILabel& title = UIKit::AddLabel(film, "Title", UILabel::Escape(ReplaceAll(NameOf(path), "_", " ")),
                                     width - 2 * Style::Margin, Style::RowHeight, Front + 1);
    title.SetFont(Font::Heading());
    title.SetFontSize(Style::TitleSize);
    title.SetColor(background.r + background.g + background.b > 1.5f ? Style::TextDark : Style::Gold);
    title.Transform().SetLocalPosition({0, static_cast<float>(BarHeight - height) / 2, 0});
}

bool Film::IsPlaying() { return static_cast<bool>(Shown::Current().film); }

}  // namespace engine
