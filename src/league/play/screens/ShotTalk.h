// What is said of strokes: a bubble for each player, the feed of the hole, and the counters above the map.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/FightPart.h"
#include "ui/framework/ComponentPool.h"

// Whether both players' strokes are counted above the map. Else there is nothing there, and the map stands higher.
bool HasTopShotsInfo();
constexpr float kTopShotsHeight = 70;

// A row of the feed.
class LGFightShotMessageItem final : public Component {
public:
    enum class Kind { Normal, Extra, Target };

    Field<Node> normalPanel{this, "normalPanel"}, extraGamePanel{this, "extraGamePanel"};
    Field<Node> targetGamePanel{this, "targetGamePanel"};  // what a conquest hole asks for
    Field<Text> strokeNumText{this, "strokeNumText"}, hitTipText{this, "hitTipText"};
    Field<Text> targetGameTipText{this, "targetGameTipText"};
    Field<RectTransform> movePanel{this, "movePanel"};
    Field<Node> darkBgImage{this, "darkBgImage"}, lightBgImage{this, "lightBgImage"};

    void Show(Kind kind, const std::string& message, int index, bool isDark);
    Sequence PlayEnterAnim();  // makes room for itself, then comes in from the right
};

class ShotTalk final : public FightPart {
public:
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

    // ── the feed; only tall screens have room for more than what a conquest hole asks for ──
    void PlayAllMyMessage();
    void PlayOnceMessageAnim(const std::string& messageStr);  // blank: what the latest stroke deserves
    void PlayOnceExtraMessage();                              // the playoff begins

    // ── the bubbles; `strikes` are those of the opponent that may be seen ──
    void RefreshMySpeakerContent();
    void RefreshEnemySpeakerContent(const Reports::Strikes& strikes);
    void RefreshShootDetailPanel();  // the playoff has a panel of its own in their place

    void OnCreate() override;
    void OnOpening() override;
    void Clear() override;

private:
    using Kind = LGFightShotMessageItem::Kind;
    struct Counter {
        int displayed = -1;
        Sequence pop;
    };
    void SetTopShotCount(Text* label, int count, Counter& counter, bool playAnim);
    bool HasRoomForStrokes() const;
    void PlayOnceMyMessage(Kind kind, const std::string& message, int index = 0);
    void Say(Text* label, const std::string& words, Tween& typing);
    void ClearSpeakerContent();

    Counter my_, enemy_;
    Tween mySpeaker_, enemySpeaker_;
    ComponentPool<LGFightShotMessageItem> messages_;
    std::vector<Sequence> messageSeqList_;
    Ref<LGFightShotMessageItem> conquestTargetMessageItem_;
    std::optional<float> feedTop_, bubbleTop_;
};
