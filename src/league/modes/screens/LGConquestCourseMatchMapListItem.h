// A conquest course in the list: the player's progress on it, and buttons for its map and its reward.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/screens/ConquestTrack.h"
#include "league/screens/WeatherItem.h"
#include "ui/framework/MyItemOSABase.h"

// What the list keeps for one row. It does not own the course record, which must not be null and
// must outlive this object.
struct LGConquestCourseMatchMapListItemData final : MyOSAItemDataBase {
    explicit LGConquestCourseMatchMapListItemData(const ConfPvpConquestCourse* course) : CourseConfig(course) {}
    const ConfPvpConquestCourse* const CourseConfig;
    // Worked out at each call and not stored, so a change in the player's record needs no update
    // here.
    ConquestProgress Progress() const { return ConquestProgress::Of(*CourseConfig); }
};

class LGConquestCourseMatchMapListItem final : public MyOSAItemBase<LGConquestCourseMatchMapListItemData> {
public:
    Field<Image> mapImage{this, "mapImage"}, countryImage{this, "countryImage"};
    Field<Node> normalPanel{this, "normalPanel"}, lockPanel{this, "lockPanel"};
    Field<Text> mapNumberText{this, "mapNumberText"}, mapNameText{this, "mapNameText"},
        mapPositionText{this, "mapPositionText"};
    Field<WeatherItem> weather{this, "weather"};
    Field<ConquestTrack> track{this, "track"};
    Field<Text> holeText{this, "holeText"};
    // Active only while the player's car is travelling to the next hole.
    Field<Node> gotoLayout{this, "gotoLayout"};
    Field<Text> gotoHoleText{this, "gotoHoleText"}, gotoTimeText{this, "gotoTimeText"};
    // After a refresh of an open course, one of retry and continue is active, depending on whether
    // it is conquered. Claim and complete form a second such pair, depending on the reward.
    Field<Button> retryButton{this, "retryButton"}, continueButton{this, "continueButton"},
        claimButton{this, "claimButton"}, completeIconImageButton{this, "completeIconImageButton"};
    Field<Node> claimButtonRedDot{this, "claimButtonRedDot"};

    void SetData(int index, LGConquestCourseMatchMapListItemData& data) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void RefreshItemState();
    void RefreshCarTravel(const ConquestProgress& progress);
    void ShowClaimed(bool isClaimed);
    void RefreshCountdown();
    void ShowHolePanel(const char* button);
    void OnClickClaimButton();
    void OnClaimed();

    const ConfPvpConquestCourse* course_ = nullptr;  // null while the course is locked
    // True from the sending of a claim until its reply, a reconnect or OnDisable. It blocks a
    // second claim meanwhile.
    bool isClaimingReward_ = false;
    // The travelling state at the last full refresh, not necessarily the present one.
    bool wasCountingDown_ = false;
    // Filled in OnEnable and cleared in OnDisable, so a disabled row gets no ticks or clicks.
    ScopedListeners listeners_;
};
