#include "ui/widgets/badges/call_to_action_dispatcher.h"

#include <algorithm>

namespace Zal {

void CallToActionId::Describe(Engine::Fields& fields) {
  fields("_id", Id);
  fields("_payload", Payload);
}

void CallToActionDispatcher::Dispatch(CallToAction action) {
  const auto isSame = [&action](const Action& filed) {
    return filed->Key == action.Key && filed->Id == action.Id;
  };
  if (std::ranges::any_of(_actions, isSame)) return;
  const Action added = Engine::New<CallToAction>(std::move(action));
  _actions.push_back(added);
  ActionAddedEvent.Raise(added);
}

void CallToActionDispatcher::RemoveKey(const std::string& key) {
  Remove(Find([&key](const CallToAction& action) { return action.Key == key; }));
}

void CallToActionDispatcher::Remove(const std::vector<Action>& actions) {
  std::vector<Action> removed;
  for (const Action& action : actions) {
    if (std::erase(_actions, action) > 0) removed.push_back(action);
  }
  for (const Action& action : removed) ActionRemovedEvent.Raise(action);
}

bool CallToActionDispatcher::HasAction(const std::string& key) const {
  return std::ranges::any_of(_actions, [&key](const Action& action) { return action->Key == key; });
}

}  // namespace Zal
