// What the client needs of the machine that it is started on.
#include <SDL2/SDL.h>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

#include "app/desktop_notifier.h"
#include "app/link_inbox.h"
#include "app/two_processes.h"
#include "app/walk.h"
#include "app/window.h"
#include "core/device/low_memory_handler.h"
#include "engine/assets/bundle_file.h"
#include "engine/assets/bundles.h"
#include "engine/assets/text_asset.h"
#include "engine/device/device.h"
#include "engine/files/file.h"
#include "engine/interface/canvas.h"
#include "engine/interface/input_field.h"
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
  SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN,
                             .windowID = 1,
                             .button = SDL_BUTTON_LEFT,
                             .x = height * 3 / 8,
                             .y = height / 4}};
  SDL_PushEvent(&press);
  Walk walk(world);
  window->ReadInput(world, walk);
  const Engine::Vector2 touched = Engine::InterfaceInput::Of(world).Position();
  EXPECT_NEAR(touched.X, 270, 2);
  EXPECT_NEAR(touched.Y, 1620, 2);
}

TEST_F(WindowTest, WhatWasCopiedElsewhereIsWrittenIntoTheFieldInUse) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Engine::World world;
  const std::unique_ptr<Window> window = Window::Open(SCREEN);
  ASSERT_TRUE(window);
  auto& field =
      world.AddObject("Screen").Add<Engine::Canvas>().Owner().AddChild("Key").Add<Engine::InputField>();
  Engine::InterfaceInput::Of(world).Select(&field.Owner());
  SDL_SetClipboardText("K7-4410");
  SDL_Event paste{.key = {.type = SDL_KEYDOWN, .windowID = 1, .keysym = {.sym = SDLK_v, .mod = KMOD_LCTRL}}};
  SDL_PushEvent(&paste);
  Walk walk(world);
  window->ReadInput(world, walk);
  EXPECT_EQ(field.GetText(), "K7-4410");
}

TEST_F(WindowTest, EscapeEndsTheWritingBeforeItLeavesThePage) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Engine::World world;
  const std::unique_ptr<Window> window = Window::Open(SCREEN);
  ASSERT_TRUE(window);
  auto& field =
      world.AddObject("Screen").Add<Engine::Canvas>().Owner().AddChild("Message").Add<Engine::InputField>();
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(world);
  input.Select(&field.Owner());
  field.SetText("My darts");
  int left = 0;
  input.BackPressed.Add([&left] { left++; });
  Walk walk(world);
  for (const int expected : {0, 1}) {
    SDL_Event escape{.key = {.type = SDL_KEYDOWN, .windowID = 1, .keysym = {.sym = SDLK_ESCAPE}}};
    SDL_PushEvent(&escape);
    window->ReadInput(world, walk);
    EXPECT_EQ(left, expected);
    EXPECT_EQ(field.GetText(), "My darts");
  }
}

TEST_F(WindowTest, WhoWritesStandsStillWhateverHePresses) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Engine::World world;
  const std::unique_ptr<Window> window = Window::Open(SCREEN);
  ASSERT_TRUE(window);
  auto& field =
      world.AddObject("Screen").Add<Engine::Canvas>().Owner().AddChild("Name").Add<Engine::InputField>();
  Uint8& key = const_cast<Uint8*>(SDL_GetKeyboardState(nullptr))[SDL_SCANCODE_LEFT];
  Walk walk(world);
  for (const bool writes : {true, false}) {
    Engine::InterfaceInput::Of(world).Select(writes ? &field.Owner() : nullptr);
    key = SDL_PRESSED;
    window->ReadInput(world, walk);
    key = SDL_RELEASED;
    const OrvLatLng before = walk.Place();
    walk.Step(1);
    EXPECT_EQ(walk.Place() == before, writes);
  }
}

TEST_F(WindowTest, WhatTheGameCopiesIsHandedOnOnce) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  const std::unique_ptr<Window> window = Window::Open(SCREEN);
  ASSERT_TRUE(window);
  const auto copied = [&window](Engine::World& world, const std::string& text) {
    if (!text.empty()) world.Get<Engine::Device>().Clipboard = text;
    window->Show(world);
    const std::unique_ptr<char, decltype(&SDL_free)> found(SDL_GetClipboardText(), &SDL_free);
    return std::string(found.get());
  };
  {
    Engine::World world;
    EXPECT_EQ(copied(world, "K7-4410"), "K7-4410");
    SDL_SetClipboardText("a recipe");
    EXPECT_EQ(copied(world, ""), "a recipe");
    EXPECT_EQ(copied(world, "K7-4410"), "K7-4410") << "again";
  }
  Engine::World next;
  EXPECT_EQ(copied(next, ""), "K7-4410") << "somebody else has taken over";
}

