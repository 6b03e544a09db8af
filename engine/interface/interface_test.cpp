#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/temporary_folder.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/pointer_trigger.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/interface/touches.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/renderer.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/testing/expected_mistake.h"

namespace Engine {
namespace {

class Popup : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Frame, OnSameObject{});
    fields("_title", Title);
    fields("_okButton", Ok);
    fields("_rows", Rows, Count{12});
  }
  void ArrangeTemplate() override { Ok->Clicked.Wire(*this, &Popup::Accept); }
  void Accept() { Accepted++; }

  Ref<Canvas> Frame;
  Ref<Text> Title;
  Ref<Button> Ok;
  std::vector<Ref<Button>> Rows;
  int Accepted = 0;
};

class InterfaceTest : public testing::Test {
 protected:
  World _world;
};

TEST_F(InterfaceTest, ABuiltTemplateCanBeTappedEverywhere) {
  Popup& popup = Instantiate(Template<Popup>());
  int clicks = 0;
  for (const Ref<Button>& row : popup.Rows) row->Clicked.Add([&clicks] { clicks++; });
  for (const Ref<Button>& row : popup.Rows) Tap(row);
  EXPECT_EQ(clicks, 12);

  Popup& other = Instantiate(Template<Popup>());
  Tap(other.Ok);
  other.Ok->Clicked.Clear();
  Tap(other.Ok);
  EXPECT_EQ(other.Accepted, 2) << "wired operations point into the copy and survive a clear";
  EXPECT_EQ(popup.Accepted, 0);
}

class Journal : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Frame, OnSameObject{});
    fields("_pages", Pages, Count{5});
    fields("_coinsText", Coins);
    fields("_closeButton", Close);
    fields("_title", Title);
  }
  Ref<Canvas> Frame;
  std::vector<Ref<Button>> Pages;
  Ref<Text> Coins, Title;
  Ref<Button> Close;
};

TEST_F(InterfaceTest, PartsStandWhereTheirNamesOrALayoutPutThem) {
  const auto placeOf = [](const Component& part) { return RectOf(part).WorldRectangle().Centre(); };
  const Journal& journal = Instantiate(Template<Journal>());
  EXPECT_GT(placeOf(*journal.Title).Y, placeOf(*journal.Pages[0]).Y);
  EXPECT_GT(placeOf(*journal.Close).X, 900);

  World other;
  TemporaryFolder package;
  other.Set(std::make_shared<Directories>(package, package, package));
  package.Write("layouts/Journal.txt",
                "# Pages to turn\n"
                "top left: _closeButton _coinsText\n"
                "left:     _pages\n"
                "nowhere:  _title _gone\n");
  const ExpectedMistake mistake("A layout can't place _gone");
  const ExpectedMistake another("A layout can't place _title");
  const Journal& laidOut = Instantiate(Template<Journal>());
  EXPECT_LT(placeOf(*laidOut.Close).X, 200);
  EXPECT_GT(placeOf(*laidOut.Coins).X, placeOf(*laidOut.Close).X);
  for (const Ref<Button>& page : laidOut.Pages) EXPECT_LT(placeOf(*page).X, 200);
  EXPECT_EQ(WhatBlocksTap(*laidOut.Pages[2]), "");
}

TEST_F(InterfaceTest, PagesKeepClearOfTheScreensCutouts) {
  _world.Get<Device>().Screen.SafeInsets = {.Top = 80, .Bottom = 60, .Left = 20};
  const Journal& journal = Instantiate(Template<Journal>());
  Canvas& canvas = _world.AddObject("Page").Add<Canvas>();
  canvas.SetMode(RenderMode::Overlay);
  _world.Step();
  EXPECT_EQ(canvas.Rect().WorldRectangle(), (Rectangle{20, 60, 1060, 2200}));
  EXPECT_LT(RectOf(*journal.Close).WorldRectangle().Top(), 2260);
  EXPECT_EQ(WhatBlocksTap(*journal.Close), "");
}

class Questionnaire : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_panel", Panel, OnSameObject{});
    fields("_title", Title);
    fields("_answers", Answers, Count{30});
    fields("_sendButton", Send);
  }
  Ref<Engine::Panel> Panel;
  Ref<Text> Title;
  std::vector<Ref<Toggle>> Answers;
  Ref<Button> Send;
};

