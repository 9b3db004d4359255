// The hand that points at the Next button, on a home page with little else.
#include <gtest/gtest.h>

#include "career/Golfer.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "career/lobby/screens/MainUIGuide.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/scene/Scene.h"
#include "engine/template/Templates.h"
#include "facade/CareerStep.h"

// The guide lifts the button out of its panel and puts it under its own root, so that the button
// stays above the dark image. While lifted it must not move on the screen, and a press has to
// return it to its old place in the panel.
TEST(NextButtonGuide, RaisesTheButtonAndRestoresItWhenPressed) {
    Golfer golfer;
    Files::UseDisk(nullptr);
    RegisterGuideManager();
    RegisterCanvasClasses();
    RegisterTemplateClasses();
    RegisterLobbyScreens();
    Canvas::SetWindowSize(720, 1280);
    // The guide's references are paths from its own node, hence the "../" before the panel. It
    // starts inactive and waits to be triggered.
    Node* const home = Templates::MakeFromText(
        R"(<Node>
             <Component class="RegGuideUI" guideBase="guide"/>
             <Node name="panel" x="200" bottom="240" width="200" height="200">
               <Button name="next" x="10" y="-20" width="160" height="100"/>
             </Node>
             <Node name="guide" active="false">
               <Component class="MainUIGuide" darkImage="dark" buttonRoot="root" handPos="hand" nextPanel="../panel"
                          nextBtn="../panel/next" guideCircleImage="circle" handImage="hand"/>
               <Image name="dark"/><Node name="root"/><Image name="circle"/><Image name="hand"/>
             </Node>
           </Node>)",
        Canvas::Main().Content()->GetNode());
    Scene::RunFrame(0.02);
    Node* const guide = home->Find("guide");
    auto* const button = home->Find("panel/next")->Get<Button>();
    RectTransform* const rect = RectTransform::Of(button->GetNode());
    // The world box does not depend on the parent, so it can be compared while the button is
    // lifted. The anchored position is relative to the parent and is compared after the return.
    const Box initialBox = rect->WorldBox();
    const Vec2 initialPosition = rect->AnchoredPosition();

    golfer.Account().starterGuideStep = 0;
    GameLogic::Guide().FinishStarterGuide(GameLogic::GuideType::WelcomeWindow);  // starts the next step, the hand
    // These 1.2 seconds are enough for the hand to fade in completely.
    for (int frame = 0; frame < 60; ++frame) Scene::RunFrame(0.02);
    EXPECT_EQ(rect->ParentRect()->GetNode()->Name(), "root");
    EXPECT_EQ(rect->WorldBox(), initialBox);
    EXPECT_FLOAT_EQ(guide->Find("hand")->Get<Image>()->color->a, 1);

    // Lost connections hide the home page. The next golfer may not need the hand.
    home->SetActive(false);
    home->SetActive(true);
    // Asks for the guide's own switch, because the home page around it is active again.
    EXPECT_FALSE(guide->IsActiveSelf());
    GameLogic::Guide().ForceTrigGuide(GameLogic::GuideType::GuideNextButton);
    EXPECT_EQ(rect->ParentRect()->GetNode()->Name(), "root");
    // The window becomes taller while the button is lifted. A world position remembered from
    // before would now be wrong, while the position within the panel still holds.
    Canvas::SetWindowSize(720, 1560);
    Scene::RunFrame(0.02);

    // The press starts a career step, which must end before the account can be changed.
    button->onClick.Attach([] { CareerStep::Start([] {}); });
    button->Click();
    EXPECT_FALSE(guide->IsActiveSelf());
    EXPECT_EQ(rect->ParentRect()->GetNode()->Name(), "panel");
    EXPECT_EQ(rect->AnchoredPosition(), initialPosition) << "even if the window has changed its size meanwhile";
    CareerStep::Finish();
    EXPECT_EQ(golfer.Account().starterGuideStep, 9999);
    Scene::Clear();
}
