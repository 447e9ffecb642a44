#pragma once
#include "base/Observers.h"
#include "base/Ref.h"
#include "meta/presenters/IUserResourcePresenter.h"

namespace Diza {

class UserResourcePresenter final : public base::Object, public IUserResourcePresenter {
public:
    UserResourcePresenter(std::string type, int amount, IResourcesObserver& resourcesObserver,
                          Ptr<ICostPresenter> dustCostPresenter)
        : _type(std::move(type)),
          _amount(amount),
          _resourcesObserver(resourcesObserver),
          _dust(std::move(dustCostPresenter)) {}

    std::string Type() const override { return _type; }
    float Amount() const override { return static_cast<float>(_amount); }
    int Stock() const override { return _amount; }
    std::string IconName() const override;
    std::string TypeName() const override;
    std::string Description() const override;
    Ptr<ICostPresenter> Dust() const override { return _dust; }
    bool IsMatched(const Ptr<IMatchable>& another) const override;

    void ListenChange(IUserResourceChangeObserver& observer) override;
    void UnlistenChange(IUserResourceChangeObserver& observer) override;
    void ResourceChanged(int amount) override;
    void ResourceGranted(std::optional<Vec3> origin) override;

private:
    std::string _type;
    int _amount;
    Observers<IUserResourceChangeObserver> _changeObservers;
    Ref<IResourcesObserver> _resourcesObserver;
    Ptr<ICostPresenter> _dust;
};

}  // namespace Diza
