// Entrance animations of screens, on bare nodes: where things are at which time, in small frames and in a huge one.
#include "engine/canvas/CanvasFixture.h"
#include "ui/common/shows/DialogAnimations.h"
#include "ui/common/shows/LobbyAnimations.h"
#include "ui/common/shows/ResultAnimations.h"

namespace {
struct Moment {
    double time;
    float value;
};

class Card final : public AnimatedItem {
public:
    float delay = -1;
    void PlayShowAnim(float after) override { delay = after; }
};

class ScreenMotionTest : public CanvasTest {
protected:
    template <class T>
    T* Make() {
        return page->GetNode()->Add<T>();
    }
    // Makes a node for a field of the component. It has an Image, a Button, a Group and a Card or, if the field takes
    // none of them, only a Text.
    RectTransform* Part(Component* component, const char* field, RectTransform* parent = nullptr) {
        RectTransform* rect = RectTransform::Create(field, (parent ? parent : page)->GetNode(), {100, 50});
        Node* node = rect->GetNode();
        node->Add<Image>();
        node->Add<Button>();
        node->Add<Group>();
        node->Add<Card>();
        if (component->FindField(field)->Bind(node)) return rect;
        node->Destroy();
        rect = RectTransform::Create(field, page->GetNode(), {100, 50});
        rect->GetNode()->Add<Text>();
        EXPECT_TRUE(component->FindField(field)->Bind(rect->GetNode())) << field;
        return rect;
    }
    std::vector<RectTransform*> Children(RectTransform* parent, int count) {
        std::vector<RectTransform*> made;
        for (int i = 0; i < count; ++i) made.push_back(RectTransform::Create("Child", parent->GetNode(), {10, 10}));
        return made;
    }
    static void Run(double seconds, double step = 1 / 60.0) {
        for (double done = 0; done < seconds - 1e-9; done += step) Scene::RunFrame(std::min(step, seconds - done));
    }
    static std::function<float()> X(const RectTransform* rect) {
        return [rect] { return rect->AnchoredPosition().x; };
    }
    static std::function<float()> Y(const RectTransform* rect) {
        return [rect] { return rect->AnchoredPosition().y; };
    }
    static std::function<float()> High(const RectTransform* rect) {
        return [rect] { return rect->Scale().y; };
    }
    static std::function<float()> Fade(const RectTransform* rect) {
        return [rect] { return Group::Of(rect->GetNode())->alpha.Get(); };
    }
    static std::function<float()> Tint(const RectTransform* rect) {
        return [rect] { return rect->GetNode()->Get<Graphic>()->Alpha(); };
    }

    struct Row {
        std::function<float()> value;
        std::vector<Moment> moments;
    };
    // Plays twice: in small frames, checking all moments, and in a single frame, checking the last ones.
    void Expect(const std::function<void()>& play, const std::vector<Row>& rows) {
        std::vector<double> times;
        for (const Row& row : rows) {
            for (const Moment& moment : row.moments) times.push_back(moment.time);
        }
        std::sort(times.begin(), times.end());
        for (const bool huge : {false, true}) {
            play();
            Scene::RunFrame(0);
            double now = 0;
            for (const double time : huge ? std::vector{times.back()} : times) {
                huge ? Scene::RunFrame(time) : Run(time - now);
                now = time;
                for (std::size_t i = 0; i < rows.size(); ++i) {
                    for (const Moment& moment : rows[i].moments) {
                        if (huge ? &moment != &rows[i].moments.back() : moment.time != time) continue;
                        EXPECT_NEAR(rows[i].value(), moment.value, 0.02 + std::abs(moment.value) * 0.01)
                            << "row " << i << " at " << moment.time << (huge ? ", one frame" : "");
                    }
                }
            }
        }
    }
};
}  // namespace

