#include "engine/device/device.h"
#include "engine/rendering/texture.h"
#include "ui/widgets/layout/adapters.h"
#include "ui/widgets/layout/followers.h"
#include "ui/widgets/layout/safe_area.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

using Engine::Vector2;

class LayoutTest : public WidgetFixture {
 protected:
  Engine::Device& _device = _world.Get<Engine::Device>();
};

TEST_F(LayoutTest, PartsKeepClearOfTheScreensCutouts) {
  _device.Screen.SafeInsets = {.Top = 80, .Bottom = 60};
  Engine::InterfaceSystem::Of(_world).FollowScreen();
  SafeAreaApplierForAnchor& filled = Add<SafeAreaApplierForAnchor>("_page");
  SafeAreaApplierForOffset& moved = _canvas.AddChild("_head").Add<SafeAreaApplierForOffset>();
  Engine::RectTransform& shrunk = Engine::RectOf(_canvas.AddChild("_body"));
  shrunk.Stretch();
  shrunk.Owner().Add<SafeAreaApplierForRectSize>();
  _world.Step();
  EXPECT_NEAR(Engine::RectOf(filled).AnchorMin().Y, 60.0 / 2340, 1e-5);
  EXPECT_NEAR(Engine::RectOf(filled).AnchorMax().Y, 2260.0 / 2340, 1e-5);
  EXPECT_EQ(moved.Owner().LocalPosition.Y, -80);
  EXPECT_EQ(shrunk.OffsetMin().Y, 80);
}

TEST_F(LayoutTest, AFormMakesRoomForTheKeyboard) {
  Engine::SceneObject& form = _canvas.AddChild("Form");
  form.LocalPosition = {0, 100, 0};
  Engine::InputField& field = form.AddChild("Name").Add<Engine::InputField>();
  KeyboardOffset& offset = form.Add<KeyboardOffset>();
  offset.Inputs = {{field, 500}};
  offset.GlobalHeightOffset = 300;
  _world.Step();
  for (int i = 0; i < 2; i++) {
    _device.Keyboard.Open("");
    _world.Step();
    EXPECT_EQ(form.LocalPosition.Y, 300);
    _device.Keyboard.Close();
    _world.Step();
    EXPECT_EQ(form.LocalPosition.Y, 100);
  }
  field.Focus();
  _world.Step();
  EXPECT_EQ(form.LocalPosition.Y, 500);
}

TEST_F(LayoutTest, ABorderGrowsWithItsImage) {
  PixelPerUnitScaler& scaler = Add<PixelPerUnitScaler>("_frame");
  const auto image = scaler.Owner().Get<Engine::Image>();
  image->Rect().SetSize({100, 100});
  scaler.Snapshot();
  image->Rect().SetSize({200, 200});
  _world.Step();
  EXPECT_EQ(image->PixelsPerUnitMultiplier, 0.5f);
}

class Terms : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_view", View);
    fields("_okButton", Ok);
  }
  void ArrangeTemplate() override {
    View->Owner().Add<ScrollRectMovementSetter>();
    View->Rect().SetSize({400, 400});
  }
  Engine::Ref<Engine::ScrollView> View;
  Engine::Ref<Engine::Button> Ok;
};

TEST_F(LayoutTest, WhatIsScrolledMovesOthersAndOpensTheWay) {
  Terms& terms = Add<Terms>("_terms");
  Engine::RectTransform& content = *terms.View->Content;
  content.SetHeight(1400);
  Engine::Camera& camera = _world.AddObject("Eye").Add<Engine::Camera>();
  ScrollOverUi& follower = terms.Owner().Add<ScrollOverUi>();
  follower.SetCamera(camera);
  follower.SetScrollRect(terms.View);
  ScrollerButtonActivator& activator = terms.Owner().Add<ScrollerButtonActivator>();
  activator.Button = terms.Ok;
  activator.ScrollRect = terms.View;
  _world.Step(2, 0.1f);
  terms.View->SetVerticalPosition(0.5f);
  _world.Step();
  EXPECT_NEAR(camera.Owner().Position().Y, 0, 0.01f);
  EXPECT_FALSE(terms.Ok->IsInteractable());
  terms.View->SetVerticalPosition(0);
  _world.Step();
  EXPECT_NEAR(camera.Owner().Position().Y, -4, 0.01f);
  EXPECT_TRUE(terms.Ok->IsInteractable());
  terms.View->SetVerticalPosition(1);
  _world.Step();
  EXPECT_TRUE(terms.Ok->IsInteractable()) << "for good";
}

TEST_F(LayoutTest, TheWorldCanStandStillInAPicture) {
  Engine::Camera& camera = _world.AddObject("Eye").Add<Engine::Camera>();
  RenderFrameToTexture& frame = Add<RenderFrameToTexture>("_still");
  const auto image = frame.Owner().Get<Engine::RawImage>();
  EXPECT_FALSE(image->IsEnabled());
  frame.CustomWidth = 40;
  frame.CustomHeight = 30;
  frame.SetCamera(camera);
  frame.RenderCurrentFrameToTexture();
  EXPECT_TRUE(image->IsEnabled());
  EXPECT_EQ(image->Texture->Pixels.size(), 40u * 30 * 4);
}

}  // namespace
}  // namespace Zal
