#include "core/setup/setup.h"

#include "events/friend_events.h"
#include "net/services/friends.h"
#include "net/webservices/outcome_events.h"

namespace Zal {

using Engine::Ptr;

namespace {

void TellAccepted(const Ptr<OrvexNet::AcceptFriendRequest>& request) {
  EventDelegate::FireAcceptFriendRequest(request->Body->AccountId, request);
}
void TellDeclined(const Ptr<OrvexNet::DeclineFriendRequest>& request) {
  EventDelegate::FireDeclineFriendRequest(request->Body->AccountId, request->Continue());
}
void TellSuggested(const Ptr<OrvexNet::AddSuggestedFriendRequest>& request) {
  EventDelegate::FireAddSuggestedFriend(request->Body->AccountId, request->Continue());
}

}  // namespace

const Setup FRIENDSHIPS([](Engine::World& world) {
  using namespace OrvexNet;
  RaiseWithOutcome<SendFriendRequestByAccountId>(world, &EventDelegate::FireFriendRequestByAccountId);
  RaiseWithOutcome<SendFriendRequestByGamerId>(world, &EventDelegate::FireFriendRequestByGamerId);
  RaiseWithOutcome<AcceptFriendRequest>(world, &TellAccepted);
  RaiseWithOutcome<DeclineFriendRequest>(world, &TellDeclined);
  RaiseWithOutcome<RemoveFriendRequest>(world, &EventDelegate::FireRemoveFriend);
  RaiseWithOutcome<ImportFriendsFromFacebookRequest>(world, &EventDelegate::FireImportFriendsFromFacebook);
  RaiseWithOutcome<AddSuggestedFriendRequest>(world, &TellSuggested);
});

}  // namespace Zal
