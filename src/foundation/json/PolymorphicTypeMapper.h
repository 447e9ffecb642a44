#pragma once
#include "base/fields.h"
#include <mutex>

namespace Diza {

/// The base of records whose subclass is chosen by the member "jsonClass" of their JSON. Each class that may be named
/// there declares itself as its PolymorphicType:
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

/// How to make and store a record of one polymorphic class.
struct PolymorphicClass {
    std::string name;  // without its namespace
    const std::type_info* type = nullptr;
    const std::vector<Field>& (*fields)() = nullptr;
    /// Makes a record, and returns it with the address that its field offsets count from.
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

/// Whether T declares itself as its PolymorphicType. An inherited declaration doesn't count.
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
