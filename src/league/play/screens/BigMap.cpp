/*
 * Places flags, marks and lines on the picture of the hole, converting map and stroke positions to
 * the picture's local positions. SetMapData fills in what is already known, and later strokes add
 * their marks through PopUpMark. PlayDrawLineAnim grows the latest path step by step and ends in
 * DrawAllLine, which sets both finished lines. Marks come from two pools, and the two sequences
 * are kept so that Clear or a new start can stop them.
 */
#include "league/play/screens/BigMap.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/screens/WidenToWindow.h"
#include "ui/common/IconUtil.h"

namespace {
RectTransform* RectOf(Node* node) { return RectTransform::Of(node); }
void MoveTo(Node* node, Vec2 position) { RectOf(node)->SetLocalPosition({position.x, position.y, 0}); }
}  // namespace

// Sets both images, as a mark from the pool may have shown a cross before.
void BigMapMarkItem::ShowStrokeNumber(int number) {
    teeImage->SetActive(true);
    crossImage->SetActive(false);
    numberText->text = std::to_string(number);
}

void BigMapMarkItem::ShowLostBallCross() {
    teeImage->SetActive(false);
    crossImage->SetActive(true);
}

void BigMap::OnCreate() {
    constexpr int kInitialMarkCount = 5;
    blueMarks_.InitComponentPool(blueMark, kInitialMarkCount, blueMarkLayer);
    redMarks_.InitComponentPool(redMark, kInitialMarkCount, redMarkLayer);
    // Has to follow the setup of the pools, because Clear empties them.
    Clear();
}

void BigMap::SetMapData() {
    const std::string& mapId = fight->hole.mapId;
    if (mapId.empty()) {
        GolfDebug::LogError("LGFightUI , SetMapData , map config == null , courseId = ", LG::Match().CourseId(),
                            " , hole = ", LG::Match().Hole());
    }
    bigMapImage->GetNode()->SetActive(fight->mapInfo.has_value());
    for (const auto& land : bigMapLandImages) land->GetNode()->SetActive(fight->mapInfo.has_value());
    if (!fight->mapInfo) return;
    bigMapImage->sprite = IconUtil::GetPvpMap(mapId);
    for (const auto& land : bigMapLandImages) fight->ShowSurroundingLand(land.Get());
    PlaceFlag(bigMapStartFlagImage, fight->mapInfo->teePos);
    PlaceFlag(bigMapEndFlagImage, fight->mapInfo->holePos);
    // Marks are added to those already there, so Clear must run before the same strokes are loaded
    // again.
    AddStrikeMarks(redMarks_, LG::Match().EnemyStrikes());
    AddStrikeMarks(blueMarks_, MyStrikesOnCurrentHole());
}

void BigMap::PlaceFlag(Node* flag, Vector2Double mapPosition) { MoveTo(flag, LocalPositionOf(mapPosition)); }

BigMapMarkItem* BigMap::AddMark(Marks& marks, const proto::StrikeData& strike) {
    BigMapMarkItem* const mark = marks.GetComponentFormPool();
    // Puts the newest mark above earlier ones where they overlap.
    mark->GetNode()->SetAsLastSibling();
    MoveTo(mark->GetNode(), StrikePosToLocalPosition(*fight->mapInfo, strike.x(), strike.y()));
    return mark;
}

// Each mark shows the number of its stroke. Strokes without a mark are counted, so some numbers may be missing.
void BigMap::AddStrikeMarks(Marks& marks, const HoleReport::Strikes& strikes) {
    for (int i = 0; i < strikes.size(); ++i) {
        const auto ground = static_cast<ConfPvpGroundTypeEnum>(strikes[i].m());
        // Strokes that end on the fairway, out of bounds and on the green, with v other than 0,
        // give the marks 1 and 3.
        if (strikes[i].v() == 0 || ground == ConfPvpGroundTypeEnum::OUT_OF_BOUNDS ||
            ground == ConfPvpGroundTypeEnum::TEE_BOX || ground == ConfPvpGroundTypeEnum::HOLE) {
            continue;
        }
        BigMapMarkItem* const mark = AddMark(marks, strikes[i]);
        mark->ShowStrokeNumber(i + 1);
        // PopUpMark starts its marks at scale 0, and a reused mark may still have that scale if
        // its animation was cut short.
        RectOf(mark->GetNode())->SetScale({1, 1, 1});
    }
}

