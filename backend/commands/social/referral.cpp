// Players bring friends into the game. How far two of them are is the recruit's level; what each has collected is his own.
#include <algorithm>

#include "backend/accounts/deletion.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/framework/developers.h"
#include "backend/framework/login.h"
#include "backend/framework/rules.h"
#include "backend/goals/play_deeds.h"
#include "backend/messages/reliable_messages.h"
#include "backend/names/gamer_name.h"
#include "backend/player/claimed.h"
#include "backend/player/friendships.h"
#include "backend/player/mailbox.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "base/support/guid.h"
#include "base/values/units_of_time.h"
#include "commands/social/referral_cheats.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/reward_list.h"
#include "data/records/social/referred_friends.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// One bond, seen from the mentor's side: Account is the recruit. Times are in milliseconds of the
// world's clock. End stays 0 while the bond lasts and is set by Part.
struct ReferralPair {
  void Describe(Engine::Fields& fields) {
    fields("account", Account);
    fields("since", Since);
    fields("end", End);
  }
  int64_t Account = 0, Since = 0, End = 0;
};

// Holds both roles, as a player can have a mentor and recruits of his own at once. Each bond is
// stored twice, as an entry in the mentor's Recruits and as Mentor in the recruit's record.
// MakePair and Part change the two sides together; whoever writes only one of them breaks the
// bond.
struct Referral {
  static constexpr const char* KIND = "referral";
  void Describe(Engine::Fields& fields) {
    fields("mentor", Mentor);
    fields("recruits", Recruits);
    fields("invitations", Invitations);
    fields("collected", Collected);
    fields("former", Former);
    fields("silent", Silent);
    fields("seen", HasSeenAll);
    fields("reminded", Reminded);
    fields("set", SetTiers, Engine::Optional{});
    fields("used", UsedTiers, Engine::Optional{});
    fields("left", HasLeftMentor, Engine::Optional{});
  }
  // 0 means that he has none.
  int64_t Mentor = 0;
  std::vector<ReferralPair> Recruits;
  std::vector<ReferralInvitation> Invitations;
  Claimed Collected;                 // "ACCOUNT/TIER", also of recruits who were removed
  std::vector<ReferralPair> Former;  // recruits, the latest first
  std::vector<int64_t> Silent;       // those whom the server has removed, until he knows it
  bool HasSeenAll = false;
  int64_t Reminded = 0;
  std::map<std::string, int32_t> SetTiers;  // how far developers say that he is with somebody
  int32_t UsedTiers = 0;                    // for which he and a former mentor have had their gifts
  bool HasLeftMentor = false;               // and has played on since
};

// Leads from a token to the player who made it, so that Join can find him. It has to go whenever
// the invitation itself goes, as in Join, ForgetExpiredInvitations and LeaveBoth.
struct InvitationOwner {
  static constexpr const char* KIND = "referral_invitation";
  void Describe(Engine::Fields& fields) { fields("account", Account); }
  int64_t Account = 0;
};

// Without a configuration the list is empty, and then no tier can be reached by level.
std::vector<Ptr<FriendshipProgressItem>> Tiers() {
  const auto tracker = GetConfiguration<FriendshipProgressTracker>();
  return tracker ? tracker->FriendshipProgressItems : std::vector<Ptr<FriendshipProgressItem>>();
}

// Tier 3 with account 42 is "42/3". Tiers count from 1 in these names, but their place in the list
// from 0.
std::string NameOf(int64_t other, int32_t tier) { return std::to_string(other) + "/" + std::to_string(tier); }

