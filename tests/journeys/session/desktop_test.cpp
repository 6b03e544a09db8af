// What the client needs of the machine that it is started on.
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "app/two_processes.h"
#include "app/walk.h"
#include "app/window.h"
#include "core/device/low_memory_handler.h"
#include "engine/assets/bundle_file.h"
#include "engine/assets/bundles.h"
#include "engine/assets/text_asset.h"
#include "engine/device/device.h"
#include "engine/files/file.h"
#include "engine/interface/interface_input.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

constexpr Engine::PixelSize SCREEN{540, 1080};

// At a desktop, too, the tests' windows exist in memory only, and leave the user's session alone.
class WindowTest : public testing::Test {
 protected:
  WindowTest() { setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1); }
};

TEST_F(WindowTest, ThePictureKeepsItsProportionsAndFeelsTheTouchesOnIt) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Engine::World world;
  world.Get<Engine::Device>().Screen.SetSize(SCREEN);
  const std::unique_ptr<Window> window = Window::Open(SCREEN);
  ASSERT_TRUE(window);
  window->Show(world);
  SDL_Window* const handle = SDL_GetWindowFromID(1);
  int width = 0, height = 0;
  SDL_GetWindowSize(handle, &width, &height);
  EXPECT_EQ(width * 2, height);

  // The picture takes the middle half of a window that is twice as wide.
  SDL_SetWindowSize(handle, height, height);
  SDL_Event press{
      .button = {.type = SDL_MOUSEBUTTONDOWN, .windowID = 1, .x = height * 3 / 8, .y = height / 4}};
  SDL_PushEvent(&press);
  Walk walk(world);
  window->ReadInput(world, walk);
  const Engine::Vector2 touched = Engine::InterfaceInput::Of(world).Position();
  EXPECT_NEAR(touched.X, 270, 2);
  EXPECT_NEAR(touched.Y, 1620, 2);
}

TEST_F(WindowTest, ThereIsNoneWhereNobodyCouldSeeIt) {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  EXPECT_FALSE(Window::Open(SCREEN));
}

class MemoryTest : public GameFixture {};

TEST_F(MemoryTest, UnusedAssetsAreFreedWhenTheMachineRunsOutOfMemory) {
  StartGame();
  Engine::Bundles& bundles = _world->Get<Engine::Bundles>();
  Engine::TemporaryFolder folder;
  folder.Write("bundle", Engine::WriteBundle({.Assets = {{.Type = "TextAsset", .Name = "terms"}}}));
  const Engine::Task<Engine::LoadedBundle> load = bundles.LoadFile(folder.PathOf("bundle")).Task();
  ASSERT_TRUE(RunUntil([&load] { return load.IsDone(); }));
  load.Result().Bundle->LoadNow<Engine::TextAsset>("terms");

  _world->Get<Engine::Device>().Memory.Warned.Raise();
  EXPECT_TRUE(RunUntil([] { return !LowMemoryHandler::Instance().IsOperating(); }));
  const Engine::Task<size_t> rest = bundles.UnloadUnusedAssets().Task();
  ASSERT_TRUE(RunUntil([&rest] { return rest.IsDone(); }));
  EXPECT_EQ(rest.Result(), 0u);
}

TEST(OptionsTest, AnAuthorityThatIsntThereIsToldAtOnce) {
  Options options;
  options.Server = "localhost:1";
  options.Trust = "/there/is/none.pem";
  EXPECT_THROW(SettingsOfOtherBackend(options), Engine::FileError);
}

}  // namespace
}  // namespace Zal
