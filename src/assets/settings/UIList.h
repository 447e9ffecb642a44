#pragma once
#include "assets/references/AssetReference.h"
#include "base/OrderedMap.h"

namespace Diza {

/// Knows from which template each class of widget is made: from its layout `views/<Class>`, unless content names
/// another one.
struct UIList {
    template <class T>
    PrefabAssetReference GetPath() const {
        return GetPath(typeid(T));
    }
    PrefabAssetReference GetPath(const std::type_info& widgetClass) const;

    OrderedMap<std::string, PrefabAssetReference> Others;  // by class
};

}  // namespace Diza
