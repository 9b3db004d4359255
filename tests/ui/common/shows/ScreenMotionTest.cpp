// Entrance animations of screens, on bare nodes: where things are at which time, in small frames and in a huge one.
#include "engine/canvas/CanvasFixture.h"
#include "ui/common/shows/DialogAnimations.h"
#include "ui/common/shows/LobbyAnimations.h"
#include "ui/common/shows/ResultAnimations.h"

namespace {
// The time is in seconds since the animation was started.
struct Moment {
    double time;
    float value;
};

class FakeItem final : public AnimatedItem {
public:
    // The value -1 means that the item was never told to play, which sets it apart from a delay of
    // 0.
    float delay = -1;
    // Notes the delay and moves nothing, so a test sees what the page asks of its items without
    // their own animation.
    void PlayShowAnim(float startDelay) override { delay = startDelay; }
};

class ScreenMotionTest : public CanvasTest {
protected:
    template <class T>
    T* AddAnimation() {
        return page->GetNode()->Add<T>();
    }
    // Makes a node for a field of the component. It has an Image, a Button, a Group and a FakeItem or, if the field
    // takes none of them, only a Text.
    RectTransform* AddFieldNode(Component* component, const char* field, RectTransform* parent = nullptr) {
        // The node gets every component a field may want, and Bind picks the one that fits. Fields
        // are found by their text, so a name must be spelled exactly as in the component. Calling
        // this again for a list field, such as "lines", adds another entry.
        RectTransform* rect = RectTransform::Create(field, (parent ? parent : page)->GetNode(), {100, 50});
        Node* node = rect->GetNode();
        node->Add<Image>();
        node->Add<Button>();
        node->Add<Group>();
        node->Add<FakeItem>();
        if (component->FindField(field)->Bind(node)) return rect;
        // Bind has refused the node, so it is replaced by one with a Text. A second attempt that
        // fails is reported with the field's name.
        node->Destroy();
        rect = RectTransform::Create(field, page->GetNode(), {100, 50});
        rect->GetNode()->Add<Text>();
        EXPECT_TRUE(component->FindField(field)->Bind(rect->GetNode())) << field;
        return rect;
    }
    std::vector<RectTransform*> AddChildren(RectTransform* parent, int count) {
        std::vector<RectTransform*> children;
        for (int i = 0; i < count; ++i) children.push_back(RectTransform::Create("Child", parent->GetNode(), {10, 10}));
        return children;
    }
    // Shortens the last frame so that the time ends exactly at the given second: 0.02 s runs as
    // one frame of 1/60 s and one of about 0.0033 s. The small margin keeps rounding errors from
    // adding a tiny extra frame, and 0 seconds run no frame.
    static void Run(double seconds, double step = 1 / 60.0) {
        for (double elapsed = 0; elapsed < seconds - 1e-9; elapsed += step)
            Scene::RunFrame(std::min(step, seconds - elapsed));
    }
    // This reader and those below return a function rather than a number, because ExpectValues has
    // to read the value anew at each moment. The node must outlive the function.
    static std::function<float()> X(const RectTransform* rect) {
        return [rect] { return rect->AnchoredPosition().x; };
    }
    static std::function<float()> Y(const RectTransform* rect) {
        return [rect] { return rect->AnchoredPosition().y; };
    }
    static std::function<float()> ScaleY(const RectTransform* rect) {
        return [rect] { return rect->Scale().y; };
    }
    static std::function<float()> GroupAlpha(const RectTransform* rect) {
        return [rect] { return Group::Of(rect->GetNode())->alpha.Get(); };
    }
    static std::function<float()> GraphicAlpha(const RectTransform* rect) {
        return [rect] { return rect->GetNode()->Get<Graphic>()->Alpha(); };
    }

