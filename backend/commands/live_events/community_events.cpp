// Community events: what players do fills a counter that all share, and brings rewards to those who gave their part.
#include <algorithm>

#include "backend/battle/battle_ended.h"
#include "backend/battle/match.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/login.h"
#include "backend/framework/past_events.h"
#include "backend/framework/refused.h"
#include "backend/framework/rules.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/claimed.h"
#include "backend/player/drone.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/rewards/payout.h"
#include "commands/live_events/community_messages.h"
#include "data/records/events/community_event.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

using RewardState = CommunityEventRewardState::CommunityRewardState;

// By its id.
struct CommunityCounter {
  static constexpr const char* KIND = "community_counter";
  void Describe(Engine::Fields& fields) {
    fields("progress", Progress);
    fields("told", IsGoalTold);
  }
  int64_t Progress = 0;     // of people; companions come on top
  bool IsGoalTold = false;  // players have heard that the last milestone is reached
};

struct CommunityShares {
  static constexpr const char* KIND = "community_shares";
  struct Share {
    void Describe(Engine::Fields& fields) {
      fields("progress", Progress);
      fields("claimed", Rewards);
      fields("entered", HasLooked);
      fields("told_begin", TimeOfBegin);
      fields("told_begin_count", TimesToldOfBegin);
      fields("told_end_near", TimeOfEndNear);
      fields("told_end", KnowsEnd);
      fields("told_part", KnowsPart);
      fields("seen", Seen);
      fields("set", SetRewards, Engine::Optional{});
    }
    int64_t Progress = 0;
    Claimed Rewards;
    // What he has been told, and when, in milliseconds since 1970.
    int64_t TimeOfBegin = 0, TimesToldOfBegin = 0, TimeOfEndNear = 0;
    bool HasLooked = false, KnowsEnd = false, KnowsPart = false;
    int64_t Seen = 0;                        // of the progress of all
    std::map<std::string, bool> SetRewards;  // which rewards developers say that he can collect, or can't
  };
  void Describe(Engine::Fields& fields) { fields("shares", ByCounter); }
  Orvex::Dictionary<std::string, Share> ByCounter;
};

std::vector<Ptr<CommunityEvent>> WithMilestones(std::vector<Ptr<CommunityEvent>> events) {
  std::erase_if(events,
                [](const auto& event) { return event->CommunityEventObject->MilestoneSteps.empty(); });
  return events;
}

std::vector<Ptr<CommunityEvent>> RunningEvents(World& world) {
  return WithMilestones(EventsNow<CommunityEvent>(world));
}

int64_t GoalOf(const CommunityEvent& event) {
  return event.CommunityEventObject->MilestoneSteps.back()->MilestoneGoalAmount;
}

// Alone, they come close to the goal: somebody has to do the rest.
int64_t PartOfCompanions(World& world, const CommunityEvent& event) {
  constexpr double PART = 0.9;
  const int64_t begin = event.Actual.UtcBeginAt.ToUnixMilliseconds();
  const auto whole = static_cast<double>(std::max<int64_t>(event.CounterEnd() - begin, 1));
  const double passed = std::clamp(static_cast<double>(world.Clock.Time() - begin) / whole, 0.0, 1.0);
  return static_cast<int64_t>(static_cast<double>(GoalOf(event)) * PART * passed);
}

int64_t ProgressOf(World& world, const CommunityEvent& event) {
  return world.States.Get<CommunityCounter>(event.CounterId()).Progress + PartOfCompanions(world, event);
}

CommunityEventProgress ProgressFor(Account& player, const CommunityEvent& event) {
  const CommunityEventObject& what = *event.CommunityEventObject;
  const auto& own = player.Get<CommunityShares>().ByCounter[event.CounterId()];
  CommunityEventProgress progress;
  progress.CounterEndTimestamp = event.CounterEnd();
  progress.CommunityProgress = ProgressOf(player.World, event);
  progress.CommunityProgressGoal = GoalOf(event);
  progress.PlayerProgress = own.Progress;
  progress.PlayerEligibleForRewards = own.Progress >= what.PlayerMinimumRequirement;
  const bool isOpen = player.World.Clock.Time() < event.CounterEnd();
  progress.EventState = isOpen ? CommunityEventProgress::CommunityEventState::Active
                               : CommunityEventProgress::CommunityEventState::Ended;
  progress.NewEventPopupLastSeen = own.TimeOfBegin;
  progress.NewEventPopupSeenCount = own.TimesToldOfBegin;
  progress.TimeRunningOutPopupLastSeen = own.TimeOfEndNear;
  progress.EventEndedPopupSeen = own.KnowsEnd;
  progress.HubEntered = own.HasLooked;
  progress.MinimumProgressionSeen = own.KnowsPart;
  progress.PreviouslySeenCommunityProgress = own.Seen;
  for (size_t i = 0; i < what.MilestoneSteps.size(); i++) {
    const std::string id = std::to_string(i);
    const bool isReached = progress.CommunityProgress >= what.MilestoneSteps[i]->MilestoneGoalAmount;
    const auto set = own.SetRewards.find(id);
    const bool isReady =
        set != own.SetRewards.end() ? set->second : isReached && progress.PlayerEligibleForRewards;
    progress.RewardsMap[id].RewardState = own.Rewards.Has(id) ? RewardState::Collected
                                          : isReady           ? RewardState::ReadyToCollect
                                                              : RewardState::Unavailable;
  }
  return progress;
}

