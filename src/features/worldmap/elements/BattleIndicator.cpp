#include "features/worldmap/elements/BattleIndicator.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Material.h"
#include "frame/Follow.h"
#include "meta/contracts/IBoosterService.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ShireProgressBar::SetCurrentMission(int current) {
    for (int battle = 1; battle <= std::ssize(Highlights); ++battle) {
        Highlights[battle - 1]->SetActive(battle == current);
        Ticks.at(battle - 1)->SetActive(battle < current);
    }
}

void BattleIndicator::ShowMission(const Ptr<IMissionPresenter>& mission, bool showDifficulty) {
    if (mission->MissionType() == MissionType::Boss) SetEnabledFlames(true);
    if (_mission) _mission->RemoveDifficultyChangedListener(*this);
    _mission = mission;
    _showsDifficulty = showDifficulty;
    if (showDifficulty) mission->AddDifficultyChangedListener(*this);
    const auto facts = [this, mission] {
        return Facts{mission->MissionIndexInShire(), mission->MissionAmountInShire(),
                     _boosters->IsBattleTypeBoosted(mission->BattleType())};
    };
    _factsFollowed = Follow(this, facts, &BattleIndicator::ShowFacts);
}

void BattleIndicator::OnMissionDifficultyChanged(const Ptr<IMissionPresenter>& mission) {
    ShowStars(_showsDifficulty ? mission->Difficulty() : 0, mission->MissionAmountInShire());
}

void BattleIndicator::ShowFacts(const Facts& facts) {
    OnMissionDifficultyChanged(_mission);
    ShowProgress(facts.battle, facts.battles);
    SetActiveOf(_boosterIndicator, facts.isBoosted);
}

void BattleIndicator::ShowStars(int amount, int missionsInShire) {
    for (int stars = 1; const Ref<engine::SceneObject>& group : Stars) {
        group->Transform().SetLocalPosition(missionsInShire < 6 ? Vec3::Zero : starsOffset);
        group->SetActive(amount == stars++);
    }
}

void BattleIndicator::ShowProgress(int current, int total) {
    UiUtils::Destroy(_progressBar.Get());
    if (total < 2 || total - 2 >= std::ssize(ProgressBars)) return;
    const auto source = UiUtils::ResourcesManager().Load<engine::SceneObject>(ProgressBars[total - 2]);
    _progressBar = engine::Instantiate(&*source, &Object());
    _progressBar->Get<ShireProgressBar>()->SetCurrentMission(current);
}

void BattleIndicator::ChangeFace(const std::string& materialId) {
    if (const AssetReference face = UiUtils::Templates().BattleIndicatorMaterialEntries.GetByName(materialId))
        IconMesh->SetSharedMaterials({UiUtils::ResourcesManager().Load<engine::Material>(face)});
}

void BattleIndicator::SetEnabledFlames(bool on) { SetActiveOf(Flames, on); }

void BattleIndicator::OnDestroyed() {
    if (_mission) _mission->RemoveDifficultyChangedListener(*this);
}

}  // namespace Diza