    // One observed value with the moments at which it is checked. The moments are in order of
    // time, and there is at least one.
    struct Row {
        std::function<float()> value;
        std::vector<Moment> moments;
    };
    // Plays twice: in small frames, checking all moments, and in a single frame, checking the last ones.
    void ExpectValues(const std::function<void()>& play, const std::vector<Row>& rows) {
        // Times that occur in several rows stay in the list more than once. The repeated ones
        // advance by 0 seconds and merely check the same values again.
        std::vector<double> times;
        for (const Row& row : rows) {
            for (const Moment& moment : row.moments) times.push_back(moment.time);
        }
        std::sort(times.begin(), times.end());
        for (const bool isSingleFrame : {false, true}) {
            play();
            // A frame without time lets the start values take effect, so that moments at time 0
            // can be checked.
            Scene::RunFrame(0);
            double now = 0;
            for (const double time : isSingleFrame ? std::vector{times.back()} : times) {
                isSingleFrame ? Scene::RunFrame(time) : Run(time - now);
                now = time;
                for (std::size_t i = 0; i < rows.size(); ++i) {
                    for (const Moment& moment : rows[i].moments) {
                        // Comparing the times exactly is fine here, because both are copies of the
                        // same number. In the single frame the address picks out the last moment
                        // of the row.
                        if (isSingleFrame ? &moment != &rows[i].moments.back() : moment.time != time) continue;
                        // The tolerance grows with the value: 0.02 around 0, 0.03 around 1 and
                        // 4.92 around 490.
                        EXPECT_NEAR(rows[i].value(), moment.value, 0.02 + std::abs(moment.value) * 0.01)
                            << "row " << i << " at " << moment.time << (isSingleFrame ? ", one frame" : "");
                    }
                }
            }
        }
    }
};
}  // namespace

TEST_F(ScreenMotionTest, PortraitsSlideAndLinesFlip) {
    auto* anim = AddAnimation<SelectRoleUIAnim>();
    anim->leftRolePos = {-500, 3};
    anim->rightRolePos = {500, 3};
    anim->realRolePos = {10, 3};
    RectTransform *previousPortrait = AddFieldNode(anim, "fakeRole"), *role = AddFieldNode(anim, "role");
    // The second argument marks the first showing: the role stands at its place at once and the
    // previous portrait waits on the left.
    anim->PlayRoleSlideAnim(true, true);
    Run(1);
    EXPECT_EQ(role->AnchoredPosition(), (Vec2{10, 3})) << "the first showing moves nothing";
    EXPECT_EQ(previousPortrait->AnchoredPosition(), (Vec2{-500, 3}));
    // Now both slide to the left within 0.5 s. The motion slows down towards its end: after half
    // the time three quarters of the way are done, 500 - 0.75 * 490 = 132.5.
    ExpectValues([&] { anim->PlayRoleSlideAnim(true, false); },
                 {{X(previousPortrait), {{0, 10}, {0.5, -500}}}, {X(role), {{0, 500}, {0.25, 132.5f}, {0.5, 10}}}});

    const RectTransform* lines[] = {AddFieldNode(anim, "lines"), AddFieldNode(anim, "lines"),
                                    AddFieldNode(anim, "lines")};
    int callCount = 0;
    // A line flips from -1 to 1 in 0.5 s, and the third one starts 0.1 s after the first. Until
    // then it keeps its scale of 1, hence the checks just before and just after 0.1 s. Halfway it
    // has reached -1 + 0.75 * 2 = 0.5. The callback comes at about 0.1 s, long before the lines
    // have finished.
    ExpectValues(
        [&] {
            // Reset here because ExpectValues plays twice and each round expects a single call.
            callCount = 0;
            anim->PlayInfoShowAnim([&] { ++callCount; });
        },
        {{ScaleY(lines[0]), {{0, -1}, {0.5, 1}}},
         {ScaleY(lines[2]), {{0.09, 1}, {0.1001, -1}, {0.35, 0.5f}, {0.6, 1}}},
         {[&] { return static_cast<float>(callCount); }, {{0.09, 0}, {0.11, 1}, {0.6, 1}}}});
}

