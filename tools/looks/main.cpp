#include "engine/Player.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/storage/files.h"
#include "engine/ui/Style.h"
#include <cstdio>

using namespace engine;

namespace {

constexpr int SheetWidth = 1560;
constexpr int Gap = 2;

/// Draws the pictures in rows from the top left, on the background colour of a panel.
Ptr<Texture> MakeSheet(const std::vector<Ptr<Texture>>& pictures) {
    int cell = 1;
    for (const Ptr<Texture>& picture : pictures)
        cell = std::max({cell, picture->Width() + Gap, picture->Height() + Gap});
    const int columns = SheetWidth / cell, height = (static_cast<int>(pictures.size()) + columns - 1) / columns * cell;
    std::vector<Texture::Pixel> pixels(static_cast<size_t>(SheetWidth) * height, Style::Raised.Bytes());
    for (int i = 0; const Ptr<Texture>& picture : pictures) {
        const int left = i % columns * cell, bottom = height - (i / columns + 1) * cell;
        for (int y = 0; y < picture->Height(); ++y)
            for (int x = 0; x < picture->Width(); ++x) {
                const Color color = picture->PixelAt(x, y);
                At(pixels, (bottom + y) * SheetWidth + left + x) =
                    Lerp(Style::Raised, color.WithAlpha(1), color.a).Bytes();
            }
        ++i;
    }
    return Make<Texture>(SheetWidth, height, std::move(pixels));
}

}  // namespace

/// looks sheet.png [NAME…]: draws these pictures side by side. Without names, it draws all icons that the table of
/// looks lists by their full name.
int main(int count, char** words) try {
    if (count < 2) throw GameError("looks sheet.png [NAME…]");
    Player player({.data = std::filesystem::temp_directory_path() / "diza-looks", .isStepped = true});
    std::vector<std::string> names(words + 2, words + count);
    if (names.empty()) {
        names = Looks::Current().Patterns(LookKind::Picture);
        std::erase_if(names, [](const std::string& name) { return name.find('*') != name.npos; });
    }
    std::vector<Ptr<Texture>> pictures;
    for (const std::string& name : names) {
        if (!Pictures::IsKnown(name)) std::printf("%s is only guessed\n", name.c_str());
        pictures.push_back(Pictures::Icon(name));
        if (count == 2 && pictures.back()->Width() > 128) pictures.pop_back();
    }
    WriteFile(words[1], Graphics::EncodePng(*MakeSheet(pictures)));
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
