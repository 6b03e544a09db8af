// Boosts: points that the player invests in a creature's attack, health and speed.
#include "commands/roster/boosts.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "commands/roster/creature_cheats.h"
#include "creatures/stats/aep_helper.h"
#include "data/framework/assets_manager.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;

namespace {

// One creature, and one of its boosts.
struct Boost {
  // FindBoost fills all three from one lookup, so Resource is the one that Tier names, and Tier's
  // point tables fit the points kept under Resource.
  Ptr<Creature> Boosted;
  Ptr<AEPResourceData> Resource;
  Ptr<AepTier> Tier;

  // Reads the creature anew at each call, so the number changes as soon as points are added or
  // set. Take what you need from it before you change the boost.
  int64_t Points() const { return Boosted->GetAepAmount(Resource->TypeId); }
};

// Finds the creature among the player's own, then goes through the configured tiers for the one
// whose resource has the given guid. Each way to fail has its own result: a creature he doesn't
// own, no boost configuration, or a guid that no tier uses. Callers therefore get a Boost whose
// creature and tier aren't null.
Boost FindBoost(Account& player, const std::string& species, const std::string& resource) {
  const Ptr<Creature> creature = player.Get<Creatures>().Find(species);
  if (!creature) throw Refused(CommandResults::CREATURE_NOT_OWNED);
  const auto config = GetConfiguration<AepConfigurationData>();
  if (!config) throw Refused(CommandResults::FAILED);
  for (const AepTierData& data : config->AepTierDataList) {
    // An entry whose tier can't be found is passed over, so one broken link doesn't hide the tiers
    // behind it.
    const Ptr<AepTier> tier = data.AepTier.GetNoWarning();
    if (tier && tier->AepRessource.Guid == resource) return {creature, tier->AepRessource.Get(), tier};
  }
  throw Refused(CommandResults::INPUT_INVALID);
}

// Moves points from the player's resources into the creature. The range and the full level are
// checked first; the creature's own limit is checked last, because it is counted from the points
// already added.
void Spend(Session& session, const SpendAEPOnCreature_Request& request, SpendAEPOnCreature_Response& answer) {
  const Boost boost = FindBoost(*session.Player, request.CreatureId, request.AEPGuid);
  // At the highest sum the room is 0, and then every amount is refused by the next check.
  const int64_t room = boost.Tier->ComputeMaxPoints() - boost.Points();
  if (request.Amount < 1 || request.Amount > room) throw Refused(CommandResults::INPUT_INVALID);
  // A level that isn't paid in full would bring more back than it has taken.
  const int64_t points = boost.Points() + request.Amount;
  // The new sum must be exactly what some level needs. When the levels take 10, 15 and 20 points,
  // sums of 10, 25 and 45 pass, but 1 or 12 don't. Developers' servers may stop between levels.
  const auto reached = boost.Tier->GetTierLevelInformation(points);
  if (!session.World->IsForDevelopers && reached && points != boost.Tier->GetPointsForLevel(reached->Level))
    throw Refused(CommandResults::INPUT_INVALID);
  // Takes the points from the player before the creature gets them; the last argument is the
  // result he sees when he has too few.
  Payout(*session.Player).Take(boost.Resource->TypeId, request.Amount, CommandResults::FAIL_TO_SPEND_AEP);
  boost.Boosted->AddToAEP(boost.Resource->TypeId, request.Amount);
  // Has to follow AddToAEP, since the limit is computed from the creature as it is now. A refusal
  // here comes after both changes; the tests expect it to leave the player's points as they were.
  const AepLevelLimit limit = AEPHelper::GetCreatureAepLevelLimit(*boost.Boosted);
  if (limit.Current > limit.Max) throw Refused(CommandResults::CREATURE_NOT_ENOUGH_LEVEL);
  answer.CreatureId = request.CreatureId;
  answer.AEPResourceTypeId = boost.Resource->TypeId;
  answer.ResourceAmount = static_cast<int32_t>(request.Amount);
  session.Player->Did(HoldingsChanged());
}

// Goes through the whole resource table for the reset token linked to this boost. As gives null
// for other kinds of resources, which are skipped. A boost without a token can't be reset for one,
// and the request fails.
int32_t TokenFor(const std::string& boostResource) {
  for (const auto& [_, resource] : GetTable<ResourceTypeData>()) {
    const auto token = resource.template As<AEPResetTokenResourceData>();
    if (token && token->AssociatedAEPResourceData.Guid == boostResource) return token->TypeId;
  }
  throw Refused(CommandResults::FAILED);
}

// One level down for a part of its points; or, for a token, all of them for all points.
void Refund(Session& session, const RefundAEPFromCreature_Request& request,
            RefundAEPFromCreature_Response& answer) {
  Account& player = *session.Player;
  const Boost boost = FindBoost(player, request.CreatureId, request.AEPGuid);
  // The level follows from the points alone; the creature keeps no boost level of its own that
  // would have to be changed along with them.
  const auto level = boost.Tier->GetTierLevelInformation(boost.Points());
  if (!level || level->Level < 1) throw Refused(CommandResults::NOT_ENOUGH_LEVEL);
  const bool isAll = request.IsRefundingUsingToken;
  // With 25 points at level 2, one level down brings level 2's own refund of 7. From the 10 points
  // that are left, a token brings all 10.
  const int64_t refund =
      isAll ? boost.Tier->ComputeTotalCostToCurrentLevel(level->Level) : level->RefundAtCurrentLevel;
  // The client says what it has shown to the player. If its levels or its refund differ from the
  // server's numbers, nothing is changed, so he never gets another amount than he agreed to.
  if (request.NumberOfLevel != (isAll ? level->Level : 1) || request.ClientRefundAmount != refund)
    throw Refused(CommandResults::UNSYNCHRONIZED_COST);
  if (isAll) {
    // The token is found and paid for before the boost changes, and the answer names it so that
    // the client can count it down.
    answer.SpentResetTokenId = TokenFor(request.AEPGuid);
    answer.SpentResetTokenAmount = 1;
    Payout(player).Take(answer.SpentResetTokenId, 1, CommandResults::NOT_ENOUGH_RESET_TOKEN);
  }
  // What remains is the exact sum of the level below: from 25 points at level 2, the 10 of level 1
  // stay.
  const int64_t left = isAll ? 0 : boost.Tier->GetPointsForLevel(level->Level - 1);
  // Must stand before SetAepPoints, because Points() would give the new sum afterwards. The
  // creature loses this difference, 15 in the example, while the player gets only the refund of 7.
  answer.CreatureAEPDiffAmount = boost.Points() - left;
  boost.Boosted->SetAepPoints(boost.Resource->TypeId, left);
  // What was his already knows no limit.
  player.Get<Resources>().Amounts[boost.Resource->TypeId] += refund;
  answer.CreatureId = request.CreatureId;
  answer.AEPResourceTypeId = boost.Resource->TypeId;
  answer.RefundAmount = static_cast<int32_t>(refund);
}

// --- For developers

void TakeBack(Session& session, const DebugRemoveAEPFromCreature_Request& request,
              DebugRemoveAEPFromCreature_Response& answer) {
  RequireDeveloper(session);
  const Boost boost = FindBoost(*session.Player, request.CreatureId, request.AEPGuid);
  // Asking for more than the boost holds takes all of it. Zero, a negative amount or an empty
  // boost ends below 1 and is refused by the next line.
  const int64_t amount = std::min(request.Amount, boost.Points());
  if (amount < 1) throw Refused(CommandResults::INPUT_INVALID);
  // The same amount leaves the creature and reaches the player, point for point, unlike the
  // partial return in Refund.
  boost.Boosted->AddToAEP(boost.Resource->TypeId, -amount);
  session.Player->Get<Resources>().Amounts[boost.Resource->TypeId] += amount;
  answer.CreatureId = request.CreatureId;
  answer.AEPResourceTypeId = boost.Resource->TypeId;
  answer.ResourceAmount = static_cast<int32_t>(amount);
}

// WantedTierLevel is a step from the present level, not a level to reach. Points are set directly:
// the player's resources neither pay for them nor get them back.
void SetLevel(Session& session, const DebugSetAEPTierLevel_Request& request,
              DebugSetAEPTierLevel_Response& answer) {
  RequireDeveloper(session);
  const Boost boost = FindBoost(*session.Player, request.CreatureId, request.AEPGuid);
  const auto present = boost.Tier->GetTierLevelInformation(boost.Points());
  if (!present) throw Refused(CommandResults::INPUT_INVALID);
  // The present level is widened to 64 bits before the sum, and the result is kept between 0 and
  // the highest level. At level 2, a step of -5 gives -3 and so ends at 0.
  const int64_t level =
      std::clamp<int64_t>(int64_t{present->Level} + request.WantedTierLevel, 0, boost.Tier->GetMaxLevel());
  const int64_t points = boost.Tier->GetPointsForLevel(static_cast<int32_t>(level));
  boost.Boosted->SetAepPoints(boost.Resource->TypeId, points);
  answer.CreatureId = request.CreatureId;
  answer.AEPResourceTypeId = boost.Resource->TypeId;
  answer.Amount = static_cast<int32_t>(points);
}

}  // namespace

// Ties each request type to its handler. The two debug handlers check for a developer themselves,
// so nothing here tells them apart from the others.
const Area BOOSTS([](CommandTable& commands) {
  commands.Add<DebugRemoveAEPFromCreature_Request>(&TakeBack);
  commands.Add<DebugSetAEPTierLevel_Request>(&SetLevel);
  commands.Add<SpendAEPOnCreature_Request>(&Spend);
  commands.Add<RefundAEPFromCreature_Request>(&Refund);
});

}  // namespace Backend