TEST_F(ScreenMotionTest, DialogsTypeTheirText) {
    auto* anim = AddAnimation<WelcomeStarterUIAnim>();
    // These are the resting places. The button starts 50 below its own, the women 50 to the left
    // of theirs.
    anim->enterBtnPosY = -300;
    anim->womenPosX = 200;
    RectTransform *dark = AddFieldNode(anim, "darkImage"), *button = AddFieldNode(anim, "enterBtn"),
                  *women = AddFieldNode(anim, "women");
    RectTransform *card = AddFieldNode(anim, "bg"), *desc = AddFieldNode(anim, "desc");
    // The tags contain no x, so counting that letter gives the visible characters, 40 in all.
    const std::string fortyCharacters = "<b>" + std::string(40, 'x') + "</b>";
    const auto typedCount = [&] {  // number of characters that are typed already
        const std::string& text = desc->GetNode()->Get<Text>()->text;
        // The part not typed yet stands behind a color tag. When everything is typed there is no
        // such tag, and the search result is cut down to the length of the text.
        const auto hidden = text.find("<color");
        return static_cast<float>(std::count(text.begin(), text.begin() + std::min(hidden, text.size()), 'x'));
    };
    // Typing starts at 0.5 s and takes 0.03 s per character: 20 of them until 1.1 s, all 40 until
    // 1.7 s. The card overshoots before it settles: at 0.6 s, which is 60 percent of its time, it
    // is 9.94 above its place.
    ExpectValues([&] { anim->PlayShowAnim(fortyCharacters, true); },
                 {{typedCount, {{0.5, 0}, {1.1, 20}, {1.7, 40}}},
                  {GraphicAlpha(dark), {{0, 0}, {0.3, 0.8f}, {1.7, 0.8f}}},
                  {X(women), {{0.3, 150}, {0.8, 200}}},
                  {Y(button), {{0.6, -350}, {1.1, -300}}},
                  {GroupAlpha(button), {{0.6, 0}, {1.1, 1}}},
                  {Y(card), {{0.3, -100}, {0.6, 9.94f}, {0.8, 0}}}});
    // With false the background is dark from the start and typing begins 0.3 s sooner.
    ExpectValues([&] { anim->PlayShowAnim(fortyCharacters, false); },
                 {{typedCount, {{0.2, 0}, {0.8, 20}, {1.4, 40}}}, {GraphicAlpha(dark), {{0, 0.8f}, {1.4, 0.8f}}}});

    auto* guide = AddAnimation<LGNpcUIAnim>();
    for (const char* field : {"enterBtn", "women", "bg", "desc"}) AddFieldNode(guide, field);
    bool finished = false;
    // The callback waits for the last character: 0.2 s plus 40 times 0.03 s is 1.4 s, so it is
    // checked shortly before and after that.
    guide->PlayShowAnim([&] { finished = true; }, fortyCharacters);
    Run(1.39);
    EXPECT_FALSE(finished);
    Run(0.05);
    EXPECT_TRUE(finished);
}

TEST_F(ScreenMotionTest, OnlyLongMessagesScroll) {
    auto* anim = AddAnimation<MainUIAnim>();
    RectTransform* rect = AddFieldNode(anim, "message");
    // With the pivot at the left edge, x is the position where the text begins.
    rect->SetPivot({0, 0.5f});
    auto* text = rect->GetNode()->Get<Text>();
    // The text must keep its full width, since this decides whether it scrolls.
    text->fit = TextFit::RunOver;
    text->size = 14;  // letters are 7 wide
    // 69 letters of 7 units are 483 wide and stay where they are; one more makes 490, which
    // scrolls.
    text->text = std::string(69, 'x');
    anim->PlayGlobalMessageAnim();
    Run(1);
    EXPECT_EQ(rect->AnchoredPosition().x, 0) << "483 wide";
    text->text = std::string(70, 'x');
    // The text runs from 490 to -490 in 28 s, or 35 units per second: after 27.9 s it is at 490 -
    // 976.5 = -486.5. Then it starts again on the right and passes 0 at 42 s. The single frame of
    // 42 s must therefore get past the restart as well.
    ExpectValues([&] { anim->PlayGlobalMessageAnim(); },
                 {{X(rect), {{0, 490}, {14, 0}, {27.9, -486.5f}, {28.01, 490}, {42, 0}}}});
    text->size = 200;  // ten 16-bit units, but only five characters
    text->text = "\U0001F3CC\U0001F3CC\U0001F3CC\U0001F3CC\U0001F3CC";
    // The start is still 490, but the large text moves faster: 495 units in 2.5 s, where the one
    // before covered 87.5.
    ExpectValues([&] { anim->PlayGlobalMessageAnim(); }, {{X(rect), {{0, 490}, {2.5, -5}}}});
}

