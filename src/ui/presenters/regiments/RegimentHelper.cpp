#include "ui/presenters/regiments/RegimentHelper.h"
#include "engine/Log.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/lookups.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/upgrades/IStarPromotionPresenter.h"

namespace Diza {

int RegimentHelper::GetVorgauntLevelImpl() {
    const auto user = MainGameInstaller::Resolve<GameModel>().User().State();
    return user && user->player ? user->player->vorgauntLevel : 1;
}

int RegimentHelper::GetMaxVorgauntLevelImpl() {
    const auto& config = MainGameInstaller::Resolve<GameModel>().Config().ConfigFile();
    return config && !config->vorgauntLevels.empty() ? config->vorgauntLevels.back()->level : 23;
}

bool RegimentHelper::MaxXpReached(const IRegimentPresenter& regiment) {
    const int level = regiment.Level();
    if (level < GetVorgauntLevel()) return false;
    return level == GetMaxVorgauntLevel() || regiment.CurrentXP() >= regiment.MaxLevelXPFor(level + 1) - 1;
}

std::vector<LevelProgress> RegimentHelper::QueryConsumeWith(const IRegimentPresenter& regiment, int xpToAdd) {
    int level = regiment.Level();
    int xp = regiment.CurrentXP();
    const int total = xp + xpToAdd;
    if (MaxXpReached(regiment))
        return {{xp, xp, regiment.MaxLevelXPFor(level + 1), 1, 1, false, level, regiment.BorderRarityForLevel(level),
                 regiment.BorderSpriteForLevel(level)}};

    std::vector<LevelProgress> steps;
    while (xp < total) {
        const int low = regiment.MaxLevelXPFor(level);
        const int high = regiment.MaxLevelXPFor(level + 1);
        const auto fill = [&](int at) {
            return high == low ? 1 : static_cast<float>(at - low) / static_cast<float>(high - low);
        };
        const int after = std::min(total, high);
        if (after == high) ++level;
        steps.push_back({xp, after, high, fill(xp), fill(after), after == high, level,
                         regiment.BorderRarityForLevel(level), regiment.BorderSpriteForLevel(level)});
        if (high == 0 || level >= GetMaxVorgauntLevel()) break;
        xp = high;
    }
    return steps;
}

Ptr<ParsedVorgauntLevelConfig> RegimentHelper::GetVorgauntLevelConfig(int level) {
    const auto& config = MainGameInstaller::Resolve<GameModel>().Config().ConfigFile();
    return config ? FirstWith(config->vorgauntLevels, &ParsedVorgauntLevelConfig::level, level) : nullptr;
}

/// The tutorials call this at each entry point, so it avoids sorting the regiments, which needs the price of every
/// locked one.
bool RegimentHelper::IsAnyRegimentAtMaxLevel(const IRegimentsModel& army) {
    const auto isAtMax = [&](const Ptr<StatefulRegiment>& regiment) {
        const auto presenter = army.GetRegimentPresenter(regiment->id);
        return presenter && MaxXpReached(*presenter);
    };
    return std::ranges::any_of(army.GetPlayerRegiments(), isAtMax) ||
           std::ranges::any_of(army.GetLockedRegiments(), isAtMax);
}

Ptr<IRegimentPresenter> RegimentHelper::GetFirstRegimentAtMaxXP(IViewPresenter& army) {
    for (const auto& regiment : army.GetAllRegiments())
        if (MaxXpReached(*regiment)) return regiment;
    return nullptr;
}

int RegimentHelper::GetLostXpForRank(int rank, const IRegimentPresenter& regiment, int amount) {
    // One point more would be the next rank, but above the last rank there is none.
    const int most = regiment.MaxLevelXPFor(rank + 1) - (regiment.HasRank(rank + 1) ? 1 : 0);
    return amount + regiment.CurrentXP() - most;
}

std::optional<OrderedMap<size_t, int>> RegimentHelper::CountPotions(const std::vector<Ptr<IEffectConsumable>>& kinds,
                                                                    int xpNeeded) {
    std::vector<size_t> owned;
    for (size_t kind = 0; kind < kinds.size(); ++kind)
        if (kinds[kind]->Amount() > 0 && kinds[kind]->EffectAmount() > 0) owned.push_back(kind);
    StableSort(owned, [&](size_t a, size_t b) { return kinds[a]->EffectAmount() > kinds[b]->EffectAmount(); });

    // Each amount of experience that potions can add up to, with the kind that reached it first.
    std::map<int, size_t> lastKind{{0, 0}};
    for (const size_t kind : owned) {
        const int effect = kinds[kind]->EffectAmount();
        const int amount = kinds[kind]->Amount();
        for (const auto& [start, unused] : std::map(lastKind))
            for (int count = 0, sum = start; count < amount && sum < xpNeeded; ++count)
                lastKind.try_emplace(sum += effect, kind);
    }

    const auto target = lastKind.lower_bound(xpNeeded);
    if (target == lastKind.end()) return std::nullopt;
    OrderedMap<size_t, int> counts;
    for (int sum = target->first; sum > 0; sum -= kinds[lastKind.at(sum)]->EffectAmount()) ++counts[lastKind.at(sum)];
    return counts;
}

RegimentHelper::Bag<IConsumablePresenter>
RegimentHelper::GetNeededConsumablesToRank(int rank, const ConsumablePresenters& kinds,
                                           const IRegimentPresenter& regiment) {
    auto bag = PutPotionsInBag(kinds, regiment.MaxLevelXPFor(rank + 1) - regiment.CurrentXP());
    if (!bag) return bag;
    for (const auto& [potion, count] : *bag)
        engine::Log::Write(engine::LogType::Warning, nullptr,
                           "Potion Effect Amount = {0}, Potion Amount = {1}, Potion Type = {2}", potion->EffectAmount(),
                           count, potion->Rarity());
    return bag;
}

ShardProgress RegimentHelper::GetShardProgress(const IRegimentPresenter& regiment) {
    ShardProgress shards;
    Ptr<ICostPresenter> cost;
    if (regiment.State() == RegimentState::Locked) {
        const auto offer = regiment.ShopItem();
        if (!offer) return shards;
        if (const CostPresenters costs = offer->Cost(); !costs.empty()) cost = costs.front();
        shards.affordable = offer->Affordable();
    } else if (const auto star = regiment.NextStarConfig()) {
        cost = star->PromotionCost();
        shards.affordable = star->Affordable();
    }
    if (!cost) return shards;

    shards.resource = MainGameInstaller::Resolve<IViewPresenter>().GetPlayerResource(cost->Type());
    shards.levelCost = cost->Amount();
    shards.progress = shards.levelCost > 0 ? shards.resource->Amount() / shards.levelCost : 1;
    shards.text = Localized("Barracks_Drill_Promote_Button", shards.resource->Amount(), shards.levelCost);
    return shards;
}

}  // namespace Diza
