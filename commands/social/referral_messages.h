// Friends whom players bring into the game: by an invitation's token, one becomes the other's recruit. Both get rewards as the
// recruit's level rises, each for himself. Tiers count from 1 and stand in FriendshipProgressTracker.
#pragma once
#include "commands/rewards/reward_answer.h"

namespace Zal {

enum class ReferralFriendRelationship { None, Mentor, Mentee, FormerMentor, FormerMentee };
// The last ones stand for all names that this game doesn't know.
constexpr std::array<Engine::EnumerationName, 6> RELATIONSHIPS = {
    {{0, "None"}, {1, "Mentor"}, {2, "Mentee"}, {3, "FormerMentor"}, {4, "FormerMentee"}, {0, ""}}};
constexpr EnumerationNames NamesOf(ReferralFriendRelationship) { return RELATIONSHIPS; }

enum class InvitationTokenState { NA, Ongoing, Active, Expired, Canceled, Used, Invalid };
constexpr std::array<Engine::EnumerationName, 8> TOKEN_STATES = {{{0, "Na"},
                                                                  {1, "Ongoing"},
                                                                  {2, "Active"},
                                                                  {3, "Expired"},
                                                                  {4, "Canceled"},
                                                                  {5, "Used"},
                                                                  {6, "Invalid"},
                                                                  {4, ""}}};
constexpr EnumerationNames NamesOf(InvitationTokenState) { return TOKEN_STATES; }

struct ReferralFriendInfo {
  void Describe(Fields& fields);
  int64_t FriendAccountId = 0;
  ReferralFriendRelationship Relationship{};  // what the friend is to the player
  std::string InvitationToken;
  InvitationTokenState TokenState{};
  // Whether the two still have to do with one another.
  bool IsTokenStateValid() const {
    return TokenState == InvitationTokenState::Ongoing || TokenState == InvitationTokenState::Active;
  }
  int64_t InvitationSendDate = 0, RelationshipEndDate = 0;  // milliseconds since 1970
  int32_t CurrentLevel = 0;
};

struct RecruitSlotProgress {
  void Describe(Fields& fields);
  bool IsCollected(int32_t tier) const;
  bool IsReady(int32_t tier) const { return tier <= CurrentProgressTier && !IsCollected(tier); }
  int32_t CurrentProgressTier = 0;
  std::vector<int32_t> LastProgressTierCollected;  // by the player
  ReferralFriendInfo ReferredFriendInfo;
};

struct ReferralInvitation {
  void Describe(Fields& fields);
  std::string Token;
  InvitationTokenState State{};
  int64_t CreationTime = 0;
};

class ReferredFriendSave : public Engine::Object {
 public:
  // The action of the links that carry a token (net/services/alliance_membership.h).
  static constexpr const char* LINK_ACTION = "recruitByToken";
  static std::string LinkOf(const std::string& token) {
    return std::string("ourgame://friends/") + LINK_ACTION + "/" + token;
  }

  void Describe(Fields& fields);
  std::optional<RecruitSlotProgress> MentorProgress;  // with whoever has brought the player
  // Also of former recruits.
  std::vector<RecruitSlotProgress> RecruitSlotProgresses;
  std::vector<ReferralInvitation> CreatedTokens;
  // The player has seen all that was new; recruits who stayed away are gone, and he hasn't been told yet.
  bool HasSeenTab = false, AutoRemovalUsed = false;
  std::vector<int64_t> AutoRemovedMenteeIds;
  int64_t LastTimeCTAForMenteeSlot =
      0;  // when he was last reminded that he can bring in more; milliseconds since 1970

  std::vector<RecruitSlotProgress> Recruits() const;  // without the former ones
  const RecruitSlotProgress* GetMenteeInfo(int64_t account) const;
};

class ReferredFriend_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  ReferredFriendSave Save;
};

class GetReferredFriend_Response : public ReferredFriend_Response {};
class GetReferredFriend_Request : public SfcRequestFor<GetReferredFriend_Response> {};

// Somebody has come by the player's invitation (notification_provider.h).
class RecruitCame : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "referral";
  static constexpr const char* ACTION = "1";
  void Describe(Fields& fields) override;
  int64_t Account = 0;
};

// The player invites somebody.
class RAFTokenCreated_Response : public ReferredFriend_Response {};
class RAFTokenCreated_Request : public SfcRequestFor<RAFTokenCreated_Response> {};

// He has come by an invitation.
class AddOrUpdateReferredFriend_Response : public ReferredFriend_Response {};
class AddOrUpdateReferredFriend_Request : public OperationRequest<AddOrUpdateReferredFriend_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string InvitationToken;
};

class ClaimReferredFriendReward_Response : public ReferredFriend_Response {};
class ClaimReferredFriendReward_Request : public OperationRequest<ClaimReferredFriendReward_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t RewardTier = 0;
  int64_t MenteeId = 0;  // for a recruit
  bool IsMentor = false;
};

// He has been reminded at this time; or, without one, he has seen all that was new.
class UpdateReferredFriendFlags_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t LastTimeCTAForMenteeSlot = 0;
};
class UpdateReferredFriendFlags_Request : public SfcRequestFor<UpdateReferredFriendFlags_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t LastTimeCTAForMenteeSlot = 0;
};

// Which of those who want to be his friends are his recruits, and may be taken without asking him.
class StartAutoAcceptFriend_Response : public ReferredFriend_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> AccountsToAccept, AccountsToDeny;
};
class StartAutoAcceptFriend_Request : public CriticalRequest<StartAutoAcceptFriend_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MentorId = 0;
  std::vector<int64_t> MenteeIds;
};

// Two who couldn't become friends have nothing to do with one another any more.
class ForceCleanReferredFriendSave_Response : public ReferredFriend_Response {};
class ForceCleanReferredFriendSave_Request : public CriticalRequest<ForceCleanReferredFriendSave_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MentorId = 0, MenteeId = 0;
  std::string InvitationToken;
  bool ShouldSendMail = false;
};

class RemoveRecruit_Response : public ReferredFriend_Response {};
class RemoveRecruit_Request : public CriticalRequest<RemoveRecruit_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MenteeId = 0;
};

}  // namespace Zal
