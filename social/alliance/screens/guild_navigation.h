// The alliance's tab of the social page: the hub of the player's own, or how he finds one. While nobody knows whether he has
// one, it says so.
#pragma once
#include "creatures/figure/nothing_here.h"
#include "social/alliance/screens/guild_finder.h"
#include "social/alliance/screens/guild_hub.h"

namespace Zal {

class GuildNavigation : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void Show();

  Engine::Ref<GuildHub> _hub;
  Engine::Ref<GuildFinder> _finder;
  Engine::Ref<NothingHere> _unknown;
};

}  // namespace Zal
