#include "backend/battle/turn.h"

#include <algorithm>
#include <cmath>

#include "backend/battle/effect_rules.h"
#include "battle/model/match_ended.h"
#include "battle/model/speed_value_cause.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;
using Kind = EffectKind;

namespace {

// When an effect's turns are counted: at the end of its creature's actions, at the end of an opponent's, each time it
// bleeds or heals, or at the end of the turn, which is the usual way.
bool CountsWithOwnAction(const ActiveEffect& effect) {
  return effect.Handling == DurationHandlingOverride::UNIT_ACTION_START ||
         effect.Handling == DurationHandlingOverride::UNIT_ACTION_END ||
         effect.Handling == DurationHandlingOverride::UNIT_NEXT_ACTION_END;
}
bool CountsWithOpponent(const ActiveEffect& effect) {
  return effect.Handling == DurationHandlingOverride::OPPONENT_ACTION_END;
}
bool CountsAtStart(const ActiveEffect& effect) {
  return effect.ActsAt() == Moment::Start && effect.Handling == DurationHandlingOverride::NONE;
}
bool CountsWithTurn(const ActiveEffect& effect) {
  return !CountsWithOwnAction(effect) && !CountsWithOpponent(effect) && !CountsAtStart(effect);
}

ActionPriority PriorityOf(const Fighter& fighter, const Choice& choice) {
  const auto ability = choice.What == Choice::Kind::Ability ? fighter.GetAbility(choice.Ability) : nullptr;
  if (fighter.Has(Kind::Accelerate)) return ActionPriority::ActFirst;
  if (fighter.Has(Kind::Decelerate)) return ActionPriority::ActLast;
  return ability ? ability->Priority : ActionPriority::None;
}

std::string_view CauseOf(const Fighter& fighter, ActionPriority priority) {
  if (priority == ActionPriority::ActFirst) return SpeedValueCause::ACT_FIRST;
  if (priority == ActionPriority::ActLast) return SpeedValueCause::ACT_LAST;
  if (fighter.Has(Kind::BuffSpeed)) return SpeedValueCause::BUFF_SPEED;
  return fighter.Has(Kind::DebuffSpeed) ? SpeedValueCause::DEBUFF_SPEED : SpeedValueCause::REGULAR;
}

int32_t UrgencyOf(ActionPriority priority) {
  if (priority == ActionPriority::ActFirst) return 1;
  return priority == ActionPriority::ActLast ? -1 : 0;
}

}  // namespace

int32_t Turn::PointsOf(int32_t side) const {
  int32_t points = 0;
  for (const auto& fighter : _field.Fighters) {
    if (fighter->Side != side && _counted.contains(fighter->Id)) ++points;
  }
  return points;
}

std::optional<int32_t> Turn::Winner() const {
  const auto hasWon = [this](int32_t side) {
    return _field.IsBeaten(1 - side) || (!_field.HasBoss() && PointsOf(side) >= PointsToWin[side]);
  };
  if (hasWon(0)) return hasWon(1) ? MatchUpdate_MatchEnded::DRAW : 0;
  return hasWon(1) ? std::optional(1) : std::nullopt;
}

// --- Who comes to the board

Turn::Actions Turn::Enter(const std::vector<Fighter*>& entering) {
  for (const auto& fighter : _field.Fighters)
    fighter->IsOnRevenge = Engine::Contains(_bereaved, fighter->Seat);
  // First: the banners of those who come say it, too.
  if (!_bereaved.empty()) Tell<PhaseAction_OnRevenge>()->PlayerSeatIds = _bereaved;

  // Those of a raid come together at its beginning, and later one after the other.
  const bool together = _field.HasBoss() ? _field.Turn == 0 : entering.size() > 2;
  for (Fighter* fighter : entering) {
    fighter->State = UnitState::ON_BOARD;
    ApplyPassives(*fighter);
    if (together) continue;
    const auto enters = Tell<PhaseAction_AddUnitToBoard>();
    enters->UnitId = fighter->Id;
    enters->PlayerSeatId = static_cast<int32_t>(fighter->Seat);
  }
  if (together) {
    const auto all = Tell<PhaseAction_AddUnitToBoardTogether>();
    for (const Fighter* fighter : entering) all->UnitIds.push_back(fighter->Id);
  }
  return Done();
}

