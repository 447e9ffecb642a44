#pragma once
#include "meta/presenters/ICostPresenter.h"

namespace Diza {

/// An amount of a resource as a reward. Its texts are finished.
class RewardResourcePresenter final : public base::Object, public IResourcePresenter {
public:
    RewardResourcePresenter(std::string supplyType, int amount) : _supplyType(std::move(supplyType)), _amount(amount) {}

    std::string Type() const override { return _supplyType; }
    float Amount() const override { return static_cast<float>(_amount); }
    std::string IconName() const override;
    std::string TypeName() const override;
    std::string Description() const override;
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    std::string _supplyType;
    int _amount;
};

}  // namespace Diza