// The recruit is one of them.
RecruitSlotProgress ProgressOf(Account& player, int64_t other, int64_t recruit) {
  RecruitSlotProgress progress;
  const int32_t level = Account(player.World, recruit).Get<Status>().Level;
  const auto tiers = Tiers();
  // Stops at the first tier above the recruit's level, so the tiers are expected in rising order.
  // With levels 5, 10 and 20 and a recruit at 12, the first two pass and the result is 2. It is
  // the recruit's level for both of them, also when he is the one who asks.
  while (progress.CurrentProgressTier < std::ssize(tiers) &&
         tiers[size_t(progress.CurrentProgressTier)]->AssosiatedLevel <= level)
    progress.CurrentProgressTier++;
  const auto& set = player.Get<Referral>().SetTiers;
  // A tier set by a developer replaces the computed one, even if it is lower. It stands in this
  // player's record only, so the other of the two may see a different tier.
  if (const auto tier = set.find(std::to_string(other)); tier != set.end())
    progress.CurrentProgressTier = tier->second;
  for (int32_t tier = 1; tier <= std::ssize(tiers); tier++)
    if (player.Get<Referral>().Collected.Has(NameOf(other, tier)))
      progress.LastProgressTierCollected.push_back(tier);
  ReferralFriendInfo& info = progress.ReferredFriendInfo;
  info.FriendAccountId = other;
  info.Relationship =
      other == recruit ? ReferralFriendRelationship::Mentee : ReferralFriendRelationship::Mentor;
  info.TokenState = InvitationTokenState::Active;
  // This is the level of the other player. For a recruit who asks it is his mentor's, and so has
  // nothing to do with the tier above.
  info.CurrentLevel = Account(player.World, other).Get<Status>().Level;
  return progress;
}

// A mentor's goals may ask how far his recruits are.
void TellMentor(Account& recruit) {
  const auto mentor = recruit.World.FindAccount(recruit.Get<Referral>().Mentor);
  if (!mentor) return;
  // Worked out from the mentor's side, so a tier that he has set with SetTier counts here as well.
  const int32_t tier = ProgressOf(*mentor, recruit.Id, recruit.Id).CurrentProgressTier;
  // Made for the mentor and alive until the function ends, so the deed is done while it stands.
  const Rules rules(*mentor);
  mentor->Did(RecruitAdvanced{recruit.Id, tier});
}

bool IsOpen(const ReferralInvitation& invitation, int64_t now) {
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  // The last moment is excluded. With 48 hours, an invitation is open for 172800000 ms and closed
  // from then on. Without settings none is open, so ForgetExpiredInvitations drops them all.
  return invitation.State == InvitationTokenState::Ongoing && settings &&
         now < invitation.CreationTime + settings->InvitationExpirationTimeInHours * Orvex::MS_PER_HOUR;
}

using Gifts = std::vector<DataLink<RewardList>>;

// What he has reached with somebody, and not yet taken. It counts as taken from now on.
Gifts TakeReady(Account& player, int64_t other, int64_t recruit) {
  Gifts ready;
  const auto tiers = Tiers();
  const int32_t reached = ProgressOf(player, other, recruit).CurrentProgressTier;
  // The smaller number keeps the index within the list: a tier set by a developer may date from a
  // time with more tiers than now.
  for (int32_t tier = 1; tier <= std::min(reached, int32_t(tiers.size())); tier++) {
    // Take marks the tier and answers false if it was marked before, so a second call returns
    // nothing. If 3 tiers are reached and the first is collected, the second and third come back.
    if (!player.Get<Referral>().Collected.Take(NameOf(other, tier))) continue;
    const FriendshipProgressItem& item = *tiers[size_t(tier - 1)];
    // When the other is the recruit, this player is the mentor. The same comparison decides the
    // relationship in ProgressOf.
    ready.push_back(other == recruit ? item.RewardsForMentor : item.RewardsForMentee);
  }
  return ready;
}

void SendReady(Account& player, int64_t other, int64_t recruit) {
  // One mail for each tier. TakeReady has marked them already, so they can't be claimed as well.
  for (const auto& gift : TakeReady(player, other, recruit))
    SendMail(player, {{"type", 81},
                      {"title", "IDS_RAF_LAST_GIFT_TITLE"},
                      {"message", "IDS_RAF_LAST_GIFT_TEXT"},
                      {"id", gift.Guid},
                      {"a", 1}});
}

