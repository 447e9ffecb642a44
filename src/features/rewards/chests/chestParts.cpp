#include "features/rewards/chests/chestParts.h"
#include "engine/drawing/Layers.h"
#include "engine/drawing/Material.h"
#include "frame/naming/Localization.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

/// Rarities outside the list use its first or last element.
template <class T>
const T& OfChestRarity(const std::vector<T>& list, int rarity) {
    return At(list, Clamp(rarity, 0, static_cast<int>(list.size()) - 1));
}

}  // namespace

void GatchaTriggerRewardAnim::ResetSequence() {
    Object().SetActive(true);
    _flashed = _triggeredReward = _triggeredAlpha = false;
}

void GatchaTriggerRewardAnim::TriggerRewardAnimation() {
    if (!std::exchange(_triggeredReward, true)) MultiGatchaRewardAnimation->AlphaAnimation();
}

void GatchaTriggerRewardAnim::TriggerAlphaOffAnimation() {
    if (!std::exchange(_triggeredAlpha, true)) MultiGatchaRewardAnimation->PlayAlphaOff();
}

void GatchaTriggerRewardAnim::TriggerFullScreenFlash() {
    if (!std::exchange(_flashed, true)) FullScreenFlashAnimation->StartFullScreenFlash();
}

void GatchaScreenAlphaOverTime::AlphaChestOut() {
    for (const auto& fade : Fades) fade->StartAlpha();
}

void GatchaScreenParticleFire::StarParticle_1() {
    const engine::Transform& place = ParticleLocation->Transform();
    const Ref effect = engine::Instantiate(OfChestRarity(ParticleList, ParticleType).Get(), place.Position(),
                                           place.Rotation(), ParticleLocation.Get());
    effect->SetLayer(engine::Layers::Index(SortingLayer), true);
    for (engine::Renderer* renderer : effect->GetAllInChildren<engine::Renderer>(engine::Search::All))
        renderer->SetSortingLayer(SortingLayer);
    effect->SetActive(true);
}

void GatchaSetInnerChestGlow::SetInnerChestGlowColor() {
    const Color color = OfChestRarity(ListOfColorsToSet, ParticleFire->ParticleType);
    for (const auto& renderer : Renderers) renderer->Material()->SetColor("_Color", color);
    for (const auto& picture : Pictures) picture->SetColor(color);
}

void GatchaGeneralDescriptionWidget::Show(const IRewardPresenter& reward) {
    Enable();
    SetActiveOf(Title, false);
    Subtitle->SetText(Localized(NamingConventions::Localization::Rarity(reward.Rarity())) + " " + reward.Subtitle());
    Subtitle->SetEnabled(!reward.Subtitle().empty());
    Description->SetText(reward.Description());
}

void GatchaItemDescriptionWidget::Show(const IRewardPresenter& reward, const StatPresenters& stats) {
    GatchaGeneralDescriptionWidget::Show(reward);
    Description->SetText({});
    for (size_t i = 0; i < Stats.size(); ++i) i < stats.size() ? Stats[i]->ShowStat(*stats[i]) : Stats[i]->Hide();
}

}  // namespace Diza
