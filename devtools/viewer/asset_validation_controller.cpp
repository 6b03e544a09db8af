#include "devtools/viewer/asset_validation_controller.h"

#include "base/toolbox/scene_extensions.h"
#include "battle/match/battle_asset_factory.h"
#include "battle/match/unit_factory.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_game_mode.h"
#include "data/records/battles/vfx_data.h"
#include "data/records/creatures/size.h"
#include "devtools/viewer/creature_validators.h"
#include "engine/rendering/camera.h"
#include "engine/scene/template.h"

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
  _listeners.Add(events.ViewerDinoRemoved, this, &AssetValidationController::RemoveEffect);
  _listeners.Add(events.ViewerSceneLoaded, this, &AssetValidationController::OnSceneLoaded);
}

void AssetValidationController::OnDisabled() { RemoveEffect(); }

// --- The effect

void AssetValidationController::OnFrame() {
  if (_effect) _effect->Update();
}

void AssetValidationController::SetEffectShown(bool isShown) {
  _isEffectShown = isShown;
  if (_effect) _effect->SetShown(isShown);
  if (_healthBar) _healthBar->SetVisible(isShown);
}

void AssetValidationController::ShowEffect(const ViewerEvents::Object& creature,
                                           const CreatureStaticData& species) {
  const auto battle = BattleAssetFactory::GetBattleGameMode(GameMode::Seasonal);
  const auto effects = battle ? battle->VfxDataList.GetNoWarning() : nullptr;
  if (!effects) return;
  const Vfx::Bearer bearer{
      .Root = *creature, .Size = UnitSizeOf(species.Size()->DevName), .IsTiny = species.IsTiny};
  _effect = Vfx::Show(effects->Find(EFFECT), bearer, Vfx::Lasts::UntilEnded);
  _bearer = creature;
  ShowHealthBar(species);
  SetEffectShown(_isEffectShown);
}

// There is no battle that it could follow: it is full, and says who it is about.
void AssetValidationController::ShowHealthBar(const CreatureStaticData& species) {
  if (!_screen) return;
  _healthBar = Engine::Instantiate(Engine::Template<HealthBar>(), _screen.Get());
  _healthBar->Owner().SetSiblingIndex(0);
  _barHeight = UnitFactory::HealthBarHeightOf(*_bearer);
  for (const char* const part :
       {"_targetFrame", "_ground", "_previewStrip", "_bleeding", "_creatureClass", "_boosts", "_speedText",
        "_effects", "_resistanceBanner", "_damageTexts", "_playerNameBanner"})
    if (const auto other = Orvex::FindObject(_healthBar->Owner(), part)) other->SetActive(false);
  for (const auto& segment : _healthBar->Owner().GetAllBelow<Engine::Image>())
    if (segment->Owner().Name().starts_with("_segments")) segment->Owner().SetActive(species.IsTiny);
  const auto say = [this](const char* part, const std::string& text) {
    Orvex::FindObject(_healthBar->Owner(), part)->Get<Engine::Text>()->SetText(text);
  };
  say("_name", Localize(species.LocalizedKeyName));
  say("_hpText", std::to_string(species.GetTotalHp()));
}

void AssetValidationController::OnLateFrame() {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!_healthBar || !_bearer || !camera) return;
  const Engine::Vector3 seen = camera->WorldToView(_bearer->Position() + Engine::Vector3(0, _barHeight, 0));
  const Engine::Vector2 screen = Engine::RectOf(*_screen).Size();
  Engine::RectOf(*_healthBar)
      .SetAnchoredPosition({(seen.X - 0.5f) * screen.X, (seen.Y - 0.5f) * screen.Y + HealthBar::HEIGHT / 2});
}

void AssetValidationController::RemoveEffect() {
  if (const auto bar = std::exchange(_healthBar, nullptr)) GetWorld().Destroy(bar->Owner());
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
