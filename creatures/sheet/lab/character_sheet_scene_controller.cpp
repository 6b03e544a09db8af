#include "creatures/sheet/lab/character_sheet_scene_controller.h"

#include <algorithm>

#include "analytics/hub/logical_context.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "creatures/sheet/lab/lab_furniture.h"
#include "creatures/sheet/lab/lab_room.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/size.h"
#include "engine/scene/template.h"
#include "events/audio_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "fx/skins/hologram_light.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float TURN = 208;  // the creature looks past the player

// Large species look larger, but all fit on the pedestal, and below their names.
float ScaleFor(const CreatureStaticData& species, const Engine::SkinnedRenderer& skin) {
  constexpr float MOST_HEIGHT = 1.6f;
  const std::string& size = species.Size()->DevName;
  const float radius = size == "Small" ? 1.05f : size == "Large" ? 1.4f : 1.22f;
  float height = 0;
  for (const Vector3& vertex : skin.Mesh->Vertices) height = std::max(height, vertex.Y);
  if (height <= 0 || skin.Mesh->Radius <= 0) return 1;
  return std::min(radius / skin.Mesh->Radius, MOST_HEIGHT / height) / skin.Owner().Scale().X;
}

}  // namespace

void CharacterSheetSceneController::Describe(Fields& fields) {
  fields("_camera", _camera);
  fields("_turntable", _turntable);
  fields("_room", _room);
  fields("_pedestal", _pedestal);
  fields("_evolveFlow", _evolveFlow, Engine::OnSameObject{});
  fields("_unlockFlow", _unlockFlow, Engine::OnSameObject{});
  fields("_conversionFlow", _conversionFlow, Engine::OnSameObject{});
  fields("_sounds", _sounds, Engine::OnSameObject{});
  fields("_effects", _effects, Engine::OnSameObject{});
  fields("_ambience", _ambience, Engine::OnSameObject{});
}

// --- Life

void CharacterSheetSceneController::OnEnabled() {
  Engine::RenderSettings& settings = GetWorld().Get<Engine::RenderSettings>();
  _settingsBefore = settings;
  settings.HasFog = true;
  settings.FogColour = LabRoom::HAZE;
  settings.AmbientSky = LabRoom::SKY;
  settings.FogStart = 9;
  settings.FogEnd = 26;
  _room->Mesh = LabRoom::MakeRoom();
  _listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, this,
                 &CharacterSheetSceneController::ShowSpecies);
  _listeners.Add(EventDelegate::ChangeSkinInLabEvent, this, &CharacterSheetSceneController::ChangeSkin);
  _listeners.Add(EventDelegate::CreatureEvolveVfxEvent, [this] {
    if (!_creatureAnimator || !CharacterSheetModel::Instance().IsCreatureOwned) return;
    _creatureAnimator->LevelUp();
    ShowEffect("GrowthLight,GrowthRings");
  });
  _listeners.Add(EventDelegate::AepTriggerAnimAndVfxEvent, [this](AepAttributeType attribute, bool isMax) {
    if (!_creatureAnimator) return;
    _creatureAnimator->LevelUpAep();
    static constexpr const char* EFFECTS[] = {"BoostAttack", "BoostHealth", "BoostSpeed"};
    const auto place = static_cast<size_t>(attribute);
    if (place < std::size(EFFECTS)) ShowEffect(EFFECTS[place] + std::string(isMax ? ",GrowthLight" : ""));
  });
}

void CharacterSheetSceneController::OnDisabled() {
  GetWorld().Get<Engine::RenderSettings>() = _settingsBefore;
}

// --- The creature

void CharacterSheetSceneController::ShowSpecies() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  _creatureData = sheet.CreatureStaticData;
  const RarityStaticData& rarity = *sheet.Rarity;
  _pedestal->Mesh =
      LabRoom::MakePedestal({rarity.AlbedoColor, rarity.EmissiveColor, rarity.LightColor, rarity.Intensity});
  LoadCamera();
  LoadPod();
  LoadStand();
}

void CharacterSheetSceneController::LoadCamera() {
  const auto eye = LabCamera::For(*_creatureData);
  if (!eye) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<SceneObject>(
      *this, *eye, [this](const Engine::Asset& asset, const std::string&) {
        const auto original = asset.As<SceneObject>();
        if (!original || !original->Get<LabCamera>()) return;
        _camera->Owner().SetActive(false);
        _camera = Engine::Instantiate(*original, &Owner()).Get<LabCamera>();
        _turntable->Setup(*this, _camera->Eye());
      });
}

void CharacterSheetSceneController::LoadPod() {
  const auto pod = CharacterSheetModel::Instance().Rarity->AdditionalPodTemplate.GetNoWarning();
  if (!pod) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<SceneObject>(
      *this, *pod, [this](const Engine::Asset& asset, const std::string& name) {
        const auto original = asset.As<SceneObject>();
        if (!original) return LogWrapper::LogWarning("Loading pad gameObject Failed: " + name);
        const auto lamps = Engine::Instantiate(*original, &Owner()).Get<RarityPod>();
        if (lamps) lamps->Light(CharacterSheetModel::Instance().Rarity->EmissiveColor);
      });
}

void CharacterSheetSceneController::LoadStand() {
  const auto stand = _creatureData->Family()->CharacterSheet()->CharacterSheetNode.GetNoWarning();
  if (!stand) return LoadCreature();
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<SceneObject>(
      *this, *stand, [this](const Engine::Asset& asset, const std::string&) {
        if (const auto original = asset.As<SceneObject>())
          _stand = Engine::Instantiate(*original, &_turntable->Owner());
        LoadCreature();
      });
}

