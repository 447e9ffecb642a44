#pragma once
#include "engine/content/SettingsAsset.h"
#include "engine/scene/Component.h"

namespace engine {
class UILabel;
}

namespace Diza {

/// What the first screen says.
class BootSettings final : public engine::SettingsAsset {
public:
    const std::string& Title() const { return title; }
    /// One of them at each start.
    const std::vector<std::string>& Sayings() const { return sayings; }

    FIELDS(title, sayings)

private:
    std::string title = "Diza";
    std::vector<std::string> sayings;
};

/// The first screen: what the game is called, and how it is started.
class BootScreen final : public engine::Component {
public:
    void OnCreated() override;

    FIELDS(title, saying, settings)

private:
    Ref<engine::UILabel> title;
    Ref<engine::UILabel> saying;
    Ref<BootSettings> settings;
};

}  // namespace Diza
