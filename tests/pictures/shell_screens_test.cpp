// How the screens look that hold the game together. PICTURES=FOLDER ./test tests/pictures leaves them in a
// folder.
#include <gtest/gtest.h>

#include "engine/scene/template.h"
#include "events/start_up_events.h"
#include "ui/popups/english_pictures.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

TEST(ShellScreensTest, TheLoadingScreensTitleAndBarStandBelowItsMascot) {
  Engine::World world;
  LoadingScreenManager& manager = world.AddObject("Manager").Add<LoadingScreenManager>();
  for (const auto& [state, name] :
       {std::pair(GameState::None, "LoadingPark"), std::pair(GameState::Battle, "LoadingBattle")}) {
    manager.ShowLoadingScreen(state);
    EventDelegate::FireDownloadOperationPushedEvent();
    world.Step();
    EnglishPictures::Save(world, name);
  }
  const auto placeOf = [&world](const char* name) {
    return Engine::RectOf(*world.FindObject(name)).WorldRectangle();
  };
  EXPECT_LT(placeOf("_title").Top(), placeOf("_mascot").Y) << "below who runs there";
  EXPECT_LT(placeOf("_progressBar").Top(), 200) << "as its layout says";
}

}  // namespace
}  // namespace Zal
