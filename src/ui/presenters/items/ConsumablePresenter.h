#pragma once
#include "model/items/ConsumableType.h"
#include "ui/presenters/items/IConsumablePresenter.h"

namespace Diza {

struct ParsedConsumableConfig;
struct ParsedConsumableInventory;

class ConsumablePresenter final : public base::Object, public IConsumablePresenter {
public:
    /// `consumable` is null when the player has none of this kind.
    ConsumablePresenter(Ptr<ParsedConsumableInventory> consumable, Ptr<ParsedConsumableConfig> config,
                        ConsumableType consumableType, Ptr<ICostPresenter> dustPresenter)
        : _consumable(std::move(consumable)),
          _config(std::move(config)),
          _consumableType(consumableType),
          _dust(std::move(dustPresenter)) {}

    std::string Id() const override;
    std::string Rarity() const override;
    int Amount() const override;
    int EffectAmount() const override;
    Ptr<ICostPresenter> Revenue() const override;
    Ptr<ICostPresenter> Cost() const override;
    Ptr<ICostPresenter> Dust() const override { return _dust; }
    std::string LocalizedDetailedDescription() const override;
    std::string LocalizedShortDescription() const override;
    std::string LocalizedName() const override;
    std::string SpriteName() const override;
    std::vector<LevelProgress> QueryConsumeWith(const Ptr<IRegimentPresenter>& regiment) const override;
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    Ptr<ParsedConsumableInventory> _consumable;
    Ptr<ParsedConsumableConfig> _config;
    ConsumableType _consumableType;
    Ptr<ICostPresenter> _dust;
};

}  // namespace Diza
