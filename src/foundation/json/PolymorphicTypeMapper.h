#pragma once
#include "base/fields.h"
#include <mutex>

namespace Diza {

/// Base of the records of which JSON may hold a subclass. The text names the class in "jsonClass", as long as the class
/// says of itself that it can be named:
///
///     struct BaseCondition : PolymorphicRecord {
///         using PolymorphicType = BaseCondition;
///         FIELDS()
///     };
///     struct FeatureUnlockCondition : BaseCondition {
///         using PolymorphicType = FeatureUnlockCondition;
///         std::string feature;
///         FIELDS_OF(BaseCondition, feature)
///     };
struct PolymorphicRecord {
    virtual ~PolymorphicRecord() = default;
};

/// What is known of one such class.
struct PolymorphicClass {
    std::string name;  // without its namespace
    const std::type_info* type = nullptr;
    const std::vector<Field>& (*fields)() = nullptr;
    /// A new one, and the address that its fields count from.
    std::pair<Ptr<PolymorphicRecord>, void*> (*make)() = nullptr;
    /// Puts a record into a Ptr to this class; false when it is of another one.
    bool (*put)(const Ptr<PolymorphicRecord>& record, void* pointer) = nullptr;

    template <class T>
    static PolymorphicClass Of() {
        PolymorphicClass made;
        made.type = &typeid(T);
        made.fields = &FieldsOf<T>;
        made.make = []() -> std::pair<Ptr<PolymorphicRecord>, void*> {
            const auto record = Make<T>();
            return {record, record.Get()};
        };
        made.put = [](const Ptr<PolymorphicRecord>& record, void* pointer) {
            Ptr<T> own = record.As<T>();
            const bool fits = static_cast<bool>(own);
            if (fits) *static_cast<Ptr<T>*>(pointer) = std::move(own);
            return fits;
        };
        return made;
    }
};

/// Whether the class itself can be named; subclasses say so for themselves.
template <class T>
constexpr bool IsPolymorphicType() {
    if constexpr (requires { typename T::PolymorphicType; })
        return std::is_same_v<typename T::PolymorphicType, T>;
    else
        return false;
}

/// The classes that "jsonClass" may name. It only grows, at start-up; any thread reads it.
class PolymorphicTypeMapper {
public:
    using Classes = OrderedMap<std::string, PolymorphicClass>;

    /// Of two classes with one short name the first stays.
    template <class T>
    void AddPolymorphicType() {
        if constexpr (IsPolymorphicType<T>()) Add(PolymorphicClass::Of<T>());
    }

    std::shared_ptr<const Classes> Map() const;

private:
    void Add(PolymorphicClass type);

    mutable std::mutex _lock;
    std::shared_ptr<const Classes> _polymorphicTypes = std::make_shared<Classes>();
};

}  // namespace Diza