void Turn::ApplyPassives(Fighter& fighter) {
  std::erase_if(fighter.Effects, [](const ActiveEffect& effect) { return effect.IsPassive; });
  for (const auto& link : fighter.Passives()) AddPassive(fighter, link);
  AddPerks(fighter);
  if (!fighter.Effects.empty()) TellEffects(fighter, fighter.Effects.back().ToRecord());
}

// In a brawl, some places give passives to whoever stands there.
void Turn::AddPerks(Fighter& fighter) {
  for (const auto& perk : _field.Perks) {
    if (!Engine::Contains(perk->Positions, fighter.FieldPlace)) continue;
    for (const auto& link : perk->Passives) {
      if (ActiveEffect* effect = AddPassive(fighter, link)) effect->IsBrawlPerk = true;
    }
  }
}

// None for a passive that is no effect.
ActiveEffect* Turn::AddPassive(Fighter& fighter, const DataLink<PassiveStaticData>& link) {
  const auto passive = link.GetNoWarning();
  const auto behavior = passive ? passive->Behavior.GetNoWarning() : nullptr;
  auto effect = behavior ? ActiveEffect::Of(*behavior) : std::nullopt;
  if (!effect) return nullptr;
  effect->IsPassive = true;
  effect->Attacks.reset();
  effect->Activations.reset();
  effect->Target = effect->Caster = fighter.Id;
  effect->Id = _field.NextEffectId();
  if (effect->Is(Kind::HealOnAttack))
    effect->Amount = static_cast<int32_t>(static_cast<float>(fighter.MaxHp()) * effect->Percentage);
  return &fighter.Effects.emplace_back(*effect);
}

// --- The effects of a turn

Turn::Actions Turn::Begin() {
  ++_field.Turn;
  _reactions.clear();
  _luck.clear();
  for (Fighter* fighter : _field.OnBoard()) {
    for (ActiveEffect& effect : fighter->Effects) effect.IsNew = false;
  }
  for (Fighter* fighter : _field.OnBoard())
    Bleed(*fighter);  // all at once, also when one side is beaten by it
  React(Trigger::EvaluatingTimeType::StartOfTheTurn);
  for (Fighter* fighter : _field.OnBoard()) {
    CountDown(*fighter, CountsAtStart);
    fighter->BeginTurn();
  }
  // Before the choice opens: a quick player would tap an ability that he has just used.
  for (const Fighter* fighter : _field.OnBoard()) {
    const auto cooldowns = Tell<PhaseAction_AbilityCooldownsChanged>();
    cooldowns->UnitId = fighter->Id;
    cooldowns->AbilityCooldowns = fighter->Snapshot()->AbilityCooldowns;
  }
  return Done();
}

void Turn::Bleed(Fighter& fighter) {
  const auto result = New<Result_Effect>();
  int32_t damage = 0;
  int32_t healing = 0;
  for (const ActiveEffect& effect : fighter.Effects) {
    if (!effect.Is(Kind::DamageOverTime) && !effect.Is(Kind::HealingOverTime)) continue;
    (effect.Is(Kind::DamageOverTime) ? damage : healing) += effect.Amount;
    result->Effects.push_back(effect.ToRecord());
  }
  if (result->Effects.empty()) return;
  if (ActiveEffect* const heart = fighter.Find(Kind::CheatDeath); heart && damage >= fighter.Hp) {
    damage = fighter.Hp - 1;
    if (heart->Attacks) --*heart->Attacks;
    std::erase_if(fighter.Effects, [](const ActiveEffect& effect) { return effect.IsOver(); });
  }
  fighter.Hp -= std::min(damage, fighter.Hp - fighter.RoundLimit());
  int32_t healed = 0;
  if (!fighter.IsDead() && healing > 0) {
    const auto wanted = static_cast<int32_t>(static_cast<float>(healing) * fighter.HealingFactor());
    healed = std::clamp(wanted, 0, fighter.RoundLimit() + fighter.RoundMaxHp() - fighter.Hp);
    fighter.Hp += healed;
  }
  const auto told = Tell<PhaseAction_StatusEffectResult>();
  told->Unit = fighter.Snapshot();
  told->ResultEffect = result;
  told->ResultHealingSum = healed;
  CountFallen(-1);
}

