// The data of a battle's mode may put a template of its own in the place of a usual one (BattleGameMode):
//
//   TakeModeTemplate(*this, _barTemplate, &BattleGameMode::HpBars, &BattleHpBarAsset::AllyHpBar);
//
// The usual one serves until the other is loaded.
#pragma once
#include "battle/match/battle_asset_factory.h"
#include "battle/match/match_controller.h"
#include "content/bundles/asset_bundle_manager.h"
#include "engine/scene/template.h"

namespace Zal {

template <class Part, class Piece>
void TakeModeTemplate(
    Engine::Component& user, Engine::Template<Part>& part, DataLink<Piece> BattleGameMode::* piece,
    TemplateLink Piece::* link, std::function<void()> then = [] {}) {
  const auto mode = BattleAssetFactory::GetBattleGameMode(MatchController::Instance().Settings.GameMode);
  const auto record = mode ? ((*mode).*piece).GetNoWarning() : nullptr;
  const auto asset = record ? ((*record).*link).GetNoWarning() : std::nullopt;
  if (!asset) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<Engine::SceneObject>(
      Engine::Ref<Engine::Component>(user), *asset,
      [&part, then](const Engine::Asset& loaded, const std::string& name) {
        const auto original = loaded.As<Engine::SceneObject>();
        const auto own = original ? original->template Get<Part>() : nullptr;
        if (!own) return LogWrapper::LogWarning("The battle's mode has another part than " + name);
        part = Engine::Template<Part>(*own);
        then();
      });
}

}  // namespace Zal