TEST_F(ScreenMotionTest, PortraitsSlideAndLinesFlip) {
    auto* anim = Make<SelectRoleUIAnim>();
    anim->leftRolePos = {-500, 3};
    anim->rightRolePos = {500, 3};
    anim->realRolePos = {10, 3};
    RectTransform *old = Part(anim, "fakeRole"), *role = Part(anim, "role");
    anim->PlayRoleSlideAnim(true, true);
    Run(1);
    EXPECT_EQ(role->AnchoredPosition(), (Vec2{10, 3})) << "the first showing moves nothing";
    EXPECT_EQ(old->AnchoredPosition(), (Vec2{-500, 3}));
    Expect([&] { anim->PlayRoleSlideAnim(true, false); },
           {{X(old), {{0, 10}, {0.5, -500}}}, {X(role), {{0, 500}, {0.25, 132.5f}, {0.5, 10}}}});

    const RectTransform* lines[] = {Part(anim, "lines"), Part(anim, "lines"), Part(anim, "lines")};
    int shown = 0;
    Expect(
        [&] {
            shown = 0;
            anim->PlayInfoShowAnim([&] { ++shown; });
        },
        {{High(lines[0]), {{0, -1}, {0.5, 1}}},
         {High(lines[2]), {{0.09, 1}, {0.1001, -1}, {0.35, 0.5f}, {0.6, 1}}},
         {[&] { return static_cast<float>(shown); }, {{0.09, 0}, {0.11, 1}, {0.6, 1}}}});
}

TEST_F(ScreenMotionTest, DialogsTypeTheirText) {
    auto* anim = Make<WelcomeStarterUIAnim>();
    anim->enterBtnPosY = -300;
    anim->womenPosX = 200;
    RectTransform *dark = Part(anim, "darkImage"), *button = Part(anim, "enterBtn"), *women = Part(anim, "women");
    RectTransform *card = Part(anim, "bg"), *desc = Part(anim, "desc");
    const std::string forty = "<b>" + std::string(40, 'x') + "</b>";
    const auto typed = [&] {  // number of characters that are typed already
        const std::string& text = desc->GetNode()->Get<Text>()->text;
        const auto hidden = text.find("<color");
        return static_cast<float>(std::count(text.begin(), text.begin() + std::min(hidden, text.size()), 'x'));
    };
    Expect([&] { anim->PlayShowAnim(forty, true); }, {{typed, {{0.5, 0}, {1.1, 20}, {1.7, 40}}},
                                                      {Tint(dark), {{0, 0}, {0.3, 0.8f}, {1.7, 0.8f}}},
                                                      {X(women), {{0.3, 150}, {0.8, 200}}},
                                                      {Y(button), {{0.6, -350}, {1.1, -300}}},
                                                      {Fade(button), {{0.6, 0}, {1.1, 1}}},
                                                      {Y(card), {{0.3, -100}, {0.6, 9.94f}, {0.8, 0}}}});
    Expect([&] { anim->PlayShowAnim(forty, false); },
           {{typed, {{0.2, 0}, {0.8, 20}, {1.4, 40}}}, {Tint(dark), {{0, 0.8f}, {1.4, 0.8f}}}});

    auto* guide = Make<LGNpcUIAnim>();
    for (const char* field : {"enterBtn", "women", "bg", "desc"}) Part(guide, field);
    bool finished = false;
    guide->PlayShowAnim([&] { finished = true; }, forty);
    Run(1.39);
    EXPECT_FALSE(finished);
    Run(0.05);
    EXPECT_TRUE(finished);
}

TEST_F(ScreenMotionTest, OnlyLongMessagesScroll) {
    auto* anim = Make<MainUIAnim>();
    RectTransform* rect = Part(anim, "message");
    rect->SetPivot({0, 0.5f});
    auto* text = rect->GetNode()->Get<Text>();
    text->fit = TextFit::RunOver;
    text->size = 14;  // letters are 7 wide
    text->text = std::string(69, 'x');
    anim->PlayGlobalMessageAnim();
    Run(1);
    EXPECT_EQ(rect->AnchoredPosition().x, 0) << "483 wide";
    text->text = std::string(70, 'x');
    Expect([&] { anim->PlayGlobalMessageAnim(); },
           {{X(rect), {{0, 490}, {14, 0}, {27.9, -486.5f}, {28.01, 490}, {42, 0}}}});
    text->size = 200;  // ten 16-bit units, but only five characters
    text->text = "\U0001F3CC\U0001F3CC\U0001F3CC\U0001F3CC\U0001F3CC";
    Expect([&] { anim->PlayGlobalMessageAnim(); }, {{X(rect), {{0, 490}, {2.5, -5}}}});
}

