#include "features/augmented_reality/interface/va_vezerode_state.h"

#include "base/values/text.h"
#include "content/audio/global_music_player.h"
#include "content/bundles/asset_bundle_manager.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "engine/interface/touches.h"
#include "events/map_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "features/augmented_reality/scene/ar_analytics.h"
#include "features/augmented_reality/scene/game_scene_manager.h"
#include "session/states/state_parameters.h"
#include "session/states/state_trace.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.VaVezerode");

constexpr const char* BLOCKER_ID = "Creature in the player's surroundings";

}  // namespace

Engine::Ptr<CreatureStaticData> VaVezerode_State::Species() const {
  return _parameters->getParam(VaVezerodeParameters::SPECIES);
}

bool VaVezerode_State::HasSanctuaryLook() const {
  const auto habits = Species()->SanctuaryCreatureData.GetNoWarning();
  return habits && habits->IsSanctuaryReady;
}

std::vector<std::string> VaVezerode_State::GetBundlesToLoad() {
  std::vector<std::string> bundles{"vavezerode", "scene_vavezerodevavezerode"};
  if (HasSanctuaryLook())
    bundles.insert(bundles.begin(), Orvex::ToLower("creature" + Species()->Family()->DevName +
                                                   Species()->DevName + "sanctuary"));
  return bundles;
}

void VaVezerode_State::OnEnter() {
  _visits++;
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
  EventDelegate::OnShowHideRadarTopBar(false);
  EventDelegate::FireShouldShowNetworkPopup(false);
  GlobalMusicPlayer::Instance().EnableMusic(false);
  Engine::Touches::Of(_owner.GetWorld()).AllowsMany = true;
  _owner.SceneController().LoadSceneAsync(GameSceneManager::SCENE, Engine::LoadMode::Additive,
                                          [this, visit = _visits](bool success, const std::string&) {
                                            if (visit != _visits) return;
                                            if (success) {
                                              LoadCreature();
                                            } else {
                                              LeaveTo(Species());
                                            }
                                          });
}

void VaVezerode_State::LoadCreature() {
  const auto skin = _parameters->getParam(VaVezerodeParameters::SKIN);
  const CreatureType look = HasSanctuaryLook() ? CreatureType::Sanctuary : CreatureType::Lab;
  AssetBundleManager::Instance().LoadAssetAsync<Engine::SceneObject>(
      Species()->GetCreatureSkinAsset(skin, look),
      [this, skin, visit = _visits](const Engine::Asset& asset, const std::string& name) {
        if (visit != _visits) return;
        const auto model = asset.As<Engine::SceneObject>();
        if (!model) {
          Logger.LogError("Failed to load asset! " + name);
          return LeaveTo(Species());
        }
        GameSceneManager& scene = GameSceneManager::Instance();
        scene.Sounds().InitSfxData(_parameters->getParam(VaVezerodeParameters::SOUNDS));
        scene.Spawner().Initialize(Species(), *model);
        ArAnalytics::Instance().StartSession(Species(), skin);
        StateTrace::Stop(GameState::VaVezerode);
      });
}

void VaVezerode_State::OnExit() {
  _visits++;
  _owner.SceneController().UnloadScene(GameSceneManager::SCENE);
  Engine::Touches::Of(_owner.GetWorld()).AllowsMany = false;
  GlobalMusicPlayer::Instance().EnableMusic(true);
  EventDelegate::FireShouldShowNetworkPopup(true);
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnShowTopHud();
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
}

void VaVezerode_State::LeaveTo(const Engine::Ptr<CreatureStaticData>& species) {
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::CharacterSheet);
  GameStateController::GoToCharacterSheet(species, CharacterSheetUtil::GetSceneNameByCreature(*species));
}

}  // namespace Zal
