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

struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceDeleter>;

// Filled step by step: ReadSizeAndTime sets the size and borders, PlaceOnPages the place. Both
// stay in units of the drawing and are multiplied by the scale later. A text in `error` keeps the
// drawing from being rendered and makes the tool fail in the end.
struct Drawing {
    std::string name, file, error;
    int width = 0, height = 0;
    std::string slice = "0 0 0 0";  // left, top, right, bottom: borders that keep their size in a stretched sprite
    int page = 0, x = 0, y = 0;
    fs::file_time_type changedAt;  // when it or another drawing that it uses was last changed
};

void ReadSizeAndTime(Drawing& drawing) {
    pugi::xml_document document;
    const auto result = document.load_file(drawing.file.c_str());
    if (!result) {
        drawing.error = result.description();
        return;
    }
    std::error_code ignoredError;
    drawing.changedAt = fs::last_write_time(drawing.file, ignoredError);
    // A drawing can show parts of others, so a change there must render it again too. In
    // art/shop.svg, "ball.svg#top" leads to art/ball.svg. References inside the used file are not
    // followed.
    for (const auto& use : document.select_nodes("//use[contains(@href, '.svg#')]")) {
        const std::string name = use.node().attribute("href").value();
        const fs::path usedFile = fs::path(drawing.file).replace_filename(name.substr(0, name.find('#')));
        // On failure, last_write_time returns the earliest possible time, so a used file that is
        // missing leaves changedAt as it is.
        drawing.changedAt = std::max(drawing.changedAt, fs::last_write_time(usedFile, ignoredError));
    }
    const auto root = document.child("svg");
    const double width = root.attribute("width").as_double(), height = root.attribute("height").as_double();
    drawing.width = static_cast<int>(width);
    drawing.height = static_cast<int>(height);
    // A missing attribute reads as 0, and 24.5 turns into 24 as an int, so both are refused here.
    if (width < 1 || height < 1 || drawing.width != width || drawing.height != height) {
        drawing.error = "the drawing needs a width and a height, both whole numbers of units";
        return;
    }
    if (const auto slice = root.attribute("data-slice")) {
        drawing.slice = slice.value();
        int l, t, r, b;
        if (std::sscanf(slice.value(), "%d %d %d %d", &l, &t, &r, &b) != 4) {
            drawing.error = "data-slice needs four numbers: left, top, right, bottom";
        } else if (l + r >= drawing.width || t + b >= drawing.height) {
            drawing.error = "data-slice leaves no middle";
        }
    }
}

// Renders the drawing to `png` unless that is newer. Writes to another file first, so that an interrupted build leaves
// no incomplete picture behind.
void Render(Drawing& drawing, const fs::path& png, int scale) {
    std::error_code ignoredError;
    if (fs::exists(png) && fs::last_write_time(png, ignoredError) > drawing.changedAt) return;
    fs::create_directories(png.parent_path());
    // Lies in the picture's own folder, so that the rename below stays within one file system and
    // replaces an old picture in one step.
    const std::string temporaryFile = png.string() + ".half";
    std::vector<std::string> commandLine = {"rsvg-convert", "--width=" + std::to_string(drawing.width * scale),
                                            "--height=" + std::to_string(drawing.height * scale),
                                            "--output=" + temporaryFile, drawing.file};
    // These pointers lead into the strings of commandLine, which must not change until the process
    // is started. The null pointer marks the end.
    std::vector<char*> arguments;
    for (auto& word : commandLine) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    int status = 0;
    if (posix_spawnp(&process, "rsvg-convert", nullptr, nullptr, arguments.data(), environ) != 0) {
        drawing.error = "rsvg-convert does not start";
    } else if (waitpid(process, &status, 0) < 0 || status != 0) {
        drawing.error = "the drawing is broken";
        fs::remove(temporaryFile, ignoredError);
    } else {
        fs::rename(temporaryFile, png);
    }
}

