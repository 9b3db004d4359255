#include "league/play/screens/BallGround.h"

namespace {
const char* PictureOf(ConfPvpGroundTypeEnum ground) {
    switch (ground) {
        case ConfPvpGroundTypeEnum::TEE_BOX: return "Icons/ground/tee";
        case ConfPvpGroundTypeEnum::FAIRWAY: return "Icons/ground/fairway";
        case ConfPvpGroundTypeEnum::LONG_GRASS: return "Icons/ground/longGrass";
        case ConfPvpGroundTypeEnum::SAND: return "Icons/ground/sand";
        default: return "";  // GreenView shows the green
    }
}
}  // namespace

void BallGround::Refresh() {
    if (!fight->mapInfo) return;
    const ConfPvpGroundTypeEnum ground = fight->CurrentLie().ground;
    const SpritePtr sprite = FindSprite(PictureOf(ground));
    for (const auto& picture : pictures) picture->sprite = sprite;
    teeMarkers->SetActive(ground == ConfPvpGroundTypeEnum::TEE_BOX);
    GetNode()->SetActive(sprite != nullptr);
}

void BallGround::Clear() { GetNode()->SetActive(false); }
