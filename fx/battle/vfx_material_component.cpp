#include "fx/battle/vfx_material_component.h"

#include <algorithm>

#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"

namespace Zal {

namespace {

constexpr Engine::Colour PLAIN;

struct Skin {
  EffectKind Kind;
  Engine::Colour Low, High;  // it goes from one to the other and back
};
// The first one that a creature has is seen.
constexpr Skin SKINS[] = {
    {EffectKind::Invisible, {0.7f, 0.85f, 1, 0.3f}, {0.7f, 0.85f, 1, 0.45f}},
    {EffectKind::Vulnerable, PLAIN, {1.3f, 0.55f, 0.5f, 1}},
    {EffectKind::HealingOverTime, PLAIN, {0.65f, 1.3f, 0.7f, 1}},
};

constexpr float SPEED = 3;

}  // namespace

void VfxMaterialComponent::OnEnabled() {
  _unit = FindSibling<Unit>();
  if (_skins.empty()) TakeSkins();
  using namespace EventDelegate;
  for (auto* event : {&AddMaterialVfx, &RemoveMaterialVfx, &TriggerRemoveEffectVfx}) {
    _listeners.Add(*event, [this](int32_t unitId, const Ptr<BattleEffect>&) {
      if (_unit && _unit->Id == unitId) Look();
    });
  }
  // The winners are pictured as they are.
  _listeners.Add(ProcessMatchEnded, [this](const auto&) { Show(std::nullopt); });
  _listeners.Add(UnitAddedToBoard, [this](int32_t unitId) {
    if (_unit && _unit->Id == unitId) Look();
  });
  _listeners.Add(FinishedCatchingUpEvent, this, &VfxMaterialComponent::Look);
}

void VfxMaterialComponent::TakeSkins() {
  for (const auto& skin : Owner().GetAllBelow<Engine::SkinnedRenderer>(Engine::Search::All)) {
    _skins.push_back(skin);
    _cloaks.emplace_back().Initialize(skin->Owner());
  }
}

void VfxMaterialComponent::Look() {
  const auto* const skin =
      std::ranges::find_if(SKINS, [this](const Skin& one) { return _unit->HasEffect(one.Kind); });
  Show(skin == std::end(SKINS) ? std::nullopt : std::optional(skin->Kind));
}

void VfxMaterialComponent::Show(std::optional<EffectKind> kind) {
  _shown = kind;
  for (UnitVfxAnimationEvents& cloak : _cloaks) cloak.OnTriggerCamouflage(_shown == EffectKind::Invisible);
  if (!_shown) Paint(PLAIN);
}

void VfxMaterialComponent::OnFrame() {
  if (!_shown) return;
  const float share = (1 + std::sin(static_cast<float>(GetWorld().Clock.Time()) * SPEED)) / 2;
  for (const Skin& skin : SKINS) {
    if (skin.Kind == *_shown) Paint(Lerp(skin.Low, skin.High, share));
  }
}

void VfxMaterialComponent::Paint(const Engine::Colour& colour) {
  for (const auto& skin : _skins) {
    if (skin) skin->Material().SetColour(Engine::Material::MAIN_COLOUR, colour);
  }
}

}  // namespace Zal
