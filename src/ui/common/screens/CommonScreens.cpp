/*
 * Makes the common screens known to the template system and connects them with code that does not
 * include them. Registration adds the screens by type and ends with their previews. The callbacks
 * then form the path from other code to the screens: a caller uses an entry of AppCallbacks, and
 * the function stored there builds the properties and asks UIController to open or close the
 * window.
 */
#include "ui/common/screens/CommonScreens.h"

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "engine/template/Templates.h"
#include "facade/CareerStep.h"
#include "facade/RewardUtil.h"
#include "ui/common/Notices.h"
#include "ui/common/UIUtil.h"
#include "ui/common/screens/BattleBgAnimUI.h"
#include "ui/common/screens/BattleBgOppositeAnimUI.h"
#include "ui/common/screens/EventInformUI.h"
#include "ui/common/screens/ForbidAccountUI.h"
#include "ui/common/screens/GameUpdateUI.h"
#include "ui/common/screens/GoodsTipsUI.h"
#include "ui/common/screens/HelpTipsUI.h"
#include "ui/common/screens/NetworkMaskUI.h"
#include "ui/common/screens/ObtainItemsUI.h"
#include "ui/common/screens/ReviewRateUI.h"
#include "ui/common/screens/SecondaryConfirmUI.h"
#include "ui/common/screens/TipsUI.h"
#include "ui/common/screens/WelcomeStarterUI.h"

// A declaration is enough, as the type only serves as a template argument of ShowPanel.
class LoadingUI;

void RegisterCommonScreens() {
    // TipItem goes into the class list, while the screens below go into the templates.
    Classes::Add<TipItem>();
    Templates::Add<TipsUI>();
    Templates::Add<HelpTipsUI>();
    Templates::Add<GoodsTipsUI>();
    Templates::Add<SecondaryConfirmUI>();
    Templates::Add<ObtainItemsUI>();
    Templates::Add<BattleBgAnimUI>();
    Templates::Add<BattleBgOppositeAnimUI>();
    Templates::Add<NetworkMaskUI>();
    Templates::Add<GameUpdateUI>();
    Templates::Add<ForbidAccountUI>();
    Templates::Add<EventInformUI>();
    Templates::Add<WelcomeStarterUI>();
    Templates::Add<ReviewRateUI>();
    RegisterCommonScreenPreviews();
}

void SetCommonScreenCallbacks() {
    AppCallbacks& callbacks = TheAppCallbacks();
    callbacks.ShowTip = &UIUtil::ShowTip;
    callbacks.ShowNotice = &Notices::Show;
    // Attached to an event, not stored as a callback: ShowUnread runs when OnSecondUpdate fires.
    ActionManager::Update::OnSecondUpdate.Attach(&Notices::ShowUnread);
    RewardUtil::ShowRewardsCallback() = [](const std::vector<ItemData>& items) { UIUtil::ShowRewards(items); };
    // Waits until a running career step and the calendar that shows it are over: otherwise the screens that open next
    // would close the loading screen. Hides all panels, so that nothing goes on below it.
    callbacks.ShowLoadingUI = [] {
        CareerStep::RunWhenIdle([] {
            // Has to come before ShowPanel, because LoadingUI is a panel too and would be hidden
            // with the others.
            UIController::Instance().Frame()->HideAllPanels(false);
            UIController::Instance().ShowPanel<LoadingUI>();
        });
    };
    callbacks.OpenReviewRateUI = [] { UIController::Instance().OpenWindow<ReviewRateUI>(); };
    callbacks.OpenForbidAccountUI = [] {
        UIController::Instance().OpenWindow<ForbidAccountUI>(std::make_shared<ForbidAccountUIProperties>(false));
    };
    callbacks.OpenNetworkMaskUI = [](bool waitNetwork, float hideTimeInSeconds, const std::string& tipContent) {
        UIController::Instance().OpenWindow<NetworkMaskUI>(
            std::make_shared<NetworkMaskUIProperties>(waitNetwork, hideTimeInSeconds, tipContent));
    };
    callbacks.CloseNetworkMaskUI = [] { UIController::Instance().CloseWindow<NetworkMaskUI>(); };
    callbacks.ShowQuestion = [](const Question& question) {
        auto properties = std::make_shared<SecondaryConfirmUIProperties>();
        properties->content = question.content;
        // Only texts that are given replace the defaults of the properties. A question with just a
        // confirm text keeps the default title and cancel text; the content above is taken even
        // when empty.
        for (const auto& [target, source] : {std::pair{&properties->title, &question.title},
                                             {&properties->confirmText, &question.confirm},
                                             {&properties->cancelText, &question.cancel}}) {
            if (!source->empty()) *target = *source;
        }
        properties->confirmAction = question.onConfirm;
        properties->cancelAction = question.onCancel;
        UIController::Instance().OpenWindow<SecondaryConfirmUI>(properties);
    };
}
