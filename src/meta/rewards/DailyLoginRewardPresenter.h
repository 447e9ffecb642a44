#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include <string>

namespace Diza {

class Reward;

enum class DailyLoginRewardStatus { Collected, Collectable, Unavailable };
ENUM_NAMES(DailyLoginRewardStatus, Collected, Collectable, Unavailable)

/// One day of the login calendar.
class IDailyLoginRewardPresenter {
public:
    virtual ~IDailyLoginRewardPresenter() = default;
    virtual int Day() const = 0;
    virtual DailyLoginRewardStatus Status() const = 0;
    virtual Ptr<::Diza::Reward> Reward() const = 0;
};

class DailyLoginRewardPresenter final : public base::Object, public IDailyLoginRewardPresenter {
public:
    DailyLoginRewardPresenter(int day, DailyLoginRewardStatus status, Ptr<::Diza::Reward> reward)
        : _day(day), _status(status), _reward(std::move(reward)) {}

    int Day() const override { return _day; }
    void SetDay(int day) { _day = day; }
    DailyLoginRewardStatus Status() const override { return _status; }
    void SetStatus(DailyLoginRewardStatus status) { _status = status; }
    Ptr<::Diza::Reward> Reward() const override { return _reward; }
    void SetReward(Ptr<::Diza::Reward> reward) { _reward = std::move(reward); }

private:
    int _day;
    DailyLoginRewardStatus _status;
    Ptr<::Diza::Reward> _reward;
};

/// A placeholder for a login reward that the server chooses only on its day.
class DailyLoginRewardPlaceholderPresenter {
public:
    explicit DailyLoginRewardPlaceholderPresenter(std::string id) : _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }

private:
    std::string _id;
};

}  // namespace Diza
