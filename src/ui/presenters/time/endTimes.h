#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

// Rows of the world map's project list.

class SimpleEndTime final : public base::Object, public virtual IEndTime {
public:
    explicit SimpleEndTime(int endTime) : _endTime(endTime) {}

    int EndTime() const override { return _endTime; }
    void SetEndTime(int endTime) { _endTime = endTime; }

private:
    int _endTime;
};

class SimpleEndTimeAndIcon final : public base::Object, public IIconEndTime {
public:
    SimpleEndTimeAndIcon(std::string iconName, int endTime) : _iconName(std::move(iconName)), _endTime(endTime) {}

    std::string IconName() const override { return _iconName; }
    void SetIconName(std::string iconName) { _iconName = std::move(iconName); }
    int EndTime() const override { return _endTime; }
    void SetEndTime(int endTime) { _endTime = endTime; }

private:
    std::string _iconName;
    int _endTime;
};

/// Adds an icon to something that has an id and an end time.
class IdIconEndTime final : public base::Object, public IIdIconEndTime {
public:
    IdIconEndTime(Ptr<IIdEndTime> source, std::string iconName)
        : _source(std::move(source)), _iconName(std::move(iconName)) {}

    std::string Id() const override { return _source->Id(); }
    std::string IconName() const override { return _iconName; }
    int EndTime() const override { return _source->EndTime(); }

private:
    Ptr<IIdEndTime> _source;
    std::string _iconName;
};

}  // namespace Diza
