#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class UIPanel;

/// Scales what is below it so that the UI is 768 units high, or more on narrow screens, where 1024 fit in width. All of
/// it is 2 units of the world high. Its object carries the root panel.
class UIRoot : public Component {
public:
    static constexpr int MinimumHeight = 768;
    static constexpr int MinimumWidth = 1024;

    /// The first active one, or null.
    static UIRoot* First();

    /// Of the UI, in its own units.
    int Height() const;
    int Width() const;
    /// The UI's height by the screen's.
    float PixelSizeAdjustment() const;
    UIPanel& Panel() const;

    /// Takes the screen's size as it is now; each frame does it.
    void UpdateScale();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS()

private:
    float _pixelSize = 0;  // for which the letters were drawn
};
DESCRIBED_ONCE(UIRoot)

}  // namespace engine
