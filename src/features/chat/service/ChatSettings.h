#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

class ChatSettings final : public SettingsBase {
public:
    PrefabAssetReference MainChatView;
    PrefabAssetReference ChatGridButtons;

    FIELDS(MainChatView, ChatGridButtons)
};

}  // namespace Diza
