#pragma once
#include "engine/drawing/ParticleSystem.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class ScreenServices;
struct VorgauntLevelModel;

/// The player's level and experience, with the keys of the texts that explain them.
struct LevelToolTipVO {
    std::string FirstDescriptionKey;
    std::string SecondDescriptionKey;
    int MaxLevel = 0;
    int CurrentXp = 0;
    int NextLevelXp = 0;
    int CurrentLevel = 0;
    std::string TitleKey;

    /// Returns a text like "150/300", or only the experience at the highest level.
    std::string XpText() const;
};

/// The player's level, and a bar that fills towards the next one.
class LevelWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> ProgressLabel, LevelLabel;
    Ref<engine::UIProgressBar> ProgressSlider;
    Ref<engine::UIButton> ToolTipButton;
    Ref<engine::ParticleSystem> LevelEffect;

    void Init();
    void Refresh();
    int Experience() const;
    bool IsMaxedLevel() const { return _shown.CurrentLevel == _shown.MaxLevel; }

    FIELDS_OF(DizaUIWidget, ProgressLabel, LevelLabel, ProgressSlider, ToolTipButton, LevelEffect)

private:
    void OnRegimentUpgrade();
    void OnToolTipButtonClicked();

    LevelToolTipVO _shown{.FirstDescriptionKey = "vgmain_vg_maxes_rank",
                          .SecondDescriptionKey = "vgmain_gain_vg_xp",
                          .TitleKey = "vgmain_title"};

    engine::Service<GameModel> _gameModel{this};
    engine::Service<VorgauntLevelModel> _levels{this};
    engine::Service<ScreenServices> _screenServices{this};
    engine::Service<engine::SignalBus> _signals{this};
};

class LevelToolTipWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> Title, FirstDescription, SecondDescription, AccountLevel, AccountXp;

    void Show(const LevelToolTipVO& vo);

    FIELDS_OF(DizaUIWidget, Title, FirstDescription, SecondDescription, AccountLevel, AccountXp)
};

/// A tooltip with a title and a text.
class VorgauntLevelToolTipWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> Title, Description;

    void Show(std::string_view titleKey, std::string_view descKey);

    FIELDS_OF(DizaUIWidget, Title, Description)
};

}  // namespace Diza
