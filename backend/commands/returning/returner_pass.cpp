// Who comes back after a long time gets the returner pass, and reaches its steps with missions.
#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/beginning.h"
#include "backend/player/login.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "commands/returning/returner_pass_messages.h"
#include "commands/session/welcome_back_bootstrap.h"
#include "data/records/events/welcome_back_events.h"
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

// One time after the other, not before the former one is long over.
bool GetsPass(Account& player, const Returning& returning) {
  const auto rules = GetConfiguration<WelcomeBackConfigData>();
  const auto since = [&](DateTime then) { return (Now(player) - then).TotalDays(); };
  const bool wasAway =
      returning.LastSeen > 0 && since(DateTime::FromUnixMilliseconds(returning.LastSeen)) >= DAYS_AWAY;
  const auto& former = returning.ReturnerPass;
  return wasAway && rules &&
         (!former || since(DateTime{former->PassStartTimestamp}) >= rules->ReturnerPassCooldown);
}

void Welcome(Session& session, const WelcomeBackBootstrap_Request&, WelcomeBackBootstrap_Response&) {
  Account& player = *session.Player;
  Returning& returning = player.Get<Returning>();
  const auto rules = GetConfiguration<ReturnerPassConfig>();
  if (rules && GetsPass(player, returning)) {
    WBReturnerPass& pass = returning.ReturnerPass.emplace();
    pass.PassStartTimestamp = Now(player).Ticks();
    pass.PassExpiryTimestamp = (Now(player) + TimeSpan::FromDays(DAYS_OF_PASS)).Ticks();
    pass.PlayerInitialLevel = player.Get<Status>().Level;
    pass.PointsPerStep = rules->PointsPerStep;
    pass.FreeRewardTrackGuid = rules->FreeTrack.Guid;
    pass.PaidRewardTrackGuid = rules->PaidTrack.Guid;
    returning.FeatureMap[WelcomeBackSave::RETURNER_PASS] = {};
  }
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
  const RewardStep* const step = pass.FindStep(request.RewardTrackGuid, request.RewardIndex);
  if (!step) throw Refused(CommandResults::INVALID);
  auto& collected = pass.CollectedOf(request.RewardTrackGuid);
  if (collected.contains(std::to_string(request.RewardIndex)))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  if (!pass.CanCollect(request.RewardTrackGuid, request.RewardIndex))
    throw Refused(CommandResults::CANT_COLLECT);
  collected[std::to_string(request.RewardIndex)] = true;
  answer.RewardTrackGuid = request.RewardTrackGuid;
  answer.RewardIndex = request.RewardIndex;
  answer.ReturnerPass = pass;
  RewardItem item;
  item.Quantity = step->Quantity;
  item.Reward = step->Reward;
  Payout payout(*session.Player);
  payout.Give(item);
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

}  // namespace

const Area RETURNING([](CommandTable& commands) {
  commands.Add<WelcomeBackBootstrap_Request>(&Welcome);
  commands.Add<GetWelcomeBackSave_Request>(
      [](Session& session, const GetWelcomeBackSave_Request&, GetWelcomeBackSave_Response& answer) {
        answer.Save = session.Player->Get<Returning>();
      });
  commands.Add<CollectReturnerPassReward_Request>(&Collect);
  commands.Add<PurchaseReturnerPassStep_Request>(&Buy);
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
  deeds.On<PlayerLeft>([](Account& player, const PlayerLeft&) {
    player.Get<Returning>().LastSeen = player.World.Clock.Time();
  });
  deeds.On<MissionClaimed>([](Account& player, const MissionClaimed&) {
    auto& pass = player.Get<Returning>().ReturnerPass;
    if (pass && !pass->IsOver(Now(player))) pass->AddMissionPoints(1);
  });
});

}  // namespace Backend
