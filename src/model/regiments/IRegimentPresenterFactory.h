#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

class IRegimentPresenter;
class StatefulRegiment;
class RegimentTemplate;

/// Makes what screens read of a regiment. The ui serves it.
class IRegimentPresenterFactory {
public:
    virtual ~IRegimentPresenterFactory() = default;
    virtual Ptr<IRegimentPresenter> Create(const Ptr<StatefulRegiment>& regiment,
                                           const Ptr<RegimentTemplate>& regimentTemplate) const = 0;
    /// For a regiment that the player can still buy.
    virtual Ptr<IRegimentPresenter> CreateLocked(const Ptr<StatefulRegiment>& regiment,
                                                 const Ptr<RegimentTemplate>& regimentTemplate) const = 0;
    /// Puts them into the order in which screens list them.
    virtual void Sort(std::vector<Ptr<IRegimentPresenter>>& regiments) const = 0;
};

}  // namespace Diza
