// What moves in a row of standings: its place, its stripes, and the band over the user's own row. A template puts it on
// the row beside the row's own class, and its parts anywhere below:
//     <Component class="IRankChangeRow" field="rankRow"/>   <Node field="flyRoot"> ... </Node>
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

class IRankChangeRow final : public Component {
public:
    Field<Image> lightImage{this, "lightImage"}, darkImage{this, "darkImage"};  // odd and even rows
    Field<Node> ownBand{this, "ownBand"};                                       // over the user's row, also at rest
    Field<Image> rankIcon{this, "rankIcon", kOptional};                         // places 1 to 3, else numbers too
    Field<Node> rankNumBg{this, "rankNumBg"};                                   // all others
    Field<Text> rank{this, "rank"};
    Field<RectTransform> rankPanel{this, "rankPanel"};                        // pulses
    Field<RectTransform> flyRoot{this, "flyRoot"};                            // all that moves and grows
    Field<Image> meImage{this, "meImage"}, shadowImage{this, "shadowImage"};  // while it travels
    Field<RectTransform> upImagePanel{this, "upImagePanel"};                  // on the way up
    Value<float> rootScale{this, "rootScale", 1.1f};                          // of flyRoot while it travels

    struct Place {
        int rank = 0;
        bool tied = false;
    };
    // At rest, as the row of this item; whatever a recycled row was doing ends.
    void Bind(int index, Place place, bool isMine);
    Place Own() const { return place_; }

    void ClearAnim();
    void SetRank(Place shown);  // until it is bound again; its own place stays what it was
    void SetNowRank() { SetRank(place_); }
    // Both give no tween when not animated: then it happens at once.
    Sequence ShowMe(bool isUp, bool animated, float time);
    Sequence HideMe(bool animated, float time);
    Sequence BlinkRank();
    void SetBgColorOpposite();
    void SetBgColorRight(bool animated, float time);

private:
    void ShowStripe(bool dark);
    bool IsDark() const { return index_ % 2 == 0; }
    int index_ = -1;
    Place place_;
};
