/*
 * Holds the callback that opens a gallery page and registers the classes and templates of the
 * gallery, which must happen before code such as GalleryMotion makes one by name.
 */
#include "devtools/gallery/Gallery.h"

#include "devtools/gallery/Pages.h"
#include "devtools/gallery/PracticeUI.h"
#include "engine/template/Templates.h"

std::function<void(const std::string&)>& Gallery::OpenPageCallback() {
    // Starts as a function that does nothing, because calling an empty std::function would throw.
    static std::function<void(const std::string&)> open = [](const std::string&) {};
    return open;
}

void RegisterGalleryScreens() {
    Classes::Add<GalleryRadar>();
    Classes::Add<GalleryLine>();
    Templates::Add<GalleryClub>();
    Templates::Add<GalleryHole>();
    Templates::Add<GalleryNews>();
    Templates::Add<GalleryPlayer>();
    Templates::Add<GalleryHome>();
    Templates::Add<GalleryBoard>();
    Templates::Add<GalleryCard>();
    Templates::Add<GalleryWidgets>();
    Templates::Add<GalleryEase>();
    Templates::Add<GalleryMotion>();
    Templates::Add<GalleryList>();
    Templates::Add<GalleryText>();
    Templates::Add<GalleryCover>();
    Templates::Add<PracticeUI>();
}
