#include "devtools/viewer/asset_validation_controller.h"

#include "battle/match/battle_asset_factory.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_game_mode.h"
#include "data/records/battles/vfx_data.h"
#include "data/records/creatures/size.h"
#include "devtools/viewer/creature_validators.h"

namespace Zal {

namespace {

// The one that is seen all the time.
constexpr const char* EFFECT = "Stun";

}  // namespace

void AssetValidationController::OnEnabled() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  _listeners.Add(events.ClickAssetSelectButton, this, &AssetValidationController::OnRequestAsset);
  _listeners.Add(events.SelectMultiAssets, [this](AssetType type, const std::deque<std::string>&) {
    if (type == AssetType::Creature) _isValidationSequentially = true;
  });
  _listeners.Add(events.ViewerDinoLoaded, this, &AssetValidationController::OnDinoLoaded);
  _listeners.Add(events.ViewerSceneLoaded, this, &AssetValidationController::OnSceneLoaded);
}

void AssetValidationController::OnDisabled() {
  _listeners.Clear();
  RemoveEffect();
}

// --- The effect

void AssetValidationController::OnFrame() {
  if (_effect) _effect->Update();
}

void AssetValidationController::SetEffectShown(bool isShown) {
  _isEffectShown = isShown;
  if (_effect) _effect->SetShown(isShown);
}

void AssetValidationController::ShowEffect(const ViewerEvents::Object& creature,
                                           const CreatureStaticData& species) {
  const auto battle = BattleAssetFactory::GetBattleGameMode(GameMode::Seasonal);
  const auto effects = battle ? battle->VfxDataList.GetNoWarning() : nullptr;
  if (!effects) return;
  const Vfx::Bearer bearer{
      .Root = *creature, .Size = UnitSizeOf(species.Size()->DevName), .IsTiny = species.IsTiny};
  _effect = Vfx::Show(effects->Find(EFFECT), bearer, Vfx::Lasts::UntilEnded);
  SetEffectShown(_isEffectShown);
}

void AssetValidationController::RemoveEffect() {
  if (const auto effect = std::exchange(_effect, nullptr)) effect->Remove();
}

// --- The checks

void AssetValidationController::OnRequestAsset(AssetType type, const std::string& guid, int32_t) {
  if (type == AssetType::Creature) {
    _isValidationSequentially = false;
    return;
  }
  const auto& tell = ViewerEvents::Of(GetWorld()).ValidateScene;
  if (guid.empty()) return tell.Raise(ValidationLevel::Error, "Asset guid is null.");
  tell.Raise(ValidationLevel::Success, "Finded the scene data");
}

void AssetValidationController::OnDinoLoaded(bool isSuccess, CreatureType type,
                                             const ViewerEvents::Object& creature, const std::string& guid) {
  RemoveEffect();
  const ViewerEvents& events = ViewerEvents::Of(GetWorld());
  const auto species = DataManager::Instance().Data.CreatureStaticData.Find(guid);
  const auto tell = [&](ValidationLevel level, CreatureValidation check, const std::string& message,
                        const ViewerEvents::Object& part) {
    events.ValidateCreature.Raise({.Level = level,
                                   .Type = check,
                                   .Message = message,
                                   .AssetName = species ? species->DevName : "",
                                   .SelectedObject = part,
                                   .IsSequentially = _isValidationSequentially});
  };
  ValidateModel(isSuccess ? creature : nullptr, species, type, tell);
  if (isSuccess && type == CreatureType::Battle && !_isValidationSequentially) ShowEffect(creature, *species);
  events.ValidateCreatureDone.Raise();
}

void AssetValidationController::OnSceneLoaded(const std::vector<Engine::SceneObject*>&,
                                              const std::string& name) {
  const auto& tell = ViewerEvents::Of(GetWorld()).ValidateScene;
  if (name == "Viewer_Empty") return tell.Raise(ValidationLevel::None, "Empty scene is loaded.");
  tell.Raise(ValidationLevel::Success, "The scene was loaded.");
}

}  // namespace Zal