// Both get what they have reached together. Answers false for somebody who isn't his recruit.
bool Part(Account& mentor, int64_t recruit) {
  Referral& referral = mentor.Get<Referral>();
  // The iterator points into Recruits, so nothing may change that list until the erase below.
  const auto pair = std::ranges::find(referral.Recruits, recruit, &ReferralPair::Account);
  if (pair == referral.Recruits.end()) return false;
  Account other(mentor.World, recruit);
  SendReady(mentor, recruit, recruit);
  SendReady(other, mentor.Id, recruit);
  // Copied because the erase ends the life of the entry.
  ReferralPair former = *pair;
  referral.Recruits.erase(pair);
  former.End = mentor.World.Clock.Time();
  // The latest goes to the front, so that resize drops the oldest. With room for two, A and B
  // become C and A when C leaves. Without settings the room is 0 and nobody is remembered.
  referral.Former.insert(referral.Former.begin(), former);
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  const size_t most = settings ? size_t(std::max(settings->MaxPastMenteeCount, 0)) : 0;
  if (referral.Former.size() > most) referral.Former.resize(most);
  Referral& his = other.Get<Referral>();
  // Keeps the highest tier he has reached with any mentor. MakePair marks that many as collected
  // with the next one, or the same levels would bring gifts again with each new mentor.
  his.UsedTiers = std::max(his.UsedTiers, ProgressOf(other, mentor.Id, recruit).CurrentProgressTier);
  his.Mentor = 0;
  // Join refuses him while this is set. WelcomeBack clears it after a long absence; Clean,
  // LeaveBoth and Wipe clear it right after parting, because there he shall not have to wait.
  his.HasLeftMentor = true;
  return true;
}

void Forget(Account& player, int64_t other) {
  Referral& referral = player.Get<Referral>();
  // Clears one side only; Wipe calls it for each of the two. UsedTiers isn't touched, so a former
  // recruit doesn't get his tiers back by this alone.
  for (int32_t tier = 1; tier <= std::ssize(Tiers()); tier++)
    std::erase(referral.Collected.Names, NameOf(other, tier));
  std::erase_if(referral.Former, [other](const ReferralPair& pair) { return pair.Account == other; });
  referral.SetTiers.erase(std::to_string(other));
}

// After a long time he counts as new.
void WelcomeBack(Account& player, const PlayerCame& came) {
  if (!player.Get<Referral>().HasLeftMentor) return;
  const Rules rules(player);
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  // Measured from the login before this return. With 30 days, exactly 30 are enough. A shorter
  // absence leaves the flag, and the next return is measured afresh.
  if (settings &&
      player.World.Clock.Time() - came.LastLogin >= settings->MinimumOfflineTimeInDays * Orvex::MS_PER_DAY)
    player.Get<Referral>().HasLeftMentor = false;
}

// Who has hardly begun and stays away makes room for another.
void RemoveSilentRecruits(Account& player) {
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  if (!settings || !settings->EnableAutoRemoval) return;
  const int64_t since =
      player.World.Clock.Time() - settings->NumberOfDaysBeforeAutoRemoval * Orvex::MS_PER_DAY;
  // A copy, because Part erases from the list that would otherwise be walked.
  const std::vector<ReferralPair> recruits = player.Get<Referral>().Recruits;
  for (const ReferralPair& recruit : recruits) {
    Account other(player.World, recruit.Account);
    // The later of the two times counts, so a new bond gets its full time. With a limit of 14
    // days, a recruit who last came 20 days ago but was paired 3 days ago stays.
    const bool isAway = std::max(other.Get<Login>().LastLogin, recruit.Since) < since;
    // Above the level limit he stays however long he is away; exactly at the limit he can still be
    // removed.
    if (!isAway || other.Get<Status>().Level > settings->MaxLevelForAutoRemoval) continue;
    Part(player, recruit.Account);
    // Part leaves the friendship alone, so both directions are ended here. When a mentor removes a
    // recruit by request, they stay friends.
    other.Get<Friendships>().Remove(player.Id);
    player.Get<Friendships>().Remove(recruit.Account);
    player.Get<Referral>().Silent.push_back(recruit.Account);
  }
}

