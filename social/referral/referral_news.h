// Knows whom the player has brought into the game, and who has brought him: takes the invitation by which he has
// started the game, and marks rewards that wait. There once, and in every scene. Main thread only.
#pragma once
#include "commands/social/referral_messages.h"
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class ReferralNews : public ComponentSingleton<ReferralNews> {
 public:
  static constexpr const char* SWITCH = "refer_a_friend";  // by which the server takes the page away
  static const ReferredFriendSave& Save();
  void TakeOver(const ReferredFriendSave& save);
  void TakeOver(const UpdateReferredFriendFlags_Response& answer);
  // Recruits who want to be his friends again.
  void Accept(const std::vector<int64_t>& accounts);
  // He looks at his recruits: what was new isn't any more, and he needs no reminder until he leaves them.
  void OnSeen();
  void OnLeft() { _isLooking = false; }
  Engine::Event<> Changed;

 private:
  void OnCreated() override;
  void TakeInvitation();
  Engine::Routine Join(std::string token);
  // Whoever can bring in more friends hears of it once a day.
  void RemindOfPlaces();
  static int64_t CountFreePlaces();
  void OnFriendsChanged();
  static Engine::Routine AcceptOne(int64_t account);
  void ShowBadges() const;

  std::string _usedToken;
  bool _isLooking = false;
  bool _remindsOfPlaces = false;  // until he looks
  std::vector<int64_t> _asking;   // who wants to be his friend, by the last list
};

}  // namespace Zal
