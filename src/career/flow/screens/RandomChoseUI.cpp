/*
 * Takes life events off a queue and shows them until none is left, then hides the screen. Closing
 * and answering both lead to ShowNextEvent, which also brings up the first event. ShowCurrentEvent
 * picks a text and starts the animation, while ShowEventTexts merely fills in texts and so can run
 * again when the language changes.
 */
#include "career/flow/screens/RandomChoseUI.h"

#include "core/ActionManager.h"
#include "core/Text.h"
#include "data/conf/ConfStory.h"
#include "engine/base/Random.h"
#include "engine/canvas/Group.h"
#include "facade/News.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void RandomChoseUI::AddListeners() {
    On(closeBtn, [this] {
        UIUtil::PlayClick();
        ShowNextEvent();
    });
    for (int i = 0; i < greenButtonChoose.Count(); ++i) {
        On(greenButtonChoose[i], [this, i] { OnClickChooseBtn(i); });
    }
}

void RandomChoseUI::ShowNextEvent() {
    if (Properties().Dequeue()) return ShowCurrentEvent();
    const bool showsNextPage = Properties().NeedCheckNext();
    UIController::Instance().HidePanel<RandomChoseUI>();
    if (showsNextPage) CheckNextPop();
}

void RandomChoseUI::ShowCurrentEvent() {
    const ConfGameEventUser& event = *Properties().ConfEvent();
    icon->sprite = IconUtil::GetRandomChoseIcon(event.Pic);
    // Variants are parted by a bar: "a|b|c" gives an index from 0 to 2. It is kept, so a change of
    // language stays on the same variant. Each translation needs enough pieces for it, or at()
    // throws.
    textVariant_ = Random::Range(0, static_cast<int>(Split(event.Desc.Text(), "|").size()));
    ShowEventTexts();
    anim->PlayShowAnim();
    // A pause left over from the previous event would end too soon and let touches through to this
    // one.
    StopCoroutine(touchPause_);
    touchPause_ = StartCoroutine(IgnoreTouchesBriefly());
}

void RandomChoseUI::ShowEventTexts() {
    const ConfGameEventUser& event = *Properties().ConfEvent();
    title->text = event.Name.Text();
    content->text = Split(event.Desc.Text(), "|").at(textVariant_);
    const auto answers = Properties().ConfChooseList();
    for (int i = 0; i < greenButtonChoose.Count(); ++i) {
        Node* const button = greenButtonChoose[i]->GetNode();
        const bool hasAnswer = i < static_cast<int>(answers.size());
        button->SetActive(hasAnswer);
        button->Parent()->SetActive(hasAnswer);
        if (hasAnswer) button->GetInChildren<Text>()->text = answers[i]->Desc.Text();
    }
}

// Ignores touches for a moment. Otherwise a double tap on the previous event would also answer this one, unread.
Coroutine RandomChoseUI::IgnoreTouchesBriefly() {
    Group::Of(GetNode())->interactable = false;
    co_await Wait::Seconds(0.3f);
    Group::Of(GetNode())->interactable = true;
}

void RandomChoseUI::OnClickChooseBtn(int index) {
    UIUtil::PlayClick();
    const ConfGameEventUserChoose& answer = *Properties().ConfChooseList().at(index);
    // Must come before ShowNextEvent moves the queue on, as the answers listed are those of the
    // current event.
    const std::string reply = GameLogic::Message().AnswerMessage(answer.GameEventId, answer.Id);
    if (!reply.empty()) {
        UIUtil::ShowTip(reply);
        ActionManager::Common::RefreshMainUI.Raise();  // an answer may change the golfer's form, shown on the home page
    }
    ShowNextEvent();
}
