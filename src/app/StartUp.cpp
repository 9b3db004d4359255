/*
 * Connects the layers of the game and defines how it starts. SetAppCallbacks hands functions and
 * services of higher layers to lower ones, RegisterStartSteps fills the two step lists of
 * LoadManager, and CreateScene creates the managers and ties the writing of saves to events. Each
 * step is a function that returns true once it is finished, so a step may take one call or many.
 * The last step of the first list calls LoadAllDatas.
 */
#include "app/StartUp.h"

#include <proto/proto_shop.pb.h>

#include <cstdlib>  // for __GLIBC__
#ifdef __GLIBC__
#include <malloc.h>
#endif
#include <map>

#include "app/LocalLeague.h"
#include "career/flow/GuideManager.h"
#include "career/progression/Progression.h"
#include "career/sim/Simulation.h"
#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/AudioManager.h"
#include "core/GameManager.h"
#include "core/GolfDebug.h"
#include "core/LoadManager.h"
#include "core/TimeUtils.h"
#include "core/UpdateManager.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/SaveData.h"
#include "engine/base/Device.h"
#include "engine/base/DiskQueue.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Painter.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "facade/AdManager.h"
#include "facade/Golfers.h"
#include "league/LG.h"
#include "league/screens/LeagueRewards.h"
#include "server/store/LocalStore.h"
#include "server/store/LocalVideos.h"
#include "server/web/WebBackend.h"
#include "services/BuglyLogManager.h"
#include "services/OutsideServices.h"
#include "services/ReportLogManager.h"
#include "services/ServerValidator.h"
#include "shop/PurchaseManager.h"
#include "shop/VantorIAPManager.h"
#include "ui/common/UIUtil.h"

namespace {
// For work that is over when `run` returns: the step reports that it is finished at its first
// call.
StartUpStep MakeStep(const char* name, void (*run)()) {
    return {name, [run] {
                run();
                return true;
            }};
}

// A step that takes several frames.
StartUpStep MakeStep(const char* name, Coroutine (*makeCoroutine)()) {
    // The lambda is mutable because it keeps `key` and `begun` between calls. The first call
    // starts the coroutine, and later calls only ask whether it still runs. Without `begun`, each
    // call would start another one.
    return {name, [makeCoroutine, key = CoroutineHandle(), begun = false]() mutable {
                if (!std::exchange(begun, true)) key = LoadManager::Instance().StartCoroutine(makeCoroutine());
                return !key.IsRunning();
            }};
}

// Goods of the league's shop can be granted only in the league's scene, those of the other tables
// only in the PVE scene.
bool CanGrantGoodsOf(PurchaseConfigEnum table) {
    using GameScene = LGLoginManager::GameScene;
    const bool league = table == PurchaseConfigEnum::LGShop;
    return LGLoginManager::Instance().nowScene() == (league ? GameScene::League : GameScene::PVE);
}

// Sends a paid order of the league's shop to the league's server, which decides what the player gets for it.
void CheckGift(const WaitCheckProduct& product, const PurchaseCallbacks::CheckReply& reply) {
    // `reply` is captured by value, since the answer may arrive after this function has returned.
    // The inner function holds `resp` as a shared pointer, so the rewards still exist when the
    // receiver of the reply decides to show them. Nothing is shown here, whatever the code is.
    LG::Network().SendCheckGift(product.receipt, product.productId, product.purchaseData->purchaseConfigId,
                                [reply](proto::RetCode code, const std::shared_ptr<proto::CheckGiftResp>& resp) {
                                    reply(code, [resp] { UIUtil::ShowRewards(resp->giftrewards()); });
                                });
}

void ShowAdError(int errorId) {
    TheAppCallbacks().ShowTip(Utility::SafeFormat(i18nManager::i18n("cs_ad_error"), std::to_string(errorId)));
}

// Reads the pictures of the largest screens, one per frame. Otherwise the first frame of such a screen would read them
// all.
Coroutine PreloadPictures() {
    // Without a painter or a visible window there is nothing to prepare for. The coroutine then
    // ends at once, and so does its step.
    const Painter* const painter = CanvasBackend::ThePainter();
    if (!painter || !painter->IsWindowVisible()) co_return;
    // Keyed by texture, as many sprites can share one. If ten images use sprites of the same
    // texture, emplace keeps the first sprite and the texture is preloaded once.
    std::map<TexturePtr, SpritePtr> pictures;
    for (const char* screen : {"MainUI", "BattleStrokePlayHolesUI"}) {
        co_await Wait::NextFrame();
        // The screen is built below an inactive node, as only its images are wanted and it should
        // not appear.
        Node* const hiddenParent = Node::Create("shelf");
        hiddenParent->SetActive(false);
        if (const Node* const screenNode = Templates::Make(screen, hiddenParent)) {
            for (const Image* image : screenNode->GetAllInChildren<Image>(true)) {
                if (const SpritePtr sprite = image->sprite) pictures.emplace(sprite->texture, sprite);
            }
        }
        // Removes the screen together with its parent. The sprites needed below are already in
        // `pictures`.
        hiddenParent->Destroy();
    }
    for (const auto& [texture, sprite] : pictures) {
        // Waiting before each picture spreads the work: two screens with 30 different textures
        // take 32 waits, two for building the screens and 30 for reading.
        co_await Wait::NextFrame();
        Platform::Preload(*sprite);
    }
}

// Called when the program quits, and at each pause, since a paused program may never continue.
void FinishPendingSaves() {
    // The order matters: the wait comes second so that it also covers what WritePendingSaves has
    // just handed to the disk queue.
    WritePendingSaves();
    DiskQueue::Wait();
}
}  // namespace