CommunityEventsSave SaveFor(Account& player) {
  CommunityEventsSave save;
  for (const auto& event : RunningEvents(player.World))
    save.EventsProgressMap[event->CounterId()] = ProgressFor(player, *event);
  return save;
}

// --- What counts

void TellOnceGoalIsReached(World& world, const CommunityEvent& event) {
  CommunityCounter& counter = world.States.Get<CommunityCounter>(event.CounterId());
  if (counter.IsGoalTold || ProgressOf(world, event) < GoalOf(event)) return;
  counter.IsGoalTold = true;
  for (const auto& [account, _] : world.Players) {
    const auto player = world.FindAccount(account);
    if (!player) continue;
    CommunityEventProgressCompleted_Response reached;
    reached.Result = CommandResults::OK;
    reached.Save = SaveFor(*player);
    player->Push(reached);
  }
}

void Count(Account& player, CommunityEventType type, int64_t amount,
           const std::function<bool(const CommunityEventObject&)>& isMeant) {
  if (amount <= 0 || IsCompanion(player.Id)) return;
  World& world = player.World;
  for (const auto& event : RunningEvents(world)) {
    const CommunityEventObject& what = *event->CommunityEventObject;
    if (what.EventType != type || world.Clock.Time() >= event->CounterEnd() || !isMeant(what)) continue;
    player.Get<CommunityShares>().ByCounter[event->CounterId()].Progress += amount;
    world.States.Get<CommunityCounter>(event->CounterId()).Progress += amount;
    TellOnceGoalIsReached(world, *event);
  }
}

template <Zal::ResourceTransformationType TYPE>
void CountResource(Account& player, int32_t resource, int64_t amount) {
  Count(player, CommunityEventType::ResourceTransformation, amount, [resource](const auto& what) {
    const auto wanted = what.ResourceTypeData.GetNoWarning();
    return what.ResourceTransformationType == TYPE && wanted && wanted->TypeId == resource;
  });
}

void CountCreature(Account& player, const DroneGameFinished& game) {
  Creature creature;
  creature.CreatureDataId = game.Species;
  creature.Initialize();
  Count(player, CommunityEventType::DartCreatures, 1,
        [&](const auto& what) { return what.IsDartedCreatureValid(creature, game.IsFromScent); });
}

void CountBattle(Account& player, const BattleEnded& battle) {
  if (!battle.IsWon) return;
  Count(player, CommunityEventType::WinBattles, 1, [&](const CommunityEventObject& what) {
    if (!what.IsGameModeValid(battle.Mode)) return false;
    if (!what.HasCreatureConstraints()) return true;
    const auto passing = std::ranges::count_if(battle.Match.Field().Fighters, [&](const auto& fighter) {
      return fighter->Account == player.Id && what.DoesCreatureMatchFilters(*fighter->Creature);
    });
    return passing >= std::max(what.MinFilterCreatures, 1);
  });
}

// --- Commands

void Remember(Session& session, const CommunityEventAction_Request& request,
              CommunityEventAction_Response& answer) {
  Account& player = *session.Player;
  const int64_t now = session.World->Clock.Time();
  for (const auto& event : RunningEvents(*session.World)) {
    if (event->CounterId() != request.CounterUniqueId) continue;
    auto& own = player.Get<CommunityShares>().ByCounter[request.CounterUniqueId];
    if (request.NewEventPopupSeen) {
      own.TimeOfBegin = now;
      own.TimesToldOfBegin++;
    }
    if (request.TimeRunningOutPopupSeen) own.TimeOfEndNear = now;
    own.KnowsEnd |= request.EventEndedPopupSeen;
    own.HasLooked |= request.HubEntered;
    own.KnowsPart |= request.MinimumProgressionSeen;
    if (const auto seen = request.PreviouslySeenCommunityProgress)
      own.Seen = std::clamp(*seen, own.Seen, std::max(own.Seen, ProgressOf(*session.World, *event)));
  }
  answer.Save = SaveFor(player);
}

void Pay(Account& player, const CommunityEvent& event, const std::string& milestone, Payout& payout) {
  player.Get<CommunityShares>().ByCounter[event.CounterId()].Rewards.Take(milestone);
  payout.Give(
      event.CommunityEventObject->MilestoneSteps[std::stoul(milestone)]->RewardItem->RewardData.Get());
}

