/*
 * Plays the hall of fame ceremony as three timelines: the list of earlier years scrolls by, the
 * newcomers fly in, and the stage fades to black. The list and the flying rows share the order of
 * the newcomers, and the list is rebuilt as each one arrives. The beams move in tweens of their
 * own, so they must be stopped separately.
 */
#include "career/flow/screens/HOFUI.h"

#include "data/save/FastLink.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"

namespace {
constexpr float kBeamsUpDegrees = 150;  // the beams point at the ceiling
}

void HOFUI::OnCreate() { playerItemPool_.Init(playerItem, 3, playerParent); }

std::vector<HOFUI::Timeline> HOFUI::Steps() {
    return {Step(&HOFUI::PlayEnterAnim), Step(&HOFUI::PlayBattleAnim), Step(&HOFUI::PlayOverAnim)};
}

void HOFUI::ProcessData() { golfersByYear_ = Properties().GolfersByYear(); }

void HOFUI::SetData() {
    ShowInductees(0);
    titleText->text = Utility::SafeFormat(UIUtil::Local("cs_hof_year"), FastLink::Today().Year());
}

// Works on copies, so golfersByYear_ keeps all newcomers for later calls; it must hold at least
// one year. With three newcomers, 1 shows the first of them, while 0 empties the latest year and
// drops its row.
void HOFUI::ShowInductees(int newcomerCount) {
    HOFOSA::Datas rows;
    for (const HOFItemData& year : golfersByYear_) rows.push_back(std::make_shared<HOFItemData>(year));
    auto& newcomers = rows.back()->ThreePreHOFData;
    newcomers.resize(std::min(newcomers.size(), static_cast<std::size_t>(newcomerCount)));
    if (newcomers.empty()) rows.pop_back();
    preOSA->SetData(std::move(rows));
    if (newcomerCount > 0) OSAAnim::MoveToEnd(preOSA);
}

// ── the beams ──

void HOFUI::SetMoveBeamLight(float degrees) {
    for (const auto& beam : beamLightList) {
        // Stops the endless idle swing too, which would otherwise turn the beam away again.
        Tweens::Kill(beam.Get());
        beam->SetRotation(degrees);
    }
}

void HOFUI::DoMoveBeamLight(float seconds, float degrees) {
    for (const auto& beam : beamLightList) Motion::RotateTo(beam.Get(), degrees, seconds).SetEase(Ease::Linear);
}

// Swings between the current angle, 0 after the entrance, and -10 degrees, taking 4 seconds each
// way.
void HOFUI::SetBeamLightStartIdle() {
    for (const auto& beam : beamLightList) {
        Motion::RotateTo(beam.Get(), -10, 4).SetEase(Ease::InOutQuad).SetLoops(kEndless, Loop::ToAndFro);
    }
}

// ── the show ──

void HOFUI::ClearAllAnim() {
    CeremonyUI::ClearAllAnim();
    SetMoveBeamLight(kBeamsUpDegrees);
    playerItemPool_.ClearOutComponent();
}

void HOFUI::OnQuickPlay(bool isQuick) {
    CeremonyUI::OnQuickPlay(isQuick);
    playerItemPool_.SetSpeed(animSpeed);
}

void HOFUI::PlayEnterAnim(const Sequence& seq) {
    seq.AppendCallback([this] {
        playerParent->SetActive(true);
        paperParticle->GetNode()->SetActive(false);
        SetMoveBeamLight(kBeamsUpDegrees);
    });
    seq.AppendInterval(0.1f).AppendCallback([this] { OSAAnim::MoveToStart(preOSA); });
    seq.Append(FadeFromBlack(1.2f));
    // Starts together with the scroll below; both last 1.2 seconds, so the idle swing begins from
    // rest.
    seq.AppendCallback([this] { DoMoveBeamLight(1.2f, 0); });
    seq.Append(OSAAnim::DOScrollToEnd(preOSA, 1.2f));
    seq.AppendCallback([this] { SetBeamLightStartIdle(); });
    seq.AppendInterval(0.1f);
}

// Rows are filled while the timeline is built, but the list changes when each callback runs. Three
// newcomers take 3 × 2 + 1 = 7 seconds.
void HOFUI::PlayBattleAnim(const Sequence& seq) {
    const std::vector<PreHOFData>& newcomers = golfersByYear_.back().ThreePreHOFData;
    for (std::size_t i = 0; i < newcomers.size(); ++i) {
        HofFlyPlayerItem* const row = playerItemPool_.GetComponentFormPool();
        // CurrentList must have the same order as the newcomers, or the flying row and the list
        // show different golfers.
        row->SetData(Properties().CurrentList[i]);
        seq.AppendCallback([this, row, inducted = static_cast<int>(i) + 1, isMine = newcomers[i].IsMine] {
            ShowInductees(inducted);
            playerItemPool_.Fly(row, animSpeed);
            if (!isMine) return;
            paperParticle->GetNode()->SetActive(true);
            paperParticle->Play();
            Cheer();
        });
        seq.AppendInterval(2);
    }
    seq.AppendInterval(1).AppendCallback([this] { playerItemPool_.ClearOutComponent(); });
}

void HOFUI::PlayOverAnim(const Sequence& seq) {
    seq.AppendCallback([this] { ShowWithAlpha(darkImage, 0); });
    seq.Append(FadeToBlack(1.5f));
}
