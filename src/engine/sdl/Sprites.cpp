/*
 * Finds sprites, either as single pictures or by name in an atlas, and keeps them for later calls.
 * OpenPicture locates a picture's file and reads just its size. FindIcon makes one sprite of the
 * whole picture, while LoadAtlas parses a text file into many sprites that share the pictures of
 * their pages. Both caches are filled on first use.
 */
#include <SDL.h>

#include <cstring>
#include <fstream>
#include <map>
#include <sstream>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/sdl/Backends.h"
#include "engine/sdl/Picture.h"

namespace {
// Width and height stand in the first bytes of a PNG: nothing else is read before the picture is drawn.
bool ReadPngSize(const std::string& file, int& width, int& height) {
    // The signature takes 8 bytes, the first chunk's length and type 8 more, then width and height
    // 4 each.
    unsigned char header[24] = {};
    std::ifstream in(file, std::ios::binary);
    in.read(reinterpret_cast<char*>(header), sizeof header);
    if (!in || std::memcmp(header, "\x89PNG\r\n\x1a\n", 8) != 0) return false;
    // PNG stores the highest byte first: 0, 0, 1, 44 is 300. A set top bit comes out negative and
    // is refused below.
    const auto number = [&](int at) {
        return header[at] << 24 | header[at + 1] << 16 | header[at + 2] << 8 | header[at + 3];
    };
    width = number(16);
    height = number(20);
    return width > 0 && height > 0 && width < 8192 && height < 8192;
}

// A missing file gives null without a word, a damaged one also a warning. The size comes from the
// plain file, whatever the search under x2 finds.
std::shared_ptr<Picture> OpenPicture(const std::string& path) {
    const std::string file = Resources::Find(path, ResourceKind::Sprite);
    if (file.empty()) return nullptr;
    int width = 0, height = 0;
    if (!ReadPngSize(file, width, height)) {
        Log::Warning("Damaged picture: " + file);
        return nullptr;
    }
    return std::make_shared<Picture>(file, Resources::Find("x2/" + path, ResourceKind::Sprite), width, height);
}

class FileSpriteSource final : public SpriteSource {
public:
    SpritePtr FindIcon(const std::string& path) override {
        const auto [known, added] = icons_.try_emplace(path);
        // A failed search leaves a null entry, so a missing icon is not looked for again.
        if (!added) return known->second;
        const auto picture = OpenPicture(path);
        if (!picture) return nullptr;
        Sprite sprite;
        // Without a slash rfind gives npos, and adding 1 wraps to 0: the whole path becomes the
        // name.
        sprite.name = path.substr(path.rfind('/') + 1);
        sprite.texture = picture;
        sprite.size = {static_cast<float>(picture->width), static_cast<float>(picture->height)};
        sprite.source = {0, 0, sprite.size.x, sprite.size.y};
        return known->second = std::make_shared<const Sprite>(std::move(sprite));
    }

    SpritePtr FindInAtlas(const std::string& atlas, const std::string& name) override {
        const auto& sprites = LoadAtlas(atlas);
        const auto found = sprites.find(name);
        return found == sprites.end() ? nullptr : found->second;
    }

    std::vector<std::string> SpriteNames(const std::string& atlas) override {
        std::vector<std::string> names;
        for (const auto& [name, sprite] : LoadAtlas(atlas)) names.push_back(name);
        return names;
    }

private:
    using Atlas = std::map<std::string, SpritePtr>;

    // One sprite per line: page, x, y, width, height, four slices, name.
    const Atlas& LoadAtlas(const std::string& path) {
        const auto [known, added] = atlases_.try_emplace(path);
        if (!added) return known->second;
        const std::string file = Resources::Find(path, ResourceKind::Atlas);
        if (file.empty()) {
            atlases_.erase(known);  // the next call looks for the file again
            static const Atlas noSprites;
            return noSprites;
        }
        std::ifstream in(file);
        std::map<int, std::shared_ptr<Picture>> pages;
        for (std::string line; std::getline(in, line);) {
            std::istringstream words(line);
            int page = 0;
            Sprite sprite;
            Box& box = sprite.source;
            Insets& slice = sprite.slice;
            words >> page >> box.x >> box.y >> box.width >> box.height >> slice.left >> slice.top >> slice.right >>
                slice.bottom >> std::ws;
            // The name is the rest of the line and may hold spaces; a line without one is skipped.
            if (!words || !std::getline(words, sprite.name)) {
                Log::Warning("Damaged atlas: " + file + ": " + line);
                continue;
            }
            // Each page is opened once per atlas. One that fails stays here as null, so its
            // sprites are left out without another attempt.
            const auto [shared, first] = pages.try_emplace(page);
            if (first) shared->second = OpenPicture(path + "-" + std::to_string(page));
            if (!shared->second) continue;
            sprite.texture = shared->second;
            sprite.size = {box.width, box.height};
            // Copied first, because the right side of the assignment runs before the key is looked
            // up and moves the sprite's name away.
            const std::string name = sprite.name;
            known->second[name] = std::make_shared<const Sprite>(std::move(sprite));
        }
        return known->second;
    }

    std::unordered_map<std::string, SpritePtr> icons_;
    std::unordered_map<std::string, Atlas> atlases_;
};
}  // namespace

std::shared_ptr<SpriteSource> MakeSpriteSource() { return std::make_shared<FileSpriteSource>(); }