// --- Before the choice

// Clients show one after the other: what the buttons say comes first.
Turn::Actions Turn::OpenChoice() {
  const auto previews = Tell<PhaseAction_AbilityPreview>();
  for (const Fighter* fighter : _field.OnBoard()) {
    for (int32_t index = 0; index < std::ssize(fighter->Abilities()); ++index) {
      const auto ability = fighter->GetAbility(index);
      if (!ability) continue;
      Battlefield field = _field.Preview();
      AbilityUse use(field, *field.Find(fighter->Id));
      const auto result = use.Resolve(*ability, index);
      const auto preview = New<AbilityPreview>();
      preview->Unit = fighter->Snapshot();
      preview->AbilityId = index;
      preview->BehaviourResults = result->BehaviourResults;
      // Or all attacks would read the same against who is nearly beaten.
      preview->DamageAmount = use.Strength;
      for (const auto& unit : result->AffectedUnits) {
        preview->AffectedUnitIds.push_back(unit->UnitId);
        preview->HealAmount += preview->GetHealDone(unit->UnitId);
      }
      // Nobody's life bar is to say what may happen to another one.
      if (use.IsLeftToChance) preview->BehaviourResults.clear();
      previews->AbilityPreviews.push_back(preview);
    }
  }
  TellSpeeds(Order({}), &BattleConfiguration::MillisecondsShortDelaySpeedPhaseAction);
  return Done();
}

// --- Who acts when

std::vector<Turn::Act> Turn::Order(const std::vector<Choice>& choices) {
  static const Choice FIRST_ABILITY{.What = Choice::Kind::Ability};
  struct Rank {
    int32_t Urgency;
    float Speed;
    int32_t Level;
    int32_t Rarity;
    double Luck;
    auto operator<=>(const Rank&) const = default;
  };
  std::vector<std::pair<Rank, Act>> ranked;
  for (Fighter* fighter : _field.OnBoard()) {
    const auto [drawn, isNew] = _luck.try_emplace(fighter->Id);
    if (isNew) drawn->second = _field.Random.NextDouble();
    const double luck = drawn->second + (fighter->Side == _field.FirstSideOfTies ? 1 : 0);
    const auto choice = std::ranges::find(choices, fighter->Id, &Choice::Unit);
    const Choice& what = choice == choices.end() ? FIRST_ABILITY : *choice;
    const ActionPriority priority = PriorityOf(*fighter, what);
    ranked.push_back({{UrgencyOf(priority), fighter->Speed(), fighter->Creature->Level,
                       fighter->Species->Rarity()->OrderingPriority, luck},
                      {fighter, &what, priority}});
  }
  std::ranges::sort(ranked, std::greater(), &std::pair<Rank, Act>::first);
  std::vector<Act> order;
  for (auto& [rank, act] : ranked) {
    act.Rank = static_cast<int64_t>(ranked.size() - order.size());
    order.push_back(act);
  }
  return order;
}

void Turn::TellSpeeds(const std::vector<Act>& order, int64_t BattleConfiguration::* delay) {
  const auto speeds = Tell<PhaseAction_UnitSpeed>();
  speeds->Delay = (*DataManager::Instance().Data.BattleConfiguration.Get()).*delay;
  speeds->SpeedUnits = SpeedsOf(order);
}

std::vector<Ptr<SpeedValueCause>> Turn::SpeedsOf(std::vector<Act> order) {
  std::ranges::sort(order, {}, [](const Act& act) { return act.Who->Id; });
  std::vector<Ptr<SpeedValueCause>> speeds;
  for (const Act& act : order) {
    const auto speed = New<SpeedValueCause>();
    speed->UnitId = act.Who->Id;
    speed->SpeedValue = static_cast<int32_t>(act.Who->Speed());
    speed->SpeedCauseString = CauseOf(*act.Who, act.Priority);
    speed->SpeedAction = act.Rank;
    speeds.push_back(speed);
  }
  return speeds;
}

