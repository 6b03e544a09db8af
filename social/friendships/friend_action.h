// Tells analytics what the player does about others: whom he asks, answers, looks at or fights.
//
//   TrackFriendAction(FriendAction::InviteFriend, account, {.Source = FriendSource::PlayerName});
#pragma once
#include <cstdint>

namespace Zal {

enum class FriendAction : int32_t {
  InviteFriend,
  InviteBattle,
  AcceptFriendInvitation,
  AcceptBattle,
  ViewProfile,
  RejectFriendInvitation,
  RejectBattle,
  CancelBattle,
  Delete,
  Report
};
enum class FriendSource { Unknown, SharingLink, PlayerName, Facebook, RecentOpponent, Guild };

struct FriendActionDetails {
  FriendSource Source = FriendSource::Unknown;
  int64_t Since = 0;  // when the other one asked, in milliseconds since 1970
};

// An account of 0 stands for somebody who isn't known yet.
void TrackFriendAction(FriendAction action, int64_t account, const FriendActionDetails& details = {});

}  // namespace Zal
