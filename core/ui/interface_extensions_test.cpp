/*
 * Tries the interface helpers in a world with one canvas, and the forwarding of touches in a world
 * of its own. The scroll view gets rows whose places can be worked out by hand; the content is
 * then moved, and the test compares which rows are reported and whether an end counts as reached.
 * Removed children and pressed touches are checked after the world has stepped.
 */
#include "core/ui/interface_extensions.h"

#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "core/ui/event_forwarder.h"
#include "core/ui/scroll_rect_extension.h"
#include "engine/core/listeners.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/camera.h"
#include "engine/scene/template.h"

namespace Zal {
namespace {

using Engine::RectTransform;
using Engine::Vector2;
using testing::ElementsAre;

class InterfaceExtensionsTest : public testing::Test {
 protected:
  InterfaceExtensionsTest() { _canvas.Add<Engine::Canvas>(); }
  Engine::World _world;
  // Taken from the world while the members are initialised, so it has to stay declared after it.
  Engine::SceneObject& _canvas = _world.AddObject("Canvas");
};

TEST_F(InterfaceExtensionsTest, EachEdgeMovesAlone) {
  RectTransform& inner = _canvas.AddChild("Inner").Add<RectTransform>();
  inner.Stretch();
  RectTransformExtensions::SetLeft(inner, 1);
  RectTransformExtensions::SetRight(inner, 2);
  RectTransformExtensions::SetTop(inner, 3);
  RectTransformExtensions::SetBottom(inner, 4);
  // Insets count inwards from each edge, while offsets follow the axes: 2 from the right is -2,
  // and 3 from the top is -3.
  EXPECT_EQ(inner.OffsetMin(), Vector2(1, 4));
  EXPECT_EQ(inner.OffsetMax(), Vector2(-2, -3));
}

TEST_F(InterfaceExtensionsTest, EmptiesContainersAndFadesImages) {
  Engine::Image& image = _canvas.AddChild("Image").Add<Engine::Image>();
  _canvas.AddChild("Other");
  ImageExtension::SetAlpha(image, 0.5f);
  EXPECT_EQ(image.Colour, (Engine::Colour{1, 1, 1, 0.5f}));
  TransformExtension::DestroyAllChildren(_canvas);
  _world.Step();
  EXPECT_EQ(_canvas.ChildCount(), 0u);

  int errors = 0;
  LogHandler::OnLogError.Add([&](const std::string&, const std::string&) { errors++; });
  ImageExtension::SetAlpha(nullptr, 1);
  EXPECT_EQ(errors, 1);
}

class Row : public Engine::Component, public IScrollRectElement {
 public:
  int32_t Index = 0;
  int32_t GetIndex() const override { return Index; }
};

TEST_F(InterfaceExtensionsTest, TellsWhatAScrollViewShows) {
  Engine::ScrollView& view = _canvas.AddChild("View").Add<Engine::ScrollView>();
  view.Rect().SetSize({100, 100});
  RectTransform& content = view.Owner().AddChild("Content").Add<RectTransform>();
  view.Content = content;
  content.SetSize({100, 300});
  for (int i = 0; i < 6; i++) {
    Row& row = content.Owner().AddChild("Row").Add<Row>();
    row.Index = i;
    Engine::RectOf(row).SetSize({100, 50});
    // Six rows of 50 fill the content's 300 without gaps: row 0 has its middle at 125, row 5 at
    // -125.
    Engine::RectOf(row).SetAnchoredPosition({0, 125 - 50.0f * i});
  }
  // Has no Row, so the search has to pass over it.
  content.Owner().AddChild("Divider").Add<RectTransform>();

  // The item whose edge just touches the frame's counts.
  view.SetVerticalPosition(1);
  // The content's middle is now 100 below the frame's, so row 2 spans -100 to -50, and the frame
  // ends at -50.
  EXPECT_THAT(ScrollRectExtension::GetVisibleComponentIndexes<Row>(view), ElementsAre(0, 1, 2));
  view.SetVerticalPosition(0.2f);
  // Now the content is 60 above the middle: row 2 begins at 60, beyond the frame's top at 50, and
  // row 3 at 10.
  EXPECT_THAT(ScrollRectExtension::GetVisibleComponentIndexes<Row>(view), ElementsAre(3, 4, 5));

  const struct {
    float Position;
    bool IsTop, IsBottom;
  } CASES[] = {
      {1.08f, true, false}, {1, false, false}, {0.01f, false, false}, {0, false, true}, {-0.2f, false, true}};
  for (const auto& [position, isTop, isBottom] : CASES) {
    // The content can travel 300 - 100 = 200, so a position of 1.08 puts it at -116, past the -100
    // of the top.
    content.SetAnchoredPosition({0, (0.5f - position) * 200});
    EXPECT_EQ(ScrollRectExtension::IsScrolledTop(view, 0.075f), isTop) << position;
    EXPECT_EQ(ScrollRectExtension::IsScrolledBottom(view, 0.0001f), isBottom) << position;
  }
  content.SetHeight(50);
  // Content of 50 in a frame of 100 counts as being at both ends, wherever it lies.
  EXPECT_TRUE(ScrollRectExtension::IsScrolledTop(view, 0) && ScrollRectExtension::IsScrolledBottom(view, 0));
}

TEST(EventForwarderTest, TouchesAreForwarded) {
  Engine::World world;
  world.AddObject("Eye").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
  EventForwarder& forwarder = Engine::Instantiate(Engine::Template<EventForwarder>());
  forwarder.Owner().LocalPosition = {0, 0, 5};
  std::string told;
  forwarder.OnMouseDownEvent.Add([&] { told += "down "; });
  forwarder.OnMouseDragEvent.Add([&] { told += "drag "; });
  forwarder.OnMouseUpAsButtonEvent.Add([&] { told += "click "; });
  world.Step();
  auto& input = Engine::InterfaceInput::Of(world);
  const Vector2 middle = Engine::InterfaceSystem::Of(world).ScreenSize * 0.5f;
  input.Press(middle);
  world.Step();
  input.Release();
  // The click is expected without another step after the release.
  EXPECT_EQ(told, "down drag click ");
}

}  // namespace
}  // namespace Zal
