#include "base/text.h"
#include "engine/Player.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UISprite.h"

namespace engine {

DESCRIBE(UISpriteAnimation)

void UISpriteAnimation::SetPrefix(std::string value) {
    prefix = std::move(value);
    FindNames();
    ResetToBeginning();
}

void UISpriteAnimation::FindNames() {
    _names.clear();
    const auto* sprite = Get<UISprite>();
    if (!sprite || !sprite->Atlas()) return;
    _known = sprite->Atlas()->Sprites().size();
    for (const Ptr<UISpriteData>& one : sprite->Atlas()->Sprites())
        if (one && one->name.starts_with(prefix)) _names.push_back(one->name);
    std::ranges::sort(_names, [](const std::string& a, const std::string& b) { return CompareOrdinal(a, b) < 0; });
}

void UISpriteAnimation::ResetToBeginning() {
    _index = 0;
    _owed = 0;
    _isPlaying = true;
    Show();
}

void UISpriteAnimation::Show() {
    if (auto* sprite = Get<UISprite>(); sprite && !_names.empty())
        sprite->SetSpriteName(_names[static_cast<size_t>(_index)]);
}

void UISpriteAnimation::OnStarted() {
    FindNames();
    Show();
}

void UISpriteAnimation::OnFrame() {
    // An atlas without artwork generates its sprites at their first use, so there may be new ones.
    if (const auto* sprite = Get<UISprite>(); sprite && sprite->Atlas() && sprite->Atlas()->Sprites().size() != _known)
        FindNames();
    if (!_isPlaying || _names.size() < 2 || rate <= 0) return;
    _owed += Player::Clock().DeltaTime() * rate;
    if (_owed < 1) return;
    const int steps = static_cast<int>(std::min(_owed, 1e6));
    const int count = Frames();
    _owed -= steps;
    if (!loop && _index + steps >= count - 1) {
        _index = count - 1;
        _isPlaying = false;
    } else {
        _index = (_index + steps) % count;
    }
    Show();
}

}  // namespace engine
