#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

class ICostPresenter;

using CostPresenters = std::vector<Ptr<ICostPresenter>>;

// Small interfaces that presenters of many kinds share. Derive from them virtually.

class IId {
public:
    virtual ~IId() = default;
    virtual std::string Id() const = 0;
};

class IIcon {
public:
    virtual ~IIcon() = default;
    /// The name of a sprite.
    virtual std::string IconName() const = 0;
};

class IEndTime {
public:
    virtual ~IEndTime() = default;
    /// In Unix seconds.
    virtual int EndTime() const = 0;
};

class IIconEndTime : public virtual IIcon, public virtual IEndTime {};
class IIdEndTime : public virtual IId, public virtual IEndTime {};
class IIdIconEndTime : public virtual IId, public virtual IIcon, public virtual IEndTime {};

/// Tells whether two presenters stand for the same thing, so that a list finds its selection again.
class IMatchable {
public:
    virtual ~IMatchable() = default;
    /// Returns false for null.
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
    /// The value of one piece in dust; may be null.
    virtual Ptr<ICostPresenter> Dust() const = 0;
};

}  // namespace Diza
