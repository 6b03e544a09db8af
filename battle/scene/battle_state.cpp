#include "battle/scene/battle_state.h"

#include <algorithm>
#include <set>

#include "analytics/hub/logical_context.h"
#include "battle/match/match_controller.h"
#include "battle/match/match_loader.h"
#include "battle/model/unit_descriptor.h"
#include "battle/scene/arena_scene.h"
#include "commands/framework/command_ids.h"
#include "content/bundles/asset_bundle_context.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/command_events.h"
#include "events/game_state_events.h"
#include "map/world/gps/gps_component.h"
#include "session/login/reliable_direct_messages.h"
#include "session/states/state_trace.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.Battle");

const char* ResultScreenOf(GameMode mode) {
  switch (mode) {
    case GameMode::Battle_Tuto:
    case GameMode::Campaign:
      return "_campaign";
    case GameMode::PvEChallenge:
      return "_pve";
    case GameMode::Tour:
      return "_tte";
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return "_iot";
    default:
      return "";
  }
}

}  // namespace

void Battle_State::SetParameters(const Engine::Ptr<Parameters>& parameters) {
  AbstractState::SetParameters(parameters);
  _sceneName = _parameters->getParam(MatchLoader::SCENE);
  _staticSceneName = _parameters->getParam(MatchLoader::STATIC_SCENE);
  _sceneUIName = _parameters->getParam(MatchLoader::INTERFACE_SCENE);
}

std::vector<std::string> Battle_State::GetBundlesToLoad() {
  const std::string common = "scene_battlecommonscenesbattle_";
  const GameMode mode = MatchController::Instance().Settings.GameMode;
  std::vector<std::string> bundles = {"creaturecard",
                                      "battlecommon",
                                      "battleenvcommon",
                                      "creaturecommonbattle",
                                      common + "ui",
                                      common + "victoryscreen" + ResultScreenOf(mode),
                                      "scene_" + Orvex::ToLower(_sceneName)};
  if (!_staticSceneName.empty()) bundles.push_back("scene_" + Orvex::ToLower(_staticSceneName));
  if (mode == GameMode::Battle_Tuto) bundles.push_back("appmessagecenter");
  return bundles;
}

void Battle_State::OnEnter() {
  Logger.LogDebug("Enter");
  _visit = std::make_shared<bool>();
  Engine::World& world = _owner.GetWorld();
  for (const auto& fetcher : world.FindAll<ReliableDirectMessageFetcher>()) fetcher->RestartCheckLoop();
  GpsComponent::Stop();  // the map starts it again
  _listeners.Add(EventDelegate::LoadBattleAssets, this, &Battle_State::LoadAssets);
  _listeners.Add(EventDelegate::UnloadUnnecessaryBundle, this, &Battle_State::UnloadOthers);

  DefineArena(world, _sceneName, _staticSceneName);
  CSceneController& scenes = _owner.SceneController();
  if (_staticSceneName.empty()) {
    LoadArena(Engine::LoadMode::Single);
  } else {
    scenes.LoadSceneAsync(_staticSceneName, Engine::LoadMode::Single);
    LoadArena(Engine::LoadMode::Additive);
  }
  if (!_sceneUIName.empty()) scenes.LoadSceneAsync(_sceneUIName, Engine::LoadMode::Additive);

  auto& navigation = Navigation_Persistent_Datas::Instance();
  const GameMode mode = MatchController::Instance().Settings.GameMode;
  if (mode == GameMode::PvEChallenge) navigation.EndOfCombatState = EndOfCombatState::Radar;
  if (mode == GameMode::FriendlyChallenge) navigation.EndOfCombatState = EndOfCombatState::FriendlyChallenge;
}

void Battle_State::LoadArena(Engine::LoadMode mode) {
  _owner.SceneController().LoadSceneAsync(_sceneName, mode, [this](bool success, const std::string& name) {
    Engine::Scenes& scenes = _owner.GetWorld().Scenes;
    Engine::Scene* const arena = success ? scenes.Find(name) : nullptr;
    if (!arena) return GiveUp();
    scenes.SetActive(*arena);
    LogicalContext::AddTo(arena->AddRoot("LogicalContext"), "Battle");
    const GameMode mode = MatchController::Instance().Settings.GameMode;
    StateTrace::Stop(GameState::Battle, {{"gamemode", std::string(GameModeToString(mode))}});
  });
}

// Nobody stays where there is nothing to see and no button. He reads why on the map.
void Battle_State::GiveUp() {
  MatchController& match = MatchController::Instance();
  match.CallOff();
  match.Settings.PreviousMatchFailed = GameModeSettings::PreviousFailedState::MatchCreationFail;
}

void Battle_State::OnExit() {
  Logger.LogDebug("OnExit");
  _listeners.Clear();
  _visit.reset();
  MatchController::Instance().Settings.Reset();
  CSceneController& scenes = _owner.SceneController();
  for (const std::string& scene : {_sceneUIName, _sceneName, _staticSceneName}) scenes.UnloadScene(scene);
  for (const Context& context : std::exchange(_additionalBundles, {})) context->Dispose();

  const GameState next = _owner.GetNextState();
  if (next == GameState::IsleOfTrial || next == GameState::MainMenu)
    EventDelegate::OnExecuteDefaultCommand(CommandIds::READ_MATCH_END);
}

// --- Content that the match asks for

void Battle_State::LoadAssets(const std::vector<AssetIdentifier>& assets,
                              const std::function<void(bool)>& whenDone) {
  std::set<std::string> bundles;
  for (const AssetIdentifier& asset : assets) bundles.insert(asset.BundleName());
  struct Load {
    size_t Left;
    bool IsComplete = true;
  };
  const auto load = std::make_shared<Load>(bundles.size());
  const auto loaded = [this, load, whenDone, visit = std::weak_ptr(_visit)](bool success,
                                                                            const Context& context) {
    if (!success) Logger.LogError("Failed to load battle bundles.");
    if (context && visit.expired()) return context->Dispose();
    if (context) _additionalBundles.push_back(context);
    load->IsComplete &= success;
    if (--load->Left == 0) whenDone(load->IsComplete);
  };
  // Each can be let go of by itself.
  for (const std::string& bundle : bundles) AssetBundleContext::Push({bundle}, loaded);
}

void Battle_State::UnloadOthers(const std::vector<Engine::Ptr<UnitDescriptor>>& units) {
  if (units.empty()) return;
  std::set<std::string> needed;
  for (const auto& unit : units) {
    const auto species = DataManager::Instance().GetCreatureData(unit->CreatureId);
    needed.insert(species->GetCreatureSkinAsset(unit->SkinId, CreatureType::Battle).BundleName());
  }
  std::erase_if(_additionalBundles, [&](const Context& context) {
    const auto isInContext = [&](const std::string& bundle) { return context->ContainsBundle(bundle); };
    if (std::ranges::any_of(needed, isInContext)) return false;
    context->Dispose();
    return true;
  });
}

}  // namespace Zal
