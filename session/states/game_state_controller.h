// Knows in which part of the game the player is, and takes him to others. Each part is a state with scenes of
// its own; the list of states stands in the .cpp. There is one controller in the whole game. Main thread
// only.
//
//   GameStateController::Instance().ChangeState(GameState::MainMenu);
//   GameStateController::GoToCreatureViewer();   // where a state takes arguments, there is an operation
#pragma once
#include <memory>

#include "core/params/parameters.h"
#include "core/singleton/component_singleton.h"
#include "core/statemachine/state_machine.h"
#include "data/records/forward.h"
#include "engine/tasks/task.h"
#include "map/forward.h"
#include "session/game_state.h"
#include "session/main_menu_scene.h"
#include "session/states/scene_controller.h"

namespace Zal {

class GameStateController : public ComponentSingleton<GameStateController> {
 public:
  // The parameter with the state from which the player comes. Every change adds it.
  static constexpr const char* FROM = "from";
  // On devices with little memory, the way leads through an empty scene, where memory is freed.
  static constexpr std::string_view USE_INTERSECTION_SCENE = "UseIntersectionScene";

  // --- Where the player is
  GameState GetState() const { return _currentState; }
  GameState GetPreviousState() const { return _previousState; }
  // The one that is being entered; None outside of a change.
  GameState GetNextState() const { return _desiredState; }
  bool IsInCurrentState(GameState state) const { return _currentState == state; }
  bool IsInNodeMapState() const;
  // On the way through the empty scene. The current state is the one to which it leads.
  bool IsInIntersection() const { return _isInIntersection; }
  // The part of the main menu that was opened last.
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
  static void GoToSanctuary(const Engine::Ptr<SanctuaryObject>& sanctuary);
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

  // For the states
  CSceneController& SceneController() { return *_sceneController; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override { _stateMachine.Update(); }
  void OnDisabled() override { _listeners.Clear(); }
  void OnShutDown() override { _stateMachine.RemoveAllStates(); }

  template <class... States>
  void AddStates();
  Engine::Ptr<Parameters> WithOrigin(const Engine::Ptr<Parameters>& parameters) const;
  void SetState(GameState desiredState, const Engine::Ptr<Parameters>& parameters);

  StateMachine _stateMachine;
  std::unique_ptr<CSceneController> _sceneController;
  GameState _desiredState = GameState::None;
  GameState _currentState = GameState::None;
  GameState _previousState = GameState::None;
  bool _isInIntersection = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
