// The part of GameStateController that knows which arguments each state takes.
#include "data/records/creatures/creature_static_data.h"
#include "session/states/game_state_controller.h"
#include "session/states/state_parameters.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Task;

Ptr<Parameters> GameStateController::ThroughIntersection(bool useIntersection) {
  const auto parameters = New<Parameters>();
  parameters->addParam(USE_INTERSECTION_SCENE, useIntersection);
  return parameters;
}

void GameStateController::GoToBootstrap() {
  if (Instance().IsInCurrentState(GameState::Bootstrap)) {
    LogWrapper::LogWarning("Must reload the game while in Bootstrap, something really strange is happening.");
    Instance().ReloadState();
  } else {
    Instance().ChangeState(GameState::Bootstrap);
  }
}

void GameStateController::GoToMatchMaking(const Ptr<Parameters>& parameters) {
  Instance().ChangeState(GameState::MatchMaking, parameters);
}

void GameStateController::GoToBattle(const Ptr<Parameters>& parameters) {
  Instance().ChangeState(GameState::Battle, parameters);
}

void GameStateController::GoToArenaInfo(bool isArenaUnlocked) {
  const auto parameters = New<Parameters>();
  parameters->addParam(ArenaInfoParameters::IS_UNLOCKED, isArenaUnlocked);
  Instance().ChangeState(GameState::ArenaInfo, parameters);
}

void GameStateController::GoToCharacterSheet(const Ptr<CreatureStaticData>& creature,
                                             const std::string& scene, bool fromSkinCollection) {
  const auto parameters = New<Parameters>();
  parameters->addParam(CharacterSheetParameters::SPECIES, creature);
  parameters->addParam(CharacterSheetParameters::SCENE, scene);
  parameters->addParam<bool>("FromSkinCollection", fromSkinCollection);
  Instance().ChangeState(GameState::CharacterSheet, parameters);
}

void GameStateController::GoToVaVezerode(const Ptr<CreatureStaticData>& creature, const std::string& skinId,
                                         const Ptr<Parameters>& soundParameters) {
  const auto parameters = New<Parameters>();
  parameters->addParam(VaVezerodeParameters::SPECIES, creature);
  parameters->addParam(VaVezerodeParameters::SKIN, skinId);
  parameters->addParam(VaVezerodeParameters::SOUNDS, soundParameters);
  Instance().ChangeState(GameState::VaVezerode, parameters);
}

void GameStateController::GoToIotDrone(const Ptr<CreatureStaticData>& creature,
                                       const std::string& eventTrackingId) {
  const Ptr<Parameters> parameters = ThroughIntersection();
  parameters->addParam<Ptr<CreatureStaticData>>("radarDinoStaticData", creature);
  parameters->addParam<std::string>("eventTrackingId", eventTrackingId);
  Instance().ChangeState(GameState::IotDrone, parameters);
}

void GameStateController::GoToIsleOfTrial(const Ptr<Parameters>& parameters) {
  parameters->addParam(USE_INTERSECTION_SCENE, true);
  Instance().ChangeState(GameState::IsleOfTrial, parameters);
}

void GameStateController::GoToCreatureViewer() {
  Instance().ChangeState(GameState::CreatureViewer, ThroughIntersection());
}

Task<> GameStateController::GoToMainMenu(bool useIntersection) {
  GameStateController& self = Instance();
  self.ChangeState(GameState::MainMenu, ThroughIntersection(useIntersection));
  const Engine::TaskSource<> arrived;
  self.Start([](Engine::Scenes& scenes, Engine::TaskSource<> done) -> Engine::Routine {
    while (!scenes.Find(MAIN_MENU_SCENE)) co_await Engine::NextFrame();
    done.SetResult();
  }(self.GetWorld().Scenes, arrived));
  return arrived.GetTask();
}

Task<> GameStateController::GoToRadar(bool useIntersection, RadarType type) {
  const RadarType wanted = type == RadarType::LastSaved ? LastSavedRadarType : type;
  co_await GoToMainMenu(useIntersection);
  LastSavedRadarType = wanted;
}

}  // namespace Zal