// Balls can be lost beyond the map. Their crosses are at its edge.
void BigMap::ShowCross(BigMapMarkItem* mark) {
    mark->ShowLostBallCross();
    RectTransform* const cross = RectOf(mark->crossImage);
    const RectTransform* const map = bigMapImage->Rect();
    const float right = WidenToWindow({}).width / 2 / map->Scale().x - cross->Width() / 2,
                top = map->Height() / 2 - cross->Height() / 2;
    const Vec3 end = RectOf(mark->GetNode())->LocalPosition();
    cross->SetAnchoredPosition({std::clamp(end.x, -right, right) - end.x, std::clamp(end.y, -top, top) - end.y});
}

// Without a map or a mark to show, onShown runs before this returns; otherwise it runs after the
// mark has grown for 0.4 seconds. It is called without a check, so it must not be empty, which is
// why AddBlueBigMapMark passes a lambda that does nothing.
void BigMap::PopUpMark(Marks& marks, int number, const proto::StrikeData& strike, std::function<void()> onShown) {
    const BigMapMark kind = fight->mapInfo ? GetBigMapMark(strike) : BigMapMark::None;
    if (kind == BigMapMark::None) return onShown();
    BigMapMarkItem* const mark = AddMark(marks, strike);
    kind == BigMapMark::Cross ? ShowCross(mark) : mark->ShowStrokeNumber(number);
    RectTransform* const rect = RectOf(mark->GetNode());
    rect->SetScale({0, 0, 1});
    Motion::Scale(rect, 1, 0.4f).SetEase(Ease::OutBack).OnComplete(std::move(onShown));
}

void BigMap::AddBlueBigMapMark() {
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    if (!strikes.empty()) PopUpMark(blueMarks_, strikes.size(), *strikes.rbegin(), [] {});
}

void BigMap::AddRedBigMapMark(int index, const proto::StrikeData& strike, std::function<void()> onShown) {
    // `index` counts from 0, the numbers on the marks from 1.
    PopUpMark(redMarks_, index + 1, strike, std::move(onShown));
}

std::vector<Vec2> BigMap::ConvertBigMapPathToLocalPositions(std::vector<Vec2> path) const {
    for (Vec2& point : path) point = LocalPositionOf({point.x, point.y});
    return path;
}

void BigMap::ApplyBigMapLine(LGFightLineRender* line, const std::vector<Vec2>& path) const {
    line->SetPoints(ConvertBigMapPathToLocalPositions(path));
}

void BigMap::DrawAllLine() {
    lineBallImage->GetNode()->SetActive(false);
    if (!fight->mapInfo) return;
    const BigMapLinePathData data = BuildBigMapLinePathData(*fight->mapInfo, MyStrikesOnCurrentHole(), false);
    ApplyBigMapLine(bigMapLineRender1, data.NormalPath);
    ApplyBigMapLine(bigMapLineRender2, data.ExtraPath);
}