void ForgetExpiredInvitations(Account& player) {
  std::erase_if(player.Get<Referral>().Invitations, [&player](const ReferralInvitation& one) {
    if (IsOpen(one, player.World.Clock.Time())) return false;
    // The token's owner is removed along with the invitation, or entries that lead to no
    // invitation would pile up.
    player.World.States.Remove<InvitationOwner>(one.Token);
    return true;
  });
}

void Tell(Account& player, ReferredFriendSave& save) {
  // Telling also tidies up: it can part pairs, send mails and end friendships. Both steps come
  // before the lists are read, so the answer shows the state after them. Nearly each command of
  // this area ends here, so silent recruits go when their mentor next asks for something.
  RemoveSilentRecruits(player);
  ForgetExpiredInvitations(player);
  const Referral& referral = player.Get<Referral>();
  if (referral.Mentor != 0) save.MentorProgress = ProgressOf(player, referral.Mentor, player.Id);
  for (const ReferralPair& recruit : referral.Recruits)
    save.RecruitSlotProgresses.push_back(ProgressOf(player, recruit.Account, recruit.Account));
  // Former recruits share the list with the present ones and are told apart by their relationship.
  // They carry no tier and no level.
  for (const ReferralPair& former : referral.Former) {
    RecruitSlotProgress& progress = save.RecruitSlotProgresses.emplace_back();
    progress.ReferredFriendInfo.FriendAccountId = former.Account;
    progress.ReferredFriendInfo.Relationship = ReferralFriendRelationship::FormerMentee;
    progress.ReferredFriendInfo.TokenState = InvitationTokenState::Canceled;
    progress.ReferredFriendInfo.RelationshipEndDate = former.End;
  }
  save.CreatedTokens = referral.Invitations;
  // HasSeenAll stays set, but a recruit removed since then makes the tab count as unseen until
  // Remember clears the list.
  save.HasSeenTab = referral.HasSeenAll && referral.Silent.empty();
  save.AutoRemovalUsed = !referral.Silent.empty();
  save.AutoRemovedMenteeIds = referral.Silent;
  save.LastTimeCTAForMenteeSlot = referral.Reminded;
}

bool HasRoom(const Referral& referral) {
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  // Only present recruits count, not the former ones. Without settings there is no room.
  return settings && std::ssize(referral.Recruits) < settings->MaxMenteeCount;
}

// One at a time, which he may give to several: the first who comes uses it.
void Invite(Session& session, const RAFTokenCreated_Request&, RAFTokenCreated_Response& answer) {
  Account& player = *session.Player;
  Referral& referral = player.Get<Referral>();
  if (IsChild(player) || !HasRoom(referral)) throw Refused(CommandResults::REFERRAL_INPUT_INVALID);
  // Has to come before the check below, or an expired token would be handed out again.
  ForgetExpiredInvitations(player);
  // An open invitation is used again, so asking repeatedly gives the same token and doesn't spoil
  // the one already sent to friends.
  if (referral.Invitations.empty()) {
    const std::string token = Orvex::Guid::NewGuid().ToText();
    referral.Invitations.push_back({token, InvitationTokenState::Ongoing, session.World->Clock.Time()});
    // Written together with the invitation: Join needs both, the owner to find the mentor and the
    // invitation to check its time.
    session.World->States.Get<InvitationOwner>(token).Account = player.Id;
  }
  Tell(player, answer.Save);
}

