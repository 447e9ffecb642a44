#include "engine/drawing/ScreenPicture.h"
#include "base/Guard.h"
#include "engine/drawing/ChangedArea.h"
#include "engine/drawing/Window.h"
#include <epoxy/gl.h>

namespace engine {

void ScreenPicture::Prepare(int reduction) {
    const int width = Window::Current().Width() / reduction, height = Window::Current().Height() / reduction;
    if (_texture && _texture->Width() == width && _texture->Height() == height) return;
    _texture = Make<RenderTexture>(width, height);
    const InDriver driver;
    int samples = 0;
    if (reduction == 1) glGetIntegerv(GL_MAX_SAMPLES, &samples);  // the edges of a small picture needn't be smooth
    samples = std::min(samples, 4);
    _frame = GpuThing(GpuThing::Kind::Frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame.Id());
    const auto attach = [&](GpuThing& buffer, GLenum format, GLenum place) {
        buffer = GpuThing(GpuThing::Kind::RenderBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer.Id());
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer.Id());
    };
    attach(_colors, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    attach(_depths, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
    _mark = _draftMark = 0;
}

void ScreenPicture::SetDraft(bool isDraft) {
    _isDraft = isDraft;
    Gpu::SetDraft(isDraft);
}

void ScreenPicture::Within(const ChangedArea& area, const std::function<void()>& draw) {
    glBindFramebuffer(GL_FRAMEBUFFER, Frame());
    if (area.IsWhole()) return draw();
    // Each area has another mark, so that only the area itself must be marked.
    constexpr int MostMarks = 255;
    int& mark = _isDraft ? _draftMark : _mark;
    {
        const InDriver driver;
        if (mark == MostMarks) mark = 0;
        if (mark == 0) {
            glClearStencil(0);
            glClear(GL_STENCIL_BUFFER_BIT);
        }
        glClearStencil(++mark);
        Gpu::Clear(GL_STENCIL_BUFFER_BIT, area);
        glEnable(GL_STENCIL_TEST);
        glStencilFunc(GL_EQUAL, mark, MostMarks);
    }
    const Scope masked([] { glDisable(GL_STENCIL_TEST); });
    draw();
}

void ScreenPicture::Resolve(const ChangedArea& area) {
    if (_isDraft) return;
    const InDriver driver;
    const unsigned picture = Gpu::FrameOf(*_texture);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _frame.Id());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture);
    for (const PixelBox& box : area.Boxes())
        glBlitFramebuffer(box.left, box.bottom, box.right, box.top, box.left, box.bottom, box.right, box.top,
                          GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace engine
