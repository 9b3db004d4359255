// The whole hole from above, with both players' marks and the path of the player's ball.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/play/PathLines.h"
#include "league/play/screens/FightPart.h"
#include "league/play/screens/LineRenderers.h"
#include "ui/framework/ComponentPool.h"

// The mark where a stroke ended: its number, or a cross for a lost ball.
class BigMapMarkItem final : public Component {
public:
    Field<Node> teeImage{this, "teeImage"}, crossImage{this, "crossImage"};
    Field<Text> numberText{this, "numberText"};

    void ShowStrokeNumber(int number);
    void ShowLostBallCross();
};

class BigMap final : public FightPart {
public:
    // The picture of the hole. Its children's positions are pixels of this picture.
    Field<Image> bigMapImage{this, "bigMapImage"};
    FieldList<Image> bigMapLandImages{this, "bigMapLandImages"};  // the land at its sides, for wide windows
    Field<DashedLine> bigMapEndDashedline{this, "bigMapEndDashedline"};
    Field<LGFightLineRender> bigMapLineRender1{this, "bigMapLineRender1"};  // the ball's path on the hole
    Field<LGFightLineRender> bigMapLineRender2{this, "bigMapLineRender2"};  // the ball's path in the play-off
    Field<Node> bigMapStartFlagImage{this, "bigMapStartFlagImage"}, bigMapEndFlagImage{this, "bigMapEndFlagImage"};
    Field<Node> bigMapExtraStartFlagImage{this, "bigMapExtraStartFlagImage"};
    Field<Node> blueMarkLayer{this, "blueMarkLayer"}, redMarkLayer{this, "redMarkLayer"};
    Field<Node> blueMark{this, "blueMark"}, redMark{this, "redMark"};  // templates for the marks of both players
    Field<Image> lineBallImage{this, "lineBallImage"};  // a ball at the tip of the line that is being drawn

    void SetMapData();  // shows the picture, the flags, and the marks of earlier strokes
    void DrawAllLine();
    void PlayDrawLineAnim();   // draws the path of the latest stroke while its ball lands
    void RefreshBigMapLine();  // updates the dashed line from the ball to the hole
    void AddBlueBigMapMark();  // adds the mark of the player's latest stroke
    // Adds the mark of an opponent's stroke. `onShown` is called when the mark has appeared, or immediately when the
    // stroke has no mark.
    void AddRedBigMapMark(int index, const proto::StrikeData& strike, std::function<void()> onShown);
    void PlayShakeEndFlagAnim(std::function<void()> onShaken);
    Tween PlayExtraTeeEnterAnim();  // shows the tee of the play-off
    void Clear() override;

    void OnCreate() override;

private:
    using Marks = ComponentPool<BigMapMarkItem>;
    Vec2 LocalPositionOf(Vector2Double mapPosition) const {
        return MapPosToLocalPosition(*fight->mapInfo, mapPosition);
    }
    void PlaceFlag(Node* flag, Vector2Double mapPosition);
    BigMapMarkItem* AddMark(Marks& marks, const proto::StrikeData& strike);
    void AddStrikeMarks(Marks& marks, const HoleReport::Strikes& strikes);
    void ShowCross(BigMapMarkItem* mark);
    void PopUpMark(Marks& marks, int number, const proto::StrikeData& strike, std::function<void()> onShown);
    std::vector<Vec2> ConvertBigMapPathToLocalPositions(std::vector<Vec2> path) const;
    void ApplyBigMapLine(LGFightLineRender* line, const std::vector<Vec2>& path) const;

    Marks blueMarks_, redMarks_;
    Sequence drawLineSeq_, shakeEndFlagSeq_;
};
