#pragma once
#include "engine/drawing/Gpu.h"
#include "engine/drawing/RenderTexture.h"

namespace engine {

/// The picture that the window shows. Cameras draw to buffers with smooth edges, which are then resolved into the
/// picture. A draft is drawn into the picture itself.
class ScreenPicture {
public:
    /// Makes all anew if the window has another size. The picture is so many times narrower and lower.
    void Prepare(int reduction);
    /// Null until the first call of Prepare.
    const Ptr<RenderTexture>& Texture() const { return _texture; }

    void SetDraft(bool isDraft);
    /// The framebuffer that cameras draw to.
    unsigned Frame() const { return _isDraft ? Gpu::FrameOf(*_texture) : _frame.Id(); }
    /// Runs the action with this framebuffer, and everything outside the area stays as it is.
    void Within(const ChangedArea& area, const std::function<void()>& draw);
    /// Brings what cameras have drawn in the area into the picture.
    void Resolve(const ChangedArea& area);

private:
    Ptr<RenderTexture> _texture;
    GpuThing _frame, _colors, _depths;  // multisampled
    bool _isDraft = false;
    int _mark = 0, _draftMark = 0;  // in the frame's and the picture's stencil buffer, of the last area drawn
};

}  // namespace engine
