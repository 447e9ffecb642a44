#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

class ICostPresenter;

using CostPresenters = std::vector<Ptr<ICostPresenter>>;

// Small abilities that presenters of many kinds share. Derive from them virtually.

class IId {
public:
    virtual ~IId() = default;
    virtual std::string Id() const = 0;
};

class IIcon {
public:
    virtual ~IIcon() = default;
    /// A sprite.
    virtual std::string IconName() const = 0;
};

class IEndTime {
public:
    virtual ~IEndTime() = default;
    /// Unix seconds.
    virtual int EndTime() const = 0;
};

class IIconEndTime : public virtual IIcon, public virtual IEndTime {};
class IIdEndTime : public virtual IId, public virtual IEndTime {};
class IIdIconEndTime : public virtual IId, public virtual IIcon, public virtual IEndTime {};

/// Tells whether two presenters stand for the same thing, so that a list finds its selection again.
class IMatchable {
public:
    virtual ~IMatchable() = default;
    /// False for none.
    virtual bool IsMatched(const Ptr<IMatchable>& another) const = 0;
};

class ISellable {
public:
    virtual ~ISellable() = default;
    virtual CostPresenters SellRewards() const = 0;
};

class IDustable {
public:
    virtual ~IDustable() = default;
    /// What one piece is worth in dust; may be none.
    virtual Ptr<ICostPresenter> Dust() const = 0;
};

}  // namespace Diza
