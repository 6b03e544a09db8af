// What the overlay says of a game that runs evenly.
#include <gtest/gtest.h>

#include "devtools/menus/game/performance_overlay.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

TEST(PerformanceOverlayTest, TheRateIsShownInItsColourUpToSixty) {
  struct Case {
    float Seconds, Scale;
    const char* Text;
    float Red;
  };
  for (const Case& game : {Case{1 / 30.0f, 1, "Frame rate: 30 FPS, last 10 sec: 30", 1},
                           Case{1 / 60.0f, 1, "Frame rate: 60 FPS, last 10 sec: 60", 0},
                           Case{1 / 200.0f, 1, "Frame rate: 60 FPS, last 10 sec: 60", 0},
                           Case{1 / 60.0f, 0, "Frame rate: 0 FPS, last 10 sec: 0", 1}}) {
    Engine::World world;
    const auto overlay = Engine::Ref(Engine::Instantiate(Engine::Template<PerformanceOverlay>()));
    world.Clock.Scale = game.Scale;
    world.Step(int(11 / game.Seconds), game.Seconds);
    const auto text = overlay->Owner().GetBelow<Engine::Text>();
    EXPECT_EQ(text->GetText(), game.Text);
    EXPECT_EQ(text->Colour.R, game.Red);
  }
}

}  // namespace
}  // namespace Zal
