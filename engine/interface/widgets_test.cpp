#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/recycling_list.h"
#include "engine/interface/slider.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/interface/toggle_group.h"

namespace Engine {
namespace {

class WidgetsTest : public testing::Test {
 protected:
  // A widget with a graphic, its lower left corner at a place on the screen.
  template <class T>
  T& Add(Vector2 corner, Vector2 size, const char* name = "widget") {
    SceneObject& object = _canvas.AddChild(name);
    object.Add<Image>();
    RectTransform& rectangle = RectOf(object);
    rectangle.SetAnchors({0, 0}, {0, 0});
    rectangle.SetPivot({0, 0});
    rectangle.SetSize(size);
    rectangle.SetAnchoredPosition(corner);
    return object.Add<T>();
  }

  World _world;
  SceneObject& _canvas = _world.AddObject("canvas").Add<Canvas>().Owner();
};

TEST_F(WidgetsTest, OneToggleOfAGroupIsOn) {
  ToggleGroup& group = _canvas.Add<ToggleGroup>();
  Toggle* toggles[3];
  std::string heard;
  for (int i = 0; i < 3; i++) {
    toggles[i] = &Add<Toggle>({0, i * 100.0f}, {90, 90});
    toggles[i]->Group = group;
    toggles[i]->Changed.Add([&heard, i](bool isOn) { heard += std::to_string(i) + (isOn ? "+ " : "- "); });
  }
  Tap(*toggles[0]);
  Tap(*toggles[1]);
  Tap(*toggles[1]);
  EXPECT_EQ(heard, "0+ 0- 1+ ") << "the last one that is on stays on";
  toggles[2]->SetIsOnSilently(true);
  EXPECT_EQ(heard, "0+ 0- 1+ ");
  EXPECT_EQ(group.ActiveToggle().Get(), toggles[2]);
  group.SetAllOff();
  InterfaceInput::Of(_world).PressReturn();
  EXPECT_FALSE(group.ActiveToggle()) << "the return key may be meant for a dialog that lies over it";
}

TEST_F(WidgetsTest, ASliderFollowsTheFingerAndReportsChangesOnly) {
  Slider& slider = Add<Slider>({100, 100}, {200, 50});
  std::vector<float> heard;
  slider.Changed.Add([&heard](float value) { heard.push_back(value); });
  slider.SetMaxValue(10);
  slider.SetUsesWholeNumbers(true);
  Drag({200, 120}, {500, 120}, 3);
  EXPECT_EQ(heard, (std::vector<float>{5, 10}));
  slider.SetValue(99);
  slider.SetValueSilently(3);
  EXPECT_EQ(heard.size(), 2u);
  slider.SetMaxValue(2);
  EXPECT_EQ(heard.back(), 2);
  slider.Handle = RectOf(slider.Owner().AddChild("handle"));
  slider.SetMaxValue(8);
  EXPECT_EQ(slider.Handle->AnchorMin().X, 0.25f) << "the same value lies elsewhere between other ends";
  slider.SetUsesWholeNumbers(false);
  Drag({200, 120}, {204, 120});
  EXPECT_EQ(slider.NormalisedValue(), 0.52f) << "however little it moves";
  InterfaceInput::Of(_world).IsTooNew = [](const SceneObject&) { return true; };
  Drag({260, 120}, {264, 120});
  EXPECT_EQ(slider.NormalisedValue(), 0.52f) << "a tap on what was there before isn't quite still";
}

TEST_F(WidgetsTest, AGaugeLeavesTouchesToWhatLiesUnderIt) {
  ScrollView& list = Add<ScrollView>({0, 0}, {400, 500});
  list.Content = RectOf(list.Owner().AddChild("content"));
  list.Content->SetSize({400, 2000});
  Button& button = Add<Button>({0, 600}, {400, 100});
  int clicks = 0;
  button.Clicked.Add([&clicks] { clicks++; });
  Slider& inList = Add<Slider>({50, 200}, {300, 50});
  inList.Owner().SetParent(&list.Content->Owner(), KeepPlace::World);
  Slider& overButton = Add<Slider>({50, 625}, {300, 50});
  Tap(Vector2{300, 650});
  EXPECT_EQ(clicks, 1);
  const Vector2 before = list.Content->AnchoredPosition();
  Drag({300, 225}, {300, 325}, 3);
  EXPECT_GT(list.Content->AnchoredPosition().Y, before.Y + 50);
  EXPECT_EQ(inList.Value(), 0);
  EXPECT_EQ(overButton.Value(), 0);
  overButton.Changed.Wire(overButton, [](Slider&) {});
  Tap(Vector2{200, 650});
  EXPECT_EQ(overButton.Value(), 0.5f) << "somebody listens now";
  EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, ADropdownOpensItsListAndTakesAChoice) {
  Dropdown& dropdown = Add<Dropdown>({100, 1000}, {300, 80});
  std::vector<int> heard;
  dropdown.Changed.Add([&heard](int32_t value) { heard.push_back(value); });
  dropdown.SetOptions({"one", "two", "three"});
  Button& below = Add<Button>({100, 850}, {300, 80}, "below");
  Tap(dropdown);
  ASSERT_TRUE(dropdown.IsOpen());
  EXPECT_EQ(WhatBlocksTap(below).substr(0, 29), "it is covered by canvas/widge");
  const SceneObject* content = dropdown.Owner().FindChild("Dropdown List/Viewport/Content");
  ASSERT_EQ(content->ChildCount(), 4u);
  EXPECT_EQ(content->Child(3).FindChild("Label")->Get<Text>()->GetText(), "three");
  Tap(*content->Child(3).Get<Button>());
  EXPECT_EQ(heard, std::vector<int>{2});
  EXPECT_FALSE(dropdown.IsOpen());
  Tap(dropdown);
  Tap(Vector2{900, 1500});
  EXPECT_FALSE(dropdown.IsOpen()) << "a tap beside the list closes it";
  _world.Step();
  EXPECT_EQ(WhatBlocksTap(below), "");
}

TEST_F(WidgetsTest, WhatIsSelectedGivesWayToWhatIsTyped) {
  InputField& field = Add<InputField>({100, 1000}, {300, 80});
  InterfaceInput& input = InterfaceInput::Of(_world);
  Tap(field);
  input.Type("old");
  field.SelectAll();
  input.Type("new");
  input.Type("er");
  EXPECT_EQ(field.GetText(), "newer");
  field.SelectAll();
  input.Type("newer");
  input.Type("!");
  EXPECT_EQ(field.GetText(), "newer!") << "after the same text again, too";
  input.PressBackspace();
  // Some letters are taken out by those who hear of them.
  field.Changed.Add([&field](const std::string& text) {
    if (text == "!") field.SetTextSilently("");
  });
  field.SelectAll();
  input.Type("!");
  EXPECT_EQ(field.GetText(), "newer");
  input.PressBackspace();
  EXPECT_EQ(field.GetText(), "");
}

TEST_F(WidgetsTest, LinesThatArePastedIntoOneStayApart) {
  InputField& field = Add<InputField>({100, 1000}, {300, 80});
  Tap(field);
  InterfaceInput::Of(_world).Type("\none\r\ntwo \n\nthree\n");
  EXPECT_EQ(field.GetText(), "one two three");
}

TEST_F(WidgetsTest, EachBackspaceTakesAwaySomethingSeen) {
  InputField& field = Add<InputField>({100, 1000}, {300, 80});
  Tap(field);
  InterfaceInput& input = InterfaceInput::Of(_world);
  input.Type("é\u2764\uFE0F\U0001F44D\U0001F3FD");
  input.PressBackspace();
  EXPECT_EQ(field.GetText(), "é\u2764\uFE0F");
  input.PressBackspace();
  EXPECT_EQ(field.GetText(), "é");
  input.PressBackspace();
  EXPECT_EQ(field.GetText(), "");
}

TEST_F(WidgetsTest, AnInputFieldTakesWhatTheKeyboardGives) {
  InputField& field = Add<InputField>({100, 1000}, {300, 80});
  field.CharacterLimit = 5;
  std::string heard;
  field.Changed.Add([&heard](const std::string& text) { heard += text + " "; });
  field.Ended.Add([&heard](const std::string& text) { heard += "[" + text + "]"; });
  InterfaceInput& input = InterfaceInput::Of(_world);
  input.Type("lost");
  Tap(field);
  EXPECT_TRUE(field.IsFocused());
  input.Type("né");
  input.PressBackspace();
  EXPECT_EQ(heard, "né n ");

  OnScreenKeyboard& keyboard = _world.Get<Device>().Keyboard;
  ASSERT_TRUE(keyboard.IsVisible());
  EXPECT_EQ(keyboard.Entry()->Text, "n");
  keyboard.Entry()->Text = "number 1";
  _world.Step(2, 0.1f);
  EXPECT_EQ(field.GetText(), "numbe");
  keyboard.Close(KeyboardStatus::Done);
  _world.Step();
  EXPECT_EQ(heard, "né n numbe [numbe]");
  EXPECT_FALSE(field.IsFocused());

  for (int i = 0; i < 2; i++) {
    Tap(field);
    EXPECT_TRUE(field.IsFocused() && keyboard.IsVisible());
    field.Owner().SetActive(false);
    EXPECT_FALSE(field.IsFocused() || keyboard.IsVisible()) << "the keyboard goes with the field";
    field.Owner().SetActive(true);
  }
}

// --- Scrolling

class Numbers : public RecyclingListSource {
 public:
  int32_t GetItemCount() override { return Count; }
  void SetCell(SceneObject& cell, int32_t index) override {
    cell.SetName(std::to_string(index));
    Filled++;
    if (WhenFilled) std::exchange(WhenFilled, nullptr)();
  }
  int32_t Count = 100, Filled = 0;
  std::function<void()> WhenFilled;
};

TEST_F(WidgetsTest, AScrollViewGlidesAndComesBackFromItsEnds) {
  ScrollView& view = Add<ScrollView>({0, 0}, {400, 500});
  view.ScrollsHorizontally = false;
  SceneObject& content = view.Owner().AddChild("content");
  view.Content = RectOf(content);
  view.Content->SetSize({400, 1500});
  int changes = 0;
  view.Changed.Add([&changes](Vector2) { changes++; });
  view.SetVerticalPosition(1);
  _world.Step();
  changes = 0;

  Drag({200, 100}, {200, 300 + InterfaceInput::DRAG_THRESHOLD});
  EXPECT_NEAR(view.VerticalPosition(), 0.8f, 0.01f);
  EXPECT_GT(view.Velocity.Y, 100);
  _world.Step(10, 0.02f);
  EXPECT_LT(view.VerticalPosition(), 0.75f) << "it glides on";
  EXPECT_GT(changes, 10);
  Button &onView = Add<Button>({300, 0}, {100, 50}), &inList = Add<Button>({0, 0}, {100, 50});
  onView.Owner().SetParent(&view.Owner(), KeepPlace::World);
  inList.Owner().SetParent(&content, KeepPlace::World);
  std::string clicked;
  onView.Clicked.Add([&clicked] { clicked += "on view"; });
  inList.Clicked.Add([&clicked] { clicked += "in list"; });
  const Vector2 speed = view.Velocity;
  Tap(Vector2{50, 20});
  EXPECT_EQ(clicked, "") << "a tap stops what goes by";
  view.Velocity = speed;
  Tap(Vector2{350, 20});
  EXPECT_EQ(clicked, "on view");
  view.Velocity = speed;
  view.Owner().SetActive(false);
  view.Owner().SetActive(true);
  Tap(Vector2{50, 20});
  EXPECT_EQ(clicked, "on viewin list") << "nothing glides on when its page comes back";
  view.SetVerticalPosition(1);
  InterfaceInput& input = InterfaceInput::Of(_world);
  input.Press({200, 400});
  input.MoveTo({200, 100});
  EXPECT_GT(view.VerticalPosition(), 1.05f) << "it can be pulled past its end";
  EXPECT_LT(view.VerticalPosition(), 1.3f) << "but not as far as the finger goes";
  input.Release();
  _world.Step(60, 0.02f);
  EXPECT_NEAR(view.VerticalPosition(), 1, 0.001f);
  EXPECT_EQ(view.HorizontalPosition(), 0);
}

TEST_F(WidgetsTest, ARecyclingListFillsOnlyWhatComesIntoView) {
  RecyclingList& list = Add<RecyclingList>({0, 0}, {400, 500});
  list.Content = RectOf(list.Owner().AddChild("content"));
  SceneObject& row = _world.AddObject("row");
  row.Add<Image>();
  RectOf(row).SetHeight(92);
  list.CellTemplate = row;
  Numbers numbers;
  list.Initialise(numbers);
  EXPECT_EQ(numbers.Filled, 10) << "the smallest pool";
  EXPECT_EQ(list.Content->Height(), 10000);
  list.SetVerticalPosition(0);
  _world.Step();
  EXPECT_EQ(numbers.Filled, 20);
  EXPECT_TRUE(list.Content->Owner().FindChild("99"));
  EXPECT_EQ(list.Content->Owner().ChildCount(), 10u);
  numbers.Count = 80;
  list.ReloadInPlace();
  EXPECT_TRUE(list.Content->Owner().FindChild("79")) << "as far down as there is something";
  numbers.Count = 3;
  list.ReloadData();
  _world.Step();
  EXPECT_EQ(list.Cells().size(), 3u);
  EXPECT_EQ(list.Content->Owner().ChildCount(), 3u);
  EXPECT_TRUE(list.Content->Owner().FindChild("0"));

  numbers.Count = 50;
  numbers.Filled = 0;
  numbers.WhenFilled = [&] {
    numbers.Count = 2;
    list.ReloadData();
  };
  list.ReloadData();
  EXPECT_EQ(numbers.Filled, 1 + 2) << "the source may change while it is asked";
}

}  // namespace
}  // namespace Engine
