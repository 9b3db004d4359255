/*
 * Draws one stage as one of three panels, together with the light or dark line before it. SetData
 * stores the stage and state, picks the panel and line, and ends a running fill; a click later
 * reads the stored state to choose its tip. PanelTransform and PlayLightLineFillAnimation let a
 * caller animate these parts. ClearAnimations must follow if panels were scaled, as SetData resets
 * the fill but not the scale.
 */
#include "league/modes/screens/LGBirdieMatchUISatgeItem.h"

#include "engine/canvas/Motion.h"
#include "ui/common/UIUtil.h"

void LGBirdieMatchUISatgeItem::SetData(int stage, StageState state, bool isSelected, bool exists) {
    stage_ = stage;
    state_ = state;
    GetNode()->SetActive(exists);
    if (!exists) return;
    // Selection outranks state: a passed stage that is selected shows nowPanel, and passPanel
    // stays hidden.
    nowPanel->GetNode()->SetActive(isSelected || state == StageState::Current);
    passPanel->GetNode()->SetActive(!isSelected && state == StageState::Passed);
    lockPanel->GetNode()->SetActive(!isSelected && state == StageState::Locked);
    // A fill tween still running would go on overwriting the full fill set below.
    Tweens::Kill(lightLineImage.Get());
    lightLineImage->fill = 1;
    lightLineImage->GetNode()->SetActive(stage != 1 && state != StageState::Locked);
    darkLineImage->GetNode()->SetActive(stage != 1 && state == StageState::Locked);
    const std::string name =
        Utility::SafeFormat(UIUtil::Local("cs_birdie_match_ui_stage_progress_item_stage_text"), stage);
    for (Text* const text : {stageTextNow.Get(), stageTextPass.Get(), stageTextLock.Get()}) text->text = name;
}

void LGBirdieMatchUISatgeItem::OnEnable() {
    for (Button* const panel : {nowPanel.Get(), passPanel.Get(), lockPanel.Get()})
        listeners_.Add(panel->onClick, this, &LGBirdieMatchUISatgeItem::OnClick);
}

void LGBirdieMatchUISatgeItem::OnClick() {
    UIUtil::PlayClick();
    UIUtil::ShowTip(UIUtil::Local(state_ == StageState::Passed ? "cs_birdie_match_ui_stage_progress_completed_tip"
                                  : state_ == StageState::Current
                                      ? "cs_birdie_match_ui_stage_progress_current_stage_tip"
                                      : "cs_birdie_match_ui_stage_progress_previous_stage_required_tip"));
}

RectTransform* LGBirdieMatchUISatgeItem::PanelTransform(StageState state) const {
    // Goes by state alone, so for a selected passed stage this is passPanel, which SetData has
    // hidden.
    const auto& panel = state == StageState::Passed ? passPanel : state == StageState::Current ? nowPanel : lockPanel;
    return RectTransform::Of(panel->GetNode());
}

Tween LGBirdieMatchUISatgeItem::PlayLightLineFillAnimation(float duration) {
    Tweens::Kill(lightLineImage.Get());
    lightLineImage->fill = 0;
    // Shows the line even where SetData hid it for a locked stage; stage 1 has none.
    lightLineImage->GetNode()->SetActive(stage_ != 1);
    return Motion::Fill(lightLineImage, 1, duration).SetEase(Ease::Linear);
}

void LGBirdieMatchUISatgeItem::ClearAnimations() {
    Tweens::Kill(lightLineImage.Get());
    lightLineImage->fill = 1;
    for (const StageState state : {StageState::Passed, StageState::Current, StageState::Locked}) {
        Tweens::Kill(PanelTransform(state));
        PanelTransform(state)->SetScale({1, 1, 1});
    }
}
