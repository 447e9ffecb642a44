#pragma once
#include "meta/presenters/ICostPresenter.h"

namespace Diza {

struct ParsedCost;

class CostPresenter : public base::Object, public ICostPresenter {
public:
    /// A cost of nothing.
    CostPresenter() = default;
    /// A cost that diamonds may substitute for.
    CostPresenter(std::string resource, int amount)
        : _amount(static_cast<float>(amount)), _type(std::move(resource)), _substitutable(true) {}
    /// A cost that changes while a question about it is open. It reads its amount each time, and is 0 once there is
    /// nothing left to pay for.
    CostPresenter(std::string resource, std::function<int()> amount) : CostPresenter(std::move(resource), amount()) {
        _amountNow = std::move(amount);
    }
    explicit CostPresenter(const ParsedCost& cost);
    /// A null cost means nothing to pay.
    explicit CostPresenter(const Ptr<ParsedCost>& cost);

    /// Formats an amount for players. A whole number is always written out: a price is never "1E+07".
    static std::string TextOf(float amount);

    std::string Type() const override { return _type; }
    void SetType(std::string type) { _type = std::move(type); }
    float Amount() const override { return _amountNow ? static_cast<float>(_amountNow()) : _amount; }
    void SetAmount(float amount) { _amount = amount; }
    bool Substitutable() const override { return _substitutable; }
    void SetSubstitutable(bool substitutable) { _substitutable = substitutable; }
    bool HasHCConversion() const override { return _hasHCConversion; }
    void SetHasHCConversion(bool hasConversion) override { _hasHCConversion = hasConversion; }
    int HCAmount() const override { return _hcAmount; }
    void SetHCAmount(int amount) override { _hcAmount = amount; }
    int MissingCurrencyAmount() const override { return _missingCurrencyAmount; }
    void SetMissingCurrencyAmount(int amount) override { _missingCurrencyAmount = amount; }

    std::string IconName() const override;
    std::string TypeName() const override;
    std::string Description() const override { return {}; }
    bool CostsZero() const override { return Amount() <= 0; }
    std::string LocalizedCost() const override { return TextOf(Amount()); }
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    float _amount = 0;
    std::function<int()> _amountNow;
    std::string _type;
    bool _substitutable = false;
    bool _hasHCConversion = false;
    int _hcAmount = 0;
    int _missingCurrencyAmount = 0;
};

/// A price in a faction's currency, shown with that currency's reward icon.
class FactionCostPresenter final : public CostPresenter {
public:
    FactionCostPresenter(std::string resource, int amount) : CostPresenter(std::move(resource), amount) {}
    std::string IconName() const override;
};

}  // namespace Diza
