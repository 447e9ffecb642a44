#pragma once
#include "base/Value.h"

namespace Diza {

class IModel;

/// Hears of changes to the player's state. An observer is a base::Object; the model doesn't keep it alive.
class IModelObserver {
public:
    virtual ~IModelObserver() = default;
    /// Called when the whole state was replaced, but only for observers of the whole model.
    virtual void OnModelReloaded(IModel& model) = 0;
    /// The value is the state's own record, list or map: `value.FindObject<ParsedResource>()`, or
    /// `value.FindObject<decltype(ParsedUserState::regiments)>()`.
    virtual void OnValueChanged(const std::string& keyPath, const Value& value) = 0;
};

class IModel {
public:
    virtual ~IModel() = default;
    virtual void RegisterObserver(IModelObserver& observer) = 0;
    /// A path that ends with "." stands for each entry right below it: "user.resources." includes
    /// "user.resources.gold".
    virtual void RegisterObserverForKeyPath(IModelObserver& observer, std::string_view keyPath) = 0;
    /// Removes the observer from the whole model and from every path.
    virtual void UnRegisterObserver(IModelObserver& observer) = 0;
};

}  // namespace Diza
