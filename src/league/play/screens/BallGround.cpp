#include "league/play/screens/BallGround.h"

#include "ui/common/IconUtil.h"

namespace {
const char* PictureOf(ConfPvpGroundTypeEnum ground) {
    switch (ground) {
        case ConfPvpGroundTypeEnum::TEE_BOX: return "Icons/ground/tee";
        case ConfPvpGroundTypeEnum::FAIRWAY: return "Icons/ground/fairway";
        case ConfPvpGroundTypeEnum::SAND: return "Icons/ground/sand";
        default: return "";
    }
}
}  // namespace

void BallGround::Refresh(bool isBallThere) {
    if (!fight->mapInfo) return;
    GetNode()->SetActive(true);
    const SpritePtr land = IconUtil::GetPvpView(fight->hole.mapId);
    for (const auto& image : landImages) image->sprite = land;
    const ConfPvpGroundTypeEnum ground = fight->CurrentLie().ground;
    // GreenView covers the land soon; until then, players still see where they struck the ball.
    if (ground == ConfPvpGroundTypeEnum::GREEN || ground == ConfPvpGroundTypeEnum::HOLE) return;
    lieImage->sprite = FindSprite(PictureOf(ground));
    lieImage->GetNode()->SetActive(lieImage->sprite.Get() != nullptr);
    const bool isTee = ground == ConfPvpGroundTypeEnum::TEE_BOX;
    teeMarkers->SetActive(isTee);
    peg->SetActive(isTee && isBallThere);
    ballShadow->SetActive(!isTee && isBallThere);
}

// content/BallView.cpp draws the horizon at this share of the picture's height.
float BallGround::HorizonHeight() const { return RectTransform::Of(GetNode())->Height() * 0.826f; }

void BallGround::BeforeStrike(ConfPvpClubEnum) {
    peg->SetActive(false);
    ballShadow->SetActive(false);
}

void BallGround::Clear() {
    GetNode()->SetActive(false);
    for (Node* part : {lieImage->GetNode(), teeMarkers.Get(), peg.Get(), ballShadow.Get()}) part->SetActive(false);
}
