/*
 * Copies the state of the running session into sliders and captions. Refresh reads the controller
 * and its session and changes neither; without a session it leaves the panel as it was.
 */
#include "league/green/screens/GreenTuningPanel.h"

#include <cmath>

#include "league/green/Plane.h"
#include "league/green/screens/GreenChallengeController.h"
#include "ui/common/UIUtil.h"

namespace {
// The key is a suffix: "slope" looks up the text cs_green_challenge_debug_slope, whose
// placeholders are filled with the arguments.
template <class... Args>
std::string Caption(const std::string& key, Args... args) {
    return Utility::SafeFormat(UIUtil::Local("cs_green_challenge_debug_" + key), args...);
}
}  // namespace

void GreenTuningPanel::Refresh(const GreenChallengeController& challenge) {
    const GreenChallengeSession* const session = challenge.Session();
    if (!session) return;
    const auto showValue = [](Slider* slider, Text* text, const char* key, double value) {
        slider->SetSilently(static_cast<float>(value));
        text->text = Caption(key, value);
    };
    const double slope = std::abs(session->Green().slopeRate);
    const double azimuth = plane::Bearing(session->Position() - session->Hole());
    showValue(debugSlopeSlider, debugSlopeText, "slope", slope);
    // The direction from the hole to the ball is shown as 0 to 360 degrees, so a bearing of -90
    // becomes 270.
    showValue(debugAzimuthSlider, debugAzimuthText, "azimuth", azimuth < 0 ? azimuth + 360 : azimuth);
    showValue(debugDistanceSlider, debugDistanceText, "distance", session->Distance());
    showValue(debugFrictionSlider, debugFrictionText, "friction", session->Green().mu);
    debugFullPowerSlider->SetSilently(static_cast<float>(session->FullPowerSpeed()));
    debugFullPowerSlider->interactable = challenge.CanAim();
    // The slider holds the session's set speed, while the caption shows the effective one, so the
    // two can differ.
    debugFullPowerText->text = Caption("full_power", session->EffectiveFullPowerSpeed());
    debugOverrideText->text = Caption("readonly");
    const Vec2 ball = challenge.sceneImage->Ball().Position();
    // Converts the ball's position from metres to map pixels for the caption.
    const double scale = session->Map().pixelPerMeter;
    debugMapDataText->text = Caption("position", ball.x * scale, ball.y * scale, slope);
}
