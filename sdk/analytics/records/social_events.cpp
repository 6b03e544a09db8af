/*
 * Lists the fields of the social, messaging, deep link and CRM records, and the names of their
 * enumerations. An event's Describe lets its header add its fields first and then adds its own to
 * the same Engine::Fields; smaller records such as UserGift or Group have no header and are
 * reached through the event that holds them. NamesOf supplies the texts for the enumeration
 * members. The order of calls and of names must stay in step with the schema, since binary Avro
 * stores neither field names nor enumerator names.
 */
#include "sdk/analytics/records/social_events.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

// Only the parameter's type matters, which is why it has no name. The static array outlives the
// call, as the returned span requires.
std::span<const Engine::EnumerationName> NamesOf(ClubMemberType) {
  static constexpr auto NAMES =
      NamesInOrder({"Leader", "SuperAdmin", "Admin", "Member", "NonMember", "Other"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ClubActionType) {
  // The list follows the enumerators one for one: "InviteToClub" is the sixth name and
  // ClubActionType::InviteToClub is 5. Swapping two names would compile and silently exchange
  // their meaning.
  static constexpr auto NAMES =
      NamesInOrder({"RequestCreateClub", "RequestJoinClub", "AcceptJoinRequest", "DenyJoinRequest",
                    "LeaveClub", "InviteToClub", "KickOutFromClub"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ClubGiftRequestActionType) {
  static constexpr auto NAMES =
      NamesInOrder({"CreateGiftRequest", "GrantGiftRequest", "CompleteGiftRequest"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ClubGiftRequestResult) {
  static constexpr auto NAMES = NamesInOrder({"GiftRequestRedeemed", "GiftRequestCanceled"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ConnectChange) {
  static constexpr auto NAMES = NamesInOrder({"Connect", "Disconnect", "FailedToConnect"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(SocialNetwork) {
  static constexpr auto NAMES = NamesInOrder({"Facebook", "GooglePlus", "Twitter", "LinkedIn"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(Gender) {
  static constexpr auto NAMES = NamesInOrder({"Male", "Female", "Other"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(Source) {
  static constexpr auto NAMES = NamesInOrder({"Server", "Client"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(SendReceive) {
  static constexpr auto NAMES = NamesInOrder({"Send", "Receive"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(DeepLinkType) {
  static constexpr auto NAMES = NamesInOrder({"Static", "Dynamic"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(DeepLinkExecutionResult) {
  // "Unknown" is the seventh name and belongs to the value 6. A new result placed in front of it
  // has to be placed there in the enumeration as well.
  static constexpr auto NAMES = NamesInOrder({"Success", "BeforeValidDate", "AfterValidDate", "Disabled",
                                              "ServiceUnavailable", "LinkNotFound", "Unknown"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(DeepLinkInteractionType) {
  static constexpr auto NAMES = NamesInOrder({"Create", "Open", "Complete", "Reward"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(DeepLinkDataType) {
  static constexpr auto NAMES = NamesInOrder({"Gift", "Location", "FriendInvite"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(CrmActionType) {
  static constexpr auto NAMES = NamesInOrder({"Custom", "Gift", "MapBadge", "Sale", "WebLink", "Xpromo"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(CrmActionCompleteState) {
  static constexpr auto NAMES = NamesInOrder({"Completed", "Canceled"});
  return NAMES;
}

void ChatSession::Describe(Engine::Fields& fields) {
  // The header goes first and unnested, so the start of each event with a header can be decoded
  // without knowing the rest.
  Header.Describe(fields);
  fields("clubId", ClubId);
  // This key and the next end in "ID", while "clubId" does not. Keys are the names that readers of
  // the schema see, so evening out the spelling would rename fields.
  fields("serviceSessionID", ServiceSessionID);
  fields("channelID", ChannelID);
  fields("chatStartEpochSec", ChatStartEpochSec);
  fields("chatEndEpochSec", ChatEndEpochSec);
  fields("messagesReceived", MessagesReceived);
  fields("messagesSent", MessagesSent);
}

void ClubLifecycle::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("memberType", MemberType);
  fields("targetUserIdentifier", TargetUserIdentifier);
  fields("action", Action);
  fields("clubId", ClubId);
}

void UserGift::Describe(Engine::Fields& fields) {
  // Here ResourceQuantity is the member, not the type. Passed under a key, it becomes a nested
  // record, unlike the header, whose fields merge with the event's own.
  fields("resourceQuantity", ResourceQuantity);
  fields("userId", UserId);
}

void ClubGiftRequestLifecycle::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("clubId", ClubId);
  fields("requestUUID", RequestUUID);
  fields("action", Action);
  fields("requestedItems", RequestedItems);
  // The key is "actionsItems", with the extra s, just as the member is spelled.
  fields("actionsItems", ActionsItems);
  fields("acceptedGifts", AcceptedGifts);
  fields("itemActionUUID", ItemActionUUID);
  fields("result", Result);
}

void SocialConnect::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("changeType", ChangeType);
  fields("network", Network);
  fields("networkId", NetworkId);
  fields("userName", UserName);
  fields("userGender", UserGender);
  fields("userEmail", UserEmail);
  fields("numberOfAppFriends", NumberOfAppFriends);
  fields("numberOfFriends", NumberOfFriends);
  fields("permissions", Permissions);
  fields("lastInviteRequestId", LastInviteRequestId);
}

void Inbox::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("source", Source);
  fields("sendOrReceive", SendOrReceive);
  // The only tagged field of Inbox: the member is a std::optional and may be empty, yet the field
  // is passed as Engine::Required.
  fields("receiverId", ReceiverId, Engine::Required{});
  fields("messageSubject", MessageSubject);
  fields("messageDetails", MessageDetails);
}

void SendPush::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("pushId", PushId);
}

void OpenPush::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  // Same fields in the same order as SendPush, so equal contents give equal bytes. Only the schema
  // id tells an opened push from a sent one.
  fields("pushId", PushId);
}

void DeepLinkGiftContent::Describe(Engine::Fields& fields) { fields("qzvlBundleId", QzvlBundleId); }

void DeepLinkLocationContent::Describe(Engine::Fields& fields) { fields("destination", Destination); }

void DeepLink::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("linkId", LinkId);
  fields("linkInvocationUUID", LinkInvocationUUID);
  fields("producerId", ProducerId);
  fields("linkTemplateId", LinkTemplateId);
  fields("linkType", LinkType);
  fields("executionResult", ExecutionResult);
  fields("firstDispatch", FirstDispatch);
  fields("complete", Complete);
  // The member is no std::optional and always holds a value, Open unless changed; the tag marks
  // the field optional all the same.
  fields("interactionType", InteractionType, Engine::Optional{});
  fields("dataType", DataType);
  // Both contents are passed whatever DataType says; nothing here selects one by it. One that is
  // not set takes a single null byte in Avro.
  fields("giftContent", GiftContent);
  fields("locationContent", LocationContent);
  fields("linkMetadata", LinkMetadata);
}

void CrmActionStart::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("triggerId", TriggerId);
  fields("actionId", ActionId);
  fields("actionType", ActionType);
  fields("triggerCheckUUID", TriggerCheckUUID);
}

void CrmUserInteraction::Describe(Engine::Fields& fields) {
  // No header call, because an interaction is written only as an element of CrmActionComplete's
  // list.
  fields("type", Type);
  fields("atEpochMs", AtEpochMs);
  fields("data", Data);
}

void CrmActionComplete::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("triggerId", TriggerId);
  fields("actionId", ActionId);
  fields("actionType", ActionType);
  // The same key as in CrmActionStart and CrmTriggerCheck, which lets the three events be joined
  // on it.
  fields("triggerCheckUUID", TriggerCheckUUID);
  fields("actionStartEpochMs", ActionStartEpochMs);
  fields("state", State);
  // The elements are laid out by CrmUserInteraction::Describe, so a change there changes the
  // format of this event as well.
  fields("userInteractions", UserInteractions);
}

void CrmTriggerCheck::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("triggerId", TriggerId);
  fields("triggerCheckUUID", TriggerCheckUUID);
  // The actions are plain strings here, not nested records with a type and a state.
  fields("actions", Actions);
}

void Group::Describe(Engine::Fields& fields) {
  fields("groupId", GroupId);
  fields("parentGroupId", ParentGroupId);
  fields("origin", Origin);
}

void GroupsAssigned::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  // Group::Describe lays out each element, so the schema of GroupsAssigned depends on that method
  // too.
  fields("groups", Groups);
}

void AbTestGroup::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  // The experiments are keys of a map and not fields, so a new experiment needs no change of the
  // schema.
  fields("experimentTreatments", ExperimentTreatments);
}

}  // namespace Kestova::Analytics