// Animates the line that holds the latest stroke, on the hole or in the play-off, and sets the
// other one at once. An animation still running is stopped first, as both would set the same lines
// and move the same ball. With no latest stroke, the finished lines appear directly.
void BigMap::PlayDrawLineAnim() {
    drawLineSeq_.Kill();
    if (!fight->mapInfo) return;
    const BigMapLinePathData data = BuildBigMapLinePathData(*fight->mapInfo, MyStrikesOnCurrentHole(), true);
    if (!data.HasLatestStrike) return DrawAllLine();
    LGFightLineRender* const latestLine = data.LatestStrikeIsExtra ? bigMapLineRender2 : bigMapLineRender1;
    LGFightLineRender* const otherLine = data.LatestStrikeIsExtra ? bigMapLineRender1 : bigMapLineRender2;
    ApplyBigMapLine(otherLine, data.LatestStrikeIsExtra ? data.NormalPath : data.ExtraPath);

    // Shared, because showStep is copied into the tween of every step and would otherwise copy the
    // path with it.
    const auto latestPath = std::make_shared<std::vector<Vec2>>(ConvertBigMapPathToLocalPositions(data.LatestPath()));
    const auto showStep = [this, latestLine, latestPath](const DrawingStep& step, float fraction) {
        // Replaces the whole line with its part up to this moment. The last point is the tip,
        // where the ball is placed, so the part must not be empty.
        std::vector<Vec2> points = PartOfLine(*latestPath, step, fraction);
        MoveTo(lineBallImage->GetNode(), points.back());
        latestLine->SetPoints(std::move(points));
    };
    const std::vector<DrawingStep> steps = GetDrawingSteps(data);
    lineBallImage->GetNode()->SetActive(true);
    // Puts the ball at the start of the path right away, so that it does not appear where the
    // previous animation left it. This needs at least one step.
    showStep(steps.front(), 0);
    drawLineSeq_ = Tweens::NewSequence(this);
    for (const DrawingStep& step : steps) {
        drawLineSeq_.Append(Tweens::Make(
            latestLine, step.seconds, [] {}, [showStep, step](float fraction) { showStep(step, fraction); }));
    }
    // Hides the ball again and replaces the animated line with the finished paths.
    drawLineSeq_.AppendCallback([this] { DrawAllLine(); });
}

void BigMap::RefreshBigMapLine() {
    const bool isShown = fight->mapInfo && !LG::Match().IsAllEnd();
    bigMapEndDashedline->GetNode()->SetActive(isShown);
    if (!isShown) return;
    const Lie ball = fight->CurrentLie();
    // The lie has the same units as a stroke and the hole is a map position, hence the two
    // conversions.
    bigMapEndDashedline->Connect(StrikePosToLocalPosition(*fight->mapInfo, ball.x, ball.y),
                                 LocalPositionOf(fight->mapInfo->holePos));
}

void BigMap::PlayShakeEndFlagAnim(std::function<void()> onShaken) {
    RectTransform* const flag = RectOf(bigMapEndFlagImage);
    shakeEndFlagSeq_.Kill();
    // A shake that was stopped halfway may have left the flag tilted, and the next one should
    // start upright.
    flag->SetRotation(0);
    shakeEndFlagSeq_ = Tweens::NewSequence(this);
    shakeEndFlagSeq_.Append(Motion::ShakeRotation(flag, 0.8f, 30)).AppendCallback(std::move(onShaken));
}

Tween BigMap::PlayExtraTeeEnterAnim() {
    bigMapExtraStartFlagImage->SetActive(true);
    RectOf(bigMapExtraStartFlagImage)->SetScale({0, 0, 1});
    if (fight->mapInfo) {
        // A hole without a tee of its own for the play-off uses the normal tee.
        PlaceFlag(bigMapExtraStartFlagImage, fight->mapInfo->extraTeePos.value_or(fight->mapInfo->teePos));
    }
    return Motion::Scale(RectOf(bigMapExtraStartFlagImage), 1, 0.4f).SetEase(Ease::OutBack);
}

void BigMap::Clear() {
    // Both sequences are stopped before the reset; a drawing step that ran later would bring back
    // the line and move the ball.
    drawLineSeq_.Kill();
    shakeEndFlagSeq_.Kill();
    RectOf(bigMapEndFlagImage)->SetRotation(0);
    bigMapLineRender1->SetPoints({});
    bigMapLineRender2->SetPoints({});
    lineBallImage->GetNode()->SetActive(false);
    bigMapExtraStartFlagImage->SetActive(false);
    blueMarks_.ClearOutComponent();
    redMarks_.ClearOutComponent();
}
