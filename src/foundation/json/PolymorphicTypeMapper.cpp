#include "foundation/json/PolymorphicTypeMapper.h"

namespace Diza {

std::shared_ptr<const PolymorphicTypeMapper::Classes> PolymorphicTypeMapper::Map() const {
    const std::lock_guard guard(_lock);
    return _polymorphicTypes;
}

void PolymorphicTypeMapper::Add(PolymorphicClass type) {
    std::string name = ReadableName(type.type->name());
    if (const size_t space = name.rfind("::"); space != std::string::npos) name.erase(0, space + 2);
    type.name = name;
    const std::lock_guard guard(_lock);
    if (_polymorphicTypes->Has(name)) return;
    auto grown = std::make_shared<Classes>(*_polymorphicTypes);  // readers keep the one that they have
    grown->Set(name, std::move(type));
    _polymorphicTypes = std::move(grown);
}

}  // namespace Diza
