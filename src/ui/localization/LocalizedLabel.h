#pragma once
#include "engine/ui/UILabel.h"

namespace Diza {

/// A label that shows the text of a key from its first frame on.
class LocalizedLabel : public engine::UILabel {
public:
    bool isLocalizedOnStart = true;
    std::string localizationKey;

    void OnStarted() override;

    FIELDS_OF(engine::UILabel, isLocalizedOnStart, localizationKey)
};

}  // namespace Diza
