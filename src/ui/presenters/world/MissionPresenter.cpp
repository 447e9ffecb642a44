#include "ui/presenters/world/MissionPresenter.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "model/GameModel.h"
#include "model/UserModel.h"
#include "model/map/BattleTypeConfig.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/registries/GameConfig.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/rewards/RewardPreviewPresenter.h"

namespace Diza {

MissionPresenter::MissionPresenter(Ptr<APlayableMission> mission, GameModel& gameModel, GameConfig& gameConfig,
                                   IRegimentsModel& regiments, IViewPresenter& viewPresenter)
    : _mission(std::move(mission)),
      _userModel(gameModel.User()),
      _presenterSource(viewPresenter.PresenterSource()),
      _gameConfig(gameConfig),
      _regiments(regiments) {
    UpdateCost();
}

void MissionPresenter::Dispose() {
    _difficultyListeners.Clear();
    _difficultyFollowed.End();
}

std::string MissionPresenter::Id() const { return _mission->ShireId(); }

std::string MissionPresenter::LocalizedTitle() const { return _mission->LocalizedChallengeTitle(); }

std::string MissionPresenter::LocalizedDescription() const { return _mission->LocalizedChallengeDescription(); }

Ptr<BattleTypeConfig> MissionPresenter::TypeConfig() const {
    return _mission && _mission->Shire() ? _gameConfig.GetTypeConfig(_mission->Shire()->Type) : nullptr;
}

std::string MissionPresenter::BattleTypeIconName() const {
    const auto config = TypeConfig();
    return config ? _mission->ChallengePortraitSpriteName(*config) : "";
}

std::string MissionPresenter::BattleType() const { return _mission->BattleType(); }

MissionType MissionPresenter::MissionType() const {
    if (_mission->IsBoss()) return MissionType::Boss;
    if (IsPvp()) return MissionType::PVP;
    return MissionAmountInShire() != 1 ? MissionType::Multiple : MissionType::Single;
}

bool MissionPresenter::IsPvp() const { return _mission->IsPvp(); }

bool MissionPresenter::IsReachable() const { return _mission->Shire()->Reachable; }

bool MissionPresenter::HasCrushingVictory() const { return _mission->HasCrushingVictory(); }

int MissionPresenter::MissionAmountInShire() const { return _mission->TotalMissionAmount(); }

int MissionPresenter::MissionIndexInShire() const { return _mission->CurrentProgress(); }

int MissionPresenter::NumPlayerSpawnPoints() const { return _mission->CountPlayerSpawnPoints(); }

int MissionPresenter::MinUnitsToBringByPlayer() const {
    return std::min(_gameConfig.MinUnitsToBringByPlayer(), NumPlayerSpawnPoints());
}

bool MissionPresenter::IsReplaceable() const {
    return !_mission->IsBoss() && !_mission->IsBandits() && _mission->MissionInfo()->IsReplaceable();
}

int MissionPresenter::ReplacementAvailableAt() const { return _mission->MissionInfo()->RespawnableAt(); }

Ptr<ICostPresenter> MissionPresenter::ReplacementCost() const {
    if (_replacementCost && DizaTime::UtcNowUnixFractionalSeconds() < ReplacementAvailableAt()) return _replacementCost;
    return Make<CostPresenter>();
}

void MissionPresenter::UpdateCost() {
    if (const auto config = TypeConfig(); config && config->MissionRespawn)
        _replacementCost = Make<CostPresenter>(config->MissionRespawn->price);
}

ParsedRewardPreviewConfig MissionPresenter::PreviewConfig() {
    const int index = Difficulty() - 1;
    const auto& configs = _mission->MissionInfo()->RewardPreviews();
    return index >= 0 && index < std::ssize(configs) && configs[index] ? *configs[index] : ParsedRewardPreviewConfig();
}

RewardPreviewPresenters MissionPresenter::StarRewardPreviews() {
    auto previews = PreviewConfig().rewards;
    std::ranges::stable_partition(previews, [](const auto& preview) {
        return !(preview && preview->rewardType == "resource" && preview->details &&
                 preview->details->name == ResourceTypes::Gold);
    });
    return RewardPreviewPresenter::Of(previews);
}

RewardPreviewPresenters MissionPresenter::CrushingRewardPreviews() {
    return RewardPreviewPresenter::Of(PreviewConfig().crushing);
}

RewardPreviewPresenters MissionPresenter::LootRewardPreview() {
    return RewardPreviewPresenter::Of({PreviewConfig().itemLoot});
}

std::vector<Ptr<Reward>> MissionPresenter::Rewards() const {
    return _mission ? _mission->Rewards() : std::vector<Ptr<Reward>>();
}

std::vector<Ptr<IRegimentPresenter>> MissionPresenter::EnemyArmy() const {
    std::vector<Ptr<IRegimentPresenter>> army;
    for (const auto& regiment : _mission->GetRegimentsInArmy())
        if (auto presenter = _regiments.GetRegimentPresenter(regiment)) army.push_back(std::move(presenter));
    return army;
}

std::string MissionPresenter::EnemyArmyId() const { return _mission->ArmyId(); }

double MissionPresenter::EnemyArmyScore() const { return _mission->ArmyScore(); }

std::string MissionPresenter::EnemyPVPid() const { return _mission->PvpPlayerId(); }

std::string MissionPresenter::EnemyPVPName() const { return _mission->PlayerName(); }

std::string MissionPresenter::EnemyPVPRank() const { return _mission->PvpRank(); }

int MissionPresenter::EnemyPVPPoints() const { return _mission->PvpPoints(); }

int MissionPresenter::Difficulty() {
    if (_mission->ArmyScore() == 0) return _presenterSource->CalculateSkullRating(0);
    if (_mission->GetRegimentsInArmy().empty()) return 0;
    const double own = PlayerArmyScore();
    const int difficulty = _presenterSource->CalculateSkullRating(own == 0 ? 0 : _mission->ArmyScore() / own);
    // The server hears what the player was shown.
    _mission->SetPlayerArmyScore(own);
    _mission->SetVisualMissionDifficulty(difficulty);
    return difficulty;
}

void MissionPresenter::AddDifficultyChangedListener(IMissionDifficultyObserver& listener) {
    if (_difficultyListeners.Count() == 0)
        _difficultyFollowed = Follow(this, &MissionPresenter::Difficulty, [this] {
            _difficultyListeners.Notify(&IMissionDifficultyObserver::OnMissionDifficultyChanged,
                                        Ptr<IMissionPresenter>(PtrTo(this)));
        });
    _difficultyListeners.Add(listener);
}

void MissionPresenter::RemoveDifficultyChangedListener(IMissionDifficultyObserver& listener) {
    _difficultyListeners.Remove(listener);
    if (_difficultyListeners.Count() == 0) _difficultyFollowed.End();
}

double MissionPresenter::PlayerArmyScore() const {
    std::vector<double> scores;
    for (const auto& [id, regiment] : _userModel.State()->regiments) scores.push_back(regiment->score);
    StableSort(scores, std::greater<>());
    scores.resize(Clamp<int64_t>(_mission->GetPossiblePlayerUnitCount(), 0, std::ssize(scores)));
    return std::accumulate(scores.begin(), scores.end(), 0.0);
}

}  // namespace Diza
