// Renders the SVG drawings of a folder:
//     pack_sprites atlas LIST OUT [OUT2]   packs them onto a few pages: OUT-1.png ..., with their places in OUT.atlas
//     pack_sprites icons LIST OUT [OUT2]   writes a picture for each, below the folder OUT
// The file LIST names the folder of the drawings and then, one per line, their paths in it. OUT2 is for the same
// pictures at double size. All places on its pages are doubled, so that OUT.atlas serves both.
#include <SDL.h>
#include <SDL_image.h>
#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <thread>
#include <vector>

extern char** environ;

namespace {
namespace fs = std::filesystem;
// Each sprite's edge is repeated by this many pixels. Otherwise scaling would mix in its neighbours.
constexpr int kEdgePadding = 2;
constexpr int kMaxPageSize = 2048;

struct Free {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;

struct Drawing {
    std::string name, file, fault;
    int width = 0, height = 0;
    std::string slice = "0 0 0 0";  // left, top, right, bottom: borders that keep their size in a stretched sprite
    int page = 0, x = 0, y = 0;
};

void Read(Drawing& drawing) {
    pugi::xml_document document;
    const auto result = document.load_file(drawing.file.c_str());
    if (!result) {
        drawing.fault = result.description();
        return;
    }
    const auto root = document.child("svg");
    const double width = root.attribute("width").as_double(), height = root.attribute("height").as_double();
    drawing.width = static_cast<int>(width);
    drawing.height = static_cast<int>(height);
    if (width < 1 || height < 1 || drawing.width != width || drawing.height != height) {
        drawing.fault = "the drawing needs a width and a height, both whole numbers of units";
        return;
    }
    if (const auto slice = root.attribute("data-slice")) {
        drawing.slice = slice.value();
        int l, t, r, b;
        if (std::sscanf(slice.value(), "%d %d %d %d", &l, &t, &r, &b) != 4) {
            drawing.fault = "data-slice needs four numbers: left, top, right, bottom";
        } else if (l + r >= drawing.width || t + b >= drawing.height) {
            drawing.fault = "data-slice leaves no middle";
        }
    }
}

// Renders the drawing to `png` unless that is newer. Writes to another file first, so that an interrupted build leaves
// no incomplete picture behind.
void Draw(Drawing& drawing, const fs::path& png, int scale) {
    std::error_code none;
    if (fs::exists(png) && fs::last_write_time(png, none) > fs::last_write_time(drawing.file, none)) return;
    fs::create_directories(png.parent_path());
    const std::string half = png.string() + ".half";
    std::vector<std::string> words = {"rsvg-convert", "--width=" + std::to_string(drawing.width * scale),
                                      "--height=" + std::to_string(drawing.height * scale), "--output=" + half,
                                      drawing.file};
    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    int status = 0;
    if (posix_spawnp(&process, "rsvg-convert", nullptr, nullptr, arguments.data(), environ) != 0) {
        drawing.fault = "rsvg-convert does not start";
    } else if (waitpid(process, &status, 0) < 0 || status != 0) {
        drawing.fault = "the drawing is broken";
        fs::remove(half, none);
    } else {
        fs::rename(half, png);
    }
}

// Places the sprites in rows, the highest first, and fills page after page. Returns the number of pages.
int Place(std::vector<Drawing*> drawings) {
    std::stable_sort(drawings.begin(), drawings.end(), [](auto* a, auto* b) { return a->height > b->height; });
    double area = 0;
    int width = 64;
    for (const auto* drawing : drawings) {
        area += (drawing->width + 2.0 * kEdgePadding) * (drawing->height + 2.0 * kEdgePadding);
        while (width < drawing->width + 2 * kEdgePadding) width *= 2;
    }
    while (width < kMaxPageSize && 1.0 * width * width < area) width *= 2;
    int page = 1, x = 0, y = 0, shelf = 0;
    for (auto* drawing : drawings) {
        const int w = drawing->width + 2 * kEdgePadding, h = drawing->height + 2 * kEdgePadding;
        if (x + w > width) {
            x = 0;
            y += shelf;
            shelf = 0;
        }
        if (y > 0 && y + h > kMaxPageSize) {
            ++page;
            x = y = shelf = 0;
        }
        drawing->page = page;
        drawing->x = x + kEdgePadding;
        drawing->y = y + kEdgePadding;
        x += w;
        shelf = std::max(shelf, h);
    }
    return page;
}

Surface Load(const fs::path& png) {
    const Surface loaded(IMG_Load(png.c_str()));
    return Surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

std::uint32_t* Row(SDL_Surface* surface, int y) {
    return reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
}

// Copies the picture and repeats its edge around it.
void CopyWithPadding(SDL_Surface* from, SDL_Surface* page, int left, int top, int rim) {
    for (int y = -rim; y < from->h + rim; ++y) {
        const std::uint32_t* source = Row(from, std::clamp(y, 0, from->h - 1));
        std::uint32_t* target = Row(page, top + y) + left;
        for (int x = -rim; x < from->w + rim; ++x) target[x] = source[std::clamp(x, 0, from->w - 1)];
    }
}

// Removes icons whose drawing was deleted.
void RemoveOutdatedIcons(const fs::path& folder, const std::map<std::string, std::string>& names) {
    std::vector<fs::path> old;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const fs::path name = fs::relative(entry.path(), folder).replace_extension();
        if (entry.is_regular_file() && !names.contains(name.string())) old.push_back(entry.path());
    }
    for (const auto& file : old) fs::remove(file);
}

std::string PagePath(const std::string& out, int page) { return out + "-" + std::to_string(page) + ".png"; }

bool Pack(const std::vector<Drawing*>& drawings, int pages, const fs::path& drawn, const std::string& out, int scale) {
    for (int page = 1; page <= pages; ++page) {
        int width = 1, height = 1;
        for (const auto* drawing : drawings) {
            if (drawing->page != page) continue;
            width = std::max(width, drawing->x + drawing->width + kEdgePadding);
            height = std::max(height, drawing->y + drawing->height + kEdgePadding);
        }
        const Surface whole(
            SDL_CreateRGBSurfaceWithFormat(0, width * scale, height * scale, 32, SDL_PIXELFORMAT_ARGB8888));
        for (const auto* drawing : drawings) {
            if (drawing->page != page) continue;
            const Surface picture = Load(drawn / (drawing->name + ".png"));
            if (!picture || !whole) return false;
            CopyWithPadding(picture.get(), whole.get(), drawing->x * scale, drawing->y * scale, kEdgePadding * scale);
        }
        if (IMG_SavePNG(whole.get(), PagePath(out, page).c_str()) != 0) return false;
    }
    return true;
}
}  // namespace

int main(int argc, char** argv) {
    if (argc < 4) {
        std::fputs("Usage: pack_sprites atlas|icons LIST OUT [OUT2]\n", stderr);
        return 2;
    }
    const bool atlas = std::string(argv[1]) == "atlas";
    std::ifstream list(argv[2]);
    std::string folder, line;
    std::getline(list, folder);
    std::vector<Drawing> drawings;
    std::map<std::string, std::string> names;
    bool sound = true;
    while (std::getline(list, line)) {
        if (line.empty()) continue;
        Drawing drawing;
        drawing.file = folder + "/" + line;
        // In an atlas, folders are not a part of a sprite's name, so a name must be unique across all of them.
        const fs::path path(line);
        drawing.name = atlas ? path.stem().string() : (path.parent_path() / path.stem()).string();
        Read(drawing);
        const auto [known, added] = names.emplace(drawing.name, drawing.file);
        if (!added) drawing.fault = "the name " + drawing.name + " is taken by " + known->second;
        drawings.push_back(std::move(drawing));
    }

    for (int scale = 1; scale <= argc - 3; ++scale) {
        const std::string out = argv[2 + scale];
        const fs::path drawn =
            atlas ? fs::path(std::string(argv[2]) + ".drawn" + std::to_string(scale)) : fs::path(out);
        std::atomic<std::size_t> next = 0;
        std::vector<std::jthread> workers;
        for (int i = 0; i < 4; ++i) {
            workers.emplace_back([&] {
                for (std::size_t n = next++; n < drawings.size(); n = next++) {
                    if (drawings[n].fault.empty()) Draw(drawings[n], drawn / (drawings[n].name + ".png"), scale);
                }
            });
        }
    }
    for (const auto& drawing : drawings) {
        if (drawing.fault.empty()) continue;
        std::fprintf(stderr, "%s: %s\n", drawing.file.c_str(), drawing.fault.c_str());
        sound = false;
    }
    if (!sound) return 1;
    if (!atlas) {
        for (int i = 3; i < argc; ++i) RemoveOutdatedIcons(argv[i], names);
        return 0;
    }

    std::vector<Drawing*> all;
    for (auto& drawing : drawings) all.push_back(&drawing);
    const int pages = Place(all);
    for (int scale = 1; scale <= argc - 3; ++scale) {
        const std::string out = argv[2 + scale];
        fs::create_directories(fs::path(out).parent_path());
        const fs::path drawn = std::string(argv[2]) + ".drawn" + std::to_string(scale);
        if (!Pack(all, pages, drawn, out, scale)) {
            std::fprintf(stderr, "%s: %s\n", out.c_str(), SDL_GetError());
            return 1;
        }
    }
    std::ofstream index(std::string(argv[3]) + ".atlas");
    for (const auto& drawing : drawings) {
        index << drawing.page << ' ' << drawing.x << ' ' << drawing.y << ' ' << drawing.width << ' ' << drawing.height
              << ' ' << drawing.slice << ' ' << drawing.name << '\n';
    }
    return index.flush() ? 0 : 1;
}