TEST_F(InterfaceTest, ADialogTooHighForTheScreenScrollsBetweenHeadingAndFoot) {
  const Questionnaire& dialog = Instantiate(Template<Questionnaire>());
  _world.Step();
  const auto topOf = [](const Component& part) { return RectOf(part).WorldRectangle().Top(); };
  const Toggle &first = *dialog.Answers.front(), &last = *dialog.Answers.back();
  EXPECT_LT(topOf(dialog), InterfaceSystem::Of(_world).ScreenSize.Y);
  EXPECT_EQ(WhatBlocksTap(first), "");
  EXPECT_NE(WhatBlocksTap(last), "") << "it is scrolled out";
  const float title = topOf(*dialog.Title), send = topOf(*dialog.Send);

  const Vector2 middle = RectOf(*dialog.Answers[3]).WorldRectangle().Centre();
  Drag(middle, middle + Vector2{0, 300});
  EXPECT_NE(WhatBlocksTap(first), "");
  InterfaceInput::Of(_world).MoveTo(middle);
  for (int i = 0; i < 100; i++) InterfaceInput::Of(_world).Scroll({0, -1});
  EXPECT_EQ(WhatBlocksTap(last), "");
  _world.Step();
  EXPECT_EQ(topOf(*dialog.Title), title);
  EXPECT_EQ(topOf(*dialog.Send), send);

  for (size_t i = 3; i < dialog.Answers.size(); i++) dialog.Answers[i]->Owner().SetActive(false);
  _world.Step(60, 0.02f);
  EXPECT_EQ(WhatBlocksTap(first), "") << "it fits again, and is back in its place";
  const float before = topOf(first);
  const Vector2 place = RectOf(first).WorldRectangle().Centre();
  Drag(place, place + Vector2{0, 300});
  EXPECT_EQ(topOf(first), before) << "there is nothing to scroll";
}

// A scroll view with parts of its own beside the content, rows made by code, and far too many buttons.
class Catalogue : public ScrollView {
 public:
  void Describe(Fields& fields) override {
    fields("_topButton", Top);
    fields("_column", Column);
    fields("_more", More, Count{150});
    ScrollView::Describe(fields);
  }
  Ref<Button> Top;
  Ref<VerticalLayoutGroup> Column;
  std::vector<Ref<Button>> More;
};

TEST_F(InterfaceTest, NothingCoversAnythingInACrowdedScreen) {
  Catalogue& catalogue = Instantiate(Template<Catalogue>());
  std::vector<Ref<Component>> all{catalogue.Top};
  for (const Ref<Button>& button : catalogue.More) all.push_back(button);
  for (int i = 0; i < 6; i++) {
    all.push_back(Instantiate(Template<Popup>().Original().Rows[0].Get()->Owner(), &catalogue.Column->Owner())
                      .Get<Button>());
    all.push_back(
        Instantiate(Template<Popup>().Original().Rows[0].Get()->Owner(), &catalogue.Content->Owner())
            .Get<Button>());
  }
  for (const Ref<Component>& button : all) EXPECT_EQ(WhatBlocksTap(*button), "") << button->Path();
  catalogue.Top->Owner().SetActive(false);
  catalogue.Top->Owner().SetActive(true);
  _world.Step();
  EXPECT_EQ(WhatBlocksTap(*catalogue.Top), "");
}

class Creature : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_body", Body);
    fields("_foot", Foot);
    fields("_feedButton", Feed);
  }
  Ref<Renderer> Body;
  Ref<SceneObject> Foot;
  Ref<Button> Feed;
};

TEST_F(InterfaceTest, PartsOfBodiesInTheWorldLieOnTheScreen) {
  Creature& first = Instantiate(Template<Creature>());
  Creature& second = Instantiate(Template<Creature>());
  EXPECT_FALSE(first.FindSibling<RectTransform>());
  first.Owner().LocalPosition = {5000, 3, -20};
  first.Owner().LocalRotation = Quaternion::FromEuler(0, 90, 0);
  first.Owner().LocalScale = {0.01f, 0.01f, 0.01f};
  for (int i = 0; i < 2; i++) {
    EXPECT_EQ(WhatBlocksTap(*first.Feed), "");
    EXPECT_EQ(WhatBlocksTap(*second.Feed), "");
    _world.Step();
  }
  EXPECT_EQ(first.Foot->LocalPosition, Vector3());
  second.Feed->Owner().LocalPosition = {1, 2, 0};
  _world.Step();
  EXPECT_EQ(second.Feed->Owner().LocalPosition, Vector3(1, 2, 0)) << "what code places stays there";
}

TEST_F(InterfaceTest, TheCameraOfACanvasSeesTheInterfaceInPlace) {
  Canvas& canvas = _world.AddObject("canvas").Add<Canvas>();
  Camera& camera = _world.AddObject("eye").Add<Camera>();
  canvas.SetMode(RenderMode::Camera);
  canvas.SetCamera(camera);
  const Vector3 seen = camera.WorldToScreen({100, 200, 0});
  EXPECT_NEAR(seen.X, 100, 0.1f);
  EXPECT_NEAR(seen.Y, 200, 0.1f);
}

// --- The way of a touch

class TouchTest : public InterfaceTest {
 protected:
  Button& AddButton(SceneObject& parent, const char* name) {
    SceneObject& object = parent.AddChild(name);
    object.Add<Image>();
    RectOf(object).SetSize({200, 100});
    Button& button = object.Add<Button>();
    button.Clicked.Add([this] { _clicks++; });
    return button;
  }
  SceneObject& _canvas = _world.AddObject("canvas").Add<Canvas>().Owner();
  int _clicks = 0;
};

