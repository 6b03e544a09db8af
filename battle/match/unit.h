// One creature of a battle, as a component of its model. It decides nothing: health, attributes, effects and
// cooldowns follow the snapshots that the server sends. It answers what the interface, the playback and the
// visual effects ask, and shows or hides its own model. What it can do stands in unit_abilities.h.
//
// Attributes are the server's fixed-point numbers (battle/model/unit_descriptor.h); Normalized ones are the
// values themselves.
#pragma once
#include "battle/match/unit_abilities.h"
#include "battle/model/unit_descriptor.h"
#include "battle/model/unit_size.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/rendering/forward.h"
#include "engine/scene/component.h"

namespace Zal {

using Engine::Ref;
using Engine::SceneObject;

class Unit : public Engine::Component {
 public:
  // The child that carries its health bar.
  static constexpr std::string_view HEALTH_BAR_DUMMY_NAME = "HealthBar_Dummy";
  static constexpr int32_t DEFAULT_ROUND = 0;

  // --- Who it is
  int32_t Id = 0;  // within the match
  int32_t CreatureUniqueId = 0;
  std::string CreatureId;
  std::string SkinId;
  int64_t PlayerId = 0;
  int64_t PlayerSeatId = 0;
  int32_t Level = 0;
  int32_t MilestoneLevel = 0;
  int32_t PrestigeAbilitySwapIndex = 0;
  int32_t CreaturePrestigeLevel = 0;
  int32_t UnitTeamIndexBattleStart = 0;  // its place in its side
  int32_t UnitTeamIndexBattleEnd = 0;

  // --- Where it stands
  UnitState State = UnitState::UNKNOWN;  // changed by the unit manager, and by the arena once it has left
  bool IsBoss = false;
  bool IsFastest = false;
  int32_t Speed = 0;  // in this turn; some abilities act first or last all the same
  int32_t CurrentRound = 0;
  int32_t InitialPoints = 1;
  int32_t Points = 1;
  int32_t SwapWithUnitId = -1;  // with whom it is to change places
  std::string ChosenAction;     // of this turn, by the server's name; "w" changes places

  // --- Health and attributes
  int32_t BaseHp = 0;
  int32_t CurrentHp = 0;
  int32_t HpRoundLowerLimit = 0;  // where the present round of a boss ends
  int32_t CurrentRoundMaxHp = 0;
  int64_t AttackMin = 0;
  int64_t AttackMax = 0;
  int64_t AttackBuffed = 0;
  int64_t Defence = 0;
  int64_t ArmorBuffed = 0;
  int64_t SpeedAttribute = 0;
  int64_t SpeedBuffed = 0;
  int64_t CriticalHit = 0;
  int64_t CriticalBuffed = 0;
  int64_t CriticalMultiplier = 0;
  int32_t AttackAepLvl = 0;  // levels of its boosts
  int32_t HealthAepLvl = 0;
  int32_t SpeedAepLvl = 0;
  std::vector<Ptr<UnitResistance>> Resistances;
  std::vector<Ptr<BattleEffect>> Effects;  // in the order in which they came
  std::vector<Ptr<AbilityCooldownKeyValue>> AbilityCooldowns;

  // --- Its model
  bool IsInitialized = false;
  bool IsVisible = false;
  bool IsFaded = false;                    // by a material effect
  Ref<SceneObject> PlayerCameraTransform;  // where cameras look at it from; no model has them
  Ref<SceneObject> OpponentCameraTransform;

  const Ptr<CreatureStaticData>& CreatureData() const { return _data; }
  bool IsTiny() const { return _data && _data->IsTiny; }
  int32_t CurrentRoundHp() const { return CurrentHp - HpRoundLowerLimit; }
  // When the effects before this turn were over; -1 before the first turn.
  int32_t HpWhenTurnBegan() const { return _hpWhenTurnBegan; }

  // --- Following the server
  void InitValues(const UnitDescriptor& descriptor, const Ptr<CreatureStaticData>& data);
  // A snapshot of another unit changes nothing, here and in the next one.
  void UpdateValues(const UnitDescriptor& descriptor);
  // What changes when two creatures of a side change places.
  void UpdateAttributeValues(const UnitDescriptor& descriptor);
  void UpdateBrawlPerkPassives(const UnitDescriptor& descriptor);