void MakePair(Account& mentor, Account& recruit) {
  using Friends = Friendships;
  const int64_t now = mentor.World.Clock.Time();
  mentor.Get<Referral>().Recruits.push_back({recruit.Id, now});
  Referral& his = recruit.Get<Referral>();
  his.Mentor = mentor.Id;
  // Tiers that an earlier bond has used up count as collected on both sides. With UsedTiers at 2,
  // neither gets anything for tiers 1 and 2, and the third is the first to bring a gift.
  for (int32_t tier = 1; tier <= his.UsedTiers; tier++) {
    mentor.Get<Referral>().Collected.Take(NameOf(recruit.Id, tier));
    his.Collected.Take(NameOf(mentor.Id, tier));
  }
  // Friendship is set as confirmed in both records at once, without either of them being asked.
  recruit.Get<Friends>().Set(mentor.Id, Friends::Status::Confirmed, now, Friends::Source::InGame);
  mentor.Get<Friends>().Set(recruit.Id, Friends::Status::Confirmed, now, Friends::Source::InGame);
  RecruitCame news;
  news.Account = recruit.Id;
  Ring(mentor, SocialNotification::Of(news), {"", "IDS_RAF_RECRUIT_CAME", {GamerInfoOf(recruit).GamerId}});
}

void Join(Session& session, const AddOrUpdateReferredFriend_Request& request,
          AddOrUpdateReferredFriend_Response& answer) {
  Account& player = *session.Player;
  World& world = *session.World;
  // The token alone leads to the mentor. If it is unknown there is no owner, and the refusal is
  // the same as for the other reasons.
  const auto* const owner = world.States.Find<InvitationOwner>(request.InvitationToken);
  const auto mentor = owner ? world.FindAccount(owner->Account) : nullptr;
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  Referral& own = player.Get<Referral>();
  // What the newcomer must fulfil: no mentor now, none left behind recently, not too high a level,
  // and not his own invitation. Recruits of his own don't hinder him.
  if (!mentor || !settings || IsChild(player) || mentor->Id == player.Id || own.Mentor != 0 ||
      own.HasLeftMentor || player.Get<Status>().Level > settings->MaxQualifiedLevel)
    throw Refused(CommandResults::REFERRAL_INPUT_INVALID);
  Referral& his = mentor->Get<Referral>();
  const int64_t now = world.Clock.Time();
  // The owner's entry isn't enough: the invitation must still be in the mentor's own list and
  // open, since expired ones stay there until he is next told.
  const auto invitation =
      std::ranges::find(his.Invitations, request.InvitationToken, &ReferralInvitation::Token);
  // Nobody is his own mentor's mentor.
  if (invitation == his.Invitations.end() || !IsOpen(*invitation, now) || !HasRoom(his) ||
      his.Mentor == player.Id)
    throw Refused(CommandResults::REFERRAL_INPUT_INVALID);
  // Used up before the pair is made, so nobody else can come with the same token.
  his.Invitations.erase(invitation);
  world.States.Remove<InvitationOwner>(request.InvitationToken);
  MakePair(*mentor, player);
  // Only works after MakePair, since it finds the mentor through the recruit's record. The
  // newcomer may already have a level that counts for the mentor's goals.
  TellMentor(player);
  Tell(player, answer.Save);
}

void Claim(Session& session, const ClaimReferredFriendReward_Request& request,
           ClaimReferredFriendReward_Response& answer) {
  Account& player = *session.Player;
  Referral& referral = player.Get<Referral>();
  // Here IsMentor says that the player himself is the mentor. A recruit needs to name nobody,
  // since he has only one mentor.
  const int64_t other = request.IsMentor ? request.MenteeId : referral.Mentor;
  if (!request.IsMentor && other == 0) throw Refused(CommandResults::NO_MENTOR);
  if (request.IsMentor && !Engine::Contains(referral.Recruits, other, &ReferralPair::Account))
    throw Refused(CommandResults::NOT_A_MENTEE);
  const auto tiers = Tiers();
  const RecruitSlotProgress progress = ProgressOf(player, other, request.IsMentor ? other : player.Id);
  // Also guards the index below: tier 1 is place 0, so 0 and negative numbers must not get
  // through.
  if (request.RewardTier < 1 || request.RewardTier > progress.CurrentProgressTier)
    throw Refused(CommandResults::REWARD_TIER_INVALID);
  // Marked before it is paid out, so a second claim for the same tier fails here.
  if (!referral.Collected.Take(NameOf(other, request.RewardTier)))
    throw Refused(CommandResults::FAIL_TO_CLAIM);
  const FriendshipProgressItem& tier = *tiers[size_t(request.RewardTier - 1)];
  Payout payout(player);
  payout.Give((request.IsMentor ? tier.RewardsForMentor : tier.RewardsForMentee).GetNoWarning());
  payout.Tell(answer);
  Tell(player, answer.Save);
}

