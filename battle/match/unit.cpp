#include "battle/match/unit.h"

#include <algorithm>

#include "base/toolbox/scene_extensions.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_helper.h"
#include "data/records/creatures/size.h"
#include "engine/core/contains.h"
#include "engine/rendering/particle_system.h"
#include "events/battle_animation_events.h"
#include "events/battle_choice_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"

namespace Zal {

namespace {

bool IsSame(const BattleEffect& one, const BattleEffect& other) {
  return one.EffectId == other.EffectId && one.EffectType == other.EffectType;
}

// An effect that ends after some attacks or activations, and has none left.
bool IsUsedUp(const Ptr<BattleEffect>& effect) {
  if (const auto attacks = effect.As<BattleEffectAttackCount>())
    return !attacks->IgnoreAttackCount && attacks->AttackCount <= 0;
  if (const auto activations = effect.As<BattleEffectActivationCount>())
    return !activations->IgnoreActivationCount && activations->ActivationCount <= 0;
  return false;
}

// How long the effect goes on.
void CopyRest(const Ptr<BattleEffectDuration>& from, BattleEffectDuration& to) {
  to.Duration = from->Duration;
  if (const auto attacks = from.As<BattleEffectAttackCount>()) {
    if (auto* kept = dynamic_cast<BattleEffectAttackCount*>(&to); kept && attacks->AttackCount > 0)
      kept->AttackCount = attacks->AttackCount;
  }
  if (const auto activations = from.As<BattleEffectActivationCount>()) {
    if (auto* kept = dynamic_cast<BattleEffectActivationCount*>(&to);
        kept && activations->ActivationCount > 0)
      kept->ActivationCount = activations->ActivationCount;
  }
}

// Answers those that it removes.
template <class Fits>
std::vector<Ptr<BattleEffect>> TakeOut(std::vector<Ptr<BattleEffect>>& effects, const Fits& fits) {
  std::vector<Ptr<BattleEffect>> taken;
  std::ranges::copy_if(effects, std::back_inserter(taken), fits);
  std::erase_if(effects, fits);
  return taken;
}

}  // namespace

// --- Its model

void Unit::Initialize() {
  IsInitialized = true;
  PlayerCameraTransform = Orvex::FindObject(Owner(), "PtDrV_Player_Cam");
  OpponentCameraTransform = Orvex::FindObject(Owner(), "PtDrV_Opp_Cam");
  for (const auto& part : Owner().GetAllBelow<Engine::Renderer>(Engine::Search::All)) {
    if (const auto particles = Ref<Engine::ParticleSystem>(dynamic_cast<Engine::ParticleSystem*>(&*part)))
      _particleSystems.push_back(particles);
    else
      _meshRenderers.push_back(part);
  }
}

void Unit::OnEnabled() {
  _listeners.Add(EventDelegate::UnitSetEnable, this, &Unit::OnUnitSetEnable);
  _listeners.Add(EventDelegate::UnitSetVisible, this, &Unit::OnUnitSetVisible);
  _listeners.Add(EventDelegate::MatchPhasePreTurnEffectsExit, this, &Unit::OnPreTurnEffectExit);
  _listeners.Add(EventDelegate::ForceUpdate, this, &Unit::OnForceUpdate);
}

void Unit::OnUnitSetEnable(int32_t unitId, bool isEnabled) {
  if (unitId != Id) return;
  for (SceneObject* child : Owner().Children()) {
    if (!Engine::Contains(child->Name(), "Vfx")) child->SetActive(isEnabled);
  }
}

void Unit::OnUnitSetVisible(int32_t unitId, bool isVisible) {
  if (unitId != Id) return;
  for (const auto& mesh : _meshRenderers) mesh->SetEnabled(isVisible);
  for (const auto& particles : _particleSystems) {
    particles->Owner().SetActive(isVisible);
    if (isVisible) {
      particles->Play();
    } else {
      particles->Stop();
    }
  }
  IsVisible = isVisible;
}

void Unit::OnPreTurnEffectExit() {
  _hpWhenTurnBegan = CurrentHp;
  if (PlayerId == MatchController::Instance().MyAccountId && State == UnitState::ON_BOARD)
    EventDelegate::FireAbilitySlotRefreshCheckEvent();
}

// --- Following the server

void Unit::InitValues(const UnitDescriptor& descriptor, const Ptr<CreatureStaticData>& data) {
  _data = data;
  Id = descriptor.UnitId;
  CreatureUniqueId = descriptor.CreatureUniqueId;
  CreatureId = descriptor.CreatureId;
  SkinId = descriptor.SkinId;
  PlayerId = descriptor.OwnerId;
  PlayerSeatId = descriptor.OwnerSeatId;
  Level = descriptor.Level;
  InitialPoints = Points = descriptor.Points;
  PrestigeAbilitySwapIndex = descriptor.PrestigeAbilitySwapIndex;
  CreaturePrestigeLevel = descriptor.CreaturePrestigeLevel;
  BaseHp = descriptor.MaxHp != 0 ? descriptor.MaxHp : descriptor.Hp;
  AttackAepLvl = descriptor.AttackAepLvl;
  HealthAepLvl = descriptor.HealthAepLvl;
  SpeedAepLvl = descriptor.SpeedAepLvl;
  AbilityCooldowns = descriptor.AbilityCooldowns;
  _waitingToUpdateCooldown.assign(AbilityCooldowns.size(), false);
  UpdateValues(descriptor);
}

void Unit::UpdateValues(const UnitDescriptor& descriptor) {
  if (descriptor.UnitId != Id) return;
  const auto isOver = [&](const Ptr<BattleEffect>& effect) {
    return std::ranges::none_of(descriptor.StatusEffects,
                                [&](const auto& sent) { return sent->EffectId == effect->EffectId; });
  };
  const std::vector<Ptr<BattleEffect>> over = TakeOut(Effects, isOver);
  for (const auto& effect : descriptor.StatusEffects) {
    if (!ChangeEffect(effect)) AddEffect(effect);
  }
  for (const auto& cooldown : descriptor.AbilityCooldowns)
    SetAbilityCooldown(cooldown->AbilityId, cooldown->Cooldown);

  CurrentHp = descriptor.Hp;
  HpRoundLowerLimit = descriptor.HpRoundLowerLimit;
  CurrentRoundMaxHp = descriptor.CurrentRoundMaxHp;
  CurrentRound = descriptor.RoundIndex;
  MilestoneLevel = descriptor.MilestoneLevel;
  AttackMin = descriptor.AttackMin;
  AttackMax = descriptor.AttackMax;
  Defence = descriptor.Defence;
  SpeedAttribute = descriptor.Speed;
  CriticalHit = descriptor.CriticalHit;
  CriticalMultiplier = descriptor.CriticalMultiplier;
  UnitTeamIndexBattleStart = descriptor.UnitTeamIndexBattleStart;
  UpdateAttributeValues(descriptor);
  // What looks the same as a new one stays to be seen.
  for (const auto& effect : over) EventDelegate::OnTriggerRemoveEffectVfx(Id, effect);
}

void Unit::UpdateAttributeValues(const UnitDescriptor& descriptor) {
  if (descriptor.UnitId != Id) return;
  SpeedBuffed = descriptor.SpeedBuffed;
  AttackBuffed = descriptor.AttackBuffed;
  ArmorBuffed = descriptor.ArmorBuffed;
  CriticalBuffed = descriptor.CriticalHitBuffed;
  Resistances = descriptor.Resistances;
  UnitTeamIndexBattleEnd = descriptor.UnitTeamIndexBattleEnd;
}

void Unit::UpdateBrawlPerkPassives(const UnitDescriptor& descriptor) {
  if (MatchController::Instance().Settings.GameMode != GameMode::Brawl) return;
  const auto isPerk = [](const Ptr<BattleEffect>& effect) {
    const auto duration = effect.As<BattleEffectDuration>();
    return duration && duration->IsBrawlPerk;
  };
  const std::vector<Ptr<BattleEffect>> former = TakeOut(Effects, isPerk);
  std::ranges::copy_if(descriptor.StatusEffects, std::back_inserter(Effects), isPerk);
  for (const auto& effect : former) EventDelegate::OnTriggerRemoveEffectVfx(Id, effect);
}

// --- Effects

bool Unit::AddEffect(const Ptr<BattleEffect>& effect) {
  const auto duration = effect.As<BattleEffectDuration>();
  if (!duration) return false;
  if (!duration->IsBrawlPerk && (duration->IsExpired() || IsUsedUp(effect))) return false;
  if (std::ranges::any_of(Effects, [&](const auto& kept) { return IsSame(*kept, *effect); })) return false;
  Effects.push_back(effect);
  return true;
}

bool Unit::ChangeEffect(const Ptr<BattleEffect>& effect) {
  const auto duration = effect.As<BattleEffectDuration>();
  if (!duration || duration->IsBrawlPerk) return false;
  const auto place = std::ranges::find_if(Effects, [&](const auto& kept) { return IsSame(*kept, *effect); });
  if (place == Effects.end()) return false;

  const Ptr<BattleEffect> kept = *place;
  if (duration->IsExpired() || IsUsedUp(effect)) {
    Effects.erase(place);
    EventDelegate::OnTriggerRemoveEffectVfx(Id, kept);
  } else if (const auto keptDuration = kept.As<BattleEffectDuration>()) {
    const bool isChanged = keptDuration->Duration != duration->Duration;
    CopyRest(duration, *keptDuration);
    const auto resistance = kept.As<BattleEffectResistanceBuffDebuff>();
    if (isChanged && resistance && !resistance->IsConstant) EventDelegate::FireGenerateEffectText(kept, Id);
  }
  if (kept->Is(EffectKind::Lockdown) || kept->Is(EffectKind::SwapPrevention))
    EventDelegate::FireSwapPreventedHudViewUi();
  return true;
}

bool Unit::HasEffect(EffectKind kind) const {
  return std::ranges::any_of(Effects, [&](const auto& effect) { return effect->Is(kind); });
}

bool Unit::HasEffectThat(bool isDebuff) const {
  return std::ranges::any_of(Effects, [&](const auto& effect) {
    const auto duration = effect.template As<BattleEffectDuration>();
    return !(duration && duration->IsPassive) && effect->IsDebuff() == isDebuff;
  });
}

// --- Cooldowns

int32_t Unit::GetAbilityCooldown(int32_t abilityId) const {
  for (const auto& entry : AbilityCooldowns) {
    if (entry->AbilityId == abilityId) return entry->Cooldown;
  }
  return 0;
}

void Unit::SetAbilityCooldown(int32_t abilityId, int32_t cooldown) {
  for (const auto& entry : AbilityCooldowns) {
    if (entry->AbilityId == abilityId) entry->Cooldown = cooldown;
  }
}

void Unit::SetWaitingToUpdateCooldown(int32_t abilityId, bool isWaiting) {
  if (abilityId >= 0 && abilityId < std::ssize(_waitingToUpdateCooldown))
    _waitingToUpdateCooldown[abilityId] = isWaiting;
}

void Unit::SetWaitingToUpdateAllCooldown(bool isWaiting) {
  _waitingToUpdateCooldown.assign(_waitingToUpdateCooldown.size(), isWaiting);
}

bool Unit::IsWaitingToUpdateAnyCooldown() const { return Engine::Contains(_waitingToUpdateCooldown, true); }

void Unit::AddPendingAbility(int32_t id) {
  if (!Engine::Contains(_abilitiesInPending, id)) _abilitiesInPending.push_back(id);
}

void Unit::RemovePendingAbility(int32_t id) { std::erase(_abilitiesInPending, id); }

// --- Questions

float Unit::GetHealthRatio() const {
  return IsDead() ? 0 : static_cast<float>(CurrentHp) / static_cast<float>(BaseHp);
}

UnitSize Unit::GetSize() const { return _data ? UnitSizeOf(_data->Size()->DevName) : UnitSize::Small; }

bool Unit::IsMinion() const {
  const MatchController& match = MatchController::Instance();
  return match.Settings.IsBossMode() && !match.IsInMyTeam(PlayerId) && !IsBoss;
}

bool Unit::IsInMyRaidTeam() const {
  const MatchController& match = MatchController::Instance();
  return match.Settings.IsTeamMode() && match.IsInMyTeam(PlayerId);
}

int32_t Unit::GetCurrentHighestAliveTinyIndex() const { return GetHighestAliveTinyIndex(CurrentHp, BaseHp); }

}  // namespace Zal
