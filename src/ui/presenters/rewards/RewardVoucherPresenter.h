#pragma once
#include "meta/presenters/ICostPresenter.h"

namespace Diza {

/// Free purchases of a shop item, whose id is the type.
class IVoucherPresenter : public IResourcePresenter {};

class RewardVoucherPresenter final : public base::Object, public IVoucherPresenter {
public:
    RewardVoucherPresenter(std::string supplyType, int amount) : _supplyType(std::move(supplyType)), _amount(amount) {}

    std::string Type() const override { return _supplyType; }
    float Amount() const override { return static_cast<float>(_amount); }
    std::string IconName() const override { return _supplyType + "_Icon"; }
    std::string TypeName() const override;
    std::string Description() const override;
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    std::string _supplyType;
    int _amount;
};

}  // namespace Diza
