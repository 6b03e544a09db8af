#include "fx/battle/vfx_component.h"

#include "battle/match/battle_asset_factory.h"
#include "battle/match/match_controller.h"
#include "data/records/creatures/family_static_data.h"

namespace Zal {

void VfxComponent::OnEnabled() {
  SetUnit(FindSibling<Unit>());
  Listen();
}

void VfxComponent::OnDisabled() {
  for (const Playing& playing : std::exchange(_playing, {})) playing.Vfx->Remove();
  Clean();
}

void VfxComponent::OnFrame() {
  std::vector<int32_t> seen;
  std::erase_if(_playing, [&seen](const Playing& playing) {
    playing.Vfx->Update();
    if (playing.Vfx->IsOver()) seen.push_back(playing.VfxKey);
    return playing.Vfx->IsOver();
  });
  // The battle goes on at once, and may take the creature away.
  for (const int32_t vfxKey : seen) ConsumeVfx(vfxKey);
}

Ptr<VfxData> VfxComponent::FindData(std::string_view vfxName) {
  const BattleAssetFactory& assets = MatchController::Instance().GameModeAssetFactory();
  const auto list = assets.GetAsset<VfxDataList>(BattleGameMode::VFX_DATA_ASSET_KEY);
  return list ? list->Find(vfxName) : nullptr;
}

Ptr<Vfx> VfxComponent::Play(const Ptr<VfxData>& data, const Manner& manner, SceneObject* body) {
  if (!_unit) return nullptr;
  const Vfx::Bearer bearer{.Root = Owner(),
                           .Size = _unit->GetSize(),
                           .IsTiny = _unit->IsTiny(),
                           .IsBoss = _unit->IsBoss,
                           .Blood = manner.Blood.value_or(_unit->CreatureData()->Family()->BloodType),
                           .Body = body};
  Ptr<Vfx> vfx = Vfx::Show(data, bearer, manner.Lasts, manner.IsCritical, manner.Comes);
  if (vfx) _playing.push_back({manner.VfxKey, vfx});
  return vfx;
}

}  // namespace Zal
