// Comments on strokes: a speech bubble for each player, a feed with the comments on the player's strokes, and the
// stroke counters above the map.
#pragma once

#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/FightPart.h"
#include "ui/framework/ComponentPool.h"

// A row of the feed.
class LGFightShotMessageItem final : public Component {
public:
    enum class Kind { Normal, Extra, Target };

    Field<Node> normalPanel{this, "normalPanel"}, extraGamePanel{this, "extraGamePanel"};
    Field<Node> targetGamePanel{this, "targetGamePanel"};  // the target of a conquest hole
    Field<Text> strokeNumText{this, "strokeNumText"}, hitTipText{this, "hitTipText"};
    Field<Text> targetGameTipText{this, "targetGameTipText"};
    Field<Node> targetStar{this, "targetStar"}, missedTargetCross{this, "missedTargetCross"};
    Field<RectTransform> movePanel{this, "movePanel"};
    Field<Node> darkBgImage{this, "darkBgImage"}, lightBgImage{this, "lightBgImage"};

    void Show(Kind kind, const std::string& message, int index, bool isDark);
    void SetTargetMissed(bool isMissed);
    Sequence PlayEnterAnim();  // makes space in the feed, then slides in from the right
};

class ShotTalk final : public FightPart {
public:
    Field<Group> comments{this, "comments"};  // the bubbles and the feed
    Field<Node> shootDetailPanel{this, "shootDetailPanel"};
    Field<RectTransform> myBubble{this, "myBubble"};
    Field<Node> enemyBubble{this, "enemyBubble"};
    Field<Text> myParText{this, "myParText"}, myContentText{this, "myContentText"};
    Field<Text> enemyParText{this, "enemyParText"}, enemyContentText{this, "enemyContentText"};

    Field<Node> topShotsInfoPanel{this, "topShotsInfoPanel"};
    Field<Text> myTopNameText{this, "myTopNameText"}, myShotCountText{this, "myShotCountText"};
    Field<Text> enemyTopNameText{this, "enemyTopNameText"}, enemyShotCountText{this, "enemyShotCountText"};
    Field<Image> myCountryImage{this, "myCountryImage"}, enemyCountryImage{this, "enemyCountryImage"};

    Field<RectTransform> messageScrollView{this, "messageScrollView"};
    Field<Node> messageContent{this, "messageContent"}, messageItem{this, "messageItem"};

    // ── the counters ──
    void InitTopShotsInfo();
    void RefreshMyTopShotCount(bool playAnim);
    void SetEnemyTopShotCount(int count, bool playAnim);

    // ── the feed; it shows the newest comment, and players can scroll to the others. On conquest holes, the target is
    // above it. On low screens, there is only room for the target ──
    void PlayAllMyMessage();
    void PlayOnceMessageAnim(const std::string& messageStr);  // if blank, shows the comment on the latest stroke
    void RefreshTarget();                                     // crosses the target out once it can't be met any more
    void AnnouncePlayoffOnce();                               // only once per hole
    void ShowFeed(bool isVisible);                            // false: something else needs its space
    float CommentsBottom() const;  // units from the upper edge of the screen to where the comments end

    // ── the bubbles; `strikes`: the opponent's strokes that were shown so far ──
    void RefreshMySpeakerContent();
    void RefreshEnemySpeakerContent(const HoleReport::Strikes& strikes);
    void RefreshShootDetailPanel();  // shows the bubbles, or hides them during the play-off, which has its own panel
    // While the player putts, the bubbles are at the upper edge of the green, and the feed is hidden.
    void MakeRoomForGreen(bool isPutting);

    void OnCreate() override;
    void OnHoleOpened() override;
    void OnLateFrame() override;
    void Clear() override;

private:
    using Kind = LGFightShotMessageItem::Kind;
    struct Counter {
        int displayedCount = -1;
        Sequence popAnimation;
    };
    void SetTopShotCount(Text* label, int count, Counter& counter, bool playAnim);
    float FeedTop() const;  // units from the upper edge of the screen
    bool HasRoomForComments() const;
    float VisibleRowsHeight() const;
    void PlayOnceMyMessage(Kind kind, const std::string& message, int index = 0);
    void TypeComment(Text* label, const std::string& comment, Tween& typing);
    void ClearSpeakerContent();

    Counter myCounter_, enemyCounter_;
    Tween myTyping_, enemyTyping_;
    ComponentPool<LGFightShotMessageItem> messages_;
    std::vector<Sequence> messageSeqList_;
    Ref<LGFightShotMessageItem> conquestTargetMessageItem_;
    bool isPlayoffAnnounced_ = false;
    std::optional<float> bubblesY_;
};
