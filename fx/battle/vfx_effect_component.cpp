#include "fx/battle/vfx_effect_component.h"

#include <algorithm>
#include <limits>

#include "battle/match/battle_creature.h"
#include "engine/scene/world.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"

namespace Zal {

namespace {

// A look that says more than others do.
struct Outdone {
  std::string_view By, Name;
};
constexpr Outdone OUTDONE[] = {
    {"Accelerate", "BuffSpeed"},    {"Decelerate", "DebuffSpeed"},  {"DebuffImmune", "BuffPrevention"},
    {"DebuffAttack", "DebuffCrit"}, {"Invisibility", "BuffAttack"}, {"Invisibility", "BuffCrit"},
    {"BuffAttack", "BuffCrit"},     {"SwapPrevention", "Lockdown"}, {"Armor100", "Armor75"},
    {"Armor100", "Armor50"},        {"Armor100", "Armor25"},        {"Armor75", "Armor50"},
    {"Armor75", "Armor25"},         {"Armor50", "Armor25"},
};

std::string_view NameOfShield(float level) {
  return level <= 0.25f ? "Armor25" : level <= 0.5f ? "Armor50" : level <= 0.99f ? "Armor75" : "Armor100";
}

// Empty for effects that show in another way: by what they do, or by the creature's skin.
std::string NameFor(const BattleEffect& effect) {
  switch (effect.Kind) {
    case EffectKind::Shield:
      return std::string(NameOfShield(dynamic_cast<const BattleEffectShield&>(effect).ShieldLevel));
    case EffectKind::Armor:
    case EffectKind::DestroyShields:
    case EffectKind::DodgeFeedback:
    case EffectKind::HealingOverTime:
    case EffectKind::OnOpponentEscape:
    case EffectKind::ReturnToHand:
    case EffectKind::Revenge:
      return "";
    default:
      return effect.GetEffectKey();
  }
}

constexpr float SECONDS_OF_PASSIVE = 2.5f, UNTIL_IT_ENDS = std::numeric_limits<float>::infinity();

bool IsForGood(const BattleEffect& effect) {
  const auto* const lasting = dynamic_cast<const BattleEffectDuration*>(&effect);
  return lasting && lasting->IsPassive;
}

bool IsWound(const BattleEffect& effect) {
  return effect.Is(EffectKind::DamageOverTime) || effect.Is(EffectKind::Wounded);
}

}  // namespace

void VfxEffectComponent::Listen() {
  using namespace EventDelegate;
  const auto on = [this](auto& event, void (VfxEffectComponent::*act)(const BattleEffect&)) {
    _listeners.Add(event, [this, act](int32_t unitId, const Ptr<BattleEffect>& effect) {
      if (IsMine(unitId) && effect) (this->*act)(*effect);
    });
  };
  on(TriggerAddEffectVfx, &VfxEffectComponent::Add);
  on(TriggerRemoveEffectVfx, &VfxEffectComponent::Remove);
  _listeners.Add(TriggerBreakEffectVfx, [this](int32_t unitId, const Ptr<BattleEffect>& effect) {
    if (!IsMine(unitId) || !effect) return;
    for (const Lasting& lasting : _lasting) {
      if (lasting.Name == NameFor(*effect)) lasting.Vfx->Break();
    }
  });
  _listeners.Add(RemoveAllVfxEffect, [this](int32_t unitId, bool skipOutro) {
    if (IsMine(unitId)) RemoveAll(skipOutro);
  });
  // The winners are pictured without them.
  _listeners.Add(ProcessMatchEnded, [this](const auto&) { RemoveAll(true); });
  _listeners.Add(UnitAddedToBoard, [this](int32_t unitId) {
    if (IsMine(unitId)) AddPresent();
  });
  _listeners.Add(FinishedCatchingUpEvent, this, &VfxEffectComponent::AddPresent);
}

void VfxEffectComponent::AddPresent() {
  if (!IsOnBoard()) return;
  for (const auto& effect : _unit->Effects) Add(*effect);
}

void VfxEffectComponent::Add(const BattleEffect& effect) {
  const std::string name = NameFor(effect);
  if (name.empty()) return;
  if (dynamic_cast<const BattleEffectInstant*>(&effect)) {
    Play(name);
    return;
  }
  const float seconds = IsForGood(effect) ? SECONDS_OF_PASSIVE : UNTIL_IT_ENDS;
  for (Lasting& lasting : _lasting) {
    if (lasting.Name == name) lasting.SecondsLeft = std::max(lasting.SecondsLeft, seconds);
  }
  if (Has(name)) return;
  const Ptr<VfxData> data = FindData(name);
  if (!data) return;
  const std::vector<SceneObject*> bodies = GetBodies();
  const size_t count = data->SpawnToTinyCreature ? bodies.size() : 1;
  for (size_t body = 0; body < count; body++) {
    SceneObject* const place = count > 1 ? bodies[body] : nullptr;
    if (const auto vfx = Play(data, {.Lasts = Vfx::Lasts::UntilEnded}, place))
      _lasting.push_back({name, static_cast<int32_t>(body), vfx, seconds});
  }
  if (IsWound(effect)) EventDelegate::FireShowWoundedVfx(_unit->Id, true);
}

// Unless it is under another one that looks the same.
void VfxEffectComponent::Remove(const BattleEffect& effect) {
  const std::string name = NameFor(effect);
  const bool stays = std::ranges::any_of(_unit->Effects, [&](const auto& other) {
    return other->EffectId != effect.EffectId && !IsForGood(*other) && NameFor(*other) == name;
  });
  if (stays) return;
  for (const Lasting& lasting : _lasting) {
    if (lasting.Name == name) lasting.Vfx->End();
  }
  if (IsWound(effect)) EventDelegate::FireShowWoundedVfx(_unit->Id, false);
  if (effect.Is(EffectKind::HealingOverTime)) EventDelegate::FireShowHealingVfx(_unit->Id, false);
}

void VfxEffectComponent::RemoveAll(bool skipOutro) {
  for (const Lasting& lasting : _lasting) {
    if (skipOutro) {
      lasting.Vfx->Remove();
    } else {
      lasting.Vfx->End();
    }
  }
}

void VfxEffectComponent::OnFrame() {
  VfxComponent::OnFrame();
  std::erase_if(_lasting, [](const Lasting& lasting) { return lasting.Vfx->IsOver(); });
  if (_lasting.empty()) return;
  const auto* creature = dynamic_cast<const BattleCreature*>(&*_unit);
  const int32_t bodies = creature ? std::max(creature->TinyAliveVisuallyCount(), 1) : 1;
  const bool isSeen = _unit->IsVisible && !_unit->IsFaded;
  for (Lasting& lasting : _lasting) {
    lasting.Vfx->SetShown(isSeen && lasting.Body < bodies && !IsOutdone(lasting.Name));
    const bool isDue = lasting.SecondsLeft > 0 && !lasting.Vfx->IsLoading();
    if (isDue && (lasting.SecondsLeft -= GetWorld().Clock.Delta()) <= 0) lasting.Vfx->End();
  }
}

bool VfxEffectComponent::Has(std::string_view vfxName) const {
  return std::ranges::any_of(_lasting, [&](const Lasting& lasting) {
    return lasting.Name == vfxName && !lasting.Vfx->IsEnding() && !lasting.Vfx->IsOver();
  });
}

bool VfxEffectComponent::IsOutdone(std::string_view vfxName) const {
  return std::ranges::any_of(OUTDONE,
                             [&](const Outdone& known) { return known.Name == vfxName && Has(known.By); });
}

std::vector<SceneObject*> VfxEffectComponent::GetBodies() const {
  std::vector<SceneObject*> bodies = Owner().Children();
  std::erase_if(bodies, [](const SceneObject* child) { return child->Name() != "ModelRoot"; });
  return bodies;
}

}  // namespace Zal
