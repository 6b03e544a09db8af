#include "net/services/friends.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

std::span<const Engine::EnumerationName> NamesOf(FriendEntry::FriendshipStatus) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "c"}, {1, "s"}, {2, "r"}};
  return NAMES;
}

void FriendEntry::Describe(Engine::Fields& fields) {
  fields("friendAccountId", FriendAccountId);
  fields("friendshipStatus", Status);
  fields("lastModificationDate", LastModificationDate);
}

void GetFriendsResponse::Describe(Engine::Fields& fields) { fields("collectionData", List); }

}  // namespace OrvexNet
