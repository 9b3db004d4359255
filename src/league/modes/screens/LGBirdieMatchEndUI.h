// The result of a try at a birdie stage. After a birdie, an animation moves on to the next stage.
#pragma once

#include "engine/template/LocalText.h"
#include "league/modes/screens/BirdieStages.h"
#include "league/modes/screens/HoleEndWindow.h"

class LGBirdieMatchEndUI final : public HoleEndWindow<LGBirdieMatchEndUIProperties> {
public:
    FieldList<LGBirdieMatchUISatgeItem> stageItemList{this, "stageItemList"};
    Field<LocalText> failPanel{this, "failPanel"};
    Field<Node> myScorePanel{this, "myScorePanel"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void RemoveListeners() override { StopAnimations(); }

private:
    void RefreshStageInfo(bool showsPlayedAsPassed);
    void PlayStageProgressAnimation();
    void StopAnimations();
    void Leave() override;
    Sequence stageProgressSequence_;
};
