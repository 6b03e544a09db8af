// Keeps one badge of several visible: the first one whose category has something to show. While there is
// nothing, the one that was shown stays.
#pragma once
#include "ui/widgets/badges/call_to_action_notification.h"

namespace Zal {

class CallToActionSelector : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_badgesList", BadgesList, Engine::Count{0}); }

  std::vector<Engine::Ref<CallToActionNotification>> BadgesList;
  void RefreshActiveBadge();

 private:
  void OnEnabled() override;
};

}  // namespace Zal
