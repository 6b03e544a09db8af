// The maps on which the player goes from node to node: the campaign, a tour, a trial isle.
#pragma once
#include <functional>

#include "session/states/game_state_controller.h"
#include "ui/shell/input_block.h"

namespace Zal {

class NodeMapState : public AbstractState<GameStateController> {
 protected:
  using BundleNames = std::vector<std::string>;
  using AbstractState::AbstractState;

  void OnExit() override;
  // Nobody can tap anything until the scene is there. On small devices, memory is freed first.
  void LoadMap(Engine::LoadMode mode);
  virtual void OnMapLoaded();
  // Unless nobody knows one.
  void ChooseScene(const std::function<std::string()>& getName);
  // The content that all maps share, and this.
  static BundleNames WithCommonBundles(const BundleNames& bundles);
  // The bundle with a scene that is called like "Campaign_TrainingGround".
  static std::string GetSceneBundle(const std::string& sceneName);

  std::string _sceneName = "Campaign_TrainingGround";

 private:
  void LoadNow(Engine::LoadMode mode);

  Engine::RoutineHandle _release;
  InputBlock _wait;
};

class CampaignMap_State : public NodeMapState {
 public:
  using NodeMapState::NodeMapState;
  static constexpr Key<bool> IS_RELOADING = "ReloadScene";  // another chapter comes into view
  // Of the chapter that the player has chosen. The campaign's folder knows it.
  static inline std::function<std::string()> GetSceneName;

 private:
  void SetParameters(const Engine::Ptr<Parameters>& parameters) override;
  void OnEnter() override;
  void OnExit() override;
  BundleNames GetBundlesToLoad() override;

  Engine::Listeners _listeners;
};

class TourMap_State : public NodeMapState {
 public:
  using NodeMapState::NodeMapState;
  // Of the running tour. The tours' folder knows it.
  static inline std::function<std::string()> GetSceneName;

 private:
  void SetParameters(const Engine::Ptr<Parameters>& parameters) override;
  void OnEnter() override;
  BundleNames GetBundlesToLoad() override;
};

class IsleOfTrial_State : public NodeMapState {
 public:
  using NodeMapState::NodeMapState;
  static constexpr Key<std::string> SCENE = "IOT_SCENE_NAME", SCENE_FOLDER = "IOT_SCENE_FOLDER_NAME";

 private:
  void SetParameters(const Engine::Ptr<Parameters>& parameters) override;
  void OnEnter() override;
  void OnMapLoaded() override;
  BundleNames GetBundlesToLoad() override;

  std::string _sceneFolderName;
};

}  // namespace Zal
