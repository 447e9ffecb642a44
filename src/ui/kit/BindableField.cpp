#include "ui/kit/BindableField.h"
#include "engine/ui/UILabel.h"

namespace Diza {

void BindableExtension::BindToLabel(BindableField<int>& field, engine::UILabel& label, bool init) {
    field.Bind(Guard(&label, [&label](int value, int) { label.SetText(std::to_string(value)); }), init);
}

void BindableExtension::BindToLabel(BindableField<std::string>& field, engine::UILabel& label, bool init) {
    field.Bind(Guard(&label, [&label](const std::string& value, const std::string&) { label.SetText(value); }), init);
}

}  // namespace Diza