  // --- Effects. Only those that last are kept, each once.
  bool AddEffect(const Ptr<BattleEffect>& effect);
  // Takes over how long an effect that it has goes on, and ends what is over. Answers whether it had it.
  bool ChangeEffect(const Ptr<BattleEffect>& effect);
  bool HasEffect(EffectKind kind) const;
  template <class T>
  std::vector<Ptr<T>> GetEffects() const {
    std::vector<Ptr<T>> found;
    for (const auto& effect : Effects) {
      if (auto match = effect.template As<T>()) found.push_back(std::move(match));
    }
    return found;
  }
  bool IsBuffed() const { return HasEffectThat(false); }
  bool IsDebuffed() const { return HasEffectThat(true); }
  bool CanSwap() const { return !HasEffect(EffectKind::SwapPrevention) && !HasEffect(EffectKind::Lockdown); }

  // --- Cooldowns, by the number of the ability
  int32_t GetAbilityCooldown(int32_t abilityId) const;
  void SetAbilityCooldown(int32_t abilityId, int32_t cooldown);
  // A change is still to be shown.
  void SetWaitingToUpdateCooldown(int32_t abilityId, bool isWaiting);
  void SetWaitingToUpdateAllCooldown(bool isWaiting);
  bool IsWaitingToUpdateAnyCooldown() const;
  // Abilities whose results are still being played.
  void AddPendingAbility(int32_t id);
  void RemovePendingAbility(int32_t id);
  bool IsPendingAbility() const { return !_abilitiesInPending.empty(); }

  // --- Questions
  UnitAbilities Abilities() const { return UnitAbilities(*this); }
  bool IsDead() const { return CurrentHp < 1; }
  float GetHealthRatio() const;
  UnitSize GetSize() const;
  bool HasAEPs() const { return AttackAepLvl > 0 || HealthAepLvl > 0 || SpeedAepLvl > 0; }
  // One of those who stand beside the boss of a raid.
  bool IsMinion() const;
  bool IsInMyRaidTeam() const;
  // The last body of a tiny creature that is alive, from 0; -1 for none.
  int32_t GetCurrentHighestAliveTinyIndex() const;
  float GetNormalizedAttackMin() const { return UnitDescriptor::ConvertLongToFloat(AttackMin); }
  float GetNormalizedAttackMax() const { return UnitDescriptor::ConvertLongToFloat(AttackMax); }
  float GetNormalizedSpeed() const { return UnitDescriptor::ConvertLongToFloat(SpeedAttribute); }
  float GetNormalizedDefence() const { return UnitDescriptor::ConvertLongToFloat(Defence); }
  float GetNormalizedCriticalHit() const { return UnitDescriptor::ConvertLongToFloat(CriticalHit); }
  std::string ToString() const;

  // Once its model is in place.
  virtual void Initialize();
  virtual bool IsIdle() const { return false; }
  // It gathers strength for an ability.
  virtual bool IsChargingUp() const { return false; }

 protected:
  void OnEnabled() override;
  virtual void OnUnitSetEnable(int32_t unitId, bool isEnabled);
  // Shows at once what an animation would have shown.
  virtual void OnForceUpdate() {}

 private:
  bool HasEffectThat(bool isDebuff) const;
  void AddBrawlPerks(const UnitDescriptor& descriptor);
  void RemoveBrawlPerks();
  void Remove(const BattleEffect& effect);
  void OnUnitSetVisible(int32_t unitId, bool isVisible);
  void OnPreTurnEffectExit();

  Ptr<CreatureStaticData> _data;
  int32_t _hpWhenTurnBegan = -1;
  std::vector<int32_t> _abilitiesInPending;
  std::vector<bool> _waitingToUpdateCooldown;
  std::vector<Ref<Engine::Renderer>> _meshRenderers;
  std::vector<Ref<Engine::ParticleSystem>> _particleSystems;
};

}  // namespace Zal
