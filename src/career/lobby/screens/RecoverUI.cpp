#include "career/lobby/screens/RecoverUI.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/CodecUtils.h"
#include "data/conf/ConfConst.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"
#include "facade/News.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr float kDiamondButtonXBesideVideo = 162.6f;  // x of the diamond button when the video button is there, too
}  // namespace

void RecoverUI::AddListeners() {
    On(closeBtn, [this] { OnClose(); });
    On(diamondBtn, [this] { OnCost(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshPrice(); });
    videoBtn->InitCallback(Properties().videoId, [this, asked = PropertiesPtr()] { OnVideo(asked); });
}

void RecoverUI::RemoveListeners() { videoBtn->RemoveListener(); }

void RecoverUI::OnPropertiesSet() { AudioManager::Instance().PlaySound(SoundId::PANEL_POPUP); }

// Called every second, because the price falls while energy recovers by itself.
void RecoverUI::RefreshPrice() {
    const std::string price = GameLogic::Item().GetRecoverDiamond(Properties().IsEnergy);
    diamondText->color = GameLogic::Item().CheckDiamondEnough(price) ? enoughColor : notEnoughColor;
    diamondText->text = "-" + std::to_string(DecodeUtilExtension::Decode(price));
}

void RecoverUI::AfterActive() {
    const VORecoverData& data = Properties();
    RefreshPrice();
    titleTxt->text = data.Title();
    messageTxt->text = data.Message;
    videoTitleText->text = data.VideoTitle;
    costTitleText->text = data.CostTitle;

    const bool hasVideo = data.IsEnergy || data.playerStateType() != PlayerStateType::NORMAL;
    videoBtn->GetNode()->SetActive(hasVideo);
    RectTransformExtensions::SetAnchoredPositionX(RectTransform::Of(diamondBtn->GetNode()),
                                                  hasVideo ? kDiamondButtonXBesideVideo : 0);
    iconImageEnergy->SetActive(data.IsEnergy);
    formRule->GetNode()->SetActive(!data.IsEnergy);
    formRule->text = data.GolferFormRule();
    const auto showForm = [&data](Image& icon, PlayerStateType form) {
        icon.GetNode()->SetActive(!data.IsEnergy);
        icon.sprite = IconUtil::GetStatusIcon(form);
    };
    showForm(*iconImageState, data.playerStateType());
    showForm(*videoFormIcon, ToPlayerState(ConfConst::STATUS_FOR_VIDEO));
    showForm(*diamondFormIcon, ToPlayerState(ConfConst::STATUS_FOR_DIAMOND));
}

// Called when the video has ended. The player may have closed the screen by then, or opened it for something else.
void RecoverUI::OnVideo(const std::shared_ptr<VORecoverData>& requestedRecovery) {
    const bool isEnergy = requestedRecovery->IsEnergy;
    RecoverEnergyOrForm(isEnergy, isEnergy ? ConfConst::HP_ADD_FOR_VIDEO : ConfConst::STATUS_FOR_VIDEO, "");
    if (GetNode()->IsActive() && requestedRecovery == PropertiesPtr()) OnClose();
}

void RecoverUI::OnCost() {
    const bool isEnergy = Properties().IsEnergy;
    const std::string price = GameLogic::Item().GetRecoverDiamond(isEnergy);
    if (!GameLogic::Item().CheckDiamondEnough(price)) return UIUtil::ShowTip(UIUtil::Local("cs_lack_diamond"));
    RecoverEnergyOrForm(isEnergy, isEnergy ? ConfConst::INIT_MAX_HP : ConfConst::STATUS_FOR_DIAMOND, price);
    OnClose();
}

void RecoverUI::RecoverEnergyOrForm(bool isEnergy, int amount, const std::string& price) {
    const bool isPaid = !price.empty();
    // The reminders in the message feed are marked first, because the calls below save the golfer.
    GameLogic::Message().SetHandleMessageByType(isEnergy ? MessageType::HP_NOT_ENOUGH : MessageType::STATUS_BAD, true);
    if (isEnergy) {
        GameLogic::Item().AddEnergy(amount, true);
    } else {
        // Never lowers the form: the player may have bought a full recovery during the video.
        GameLogic::Role().Recover2Status(std::max(amount, FastLink::RoleData().status), isPaid);
    }
    if (isPaid) {
        const auto reason = isEnergy ? ItemChangeReason::RecoverHP : ItemChangeReason::RecoverStatus;
        GameLogic::Item().ReduceDiamond(price, reason, true);
    }
    ActionManager::Common::RefreshMainUI.Raise();
    UIUtil::ShowTip(UIUtil::Local(isEnergy ? "cs_hp_recove" : "cs_state_recove"));
}

void RecoverUI::OnClose() {
    UIUtil::PlayClick();
    // Hides the screen first, because the next result page (RoundController.h) may be this same screen.
    const bool showsNextPage = Properties().PopNextPanel;
    UIController::Instance().HidePanel<RecoverUI>();
    if (showsNextPage) CheckNextPop();
}