// The event may have ended since the reward was shown to him.
void Collect(Session& session, const CommunityEventCollectReward_Request& request,
             CommunityEventCollectReward_Response& answer) {
  Account& player = *session.Player;
  auto events = RunningEvents(*session.World);
  std::ranges::move(WithMilestones(PastEvents<CommunityEvent>(*session.World)), std::back_inserter(events));
  const auto event = std::ranges::find(events, request.CounterUniqueId, &CommunityEvent::CounterId);
  if (event == events.end()) throw Refused(CommandResults::INVALID);
  const CommunityEventProgress progress = ProgressFor(player, **event);
  const auto* const reward = progress.RewardsMap.Find(request.RewardId);
  if (!reward || reward->RewardState != RewardState::ReadyToCollect) throw Refused(CommandResults::INVALID);
  Payout payout(player);
  Pay(player, **event, request.RewardId, payout);
  payout.Tell(answer);
  answer.CounterUniqueId = request.CounterUniqueId;
  answer.Save = SaveFor(player);
}

// What he hasn't collected while the event ran is his, and is shown to him as a missed reward.
void PayWhatIsLeft(Account& player, const PlayerCame&) {
  if (player.Get<CommunityShares>().ByCounter.empty()) return;
  const Rules rules(player);
  for (const auto& event : WithMilestones(PastEvents<CommunityEvent>(player.World))) {
    if (!player.Get<CommunityShares>().ByCounter.Contains(event->CounterId())) continue;
    Payout payout(player);
    for (const auto& [milestone, reward] : ProgressFor(player, *event).RewardsMap)
      if (reward.RewardState == RewardState::ReadyToCollect) Pay(player, *event, milestone, payout);
    KeepUntilSeen(player, payout);
  }
}

// --- For developers

void SetReward(CommunityShares::Share& own, const std::string& milestone, const std::string& state) {
  const auto names = NamesOf(RewardState{});
  const auto known = std::ranges::find(names, state, &Engine::EnumerationName::Name);
  if (known == names.end()) throw Refused(CommandResults::INPUT_INVALID);
  std::erase(own.Rewards.Names, milestone);
  if (RewardState(known->Number) == RewardState::Collected) own.Rewards.Take(milestone);
  own.SetRewards[milestone] = RewardState(known->Number) != RewardState::Unavailable;
}

void Cheat(Session& session, const CheatCommunityEventUpdateProgress_Request& request,
           CheatCommunityEventUpdateProgress_Response& answer) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  const auto events = RunningEvents(*session.World);
  if (!Engine::Contains(events, request.CounterUniqueId, &CommunityEvent::CounterId))
    throw Refused(CommandResults::INPUT_INVALID);
  const auto add = [](int64_t& progress, int64_t change) {
    constexpr int64_t MOST = 1'000'000'000'000;
    progress = std::clamp<int64_t>(progress + std::clamp(change, -MOST, MOST), 0, MOST);
  };
  auto& own = player.Get<CommunityShares>().ByCounter[request.CounterUniqueId];
  add(own.Progress, request.PlayerProgressIncrement);
  add(session.World->States.Get<CommunityCounter>(request.CounterUniqueId).Progress,
      request.CommunityProgressIncrement);
  for (const auto& [milestone, state] : request.ModifiedRewardStates) SetReward(own, milestone, state);
  answer.CounterUniqueId = request.CounterUniqueId;
  answer.Save = SaveFor(player);
}

}  // namespace

const Area COMMUNITY_EVENTS([](CommandTable& commands) {
  commands.Add<GetCommunityEventsSave_Request>(
      [](Session& session, const GetCommunityEventsSave_Request&, GetCommunityEventsSave_Response& answer) {
        answer.Save = SaveFor(*session.Player);
        // The companions' part grows by itself: clients ask again and again while an event runs.
        for (const auto& event : RunningEvents(*session.World)) TellOnceGoalIsReached(*session.World, *event);
      });
  commands.Add<CommunityEventAction_Request>(&Remember);
  commands.Add<CommunityEventCollectReward_Request>(&Collect);
  commands.Add<CheatCommunityEventUpdateProgress_Request>(&Cheat);
});
const Area COMMUNITY_DEEDS([](Deeds& deeds) {
  deeds.On<DroneGameFinished>(&CountCreature);
  deeds.On<IncubatorOpened>([](Account& player, const IncubatorOpened& deed) {
    Count(player, CommunityEventType::OpenIncubators, 1, [&deed](const auto& what) {
      return what.AllowedIncubatorTypes.empty() || Engine::Contains(what.AllowedIncubatorTypes, deed.Type);
    });
  });
  deeds.On<ResourceGained>([](Account& player, const ResourceGained& deed) {
    CountResource<Zal::ResourceTransformationType::ResourceCollected>(player, deed.TypeId, deed.Amount);
  });
  deeds.On<ResourceSpent>([](Account& player, const ResourceSpent& deed) {
    CountResource<Zal::ResourceTransformationType::ResourceSpent>(player, deed.TypeId, deed.Amount);
  });
  deeds.On<BattleEnded>(&CountBattle);
  deeds.On<PlayerCame>(&PayWhatIsLeft);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<CommunityShares>(); });
});

}  // namespace Backend
