#pragma once
#include "base/Ptr.h"

namespace Diza {

template <class T>
class IPresenterWithRewardCategory {
public:
    virtual ~IPresenterWithRewardCategory() = default;
    virtual Ptr<T> Presenter() const = 0;
    virtual const std::string& RewardCategory() const = 0;
};

/// Tells a tooltip under which category of rewards a presenter is shown.
template <class T>
class PresenterWithRewardCategory final : public IPresenterWithRewardCategory<T> {
public:
    PresenterWithRewardCategory(Ptr<T> presenter, std::string rewardCategory)
        : _presenter(std::move(presenter)), _rewardCategory(std::move(rewardCategory)) {}

    Ptr<T> Presenter() const override { return _presenter; }
    const std::string& RewardCategory() const override { return _rewardCategory; }

private:
    Ptr<T> _presenter;
    std::string _rewardCategory;
};

}  // namespace Diza
