/*
 * Fills several notices from their properties and connects their buttons. Each button plays the
 * click sound first and then acts: it opens a web page or store, ends the program, or puts the
 * notice away. The event and welcome cards also pass the turn on through CheckNextPop, after
 * hiding themselves so that the next pop-up does not meet them. The review window instead adds
 * each answer to a stored number.
 */
#include "ui/common/screens/Notices.h"

#include "core/AudioManager.h"
#include "core/ReviewManager.h"
#include "data/conf/ConfConst.h"
#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

namespace {
// The address comes from outside and goes to the system's opener: only pages and stores.
bool MayBeOpened(const std::string& url) {
    return url.starts_with("https://") || url.starts_with("http://") || url.starts_with("market://");
}
}  // namespace

// ── a newer version ──
void GameUpdateUI::OnPropertiesSet() {
    AudioManager::Instance().PlaySound(SoundId::PANEL_POPUP);
    desText->text = Properties().content;
    const bool forced = Properties().updateType == GameUpdateType::ForceUpdate;  // any other kind can wait
    // All three buttons are set in both cases, so that none keeps its state from earlier data.
    confirmBtn->GetNode()->SetActive(!forced);
    cancelBtn->GetNode()->SetActive(!forced);
    confirmBtnSingle->GetNode()->SetActive(forced);
}

void GameUpdateUI::AddListeners() {
    for (Button* button : {confirmBtn.Get(), confirmBtnSingle.Get()}) {
        On(button, [this] {
            UIUtil::PlayClick();
            // Read at the click, so the address belongs to the data shown at that moment. The
            // window stays open afterwards.
            const std::string& url = Properties().appUrl;
            MayBeOpened(url) ? Device::OpenAddress(url) : Log::Warning("no address to open: " + url);
        });
    }
    On(cancelBtn, [] {
        UIUtil::PlayClick();
        UIController::Instance().CloseWindow<GameUpdateUI>();
    });
}

// ── no entry ──
void ForbidAccountUI::OnPropertiesSet() {
    AudioManager::Instance().PlaySound(SoundId::PANEL_POPUP);
    // The text depends on whether the region or the account is blocked; the mail address is filled
    // into it.
    txtTip->text = Utility::SafeFormat(UIUtil::Local(Properties().IsChineseIp ? "cs_forbid_ip" : "cs_forbid_account"),
                                       ConfConst::SERVER_MAIL);
}

void ForbidAccountUI::AddListeners() {
    for (Button* button : {closeBtn.Get(), confirmBtn.Get()}) {
        On(button, [] {
            UIUtil::PlayClick();
            Application::Quit();
        });
    }
}

// ── an event of the career ──
void EventInformUI::AfterActive() { content->text = Properties().Name; }

void EventInformUI::AddListeners() {
    for (Button* button : {closeBtn.Get(), confirmBtn.Get()}) {
        On(button, [this] {
            UIUtil::PlayClick();
            UIController::Instance().HidePanel<EventInformUI>();
            CheckNextPop();
        });
    }
}

// ── the welcome ──
void WelcomeStarterUI::OnPropertiesSet() {
    // The animation is optional; without it the card appears with no text set here.
    if (anim) anim->PlayShowAnim(Properties().Desc, Properties().IsNeedAnimDark);
}

void WelcomeStarterUI::AddListeners() {
    On(enterBtn, [this] {
        UIUtil::PlayClick();
        // The walk may show this card again, with other data.
        const auto action = Properties().ActionAfterCloseWindow;
        UIController::Instance().HidePanel<WelcomeStarterUI>();
        CheckNextPop();
        // Runs last, when the card is hidden and the next pop-up has had its turn.
        if (action) action();
    });
}

// ── the review ──
void ReviewRateUI::AddListeners() {
    On(closeBtn, [this] { Answer(1); });
    On(likeBtn, [this] {
        // The answer is stored and the window closed before the review opens.
        Answer(99);
        ReviewManager::Instance().ShopReviewDevice();
    });
    On(dislikeBtn, [this] { Answer(99); });
}

// Above 1 in all, the player is not asked again: one answer, or two closings.
void ReviewRateUI::Answer(int weight) {
    constexpr const char* kAnswers = "Golf_ReviewRate";
    UIUtil::PlayClick();
    UIController::Instance().CloseWindow<ReviewRateUI>();
    // The weights add up across openings: a closing and a later like give 1 + 99 = 100, and two
    // closings give 2.
    Preferences::SetInt(kAnswers, Preferences::GetInt(kAnswers) + weight);
}
