#include "features/cheats/CheatService.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/battleCheats.h"
#include "engine/Player.h"
#include "features/cheats/FactionCheatStatusView.h"
#include "features/rewards/chests/gatchaSignals.h"
#include "foundation/ParsedReward.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/time/DizaTime.h"
#include "frame/IGameFlow.h"
#include "frame/routines/ICoroutineService.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/player/IResourceController.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/rewardRecords.h"
#include "model/state/worldRecords.h"
#include "net/INetworkPopupSender.h"
#include "services/developer/GZip.h"
#include "services/developer/cheatRequests.h"

namespace Diza {

namespace {

constexpr const char* JsonRewards =
    R"({"rewardTableId": "", "quality": "", "created": 1552031417, "used": true, "rewards": [
    {"name": "MAG_7_token", "type": "resource", "amount": 5, "category": ""},
    {"name": "gold", "type": "resource", "amount": 12000, "category": ""},
    {"name": "ScrollOfRejuvenationXS", "type": "scroll", "amount": 3, "category": ""},
    {"name": "HCAV_2_token", "type": "resource", "amount": 5, "category": ""},
    {"name": "MageLegendaryBanner_1", "type": "item", "amount": 1, "category": ""},
    {"name": "MAG_3_token", "type": "resource", "amount": 5, "category": ""},
    {"name": "PIK_3_token", "type": "resource", "amount": 5, "category": ""},
    {"name": "PIK_2_token", "type": "resource", "amount": 5, "category": ""},
    {"name": "MAG_3_token", "type": "resource", "amount": 5, "category": ""}]})";

}  // namespace

void CheatService::SendAndReload(Ptr<IDizaMessage> request) {
    _networkPopupSender.SendWithDiff(std::move(request), _gameModel, [] { IGameFlow::Instance()->ReloadMetaGame(); });
}

void CheatService::ApplyAllUpgrades() { SendAndReload(Make<Network::ApplyAllUpgrades>()); }

void CheatService::GiveAllItems() { SendAndReload(Make<Network::GiveAllItems>()); }

void CheatService::GiveAllUpgrades() { SendAndReload(Make<Network::GiveAllUpgrades>()); }

void CheatService::KillAllEnemies() {
    PlaceArmy();
    _coroutines.StartCoroutine(KillSide(1, 0));
}

void CheatService::KillAllEnemiesAndSucide() { _coroutines.StartCoroutine(KillSide(0, 1)); }

engine::Routine CheatService::UpdateUserState(std::string jsonState, float timeout) {
    constexpr float Step = 0.25f;  // in seconds
    const auto isUploaded = std::make_shared<bool>(false);
    _networkPopupSender.SendWithDiff(
        Make<Network::AutomationHelperUpdateState>(IdentityPreferences::UserId(), GZip::Compress(jsonState)),
        _gameModel, [isUploaded] { *isUploaded = true; });
    for (; !*isUploaded && timeout > 0; timeout -= Step) co_yield engine::Seconds{Step};
}

void CheatService::InvalidateLocalStrongholdRefreshs() {
    for (const auto& [shireId, stronghold] : _gameModel.User().State()->world->strongholdDetails)
        stronghold->resetAt = DizaTime::UtcNowUnix() - 1;
}

void CheatService::InvalidateLocalBanditRefresh() {
    _gameModel.User().State()->world->pvseBattleMode->stateChangeTimestamp = DizaTime::UtcNowUnix() - 1;
}

void CheatService::FactionStatus() {
    if (_factionStatus)
        _factionStatus->Object().SetActive(!_factionStatus->Object().IsActive());
    else
        _factionStatus = UiUtils::ResourcesManager().CreateInstanceFromPath<FactionCheatStatusView>(
            _assetSettings.FactionAssetSettings->FactionCheatStatus());
    const auto amount = [this](const char* resource) { return _resources.GetAvailableAmount(resource); };
    _factionStatus->Initialize({amount("faction1_coins"), amount("faction2_coins"), amount("faction3_coins"),
                                amount("faction4_coins"), amount("faction5_coins"), amount("faction_energy")});
}

void CheatService::SetGameSpeed(float factor) { engine::Player::Clock().SetTimeScale(factor); }

void CheatService::ShowRewardWithoutChest() {
    const auto token = Make<RewardToken>(_rewardFactory);
    token->LoadTokenFromConfig("", *JsonMapper::ToObject<ParsedRewardToken>(JsonRewards));
    token->RedeemRewards();
    _signalBus.Fire(GatchaShowAllianceQuestRewardsSignal{token, false});
}

}  // namespace Diza
