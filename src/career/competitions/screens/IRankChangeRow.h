// The moving parts of a row in the standings: its place, its stripes, and the band over the player's row (their golfer
// or team). A template puts this component on the row's node, next to the row's own class, and its fields anywhere
// below:
//     <Component class="IRankChangeRow" field="rankRow"/>   <Node field="flyRoot"> ... </Node>
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

class IRankChangeRow final : public Component {
public:
    Field<Image> lightImage{this, "lightImage"}, darkImage{this, "darkImage"};  // backgrounds of alternating rows
    Field<Node> ownBand{this, "ownBand"};                // visible on the player's row at all times
    Field<Image> rankIcon{this, "rankIcon", kOptional};  // medal for places 1 to 3
    Field<Node> rankNumBg{this, "rankNumBg"};            // the place as a number, when there is no medal
    Field<Text> rank{this, "rank"};
    Field<RectTransform> rankPanel{this, "rankPanel"};  // pulses when the row gets a new place
    Field<RectTransform> flyRoot{this, "flyRoot"};      // everything that moves and grows with the row
    Field<Image> meImage{this, "meImage"}, shadowImage{this, "shadowImage"};  // shown while the row travels
    Field<RectTransform> upImagePanel{this, "upImagePanel"};                  // shown while the row climbs
    Value<float> rootScale{this, "rootScale", 1.1f};                          // scale of flyRoot while the row travels

    struct Place {
        int rank = 0;
        bool tied = false;
    };
    // Shows the row at rest, with this place. Ends any animation that a recycled row is still playing.
    void Bind(int index, Place place, bool isMine);
    Place FinalPlace() const { return place_; }

    void ClearAnim();
    void SetRank(Place place);  // changes only what is shown, until the next Bind or SetNowRank
    void SetNowRank() { SetRank(place_); }
    // When not `animated`, ShowMe and HideMe take effect immediately and return an empty sequence.
    Sequence ShowMe(bool isUp, bool animated, float time);
    Sequence HideMe(bool animated, float time);
    Sequence BlinkRank();
    void SetBgColorOpposite();                        // shows the stripe of the neighbouring rows
    void SetBgColorRight(bool animated, float time);  // returns to the row's stripe, fading for `time` if `animated`

private:
    void ShowStripe(bool dark);
    bool HasDarkBackground() const { return index_ % 2 == 0; }
    int index_ = -1;
    Place place_;
};
