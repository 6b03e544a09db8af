// Who comes back after a long time gets the returner pass, and reaches its steps with missions.
#include "backend/commands/returning/welcome.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/login.h"
#include "backend/framework/rules.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/status.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/rewards/payout.h"
#include "backend/store/money_products.h"
#include "backend/store/store.h"
#include "base/values/units_of_time.h"
#include "commands/returning/returning_cheats.h"
#include "commands/session/welcome_back_bootstrap.h"
#include "data/records/events/welcome_back_events.h"
#include "data/records/resources/reward_level.h"
#include "data/records/settings/welcome_back_config_data.h"

namespace Backend {

using namespace Zal;
using Orvex::DateTime;
using Orvex::TimeSpan;

namespace {

constexpr int32_t DAYS_AWAY = 14, DAYS_OF_PASS = 14;

struct Returning : WelcomeBackSave {
  static constexpr const char* KIND = "returning";
  void Describe(Engine::Fields& fields) {
    fields("seen", LastSeen, Engine::Optional{});
    WelcomeBackSave::Describe(fields);
  }
  int64_t LastSeen = 0;  // milliseconds since 1970
};

DateTime Now(Account& player) { return DateTime::FromUnixMilliseconds(player.World.Clock.Time()); }

double DaysSince(Account& player, DateTime then) {
  return (Now(player) - then).TotalMilliseconds() / static_cast<double>(WelcomeDay(player.World));
}

// Whether he had been away for long when he came at this time.
bool WasAway(Account& player, int64_t time) {
  const int64_t lastSeen = player.Get<Returning>().LastSeen;
  return lastSeen > 0 && time - lastSeen >= DAYS_AWAY * WelcomeDay(player.World);
}

// One time after the other, not before the former one is long over.
bool GetsPass(Account& player, const Returning& returning, int32_t cooldown) {
  const auto& former = returning.ReturnerPass;
  const double days = former ? DaysSince(player, DateTime{former->PassStartTimestamp}) : cooldown;
  return days >= cooldown || days < -1;  // a wrong clock gave him the former one
}

void Begin(Account& player, WBReturnerPass& pass) {
  pass.PassStartTimestamp = Now(player).Ticks();
  const TimeSpan length = TimeSpan::FromMilliseconds(DAYS_OF_PASS * WelcomeDay(player.World));
  pass.PassExpiryTimestamp = (Now(player) + length).Ticks();
}

// That of an event comes before the usual one.
std::string TrackOf(const Ptr<RewardTrackObject>& own, const DataLink<RewardTrackData>& usual) {
  return own && own->RewardTrack.GetNoWarning() ? own->RewardTrack.Guid : usual.Guid;
}

void WelcomeBack(Account& player, Returning& returning) {
  const auto cooldowns = GetConfiguration<WelcomeBackConfigData>();
  if (!cooldowns) return;
  const int64_t now = player.World.Clock.Time();
  BeginWelcome(player, returning.FeatureMap, WelcomeBackSave::GIFT, cooldowns->GiftCooldown);
  BeginWelcome(player, returning.FeatureMap, WelcomeBackSave::OFFERS, cooldowns->OfferCalendarCooldown);
  BeginWelcome(player, returning.FeatureMap, WelcomeBackSave::CALENDAR, cooldowns->DailyLoginCooldown);
  BeginWelcome(player, returning.FeatureMap, WelcomeBackSave::NEWS_RECAP, cooldowns->NewsRecapCooldown);
  BeginWelcome(player, returning.FeatureMap, WelcomeBackSave::NEWS_GUIDE, cooldowns->NewsGuideCooldown);
  returning.LastSessionTimeTrack = {now, now - returning.LastSeen};
  const auto rules = GetConfiguration<ReturnerPassConfig>();
  if (rules && GetsPass(player, returning, cooldowns->ReturnerPassCooldown)) {
    WBReturnerPass& pass = returning.ReturnerPass.emplace();
    Begin(player, pass);
    pass.PlayerInitialLevel = player.Get<Status>().Level;
    pass.PointsPerStep = rules->PointsPerStep;
    BeginWelcome(player, returning.FeatureMap, WelcomeBackSave::RETURNER_PASS,
                 cooldowns->ReturnerPassCooldown);
    const auto event = FindPassEvent(player);
    pass.FreeRewardTrackGuid = TrackOf(event ? event->FreeRewardTrack : nullptr, rules->FreeTrack);
    pass.PaidRewardTrackGuid = TrackOf(event ? event->PaidRewardTrack : nullptr, rules->PaidTrack);
  }
}

// --- Rewards

// The rewards of the track that was paid for count as bought.
Payout PayoutOf(Account& player, const WBReturnerPass& pass, const std::string& track) {
  return Payout(player, track == pass.PaidRewardTrackGuid ? PayoutKind::Purchase : PayoutKind::Play);
}

void Pay(WBReturnerPass& pass, const std::string& track, int32_t step, Payout& payout) {
  const RewardStep* const reached = pass.FindStep(track, step);
  pass.CollectedOf(track)[std::to_string(step)] = true;
  RewardItem item;
  item.Quantity = reached->Quantity;
  item.Reward = reached->Reward;
  const RewardLevel atStart(pass.PlayerInitialLevel);
  payout.Give(item);
}

// What he had reached when the pass ended, and not collected, is his, and is shown to him as a missed reward.
void PayWhatIsLeft(Account& player) {
  auto& pass = player.Get<Returning>().ReturnerPass;
  if (!pass || !pass->IsOver(Now(player))) return;
  for (const std::string& track : {pass->FreeRewardTrackGuid, pass->PaidRewardTrackGuid}) {
    Payout payout = PayoutOf(player, *pass, track);
    for (int32_t step = 0; step < pass->CurrentStepIndex; step++)
      if (pass->CanCollect(track, step)) Pay(*pass, track, step, payout);
    KeepUntilSeen(player, payout);
  }
}

void Welcome(Session& session, const WelcomeBackBootstrap_Request&, WelcomeBackBootstrap_Response&) {
  Account& player = *session.Player;
  Returning& returning = player.Get<Returning>();
  PayWhatIsLeft(player);
  if (WasAway(player, player.World.Clock.Time())) WelcomeBack(player, returning);
  if (returning.ReturnerPass && returning.ReturnerPass->IsOver(Now(player)))
    returning.FeatureMap.erase(WelcomeBackSave::RETURNER_PASS);
  returning.LastSeen = player.World.Clock.Time();
}

WBReturnerPass& RunningPass(Account& player) {
  auto& pass = player.Get<Returning>().ReturnerPass;
  if (!pass || pass->IsOver(Now(player))) throw Refused(CommandResults::INVALID);
  return *pass;
}

void Collect(Session& session, const CollectReturnerPassReward_Request& request,
             CollectReturnerPassReward_Response& answer) {
  WBReturnerPass& pass = RunningPass(*session.Player);
  if (!pass.FindStep(request.RewardTrackGuid, request.RewardIndex)) throw Refused(CommandResults::INVALID);
  if (pass.CollectedOf(request.RewardTrackGuid).contains(std::to_string(request.RewardIndex)))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  if (!pass.CanCollect(request.RewardTrackGuid, request.RewardIndex))
    throw Refused(CommandResults::CANT_COLLECT);
  Payout payout = PayoutOf(*session.Player, pass, request.RewardTrackGuid);
  Pay(pass, request.RewardTrackGuid, request.RewardIndex, payout);
  answer.RewardTrackGuid = request.RewardTrackGuid;
  answer.RewardIndex = request.RewardIndex;
  answer.ReturnerPass = pass;
  payout.Tell(answer);
}

void Buy(Session& session, const PurchaseReturnerPassStep_Request&,
         PurchaseReturnerPassStep_Response& answer) {
  WBReturnerPass& pass = RunningPass(*session.Player);
  const auto rules = GetConfiguration<ReturnerPassConfig>();
  if (!rules || !rules->StepCost || pass.CurrentStepIndex >= pass.GetStepCount())
    throw Refused(CommandResults::INVALID);
  Payout payout(*session.Player);
  payout.Take({rules->StepCost});
  pass.CurrentStepIndex++;
  answer.ReturnerPass = pass;
  answer.NewResourcesValues = payout.Totals();
}

// --- For developers

void Adjust(Session& session, const Cheat_AdjustReturnerPassProgress_Request& request,
            Cheat_AdjustReturnerPassProgress_Response& answer) {
  RequireDeveloper(session);
  WBReturnerPass& pass = RunningPass(*session.Player);
  const auto add = [](int32_t& value, int32_t change, int32_t most) {
    value = static_cast<int32_t>(std::clamp<int64_t>(int64_t{value} + change, 0, std::max(most, 0)));
  };
  add(pass.CurrentStepIndex, request.StepValue, pass.GetStepCount());
  add(pass.CurrentMissionPoints, request.PointsValue, pass.PointsPerStep - 1);
  answer.ReturnerPass = pass;
}

// He has it still, and it is as new.
void Reset(Session& session, const Cheat_ResetReturnerPass_Request&,
           Cheat_ResetReturnerPass_Response& answer) {
  RequireDeveloper(session);
  auto& pass = session.Player->Get<Returning>().ReturnerPass;
  if (!pass) throw Refused(CommandResults::INVALID);
  Begin(*session.Player, *pass);
  pass->CurrentStepIndex = pass->CurrentMissionPoints = pass->LastStepSeen = 0;
  pass->PlayerOwnsPass = false;
  pass->FreeRewardsCollected.clear(), pass->PaidRewardsCollected.clear();
  answer.ReturnerPass = pass;
}

void SetPaid(Session& session, const Cheat_SetPaidPassState_Request& request,
             Cheat_SetPaidPassState_Response& answer) {
  RequireDeveloper(session);
  WBReturnerPass& pass = RunningPass(*session.Player);
  pass.PlayerOwnsPass = request.OwnsPass;
  answer.ReturnerPass = pass;
}

void SetDay(Session& session, const Cheat_SetWBTimeDivider_Request& request,
            Cheat_SetWBTimeDivider_Response&) {
  RequireDeveloper(session);
  constexpr int64_t SHORTEST = Orvex::MS_PER_SECOND, LONGEST = Orvex::MS_PER_DAY;
  if (request.TimeDivider < SHORTEST || request.TimeDivider > LONGEST) throw Refused(CommandResults::INVALID);
  WelcomeDay(*session.World) = request.TimeDivider;
}

// --- Its paid track is sold while it runs

// What opens it, if this is it: the product of his own event, or the usual one.
Ptr<StoreItemObject> PaidTrackItem(Account& player, const std::string& guid) {
  const auto event = FindPassEvent(player);
  const auto own = event ? event->ReturnerPassProduct : nullptr;
  if (own && own->ItemId == guid) {
    own->ItemGUID = guid;
    return own;
  }
  const auto rules = GetConfiguration<ReturnerPassConfig>();
  return rules && rules->PaidPassProduct.Guid == guid ? StoreItemObject::Find(guid) : nullptr;
}

WBReturnerPass* PassOpenedBy(Account& player, const std::string& guid) {
  auto& pass = player.Get<Returning>().ReturnerPass;
  return pass && !pass->IsOver(Now(player)) && PaidTrackItem(player, guid) ? &*pass : nullptr;
}

void FindPaidTrack(Account& player, const ItemSought& sought) {
  if (PassOpenedBy(player, sought.Guid)) sought.Found = PaidTrackItem(player, sought.Guid);
}

void CheckPaidTrack(Account& player, const ItemAsked& asked) {
  const WBReturnerPass* const pass = PassOpenedBy(player, asked.Item.ItemGUID);
  if (pass && pass->PlayerOwnsPass) throw Refused(CommandResults::NO_PURCHASES_LEFT);
}

// The pass may have ended since he paid, or be open already.
void OpenPaidTrack(Account& player, const ItemSold& sold) {
  if (!PaidTrackItem(player, sold.Item.ItemGUID)) return;
  WBReturnerPass* const pass = PassOpenedBy(player, sold.Item.ItemGUID);
  if (!pass || pass->PlayerOwnsPass) return GiveWorth(player, sold, PriceInCents(player.World, sold.Item));
  pass->PlayerOwnsPass = sold.Answer.IsWelcomeBackReturnerPass = true;
}

}  // namespace

const Area RETURNING([](CommandTable& commands) {
  commands.Add<WelcomeBackBootstrap_Request>(&Welcome);
  commands.Add<GetWelcomeBackSave_Request>(
      [](Session& session, const GetWelcomeBackSave_Request&, GetWelcomeBackSave_Response& answer) {
        answer.Save = session.Player->Get<Returning>();
      });
  commands.Add<CollectReturnerPassReward_Request>(&Collect);
  commands.Add<PurchaseReturnerPassStep_Request>(&Buy);
  commands.Add<Cheat_AdjustReturnerPassProgress_Request>(&Adjust);
  commands.Add<Cheat_ResetReturnerPass_Request>(&Reset);
  commands.Add<Cheat_SetPaidPassState_Request>(&SetPaid);
  commands.Add<Cheat_SetWBTimeDivider_Request>(&SetDay);
  commands.Add<Cheat_GetWBTimeDivider_Request>(
      [](Session& session, const Cheat_GetWBTimeDivider_Request&, Cheat_GetWBTimeDivider_Response& answer) {
        RequireDeveloper(session);
        answer.TimeDivider = WelcomeDay(*session.World);
      });
  commands.Add<SetReturnerPassLastStepSeen_Request>([](Session& session,
                                                       const SetReturnerPassLastStepSeen_Request& request,
                                                       SetReturnerPassLastStepSeen_Response& answer) {
    WBReturnerPass& pass = RunningPass(*session.Player);
    pass.LastStepSeen = std::clamp(request.LastStep, 0, pass.CurrentStepIndex);
    answer.ReturnerPass = pass;
  });
});
const Area RETURNING_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Returning>(); });
  deeds.On<ItemSought>(&FindPaidTrack);
  deeds.On<ItemAsked>(&CheckPaidTrack);
  deeds.On<ItemSold>(&OpenPaidTrack);
  // Whose game was open meanwhile isn't welcomed.
  deeds.On<PlayerCame>([](Account& player, const PlayerCame&) {
    const Rules rules(player);
    PayWhatIsLeft(player);
  });
  // Whose game ended while it still loaded is welcomed the next time.
  deeds.On<PlayerLeft>([](Account& player, const PlayerLeft&) {
    if (!WasAway(player, player.Get<Login>().LastLogin))
      player.Get<Returning>().LastSeen = player.World.Clock.Time();
  });
  deeds.On<MissionClaimed>([](Account& player, const MissionClaimed&) {
    auto& pass = player.Get<Returning>().ReturnerPass;
    if (pass && !pass->IsOver(Now(player))) pass->AddMissionPoints(1);
  });
});

}  // namespace Backend