void CharacterSheetSceneController::LoadCreature() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const Ptr<Creature> creature = sheet.FindCreature();
  _skinId = creature ? creature->SkinId : "";
  const AssetIdentifier model = _creatureData->GetCreatureSkinAsset(_skinId, CreatureType::Lab);
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<SceneObject>(
      *this, model, [this, model](const Engine::Asset& asset, const std::string& name) {
        if (const auto original = asset.As<SceneObject>()) return OnCreatureLoaded(*original);
        LogWrapper::LogError("Failed to load CharacterSheet asset! " + name);
        // The sheet can be used without it, until it comes.
        LoadingScreenManager::Instance().CloseLoadingScreen();
        AssetBundleManager::Instance().AwaitAsset<SceneObject>(
            *this, model, [this](const Engine::Asset& late, const std::string&) {
              if (late) LoadCreature();
            });
      });
}

void CharacterSheetSceneController::OnCreatureLoaded(SceneObject& original) {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  _dinoNormal = AddModel(original);
  LogicalContext::AddTo(*_dinoNormal, _creatureData->DevName);
  _creatureAnimator = _dinoNormal->Add<LabCreatureAnimator>();
  _turntable->Setup(*this, _camera->Eye());
  if (!sheet.IsCreatureOwned) AddHologram(original);
  if (sheet.IsHybrid) _conversionFlow->Setup(*_dinoNormal);
  EventDelegate::OnRarityChange(sheet.Rarity);
  HideIfAway();
  Start(Reveal());
}

// A creature that lives in a sanctuary isn't in the lab, whatever skin is tried on.
void CharacterSheetSceneController::HideIfAway() {
  if (!CharacterSheetModel::Instance().IsCreatureInSanctuary) return;
  _dinoNormal->SetActive(false);
  if (_dinoHolo) _dinoHolo->SetActive(false);
}

SceneObject& CharacterSheetSceneController::AddModel(SceneObject& original) {
  SceneObject& model = Engine::Instantiate(original, _stand ? &*_stand : &_turntable->Owner());
  if (const auto skin = model.GetBelow<Engine::SkinnedRenderer>(Engine::Search::All)) {
    model.LocalScale = Vector3(1, 1, 1) * ScaleFor(*_creatureData, *skin);
  }
  model.LocalRotation = Engine::Quaternion::FromEuler(0, TURN, 0);
  return model;
}

void CharacterSheetSceneController::AddHologram(SceneObject& original) {
  _dinoHolo = AddModel(original);
  LoadHologramLight(*this, *_creatureData, *_dinoHolo);
  _creatureHoloAnimator = _dinoHolo->Add<LabCreatureAnimator>();
  _creatureHoloAnimator->HoloAppear();
  _creatureHoloAnimator->FusionIdleHologram();
  _creatureAnimator->RevealInvisible();
  _creatureAnimator->FusionIdleHologram();
  _unlockFlow->Setup(*_dinoHolo, *_dinoNormal);
}

Engine::Routine CharacterSheetSceneController::Reveal() {
  co_await Engine::NextFrame();
  co_await Engine::NextFrame();
  LoadingScreenManager::Instance().CloseLoadingScreen();
  if (!CharacterSheetModel::Instance().IsCreatureOwned) EventDelegate::FirePlayHologramSound();
}

// --- Skins

void CharacterSheetSceneController::ChangeSkin(const std::string& skinId) {
  if (!_creatureAnimator || skinId == _skinId) return;
  _skinId = skinId;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<SceneObject>(
      *this, _creatureData->GetCreatureSkinAsset(skinId, CreatureType::Lab),
      [this, skinId](const Engine::Asset& asset, const std::string&) {
        const auto original = asset.As<SceneObject>();
        if (!original || skinId != _skinId) return;
        const Engine::Ref<SceneObject> model(*original);
        EventDelegate::FireChangeCreatureMaterialsAndParticlesEvent(skinId, model);
        Start(Dress(model));
      });
}

Engine::Routine CharacterSheetSceneController::Dress(Engine::Ref<SceneObject> original) {
  constexpr double TIME_TO_DISSOLVE = 0.5;
  const Engine::Ref<SceneObject> old = _dinoNormal;
  const std::string skinId = _skinId;
  _creatureAnimator->DissolveSkinIn();
  ShowEffect("SkinOff");
  co_await Engine::Seconds(TIME_TO_DISSOLVE);
  EventDelegate::FireSkinDissolveInDoneEvent();
  if (skinId != _skinId || !old) co_return;  // another one is coming
  GetWorld().Destroy(*old);
  old->SetActive(false);
  _dinoNormal = AddModel(*original);
  _creatureAnimator = _dinoNormal->Add<LabCreatureAnimator>();
  _creatureAnimator->DissolveSkinOut();
  ShowEffect("SkinOn");
  if (CharacterSheetModel::Instance().IsHybrid) _conversionFlow->Setup(*_dinoNormal);
  HideIfAway();
}

void CharacterSheetSceneController::ShowEffect(const std::string& name) {
  _effects->Initialize(*_dinoNormal, DataLink<VfxDataList>("lab_effects").Get(),
                       UnitSizeOf(_creatureData->Size()->DevName), _creatureData->IsTiny);
  _effects->TriggerVfx(name);
}

void CharacterSheetSceneController::TapInteractionTrigger() {
  if (_creatureAnimator && CharacterSheetModel::Instance().IsCreatureOwned) {
    _creatureAnimator->TapInterationTrigger();
  }
}

}  // namespace Zal
