#pragma once
#include "assets/references/AssetReference.h"
#include "battle/view/steps/resultSteps.h"
#include "engine/ui/UIProgressBar.h"
#include "ui/presenters/regiments/LevelProgress.h"

namespace Diza {

class IAudioService;

// The animation steps of the potion popup.

/// Fills the XP bar within one rank, and counts its text up.
class AnimateXpVisualStep final : public VisualStep {
public:
    struct Bar {
        Ref<engine::UIProgressBar> slider, previewSlider;
        Ref<engine::UILabel> textLabel;
    };

    /// With `showMaxXp` the bar is full and red at the end.
    AnimateXpVisualStep(Ref<engine::Component> host, Bar bar, LevelProgress progress, bool hasNextRank, float duration,
                        bool showMaxXp)
        : _host(host),
          _bar(bar),
          _progress(std::move(progress)),
          _hasNextRank(hasNextRank),
          _duration(duration),
          _showMaxXp(showMaxXp) {}

    /// The duration in seconds of one of several steps. In a long run, the steps after the first rank are faster.
    static float DurationOf(size_t index, size_t count) {
        return index > 0 && count >= 3 ? 0.5f / static_cast<float>(count) : 0.5f;
    }

private:
    void ExecuteInternal() override { _host->StartRoutine(Animate()); }
    engine::Routine Animate();

    Ref<engine::Component> _host;
    Bar _bar;
    LevelProgress _progress;
    bool _hasNextRank;
    float _duration;
    bool _showMaxXp;
};

/// Runs its callback and finishes at once.
using ExecuteActionVisualStep = GenericVisualStep;

namespace Consumables {

/// Shows the new rank on the portrait and in the popup, with a sound.
class LevelUpVisualStep final : public Diza::LevelUpVisualStep {
public:
    LevelUpVisualStep(const BattleResultsPortrait& portrait, std::string rankName, const LevelProgress& progress,
                      Ref<engine::UILabel> regimentRankLabel, std::string regimentRankText,
                      AudioClipAssetReference rankUpSound, IAudioService& audio);

private:
    void OnUnitLevelUpSwapFrame() override;
    void OnUnitLevelUpShowRank() override;

    Ref<engine::UILabel> _regimentRankLabel;
    std::string _regimentRankText;
    AudioClipAssetReference _rankUpSound;
    IAudioService& _audio;
};

}  // namespace Consumables

}  // namespace Diza