TEST_F(ScreenMotionTest, PartsOfCareerPagesAppearInOrder) {
    auto* user = Make<UserUIAnim>();
    RectTransform *prestige = Part(user, "prestige"), *match = Part(user, "matchInfo"), *rows = Part(user, "abilitys");
    const RectTransform* masks[] = {Part(user, "masks"), Part(user, "masks"), Part(user, "masks")};
    const auto lines = Children(rows, 3);
    Expect([&] { user->PlayShowAnim(); }, {{Y(prestige), {{0, -384}, {0.5, -284}}},
                                           {Y(match), {{0.1, -601}, {0.6, -501}}},
                                           {Fade(match), {{0.1, 0}, {0.4, 1}}},
                                           {[&] { return masks[2]->Width(); }, {{0.2, 0}, {0.5, 220}}},
                                           {X(lines[2]), {{0.06, 720}, {0.56, 360}}}});

    auto* train = Make<TrainUIAnim>();
    for (const char* field : {"normalTrain", "specialTrainAddBtn"}) Part(train, field);
    const RectTransform *icon = Part(train, "sepcialTrainIconBg"), *strip = Part(train, "specialTrainBg"),
                        *title = Part(train, "specialTrainTitle"), *days = Part(train, "leftDays");
    Part(train, "specialTrainDesc");
    const auto* card = Part(train, "personTrainItem")->GetNode()->Get<Card>();
    Expect([&] { train->PlayShowAnim(); }, {{High(icon), {{0.1, 0}, {0.3, 1}}},
                                            {[&] { return strip->Width(); }, {{0.38, 0}, {0.68, 571}}},
                                            {Tint(title), {{0.68, 0}, {0.98, 1}}},
                                            {Fade(days), {{0.68, 0}, {0.98, 1}}}});
    EXPECT_EQ(card->delay, 0.1f);

    auto* create = Make<CreateUIAnim>();
    const RectTransform* map = Part(create, "countryMask");
    const RectTransform* styles[] = {Part(create, "selectStrategyItems"), Part(create, "selectStrategyItems")};
    Expect([&] { create->PlayAnim(); },
           {{[&] { return map->Width(); }, {{0, 0}, {0.8, 680}}}, {High(styles[1]), {{0, 0}, {0.8, 0}}}});
    EXPECT_EQ(styles[1]->GetNode()->Get<Card>()->delay, 0.2f);
    RectTransform* portrait = Part(user, "masks");
    Expect([&] { create->PlaySelectPlayerIconAnim(portrait, {60, 5}, 0.7f, 0.2f); },
           {{X(portrait), {{0, 780}, {0.2, 780}, {0.9, 60}}}});
}

TEST_F(ScreenMotionTest, RewardsAppearOneByOne) {
    auto* anim = Make<ObtainItemsUIAnim>();
    const RectTransform *panel = Part(anim, "panel"), *title = Part(anim, "title");
    anim->ShowAnim();  // without items
    const auto items = Children(Part(anim, "itemsParent"), 3);
    items[1]->GetNode()->SetActive(false);
    Expect([&] { anim->ShowAnim(); }, {{Tint(panel), {{0, 0}, {0.1, 1}}},
                                       {X(title), {{0, 856}, {0.2, -170.5f}}},
                                       {Fade(items[0]), {{0, 0}, {0.5, 0}, {0.7, 1}}},
                                       {Fade(items[2]), {{0.7, 0}, {0.9, 1}}}});

    auto* daily = Make<LGDailyRewardUIAnim>();
    Part(daily, "panel");
    const RectTransform* claim = Part(daily, "claimBtn");
    claim->GetNode()->SetActive(false);
    const auto today = Children(page, 3), next = Children(page, 3);
    std::vector<Node*> rewards[2];
    for (int i = 0; i < 3; ++i) {
        rewards[0].push_back(today[i]->GetNode());
        rewards[1].push_back(next[i]->GetNode());
    }
    rewards[0][1]->SetActive(false);
    rewards[1][1]->SetActive(false);
    Expect([&] { daily->PlayAnim(rewards[0], rewards[1]); }, {{High(today[0]), {{0.2, 0}, {0.5, 0.93f}}},
                                                              {High(today[2]), {{0.3, 0}, {0.6, 0.93f}}},
                                                              {High(next[0]), {{0.2, 0}, {0.5, 0.86f}}},
                                                              {High(next[2]), {{0, 1}, {1, 1}}},
                                                              {High(claim), {{0.3, 0}, {0.6, 1}}}});
    EXPECT_TRUE(claim->GetNode()->Active());
}

