// The player's friends, and those who have asked or were asked, as the server last told them: EventDelegate::GetFriends
// says when it has, or couldn't, also after what the player changes here. Main thread only.
//
//   _listeners.Add(EventDelegate::GetFriends, this, &MyList::Show);
//   FriendProvider::Instance().GetFriends();
#pragma once
#include <optional>
#include <set>

#include "core/singleton/singleton.h"
#include "engine/tasks/task.h"
#include "net/services/friends.h"
#include "net/webservices/sure_outcome.h"

namespace Zal {

class FriendProvider : public Singleton<FriendProvider> {
 public:
  using FriendEntry = OrvexNet::FriendEntry;
  using FriendshipStatus = FriendEntry::FriendshipStatus;

  void GetFriends();
  // The server has told them since the game began. Until then, nobody knows whether there are any.
  bool IsKnown() const { return _isKnown; }
  // GetFriends may take a list that is two minutes old; this asks the server, since something has changed.
  void ForceRefresh();
  // No newer list is on its way.
  bool IsUpToDate() const { return !_isAsking; }
  std::vector<int64_t> GetAccountIds(FriendshipStatus status) const;
  // None for who has nothing to do with the player.
  const FriendEntry* Find(int64_t account) const;
  // Whether the player can become his friend. Children ask nobody whom they only meet, but may say yes.
  bool MayAsk(int64_t account) const;
  // Whether he has room for more, and hasn't asked too many.
  bool HasRoom() const;
  // Who wasn't answered in time has asked in vain. GetFriends tells of it.
  void ForgetOldRequests();
  // One of the two has accepted the other since the game began.
  bool IsNew(int64_t account) const { return _new.contains(account); }
  void SetNew(int64_t account) { _new.insert(account); }
  // What an invitation has made of them, as a text's key: he has brought the player into the game, or the other way round. None
  // for others.
  static const char* ReferralOf(int64_t account);
  // For developers, who want to see how screens look: as if the server had said so, until it is asked again.
  void Pretend(const std::vector<int64_t>& accounts, FriendshipStatus status);
  // Others who play.
  const std::vector<int64_t>& Suggested() const { return _suggested; }

  // Why somebody can't be asked; none when he was. Nobody can ask more than ten people a minute, whom he hasn't looked for by
  // name.
  using Failure = std::optional<OrvexNet::FriendRequestFailure>;
  static Engine::Task<Failure> SendFriendRequest(int64_t account);
  struct AskedByName {
    int64_t Account = 0;
    Failure Refusal;
  };
  static Engine::Task<AskedByName> SendFriendRequest(std::string gamerId);

  // Each answers whether the server did it. Who does it for the player tells him so: befriend.h.
  using Outcome = OrvexNet::SureOutcome;
  static Engine::Task<Outcome> AcceptFriendRequest(int64_t account);
  static Engine::Task<Outcome> DeclineFriendRequest(int64_t account);
  static Engine::Task<Outcome> RemoveFriend(int64_t account);

  // Who opens the player's link becomes his friend. Each is empty when the server doesn't answer.
  static Engine::Task<std::string> GetLink();
  static Engine::Task<std::optional<bool>> OpenLink(std::string token);
  // Those whom the player knows in an outside network (outside_network.h). CanImport says whether he is signed in there and lets
  // the game see them; ImportFriends doesn't ask.
  static bool CanImport();
  static bool IsPermissionGranted();
  // Once he has said yes, he isn't asked any more.
  static Engine::Task<bool> AskForPermission();
  static Engine::Task<bool> ImportFriends();
  // He has fought against the player, who may want to know him.
  static void Suggest(int64_t account);

 private:
  static Engine::Task<> Fetch();

  std::vector<FriendEntry> _friends;
  std::vector<int64_t> _suggested;
  std::set<int64_t> _new;
  bool _isKnown = false, _isAsking = false, _asksAgain = false;
  int64_t _minuteBegan = 0;  // in which so many were asked
  int32_t _askedInMinute = 0;
};

}  // namespace Zal
