#include "session/states/node_map_states.h"

#include "base/values/text.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "session/states/memory_release.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {
const LogLayer& CampaignLogger = LogHandler::GetLogger("ZAL.GameState.State.CampaignMap");
}

// --- What they share

void NodeMapState::LoadMap(Engine::LoadMode mode) {
  _wait = InputBlock("Map being loaded");
  _release = ReleaseMemoryFirst(_owner, [this, mode] { LoadNow(mode); });
}

void NodeMapState::LoadNow(Engine::LoadMode mode) {
  _owner.SceneController().LoadSceneAsync(_sceneName, mode, [this](bool success, const std::string&) {
    _wait = {};
    if (success) OnMapLoaded();
  });
}

void NodeMapState::OnMapLoaded() { EventDelegate::FireNodeMapLoadingEndedEvent(); }

void NodeMapState::ChooseScene(const std::function<std::string()>& getName) {
  const std::string name = getName ? getName() : "";
  if (_owner.GetWorld().Scenes.IsDefined(name)) _sceneName = name;
}

void NodeMapState::OnExit() {
  _wait = {};
  _release.Stop();
  _owner.SceneController().UnloadScene(_sceneName);
}

NodeMapState::BundleNames NodeMapState::WithCommonBundles(const BundleNames& bundles) {
  BundleNames all = {"appcampaigncommon", "appcampaignprops", "scene_appcommonscenesroster"};
  all.insert(all.end(), bundles.begin(), bundles.end());
  return all;
}

std::string NodeMapState::GetSceneBundle(const std::string& sceneName) {
  const std::string name = Orvex::ToLower(sceneName);
  return "scene_app" + Orvex::Replace(name, "_", "") + name;
}

// --- Campaign

void CampaignMap_State::SetParameters(const Engine::Ptr<Parameters>& parameters) {
  NodeMapState::SetParameters(parameters);
  ChooseScene(GetSceneName);
}

void CampaignMap_State::OnEnter() {
  CampaignLogger.LogDebug("Enter");
  const bool isReloading = _parameters->getParam(IS_RELOADING);
  if (isReloading) {
    // The gate hides the change.
    _listeners.Add(EventDelegate::LoadingGateAnimationExitedEvent,
                   [this] { LoadMap(Engine::LoadMode::Additive); });
  }
  EventDelegate::FireNodeMapLoadingStartedEvent(isReloading);
  if (!isReloading) LoadMap(Engine::LoadMode::Additive);
}

void CampaignMap_State::OnExit() {
  CampaignLogger.LogTrace("OnExit");
  if (_owner.GetNextState() == GameState::Battle) {
    LoadingScreenManager::Instance().ShowLoadingScreen(GameState::Battle);
  }
  _listeners.Clear();
  NodeMapState::OnExit();
}

NodeMapState::BundleNames CampaignMap_State::GetBundlesToLoad() {
  return WithCommonBundles({GetSceneBundle(_sceneName), "appinventory", "events"});
}

// --- Tour

void TourMap_State::SetParameters(const Engine::Ptr<Parameters>& parameters) {
  NodeMapState::SetParameters(parameters);
  ChooseScene(GetSceneName);
}

void TourMap_State::OnEnter() {
  LogWrapper::Log("TourMap_State.OnEnter()");
  EventDelegate::FireNodeMapLoadingStartedEvent(false);
  LoadMap(Engine::LoadMode::Additive);
}

NodeMapState::BundleNames TourMap_State::GetBundlesToLoad() {
  return WithCommonBundles({GetSceneBundle(_sceneName), "apptte", "appinventory", "events"});
}

// --- Trial isle

void IsleOfTrial_State::SetParameters(const Engine::Ptr<Parameters>& parameters) {
  NodeMapState::SetParameters(parameters);
  if (!_parameters->hasParam(SCENE)) {
    LogWrapper::LogError("Scene name is missing for IsleOfTrial_State.");
  }
  _sceneName = _parameters->getParam(SCENE);
  _sceneFolderName = _parameters->getParam(SCENE_FOLDER);
}

void IsleOfTrial_State::OnEnter() {
  LogWrapper::Log("IsleOfTrial_State.OnEnter()");
  EventDelegate::FireNodeMapLoadingStartedEvent(false);
  LoadMap(Engine::LoadMode::Single);
}

void IsleOfTrial_State::OnMapLoaded() { EventDelegate::FireIsleOfTrialsSceneLoadedEvent(); }

NodeMapState::BundleNames IsleOfTrial_State::GetBundlesToLoad() {
  std::string folder = Orvex::ToLower(_sceneFolderName);
  std::erase_if(folder, [](char c) { return c == '/' || c == '\\'; });
  return WithCommonBundles(
      {"appinventory", "events", "scene_appcampaignisleoftrialsscene" + folder + Orvex::ToLower(_sceneName)});
}

}  // namespace Zal
