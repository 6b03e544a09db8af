#include "creatures/sheet/character_sheet_state.h"

#include "analytics/hub/logical_context.h"
#include "base/values/text.h"
#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_sounds.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/family_static_data.h"
#include "engine/interface/touches.h"
#include "events/audio_events.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "features/augmented_reality/launch/va_vezerode_launch.h"
#include "session/player/player_save.h"
#include "session/states/memory_release.h"
#include "session/states/state_parameters.h"
#include "session/states/state_trace.h"
#include "ui/main_menu/top_bar_buttons.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.CharacterSheet");

}  // namespace

void CharacterSheet_State::SetParameters(const Engine::Ptr<Parameters>& parameters) {
  AbstractState::SetParameters(parameters);
  _creatureData = _parameters->getParam(CharacterSheetParameters::SPECIES);
  _sceneName = _parameters->getParam(CharacterSheetParameters::SCENE);
  if (_parameters->hasParam(CharacterSheetParameters::PREVIOUS_SPECIES)) {
    _previousCreatureDatas.push_back(_parameters->getParam(CharacterSheetParameters::PREVIOUS_SPECIES));
  }
}

std::vector<std::string> CharacterSheet_State::GetBundlesToLoad() {
  const std::string family = "creature" + Orvex::ToLower(_creatureData->Family()->DevName);
  return {family + "commonlab",
          "creatureabilitycard",
          family + "commoncommon",
          family + Orvex::ToLower(_creatureData->DevName) + "lab",
          "appcharactersheetcommon",
          "applab_vfx",
          "scene_appcharactersheetcommonscenescharactersheetui",
          CharacterSheetUtil::GetBundleSceneNameForCreature(*_creatureData),
          "applevelup",
          "scene_applevelupsceneslevelup",
          "conditionnaloffers"};
}

// --- Coming

void CharacterSheet_State::OnEnter() {
  Logger.LogDebug("Enter");
  Engine::Touches::Of(_owner.GetWorld()).AllowsMany = true;
  EventDelegate::OnShowHideRadarTopBar(false);
  _needToSortRoster = false;
  _listeners.Add(EventDelegate::SetNeedToSortRoster, [this] { _needToSortRoster = true; });
  _listeners.Add(EventDelegate::SpendAEPOnCreatureDone, [this](const auto&) { _needToSortRoster = true; });
  _listeners.Add(EventDelegate::GoBackToRecipeCreature, this, &CharacterSheet_State::GoBack);
  const auto owned = PlayerSave::Instance().GetOwnedCreature(*_creatureData);
  _skinId = owned ? owned->SkinId : "";
  _listeners.Add(EventDelegate::ChangeSkinInLabEvent, [this](const std::string& skin) { _skinId = skin; });
  _release = ReleaseMemoryFirst(_owner, [this] { Load(); });
  EventDelegate::FireCharacterSheetEntered(_creatureData);
  if (!RunningGame::Current().IsSwitchedOff("generic_dna")) {
    EventDelegate::FireSetTopBarLayout(TopBarLayout::GenericDnas, _creatureData);
  }
}

void CharacterSheet_State::Load() {
  constexpr int32_t SCENES = 2, SOUNDS = 3;
  _partsToLoad = SCENES + SOUNDS;
  _visits++;
  LoadScene(_sceneName);
  LoadScene(CharacterSheetUtil::UI_SCENE);
  LoadSounds();
}

void CharacterSheet_State::LoadScene(const std::string& name) {
  const auto whenLoaded = [this, visit = _visits](bool success, const std::string&) {
    if (visit != _visits) return;
    if (success) return OnPartLoaded();
    // The player isn't kept waiting for what doesn't come.
    LoadingScreenManager::Instance().CloseLoadingScreen();
    EventDelegate::OnToggleButtonBar(true);
  };
  _owner.SceneController().LoadSceneAsync(name, Engine::LoadMode::Additive, whenLoaded);
}

