#pragma once
#include "ui/presenters/resources/ICostPresenter.h"

namespace Diza {

class Reward;

/// Several rewards of one resource as one. Its description lists where each has come from.
class MultipleRewardResourcesPresenter final : public base::Object, public IResourcePresenter {
public:
    /// Rewards of different resources are an error.
    explicit MultipleRewardResourcesPresenter(const std::vector<Ptr<Reward>>& rewards);

    std::string Type() const override { return _supplyType; }
    float Amount() const override { return static_cast<float>(_amount); }
    std::string IconName() const override;
    std::string TypeName() const override;
    std::string Description() const override { return _description; }
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    std::string _supplyType;
    int _amount = 0;
    std::string _description;
};

}  // namespace Diza
