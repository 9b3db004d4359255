// Life events, one after another: each asks a question with one to three answers.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/ResultAnimations.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class RandomChoseUI final : public APanelController<VORandomChoseData>, public ICheckNextPop {
public:
    Field<Text> title{this, "title"}, content{this, "content"};
    Field<Image> icon{this, "icon"};
    Field<Button> closeBtn{this, "closeBtn"};                        // leaves the event unanswered
    FieldList<Button> greenButtonChoose{this, "greenButtonChoose"};  // each slides in within a parent of its own
    Field<RandomChoseUIAnim> anim{this, "anim"};
    void AddListeners() override;
    void AfterActive() override { ShowNextEvent(); }
    void OnLanguageChange() override { ShowEventTexts(); }

private:
    void ShowNextEvent();
    void ShowCurrentEvent();
    void ShowEventTexts();
    Coroutine IgnoreTouchesBriefly();
    void OnClickChooseBtn(int index);
    CoroutineHandle touchPause_;
    std::size_t textVariant_ = 0;  // which of the event's texts is shown
};
