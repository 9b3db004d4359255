// The last step towards a new golfer: the player chooses a college's team, and the golfer is created.
#pragma once

#include <map>
#include <span>

#include "data/conf/ConfPeopleEnums.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

// The choices so far, passed from screen to screen.
struct VOTeamSelectData : PanelProperties {
    VOTeamSelectData() = default;
    VOTeamSelectData(std::string name, std::string icon, ConfPlayStyleEnum style, ConfCountryEnum country, int teamId)
        : Name(std::move(name)), Icon(std::move(icon)), Style(style), Country(country), TeamId(teamId) {}

    std::string Name, Icon;  // Icon: name of the portrait
    ConfPlayStyleEnum Style = ConfPlayStyleEnum::STROKE;
    ConfCountryEnum Country = ConfCountryEnum::US;
    int TeamId = 0;  // 0: no team yet
};

class TeamSelectItem final : public Component {
public:
    Field<Image> teamIcon{this, "teamIcon"}, selectFrame{this, "selectFrame"};
    Field<Text> teamName{this, "teamName"}, standing{this, "standing"};
    Field<Toggle> toggle{this, "toggle"};

    void SetData(int teamId);
    void SetSelect(bool isSelect, bool isInit);  // isInit: the frame doesn't start to pulse
    void PlayShowAnim(float delayTime);
    Toggle* GetToggle() const { return toggle; }

private:
    void PlaySelectAnim(bool isLight);
    Sequence sequence_;   // animation with which the team appears
    Sequence selectSeq_;  // pulse of the frame, reused for the next selection
};

class TeamSelectUI final : public APanelController<VOTeamSelectData> {
public:
    FieldList<TeamSelectItem> teamSelectItems{this, "teamSelectItems"};
    Field<RectTransform> titleBg{this, "titleBg"};
    Field<Button> enterBtn{this, "enterBtn"};
    Value<float> btnPosY{this, "btnPosY", 0};  // final y of enterBtn

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    // Keeps the selected team if it is among `teams`, otherwise selects the first. Hides rows without a team.
    void ShowTeams(std::span<const int> teams);

private:
    void OnSelectTeamChanged(int teamId, bool value);
    void SetTeam(int teamId);
    void OnClickEnterBtn();

    std::map<int, Ref<TeamSelectItem>> teamToggleDic_;
    Sequence sequence_;
};