void Remove(Session& session, const RemoveRecruit_Request& request, RemoveRecruit_Response& answer) {
  Account& player = *session.Player;
  const int64_t recruit = request.MenteeId;
  if (!Engine::Contains(player.Get<Referral>().Recruits, recruit, &ReferralPair::Account))
    throw Refused(CommandResults::NOT_A_MENTEE);
  Payout payout(player);
  // The mentor gets his open gifts at once in the answer. This must come before Part, which would
  // send them by mail; as they are marked now, it finds nothing left for him and mails only the
  // recruit's share.
  for (const auto& gift : TakeReady(player, recruit, recruit)) payout.Give(gift.GetNoWarning());
  payout.Tell(answer);
  Part(player, recruit);
  player.Get<Status>().TotalRecruitsRemoved++;
  Tell(player, answer.Save);
}

void Remember(Session& session, const UpdateReferredFriendFlags_Request& request,
              UpdateReferredFriendFlags_Response& answer) {
  Referral& referral = session.Player->Get<Referral>();
  // The request has two meanings. A time of 0 says that he has seen the tab and knows of the
  // recruits removed; any other value is the time of a reminder.
  if (request.LastTimeCTAForMenteeSlot == 0) {
    referral.HasSeenAll = true;
    referral.Silent.clear();
    return;
  }
  // A time in the future is cut to the present, and the answer carries the time that was really
  // stored.
  referral.Reminded = answer.LastTimeCTAForMenteeSlot =
      std::min(request.LastTimeCTAForMenteeSlot, session.World->Clock.Time());
}

void AcceptRecruits(Session& session, const StartAutoAcceptFriend_Request& request,
                    StartAutoAcceptFriend_Response& answer) {
  Account& player = *session.Player;
  // Accepts nobody by itself: it only picks those who are his recruits and names them to the
  // client. Others are dropped without an error.
  for (const int64_t asking : request.MenteeIds)
    if (Engine::Contains(player.Get<Referral>().Recruits, asking, &ReferralPair::Account))
      answer.AccountsToAccept.push_back(asking);
  Tell(player, answer.Save);
}

void TellThatTheyAreNoFriends(Account& player) {
  SendMail(player,
           {{"type", 50}, {"title", "IDS_RAF_NO_FRIENDS_TITLE"}, {"message", "IDS_RAF_NO_FRIENDS_TEXT"}});
}

// Each of the two may say so.
void Clean(Session& session, const ForceCleanReferredFriendSave_Request& request,
           ForceCleanReferredFriendSave_Response& answer) {
  Account& player = *session.Player;
  const auto mentor = session.World->FindAccount(request.MentorId);
  // The player must be one of the two named, so nobody can part a pair of strangers.
  if (!mentor || (player.Id != request.MentorId && player.Id != request.MenteeId))
    throw Refused(CommandResults::REFERRAL_INPUT_INVALID);
  // Without such a bond nothing is changed or mailed, and the player just gets his present state.
  if (Part(*mentor, request.MenteeId)) {
    Account recruit(player.World, request.MenteeId);
    // Part has just set this. Cleared, the recruit may accept another mentor at once, though the
    // tiers he has used stay used.
    recruit.Get<Referral>().HasLeftMentor = false;
    if (request.ShouldSendMail) TellThatTheyAreNoFriends(*mentor), TellThatTheyAreNoFriends(recruit);
  }
  Tell(player, answer.Save);
}