void StartUp::SetAppCallbacks() {
#ifdef __GLIBC__
    // Freed memory of large blocks (pictures) goes back to the system immediately. That of small ones (career records)
    // is kept and reused.
    mallopt(M_MMAP_THRESHOLD, 1 << 16);
    // Blocks of 64 KiB (1 << 16) or more are mapped separately, and free memory at the top of the
    // heap is kept up to 8 MiB (8 << 20). Setting these values also stops glibc from raising the
    // mapping threshold by itself when large blocks are freed.
    mallopt(M_TRIM_THRESHOLD, 8 << 20);
#endif
    RegisterProgressionManagers();
    RegisterSimulationManagers();
    RegisterGuideManager();
    LocalLeague::RegisterServerStart();
    AppCallbacks& callbacks = TheAppCallbacks();
    // The same function answers the web requests of the separate server program that --serve
    // starts.
    VantorHttpService::LocalBackend() = &WebBackend::AnswerRequest;
    // Both services are created with new and never deleted, so the pointers handed out below stay
    // valid even while the program exits. A second call would reuse the same objects.
    static LocalStore& store = *new LocalStore;
    static LocalVideos& videos = *new LocalVideos;
    SetAppStore(&store);
    SetVideoService(&videos);
    PurchaseManager::Start({.CanGrantGoodsOf = &CanGrantGoodsOf, .CheckGift = &CheckGift});
    callbacks.Today = &FastLink::Today;
    callbacks.AddCrashException = &BuglyLogManager::AddCrashException;
    callbacks.OpenGooglePlayReview = &GooglePlayManager::OpenGooglePlayReview;
    callbacks.LogSaveData = &ReportLogManager::LogSaveData;
}

void StartUp::RegisterStartSteps() {
    // The steps are listed in the order of the start. The return type of each function selects the
    // MakeStep overload: void for a step of one call, Coroutine for one that lasts several frames.
    LoadManager::InitGameSteps = {
        MakeStep("Track", [] { Log::Information("[Track]InitGame , start"); }),
        MakeStep("GolfDebug", [] { GolfDebug::Enable = true; }),
        MakeStep("StartSendLog", &ReportLogManager::StartSendLog),
        MakeStep("GetUuid", [] { GameLogic::Game().GetUuid(); }),
        MakeStep("InitFirebase", &FirebaseManager::InitFirebase),
        MakeStep("InitAppsFlyer", &AppsFlyerManager::InitAppsFlyer),
        MakeStep("InitFaceBook", &FaceBookManager::InitFaceBook),
        MakeStep("InitVantorServices", &VantorIAPManager::InitVantorServices),
        MakeStep("i18nManager", &i18nManager::Initial),
        MakeStep("InitAd", &AdManager::InitAd),
        MakeStep("StartLogOnlineTime", &ReportLogManager::StartLogOnlineTime),
        MakeStep("GetServerTime", &ServerValidator::GetServerTime),
        MakeStep("NeverSleep", [] { Device::SetNeverSleep(true); }),
        // The music is silent while a video plays.
        MakeStep("OnOpen",
                 [] { ActionManager::RewardVideoAd::OnOpen.Attach([] { AudioManager::Instance().StopBgm(); }); }),
        MakeStep("OnClose",
                 [] { ActionManager::RewardVideoAd::OnClose.Attach([] { AudioManager::Instance().StartBgm(); }); }),
        MakeStep("OnShowError", [] { ActionManager::RewardVideoAd::OnShowError.Attach(&ShowAdError); }),
        MakeStep("LoadAllDatas", [] { LoadManager::Instance().LoadAllDatas(); }),
    };
    // The texts and the configuration come before the player's data. PreloadPictures is a
    // coroutine and comes last, so the other steps are done before it builds any screens.
    LoadManager::LoadAllDatasSteps = {
        MakeStep("TrackStep", [] { ReportLogManager::TrackStep(GameTrackStep::LoadingConfig); }),
        MakeStep("LoadTxtByLanguage", &i18nManager::LoadTxtByLanguage),
        MakeStep("LoadConf", &AutoLoadConf::LoadConf),
        MakeStep("LoadData", [] { DataManager::Instance().LoadData(); }),
        MakeStep("CheckVersionUpdate", [] { GameLogic::Game().CheckVersionUpdate(); }),
        MakeStep("ReadPictures", &PreloadPictures),
    };
}

void StartUp::CreateScene() {
    // The results are ignored: these calls are made for their effect, which is to create the
    // managers.
    UpdateManager::Instance();
    GameManager::Instance();
    LoadManager::Instance();
    Scene::OnLayout().Attach(&WriteSavesOfThisFrame);
    // The flag is ignored, so the saves are finished whichever value the event passes. A frame's
    // own saves are written by the layout event above, but after a pause or at the end there may
    // be no further frame.
    ActionManager::Common::ApplicationPause.Attach([](bool) { FinishPendingSaves(); });
    ActionManager::Common::ApplicationQuit.Attach(&FinishPendingSaves);
}
