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

void GetGamerIdResponse::Describe(Engine::Fields& fields) {
  fields("validatedGamerId", ValidatedGamerId);
  fields("accountGamerIdIconId", IconId);
}

void GetGamerIdsBody::Describe(Engine::Fields& fields) { fields("webResourceIds", AccountIds); }

void GamerIdEntry::Describe(Engine::Fields& fields) {
  fields("validatedGamerId", ValidatedGamerId);
  fields("collectionWebResourceId", AccountId);
  fields("accountGamerIdIconId", IconId);
}

void GetGamerIdsResponse::Describe(Engine::Fields& fields) { fields("collectionData", List); }

}  // namespace OrvexNet
