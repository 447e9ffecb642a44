#pragma once
#include "meta/presenters/ICostPresenter.h"

namespace Diza {

class Reward;

/// Combines several rewards of one resource. Its description lists the source of each.
class MultipleRewardResourcesPresenter final : public base::Object, public IResourcePresenter {
public:
    /// Throws for rewards of different resources.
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