TEST_F(ScreenMotionTest, PartsOfResultPagesAppearInOrder) {
    auto* honor = Make<HonorGetUIAnim>();
    for (const char* field : {"lightBg", "bg", "title"}) Part(honor, field);
    const RectTransform *trophy = Part(honor, "trophyBg"), *icon = Part(honor, "trophyIcon"),
                        *line = Part(honor, "lightLineBg"), *content = Part(honor, "content");
    Expect([&] { honor->PlayShowAnim(); }, {{[&] { return trophy->Rotation(); }, {{0, 60}, {0.25, 15}, {0.5, 0}}},
                                            {High(icon), {{0, 3}, {0.25, 2.94f}, {0.5, 1}}},
                                            {High(line), {{0.25, 0}, {0.75, 1}}},
                                            {Tint(content), {{0.25, 0}, {0.75, 1}}}});

    auto* choice = Make<RandomChoseUIAnim>();
    choice->btnPosY = 20;
    Part(choice, "panel");
    const RectTransform* buttons[] = {Part(choice, "choseBtns"), Part(choice, "choseBtns"), Part(choice, "choseBtns")};
    buttons[1]->GetNode()->SetActive(false);
    Expect([&] { choice->PlayShowAnim(); },
           {{Y(buttons[0]), {{0.1, -30}, {0.3, 20}}}, {Y(buttons[2]), {{0.2, -30}, {0.4, 20}}}});

    auto* holes = Make<BattleEighteenHolesUIAnim>();
    const RectTransform *points = Part(holes, "pointBg"), *results = Part(holes, "resultParent");
    RectTransform* row = Part(choice, "choseBtns");
    Expect([&] { holes->ShowScoreboardAnim(); },
           {{X(points), {{0, 720}, {0.8, 0}}}, {X(results), {{0.2, 720}, {1, 0}}}});
    Expect([&] { holes->ShowResultPersonalItemAnim(row, 0.6f, 0.1f); },
           {{Y(row), {{0.1, -100}, {0.7, 0}}}, {Fade(row), {{0.1, 0}, {0.5, 1}}}});

    auto* champion = Make<CGLPersonlChampionUIAnim>();
    const auto* header = Part(champion, "battleComTopInfoItem")->GetNode()->Get<Card>();
    const RectTransform *name = Part(champion, "championNode"), *grade = Part(champion, "myGrade");
    Expect([&] { champion->PlayShowAnim(); },
           {{Y(name), {{0, -483}, {1, -383}}}, {Y(grade), {{0.2, -787}, {1.2, -687}}}, {Fade(grade), {{0.9, 1}}}});
    EXPECT_EQ(header->delay, 0);

    auto* promotion = Make<CGLPromotionUIAnim>();
    Part(promotion, "topInfoItem");
    const RectTransform* next = Part(promotion, "nextBtn");
    const auto players = Children(Part(promotion, "promotionPlayers"), 3);
    const auto teams = Children(Part(promotion, "promotionTeams"), 2);
    Expect([&] { promotion->PlayShowAnim(); }, {{Y(next), {{0.3, -50}, {0.8, 0}}},
                                                {High(players[2]), {{0.2, 0}, {0.5, 1}}},
                                                {High(teams[1]), {{0.1, 0}, {0.4, 1}}}});
}
