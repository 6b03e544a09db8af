#include "data/manager/data_manager.h"
#include "events/drone_events.h"
#include "events/game_state_events.h"
#include "map/drone/drone_dino_controller.h"
#include "map/drone/drone_scene.h"
#include "map/drone/drone_session.h"
#include "map/drone/drone_ui_controller.h"
#include "session/player/game_answers.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

class DroneFlightTest : public GamePopupFixture {
 protected:
  // How long the battery lasts, in seconds.
  int Fly(bool isMember) {
    Answer<&RunningGame::HasActiveSubscription>([isMember] { return isMember; });
    Engine::SceneObject& scene = _world.AddObject("Scene");
    scene.Add<DroneScene>();
    Engine::SceneObject& hud = Engine::Instantiate(Engine::Template<DroneUiController>()).Owner();
    const auto launch = Engine::New<DroneLaunch>();
    launch->Species = DataManager::Instance().Data.CreatureStaticData.Find("mossback");
    launch->Spawn->DinoGuid = "mossback";
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(DroneLaunch::PARAMETER, launch);
    _world.Step();
    EventDelegate::OnDroneDoneLoading(parameters);
    _world.Find<DroneDinoController>()->SetEnabled(false);  // or it would escape before
    bool isOver = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::batteryDepleted, [&isOver] { isOver = true; });
    EventDelegate::OnFirstShot();
    int seconds = 0;
    for (; !isOver && seconds < 300; seconds++) _world.Step(2, 0.5f);
    _world.Destroy(scene), _world.Destroy(hud);
    _world.Step();
    return seconds;
  }
};

TEST_F(DroneFlightTest, MembersFlyTwiceAsLong) {
  _world.AddObject("Loading").Add<LoadingScreenManager>();
  EXPECT_EQ(Fly(false), 60);
  EXPECT_EQ(Fly(true), 120);
}

}  // namespace
}  // namespace Zal
