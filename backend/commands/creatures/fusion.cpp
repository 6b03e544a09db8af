// DNA out of other DNA: that of a hybrid by fusion, that of any creature out of generic DNA.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/evolution.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "backend/player/tracker.h"
#include "backend/rewards/draw.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "commands/creatures/fusion_rules.h"
#include "commands/roster/fuse_creatures.h"
#include "commands/roster/generic_dna.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/multi_fusion_configuration.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/events/event_settings.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;
using OrvexNet::GameServerMap;

namespace {

// One win for each fusion, up to the most DNA that the player may have: there the last one is cut, and the rest isn't
// made.
std::vector<MultiFusionTierData> DrawWins(const CreatureDNAResource& dna, int64_t times, Account& player) {
  // Without a table the loop never runs, and with room left the request ends as FAILED.
  const auto table = GetConfiguration<WinTierTableData>();
  // This is zero or less when the player already holds the maximum; then nothing is drawn and the
  // refusal is DNA_REACH_LIMIT.
  int64_t room = dna.GetGameplayMax() - player.Get<Resources>().Of(dna.TypeId);
  std::vector<MultiFusionTierData> wins;
  while (table && room > 0 && std::ssize(wins) < times) {
    const auto place = DrawByWeight(
        table->WinTierTable, [](const Ptr<WinTierTable>& win) { return win->OddsWeight; },
        player.World.Random);
    if (!place) break;
    const WinTierTable& win = *table->WinTierTable[*place];
    // The win is stored as cut, and the room shrinks by that cut amount, so it ends at exactly 0.
    // With room for 50 and two draws of 30, the wins are 30 and 20, and a third fusion isn't made
    // even if five were asked for.
    wins.emplace_back(int64_t(win.VfxTier), std::min<int64_t>(win.DnaAmount, room));
    room -= wins.back().DnaAmount;
  }
  // With room left, an empty list means that nothing could be drawn, not that the player is full.
  if (wins.empty()) throw Refused(room > 0 ? CommandResults::FAILED : CommandResults::DNA_REACH_LIMIT);
  return wins;
}

// Without the checks, whoever can pay the DNA and the coins can fuse.
enum class FusionChecks { All, None };
// Draws first and charges afterwards, because the number of wins decides what the player pays. It
// fills in the shared part of the answer and returns the wins for callers that show each step.
std::vector<MultiFusionTierData> Fuse(Account& player, const std::string& hybridGuid, int64_t times,
                                      CreatureProgress_Response& answer,
                                      FusionChecks checks = FusionChecks::All) {
  // An unknown id gives null here, which leads to an empty recipe list and so to RECIPE_NOT_FOUND.
  const Ptr<CreatureStaticData> hybrid = DataLink<CreatureStaticData>(hybridGuid).GetNoWarning();
  const auto recipes = hybrid ? DataManager::Instance().GetRecipeFor(*hybrid) : std::vector<Ptr<Recipe>>();
  if (recipes.empty()) throw Refused(CommandResults::RECIPE_NOT_FOUND);
  const Recipe& recipe = *recipes.front();
  // The rules are checked for the number of fusions asked for, while the costs below are for the
  // number made.
  const std::string check =
      checks == FusionChecks::None ? CommandResults::OK : FusionRules::Check(recipe, times);
  if (check != CommandResults::OK) throw Refused(check);

  const auto wins = DrawWins(*hybrid->DnaResource(), times, player);
  const int64_t made = std::ssize(wins);
  Payout payout(player);
  payout.Context = CollectionContext::Lab;
  int64_t experience = 0;
  for (const auto& link : {recipe.Ingredient1, recipe.Ingredient2}) {
    const Ptr<CreatureStaticData> ingredient = link.Get();
    // Both ingredients are charged per fusion made: at a cost of 50 with 2 made out of 5 asked
    // for, 100 DNA is taken.
    const int64_t dna = made * recipe.GetDnaCostToUseCreatureInFusion(*ingredient);
    payout.Take(ingredient->DnaResource()->TypeId, dna);
    experience += ExperienceForDna(*ingredient, dna);
  }
  payout.Take(recipe.CashCurrency.GetOrDefault()->TypeId, FusionRules::GetPrice(recipe, made));
  int64_t won = 0, highestTier = 0;
  for (const MultiFusionTierData& win : wins) {
    // The sum is of what the payout reports back for each win, and this is the figure that goes to
    // the deed and to tracking.
    won += payout.Add(*hybrid->DnaResource(), win.DnaAmount);
    highestTier = std::max<int64_t>(highestTier, win.Tier);
  }

  answer.ModifiedResources = payout.Totals();
  if (const Ptr<Creature> owned = player.Get<Creatures>().Find(hybridGuid)) answer.Creatures = {owned};
  player.Did(CreaturesFused{hybridGuid, made, won});
  Track(answer, &TrackingConfiguration::Fusion,
        {{"first_creature_id", recipe.Ingredient1.Guid},
         {"second_creature_id", recipe.Ingredient2.Guid},
         {"target_creature_id", hybridGuid},
         {"draw_value", won},
         {"number_of_fusions", made},
         {"highest_tier", highestTier}});
  // Experience comes from the ingredient DNA spent on both sides, not from the hybrid DNA won.
  GainExperience(player, experience, answer);
  return wins;
}

Ptr<GameServerMap> MapOf(const MultiFusionTierData& win) {
  return New<GameServerMap>(GameServerMap{{"t", win.Tier}, {"a", win.DnaAmount}});
}

void FuseMany(Session& session, const MultiFusionCreature_Request& request,
              MultiFusionCreature_Response& answer) {
  // The flag in the request counts only in a world for developers; elsewhere it is ignored and the
  // usual checks apply.
  const bool isFree = request.Bypass_Checks && session.World->IsForDevelopers;
  const auto config = GetConfiguration<MultiFusionConfiguration>();
  // Without a configuration no batch size is on offer, so only a free request gets past the next
  // line.
  const bool isOffered = isFree || (config && Engine::Contains(config->BatchingOptions, request.FusionTimes));
  // A free request skips the batching options, so the lower bound has to be tested on its own.
  if (!isOffered || request.FusionTimes < 1) throw Refused(CommandResults::INPUT_INVALID);
  MultiFusionTierData total(0, 0);
  // Fuse runs once, and the list that it returns lives until the loop ends.
  for (const MultiFusionTierData& win : Fuse(*session.Player, request.CreatureUID, request.FusionTimes,
                                             answer, isFree ? FusionChecks::None : FusionChecks::All)) {
    answer.StepTiers.push_back(MapOf(win));
    // The total takes the highest tier but the sum of the amounts: wins of tier 1 with 10, tier 3
    // with 40 and tier 2 with 20 give tier 3 with 70.
    total.Tier = std::max(total.Tier, win.Tier);
    total.DnaAmount += win.DnaAmount;
  }
  answer.HighestTierAndDnaTotalData = *MapOf(total);
  // This is the number of fusions made, which is below the number asked for when the DNA limit
  // ended the draws early.
  answer.FinalFusionTime = std::ssize(answer.StepTiers);
}

void Convert(Session& session, const ConvertGenericDNA_Request& request, ConvertGenericDNA_Response& answer) {
  Account& player = *session.Player;
  const Ptr<Creature> creature = player.Get<Creatures>().Find(request.CreatureUID);
  if (!creature || !creature->Data) throw Refused(CommandResults::INPUT_INVALID);
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  // Without the configuration there is no level to reach. Otherwise a player at exactly the
  // required level may convert.
  if (unlocking && unlocking->GetUnlockableRequiredLevel(Unlockable::GenericDna) > player.Get<Status>().Level)
    throw Refused(CommandResults::FAILED);
  const auto generic = DataManager::Instance().GetGenericDnaResourceForRarity(*creature->Data->Rarity());
  // A rarity without generic DNA counts as holding none, so the refusal below also keeps a null
  // resource from being used further down.
  const int64_t held = generic ? player.Get<Resources>().Of(generic->TypeId) : 0;
  if (held < 1) throw Refused(CommandResults::NOT_ENOUGH_RESOURCES);
  // The creature decides how much of the held amount it takes. As at least 1 is held here, a
  // result below 1 is reported as the DNA limit.
  const int64_t amount = creature->GetGenericDnaToConvert(held);
  if (amount < 1) throw Refused(CommandResults::DNA_REACH_LIMIT);
  // The whole inventory may be filled.
  Payout payout(player, PayoutKind::Purchase);
  // The exchange is one for one: 30 generic DNA taken gives 30 of the creature's own.
  payout.Take(generic->TypeId, amount);
  payout.Add(*creature->Data->DnaResource(), amount);
  answer.CreatureId = request.CreatureUID;
  answer.ModifiedResources = payout.Totals();
  auto report = FactsOf(*creature);
  report["tracked_creature"] = player.Get<Tracker>().IsTracked(request.CreatureUID);
  report["delta_dna"] = amount;
  Track(answer, &TrackingConfiguration::GenericDnaConversion, std::move(report));
}

void KeepThatHybridWasShown(Session& session, const HybridCreationAddCreature_Request& request,
                            HybridCreationAddCreature_Response&) {
  std::vector<HybridCreationData>& shown = session.Player->Get<Status>().HybridCreationList;
  // A hybrid that is already listed is no error: the request succeeds and the list stays as it is,
  // so repeats add no second entry.
  const bool isNew = !Engine::Contains(shown, request.CreatureId, &HybridCreationData::CreatureId);
  if (!DataLink<CreatureStaticData>(request.CreatureId).GetNoWarning())
    throw Refused(CommandResults::INPUT_INVALID);
  if (isNew) shown.emplace_back().CreatureId = request.CreatureId;
}

}  // namespace

const Area FUSION([](CommandTable& commands) {
  commands.Add<FusionCreature_Request>(
      [](Session& session, const FusionCreature_Request& request, FusionCreature_Response& answer) {
        // The returned wins are dropped, as Fuse has already filled in the answer; the checks stay
        // at their default, All.
        Fuse(*session.Player, request.CreatureUID, 1, answer);
      });
  commands.Add<MultiFusionCreature_Request>(&FuseMany);
  commands.Add<ConvertGenericDNA_Request>(&Convert);
  commands.Add<HybridCreationAddCreature_Request>(&KeepThatHybridWasShown);
});

}  // namespace Backend
