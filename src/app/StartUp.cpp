#include "app/StartUp.h"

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
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "facade/AdManager.h"
#include "facade/GameLogic.h"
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
StartStep Step(const char* name, void (*run)()) {
    return {name, [run] {
                run();
                return true;
            }};
}

// A step that takes several frames.
StartStep Step(const char* name, Coroutine (*make)()) {
    return {name, [make, key = CoroutineHandle(), begun = false]() mutable {
                if (!std::exchange(begun, true)) key = LoadManager::Instance().Start(make());
                return !key.Running();
            }};
}

bool IsInScene(PurchaseConfigEnum table) {
    using GameScene = LGLoginManager::GameScene;
    const bool league = table == PurchaseConfigEnum::LGShop;
    return LGLoginManager::Instance().nowScene() == (league ? GameScene::League : GameScene::PVE);
}

// Sends a paid order of the league's shop to the league's server, which decides what the player gets for it.
void CheckGift(const WaitCheckProduct& product, const PurchaseCallbacks::CheckReply& reply) {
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
Coroutine ReadPictures() {
    const Painter* const painter = CanvasPorts::ThePainter();
    if (!painter || !painter->IsWindowVisible()) co_return;
    std::map<TexturePtr, SpritePtr> pictures;
    for (const char* screen : {"MainUI", "BattleStrokePlayHolesUI"}) {
        co_await Wait::NextFrame();
        Node* const shelf = Node::Create("shelf");
        shelf->SetActive(false);
        if (const Node* const page = Templates::Make(screen, shelf)) {
            for (const Image* image : page->GetAllInChildren<Image>(true)) {
                if (const SpritePtr sprite = image->sprite) pictures.emplace(sprite->texture, sprite);
            }
        }
        shelf->Destroy();
    }
    for (const auto& [texture, sprite] : pictures) {
        co_await Wait::NextFrame();
        Platform::Preload(*sprite);
    }
}

// Called when the program quits, and at each pause, since a paused program may never continue.
void FinishSaves() {
    WritePendingSaves();
    DiskQueue::Wait();
}
}  // namespace

void StartUp::SetAppCallbacks() {
#ifdef __GLIBC__
    // Freed memory of large blocks (pictures) goes back to the system immediately. That of small ones (career records)
    // is kept and reused.
    mallopt(M_MMAP_THRESHOLD, 1 << 16);
    mallopt(M_TRIM_THRESHOLD, 8 << 20);
#endif
    RegisterProgressionManagers();
    RegisterSimulationManagers();
    RegisterGuideManager();
    LocalLeague::SetServerStartCallback();
    AppCallbacks& ports = TheAppCallbacks();
    VantorHttpService::LocalBackend() = &WebBackend::Answer;
    static LocalStore& store = *new LocalStore;
    static LocalVideos& videos = *new LocalVideos;
    SetStore(&store);
    SetVideoService(&videos);
    PurchaseManager::Start({.IsInScene = &IsInScene, .CheckGift = &CheckGift});
    ports.Today = &FastLink::Today;
    ports.AddCrashException = &BuglyLogManager::AddCrashException;
    ports.OpenGooglePlayReview = &GooglePlayManager::OpenGooglePlayReview;
    ports.LogSaveData = &ReportLogManager::LogSaveData;
}

void StartUp::SetStartSteps() {
    LoadManager::InitGameSteps = {
        Step("Track", [] { Log::Information("[Track]InitGame , start"); }),
        Step("GolfDebug", [] { GolfDebug::Enable = true; }),
        Step("StartSendLog", &ReportLogManager::StartSendLog),
        Step("GetUuid", [] { GameLogic::Game().GetUuid(); }),
        Step("InitFirebase", &FirebaseManager::InitFirebase),
        Step("InitAppsFlyer", &AppsFlyerManager::InitAppsFlyer),
        Step("InitFaceBook", &FaceBookManager::InitFaceBook),
        Step("InitVantorServices", &VantorIAPManager::InitVantorServices),
        Step("i18nManager", &i18nManager::Initial),
        Step("InitAd", &AdManager::InitAd),
        Step("StartLogOnlineTime", &ReportLogManager::StartLogOnlineTime),
        Step("GetServerTime", &ServerValidator::GetServerTime),
        Step("NeverSleep", [] { Device::SetNeverSleep(true); }),
        // The music is silent while a video plays.
        Step("OnOpen", [] { ActionManager::RewardVideoAd::OnOpen.Attach([] { AudioManager::Instance().StopBgm(); }); }),
        Step("OnClose",
             [] { ActionManager::RewardVideoAd::OnClose.Attach([] { AudioManager::Instance().StartBgm(); }); }),
        Step("OnShowError", [] { ActionManager::RewardVideoAd::OnShowError.Attach(&ShowAdError); }),
        Step("LoadAllDatas", [] { LoadManager::Instance().LoadAllDatas(); }),
    };
    LoadManager::LoadAllDatasSteps = {
        Step("TrackStep", [] { ReportLogManager::TrackStep(GameTrackStep::LoadingConfig); }),
        Step("LoadTxtByLanguage", &i18nManager::LoadTxtByLanguage),
        Step("LoadConf", &AutoLoadConf::LoadConf),
        Step("LoadData", [] { DataManager::Instance().LoadData(); }),
        Step("CheckVersionUpdate", [] { GameLogic::Game().CheckVersionUpdate(); }),
        Step("ReadPictures", &ReadPictures),
    };
}

void StartUp::CreateScene() {
    UpdateManager::Instance();
    GameManager::Instance();
    LoadManager::Instance();
    DiskQueue::Begin();
    Scene::OnLayout().Attach(&FlushFrameSaves);
    ActionManager::Common::ApplicationPause.Attach([](bool) { FinishSaves(); });
    ActionManager::Common::ApplicationQuit.Attach(&FinishSaves);
}
