#include "backend/battle/play_time.h"

#include <algorithm>

#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/creatures/creature_static_data.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t TICK = 1200;  // bleeding, and its name before
constexpr int64_t ANNOUNCED_SWAP = 1000;
constexpr int64_t FRAME = 17;  // clients begin each step in a frame of its own

// Until the blow falls (assets/motions): by the number of the ability, and of those that nobody chooses.
constexpr int64_t BLOWS[] = {550, 800, 1100, 700}, OTHER_BLOW = 800;

// As the client's playback waits for what it shows (battle/playback).
class Audience {
 public:
  explicit Audience(const Battlefield& field)
      : _field(field), _times(*DataManager::Instance().Data.BattleConfiguration.Get()) {}

  int64_t TimeFor(const PhaseAction& action) const {
    if (const auto* const ability = dynamic_cast<const PhaseAction_AbilityResult*>(&action))
      return TimeFor(*ability->AbilityResult);
    if (const auto* const speeds = dynamic_cast<const PhaseAction_UnitSpeed*>(&action)) return speeds->Delay;
    if (const auto* const enters = dynamic_cast<const PhaseAction_AddUnitToBoard*>(&action))
      return TimeToEnter({enters->UnitId}, &CreatureStaticData::SpawnLength);
    if (const auto* const enter = dynamic_cast<const PhaseAction_AddUnitToBoardTogether*>(&action))
      return 2 * TimeToEnter(enter->UnitIds, &CreatureStaticData::SpawnLength);  // the boss comes first
    if (const auto* const swap = dynamic_cast<const PhaseAction_SwapUnit*>(&action))
      return TimeToEnter({swap->Swap_To}, &CreatureStaticData::SwapLength);
    if (const auto* const tick = dynamic_cast<const PhaseAction_StatusEffectResult*>(&action)) {
      const bool falls = tick->Unit->State == UnitState::DEAD;
      return TICK + (falls ? LengthOf(tick->Unit->UnitId, &CreatureStaticData::DeathReactionLength) : 0);
    }
    return dynamic_cast<const PhaseAction_WillSwap*>(&action) ? ANNOUNCED_SWAP : 0;
  }

 private:
  using Length = int32_t CreatureStaticData::*;

  // In a brawl, creatures are there at once.
  int64_t TimeToEnter(const std::vector<int32_t>& units, Length length) const {
    int64_t longest = 0;
    for (const int32_t unit : units) longest = std::max(longest, LengthOf(unit, length));
    return _field.Mode == GameMode::Brawl ? 0 : longest;
  }

  int64_t LengthOf(int32_t unit, Length length) const {
    const Fighter* const fighter = _field.Find(unit);
    return fighter ? (*fighter->Species).*length : 0;
  }

  int64_t TimeFor(const AbilityResult& result) const {
    const int64_t camera = _field.HasTeams() ? _times.MillisecondsRaidCameraAbilityDelay : 0;
    if (result.AbilityResultStatus != AbilityResult::OK)
      return camera + _times.MillisecondsKnockedOutPlayerFocus;
    const bool isChosen = result.AbilityIndex >= 0 && result.AbilityIndex < std::ssize(BLOWS);
    int64_t time = camera + (isChosen ? BLOWS[result.AbilityIndex] : OTHER_BLOW);
    for (const auto& behaviour : result.BehaviourResults) {
      for (const auto& outcome : behaviour->Results) time += TimeToReact(*outcome, result);
    }
    return time;
  }

  int64_t TimeToReact(const Result& outcome, const AbilityResult& result) const {
    const auto* const damage = dynamic_cast<const Result_Damage*>(&outcome);
    if (!damage) return _times.MillisecondesPerAdditionalEffects;
    int64_t longest = 0;
    for (const auto& hit : damage->HitResults) {
      const int32_t target = hit->TargetedUnitId;
      const bool falls = std::ranges::any_of(result.DyingUnits,
                                             [target](const auto& dying) { return dying->UnitId == target; });
      longest = std::max(longest, target == result.Attacker->UnitId
                                      ? _times.MillisecondesPerAdditionalEffects
                                      : LengthOf(target, falls ? &CreatureStaticData::DeathReactionLength
                                                               : &CreatureStaticData::HitReactionLength));
    }
    return longest;
  }

  const Battlefield& _field;
  const BattleConfiguration& _times;
};

}  // namespace

int64_t PlayTimeOf(const Turn::Actions& actions, const Battlefield& field) {
  const Audience audience(field);
  int64_t time = 0;
  for (const auto& action : actions) time += FRAME + audience.TimeFor(*action);
  return time;
}

}  // namespace Backend
