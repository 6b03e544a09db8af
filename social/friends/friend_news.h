// Tells the player who wants to be his friend, and who has become one, also by a link that he has opened. Once he is signed in
// to the outside network, brings his friends from there. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class FriendNews : public ComponentSingleton<FriendNews> {
 private:
  void OnCreated() override;
  Engine::Routine Tell(std::string key, int64_t account);
  Engine::Routine OpenLink(std::string token);
  static void ShowBadges();
  Engine::Routine ImportOnce();

  std::vector<std::string> _badges;  // of those who wait for an answer
  bool _hasImported = false;         // or tried to, in this run
};

}  // namespace Zal