TEST_F(ScreenMotionTest, PartsOfCareerPagesAppearInOrder) {
    auto* user = AddAnimation<UserUIAnim>();
    RectTransform *prestige = AddFieldNode(user, "prestige"), *match = AddFieldNode(user, "matchInfo"),
                  *rows = AddFieldNode(user, "abilitys");
    const RectTransform* masks[] = {AddFieldNode(user, "masks"), AddFieldNode(user, "masks"),
                                    AddFieldNode(user, "masks")};
    const auto lines = AddChildren(rows, 3);
    // Prestige and match info each rise by 100 within 0.5 s, the second 0.1 s later. The third
    // line still waits at 720, one screen width to the right, when 0.06 s have passed.
    ExpectValues([&] { user->PlayShowAnim(); }, {{Y(prestige), {{0, -384}, {0.5, -284}}},
                                                 {Y(match), {{0.1, -601}, {0.6, -501}}},
                                                 {GroupAlpha(match), {{0.1, 0}, {0.4, 1}}},
                                                 {[&] { return masks[2]->Width(); }, {{0.2, 0}, {0.5, 220}}},
                                                 {X(lines[2]), {{0.06, 720}, {0.56, 360}}}});

    auto* train = AddAnimation<TrainUIAnim>();
    for (const char* field : {"normalTrain", "specialTrainAddBtn"}) AddFieldNode(train, field);
    const RectTransform *icon = AddFieldNode(train, "sepcialTrainIconBg"),
                        *strip = AddFieldNode(train, "specialTrainBg"),
                        *title = AddFieldNode(train, "specialTrainTitle"), *days = AddFieldNode(train, "leftDays");
    AddFieldNode(train, "specialTrainDesc");
    const auto* card = AddFieldNode(train, "personTrainItem")->GetNode()->Get<FakeItem>();
    // The steps follow each other: the icon grows, then the strip unrolls from 0.38 to 0.68 s, and
    // once it is open the title and the days fade in together.
    ExpectValues([&] { train->PlayShowAnim(); }, {{ScaleY(icon), {{0.1, 0}, {0.3, 1}}},
                                                  {[&] { return strip->Width(); }, {{0.38, 0}, {0.68, 571}}},
                                                  {GraphicAlpha(title), {{0.68, 0}, {0.98, 1}}},
                                                  {GroupAlpha(days), {{0.68, 0}, {0.98, 1}}}});
    // The page doesn't move the card itself but passes it a delay, which the fake item has noted.
    EXPECT_EQ(card->delay, 0.1f);

    auto* create = AddAnimation<CreateUIAnim>();
    const RectTransform* map = AddFieldNode(create, "countryMask");
    const RectTransform* styles[] = {AddFieldNode(create, "selectStrategyItems"),
                                     AddFieldNode(create, "selectStrategyItems")};
    // The page shrinks the strategy items to 0 and leaves it to them to appear. The fake doesn't
    // do so, which is why the scale is still 0 at the end.
    ExpectValues([&] { create->PlayAnim(); },
                 {{[&] { return map->Width(); }, {{0, 0}, {0.8, 680}}}, {ScaleY(styles[1]), {{0, 0}, {0.8, 0}}}});
    EXPECT_EQ(styles[1]->GetNode()->Get<FakeItem>()->delay, 0.2f);
    // Any node on the page will do here, so a field of the user page lends one. The animation gets
    // the portrait as an argument.
    RectTransform* portrait = AddFieldNode(user, "masks");
    // The portrait waits for 0.2 s at 60 + 720 = 780, one screen width to the right of its target,
    // and then takes 0.7 s.
    ExpectValues([&] { create->PlaySelectPlayerIconAnim(portrait, {60, 5}, 0.7f, 0.2f); },
                 {{X(portrait), {{0, 780}, {0.2, 780}, {0.9, 60}}}});
}

