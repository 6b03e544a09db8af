#include "core/ui/event_forwarder.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/pointer_trigger.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/toggle.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/sprite.h"
#include "ui/popups/popup_fixture.h"
#include "ui/shell/input_block.h"
#include "ui/shell/open_panel.h"

namespace Zal {
namespace {

using Engine::Vector2;

// A list with one row: a name, and a button in the middle of the screen.
class HurriedTapsTest : public PopupFixture {
 protected:
  HurriedTapsTest() { Engine::RectOf(_row).Stretch(); }

  static Engine::Text& AddText(Engine::SceneObject& parent, const char* says) {
    Engine::Text& text = parent.AddChild("Text").Add<Engine::Text>();
    text.SetText(says);
    return text;
  }
  Engine::SceneObject& AddButton() {
    Engine::SceneObject& button = _row.AddChild("Button");
    button.Add<Engine::Image>();
    button.Add<Engine::Button>().Clicked.Add([this] { _presses++; });
    return button;
  }
  void Replace() {
    _button->SetActive(false);
    _button = AddButton();
  }

  // In the place of the button. It hears only this.
  void ShowCard(Engine::PointerEventKind kind) {
    _button->SetActive(false);
    Engine::SceneObject& card = _row.AddChild("Card");
    card.Add<Engine::Image>();
    card.Add<Engine::PointerTrigger>().On(kind).Add([this](const auto&) { _presses++; });
  }

  // How often he presses something who taps twice, while this happens in between.
  int PressesWhile(const std::function<void()>& change, float seconds = 0.4f, Vector2 way = {40, 0}) {
    _world.Step(80, 0.05f);
    _presses = 0;
    const Vector2 place = Engine::RectOf(*_button).WorldRectangle().Centre();
    Engine::Tap(place);
    change();
    for (float left = seconds; left > 0; left -= 0.05f) _world.Step(1, 0.05f);
    Engine::Tap(place + way);
    return _presses;
  }

