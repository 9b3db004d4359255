// Settings: what they change, and the taps that open the developers' tools.
#include "LobbyScreensTest.h"
#include "career/lobby/screens/SettingUI.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/i18nManager.h"
#include "engine/base/Device.h"
#include "services/Settings.h"
#include "ui/common/LanguageList.h"

namespace {
class SettingsPage : public LobbyScreensTest {
protected:
    static bool IsVisible(const Component* component) { return component->GetNode()->IsActive(); }
};

TEST_F(SettingsPage, SecretTapsOpenTheDeveloperTools) {
    const bool hadMusic = AudioManager::Instance().BgmSet();
    // The taps are made on ordinary switches, which must go on working: one tap still turns the
    // music on or off.
    Open<SettingUI>().musicBtn->button->Click();
    EXPECT_NE(AudioManager::Instance().BgmSet(), hadMusic);
    // The code is "abbaa" from the moment the page opens. One extra tap in front spoils it, as in
    // "aabbaa", until the page is opened again, as in "b abbaa". Opening again also drops a code
    // that is half done, as in "ab baa".
    const struct {
        const char* taps;  // a: sounds, b: music, space: opens the page again
        bool opensTools;
    } rows[] = {{"abbaa", true}, {"ab baa", false}, {"aabbaa", false}, {"b abbaa", true}, {"abbab", false}};
    for (const auto& [taps, opensTools] : rows) {
        const SettingUI* screen = &Open<SettingUI>();
        for (const char tap : std::string(taps)) {
            if (tap == ' ') {
                ui().HidePanel<SettingUI>();
                screen = &Open<SettingUI>();
            } else {
                (tap == 'a' ? screen->soundBtn : screen->musicBtn)->button->Click();
            }
        }
        // The settings page gives way to the tools, so it is visible exactly when the code was
        // wrong.
        EXPECT_NE(IsVisible(screen), opensTools) << taps;
    }
}

TEST_F(SettingsPage, RepeatedPressesLoadALanguageOnlyOnce) {
    int changes = 0;
    const SignalKey key = ActionManager::I18n::OnLoadLanguageI18nFile.Attach([&] { ++changes; });
    Open<SettingUI>();
    // If this attached the handlers a second time, one press would load the language twice.
    ui().ShowPanel<SettingUI>();  // opens the page again while it is open
    const LanguageList& list = *Scene::Find<LanguageList>();
    Touch touch;
    // The second press meets a language that is already chosen, so the count stays at 1.
    for (int press = 0; press < 2; ++press) {
        list.entries[4]->toggle->OnClick(touch);
        EXPECT_EQ(i18nManager::GetLanguageType(), "de");
        EXPECT_EQ(changes, 1);
    }
    EXPECT_TRUE(list.entries[4]->selectBox->IsActive());
    EXPECT_FALSE(list.entries[0]->selectBox->IsActive());
    // The handler refers to a local variable and must be gone before the test returns. The
    // language is shared too and goes back to English.
    ActionManager::I18n::OnLoadLanguageI18nFile.Detach(key);
    i18nManager::SetLanguageType("en");
}

TEST_F(SettingsPage, FeedbackIsHiddenWithoutAnAddress) {
    EXPECT_FALSE(IsVisible(Open<SettingUI>().feedbackBtn));
    TheSettings().feedbackHost = "https://golf.example";
    // The button is shown or hidden while the page opens, so the page is opened again after each
    // change.
    EXPECT_TRUE(IsVisible(Open<SettingUI>().feedbackBtn));
    EXPECT_EQ(SettingUI::FeedbackUrl(),
              "https://golf.example/feedbacks/?game=golf&uuid=" + GameLogic::Game().GetUuid() +
                  "&version=" + Device::Info().version + "&platform=Android");
    TheSettings().feedbackHost.clear();
}
}  // namespace
