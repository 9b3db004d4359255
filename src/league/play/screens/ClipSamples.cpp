// The clips of a stroke, one by one: ./play --screen ShotStrip:Luodi_caodi
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/ClipPlayer.h"
#include "league/play/screens/PlayScreens.h"
#include "ui/common/Samples.h"

namespace {
// Adds one sample for each template in Clips/ plus `folder`, named like ShotStrip:Luodi_caodi.
void AddClips(const std::string& widget, const std::string& folder, const char* pose) {
    for (const std::string& clip : Resources::List("Clips/" + folder, ResourceKind::Template)) {
        // Captures by copy, since `clip` is gone once the loop moves on. Only the pointer `pose`
        // is copied, so pass a literal.
        Samples::Add(widget + ":" + clip, [=]() -> ScreenPropertiesPtr {
            auto* const player = Canvas::Main().Content()->GetNode()->GetBelow<ClipPlayer>();
            // With an empty `pose` only the clip is played.
            if (*pose) player->Play(folder + pose);
            player->Play(folder + clip, !*pose);
            return nullptr;
        });
    }
}
}  // namespace

void RegisterClipSamples() {
    AddClips("ShotStrip", "ShotStrip/", "pose");
    AddClips("HoleFlag", "HoleFlag/", "");
    AddClips("ScoreWord", "Score/", "");
}
