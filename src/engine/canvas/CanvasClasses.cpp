/*
 * Hands the component types of the canvas to the Classes registry, with one Classes::Add call for
 * each type.
 */
#include "engine/canvas/CanvasClasses.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Confetti.h"
#include "engine/canvas/CurveLine.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Shapes.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/scene/Classes.h"

// Classes::Add is instantiated with each type, so the header that defines the type must be
// included above. Types such as RawImage, ToggleGroup and LayoutItem have no include of their own
// name and come in through another one. To be found by name, a new component needs a line here
// too.
void RegisterCanvasClasses() {
    Classes::Add<Canvas>();
    Classes::Add<Group>();
    Classes::Add<Mask>();
    Classes::Add<Image>();
    Classes::Add<RawImage>();
    Classes::Add<Polygon>();
    Classes::Add<LightBeam>();
    Classes::Add<CurveLine>();
    Classes::Add<Text>();
    Classes::Add<Button>();
    Classes::Add<Toggle>();
    Classes::Add<ToggleGroup>();
    Classes::Add<Slider>();
    Classes::Add<InputField>();
    Classes::Add<ScrollView>();
    Classes::Add<List>();
    Classes::Add<Row>();
    Classes::Add<Column>();
    Classes::Add<Grid>();
    Classes::Add<LayoutItem>();
    Classes::Add<ClipPlayer>();
    Classes::Add<Confetti>();
}