Turn::Actions Turn::Play(const std::vector<Choice>& choices) {
  _bereaved.clear();
  const std::vector<Act> order = Order(choices);
  TellSpeeds(order, &BattleConfiguration::MillisecondsLongDelaySpeedPhaseAction);
  if (!FirstToAct && !order.empty()) FirstToAct = order.front().Who->Account;
  for (Fighter* fighter : _field.OnBoard()) fighter->Reach(Moment::Order);
  for (const Act& act : order) {
    if (act.What->What == Choice::Kind::Swap) Swap(*act.What);
    if (act.What->What == Choice::Kind::Switch) Switch(*act.What);
  }
  for (const Act& act : order) {
    if (Winner()) return Done();
    if (act.What->What != Choice::Kind::Ability) continue;
    if (act.Who->IsDead()) TellFallen(*act.Who);
    if (act.Who->IsDead() || !act.Who->IsOnBoard()) continue;
    act.Who->Reach(Moment::OwnAction);
    if (act.Who->CanAct()) {
      for (Fighter* opponent : _field.OnBoard(1 - act.Who->Side)) opponent->Reach(Moment::OpponentsAction);
      UseAbility(*act.Who, act.Who->CanUse(act.What->Ability) ? act.What->Ability : 0);
    } else {
      LoseAction(*act.Who);
    }
    CountDown(*act.Who, CountsWithOwnAction);
    for (Fighter* opponent : _field.OnBoard(1 - act.Who->Side)) CountDown(*opponent, CountsWithOpponent);
  }
  if (Winner()) return Done();
  React(Trigger::EvaluatingTimeType::EndOfTheTurn);
  for (Fighter* fighter : _field.OnBoard()) {
    CountDown(*fighter, CountsWithTurn);
    for (int32_t& cooldown : fighter->Cooldowns) cooldown = std::max(cooldown - 1, 0);
  }
  return Done();
}

// --- Places

void Turn::Swap(const Choice& choice) {
  Fighter* leaving = _field.Find(choice.Unit);
  Fighter* coming = _field.Find(choice.Other);
  if (!leaving->IsOnBoard() || leaving->IsDead() || !leaving->CanLeave() || !coming->IsInHand()) return;
  Tell<PhaseAction_WillSwap>()->UnitId = leaving->Id;
  for (Fighter* opponent : _field.OnBoard(1 - leaving->Side)) {
    if (leaving->IsDead() || Winner() || !opponent->CanAct() || !opponent->Has(Kind::OnOpponentEscape))
      continue;
    const auto ability = opponent->GetAbility(AbilityIndexes::ON_OPPONENT_ESCAPE);
    if (!ability) continue;
    Tell<PhaseAction_PreOnEscape>()->UnitId = leaving->Id;
    TellResult(AbilityUse(_field, *opponent, leaving).Resolve(*ability, AbilityIndexes::ON_OPPONENT_ESCAPE));
    Tell<PhaseAction_PostOnEscape>()->UnitId = leaving->Id;
    CountFallen(opponent->Seat);
  }
  if (leaving->IsDead()) return;
  _field.Log.Swaps.push_back({leaving, coming});
  Replace(*leaving, *coming);
}

void Turn::Replace(Fighter& leaving, Fighter& coming) {
  if (!leaving.Effects.empty()) {
    const auto last = leaving.Effects.back().ToRecord();
    std::erase_if(leaving.Effects, [](const ActiveEffect& effect) { return !effect.IsBrawlPerk; });
    TellEffects(leaving, last);
  }
  const auto swap = Tell<PhaseAction_SwapUnit>();
  swap->Swap_From = leaving.Id;
  swap->Swap_To = coming.Id;
  leaving.State = UnitState::IN_HAND;
  EndEffectsOf(leaving);
  leaving.ResetCooldowns();
  coming.State = UnitState::ON_BOARD;
  coming.TimesSwappedIn++;
  ApplyPassives(coming);
  UseAbility(coming, AbilityIndexes::SWAP_IN);
}