// Whoever has to do with somebody who is gone is free for others.
void LeaveBoth(Account& player, const AccountDeleted&) {
  // A copy, because Part erases recruits from the record and sets Mentor to 0 while this runs.
  const Referral own = player.Get<Referral>();
  for (const ReferralPair& recruit : own.Recruits) {
    Part(player, recruit.Account);
    Account(player.World, recruit.Account).Get<Referral>().HasLeftMentor = false;
  }
  if (const auto mentor = player.World.FindAccount(own.Mentor)) {
    Part(*mentor, player.Id);
    // Has to follow Part, which has just put him among the mentor's former recruits. Forgetting
    // him first would leave that entry behind.
    Forget(*mentor, player.Id);
  }
  // Without their owners these tokens lead nowhere, so Join refuses whoever still has one.
  for (const ReferralInvitation& invitation : own.Invitations)
    player.World.States.Remove<InvitationOwner>(invitation.Token);
}

// --- For developers

// Why it can't be done stands in the answer, too.
template <class Request, class Response>
auto Explaining(void (*run)(Session&, const Request&, Response&)) {
  // Wraps a command so that a refusal ends up in both fields of the answer instead of leaving as
  // an exception. Only Refused is caught; anything else passes through. The result keeps the bare
  // function pointer, so it fits commands without state.
  return [run](Session& session, const Request& request, Response& answer) {
    try {
      run(session, request, answer);
    } catch (const Refused& refusal) {
      answer.Result = answer.ErrorReason = refusal.Code;
    }
  };
}

struct Two {
  Ptr<Account> Mentor, Recruit;
};

// The player is one of them.
Two FindTwo(const Session& session, int64_t mentor, int64_t recruit) {
  const int64_t own = session.Player->Id;
  const Two two = {session.World->FindAccount(mentor), session.World->FindAccount(recruit)};
  // An id may belong to nobody, so callers can use both pointers only because this check has
  // passed.
  if (mentor == recruit || (mentor != own && recruit != own) || !two.Mentor || !two.Recruit)
    throw Refused(ReferralCheatResults::INVALID);
  return two;
}

void Add(Session& session, const DebugAddMentorOrMentee_Request& request,
         DebugAddMentorOrMentee_Response& answer) {
  RequireDeveloper(session);
  const Two two = FindTwo(session, request.MentorId, request.MenteeId);
  const int64_t former = two.Recruit->Get<Referral>().Mentor;
  // Stands before the next check, which would otherwise report the same mentor as just some other
  // one.
  if (former == request.MentorId) throw Refused(ReferralCheatResults::IS_RECRUIT);
  if (former != 0) throw Refused(ReferralCheatResults::HAS_MENTOR);
  Referral& mentor = two.Mentor->Get<Referral>();
  // The same ban on circles as in Join. Level, age and HasLeftMentor aren't asked for here, so
  // pairs can be made that Join would refuse.
  if (mentor.Mentor == request.MenteeId) throw Refused(ReferralCheatResults::INVALID);
  if (!HasRoom(mentor)) throw Refused(ReferralCheatResults::NO_SLOT);
  MakePair(*two.Mentor, *two.Recruit);
  Tell(*session.Player, answer.Save);
}

void SetTier(Session& session, const DebugChangeRecruitProgress_Request& request,
             DebugChangeRecruitProgress_Response& answer) {
  RequireDeveloper(session);
  Referral& referral = session.Player->Get<Referral>();
  // Here IsMentor says that the other one is the mentor, the opposite of its meaning in Claim.
  const int64_t other = request.IsMentor ? referral.Mentor : request.MenteeId;
  if (request.IsMentor && other == 0) throw Refused(CommandResults::NO_MENTOR);
  if (!request.IsMentor && !Engine::Contains(referral.Recruits, other, &ReferralPair::Account))
    throw Refused(CommandResults::NOT_A_MENTEE);
  // With three tiers, 7 becomes 3 and -1 becomes 0. From then on ProgressOf uses this number for
  // this player instead of the recruit's level, until Forget erases it.
  referral.SetTiers[std::to_string(other)] = std::clamp(request.NewValue, 0, int32_t(Tiers().size()));
  Tell(*session.Player, answer.Save);
}

