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
    /// A private copy, made at the first request; null without an atlas.
    UIAtlas* OwnAtlas();

    /// An unknown or empty name draws nothing.
    const std::string& SpriteName() const { return spriteName; }
    void SetSpriteName(std::string name);
    /// The picture that is shown; null when the atlas lacks it.
    const UISpriteData* Sprite() const;

    UIFlip Flip() const { return flip; }
    void SetFlip(UIFlip value);
    /// 0 to 1: the share that is drawn, from the left or from below. One with borders is shortened, others are cut.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);
    bool FillsUpwards() const { return fillUpwards; }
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
    std::shared_ptr<void> _kept;  // the private one of what this is a copy of
    uint32_t _atlasVersion = 0;   // as it was drawn
};
DESCRIBED_ONCE(UISprite)

/// Shows the sprites whose names begin with a prefix, one after the other in order of name.
class UISpriteAnimation : public Component {
public:
    const std::string& Prefix() const { return prefix; }
    void SetPrefix(std::string value);
    /// Pictures a second.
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
    size_t _known = 0;  // sprites of the atlas when it was last searched
    int _index = 0;
    double _owed = 0;
    bool _isPlaying = true;
};
DESCRIBED_ONCE(UISpriteAnimation)

}  // namespace engine
