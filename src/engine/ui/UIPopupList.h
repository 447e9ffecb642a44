#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/Handlers.h"

namespace engine {

class UILabel;

/// A drop-down list: a tap opens it, and the chosen item becomes its value.
class UIPopupList : public Component {
public:
    /// Called whenever the value changes, by the player or by code.
    Handlers changes;

    const std::vector<std::string>& Items() const { return items; }
    void SetItems(std::vector<std::string> all);
    const std::string& Value() const { return value; }
    void SetValue(std::string item);
    UILabel* Label() const { return label.Get(); }
    void SetLabel(Ref<UILabel> shows);

    bool IsOpen() const { return bool(_list); }
    void Open();
    void Close();

    void OnClick();
    void OnCreated() override;
    void OnDisabled() override;

    FIELDS(items, value, label, onChange)
    ACTIONS(OnClick)

private:
    std::vector<std::string> items;
    std::string value;
    Ref<UILabel> label;  // shows the value
    std::vector<std::string> onChange;
    Ref<SceneObject> _list;
};
DESCRIBED_ONCE(UIPopupList)

}  // namespace engine