TEST_F(ScreenMotionTest, RewardsAppearOneByOne) {
    auto* anim = AddAnimation<ObtainItemsUIAnim>();
    const RectTransform *panel = AddFieldNode(anim, "panel"), *title = AddFieldNode(anim, "title");
    // The items' parent isn't bound yet at this point, and the call must cope with that.
    anim->ShowAnim();  // without items
    const auto items = AddChildren(AddFieldNode(anim, "itemsParent"), 3);
    // The hidden item leaves no gap: the third starts to appear at 0.7 s, right when the first is
    // done.
    items[1]->GetNode()->SetActive(false);
    ExpectValues([&] { anim->ShowAnim(); }, {{GraphicAlpha(panel), {{0, 0}, {0.1, 1}}},
                                             {X(title), {{0, 856}, {0.2, -170.5f}}},
                                             {GroupAlpha(items[0]), {{0, 0}, {0.5, 0}, {0.7, 1}}},
                                             {GroupAlpha(items[2]), {{0.7, 0}, {0.9, 1}}}});

    auto* daily = AddAnimation<LGDailyRewardUIAnim>();
    AddFieldNode(daily, "panel");
    const RectTransform* claim = AddFieldNode(daily, "claimBtn");
    // Hidden on purpose, because the animation has to switch the button on by itself, as the last
    // check of this test expects.
    claim->GetNode()->SetActive(false);
    const auto today = AddChildren(page, 3), next = AddChildren(page, 3);
    std::vector<Node*> rewards[2];
    for (int i = 0; i < 3; ++i) {
        rewards[0].push_back(today[i]->GetNode());
        rewards[1].push_back(next[i]->GetNode());
    }
    rewards[0][1]->SetActive(false);
    rewards[1][1]->SetActive(false);
    // The rewards come to rest at different sizes, 0.93 for the first list and 0.86 for the
    // second, not at 1. The last reward of the second list isn't animated and keeps its full size
    // throughout.
    ExpectValues([&] { daily->PlayAnim(rewards[0], rewards[1]); }, {{ScaleY(today[0]), {{0.2, 0}, {0.5, 0.93f}}},
                                                                    {ScaleY(today[2]), {{0.3, 0}, {0.6, 0.93f}}},
                                                                    {ScaleY(next[0]), {{0.2, 0}, {0.5, 0.86f}}},
                                                                    {ScaleY(next[2]), {{0, 1}, {1, 1}}},
                                                                    {ScaleY(claim), {{0.3, 0}, {0.6, 1}}}});
    EXPECT_TRUE(claim->GetNode()->IsActive());
}

