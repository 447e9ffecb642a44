#include "frame/features/FeatureType.h"
#include "base/text.h"

namespace Diza {

FeatureType FeatureNamed(std::string_view name) {
    for (const EnumRow& row : NamesOf<FeatureType>().rows)
        if (row.name.size() == name.size() && EqualsIgnoringCase(row.name, name))
            return static_cast<FeatureType>(row.value);
    return FeatureType::None;
}

std::vector<FeatureType> FeaturesNamed(const std::vector<std::string>& names) {
    std::vector<FeatureType> features;
    for (const std::string& name : names)
        if (const FeatureType feature = FeatureNamed(name); feature != FeatureType::None) features.push_back(feature);
    return features;
}

}  // namespace Diza
