// Previews of the screens of this folder, also with long texts and large numbers.
#include "core/Utility.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Mask.h"
#include "engine/template/Templates.h"
#include "facade/NoticeData.h"
#include "facade/RewardUtil.h"
#include "ui/common/PopUpData.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/UIUtil.h"
#include "ui/common/screens/CommonScreens.h"

namespace {
// Start point of both previewed wipes, given together with the canvas content.
constexpr Vec3 kNextButtonPosition{250, -400, 0};

// The separator goes in only once there is some text, so neither the first text nor empty ones
// before it leave a separator at the front.
std::string JoinTexts(std::initializer_list<const char*> keys, const char* separator) {
    std::string text;
    for (const char* key : keys) text += (text.empty() ? "" : separator) + UIUtil::Local(key);
    return text;
}

ScreenPropertiesPtr MakeTip(std::initializer_list<const char*> keys) {
    return std::make_shared<TipProperties>(JoinTexts(keys, " "));
}

// Builds the list of rewards from one fixed set of items, whatever the count.
ScreenPropertiesPtr MakeRewards(int count) {
    const std::vector<ItemData> items = RewardUtil::StrToRewardList(
        "1:1:1250000|1:2:15|1:201:2|7:7002:1|5:500001:5|3:300001:3|1:3:40|5:500005:12|1:5:10|2:7:400");
    auto properties = std::make_shared<ObtainItemsUIProperties>();
    // The index wraps round: with ten items, number 10 is item 0 again and a count of 30 shows
    // each item three times. The set must not be empty, because its size is the divisor. Copies
    // keep repeated items from being one shared object.
    for (int i = 0; i < count; ++i) properties->itemDatas.push_back(items[i % items.size()].Copy());
    return properties;
}

}  // namespace

// Gives each preview a name, a function that makes the properties, and a time, which is 2 seconds
// unless stated. A colon in the name marks a variant of the same screen. Texts, items and the
// screenshot are made when the function runs, so what they need has to exist by then, not at
// registration.
void RegisterCommonScreenPreviews() {
    const auto add = [](const std::string& name, auto makeProperties, float seconds = 2) {
        ScreenPreviews::Add(name, std::move(makeProperties), seconds);
    };
    add("TipsUI", [] { return MakeTip({"cs_main_change_mode_tip"}); }, 0.8f);
    add("TipsUI:long", [] { return MakeTip({"cs_save_account_rebuilt", "cs_save_write_failed"}); }, 0.8f);
    add("HelpTipsUI", [] {
        return std::make_shared<HelpTipProperties>(UIUtil::Local("cs_loading_career"),
                                                   UIUtil::Local("cs_welcome_starter_desc"));
    });
    add("HelpTipsUI:long", [] {
        std::string text;
        // Five rounds of three texts make fifteen paragraphs, to try the limit on the card's
        // height.
        for (int i = 0; i < 5; ++i) {
            text += JoinTexts({"cs_welcome_starter_desc", "cs_save_account_rebuilt", "cs_save_write_failed"}, "\n\n") +
                    "\n\n";
        }
        return std::make_shared<HelpTipProperties>(UIUtil::Local("cs_loading_career"), text);
    });
    add("GoodsTipsUI", [] {
        // Comes before the item is made, because the card asks the item how many are owned.
        ScreenPreviews::CreateGolferIfMissing();
        return std::make_shared<GoodsTipsUIProperties>(RewardUtil::PaperMoneyToData(1).Copy());
    });
    add("SecondaryConfirmUI", [] {
        ScreenPreviews::CreateGolferIfMissing();
        return std::make_shared<SecondaryConfirmUIProperties>(UIUtil::Local("cs_save_write_failed"), nullptr, nullptr,
                                                              false, true, true);
    });
    add("SecondaryConfirmUI:notice", [] {
        return std::make_shared<SecondaryConfirmUIProperties>(
            UIUtil::Local("cs_notice_title"), UIUtil::Local("cs_save_account_rebuilt"), UIUtil::Local("cs_notice_ok"),
            "", nullptr, nullptr, false, false, false);
    });
    add("SecondaryConfirmUI:destroys", [] {
        auto question = std::make_shared<SecondaryConfirmUIProperties>(
            Utility::SafeFormat(UIUtil::Local("cs_delete_role_tip"), "Theo Marsh"), nullptr, nullptr, false, false,
            false);
        // Set on the finished object, since the constructor call above does not cover it.
        question->isIrreversible = true;
        return question;
    });
    // Captures the count by value, because the function may run after the loop has ended. The
    // names become ObtainItemsUI:1, ObtainItemsUI:9 and ObtainItemsUI:30.
    for (const int count : {1, 9, 30}) {
        add("ObtainItemsUI:" + std::to_string(count), [count] { return MakeRewards(count); });
    }
    add("ObtainItemsUI", [] { return MakeRewards(5); });
    add("NetworkMaskUI", [] {
        return std::make_shared<NetworkMaskUIProperties>(
            false, 60, UIUtil::Local("cs_lg_login_manager_do_platform_login_mask_tip"));
    });
    // Type 2 is the forced update, which shows one button instead of two.
    for (const int updateType : {1, 2}) {
        add(updateType == 1 ? "GameUpdateUI" : "GameUpdateUI:forced", [updateType] {
            return std::make_shared<GameUpdateUIProperties>(updateType, UIUtil::Local("cs_welcome_starter_desc"), "");
        });
    }
    // Has no properties at all, while the variant below passes true, where the callback in
    // SetCommonScreenCallbacks passes false.
    add("ForbidAccountUI", [] { return nullptr; });
    add("ForbidAccountUI:region", [] { return std::make_shared<ForbidAccountUIProperties>(true); });
    add("EventInformUI",
        [] { return std::make_shared<VOEventInformData>(ConfEventEnum{}, UIUtil::Local("cs_save_copy_used"), ""); });
    add(
        "WelcomeStarterUI",
        [] { return std::make_shared<VOWelcomeStarterData>(UIUtil::Local("cs_welcome_starter_desc"), false, nullptr); },
        8);
    // The wipes, while they move.
    add(
        "BattleBgAnimUI",
        [] { return std::make_shared<BattleBgAnimData>(Canvas::Main().Content(), kNextButtonPosition, nullptr); },
        0.28f);
    // The time of 0.2 seconds lies within the 0.8 that this wipe takes, as 0.28 lies within the
    // 0.4 of the wipe above.
    add(
        "BattleBgOppositeAnimUI",
        [] {
            // The wipe back needs a picture to shrink. The view of the wipe into the match is made
            // for a moment to supply it, with its circle set by hand to 3000, the smallest size at
            // which that wipe ends.
            Node* matchView = Templates::Make("BattleBgAnimUI", Canvas::Main().Content()->GetNode());
            RectTransform::Of(matchView->GetInChildren<Mask>()->GetNode())->SetSizeDelta({3000, 3000});
            const TexturePtr screenshot = Canvas::Camera().TakeScreenshot();
            // Not before the screenshot, which has to show this view, and not later, or it would
            // remain on the canvas under the preview.
            matchView->Destroy();
            return std::make_shared<BattleBgOppositeAnimData>(Canvas::Main().Content(), kNextButtonPosition, screenshot,
                                                              false, nullptr);
        },
        0.2f);
}
