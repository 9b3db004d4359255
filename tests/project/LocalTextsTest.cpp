// When the language changes, visible texts follow immediately, and hidden ones when they are shown again.
#include <gtest/gtest.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "app/App.h"
#include "core/i18nManager.h"
#include "engine/scene/Scene.h"
#include "engine/template/LocalText.h"

// Changes the language three times under one label and compares its text after each change, while
// the label is visible, then hidden, then shown again.
TEST(LocalTexts, ChangeWithTheLanguage) {
    const TempFolder folder;
    const LogCapture log;
    Scene::Clear();
    App::Initialize();
    i18nManager::SetLanguageType("en");
    Node* const node = Node::Create("label");
    Text* const text = node->Add<Text>();
    LocalText* const local = node->Add<LocalText>();
    local->i18nKeyStr = "cs_soft";
    local->UpdateText();
    EXPECT_EQ(text->text.Get(), "Soft");
    i18nManager::SetLanguageType("de");
    EXPECT_EQ(text->text.Get(), "Weich");
    // Setting this does not redraw the text by itself; the next language change applies it.
    local->isUpper = true;
    i18nManager::SetLanguageType("fr");
    EXPECT_EQ(text->text.Get(), "SOUPLE");
    node->SetActive(false);
    i18nManager::SetLanguageType("en");
    // Still the French text, because the label was hidden during the change.
    EXPECT_EQ(text->text.Get(), "SOUPLE");
    node->SetActive(true);
    EXPECT_EQ(text->text.Get(), "SOFT");
    Scene::Clear();
}