  Engine::SceneObject& _list = _world.AddObject("List").Add<Engine::Canvas>().Owner();
  Engine::SceneObject& _row = _list.Add<Engine::ScrollView>().Owner().AddChild("Row");
  Engine::Text& _name = AddText(_row, "Trainer17");
  Engine::Ref<Engine::SceneObject> _button = AddButton();
  Engine::Text& _label = AddText(*_button, "Boost (9990)");
  int _presses = 0;
};

TEST_F(HurriedTapsTest, PressNothingThatHasComeUnderTheFinger) {
  EXPECT_EQ(PressesWhile([] {}), 2);
  EXPECT_EQ(PressesWhile([this] { _label.SetText("Boost (10,005)"); }), 2) << "he goes on with it";
  EXPECT_EQ(PressesWhile([this] { _label.SetText("Open now (15)"); }), 1);
  EXPECT_EQ(PressesWhile([this] { _name.SetText("Trainer18"); }), 1) << "the next row has moved there";
  EXPECT_EQ(PressesWhile([this] { Replace(); }), 1);
  EXPECT_EQ(PressesWhile([this] { Replace(); }, 0.5f), 2) << "by now he has seen it";
}

TEST_F(HurriedTapsTest, MoveTheListAllTheSame) {
  _list.Get<Engine::ScrollView>()->Content = Engine::RectOf(_row);
  const Vector2 place = Engine::RectOf(*_button).WorldRectangle().Centre();
  Engine::Tap(place);
  Replace();
  _world.Step();
  auto& input = Engine::InterfaceInput::Of(_world);
  input.Press(place);
  input.MoveTo(place + Vector2(0, 100));
  EXPECT_GT(Engine::RectOf(_row).AnchoredPosition().Y, 10);
  input.Release();
  EXPECT_EQ(_presses, 1);
}

TEST_F(HurriedTapsTest, LeafThroughPagesWhoseWordsChange) {
  struct Pages : Engine::Component, Engine::DragHandler {};
  _label.SetText("");
  _row.Add<Pages>();
  EXPECT_EQ(PressesWhile([this] { _name.SetText("The next page"); }), 2);
}

// Such as an emote: the next one moves up.
TEST_F(HurriedTapsTest, PressNoCardWithAnotherPicture) {
  _name.SetText("");
  _label.SetText("");
  const auto show = [this](const char* picture) {
    return [this, picture] { _button->Get<Engine::Image>()->Sprite = Engine::New<Engine::Sprite>(picture); };
  };
  show("emote_fire[0]")();
  EXPECT_EQ(PressesWhile(show("emote_fire[1]")), 2) << "it moves";
  EXPECT_EQ(PressesWhile(show("emote_heart[0]")), 1);
}

TEST_F(HurriedTapsTest, BuyNothingAtAPriceThatNobodyHasSeen) {
  auto& button = *_button->Get<Engine::Button>();
  const auto press = [&](const std::string& label, int framesToAnswer = 1) {
    return [&, label, framesToAnswer] {
      button.SetInteractable(false);
      _world.Step(framesToAnswer, 0.05f);
      button.SetInteractable(true);
      _label.SetText(label);
    };
  };
  EXPECT_EQ(PressesWhile(press("Boost (20)"), 0.1f), 1);
  EXPECT_EQ(PressesWhile(press("Boost (30)"), 0.25f), 2) << "he goes on with it";
  EXPECT_EQ(PressesWhile(press("Boost (30)"), 0.1f), 2) << "it does the same again";
  EXPECT_EQ(PressesWhile(press("Boost (40)", 2), 0.14f), 2) << "four levels a second, from a slower server";
  _label.SetText("<sprite=3> 15");
  EXPECT_EQ(PressesWhile(press("<sprite=3> 15"), 0.1f), 1) << "he pays twice";
}

TEST_F(HurriedTapsTest, LeaveTheMenuOpenThatADoubleTapHasOpened) {
  OpenPanel menu;
  const auto open = [&menu] { menu = OpenPanel([] {}); };
  EXPECT_EQ(PressesWhile(open, 0.2f), 1);
  EXPECT_EQ(PressesWhile(open, 0.4f), 2);
}

TEST_F(HurriedTapsTest, TurnASwitchOnceByADoubleTap) {
  _label.SetText("");
  _button->SetActive(false);
  _button = _row.AddChild("Switch");
  _button->Add<Engine::Image>();
  _button->Add<Engine::Toggle>().Changed.Add([this](bool) { _presses++; });
  EXPECT_EQ(PressesWhile([] {}, 0.2f), 1);
  EXPECT_EQ(PressesWhile([] {}, 0.4f), 2);
}

// Such as a creature that is sent into battle.
TEST_F(HurriedTapsTest, ChooseNoCardThatHasComeUnderTheFinger) {
  EXPECT_EQ(PressesWhile([this] { ShowCard(Engine::PointerEventKind::Click); }), 1);
}

// Such as the view of a hunt, where a finger readies a dart.
TEST_F(HurriedTapsTest, HoldAtOnceWhatHearsNoTaps) {
  EXPECT_EQ(PressesWhile([this] { ShowCard(Engine::PointerEventKind::Down); }), 2);
}

// Such as a creature on the map, behind a popup.
TEST_F(HurriedTapsTest, TapNothingInTheWorldThatWasBehindAButton) {
  _world.AddObject("Eye").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
  Engine::SceneObject& creature = _world.AddObject("Creature");
  creature.LocalPosition = {0, 0, 5};
  creature.Add<Engine::Collider>().Size = {9, 9, 1};
  creature.Add<EventForwarder>().OnMouseUpAsButtonEvent.Add([this] { _presses++; });
  const auto close = [this] { _list.SetActive(false); };
  EXPECT_EQ(PressesWhile(close, 0.2f), 1);
  EXPECT_EQ(PressesWhile([] {}, 0.1f), 2) << "nothing was before it";
  _list.SetActive(true);
  EXPECT_EQ(PressesWhile(close, 0.5f), 2) << "by now he has seen it";
  _list.SetActive(true);
  EXPECT_EQ(PressesWhile(close, 0.1f, {0, -300}), 2) << "he means what is seen there";
  _list.SetActive(true);
  _name.SetText("");
  _label.SetText("");
  EXPECT_EQ(PressesWhile([this] { _world.Destroy(_list); }, 0.2f), 1)
      << "a cross without words, which is no more";
}

TEST_F(HurriedTapsTest, PressWhatStandsElsewhereAtOnce) {
  Engine::SceneObject& other = AddButton();
  Engine::RectOf(other).SetAnchoredPosition({0, -300});
  EXPECT_EQ(PressesWhile([this] { Replace(); }, 0.1f, {0, -300}), 2);
  Engine::RectOf(other).SetAnchoredPosition({0, -140});
  EXPECT_EQ(PressesWhile([this] { Replace(); }, 0.2f, {0, -140}), 1) << "a double tap isn't that exact";
  EXPECT_EQ(PressesWhile([this] { Replace(); }, 0.35f, {0, -140}), 2);
}

TEST_F(HurriedTapsTest, WaitForWhatTakesLongToCome) {
  EXPECT_EQ(PressesWhile([this] {
              _world.Step(40, 0.05f);
              Replace();
            }),
            1);
  EXPECT_EQ(PressesWhile([this] {
              const InputBlock answer("Test");
              _world.Step(200, 0.05f);
              Replace();
            }),
            1);
  EXPECT_EQ(PressesWhile(
                [this] {
                  Replace();
                  _world.Step(1, 5);
                },
                0.2f),
            1)
      << "it has been seen in a single picture, which took long to make";
}

}  // namespace
}  // namespace Zal
