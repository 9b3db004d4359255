#include "league/play/screens/BallGround.h"

#include "engine/canvas/Motion.h"

void BallGround::Refresh(bool isBallThere) {
    if (!fight->mapInfo) return;
    GetNode()->SetActive(true);
    const MapInfo& map = *fight->mapInfo;
    const Lie lie = shownLie_ = LastLieOffGreen();
    landAhead->Show(fight->hole.mapId, PositionOf(map, lie), map.holePos);
    const bool isTee = lie.ground == ConfPvpGroundTypeEnum::TEE_BOX;
    teeMarkers->SetActive(isTee);
    const bool isBallSeen = isBallThere && !fight->IsOnGreen();
    peg->SetActive(isTee && isBallSeen);
    ballShadow->SetActive(!isTee && isBallSeen);
}

Lie BallGround::LastLieOffGreen() const {
    HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    while (true) {
        const Lie lie = GetCurrentLie(*fight->mapInfo, strikes, fight->extraGame.HasStarted());
        if (lie.ground != ConfPvpGroundTypeEnum::GREEN && lie.ground != ConfPvpGroundTypeEnum::HOLE) return lie;
        strikes.RemoveLast();
    }
}

void BallGround::WalkToBall(Vec2 ball, float seconds) {
    constexpr float kZoom = 2.2f;
    if (!fight->mapInfo || LastLieOffGreen() == shownLie_) return;
    fadingCopy_ = GetNode()->Copy(GetNode()->Parent());
    fadingCopy_->SetSiblingIndex(GetNode()->SiblingIndex() + 1);
    fadingCopy_->GetOrThrow<BallGround>()->landAhead->TakePictureFrom(*landAhead);
    RectTransform* const rect = RectTransform::Of(fadingCopy_.Get());
    const Vec2 size = rect->Size();
    rect->SetPivot({0.5f + ball.x / size.x, 1 - ball.y / size.y});
    Motion::Scale(rect, kZoom, seconds).SetEase(Ease::InQuad);
    Motion::Alpha(Group::Of(fadingCopy_.Get()), 0, seconds).SetEase(Ease::InQuad);
    fadingCopy_->DestroyAfter(seconds);
    Refresh(false);
}

void BallGround::BeforeStrike(ConfPvpClubEnum) {
    peg->SetActive(false);
    ballShadow->SetActive(false);
}

void BallGround::Clear() {
    if (fadingCopy_) fadingCopy_->Destroy();
    GetNode()->SetActive(false);
    for (Node* part : {teeMarkers.Get(), peg.Get(), ballShadow.Get()}) part->SetActive(false);
}
