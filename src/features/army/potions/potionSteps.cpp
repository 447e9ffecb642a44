#include "features/army/potions/potionSteps.h"
#include "battle/ui/portraits/BattleResultsPortrait.h"
#include "engine/Player.h"
#include "foundation/StringUtils.h"
#include "frame/IAudioService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/UIElementsHelper.h"

namespace Diza {

engine::Routine AnimateXpVisualStep::Animate() {
    _bar.previewSlider->SetValue(_progress.ProgressAfter);
    for (float elapsed = 0; elapsed < _duration;) {
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        const float done = SmoothStep(0.0f, 1.0f, elapsed / _duration);
        const int xp =
            Truncate(Lerp(static_cast<float>(_progress.XpBefore), static_cast<float>(_progress.XpAfter), done));
        _bar.textLabel->SetText(
            StringUtils::FormatRegimentXpForProgressBar(xp, _progress.XpForNextLevel, _hasNextRank));
        _bar.slider->SetValue(Lerp(_progress.ProgressBefore, _progress.ProgressAfter, done));
        co_yield engine::EndOfFrame{};
    }
    if (_showMaxXp) {
        _bar.slider->SetValue(1);
        UIElementsHelper::ChangeWidgetColorWithHex(_bar.slider->Foreground(), UIElementsHelper::RED_HEX_COLOR);
        _bar.textLabel->SetText(Localized("max_xp"));
    }
    Finish();
}

Consumables::LevelUpVisualStep::LevelUpVisualStep(const BattleResultsPortrait& portrait, std::string rankName,
                                                  const LevelProgress& progress, Ref<engine::UILabel> regimentRankLabel,
                                                  std::string regimentRankText, AudioClipAssetReference rankUpSound,
                                                  IAudioService& audio)
    : Diza::LevelUpVisualStep(portrait.Animator(), portrait.AnimationEvent(), portrait.LevelUpWidget(),
                              portrait.LevelUpRank(), std::move(rankName), progress.FrameRarityAfter,
                              progress.FrameSpriteNameAfter),
      _regimentRankLabel(regimentRankLabel),
      _regimentRankText(std::move(regimentRankText)),
      _rankUpSound(std::move(rankUpSound)),
      _audio(audio) {}

void Consumables::LevelUpVisualStep::OnUnitLevelUpSwapFrame() {
    Diza::LevelUpVisualStep::OnUnitLevelUpSwapFrame();
    _audio.Play2DSound(_rankUpSound);
}

void Consumables::LevelUpVisualStep::OnUnitLevelUpShowRank() {
    Diza::LevelUpVisualStep::OnUnitLevelUpShowRank();
    _regimentRankLabel->SetText(_regimentRankText);
}

}  // namespace Diza