void Wipe(Session& session, const DebugWipeMentorMentees_Request& request,
          DebugWipeMentorMentees_Response& answer) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  const auto wipe = [](Account& mentor, Account& recruit) {
    // Parts them first, which may still mail gifts and adds a former recruit; Forget then erases
    // that entry and the collected tiers. For somebody who was already a former recruit, Part does
    // nothing.
    Part(mentor, recruit.Id);
    Forget(mentor, recruit.Id), Forget(recruit, mentor.Id);
    // With these two cleared the recruit counts as new: he can join at once and earn from the
    // first tier again.
    recruit.Get<Referral>().UsedTiers = 0, recruit.Get<Referral>().HasLeftMentor = false;
  };
  // As in SetTier, this means the bond with the player's own mentor.
  if (request.IsMentor) {
    if (const auto mentor = player.World.FindAccount(player.Get<Referral>().Mentor)) wipe(*mentor, player);
  } else {
    // Present and former recruits are copied into one list, since wiping changes both of the
    // originals.
    std::vector<ReferralPair> pairs = player.Get<Referral>().Recruits;
    const auto& former = player.Get<Referral>().Former;
    pairs.insert(pairs.end(), former.begin(), former.end());
    for (const ReferralPair& pair : pairs) {
      Account recruit(player.World, pair.Account);
      // A negative id stands for all of them.
      if (request.MenteeId < 0 || request.MenteeId == pair.Account) wipe(player, recruit);
    }
  }
  Tell(player, answer.Save);
}

void SendFailure(Session& session, const DebugSendErrorMail_Request& request, DebugSendErrorMail_Response&) {
  RequireDeveloper(session);
  const Two two = FindTwo(session, request.MentorId, request.MenteeId);
  // Sends only the two mails; the bond, if there is one, stays as it is.
  TellThatTheyAreNoFriends(*two.Mentor), TellThatTheyAreNoFriends(*two.Recruit);
}

}  // namespace

const Area REFERRAL([](CommandTable& commands) {
  commands.Add<GetReferredFriend_Request>(
      [](Session& session, const GetReferredFriend_Request&, GetReferredFriend_Response& answer) {
        Tell(*session.Player, answer.Save);
      });
  commands.Add<RAFTokenCreated_Request>(&Invite);
  commands.Add<AddOrUpdateReferredFriend_Request>(&Join);
  commands.Add<ClaimReferredFriendReward_Request>(&Claim);
  commands.Add<RemoveRecruit_Request>(&Remove);
  commands.Add<UpdateReferredFriendFlags_Request>(&Remember);
  commands.Add<StartAutoAcceptFriend_Request>(&AcceptRecruits);
  commands.Add<ForceCleanReferredFriendSave_Request>(&Clean);
  // These two report the reason for a refusal in the answer as well, while the two below let it
  // pass on as an exception.
  commands.Add<DebugAddMentorOrMentee_Request>(Explaining(&Add));
  commands.Add<DebugChangeRecruitProgress_Request>(Explaining(&SetTier));
  commands.Add<DebugWipeMentorMentees_Request>(&Wipe);
  commands.Add<DebugSendErrorMail_Request>(&SendFailure);
});
const Area REFERRAL_DEEDS([](Deeds& deeds) {
  deeds.On<AccountDeleted>(&LeaveBoth);
  deeds.On<PlayerCame>(&WelcomeBack);
  // The recruit's level decides the tier, so each new level may move his mentor forward. For a
  // player without a mentor TellMentor does nothing.
  deeds.On<LevelReached>([](Account& player, const LevelReached&) { TellMentor(player); });
});

}  // namespace Backend
