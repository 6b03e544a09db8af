#include "ui/main_menu/main_menu_screen.h"

#include <cstdlib>
#include <gtest/gtest.h>

#include "engine/interface/interface_system.h"
#include "engine/interface/tap.h"
#include "engine/painter/painter.h"
#include "engine/scene/template.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

TEST(MainMenuScreenTest, FollowsThePlayersState) {
  Engine::World world;
  Engine::InterfaceSystem::Start(world);
  world.AddObject("Interface").Add<UIManager>();
  PlayerSave::Instance().PlayerStatus->Level = 4;
  const Engine::SceneObject& screen = Instantiate(Engine::Template<MainMenuScreen>()).Owner();
  const auto textOf = [&screen](const char* part) {
    return screen.FindChild(part)->Get<Engine::Text>()->GetText();
  };
  EXPECT_EQ(textOf("_level"), "IDS_LEVEL 4");
  EXPECT_EQ(textOf("_coins"), "0");

  TypeAmount coins;
  coins.ResourceType = 2;
  coins.ResourceAmount = 1500;
  ResourceManager::Instance().SetCurrencies({coins});
  EventDelegate::OnLevelUpOccurred(1, 0);
  EXPECT_EQ(textOf("_level"), "IDS_LEVEL 5");
  EXPECT_EQ(textOf("_coins"), "1500");

  world.Step();
  if (const char* folder = std::getenv("PICTURES")) {
    SavePng(Engine::Painter::Paint(world), std::string(folder) + "/MainMenu.png");
  }
  Engine::Tap(*screen.FindChild("_quitButton")->Get<Engine::Button>());
  EXPECT_TRUE(world.WantsToQuit());
}

}  // namespace
}  // namespace Zal
