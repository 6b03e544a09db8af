#include "ui/widgets/badges/call_to_action_selector.h"

#include <algorithm>

#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

void CallToActionSelector::OnEnabled() {
  CallToActionDispatcher& dispatcher = CallToActionDispatcher::Instance();
  _listeners.Add(dispatcher.ActionAddedEvent, [this](const auto&) { RefreshActiveBadge(); });
  _listeners.Add(dispatcher.ActionRemovedEvent, [this](const auto&) { RefreshActiveBadge(); });
  RefreshActiveBadge();
}

void CallToActionSelector::RefreshActiveBadge() {
  const auto hasUnread = [](const auto& badge) {
    return std::ranges::any_of(badge->Ids,
                               [](const CallToActionId& id) { return CallToActionHelper::HasUnread(id.Id); });
  };
  const auto first = std::ranges::find_if(BadgesList, hasUnread);
  if (first == BadgesList.end()) return;
  for (const auto& badge : BadgesList) badge->Owner().SetActive(badge == *first);
}

}  // namespace Zal