void Turn::Switch(const Choice& choice) {
  Fighter* one = _field.Find(choice.Unit);
  Fighter* other = _field.Find(choice.Other);
  if (!one->IsOnBoard() || !other->IsOnBoard() || one->IsDead() || other->IsDead()) return;
  const auto told = Tell<PhaseAction_SwitchUnit>();
  told->IsPrevented = !one->CanLeave() || !other->CanLeave();
  if (!told->IsPrevented) {
    std::swap(one->FieldPlace, other->FieldPlace);
    for (Fighter* moved : {one, other}) {
      std::erase_if(moved->Effects, [](const ActiveEffect& effect) { return effect.IsBrawlPerk; });
      if (_field.Mode == GameMode::Brawl) AddPerks(*moved);
    }
  }
  told->Switch_From = one->Snapshot();
  told->Switch_To = other->Snapshot();
}

// --- Abilities

void Turn::UseAbility(Fighter& actor, int32_t index) {
  const auto ability = actor.GetAbility(index);
  if (!ability || actor.IsDead() || Winner()) return;
  AbilityUse use(_field, actor);
  const auto result = use.Resolve(*ability, index);
  if (index < std::ssize(actor.Cooldowns)) actor.Cooldowns[index] = ability->Cooldown + 1;
  TellResult(result);
  CountFallen(actor.Seat);
  Answer(actor, use);
  React(Trigger::EvaluatingTimeType::InBetweenActions, {&use, &actor});
}

void Turn::LoseAction(Fighter& actor) {
  const auto result = New<AbilityResult>();
  result->AbilityResultStatus = actor.Has(Kind::Stun) ? AbilityResult::STUNNED : AbilityResult::DAZED;
  Ptr<BattleEffect> counted;
  if (ActiveEffect* daze = actor.Find(Kind::Daze); daze && daze->Activations) {
    --*daze->Activations;
    counted = daze->ToRecord();
  }
  std::erase_if(actor.Effects, [](const ActiveEffect& effect) { return effect.IsOver(); });
  result->Attacker = actor.Snapshot();
  TellResult(result);
  if (counted) TellEffects(actor, counted);
}

// Where several fight, the players see whose turn is left out.
void Turn::TellFallen(const Fighter& actor) {
  if (!_field.HasTeams() || _field.IsBeaten(actor.Side)) return;
  const auto result = New<AbilityResult>();
  result->AbilityResultStatus = AbilityResult::DEAD;
  result->Attacker = actor.Snapshot();
  TellResult(result);
}

void Turn::TellResult(const Ptr<AbilityResult>& result) {
  Tell<PhaseAction_AbilityResult>()->AbilityResult = result;
}

// Some of those who were attacked strike back, and those who were driven away leave.
void Turn::Answer(Fighter& actor, AbilityUse& use) {
  for (Fighter* attacked : use.Attacked) {
    if (Winner()) return;
    if (attacked->Side == actor.Side || actor.IsDead() || !attacked->CanAct() || attacked->IsDead()) continue;
    const auto ability =
        attacked->Has(Kind::CounterAttack) ? attacked->GetAbility(AbilityIndexes::COUNTER_ATTACK) : nullptr;
    if (!ability) continue;
    TellResult(AbilityUse(_field, *attacked, &actor).Resolve(*ability, AbilityIndexes::COUNTER_ATTACK));
    CountFallen(attacked->Seat);
  }
  if (Winner()) return;
  for (Fighter* driven : use.Driven) {
    auto hand = _field.InHand(driven->Seat);
    if (!driven->IsDead() && driven->IsOnBoard() && driven->CanLeave() && !hand.empty())
      Replace(*driven, *_field.AnyOf(hand));
  }
}

