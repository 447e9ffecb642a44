#pragma once
#include "meta/presenters/traits.h"
#include "ui/presenters/regiments/LevelProgress.h"

namespace Diza {

class IRegimentPresenter;

class IEffectConsumable {
public:
    virtual ~IEffectConsumable() = default;
    virtual int Amount() const = 0;
    /// The effect of one piece; for a potion its experience.
    virtual int EffectAmount() const = 0;
};

/// One kind of potion or scroll.
class IConsumablePresenter : public IEffectConsumable, public virtual IMatchable, public virtual IDustable {
public:
    virtual std::string Id() const = 0;
    virtual std::string Rarity() const = 0;
    virtual Ptr<ICostPresenter> Revenue() const = 0;
    virtual Ptr<ICostPresenter> Cost() const = 0;
    virtual std::string LocalizedDetailedDescription() const = 0;
    virtual std::string LocalizedShortDescription() const = 0;
    virtual std::string LocalizedName() const = 0;
    virtual std::string SpriteName() const = 0;
    /// The steps in which one piece would fill the regiment's XP bar.
    virtual std::vector<LevelProgress> QueryConsumeWith(const Ptr<IRegimentPresenter>& regiment) const = 0;
};

using ConsumablePresenters = std::vector<Ptr<IConsumablePresenter>>;

}  // namespace Diza
