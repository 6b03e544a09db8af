#include "data/records/creatures/drone_configuration.h"
#include "engine/interface/button.h"
#include "events/store_events.h"
#include "ui/widgets/controls/basic_button_states.h"
#include "ui/widgets/controls/slider_utils.h"
#include "ui/widgets/controls/toggle_state.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

using Engine::Colour;

class ControlsTest : public WidgetFixture {};

TEST_F(ControlsTest, AButtonShowsInItsOwnColoursWhetherItCanBeUsed) {
  BasicButtonStates& button = Add<BasicButtonStates>("_buyButton");
  _world.Step();
  const Engine::Ref<Engine::GradientImage> face = button.GradientElements.back().Image;
  const Colour green = face->Corners.TopLeft;
  int taps = 0, explanations = 0;
  button.Clicked.Add([&taps] { taps++; });
  button.SetInteractable(false);
  EXPECT_NE(face->Corners.TopLeft, green);
  const auto press = [&] {
    button.OnPointerDown({});
    _world.Step(2, 0.2f);
    const float size = button.Owner().LocalScale.X;
    button.OnPointerUp({});
    button.OnPointerClick({});
    _world.Step(3, 0.2f);
    EXPECT_EQ(button.Owner().LocalScale.X, 1);
    return size;
  };
  EXPECT_EQ(press(), 1) << "nobody would explain anything";
  button.NotInteractableOnClick.Add([&explanations] { explanations++; });
  EXPECT_LT(press(), 1);
  EXPECT_EQ(taps * 10 + explanations, 1);
  button.SetInteractable(true);
  EXPECT_EQ(face->Corners.TopLeft, green);
  press();
  EXPECT_EQ(taps * 10 + explanations, 11);
}

TEST_F(ControlsTest, ACardFlashesWhenItIsPressed) {
  Engine::SceneObject& card = _canvas.AddChild("_card");
  card.Add<Engine::Button>();
  CreatureCardRosterButtonStates::AddTo(card);
  _world.Step();
  const auto isLit = [&card] { return card.FindChild("Highlight")->IsActive(); };
  EXPECT_FALSE(isLit());
  card.Get<CreatureCardRosterButtonStates>()->OnPointerDown({});
  _world.Step(1, 0.1f);
  EXPECT_TRUE(isLit());
  _world.Step(5, 0.1f);
  EXPECT_FALSE(isLit());
}

TEST_F(ControlsTest, AStateThatCantBeChangedIsGrey) {
  Engine::SceneObject& object = _canvas.AddChild("_state");
  const Colour blue{0, 0, 1, 1};
  Engine::Image& image = object.Add<Engine::Image>();
  image.Colour = blue;
  ToggleState& state = object.Add<ToggleState>();
  state.SetInteractable(false);
  EXPECT_NE(image.Colour, blue);
  state.SwitchState();
  EXPECT_TRUE(state.IsOn());
  EXPECT_EQ(image.Colour, blue) << "usable again";
}

TEST_F(ControlsTest, TheDronesSettingsComeOneAfterTheOther) {
  DroneSettingToggle& toggle = Add<DroneSettingToggle>("_setting");
  const std::string first = TextOf(toggle);
  EXPECT_FALSE(first.empty());
  const size_t count = DataManager::Instance().Data.DroneConfigurationManager->DroneSettings.size();
  for (size_t i = 0; i < count; i++) {
    toggle.Owner().Get<Engine::Button>()->Clicked.Raise();
    EXPECT_EQ(TextOf(toggle) == first, i + 1 == count);
  }
}

TEST_F(ControlsTest, PartsOfASliderChangeAtTheirThresholds) {
  Engine::Slider& slider = _canvas.AddChild("_slider").Add<Engine::Slider>();
  Engine::Image& image = slider.Owner().AddChild("Mark").Add<Engine::Image>();
  Engine::SceneObject& star = slider.Owner().AddChild("Star");
  SliderUtils& utils = slider.Owner().Add<SliderUtils>();
  const Colour idle{0, 0, 0, 1}, activated{1, 0, 0, 1};
  utils.ColorChangeAgents = {{image, idle, activated, 0.5f}};
  utils.ActivateChangeAgents = {{star, 0.8f}};
  const auto check = [&](float value, bool isRed, bool hasStar) {
    slider.SetValue(value);
    _world.Step();
    EXPECT_EQ(image.Colour, isRed ? activated : idle) << value;
    EXPECT_EQ(star.IsActive(), hasStar) << value;
  };
  check(0.49f, false, false);
  check(0.5f, true, false);
  check(1, true, true);
}

TEST_F(ControlsTest, TheLevelsBarIsAnotherForSubscribers) {
  PlayerLevelSliderUiController& bar = Add<PlayerLevelSliderUiController>("_levelBar");
  bar.VipColors.ExpFillColor = {1, 0.8f, 0, 1};
  const Engine::Ref<Engine::Image> fill = bar.ExpFill = bar.Owner().AddChild("Fill").Add<Engine::Image>();
  EventDelegate::FireSubscriptionStatusCheckDone(true);
  EXPECT_EQ(fill->Colour, bar.VipColors.ExpFillColor);
  EventDelegate::FireSubscriptionStatusCheckDone(false);
  EXPECT_EQ(fill->Colour, bar.DefaultColors.ExpFillColor);
}

}  // namespace
}  // namespace Zal