void Turn::React(Trigger::EvaluatingTimeType time, const Happening& happening) {
  for (Fighter* fighter : _field.OnBoard()) {
    for (const auto& link : fighter->ReactivePassives()) {
      // Who has won may still have something from it.
      if (Winner().value_or(fighter->Side) != fighter->Side) continue;
      const auto passive = link.GetNoWarning();
      if (!passive || !passive->Ability || fighter->IsDead() || _reactions.contains({fighter->Id, link.Guid}))
        continue;
      const bool acts = std::ranges::any_of(passive->PassiveTriggerList, [&](const auto& trigger) {
        return trigger->EvaluatingTime == time && Holds(*trigger, *fighter, _field, happening);
      });
      const auto ability = acts ? passive->Ability->Ability.GetNoWarning() : nullptr;
      if (!ability) continue;
      _reactions.emplace(fighter->Id, link.Guid);
      TellResult(AbilityUse(_field, *fighter).Resolve(*ability, -1, link.Guid));
      CountFallen(fighter->Seat);
    }
  }
}

// --- What ends

void Turn::CountDown(Fighter& fighter, const std::function<bool(const ActiveEffect&)>& isDue) {
  std::vector<Ptr<BattleEffect>> counted;
  for (ActiveEffect& effect : fighter.Effects) {
    if (effect.IsPassive || !isDue(effect) || std::exchange(effect.IsNew, false)) continue;
    --effect.Duration;
    if (!effect.IsOver()) counted.push_back(effect.ToRecord());
  }
  std::vector<Ptr<BattleEffect>> over;
  for (const ActiveEffect& effect : fighter.Effects) {
    if (effect.IsOver()) over.push_back(effect.ToRecord());
  }
  std::erase_if(fighter.Effects, [](const ActiveEffect& effect) { return effect.IsOver(); });
  for (const auto& changed : {over, counted}) {
    for (const auto& effect : changed) TellEffects(fighter, effect);
  }
}

// Some last only as long as who has put them on others stays.
void Turn::EndEffectsOf(const Fighter& gone) {
  for (Fighter* fighter : _field.OnBoard()) {
    const auto ended = Remove(*fighter, [&](const ActiveEffect& effect) {
      return effect.EndsWithCaster && effect.Caster == gone.Id;
    });
    for (const auto& effect : ended) TellEffects(*fighter, effect);
  }
}

// Names one that has changed. Clients take over all that the snapshot has.
void Turn::TellEffects(const Fighter& fighter, const Ptr<BattleEffect>& changed) {
  const auto told = Tell<PhaseAction_StatusEffectsChanged>();
  told->Effect = changed;
  told->Unit = fighter.Snapshot();
}

// A boss falls when its last round is over. Without a winner, the other side's first seat has the point.
void Turn::CountFallen(int64_t seatOfWinner) {
  for (const auto& fighter : _field.Fighters) {
    if (!fighter->IsDead() || !_counted.insert(fighter->Id).second) continue;
    fighter->State = UnitState::DEAD;
    fighter->FallenInTurn = _field.Turn;
    _bereaved.push_back(fighter->Seat);
    EndEffectsOf(*fighter);
    const auto isOpponent = [&](const auto& other) { return other->Side != fighter->Side; };
    const auto winner = std::ranges::find_if(_field.Fighters, [&](const auto& other) {
      return isOpponent(other) && (seatOfWinner < 0 || other->Seat == seatOfWinner);
    });
    const auto any =
        winner != _field.Fighters.end() ? winner : std::ranges::find_if(_field.Fighters, isOpponent);
    const auto points = Tell<PhaseAction_CurrentPoints>();
    points->PlayerSeatId = (*any)->Seat;
    points->Points = ++Points[(*any)->Seat];
  }
}

Turn::Actions Turn::NextRounds() {
  std::vector<Ptr<UnitDescriptor>> units;
  for (Fighter* fighter : _field.OnBoard()) {
    if (!fighter->HasEndedRound()) continue;
    fighter->EnterNextRound();
    ApplyPassives(*fighter);
    units.push_back(fighter->Snapshot());
  }
  const Fighter* boss = _field.Boss();
  for (const auto& fighter : _field.Fighters) {
    if (units.empty() || !boss || fighter->Side != boss->Side || !fighter->IsDead()) continue;
    fighter->StandUp();
    _counted.erase(fighter->Id);
    units.push_back(fighter->Snapshot());
  }
  if (!units.empty()) Tell<PhaseAction_UpdateUnitRound>()->UnitsRound = units;
  return Done();
}

}  // namespace Backend
