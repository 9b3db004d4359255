/*
 * Activates the clip player's node for a single play and hides it again when the clip ends.
 */
#include "ui/common/UpgradeEffect.h"

void UpgradeEffect::OnCreate() {
    player->onEnd.Attach([this](const std::string&) { player->GetNode()->SetActive(false); });
}

void UpgradeEffect::Play() {
    player->GetNode()->SetActive(true);
    player->Play("UpgradeEffect/shengji");
}
