// Draws the boxes that a BenchmarkPainter has recorded, each as a plain texture in its final size. Run takes the least
// time in which SDL can draw the same picture.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "BenchmarkPainter.h"

class SdlCopyLoop {
public:
    explicit SdlCopyLoop(const std::vector<BenchmarkPainter::RecordedBox>& boxes) {
        for (const auto& [box, pixels] : boxes) {
            const bool opaque = std::ranges::all_of(pixels, [](std::uint32_t pixel) { return pixel >> 24 == 255; });
            SDL_Texture* texture =
                SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, box.w, box.h);
            SDL_UpdateTexture(texture, nullptr, pixels.data(), box.w * 4);
            SDL_SetTextureBlendMode(texture, opaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
            textures_.emplace_back(texture, box);
        }
        target_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, 720, 1280);
    }
    void Run() {
        SDL_SetRenderTarget(renderer_, target_);
        SDL_RenderClear(renderer_);
        for (const auto& [texture, box] : textures_) SDL_RenderCopy(renderer_, texture, nullptr, &box);
        SDL_RenderFlush(renderer_);
        SDL_SetRenderTarget(renderer_, nullptr);
    }

private:
    SDL_Renderer* const renderer_ =
        SDL_CreateSoftwareRenderer(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
    std::vector<std::pair<SDL_Texture*, SDL_Rect>> textures_;
    SDL_Texture* target_;
};