TEST_F(TouchTest, ATapSaysWhatBlocksIt) {
  SceneObject& menu = _canvas.AddChild("menu");
  CanvasGroup& group = menu.Add<CanvasGroup>();
  Button& button = AddButton(menu, "play");
  EXPECT_EQ(WhatBlocksTap(button), "");
  group.SetInteractable(false);
  EXPECT_EQ(WhatBlocksTap(button), "a canvas group above it isn't interactable");
  Tap(button.Rect().WorldRectangle().Centre());
  group.SetInteractable(true);
  button.SetInteractable(false);
  EXPECT_EQ(WhatBlocksTap(button), "it isn't interactable");
  button.SetInteractable(true);

  Canvas& modal = _world.AddObject("modal").Add<Canvas>();
  modal.SetSortingLayer("Popup");
  Image& shade = modal.Owner().AddChild("shade").Add<Image>();
  shade.Rect().Stretch();
  shade.SetAlpha(0);
  try {
    Tap(button);
    FAIL() << "an invisible graphic on top takes the touch";
  } catch (const InvalidOperation& error) {
    EXPECT_STREQ(error.what(), "canvas/menu/play (Button) can't be tapped: it is covered by modal/shade.");
  }
  shade.IsRaycastTarget = false;
  InterfaceInput::Of(_world).IsBlocked = [] { return true; };
  Tap(button.Rect().WorldRectangle().Centre());
  EXPECT_EQ(_clicks, 0);
  InterfaceInput::Of(_world).IsBlocked = nullptr;
  Tap(button);
  EXPECT_EQ(_clicks, 1);
  menu.SetActive(false);
  EXPECT_EQ(WhatBlocksTap(button), "canvas/menu is inactive");
}

TEST_F(TouchTest, WhatIsScaledToNothingOrHasNoWordsTakesNoTouch) {
  Button& below = AddButton(_canvas, "below");
  AddButton(_canvas, "hidden").Owner().LocalScale = {0, 0, 0};
  Text& message = _canvas.AddChild("message").Add<Text>();
  message.Rect().Stretch();
  message.SetText("Wait");
  EXPECT_NE(WhatBlocksTap(below), "");
  message.SetText("");
  EXPECT_EQ(WhatBlocksTap(below), "");
}

TEST_F(TouchTest, TouchesAreSeenInEachPhaseHoweverShortTheyAre) {
  const auto phasesOf = [this](int frames) {
    std::string seen;
    for (int i = 0; i < frames; i++) {
      for (const Touch& touch : Touches::Of(_world).All()) seen += "BMSEC"[int(touch.Phase)];
      seen += ' ';
      _world.Step();
    }
    return seen;
  };
  Tap({10, 10});
  EXPECT_EQ(phasesOf(3), "B E  ");
  Touches::Of(_world).Begin(0, {10, 10});
  Touches::Of(_world).Begin(1, {90, 10});
  EXPECT_EQ(phasesOf(1), "BB ");
  Touches::Of(_world).Move(1, {190, 10});
  EXPECT_EQ(Touches::Of(_world).All()[1].Delta, Vector2(100, 0));
  Touches::Of(_world).End(0);
  EXPECT_EQ(phasesOf(2), "EM S ");
}

TEST_F(TouchTest, ADragOnAButtonScrollsInsteadOfClicking) {
  SceneObject& list = _canvas.AddChild("list");
  RectOf(list).SetSize({400, 400});
  ScrollView& view = list.Add<ScrollView>();
  view.Content = RectOf(list.AddChild("content"));
  view.Content->SetSize({400, 1000});
  Button& button = AddButton(view.Content->Owner(), "row");
  auto& trigger = button.Owner().Add<PointerTrigger>();
  std::string heard;
  trigger.On(PointerEventKind::Down).Add([&heard](const PointerEvent&) { heard += "down "; });
  trigger.On(PointerEventKind::Up).Add([&heard](const PointerEvent&) { heard += "up "; });
  trigger.On(PointerEventKind::Exit).Add([&heard](const PointerEvent&) { heard += "exit "; });

  const Vector2 start = button.Rect().WorldRectangle().Centre();
  Drag(start, start + Vector2{0, 150});
  EXPECT_EQ(_clicks, 0);
  EXPECT_NEAR(view.Content->AnchoredPosition().Y, 150 - InterfaceInput::DRAG_THRESHOLD, 1);
  EXPECT_EQ(heard, "down up exit ");
  view.SetVerticalPosition(0);
  EXPECT_EQ(WhatBlocksTap(button).substr(0, 10), "nothing of") << "what is scrolled out can't be touched";
}

}  // namespace
}  // namespace Engine