// Places the sprites in rows, the highest first, and fills page after page. Returns the number of pages.
int PlaceOnPages(std::vector<Drawing*> drawings) {
    // Stable, so that drawings of equal height keep the order of LIST and the same input gives the
    // same pages.
    std::stable_sort(drawings.begin(), drawings.end(), [](auto* a, auto* b) { return a->height > b->height; });
    double area = 0;
    // Doubled until the widest sprite fits, and then until a square of this width could hold the
    // area of all. A hundred sprites of 30 x 30 take 34 x 34 each with padding, 115600 in all: 256
    // x 256 is too little, so the width becomes 512.
    int width = 64;
    for (const auto* drawing : drawings) {
        area += (drawing->width + 2.0 * kEdgePadding) * (drawing->height + 2.0 * kEdgePadding);
        while (width < drawing->width + 2 * kEdgePadding) width *= 2;
    }
    while (width < kMaxPageSize && 1.0 * width * width < area) width *= 2;
    int page = 1, x = 0, y = 0, rowHeight = 0;
    for (auto* drawing : drawings) {
        const int w = drawing->width + 2 * kEdgePadding, h = drawing->height + 2 * kEdgePadding;
        // In a width of 64, two sprites of 30 x 30 do not share a row, as 34 + 34 is 68. An empty
        // row has room for each sprite, since the width was chosen for the widest.
        if (x + w > width) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        // Within a row, later sprites are not higher than the first, so a page only ends where a
        // row begins. Without y > 0, a first sprite above the limit would leave an empty page
        // before it.
        if (y > 0 && y + h > kMaxPageSize) {
            ++page;
            x = y = rowHeight = 0;
        }
        drawing->page = page;
        drawing->x = x + kEdgePadding;
        drawing->y = y + kEdgePadding;
        x += w;
        rowHeight = std::max(rowHeight, h);
    }
    return page;
}

// Returns null if the file cannot be read or converted. PixelRow relies on the conversion, since
// it takes each pixel for 32 bits.
Surface Load(const fs::path& png) {
    const Surface loaded(IMG_Load(png.c_str()));
    return Surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

std::uint32_t* PixelRow(SDL_Surface* surface, int y) {
    return reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
}

// Copies the picture and repeats its edge around it.
void CopyWithPadding(SDL_Surface* from, SDL_Surface* page, int left, int top, int padding) {
    for (int y = -padding; y < from->h + padding; ++y) {
        // With a height of 30 and a padding of 2, y runs from -2 to 31 but is read from 0 to 29.
        // The same happens in x, so the corners repeat the corner pixel.
        const std::uint32_t* source = PixelRow(from, std::clamp(y, 0, from->h - 1));
        std::uint32_t* target = PixelRow(page, top + y) + left;
        for (int x = -padding; x < from->w + padding; ++x) target[x] = source[std::clamp(x, 0, from->w - 1)];
    }
}

// Removes icons whose drawing was deleted.
void RemoveOutdatedIcons(const fs::path& folder, const std::map<std::string, std::string>& names) {
    std::vector<fs::path> outdated;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        // The icon ui/shop.png is known as ui/shop. A leftover ui/shop.png.half becomes
        // ui/shop.png, which matches no drawing, and goes too. So do unrelated files: the folder
        // should hold nothing but icons.
        const fs::path name = fs::relative(entry.path(), folder).replace_extension();
        if (entry.is_regular_file() && !names.contains(name.string())) outdated.push_back(entry.path());
    }
    for (const auto& file : outdated) fs::remove(file);
}

std::string PagePath(const std::string& out, int page) { return out + "-" + std::to_string(page) + ".png"; }

bool WritePages(const std::vector<Drawing*>& drawings, int pages, const fs::path& renderedFolder,
                const std::string& out, int scale) {
    for (int page = 1; page <= pages; ++page) {
        int width = 1, height = 1;
        for (const auto* drawing : drawings) {
            if (drawing->page != page) continue;
            width = std::max(width, drawing->x + drawing->width + kEdgePadding);
            height = std::max(height, drawing->y + drawing->height + kEdgePadding);
        }
        const Surface pageSurface(
            SDL_CreateRGBSurfaceWithFormat(0, width * scale, height * scale, 32, SDL_PIXELFORMAT_ARGB8888));
        for (const auto* drawing : drawings) {
            if (drawing->page != page) continue;
            const Surface picture = Load(renderedFolder / (drawing->name + ".png"));
            if (!picture || !pageSurface) return false;
            CopyWithPadding(picture.get(), pageSurface.get(), drawing->x * scale, drawing->y * scale,
                            kEdgePadding * scale);
        }
        if (IMG_SavePNG(pageSurface.get(), PagePath(out, page).c_str()) != 0) return false;
    }
    return true;
}
}  // namespace