void CharacterSheet_State::LoadSounds() {
  _sfxParams = Engine::New<Parameters>();
  LoadSound(CreatureSoundParameters::IDLE, SoundOf(*_creatureData, &CreatureSounds::LabIdle));
  LoadSound(CreatureSoundParameters::INTERACT, SoundOf(*_creatureData, &CreatureSounds::LabInteract));
  LoadSound(CreatureSoundParameters::LEVEL_UP, SoundOf(*_creatureData, &CreatureSounds::LabLevelup));
}

void CharacterSheet_State::LoadSound(const Key<Engine::Ptr<AudioEvent>>& kind, const SoundLink& link) {
  if (link.IsEmpty()) return OnPartLoaded();  // it is silent
  const auto whenLoaded = [this, kind, visit = _visits](const Engine::Asset& sound, const std::string&) {
    if (visit != _visits) return;
    if (const auto event = sound.As<AudioEvent>()) _sfxParams->addParam(kind, event);
    OnPartLoaded();
  };
  AssetBundleManager::Instance().LoadAssetAsync<AudioEvent>(*link.Get(), whenLoaded);
}

void CharacterSheet_State::OnPartLoaded() {
  if (--_partsToLoad > 0) return;
  const Engine::Scene* const sheet = _owner.GetWorld().Scenes.Find(_sceneName);
  if (!sheet) return;  // the game closes, and its scenes have gone already
  if (!sheet->Roots().empty()) {
    LogicalContext::AddTo(*sheet->Roots().front(), "CharacterSheet");
  }
  StateTrace::Stop(GameState::CharacterSheet);
  Logger.LogDebug("Scenes and sounds loaded");
  EventDelegate::FireSetAudioEvents(_sfxParams);
  CharacterSheetModel::Instance().SetData(_creatureData);
  EventDelegate::FireCharacterSheetLoadingEndedEvent();
  if (const auto launch = _owner.GetWorld().Find<VaVezerodeLaunch>())
    _listeners.Add(launch->OnLaunchVaVezerode, this, &CharacterSheet_State::GoToVaVezerode);
}

// --- Going

namespace {

void LeaveForCollection() {
  EventDelegate::OnSnapToElement(MainMenuIndexes::ROSTER_INDEX, "character_sheet");
}

}  // namespace

void CharacterSheet_State::GoBack() {
  const auto leave = [this] {
    _previousCreatureDatas.empty() ? LeaveForCollection() : GoToPreviousCreature();
  };
  if (!UnfinishedWork::AsksFirst({&_owner, leave})) leave();
}

void CharacterSheet_State::GoToPreviousCreature() {
  AudioManager::Instance().PlayGenericUiTapSound();
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::CharacterSheet);
  const Species previous = _previousCreatureDatas.back();
  _previousCreatureDatas.pop_back();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CharacterSheetParameters::SPECIES, previous);
  parameters->addParam(CharacterSheetParameters::SCENE,
                       CharacterSheetUtil::GetSceneNameByCreature(*previous));
  _owner.ReloadState(parameters);
}

void CharacterSheet_State::GoToVaVezerode() {
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::VaVezerode);
  GameStateController::GoToVaVezerode(_creatureData, _skinId, _sfxParams);
}

void CharacterSheet_State::OnExit() {
  Logger.LogDebug("OnExit");
  Engine::Touches::Of(_owner.GetWorld()).AllowsMany = false;
  EventDelegate::OnShowHideRadarTopBar(true);
  // What an evolution or a creation has hidden: he may have come back from another application in its middle, and left.
  if (RunningGame::Current().IsTutorialComplete()) {
    EventDelegate::OnShowTopHud();
    EventDelegate::OnShowBottomHud();
  }
  _release.Stop();
  _visits++;
  _listeners.Clear();
  _sfxParams = nullptr;
  _owner.SceneController().UnloadScene(_sceneName);
  _owner.SceneController().UnloadScene(CharacterSheetUtil::UI_SCENE);
  EventDelegate::FireSetTopBarLayout(TopBarLayout::Currencies, nullptr);
  EventDelegate::FireStopCurrentSfx();
  const GameState next = _owner.GetNextState();
  if (next != GameState::CharacterSheet && next != GameState::VaVezerode) _previousCreatureDatas.clear();
  if (std::exchange(_needToSortRoster, false)) EventDelegate::FireForceSorting();
}

}  // namespace Zal
