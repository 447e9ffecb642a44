#pragma once
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

class IRegimentPresenter;

/// A row with a number, and the base of the other kinds.
class StatPresenter : public base::Object, public IStatPresenter {
public:
    /// Takes a percentage as a fraction.
    StatPresenter(StatType type, float value, bool isPercentage)
        : _type(type), _value(value), _isPercentage(isPercentage) {}

    StatType Type() const final { return _type; }
    int Value() const final;
    int PrevValue() const final { return 0; }
    ComparisionType Comparision() const final { return ComparisionType::Neutral; }
    bool IsPercentage() const final { return _isPercentage; }

    std::string StringValue() const override;
    std::string IconName() const override;
    std::string Title() const override { return ShortTitle(); }
    std::string ShortTitle() const override;
    std::string Description() const override { return DescriptionWith({StringValue()}); }

protected:
    std::string TitleWith(const base::Value::List& parameters) const;
    std::string DescriptionWith(const base::Value::List& parameters) const;

private:
    StatType _type;
    float _value;
    bool _isPercentage;
};

/// A row with a text. A separate number is used to compare it.
class StringStatPresenter : public StatPresenter {
public:
    StringStatPresenter(StatType type, std::string value, std::string iconName, float comparisonValue,
                        bool showParametersInTitle)
        : StatPresenter(type, comparisonValue, false),
          _stringValue(std::move(value)),
          _iconName(std::move(iconName)),
          _showParametersInTitle(showParametersInTitle) {}

    /// The row "3-7" of lightning damage.
    static Ptr<IStatPresenter> LightningRange(int min, int max);

    std::string StringValue() const override { return _stringValue; }
    std::string IconName() const override { return _iconName; }
    std::string Title() const override;

private:
    std::string _stringValue;
    std::string _iconName;
    bool _showParametersInTitle;
};

/// Its value is "Physical" or "Magical".
class DamageTypeStatPresenter final : public StringStatPresenter {
public:
    DamageTypeStatPresenter(StatType type, std::string value)
        : StringStatPresenter(type, std::move(value), {}, 0, true) {}

    std::string IconName() const override { return "Generic_Icon_" + StringValue(); }
    std::string Title() const override { return TitleWith({LocalizedDamageType()}); }
    std::string Description() const override { return DescriptionWith({LocalizedDamageType()}); }

private:
    std::string LocalizedDamageType() const;
};

/// A number out of a maximum, such as experience.
class DualStatPresenter final : public StatPresenter {
public:
    DualStatPresenter(StatType type, float value, float secondValue, bool isPercentage)
        : StatPresenter(type, value, isPercentage), _secondValue(secondValue) {}

    std::string IconName() const override { return {}; }
    std::string Title() const override;
    std::string Description() const override { return DescriptionWith({StringValue(), _secondValue}); }

private:
    float _secondValue;
};

class DualStringStatPresenter final : public StatPresenter {
public:
    DualStringStatPresenter(StatType type, std::string value, std::string secondValue)
        : StatPresenter(type, 0, false), _firstValue(std::move(value)), _secondValue(std::move(secondValue)) {}

    std::string IconName() const override { return {}; }
    std::string Title() const override { return TitleWith({_firstValue, _secondValue}); }
    std::string Description() const override { return DescriptionWith({_firstValue, _secondValue}); }

private:
    std::string _firstValue;
    std::string _secondValue;
};

class RegimentClassStatPresenter final : public StatPresenter {
public:
    explicit RegimentClassStatPresenter(const IRegimentPresenter& regiment);

    std::string IconName() const override { return _classIcon; }
    std::string Title() const override;
    std::string Description() const override;

private:
    std::string _classIcon;
    std::string _className;  // a text key
};

class RegimentNameStatPresenter final : public StatPresenter {
public:
    RegimentNameStatPresenter(StatType type, const IRegimentPresenter& regiment);

    std::string IconName() const override { return {}; }
    std::string Title() const override { return _title; }
    std::string Description() const override { return _description; }

private:
    std::string _title;
    std::string _description;
};

/// A row with its value after a change, and its value before.
class ComparedStatPresenter final : public base::Object, public IStatPresenter {
public:
    ComparedStatPresenter(Ptr<IStatPresenter> modified, Ptr<IStatPresenter> original, ComparisionType comparisionType)
        : _comparisionType(comparisionType), _modified(std::move(modified)), _original(std::move(original)) {}

    StatType Type() const override { return _modified->Type(); }
    int Value() const override { return _modified->Value(); }
    int PrevValue() const override { return _original->Value(); }
    std::string StringValue() const override { return _modified->StringValue(); }
    ComparisionType Comparision() const override { return _comparisionType; }
    std::string IconName() const override { return _modified->IconName(); }
    std::string Title() const override { return _modified->Title(); }
    std::string ShortTitle() const override { return _modified->ShortTitle(); }
    std::string Description() const override { return _modified->Description(); }
    bool IsPercentage() const override { return _modified->IsPercentage(); }

private:
    ComparisionType _comparisionType;
    Ptr<IStatPresenter> _modified;
    Ptr<IStatPresenter> _original;
};

}  // namespace Diza
