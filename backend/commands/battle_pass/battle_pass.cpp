// The battle pass: points bring the player from step to step, and each step has rewards.
#include "backend/battle_pass/battle_pass.h"

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/goals/play_deeds.h"
#include "backend/rewards/payout.h"
#include "backend/store/money_products.h"
#include "backend/store/store.h"
#include "backend/tracking/tracking.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/reward_level.h"
#include "data/records/resources/single_rewards.h"

namespace Backend {

using namespace Zal;

namespace {

Ptr<BattlePassEvent> SeasonOf(Session& session) {
  const auto season = RunningSeason(*session.World);
  if (!season) throw Refused(CommandResults::BATTLE_PASS_OVER);
  return season;
}

// Steps that he reached, by points or by paying.
void TellSteps(Account& player, const BattlePassEvent& season, int32_t steps) {
  if (steps <= 0) return;
  const bool isLast = player.Get<BattlePass>().CurrentStepIndex == season.GetStepCount();
  player.Did(PassStepReached{season.TrackingId, steps, isLast});
}

void GainPoints(Account& player, const PassExperienceGained& gained) {
  const auto season = RunningSeason(player.World);
  if (gained.Pass.empty() || !season) return;
  TellSteps(player, *season, PassOf(player).AddExperience(*season, gained.Amount));
}

// Analytics hear when he begins, and when he has come further.
template <class Answer>
void TellProgress(Account& player, Answer& answer) {
  const auto season = RunningSeason(player.World);
  BattlePass& pass = PassOf(player);
  const int32_t told = std::exchange(pass.ToldStep, pass.CurrentStepIndex);
  if (!season || told == pass.CurrentStepIndex) return;
  OrvexNet::GameServerMap facts = {{"current_battle_pass_season_name", season->Name},
                                   {"current_battle_pass_node", pass.CurrentStepIndex}};
  if (told < 0) {
    const auto sold = static_cast<int32_t>(season->GetPurchasableSteps().size());
    facts["nb_nodes"] = sold;
    facts["nb_bonus_nodes"] = season->GetStepCount() - sold;
    return Track(answer, &TrackingConfiguration::BattlePassStart, std::move(facts));
  }
  facts["track_info"] = pass.PlayerOwnsPass ? "paid" : "free";
  Track(answer, &TrackingConfiguration::BattlePassProgress, std::move(facts));
}

// --- Rewards

void Collect(Session& session, const CollectBattlePassReward_Request& request,
             CollectBattlePassReward_Response& answer) {
  const auto season = SeasonOf(session);
  BattlePass& pass = PassOf(*session.Player);
  const auto reward = season->GetReward(request.RewardIndex, int32_t(request.RewardTrack));
  if (!reward) throw Refused(CommandResults::INVALID);
  if (pass.HasCollected(request.RewardIndex, request.RewardTrack))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  if (!pass.CanCollect(*season, request.RewardIndex, request.RewardTrack))
    throw Refused(CommandResults::CANT_COLLECT);
  pass.SetCollected(request.RewardIndex, request.RewardTrack);
  Payout payout(*session.Player, PayoutOf(request.RewardTrack));
  const RewardLevel atStart(pass.PlayerInitialLevel);
  payout.Give(reward);
  answer.RewardTrack = request.RewardTrack == PassTrack::Free ? "free" : "paid";
  answer.RewardIndex = request.RewardIndex;
  // A reward may hold points for the pass itself.
  answer.Save = PassOf(*session.Player);
  payout.Tell(answer);
}

// --- Steps for gems

void Buy(Session& session, const PurchaseBattlePassStep_Request& request,
         PurchaseBattlePassStep_Response& answer) {
  const auto season = SeasonOf(session);
  if (!request.Season.empty() && request.Season != season->TrackingId)
    throw Refused(CommandResults::BATTLE_PASS_OVER);
  if (season->IsOver()) throw Refused(CommandResults::BATTLE_PASS_OVER);
  BattlePass& pass = PassOf(*session.Player);
  const int64_t last = int64_t(pass.CurrentStepIndex) + request.StepPurchaseAmount;
  if (request.StepPurchaseAmount < 1 || last > std::ssize(season->GetPurchasableSteps()))
    throw Refused(CommandResults::INVALID);
  Payout payout(*session.Player);
  for (int32_t step = pass.CurrentStepIndex; step < last; step++) {
    const auto price = season->GetUnlockCost(step);
    const auto resource = price ? price->GetResourceTypeData() : nullptr;
    if (!resource) throw Refused(CommandResults::FAILED);
    payout.Take(resource->TypeId, price->GetValue(0));
  }
  pass.CurrentStepIndex = static_cast<int32_t>(last);
  TellSteps(*session.Player, *season, request.StepPurchaseAmount);
  answer.NewResourcesValues = payout.Totals();
  answer.Save = PassOf(*session.Player);
  TellProgress(*session.Player, answer);
}

// --- The passes that open the paid track

enum class SoldPass { None, Premium, Upgrade, Grand };

SoldPass SoldPassOf(const BattlePassEvent& season, const std::string& id) {
  const auto is = [&](const Ptr<StoreItemObject>& product) { return product && product->ItemId == id; };
  return is(season.BattlePassProduct)             ? SoldPass::Premium
         : is(season.DiscountGrandPremiumProduct) ? SoldPass::Upgrade
         : is(season.GrandPremiumPassProduct)     ? SoldPass::Grand
                                                  : SoldPass::None;
}

Ptr<StoreItemObject> ProductOf(const BattlePassEvent& season, SoldPass sold) {
  return sold == SoldPass::Premium   ? season.BattlePassProduct
         : sold == SoldPass::Upgrade ? season.DiscountGrandPremiumProduct
         : sold == SoldPass::Grand   ? season.GrandPremiumPassProduct
                                     : nullptr;
}

void FindPass(Account& player, const ItemSought& sought) {
  const auto season = RunningSeason(player.World);
  const auto product = season ? ProductOf(*season, SoldPassOf(*season, sought.Guid)) : nullptr;
  if (!product) return;
  sought.Found = product;
  sought.Found->ItemGUID = sought.Guid;
}

// What opens him as much as this one. Who has the premium pass needs only the upgrade, and who hasn't gets both in one.
SoldPass PassNeededFor(SoldPass wanted, const BattlePass& pass) {
  if (wanted == SoldPass::Premium) return pass.PlayerOwnsPass ? SoldPass::None : SoldPass::Premium;
  if (pass.PlayerOwnsGrandPremiumPass) return SoldPass::None;
  return pass.PlayerOwnsPass ? SoldPass::Upgrade : SoldPass::Grand;
}

void CheckPass(Account& player, const ItemAsked& asked) {
  const auto season = RunningSeason(player.World);
  const SoldPass sold = season ? SoldPassOf(*season, asked.Item.ItemGUID) : SoldPass::None;
  if (sold != SoldPass::None && PassNeededFor(sold, PassOf(player)) != sold)
    throw Refused(CommandResults::NO_PURCHASES_LEFT);
}

void GivePointsOfGrandPass(Payout& payout) {
  const auto points = New<RewardBattlePassXpData>();
  points->BattlePassXpData = DataLink<BattlePassXpData>("BattlePassXpData");
  if (const auto config = GetConfiguration<BattlePassConfig>())
    payout.Give(points, config->GrandPremiumExperienceBonus);
}

// He may have got another one since he paid, on another device or because the payment took a while.
void OpenPaidTrack(Account& player, const ItemSold& bought) {
  const auto season = RunningSeason(player.World);
  const SoldPass sold = season ? SoldPassOf(*season, bought.Item.ItemGUID) : SoldPass::None;
  if (sold == SoldPass::None) return;
  BattlePass& pass = PassOf(player);
  // The upgrade was for the premium pass of a season that is over.
  if (sold == SoldPass::Upgrade && !pass.PlayerOwnsPass)
    return GiveWorth(player, bought, PriceInCents(player.World, bought.Item));
  const auto needed = ProductOf(*season, PassNeededFor(sold, pass));
  const int64_t enough = needed ? PriceInCents(player.World, *needed) : 0;
  GiveWorth(player, bought, PriceInCents(player.World, bought.Item) - enough);
  const bool isNowGrand = sold != SoldPass::Premium && !pass.PlayerOwnsGrandPremiumPass;
  pass.PlayerOwnsPass = true;
  pass.PlayerOwnsGrandPremiumPass |= isNowGrand;
  if (isNowGrand) GivePointsOfGrandPass(bought.Payout);
}

// --- For developers

void Adjust(Session& session, const Cheat_AdjustBattlePassProgress_Request& request,
            Cheat_AdjustBattlePassProgress_Response& answer) {
  RequireDeveloper(session);
  const auto season = SeasonOf(session);
  BattlePass& pass = PassOf(*session.Player);
  const int64_t step = int64_t(pass.CurrentStepIndex) + request.StepDelta;
  pass.CurrentStepIndex = static_cast<int32_t>(std::clamp<int64_t>(step, 0, season->GetStepCount()));
  const int64_t points = int64_t(std::exchange(pass.Experience, 0)) + request.ExperienceDelta;
  pass.AddExperience(*season, points);
  answer.Save = pass;
}

void Reset(Session& session, const Cheat_ResetBattlePassProgress_Request&,
           Cheat_ResetBattlePassProgress_Response& answer) {
  RequireDeveloper(session);
  session.Player->Forget<BattlePass>();
  answer.Save = PassOf(*session.Player);
}

template <class Request>
void AddOwnershipCheat(CommandTable& commands, void (*set)(BattlePass&, bool isOwned)) {
  commands.Add<Request>([set](Session& session, const Request& request, BattlePass_Response& answer) {
    RequireDeveloper(session);
    set(PassOf(*session.Player), request.IsPassOwned);
    answer.Save = PassOf(*session.Player);
  });
}

// What only asks how far he is, or says what he has seen.
template <class Request>
void AddWithSave(CommandTable& commands, void (*keep)(BattlePass&, const Request&) = nullptr) {
  commands.Add<Request>(
      [keep](Session& session, const Request& request, typename Request::ResponseType& answer) {
        BattlePass& pass = PassOf(*session.Player);
        if (keep) keep(pass, request);
        TellProgress(*session.Player, answer);
        answer.Save = pass;
      });
}

}  // namespace

const Area BATTLE_PASS([](CommandTable& commands) {
  AddWithSave<GetBattlePassSave_Request>(commands);
  AddWithSave<SetupBattlePass_Request>(commands);
  AddWithSave<SetBattlePassLastStepSeen_Request>(commands, [](BattlePass& pass, const auto& seen) {
    pass.LastStepSeen =
        static_cast<int32_t>(std::clamp<int64_t>(seen.LastStepSeen, 0, pass.CurrentStepIndex));
  });
  AddWithSave<SetHasSeenIntroPopup_Request>(
      commands, [](BattlePass& pass, const auto& seen) { pass.HasSeenIntroPopup = seen.HasSeenIntroPopup; });
  AddWithSave<SetHasSeenEndingSoonPopup_Request>(commands, [](BattlePass& pass, const auto& seen) {
    pass.HasSeenEndingSoonPopup = seen.HasSeenEndingSoonPopup;
  });
  AddWithSave<SetEndPopupSeenTimestamp_Request>(commands, [](BattlePass& pass, const auto& seen) {
    pass.EndPopSeenTimestamp = seen.EndPopupSeenTimestamp;
  });
  commands.Add<BattlePassBootstrap_Request>([](Session& session, const BattlePassBootstrap_Request&,
                                               BattlePassBootstrap_Response&) { PassOf(*session.Player); });
  commands.Add<CollectBattlePassReward_Request>(&Collect);
  commands.Add<PurchaseBattlePassStep_Request>(&Buy);
  commands.Add<Cheat_AdjustBattlePassProgress_Request>(&Adjust);
  commands.Add<Cheat_ResetBattlePassProgress_Request>(&Reset);
  AddOwnershipCheat<Cheat_SetPaidBattlePassOwnership_Request>(commands, [](BattlePass& pass, bool isOwned) {
    pass.PlayerOwnsPass = isOwned;
    pass.PlayerOwnsGrandPremiumPass &= isOwned;
  });
  AddOwnershipCheat<Cheat_SetGrandPremiumBattlePassOwnership_Request>(
      commands, [](BattlePass& pass, bool isOwned) {
        pass.PlayerOwnsGrandPremiumPass = isOwned;
        pass.PlayerOwnsPass |= isOwned;
      });
});
const Area BATTLE_PASS_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>(
      [](Account& player, const ProfileReset&) { player.Forget<BattlePass, OtherPasses>(); });
  deeds.On<PassExperienceGained>(&GainPoints);
  deeds.On<ItemSought>(&FindPass);
  deeds.On<ItemAsked>(&CheckPass);
  deeds.On<ItemSold>(&OpenPaidTrack);
});

}  // namespace Backend
