// Reports of what players do together, of messages to them, and of links.
#pragma once
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

// Other is the last value and not the default: a value-initialised ClubMemberType is Leader.
enum class ClubMemberType { Leader, SuperAdmin, Admin, Member, NonMember, Other };
// Each enumeration in this header is followed by such an overload. An enumerator added here needs
// its name at the same position in the definition.
std::span<const Engine::EnumerationName> NamesOf(ClubMemberType);
enum class ClubActionType {
  RequestCreateClub,
  RequestJoinClub,
  AcceptJoinRequest,
  DenyJoinRequest,
  LeaveClub,
  InviteToClub,
  KickOutFromClub
};
std::span<const Engine::EnumerationName> NamesOf(ClubActionType);
enum class ClubGiftRequestActionType { CreateGiftRequest, GrantGiftRequest, CompleteGiftRequest };
std::span<const Engine::EnumerationName> NamesOf(ClubGiftRequestActionType);
enum class ClubGiftRequestResult { GiftRequestRedeemed, GiftRequestCanceled };
std::span<const Engine::EnumerationName> NamesOf(ClubGiftRequestResult);
enum class ConnectChange { Connect, Disconnect, FailedToConnect };
std::span<const Engine::EnumerationName> NamesOf(ConnectChange);
enum class SocialNetwork { Facebook, GooglePlus, Twitter, LinkedIn };
std::span<const Engine::EnumerationName> NamesOf(SocialNetwork);
enum class Gender { Male, Female, Other };
std::span<const Engine::EnumerationName> NamesOf(Gender);
enum class Source { Server, Client };
std::span<const Engine::EnumerationName> NamesOf(Source);
enum class SendReceive { Send, Receive };
std::span<const Engine::EnumerationName> NamesOf(SendReceive);
enum class DeepLinkType { Static, Dynamic };
std::span<const Engine::EnumerationName> NamesOf(DeepLinkType);
// Success has the value 0 and Unknown the value 6, so a result that nobody set reads as Success.
enum class DeepLinkExecutionResult {
  Success,
  BeforeValidDate,
  AfterValidDate,
  Disabled,
  ServiceUnavailable,
  LinkNotFound,
  Unknown
};
std::span<const Engine::EnumerationName> NamesOf(DeepLinkExecutionResult);
enum class DeepLinkInteractionType { Create, Open, Complete, Reward };
std::span<const Engine::EnumerationName> NamesOf(DeepLinkInteractionType);
enum class DeepLinkDataType { Gift, Location, FriendInvite };
std::span<const Engine::EnumerationName> NamesOf(DeepLinkDataType);
enum class CrmActionType { Custom, Gift, MapBadge, Sale, WebLink, Xpromo };
std::span<const Engine::EnumerationName> NamesOf(CrmActionType);
enum class CrmActionCompleteState { Completed, Canceled };
std::span<const Engine::EnumerationName> NamesOf(CrmActionCompleteState);

// One chat session of the player in a chat channel.
struct ChatSession {
  // Tells readers which schema fits the bytes. It must be distinct for each event type, since the
  // encoded fields carry no type name.
  static constexpr int32_t SCHEMA_ID = 1218;

  EventHeader Header = {};
  std::optional<std::string> ClubId = {};
  std::string ServiceSessionID = {};
  std::string ChannelID = {};
  // By their names, these two count seconds and the header's ClientEpochMs milliseconds, so
  // multiply by 1000 before comparing them. Both start at 0, which looks like a time in 1970 if
  // they are never set.
  int64_t ChatStartEpochSec = 0;
  int64_t ChatEndEpochSec = 0;
  // Empty means that no count is given, which is different from a count of 0.
  std::optional<int32_t> MessagesReceived = {};
  std::optional<int32_t> MessagesSent = {};

  void Describe(Engine::Fields& fields);
};

// One club membership action.
struct ClubLifecycle {
  static constexpr int32_t SCHEMA_ID = 1220;

