#include <algorithm>

#include "commands/live_events/community_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/people/people_menus.h"
#include "events/cheat_events.h"
#include "events/debug_menu_events.h"
#include "features/community_events/community_events.h"
#include "features/community_events/popup_community_event_communication.h"
#include "features/live_events/live_events.h"

namespace Zal {

namespace {

using RewardState = CommunityEventRewardState::CommunityRewardState;

struct ChosenEvent {
  std::string TrackingId;
};

std::string NameOf(const CommunityEvent& event) {
  return event.TemporalName + (event.IsValid() ? "" : " (INVALID)");
}

std::vector<DebugOption> EventOptions() {
  std::vector<DebugOption> options;
  for (const auto& event : LiveEvents<CommunityEvent>::Running())
    options.push_back({NameOf(*event), event->TrackingId});
  return options;
}

CheatCommunityEventUpdateProgress_Request RequestFor(const CommunityEvent& event) {
  CheatCommunityEventUpdateProgress_Request request;
  request.CounterUniqueId = event.CounterId();
  return request;
}

void SetCommunityProgress(const CommunityEvent& event, int64_t change) {
  auto request = RequestFor(event);
  request.CommunityProgressIncrement = change;
  SendCheat(request).Forget();
}

void SetPlayerProgress(const CommunityEvent& event, int64_t change) {
  auto request = RequestFor(event);
  request.PlayerProgressIncrement = change;
  SendCheat(request).Forget();
}

void ListRewards(DebugMenu& menu, const Ptr<CommunityEvent>& event, const CommunityEventProgress& progress) {
  std::vector<std::string> names;
  for (const auto& name : Zal::NamesOf(RewardState{})) names.emplace_back(name.Name);
  const auto& steps = event->CommunityEventObject->MilestoneSteps;
  for (size_t i = 0; i < steps.size(); i++) {
    const std::string id = std::to_string(i);
    const auto* const reward = progress.RewardsMap.Find(id);
    menu.Choice("From " + std::to_string(steps[i]->MilestoneGoalAmount), names,
                size_t(reward ? reward->RewardState : RewardState::Unavailable),
                [event, id, names](size_t state) {
                  auto request = RequestFor(*event);
                  request.ModifiedRewardStates[id] = names[state];
                  SendCheat(request).Forget();
                });
  }
}

void ListPopups(DebugMenu& menu, const Ptr<CommunityEvent>& event) {
  using Popup = PopupCommunityEventCommunication;
  const auto open = [event](Popup::LayoutType layout) {
    return [event, layout] {
      EventDelegate::FireClickCloseDebugMenu();
      Popup::Open(layout, event, CommunityEventsManager::TimeLeftOf(*event));
    };
  };
  menu.Heading("Show announcement");
  menu.Buttons({{"Begins", open(Popup::LayoutType::NewEvent)},
                {"Ends soon", open(Popup::LayoutType::EndingSoon)},
                {"Has ended", open(Popup::LayoutType::Ended)}});
}

void TakeOver(const CheatCommunityEventUpdateProgress_Response& answer) {
  if (!answer.Save) return;
  CommunityEventsManager::Replace(*answer.Save);
  EventDelegate::FireCheatCommunityEventsProgressUpdated(answer.CounterUniqueId);
}

}  // namespace

void ShowCommunityEventsMenu(DebugMenu& menu) {
  ChosenEvent& chosen = menu.Keep<ChosenEvent>();
  const auto events = LiveEvents<CommunityEvent>::Running();
  if (events.empty()) return menu.Value("Event", "none runs");
  const auto found = std::ranges::find_if(
      events, [&chosen](const auto& event) { return event->TrackingId == chosen.TrackingId; });
  const Ptr<CommunityEvent> event = found == events.end() ? events.front() : *found;
  menu.Choice("Event", NameOf(*event), &EventOptions,
              [&chosen](const std::string& id) { chosen.TrackingId = id; });
  menu.Value("Counter", event->CounterId());
  const CommunityEventProgress* const progress = CommunityEventsManager::ProgressOf(*event);
  if (!progress) return menu.Value("Progress", "N/A");
  menu.Value("Goal", std::to_string(progress->CommunityProgressGoal));
  menu.Number("Progress of all", progress->CommunityProgress,
              [event, known = progress->CommunityProgress](int64_t wanted) {
                SetCommunityProgress(*event, wanted - known);
              },
              {-1000, 100, 1000});
  menu.Value("His share must be", std::to_string(event->CommunityEventObject->PlayerMinimumRequirement));
  menu.Number("His share", progress->PlayerProgress,
              [event, known = progress->PlayerProgress](int64_t wanted) {
                SetPlayerProgress(*event, wanted - known);
              },
              {-1, 1, 100});
  menu.Value("Gets rewards", progress->PlayerEligibleForRewards ? "True" : "False");
  ListRewards(menu, event, *progress);
  menu.Button("Fill the gauge anew", [] { CommunityEventsManager::SetPreviouslySeenCommunityProgress(0); });
  ListPopups(menu, event);
}

void DefineCommunityEventCheats(Engine::World& world) {
  DefineCheat<CheatCommunityEventUpdateProgress_Request>(world, &TakeOver);
}

}  // namespace Zal
