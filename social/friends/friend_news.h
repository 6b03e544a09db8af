// Tells the player who wants to be his friend, and who has become one, also by a link that he has opened. Once the game may see
// his friends in the outside network, brings them from there. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class FriendNews : public ComponentSingleton<FriendNews> {
 public:
  // He looks at his friends: who has become one gets no badge any more, until he leaves them.
  void OnSeen();
  void OnLeft() { _isLooking = false; }

 private:
  void OnCreated() override;
  static void Tell(const char* key, int64_t account);
  void KeepLink(const std::string& token);
  Engine::Routine OpenLinks();
  void OnLinkOpened(const std::string& token, bool isFriend);
  void ShowBadges();
  Engine::Routine ImportOnce();

  std::vector<int64_t> _accepting;  // who has accepted what the player asked, and he hasn't seen it
  bool _isLooking = false;
  std::vector<std::string> _badges;  // of them, and of those who wait for an answer
  Engine::RoutineHandle _opening;    // links
  bool _hasImported = false;         // or tried to, in this run
};

}  // namespace Zal
