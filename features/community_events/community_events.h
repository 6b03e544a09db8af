// What all players reach together: keeps the player's copy up to date while such an event runs, tells him of its beginning
// and its end, and marks rewards that wait.
// There once, and in every scene. Main thread only.
#pragma once
#include <map>

#include "commands/live_events/community_messages.h"
#include "core/singleton/component_singleton.h"
#include "data/records/events/community_event.h"
#include "engine/scene/routine.h"

namespace Zal {

class CommunityEventsManager : public ComponentSingleton<CommunityEventsManager> {
 public:
  // Of several, the one whose counter closes first; one that has closed comes last, unless rewards wait there. None without a
  // valid one, or until the server has told how far it is.
  static Ptr<CommunityEvent> Current();
  static const CommunityEventProgress* ProgressOf(const CommunityEvent& event);
  // Milliseconds until the counter closes; 0 when it has.
  static int64_t TimeLeftOf(const CommunityEvent& event);

  // The player has seen how far all are.
  static void SetPreviouslySeenCommunityProgress(int64_t progress);
  // Tells him what is new about the event, if anything is.
  static bool TellOfEvent();

  // What the server has told. Raises Changed.
  static void Replace(const CommunityEventsSave& save);
  Engine::Event<> Changed;

 private:
  void OnCreated() override;
  Engine::Routine KeepUpToDate();
  Engine::Routine TellOfEvents();
  void ShowBadges() const;
  bool IsSound(const CommunityEvent& event);

  std::map<std::string, bool> _areValid;  // events by their tracking ids
};

}  // namespace Zal
