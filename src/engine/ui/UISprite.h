#pragma once
#include "base/Ptr.h"
#include "engine/ui/UIWidget.h"

namespace engine {

class UIAtlas;
struct UISpriteData;

enum class UIFlip { None, Horizontal, Vertical, Both };
ENUM_NAMES(UIFlip, None, Horizontal, Vertical, Both)

/// A picture of an atlas. One with borders keeps them and stretches its middle.
class UISprite : public UIWidget {
public:
    UIAtlas* Atlas() const { return atlas.Get(); }
    void SetAtlas(Ref<UIAtlas> value);
    /// The sprite's private copy of its atlas, made at first use; null without an atlas.
    UIAtlas* OwnAtlas();

    /// An unknown or empty name draws nothing.
    const std::string& SpriteName() const { return spriteName; }
    void SetSpriteName(std::string name);
    /// The picture that is shown; null when the atlas lacks it.
    const UISpriteData* Sprite() const;

    UIFlip Flip() const { return flip; }
    void SetFlip(UIFlip value);
    /// The share that is drawn, 0 to 1, from the left or from below. A sprite with borders is shortened, any other is
    /// cropped.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);
    /// An inverted fill grows from the right or from above.
    void SetFillDirection(bool upwards, bool inverted);

    /// Gives the widget the size of its picture.
    void MakePixelPerfect();

    void OnCreated() override;

    FIELDS_OF(UIWidget, atlas, spriteName, flip, fillAmount, fillUpwards, fillInverted)

protected:
    void Fill(UIGeometry& geometry) override;
    bool IsStale() const override;

private:
    Ref<UIAtlas> atlas;
    std::string spriteName;
    UIFlip flip = UIFlip::None;
    float fillAmount = 1;
    bool fillUpwards = false;
    bool fillInverted = false;
    Ptr<UIAtlas> _own;
    std::shared_ptr<void> _kept;  // keeps a private atlas alive when this sprite is a copy of its owner
    uint32_t _atlasVersion = 0;   // the atlas's version at the last Fill
};
DESCRIBED_ONCE(UISprite)

/// Shows the sprites whose names begin with a prefix, one after the other in order of name.
class UISpriteAnimation : public Component {
public:
    const std::string& Prefix() const { return prefix; }
    void SetPrefix(std::string value);
    /// The frame rate, in pictures per second.
    int Rate() const { return rate; }
    void SetRate(int value) { rate = value; }
    bool Loops() const { return loop; }
    void SetLoop(bool value) { loop = value; }
    int Frames() const { return static_cast<int>(_names.size()); }
    bool IsPlaying() const { return _isPlaying; }
    void Play() { _isPlaying = true; }
    void Pause() { _isPlaying = false; }
    void ResetToBeginning();

    void OnStarted() override;
    void OnFrame() override;

    FIELDS(prefix, rate, loop)

private:
    void FindNames();
    void Show();

    std::string prefix;
    int rate = 30;
    bool loop = true;
    std::vector<std::string> _names;
    size_t _known = 0;  // the atlas's number of sprites when it was last searched
    int _index = 0;
    double _owed = 0;
    bool _isPlaying = true;
};
DESCRIBED_ONCE(UISpriteAnimation)

}  // namespace engine
