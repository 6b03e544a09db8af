#include <map>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "commands/social/referral_cheats.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/social/referred_friends.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/people/people_menus.h"
#include "devtools/menus/people/social_menu.h"
#include "events/friend_events.h"
#include "social/friendships/friend_provider.h"
#include "social/referral/referral_news.h"

namespace Zal {

namespace {

std::string MessageFor(const Ptr<Command_Response_Results>& answer) {
  using Results = ReferralCheatResults;
  static const std::map<std::string, std::string> MESSAGES = {
      {CommandResults::OK, "Operation Success!"},
      {Results::INVALID, "Input invalid! Check account id and try again."},
      {Results::NO_SLOT, "Failed, no recruit slots available."},
      {Results::IS_RECRUIT, "Duplicate entry, user is already a mentee!"},
      {Results::HAS_MENTOR, "There is a mentor already, cannot add another."}};
  const auto message = answer ? MESSAGES.find(answer->Result) : MESSAGES.end();
  return message == MESSAGES.end() ? "Result Unknown, Operation failed." : message->second;
}

template <class Request>
void Send(const Request& request) {
  const auto asked = SendCheat(request);
  asked.WhenDone([asked] {
    const auto answer = asked.Result();
    DebugFactory::Tell(MessageFor(answer));
    EventDelegate::FireDebugRafInfoUpdated(answer ? answer->Result : "null");
  });
}

// --- Somebody whose account was typed

enum class Role { Mentor, Recruit };

template <class Request>
void SendAbout(const std::string& typed, Role role) {
  const auto account = Orvex::ParseInteger(typed);
  if (!account || *account == 0) return DebugFactory::Tell("Invalid account input");
  const int64_t own = RunningGame::Current().AccountId();
  Request request;
  request.MentorId = role == Role::Mentor ? *account : own;
  request.MenteeId = role == Role::Mentor ? own : *account;
  Send(request);
}

void Wipe(bool isMentor, int64_t recruit = -1) {
  DebugWipeMentorMentees_Request request;
  request.IsMentor = isMentor;
  request.MenteeId = recruit;
  Send(request);
}

// --- One with whom he has to do

struct Slot {
  bool IsMentor = false;
  RecruitSlotProgress Progress;

  int64_t Account() const { return Progress.ReferredFriendInfo.FriendAccountId; }
};

void ClaimNext(const Slot& slot) {
  ClaimReferredFriendReward_Request request;
  request.RewardTier = int32_t(slot.Progress.LastProgressTierCollected.size()) + 1;
  // It says what the player is to the other one.
  request.IsMentor = !slot.IsMentor;
  if (!slot.IsMentor) request.MenteeId = slot.Account();
  Send(request);
}

void SetTier(const Slot& slot, int64_t tier) {
  const auto tracker = GetConfiguration<FriendshipProgressTracker>();
  const auto most = tracker ? std::ssize(tracker->FriendshipProgressItems) : 0;
  DebugChangeRecruitProgress_Request request;
  request.IsMentor = slot.IsMentor;
  request.MenteeId = slot.Account();
  request.NewValue = int32_t(std::clamp<int64_t>(tier, 0, most));
  Send(request);
}

void Remove(const Slot& slot) {
  RemoveRecruit_Request request;
  request.MenteeId = slot.Account();
  Send(request);
}

void ListSlot(DebugMenu& menu, const std::string& name, const Slot& slot) {
  std::vector<std::string> collected;
  for (const int32_t tier : slot.Progress.LastProgressTierCollected)
    collected.push_back(std::to_string(tier));
  menu.Value(name,
             "Account " + std::to_string(slot.Account()) + "\nCollected: " + Orvex::Join(collected, " - "));
  menu.Number("Tier", slot.Progress.CurrentProgressTier, [slot](int64_t tier) { SetTier(slot, tier); });
  std::vector<DebugEntry::Action> actions = {{"Claim next", [slot] { ClaimNext(slot); }},
                                             {"Reset", [slot] { SetTier(slot, 0); }}};
  if (!slot.IsMentor) {
    actions.push_back({"Remove", [slot] { Remove(slot); }});
    actions.push_back({"Wipe", [slot] { Wipe(false, slot.Account()); }});
  }
  menu.Buttons(std::move(actions));
}

template <class Response>
void TakeOver(const Response& answer) {
  if (ReferralNews::IsValid()) ReferralNews::Instance().TakeOver(answer.Save);
  EventDelegate::FireReferredFriendSaveLoaded();
  FriendProvider::Instance().ForceRefresh();
}

}  // namespace

void ListRecruits(DebugMenu& menu, SocialMenuState& state) {
  menu.Input("Account", state.Account, [&state](const std::string& typed) { state.Account = typed; });
  menu.Buttons({{"Add as mentor",
                 [&state] { SendAbout<DebugAddMentorOrMentee_Request>(state.Account, Role::Mentor); }},
                {"Add as mentee",
                 [&state] { SendAbout<DebugAddMentorOrMentee_Request>(state.Account, Role::Recruit); }},
                {"Send error mail",
                 [&state] { SendAbout<DebugSendErrorMail_Request>(state.Account, Role::Recruit); }}});
  menu.Buttons({{"Wipe mentor", [] { Wipe(true); }}, {"Wipe all mentees", [] { Wipe(false); }}});
  const ReferredFriendSave& save = ReferralNews::Save();
  if (save.MentorProgress) ListSlot(menu, "Mentor", {true, *save.MentorProgress});
  int32_t number = 0;
  for (const RecruitSlotProgress& recruit : save.Recruits())
    ListSlot(menu, "Mentee " + std::to_string(++number), {false, recruit});
}

void DefineRecruitCheats(Engine::World& world) {
  DefineCheat<DebugAddMentorOrMentee_Request>(world, &TakeOver<DebugAddMentorOrMentee_Response>);
  DefineCheat<DebugChangeRecruitProgress_Request>(world, &TakeOver<DebugChangeRecruitProgress_Response>);
  DefineCheat<DebugWipeMentorMentees_Request>(world, &TakeOver<DebugWipeMentorMentees_Response>);
  DefineCheat<DebugSendErrorMail_Request>(world);
}

}  // namespace Zal