TEST_F(ScreenMotionTest, PartsOfResultPagesAppearInOrder) {
    auto* honor = AddAnimation<HonorGetUIAnim>();
    for (const char* field : {"lightBg", "bg", "title"}) AddFieldNode(honor, field);
    const RectTransform *trophy = AddFieldNode(honor, "trophyBg"), *icon = AddFieldNode(honor, "trophyIcon"),
                        *line = AddFieldNode(honor, "lightLineBg"), *content = AddFieldNode(honor, "content");
    // The trophy turns fast at first: after half of its 0.5 s a quarter of the 60 degrees is left.
    // The icon does the opposite and has shrunk by only 0.06 of its 2 by then. The line and the
    // content don't start until 0.25 s.
    ExpectValues([&] { honor->PlayShowAnim(); }, {{[&] { return trophy->Rotation(); }, {{0, 60}, {0.25, 15}, {0.5, 0}}},
                                                  {ScaleY(icon), {{0, 3}, {0.25, 2.94f}, {0.5, 1}}},
                                                  {ScaleY(line), {{0.25, 0}, {0.75, 1}}},
                                                  {GraphicAlpha(content), {{0.25, 0}, {0.75, 1}}}});

    auto* choice = AddAnimation<RandomChoseUIAnim>();
    choice->btnPosY = 20;
    AddFieldNode(choice, "panel");
    const RectTransform* buttons[] = {AddFieldNode(choice, "choseBtns"), AddFieldNode(choice, "choseBtns"),
                                      AddFieldNode(choice, "choseBtns")};
    // The button in the middle is hidden while the ones around it are checked.
    buttons[1]->GetNode()->SetActive(false);
    // The buttons rise by 50 to btnPosY, from -30 to 20, in 0.2 s each. The third starts 0.1 s
    // after the first.
    ExpectValues([&] { choice->PlayShowAnim(); },
                 {{Y(buttons[0]), {{0.1, -30}, {0.3, 20}}}, {Y(buttons[2]), {{0.2, -30}, {0.4, 20}}}});

    auto* holes = AddAnimation<BattleEighteenHolesUIAnim>();
    const RectTransform *points = AddFieldNode(holes, "pointBg"), *results = AddFieldNode(holes, "resultParent");
    RectTransform* row = AddFieldNode(choice, "choseBtns");
    ExpectValues([&] { holes->ShowScoreboardAnim(); },
                 {{X(points), {{0, 720}, {0.8, 0}}}, {X(results), {{0.2, 720}, {1, 0}}}});
    // The arguments are the duration and the delay: the row rises from 0.1 to 0.7 s, but is fully
    // opaque at 0.5 s already.
    ExpectValues([&] { holes->ShowResultPersonalItemAnim(row, 0.6f, 0.1f); },
                 {{Y(row), {{0.1, -100}, {0.7, 0}}}, {GroupAlpha(row), {{0.1, 0}, {0.5, 1}}}});

    auto* champion = AddAnimation<CGLPersonlChampionUIAnim>();
    const auto* header = AddFieldNode(champion, "battleComTopInfoItem")->GetNode()->Get<FakeItem>();
    const RectTransform *name = AddFieldNode(champion, "championNode"), *grade = AddFieldNode(champion, "myGrade");
    // The grade follows the name after 0.2 s. Both rise by 100 within one second.
    ExpectValues(
        [&] { champion->PlayShowAnim(); },
        {{Y(name), {{0, -483}, {1, -383}}}, {Y(grade), {{0.2, -787}, {1.2, -687}}}, {GroupAlpha(grade), {{0.9, 1}}}});
    // The item starts at once. It did get the call, or the delay would still be -1.
    EXPECT_EQ(header->delay, 0);

    auto* promotion = AddAnimation<CGLPromotionUIAnim>();
    AddFieldNode(promotion, "topInfoItem");
    const RectTransform* next = AddFieldNode(promotion, "nextBtn");
    const auto players = AddChildren(AddFieldNode(promotion, "promotionPlayers"), 3);
    const auto teams = AddChildren(AddFieldNode(promotion, "promotionTeams"), 2);
    // Rows grow in 0.3 s each and start one after the other: the second team at 0.1 s, the third
    // player at 0.2 s.
    ExpectValues([&] { promotion->PlayShowAnim(); }, {{Y(next), {{0.3, -50}, {0.8, 0}}},
                                                      {ScaleY(players[2]), {{0.2, 0}, {0.5, 1}}},
                                                      {ScaleY(teams[1]), {{0.1, 0}, {0.4, 1}}}});
}