// After an error in one drawing, the others are still rendered, so that one run shows the problems
// of all. But then nothing is packed or deleted.
int main(int argc, char** argv) {
    if (argc < 4) {
        std::fputs("Usage: pack_sprites atlas|icons LIST OUT [OUT2]\n", stderr);
        return 2;
    }
    const bool isAtlas = std::string(argv[1]) == "atlas";
    std::ifstream list(argv[2]);
    std::string folder, line;
    std::getline(list, folder);
    std::vector<Drawing> drawings;
    std::map<std::string, std::string> names;
    bool succeeded = true;
    while (std::getline(list, line)) {
        if (line.empty()) continue;
        Drawing drawing;
        drawing.file = folder + "/" + line;
        // In an atlas, folders are not a part of a sprite's name, so a name must be unique across all of them.
        const fs::path path(line);
        drawing.name = isAtlas ? path.stem().string() : (path.parent_path() / path.stem()).string();
        ReadSizeAndTime(drawing);
        const auto [known, added] = names.emplace(drawing.name, drawing.file);
        // The first drawing keeps the name. The error also stops the second from being rendered,
        // so two workers never write the same picture.
        if (!added) drawing.error = "the name " + drawing.name + " is taken by " + known->second;
        drawings.push_back(std::move(drawing));
    }

    for (int scale = 1; scale <= argc - 3; ++scale) {
        const std::string out = argv[2 + scale];
        // For an atlas, the single pictures stay in a folder beside LIST, such as LIST.drawn1,
        // where the next run finds them again.
        const fs::path renderedFolder =
            isAtlas ? fs::path(std::string(argv[2]) + ".drawn" + std::to_string(scale)) : fs::path(out);
        std::atomic<std::size_t> next = 0;
        // Declared after `next` and so destroyed before it. A jthread joins on destruction, so the
        // workers end before the variables they use and before the errors are read.
        std::vector<std::jthread> workers;
        for (int i = 0; i < 4; ++i) {
            workers.emplace_back([&] {
                // Each index goes to a single worker, so no two of them change the same drawing
                // and no lock is needed.
                for (std::size_t n = next++; n < drawings.size(); n = next++) {
                    if (drawings[n].error.empty())
                        Render(drawings[n], renderedFolder / (drawings[n].name + ".png"), scale);
                }
            });
        }
    }
    for (const auto& drawing : drawings) {
        if (drawing.error.empty()) continue;
        std::fprintf(stderr, "%s: %s\n", drawing.file.c_str(), drawing.error.c_str());
        succeeded = false;
    }
    if (!succeeded) return 1;
    if (!isAtlas) {
        for (int i = 3; i < argc; ++i) RemoveOutdatedIcons(argv[i], names);
        return 0;
    }

    std::vector<Drawing*> sprites;
    // These point into `drawings`, which must not grow from here on. PlaceOnPages sets the places
    // through them, and the index below reads them.
    for (auto& drawing : drawings) sprites.push_back(&drawing);
    const int pages = PlaceOnPages(sprites);
    for (int scale = 1; scale <= argc - 3; ++scale) {
        const std::string out = argv[2 + scale];
        fs::create_directories(fs::path(out).parent_path());
        const fs::path renderedFolder = std::string(argv[2]) + ".drawn" + std::to_string(scale);
        if (!WritePages(sprites, pages, renderedFolder, out, scale)) {
            std::fprintf(stderr, "%s: %s\n", out.c_str(), SDL_GetError());
            return 1;
        }
    }
    // Gets lines such as "1 2 2 30 30 0 0 0 0 shop": page, place, size, the four borders and the
    // name.
    std::ofstream index(std::string(argv[3]) + ".atlas");
    for (const auto& drawing : drawings) {
        index << drawing.page << ' ' << drawing.x << ' ' << drawing.y << ' ' << drawing.width << ' ' << drawing.height
              << ' ' << drawing.slice << ' ' << drawing.name << '\n';
    }
    return index.flush() ? 0 : 1;
}
