// The way into a battle and out of it.
#include "battle/match/match_loader.h"
#include "engine/rendering/camera.h"
#include "tests/journeys/game_fixture.h"

namespace Zal {
namespace {

class BattleJourney : public GameFixture {};

TEST_F(BattleJourney, ABattleBringsItsArenaAndLeavesNothingBehind) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  MatchLoader loader;
  loader.LoadBattleScene("Battle_Warehouse", "");
  ASSERT_TRUE(RunUntil([&] { return loader.AreAllAssetsLoaded(); }));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Active().Name() == "Battle_Warehouse"; }));
  EXPECT_TRUE(Engine::Camera::Main(*_world));
  EXPECT_FALSE(_world->Scenes.Find("MainMenu"));
  LeavePicture();

  GameStateController::GoToMainMenu(false);
  ASSERT_TRUE(RunUntil([this] {
    return _world->Scenes.Find("MainMenu") && !_world->Scenes.Find("Battle_Warehouse") &&
           !_world->Scenes.Find(MatchLoader::UI_SCENE);
  }));
}

}  // namespace
}  // namespace Zal
