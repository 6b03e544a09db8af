// Recycling DNA: a tank full of it brings rewards, a few times a day.
#include "backend/player/recycling.h"

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/player/creatures.h"
#include "backend/player/evolution.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "commands/recycling/recycling_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/recycling_data.h"
#include "data/records/resources/resource_kinds.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using namespace Zal;

namespace {

// Refuses instead of returning null, so Recycle and BuyExtra can use the rules unchecked.
// OfferRecycling reads the configuration itself, because there a missing one just means that
// nothing is offered.
Ptr<RecyclingData> Rules() {
  const auto rules = GetConfiguration<RecyclingData>();
  if (!rules) throw Refused(CommandResults::FAILED);
  return rules;
}

// What is in the tank, by rarity
struct Fuel {
  // Points into the RewardsList of the rules, so the rules must outlive the tank. The address also
  // serves as the key by which FillTank groups DNA.
  const RecyclingRewardData* Rewards;
  int64_t Points;
};

// Needs a creature whose Data is set. The result refers to the entry inside the rules, not to a
// copy, which FillTank relies on when it compares addresses.
const RecyclingRewardData& RewardsFor(const Creature& creature, const RecyclingData& rules) {
  const auto rewards = std::ranges::find(rules.RewardsList, creature.Data->RarityData.Guid,
                                         [](const RecyclingRewardData& entry) { return entry.Rarity.Guid; });
  if (rewards == rules.RewardsList.end()) throw Refused(CommandResults::INVALID_CREATURE);
  if (creature.Level < rewards->LevelNeeded) throw Refused(CommandResults::LEVEL_REQUIREMENT_FAILURE);
  return *rewards;
}

// Takes the DNA from the player while it adds up the points, and judges the tank as a whole only
// after the last species. What comes back is never empty: without any DNA both points and heaviest
// are 0, and no capacity lets that count as full.
std::vector<Fuel> FillTank(Account& player, const DnaInTank& dna, const RecyclingData& rules,
                           Payout& payout) {
  Recycling& recycling = Recycling::Of(player);
  std::vector<Fuel> tank;
  int64_t points = 0, heaviest = 0;
  for (const auto& [species, amount] : dna) {
    const Ptr<Creature> creature = player.Get<Creatures>().Find(species);
    if (!creature || !creature->Data) throw Refused(CommandResults::CREATURE_NOT_OWNED);
    const RecyclingRewardData& rewards = RewardsFor(*creature, rules);
    // The counter goes up once for each species in a request, however much DNA is given. With
    // NbRecycle at 2, the third request raises it to 3 and is refused. An amount below 1 is
    // refused first and leaves the counter alone.
    if (amount < 1 || ++recycling.CreaturesRecycledMap[species] > rewards.NbRecycle)
      throw Refused(CommandResults::INPUT_INVALID);
    payout.Take(creature->Data->DnaResource()->TypeId, amount, CommandResults::NOT_ENOUGH_DNA);
    // Species of the same rarity find the same rules entry and so share one Fuel.
    auto fuel = std::ranges::find(tank, &rewards, &Fuel::Rewards);
    // insert returns the place of the new element, so fuel stays usable below even if the vector
    // had to move its contents.
    if (fuel == tank.end()) fuel = tank.insert(fuel, {&rewards, 0});
    fuel->Points += int64_t(amount) * rewards.Weight;
    points += int64_t(amount) * rewards.Weight;
    heaviest = std::max<int64_t>(heaviest, rewards.Weight);
  }
  // The last unit of DNA may bring a little too much.
  const bool isFull = points >= rules.TankCapacity && points < rules.TankCapacity + heaviest;
  // With a capacity of 100 and weights of 10 and 3 in the tank, 100 to 109 points pass. At 110 a
  // whole unit of the heaviest DNA could have been left out, so that is refused.
  if (!isFull || std::ssize(tank) > rules.NbDifferentRarity) throw Refused(CommandResults::INPUT_INVALID);
  return tank;
}

// Whose DNA it was, and how much of it each had before.
GameServerMap DescribeTank(Account& player, const DnaInTank& dna) {
  OrvexNet::SessionList creatures, before;
  for (const auto& [species, amount] : dna) {
    const Ptr<Creature> creature = player.Get<Creatures>().Find(species);
    creatures.emplace_back(OrvexNet::SfcSerializer::ToMap(*creature));
    // Runs after FillTank has taken the DNA, so the amount is added back: 30 left after giving 20
    // is reported as 50. FillTank has also refused unknown species by then, which is why the
    // creature is used without a check.
    before.emplace_back(creature->Dna + amount);
  }
  return {{"creatures", std::move(creatures)}, {"dna_quantities", std::move(before)}};
}

// A coefficient of 1.5 gives the reward once or twice.
int64_t TimesFor(float coefficient, Orvex::SeededRandom& random) {
  const auto times = static_cast<int64_t>(coefficient);
  // The whole part is certain and the fraction is the chance of one more: 2.25 gives two, and a
  // third in about a quarter of the draws. A coefficient of 2 gives exactly two, but still uses up
  // a random number.
  return times + (random.NextDouble() < coefficient - float(times) ? 1 : 0);
}

void Recycle(Session& session, const Recycling_Request& request, Recycling_Response& answer) {
  Account& player = *session.Player;
  const Ptr<RecyclingData> rules = Rules();
  Zal::RecyclingSave& save = Recycling::Of(player);
  // Each extra bought raises the limit by one: with NbDifferentRecycle at 3 and one extra, the
  // fourth recycling goes through and the fifth is refused.
  if (save.NbRecycling >= rules->NbDifferentRecycle + save.CurrentNbExtraRecycling)
    throw Refused(CommandResults::DAILY_REQUEST_LIMIT);
  Payout payout(player, PayoutKind::Purchase);
  payout.Take({rules->RecycleCost});
  const std::vector<Fuel> tank = FillTank(player, request.DnaInTank, *rules, payout);
  Track(answer, &TrackingConfiguration::Recycle, DescribeTank(player, request.DnaInTank));
  save.NbRecycling++;
  save.LastRecyclingTime = player.World.Clock.Time();

  // The rarity with the most points decides the rewards, not the one with the most DNA. If two are
  // level, the one that entered the tank first wins.
  const RecyclingRewardData& rewards = *std::ranges::max_element(tank, {}, &Fuel::Points)->Rewards;
  Orvex::SeededRandom& random = player.World.Random;
  if (rewards.MajorityReward) payout.Give(rewards.MajorityReward, TimesFor(rewards.Coef, random));
  // BonusChance is a percentage: at 25 a draw below 0.25 wins. No number is drawn if there is no
  // bonus.
  if (rewards.BonusReward && random.NextDouble() * 100 < rewards.BonusChance)
    payout.Give(rewards.BonusReward);
  payout.Tell(answer);
  answer.Save = save;
}

void BuyExtra(Session& session, const BuyExtraRecycling_Request&, BuyExtraRecycling_Response& answer) {
  const Ptr<RecyclingData> rules = Rules();
  Zal::RecyclingSave& save = Recycling::Of(*session.Player);
  // Two counters rise together but serve different checks: NbExtraBought limits the purchases
  // here, while CurrentNbExtraRecycling widens the limit in Recycle.
  if (save.NbExtraBought >= rules->NbExtraDifferentRecycle) throw Refused(CommandResults::NO_PURCHASES_LEFT);
  Payout payout(*session.Player);
  payout.Take({rules->ExtraRecycleCost});
  save.NbExtraBought++;
  save.CurrentNbExtraRecycling++;
  answer.ModifiedResources = payout.Totals();
  answer.Save = save;
}

// Players hear of recycling once one of their creatures has grown enough for it.
void OfferRecycling(Account& player) {
  const auto rules = GetConfiguration<RecyclingData>();
  bool& isOffered = player.Get<Status>().CanSeeRecombine;
  // The flag is only ever raised here. Once it is set, later calls return before they look at any
  // creature, which keeps the repeated calls from the deeds below cheap.
  if (!rules || isOffered) return;
  const Creatures& creatures = player.Get<Creatures>();
  for (const Ptr<Creature>& owned : creatures.Owned) {
    const Ptr<Creature> creature = creatures.Find(owned->CreatureDataId);
    isOffered |= std::ranges::any_of(rules->RewardsList, [&creature](const RecyclingRewardData& rewards) {
      return creature->Data && creature->Data->RarityData.Guid == rewards.Rarity.Guid &&
             creature->Level >= rewards.LevelNeeded;
    });
  }
}

}  // namespace

