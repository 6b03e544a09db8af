// Knows in which part of the game the player is, and takes him to others. Each part is a state with scenes of
// its own, which its folder makes known in its setup.cpp. There is one controller in the whole game. Main thread
// only.
//
//   GameStateController::Instance().ChangeState(GameState::MainMenu);
//   GameStateController::GoToArenaInfo(true);   // where a state takes arguments, there is an operation
#pragma once
#include <functional>
#include <map>
#include <memory>

#include "core/params/parameters.h"
#include "core/singleton/component_singleton.h"
#include "core/statemachine/state_machine.h"
#include "data/records/forward.h"
#include "engine/tasks/task.h"
#include "events/game_state.h"
#include "events/main_menu_scene.h"
#include "session/states/scene_controller.h"

namespace Zal {

class GameStateController : public ComponentSingleton<GameStateController> {
 public:
  // The parameter with the state from which the player comes. Every change adds it.
  static constexpr Key<int32_t> FROM = "from";
  static constexpr const char* MAIN_MENU_SCENE = "MainMenu";
  // On devices with little memory, the way leads through an empty scene, where memory is freed.
  static constexpr Key<bool> USE_INTERSECTION_SCENE = "UseIntersectionScene";

  // --- Where the player is
  GameState GetState() const { return _currentState; }
  GameState GetPreviousState() const { return _previousState; }
  // The one that is being entered; None outside of a change.
  GameState GetNextState() const { return _desiredState; }
  bool IsInCurrentState(GameState state) const { return _currentState == state; }
  bool IsInNodeMapState() const;
  // On the way through the empty scene. The current state is the one to which it leads.
  bool IsInIntersection() const { return _isInIntersection; }
  // The part of the main menu that was opened last; Unknown once he has left the menu.
  Zal::MainMenuScene MainMenuScene = Zal::MainMenuScene::Unknown;

  // --- Going elsewhere
  // Nothing happens when the player is there already.
  void ChangeState(GameState desiredState, const Engine::Ptr<Parameters>& parameters = nullptr);
  // Leaves the state and enters it again.
  void ReloadState(const Engine::Ptr<Parameters>& parameters = nullptr);

  // Begins anew when the player is there already.
  static void GoToBootstrap();
  static void GoToMatchMaking(const Engine::Ptr<Parameters>& parameters);
  static void GoToBattle(const Engine::Ptr<Parameters>& parameters);
  static void GoToArenaInfo(bool isArenaUnlocked);
  static void GoToCharacterSheet(const Engine::Ptr<CreatureStaticData>& creature, const std::string& scene,
                                 bool fromSkinCollection = false);
  static void GoToVaVezerode(const Engine::Ptr<CreatureStaticData>& creature, const std::string& skinId,
                             const Engine::Ptr<Parameters>& soundParameters);
  static void GoToIotDrone(const Engine::Ptr<CreatureStaticData>& creature,
                           const std::string& eventTrackingId);
  static void GoToIsleOfTrial(const Engine::Ptr<Parameters>& parameters);
  static void GoToCampaign() { Instance().ChangeState(GameState::CampaignMap); }
  static void GoToTourMap() { Instance().ChangeState(GameState::TourMap); }
  static void GoToCreatureViewer();

  // --- The main menu with its map
  enum class RadarType { Default, Tutorial, LastSaved };
  // These end once the main menu is there.
  static Engine::Task<> GoToMainMenu(bool useIntersection);
  static Engine::Task<> GoToRadar(bool useIntersection, RadarType type = RadarType::LastSaved);
  static inline RadarType LastSavedRadarType = RadarType::Default;

  // Arguments for a change between two parts that need much memory.
  static Engine::Ptr<Parameters> ThroughIntersection(bool useIntersection = true);

  // For the states
  CSceneController& SceneController() { return *_sceneController; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override { _stateMachine.Update(); }
  void OnShutDown() override { _stateMachine.RemoveAllStates(); }

  // The class of a state. One without a class has no scenes, either.
  std::string NameOf(GameState state) const;
  Engine::Ptr<Parameters> WithOrigin(const Engine::Ptr<Parameters>& parameters) const;
  void SetState(GameState desiredState, const Engine::Ptr<Parameters>& parameters);

  StateMachine _stateMachine;
  std::map<GameState, std::string> _names;
  std::unique_ptr<CSceneController> _sceneController;
  GameState _desiredState = GameState::None;
  GameState _currentState = GameState::None;
  GameState _previousState = GameState::None;
  bool _isInIntersection = false;
};

// The states that the game has.
struct GameStates {
  using Make = std::function<Engine::Ptr<MachineState>(GameStateController&)>;
  std::map<GameState, Make> All;
};

// For the setup.cpp of the folder that has the state: DefineGameState<Battle_State>(world, GameState::Battle).
template <class State>
void DefineGameState(Engine::World& world, GameState state) {
  world.Get<GameStates>().All[state] = [](GameStateController& owner) { return Engine::New<State>(owner); };
}

}  // namespace Zal
