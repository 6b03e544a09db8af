// Battles among friends, from the challenge to the match, in which both fight as in the arena, but for nothing. Whoever shows
// friends raises EventDelegate::ChallengeFriend; all else is done here. The challenger looks for his friend as for any other
// opponent. The friend hears of it (challenge_banner.h), and does the same when he accepts.
//
// There is one challenge at a time. It ends with the match's beginning, when one of the two doesn't want it any more, and when
// the other one has gone. There once, and in every scene; main thread only.
#pragma once
#include "commands/social/gamer_info.h"
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"
#include "social/presence/presence_status.h"

namespace Zal {

struct FriendChallenge {
  int64_t Account = 0;  // the friend's
  GamerInfo Friend;
  int64_t Time = 0;      // milliseconds since 1970
  bool IsNamed = false;  // the server has told who he is, or doesn't
};

class FriendlyBattles : public ComponentSingleton<FriendlyBattles> {
 public:
  // What a friend waits to hear an answer to; none when nobody does.
  const FriendChallenge* Received() const {
    return _state == State::Challenged && _challenge.IsNamed ? &_challenge : nullptr;
  }
  // It has come or gone.
  Engine::Event<> ReceivedChanged;

  // From where he is, the player can go to a battle at once.
  static bool CanLeave();
  void Accept();
  void Decline();

  // For developers, who may be alone: whoever is challenged fights at once. The computer plays for him, and both have the
  // creatures of the developers' battle menu.
  bool IsComputerChallenged = false;

 private:
  // Who has accepted looks for his friend.
  enum class State { None, Challenging, Challenged, Accepted };

  void OnCreated() override;

  void ChallengeFriend(int64_t account, const GamerInfo& gamer);
  bool CanFight(PresenceStatus presence) const;
  void LookForFriend(bool isAsked);
  static void FightComputer();
  Engine::Routine TellFriend(int64_t account);

  Engine::Routine Receive(int64_t account);
  void OnRefused(int64_t account);
  void OnPresenceChanged(int64_t account);
  void OnLineReturned();
  Engine::Routine WaitForReturn(int64_t account);
  void OnMainMenuEntered();
  void Change(State state, const FriendChallenge& challenge = {});
  void TellReceived();
  // The player is told why; he leaves the search.
  void CallOff(const char* reason);

  static constexpr double LONGEST_ABSENCE = 15;  // seconds

  State _state = State::None;
  FriendChallenge _challenge;
  Engine::RoutineHandle _absence;  // of the friend
};

}  // namespace Zal
