// Makes friends, and parts from them, from wherever the player sees somebody. He reads what came of his asking, or that the
// rest has failed, and analytics hear of it, too:
//
//   co_await AskToBeFriends(account, FriendSource::Guild);  // or .Forget()
#pragma once
#include "social/friendships/friend_action.h"
#include "social/friendships/friend_provider.h"

namespace Zal {

// Says yes to who has asked already.
Engine::Task<> AskToBeFriends(int64_t account, FriendSource source = FriendSource::Unknown);
Engine::Task<> DeclineToBeFriends(int64_t account);
Engine::Task<> PartFromFriend(int64_t account);

// What the player reads when he has asked somebody, who may be his friend by now.
Engine::Task<const char*> TextOfAnswer(int64_t account, FriendProvider::Failure failure);

}  // namespace Zal