const Area RECYCLING_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Recycling>(); });
  deeds.On<Beginning>([](Account& player, const Beginning&) { OfferRecycling(player); });
  deeds.On<CreatureCreated>([](Account& player, const CreatureCreated&) { OfferRecycling(player); });
  deeds.On<CreatureEvolved>([](Account& player, const CreatureEvolved&) { OfferRecycling(player); });
});

const Area RECYCLING([](CommandTable& commands) {
  commands.Add<Recycling_Request>(&Recycle);
  commands.Add<BuyExtraRecycling_Request>(&BuyExtra);
  commands.Add<GetRecyclingSave_Request>(
      [](Session& session, const GetRecyclingSave_Request&, GetRecyclingSave_Response& answer) {
        answer.Save = Recycling::Of(*session.Player);
      });
  commands.Add<SetHasSeenRecyclingPopup_Request>(
      [](Session& session, const SetHasSeenRecyclingPopup_Request&, SetHasSeenRecyclingPopup_Response&) {
        session.Player->Get<Recycling>().HasSeenRecyclingPopup = true;
      });
  commands.Add<SetHasSeenPrestigePopup_Request>(
      [](Session& session, const SetHasSeenPrestigePopup_Request&, SetHasSeenPrestigePopup_Response&) {
        session.Player->Get<Recycling>().HasSeenPrestigePopup = true;
      });
});

}  // namespace Backend