  EventHeader Header = {};
  ClubMemberType MemberType = {};
  std::optional<Identifier> TargetUserIdentifier = {};
  // Starts as RequestCreateClub, the first enumerator, so the sender has to set the action each
  // time.
  ClubActionType Action = {};
  std::optional<std::string> ClubId = {};

  void Describe(Engine::Fields& fields);
};

// One gift that the player accepted.
struct UserGift {
  // Qualified because the member takes over the name of its type within the struct.
  Analytics::ResourceQuantity ResourceQuantity = {};
  std::optional<Identifier> UserId = {};

  void Describe(Engine::Fields& fields);
};

// One step of a gift request inside a club.
struct ClubGiftRequestLifecycle {
  static constexpr int32_t SCHEMA_ID = 1219;

  EventHeader Header = {};
  std::string ClubId = {};
  // A plain Uuid has to be assigned, or writing the event throws MissingValue. ItemActionUUID
  // below is a std::optional and can be left out.
  Uuid RequestUUID = {};
  ClubGiftRequestActionType Action = {};
  // An empty optional and an empty list are different on the wire: Avro writes 00 for the first,
  // and 02 00 for the second, a present list without entries. The three lists are independent, and
  // nothing here ties them to Action.
  std::optional<std::vector<ResourceQuantity>> RequestedItems = {};
  std::optional<std::vector<ResourceQuantity>> ActionsItems = {};
  std::optional<std::vector<UserGift>> AcceptedGifts = {};
  std::optional<Uuid> ItemActionUUID = {};
  std::optional<ClubGiftRequestResult> Result = {};

  void Describe(Engine::Fields& fields);
};

// A change of the player's connection to a social network.
struct SocialConnect {
  static constexpr int32_t SCHEMA_ID = 1249;

  EventHeader Header = {};
  ConnectChange ChangeType = {};
  SocialNetwork Network = {};
  // Not optional, so it is written for FailedToConnect as well. Left alone, it has an empty Value
  // and the type Movo, the first IdType.
  Identifier NetworkId = {};
  std::optional<std::string> UserName = {};
  // Empty means that nothing was stated, which is not the same as Gender::Other.
  std::optional<Gender> UserGender = {};
  std::optional<std::string> UserEmail = {};
  std::optional<int32_t> NumberOfAppFriends = {};
  std::optional<int32_t> NumberOfFriends = {};
  std::optional<std::map<std::string, std::string>> Permissions = {};
  std::optional<std::string> LastInviteRequestId = {};

  void Describe(Engine::Fields& fields);
};

// A message of the in-game inbox being sent or received, and whether the server or the client originated it.
struct Inbox {
  static constexpr int32_t SCHEMA_ID = 1235;

  EventHeader Header = {};
  Analytics::Source Source = {};
  SendReceive SendOrReceive = {};
  std::optional<Identifier> ReceiverId = {};
  std::optional<std::string> MessageSubject = {};
  std::optional<std::string> MessageDetails = {};

  void Describe(Engine::Fields& fields);
};

// A push notification was sent.
struct SendPush {
  static constexpr int32_t SCHEMA_ID = 1248;

  EventHeader Header = {};
  std::string PushId = {};

  void Describe(Engine::Fields& fields);
};

// The player opened a push notification.
struct OpenPush {
  // This id is all that separates the event from SendPush, whose fields are identical.
  static constexpr int32_t SCHEMA_ID = 1239;

  EventHeader Header = {};
  std::string PushId = {};

  void Describe(Engine::Fields& fields);
};

// A part of DeepLink, which holds it as an optional member; it has neither header nor schema id.
struct DeepLinkGiftContent {
  std::string QzvlBundleId = {};

  void Describe(Engine::Fields& fields);
};

struct DeepLinkLocationContent {
  std::string Destination = {};

  void Describe(Engine::Fields& fields);
};

// One client interaction with a deep link.
struct DeepLink {
  static constexpr int32_t SCHEMA_ID = 1226;

