#include "engine/sound/Film.h"
#include "engine/Player.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISprite.h"

namespace engine {
namespace {

constexpr double ShownFor = 2;  // in seconds
constexpr int AboveAll = 100'000;

/// Shows the film's title instead of the film. It closes by itself or with a tap.
class FilmScreen : public Component {
public:
    void OnClick() { Object().Parent()->Destroy(); }
    void OnStarted() override { _end = Player::Clock().UnscaledTime() + ShownFor; }
    void OnFrame() override {
        if (Player::Clock().UnscaledTime() >= _end) OnClick();
    }

    ACTIONS(OnClick)

private:
    double _end = 0;
};

struct Shown {
    Ref<SceneObject> film;

    static Shown& Current() { return Player::Current().Part<Shown>(); }
};

/// Returns "Unlock Archers" for "movies/Unlock_Archers.mp4".
std::string TitleOf(std::string_view path) {
    std::string title(path.substr(path.rfind('/') + 1));
    title.resize(std::min(title.rfind('.'), title.size()));
    std::ranges::replace(title, '_', ' ');
    return title;
}

}  // namespace

void Film::Play(std::string_view path, const Color& background) {
    UIRoot* root = UIRoot::First();
    if (Player::Current().Settings().isStepped || !root) return;
    if (Shown::Current().film) Shown::Current().film->Destroy();
    SceneObject& film = UIKit::AddChild(root->Object(), "Film");
    Shown::Current().film = film;
    film.AddComponent<UIPanel>().SetDepth(AboveAll);
    const int width = root->Width() * 2, height = root->Height() * 2;  // larger than the screen, as the window may grow
    UISprite& screen = UIKit::AddSprite(film, "Screen", "white", width, height);
    screen.SetColor(background.WithAlpha(1));
    UIKit::AddCollider(&screen);
    screen.Object().AddComponent<FilmScreen>();
    const int room = root->Width() - 2 * Style::Margin;
    UILabel& title = UIKit::AddLabel(film, "Title", UILabel::Escape(TitleOf(path)), room, Style::RowHeight);
    title.SetFontSize(Style::TitleSize);
    title.SetColor(background.r + background.g + background.b > 1.5f ? Style::TextDark : Style::Text);
}

bool Film::IsPlaying() { return static_cast<bool>(Shown::Current().film); }

}  // namespace engine
