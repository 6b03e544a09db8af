// Tells the player who wants to be his friend, and who has become one, also by a link that he has opened. There once, and in
// every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class FriendNews : public ComponentSingleton<FriendNews> {
 public:
  void Describe(Engine::Fields&) override {}

 private:
  void OnCreated() override;
  void OnShutDown() override { _listeners.Clear(); }
  Engine::Routine Tell(std::string key, int64_t account);
  Engine::Routine OpenLink(std::string token);
  static void ShowBadges();

  std::vector<std::string> _badges;  // of those who wait for an answer
  Engine::Listeners _listeners;
};

}  // namespace Zal