  EventHeader Header = {};
  std::string LinkId = {};
  // It needs a value before the event is written, since an unassigned Uuid counts as missing.
  Uuid LinkInvocationUUID = {};
  std::optional<Identifier> ProducerId = {};
  std::optional<std::string> LinkTemplateId = {};
  std::optional<DeepLinkType> LinkType = {};
  DeepLinkExecutionResult ExecutionResult = {};
  // FirstDispatch and Complete can each be empty, false or true. Check for a value before reading:
  // a bare test of the optional is true even if it holds false.
  std::optional<bool> FirstDispatch = {};
  std::optional<bool> Complete = {};
  // The explicit default matters: with empty braces it would be Create, the enumerator with the
  // value 0.
  DeepLinkInteractionType InteractionType = DeepLinkInteractionType::Open;
  // Gift and Location have a content struct below, FriendInvite has none. Keeping the type and the
  // contents in agreement is up to whoever fills the event.
  std::optional<DeepLinkDataType> DataType = {};
  std::optional<DeepLinkGiftContent> GiftContent = {};
  std::optional<DeepLinkLocationContent> LocationContent = {};
  std::optional<std::map<std::string, std::string>> LinkMetadata = {};

  void Describe(Engine::Fields& fields);
};

// A CRM action returned by a trigger check starts being shown to the player.
struct CrmActionStart {
  static constexpr int32_t SCHEMA_ID = 1224;

  EventHeader Header = {};
  std::string TriggerId = {};
  std::string ActionId = {};
  std::optional<CrmActionType> ActionType = {};
  // Take it over from the CrmTriggerCheck that returned the action. A fresh identifier would pass
  // the writer but break the link between the events.
  Uuid TriggerCheckUUID = {};

  void Describe(Engine::Fields& fields);
};

// One interaction of the player with a displayed CRM action.
struct CrmUserInteraction {
  // Free text and not an enumeration, so new kinds of interaction need no change here.
  std::string Type = {};
  std::optional<int64_t> AtEpochMs = {};
  std::map<std::string, std::string> Data = {};

  void Describe(Engine::Fields& fields);
};

// The end of a CRM action.
struct CrmActionComplete {
  static constexpr int32_t SCHEMA_ID = 1223;

  EventHeader Header = {};
  std::string TriggerId = {};
  std::string ActionId = {};
  std::optional<CrmActionType> ActionType = {};
  Uuid TriggerCheckUUID = {};
  // Milliseconds need 64 bits: an int32_t would overflow after about 24.8 days.
  int64_t ActionStartEpochMs = 0;
  // Starts as Completed, so a canceled action must be marked explicitly.
  CrmActionCompleteState State = {};
  // A plain vector, so an action without interactions is written as an empty list and not as null.
  std::vector<CrmUserInteraction> UserInteractions = {};

  void Describe(Engine::Fields& fields);
};

// One check of a CRM trigger and the actions it returned.
struct CrmTriggerCheck {
  static constexpr int32_t SCHEMA_ID = 1225;

  EventHeader Header = {};
  std::string TriggerId = {};
  Uuid TriggerCheckUUID = {};
  std::vector<std::string> Actions = {};

  void Describe(Engine::Fields& fields);
};

struct Group {
  std::string GroupId = {};
  // Refers to the parent by its identifier only. Nothing here requires that the parent is in the
  // same list or stands before its children.
  std::optional<std::string> ParentGroupId = {};
  std::optional<std::string> Origin = {};

  void Describe(Engine::Fields& fields);
};

// The segmentation groups to which the player is assigned.
struct GroupsAssigned {
  static constexpr int32_t SCHEMA_ID = 1234;

  EventHeader Header = {};
  std::vector<Group> Groups = {};

  void Describe(Engine::Fields& fields);
};

// The A/B-test treatments the player is in.
struct AbTestGroup {
  static constexpr int32_t SCHEMA_ID = 1203;

  EventHeader Header = {};
  // A key may have an empty value, which keeps the experiment in the report without naming a
  // treatment. The map allows one entry for each experiment and keeps them sorted by key, whatever
  // the order of insertion.
  std::map<std::string, std::optional<std::string>> ExperimentTreatments = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