TEST_F(WindowTest, TheScreenStaysLitWhereTheGameAsksForItAndThePlayerLooks) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Engine::World world;
  const std::unique_ptr<Window> window = Window::Open(SCREEN);
  ASSERT_TRUE(window);
  Walk walk(world);
  const auto staysLit = [&] {
    window->ReadInput(world, walk);
    return SDL_IsScreenSaverEnabled() == SDL_FALSE;
  };
  EXPECT_FALSE(staysLit());
  world.Get<Engine::Device>().Screen.SleepTimeout = Engine::Screen::NEVER_SLEEP;
  EXPECT_TRUE(staysLit());
  const SDL_Event away{
      .window = {.type = SDL_WINDOWEVENT, .windowID = 1, .event = SDL_WINDOWEVENT_FOCUS_LOST}};
  SDL_PushEvent(const_cast<SDL_Event*>(&away));
  EXPECT_FALSE(staysLit());
}

TEST_F(WindowTest, ThereIsNoneWhereNobodyCouldSeeIt) {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  EXPECT_FALSE(Window::Open(SCREEN));
}

// The desktop shows notifications with a program that is called notify-send.
class NotifierTest : public testing::Test {
 protected:
  NotifierTest() { _device.Notifications.RegisterChannel({.Id = "news"}); }
  ~NotifierTest() override { setenv("PATH", _path.c_str(), 1); }
  void Install(const std::string& script) {
    _programs.Write("notify-send", "#!/bin/sh\n" + script);
    std::filesystem::permissions(_programs.PathOf("notify-send"), std::filesystem::perms::owner_all);
    setenv("PATH", (_programs.Path() + ":/bin").c_str(), 1);
  }
  bool RunUntil(const std::function<bool()>& isOver) {
    return Engine::RepeatUntil(isOver, [this] {
      _world.Step(0.01f);
      _notifier.Step();
    });
  }

  const std::string _path = std::getenv("PATH");
  Engine::TemporaryFolder _programs;
  Engine::World _world;
  Engine::Device& _device = _world.Get<Engine::Device>();
  int _shown = 0;
  DesktopNotifier _notifier{_world, [this] { _shown++; }};
};

TEST_F(NotifierTest, AClickOnTheDesktopBringsThePlayerToWhatItIsAbout) {
  Install("echo \"$@\" >" + _programs.PathOf("said") + "\necho default");
  _device.Notifications.Show("news", {.Title = "--A raid", .Text = "<b> & you", .Data = "raid"});
  ASSERT_TRUE(RunUntil([this] { return _device.Notifications.OpenedGame.has_value(); }));
  EXPECT_EQ(_device.Notifications.OpenedGame->Content.Data, "raid");
  EXPECT_EQ(_shown, 1);
  std::string said;
  std::getline(std::ifstream(_programs.PathOf("said")) >> std::ws, said);
  EXPECT_TRUE(said.ends_with("-- --A raid &lt;b> &amp; you")) << said;
}

TEST_F(NotifierTest, WithoutANotifierTheGameAsksByItself) {
  Install("exit 1");
  _device.Questions.UsualAnswer = nullptr;
  _device.Notifications.Show("news", {.Text = "Your drone is back."});
  ASSERT_TRUE(RunUntil([this] { return _device.Questions.Current() != nullptr; }));
  EXPECT_EQ(_device.Questions.Current()->Text, "Your drone is back.");
  _device.Questions.Answer(0);
  EXPECT_TRUE(RunUntil([this] { return _device.Notifications.OpenedGame.has_value(); }));
}

TEST(LinkInboxTest, ALinkReachesTheGameThatRunsInItsHome) {
  const Engine::TemporaryFolder home, otherHome;
  EXPECT_FALSE(LinkInbox::HandOver(home, "news")) << "nobody plays";
  {
    LinkInbox links(home), otherLinks(otherHome);
    EXPECT_TRUE(LinkInbox::HandOver(home, "news"));
    EXPECT_EQ(links.Take(), "news");
    EXPECT_EQ(links.Take(), "") << "once";
    EXPECT_EQ(otherLinks.Take(), "");
    EXPECT_THROW(LinkInbox::HandOver(home, std::string(10'000, 'x')), Engine::ArgumentError);
    LinkInbox::HandOver(home, "mail");
    LinkInbox::HandOver(home, "raid");
    EXPECT_EQ(links.Take(), "mail");
    EXPECT_EQ(links.Take(), "raid");
  }
  EXPECT_FALSE(LinkInbox::HandOver(home, "news")) << "the game is over";
}

TEST(LinkInboxTest, OnlyTheHomesOwnerCanWriteToIt) {
  const Engine::TemporaryFolder home;
  const LinkInbox links(home);
  for (const auto& file : std::filesystem::directory_iterator(home.Path())) {
    using enum std::filesystem::perms;
    EXPECT_EQ(file.status().permissions(), owner_read | owner_write) << file.path();
  }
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
