#include "backend/battle/computer_player.h"

#include <algorithm>

namespace Backend {

using namespace Zal;

namespace {

constexpr float BADLY_HURT = 1 / 3.0F;

// What an ability would do, if luck does nothing for it.
struct Prospect {
  int32_t Index;
  int32_t Damage = 0;
  int32_t Healing = 0;
};

std::vector<Prospect> LookAhead(const Battlefield& field, const Fighter& fighter) {
  std::vector<Prospect> prospects;
  for (int32_t index = 0; index < std::ssize(fighter.Abilities()); ++index) {
    if (!fighter.CanUse(index)) continue;
    Battlefield preview = field.Preview();
    const auto result =
        AbilityUse(preview, *preview.Find(fighter.Id)).Resolve(*fighter.GetAbility(index), index);
    Prospect prospect{index};
    for (const auto& behaviour : result->BehaviourResults) {
      for (const auto& outcome : behaviour->Results) {
        const auto hits = outcome.As<HitsResult>();
        if (!hits) continue;
        for (const auto& hit : hits->HitResults)
          (outcome->IsPositive() ? prospect.Healing : prospect.Damage) += hit->Amount;
      }
    }
    prospects.push_back(prospect);
  }
  return prospects;
}

int32_t StrongestAttackOn(const Battlefield& field, const Fighter& fighter) {
  int32_t strongest = 0;
  for (const Fighter* opponent : field.OnBoard(1 - fighter.Side)) {
    for (const Prospect& prospect : LookAhead(field, *opponent))
      strongest = std::max(strongest, prospect.Damage);
  }
  return strongest;
}

}  // namespace

Choice ComputerPlayer::Choose(Battlefield& field, const Fighter& fighter) const {
  Choice choice{.What = Choice::Kind::Ability, .Unit = fighter.Id};
  std::vector<Prospect> prospects = LookAhead(field, fighter);
  if (prospects.empty()) return choice;
  if (Name == AIName::Little_Timmy) {
    choice.Ability = field.AnyOf(prospects).Index;
    return choice;
  }
  const auto hand = field.InHand(fighter.Seat);
  if (MaySwap && fighter.CanLeave() && !hand.empty() && fighter.Hp * 4 < fighter.MaxHp() &&
      hand.front()->Hp > fighter.Hp && StrongestAttackOn(field, fighter) >= fighter.Hp) {
    choice.What = Choice::Kind::Swap;
    choice.Other = hand.front()->Id;
    return choice;
  }
  const bool isBadlyHurt = static_cast<float>(fighter.Hp) < static_cast<float>(fighter.MaxHp()) * BADLY_HURT;
  choice.Ability = std::ranges::max_element(prospects, {}, [&](const Prospect& prospect) {
                     return std::pair(isBadlyHurt ? prospect.Healing : 0, prospect.Damage);
                   })->Index;
  return choice;
}

Fighter* ComputerPlayer::ChooseReplacement(Battlefield& field, std::vector<Fighter*> hand) const {
  if (Name == AIName::Little_Timmy) return field.AnyOf(hand);
  return *std::ranges::max_element(
      hand, {}, [](const Fighter* fighter) { return static_cast<float>(fighter->Hp) * fighter->Attack(); });
}

}  // namespace Backend
