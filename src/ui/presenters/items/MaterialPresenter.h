#pragma once
#include "meta/presenters/traits.h"
#include "model/items/Rarity.h"

namespace Diza {

/// The player's stock of one forge material.
class IMaterialPresenter : public virtual IMatchable, public virtual IDustable {
public:
    virtual std::string Id() const = 0;
    virtual std::string SpriteName() const = 0;
    virtual int Amount() const = 0;
    virtual ::Diza::Rarity Rarity() const = 0;
    virtual std::string LocalizedName() const = 0;
    virtual std::string LocalizedDescription() const = 0;
};

class MaterialPresenter final : public base::Object, public IMaterialPresenter {
public:
    MaterialPresenter(std::string id, int amount, std::string spriteName, ::Diza::Rarity rarity,
                      Ptr<ICostPresenter> dustCostPresenter)
        : _id(std::move(id)),
          _spriteName(std::move(spriteName)),
          _amount(amount),
          _rarity(rarity),
          _dust(std::move(dustCostPresenter)) {}

    std::string Id() const override { return _id; }
    void SetId(std::string id) { _id = std::move(id); }
    std::string SpriteName() const override { return _spriteName; }
    void SetSpriteName(std::string spriteName) { _spriteName = std::move(spriteName); }
    int Amount() const override { return _amount; }
    void SetAmount(int amount) { _amount = amount; }
    ::Diza::Rarity Rarity() const override { return _rarity; }
    void SetRarity(::Diza::Rarity rarity) { _rarity = rarity; }
    Ptr<ICostPresenter> Dust() const override { return _dust; }
    void SetDust(Ptr<ICostPresenter> dust) { _dust = std::move(dust); }

    std::string LocalizedName() const override;
    std::string LocalizedDescription() const override;
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    std::string _id;
    std::string _spriteName;
    int _amount;
    ::Diza::Rarity _rarity;
    Ptr<ICostPresenter> _dust;
};

}  // namespace Diza
