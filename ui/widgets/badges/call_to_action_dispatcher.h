// All that wants the player's attention now. It lives in memory: after a reload of the game, features file
// theirs anew. Main thread only.
#pragma once
#include <vector>

#include "core/singleton/singleton.h"
#include "engine/core/event.h"
#include "engine/core/ptr.h"
#include "ui/widgets/badges/call_to_action.h"

namespace Zal {

class CallToActionDispatcher : public Singleton<CallToActionDispatcher> {
 public:
  using Action = Engine::Ptr<CallToAction>;

  // Both are raised when the list is up to date.
  Engine::Event<const Action&> ActionAddedEvent;
  Engine::Event<const Action&> ActionRemovedEvent;

  // Files it, unless one with the same key and id is there already.
  void Dispatch(CallToAction action);
  void RemoveKey(const std::string& key);
  void Remove(const std::vector<Action>& actions);
  bool HasAction(const std::string& key) const;

  // In the order in which they came.
  const std::vector<Action>& ActiveActions() const { return _actions; }
  template <class Matches>
  std::vector<Action> Find(Matches matches) const {
    std::vector<Action> found;
    for (const Action& action : _actions) {
      if (matches(*action)) found.push_back(action);
    }
    return found;
  }

 private:
  std::vector<Action> _actions;
};

}  // namespace Zal
