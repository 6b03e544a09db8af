// The player's mailbox. What new players find in it stands in assets/mails, a file for each mail.
#include <algorithm>

#include "backend/accounts/identities.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/rules.h"
#include "backend/player/mailbox.h"
#include "backend/rewards/payout.h"
#include "base/json/json_fault.h"
#include "base/json/json_value.h"
#include "commands/account/account_commands.h"
#include "commands/mail/mail_commands.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {

using namespace Zal;
using Orvex::JsonValue;
using OrvexNet::InGameMessage;

namespace {

// The status of a mail whose reward has been taken. The mail itself stays in the mailbox, so that
// a second try can be answered with REWARD_ALREADY_COLLECTED.
constexpr const char* CONSUMED = "c";
// More than a caption: FindOverflow recognises its mails by this title, so both places must use
// the same one.
constexpr const char* OVERFLOW_TITLE = "IDS_OVERFLOW_TITLE";
constexpr int32_t GIVE_RESOURCE = 80, THANK_FOR_LINK = 82, GIVE_RESET_TOKEN = 86;  // types of mail

// Mails that have expired are kept for a while all the same: the clock may be wrong.
void ForgetOldest(std::vector<Ptr<InGameMessage>>& mails, int64_t now) {
  constexpr int64_t MOST_EXPIRED = 200;
  const auto isExpired = [now](const Ptr<InGameMessage>& mail) { return mail->DateExpires <= now; };
  // Below zero while fewer than 200 have expired, and then nothing is erased. With 203 expired
  // mails it is 3, and the first three expired ones in the list go.
  int64_t surplus = std::ranges::count_if(mails, isExpired) - MOST_EXPIRED;
  // The count is lowered last, once the mail is known to have expired, so that valid mails don't
  // use it up. It is captured by reference, which keeps it right even if the algorithm copies the
  // lambda.
  std::erase_if(mails, [&](const auto& mail) { return surplus > 0 && isExpired(mail) && surplus-- > 0; });
}

void TellMails(Session& session, const GetMail_Request& request, GetMail_Response& answer) {
  auto& mails = session.Player->Get<Mailbox>().Mails;
  const int64_t now = session.World->Clock.Time();
  // Old mails are cleared whenever the mailbox is read through here, before the answer is put
  // together.
  ForgetOldest(mails, now);
  // What other players write is no mail of the game (backend/commands/services/letters.cpp).
  std::ranges::copy_if(mails, std::back_inserter(answer.Messages), [now](const Ptr<InGameMessage>& mail) {
    return mail->FromId == 0 && mail->DateExpires > now;
  });
  // The latest ones count.
  const auto count = std::clamp<int64_t>(request.NumMax, 0, std::ssize(answer.Messages));
  // Cuts from the front: of 5 messages with NumMax 3, the first two go. A negative NumMax leaves
  // none, and one above the number of messages leaves them all.
  answer.Messages.erase(answer.Messages.begin(), answer.Messages.end() - count);
}

// --- What mails give

Ptr<RewardData> FindRewardOf(int32_t resourceType) {
  for (const auto& [_, reward] : GetTable<RewardData>()) {
    const auto single = reward.As<SingleReward>();
    const auto resource =
        single ? Ptr<Record>(ResolveLink(single->GetGiven(), MissingLink::Passes)).As<ResourceTypeData>()
               : nullptr;
    if (resource && resource->TypeId == resourceType) return reward;
  }
  return nullptr;
}

// By the resource's type, or by the reward's GUID.
Ptr<RewardData> RewardIn(const GameServerMap& content) {
  // The resource's type wins when a mail has both. KeepOverflow and ThankForLink write it as text,
  // and here it is read as a number.
  if (content.Contains("rt")) return FindRewardOf(content.Get<int32_t>("rt"));
  return DataLink<RewardData>(content.Get<std::string>("id")).GetNoWarning();
}

// Pays out what a mail holds. All refusals come before the first change, so a refused request
// leaves the mail as it was and it can be tried again. Letters from other players are answered as
// if they didn't exist.
void Process(Session& session, const ProcessMail_Request& request, ProcessMail_Response& answer) {
  const auto mail = session.Player->Get<Mailbox>().Find(request.MsgId, session.World->Clock.Time());
  if (!mail || mail->FromId != 0) throw Refused(CommandResults::DOES_NOT_EXIST);
  if (mail->Status == CONSUMED) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  const Ptr<RewardData> reward = RewardIn(mail->Content);
  if (!reward) throw Refused(CommandResults::NO_REWARD);
  // Must come before the payout. If the reward overflows again, KeepOverflow looks for an open
  // mail of that resource, and it must not add to the very mail that is being used up here.
  mail->Status = CONSUMED;
  // Text under "ti" makes it a purchase with real money, and the payout is told so.
  const bool isPaid = !mail->Content.Get<std::string>("ti").empty();
  Payout payout(*session.Player, isPaid ? PayoutKind::RealMoneyPurchase : PayoutKind::Purchase);
  // A mail without an amount, or with one below 1, gives its reward once.
  payout.Give(reward, std::max<int64_t>(mail->Content.Get<int64_t>("a"), 1));
  payout.Tell(answer);
}

// --- What the player has no room for

// In days; 0 for resources that have no time of their own.
int32_t OwnTimeInMail(const ResourceTypeData& resource) {
  if (const auto* const token = dynamic_cast<const AEPResetTokenResourceData*>(&resource))
    return token->GetExpirationTimeInMail();
  if (const auto* const dna = dynamic_cast<const GenericDNAResourceData*>(&resource))
    return dna->ExpirationDaysInMail;
  if (const auto* const ticket = dynamic_cast<const IOTTicketResource*>(&resource))
    return ticket->ExpirationDaysInMail;
  return 0;
}

// What he finds on the map stays there, unless the resource has a time of its own.
int32_t TimeInMail(const ResourceTypeData& resource, CollectionContext context) {
  constexpr int32_t USUAL = 30;
  const int32_t own = OwnTimeInMail(resource);
  // A resource with 7 days of its own gets 7 in any context. One without gets 30, or 0 when it was
  // found on the map, and for 0 KeepOverflow writes no mail.
  return own > 0 || context == CollectionContext::Geoloc ? own : USUAL;
}

// One mail holds all of a resource, so that a full bag doesn't fill the mailbox.
Ptr<InGameMessage> FindOverflow(Account& player, const std::string& resourceType) {
  const int64_t now = player.World.Clock.Time();
  for (const Ptr<InGameMessage>& mail : player.Get<Mailbox>().Mails) {
    // A mail that was read but not collected still counts. One that was collected or has expired
    // can't take more, so a new one is begun.
    const bool isThere = mail->Status != CONSUMED && mail->DateExpires > now;
    if (isThere && mail->Content.Get<std::string>("title") == OVERFLOW_TITLE &&
        mail->Content.Get<std::string>("rt") == resourceType)
      return mail;
  }
  return nullptr;
}

// Runs whenever a resource is gained and puts what didn't fit into a mail. Nothing is kept if all
// of it fitted, if the type is unknown, or if TimeInMail allows no days.
void KeepOverflow(Account& player, const ResourceGained& gained) {
  if (gained.Overflow <= 0) return;
  const Rules rules(player);
  const auto resource = DataManager::Instance().GetResource<ResourceTypeData>(gained.TypeId);
  const int32_t days = resource ? TimeInMail(*resource, gained.Context) : 0;
  if (days <= 0) return;
  const auto time = Orvex::TimeSpan::FromDays(days);
  const std::string type = std::to_string(gained.TypeId);
  if (const auto mail = FindOverflow(player, type)) {
    mail->Content["a"] = mail->Content.Get<int64_t>("a") + gained.Overflow;
    // Each addition starts the time afresh for the whole amount: 60 darts and later 240 make one
    // mail of 300, which lasts the full term from the second gain on. The times are in
    // milliseconds.
    mail->DateExpires = player.World.Clock.Time() + static_cast<int64_t>(time.TotalMilliseconds());
    return;
  }
  // The resource can't be null here, since an unknown one has 0 days and has returned above.
  const bool isToken = bool(resource.As<AEPResetTokenResourceData>());
  SendMail(player,
           {{"type", isToken ? GIVE_RESET_TOKEN : GIVE_RESOURCE},
            {"title", OVERFLOW_TITLE},
            {"message", "IDS_OVERFLOW_MAIL"},
            {"rt", type},
            {"a", gained.Overflow}},
           time);
}

// One that is gone already is no matter.
void Consume(Session& session, const OrvexNet::InGameMessagesConsumeRequest& request,
             OrvexNet::InGameMessagesConsumeResponse&) {
  // The mail goes whatever its status is, along with a reward that hasn't been collected.
  std::erase_if(session.Player->Get<Mailbox>().Mails,
                [&request](const Ptr<InGameMessage>& mail) { return mail->MsgId == request.MsgId; });
}

void MarkAsRead(Session& session, const OrvexNet::InGameMessagesReadRequest& request,
                OrvexNet::InGameMessagesReadResponse&) {
  const auto mail = session.Player->Get<Mailbox>().Find(request.MsgId, session.World->Clock.Time());
  // Only an unread mail changes. Without this condition, reading a consumed mail would turn it
  // back to "r", and Process would pay it a second time.
  if (mail && mail->Status == "ur") mail->Status = "r";
}

// --- Linked accounts

struct LinkReward {
  static constexpr const char* KIND = "link_reward";
  void Describe(Engine::Fields& fields) { fields("given", IsGiven); }
  bool IsGiven = false;
};

void ThankForLink(Session& session, const FacebookConnect_Request&, FacebookConnect_Response&) {
  LinkReward& reward = session.Player->Get<LinkReward>();
  // The link is checked first because the next line sets the flag in the act of asking for it. The
  // other way round, a player without a link would lose the reward by trying.
  if (!session.Player->Get<Identities>().Find("facebook")) throw Refused(CommandResults::FAILED);
  if (std::exchange(reward.IsGiven, true)) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  constexpr int64_t GEMS = 50;
  // The gems aren't paid here. They wait in the mail until Process finds the reward by "rt" and
  // gives it 50 times.
  SendMail(
      *session.Player,
      {{"type", THANK_FOR_LINK}, {"rt", std::to_string(int(SorvelResourceType::Hardcash))}, {"a", GEMS}});
}

// --- New players

GameServerMap ContentOf(const JsonValue::Object& mail) {
  GameServerMap content;
  for (const auto& [key, value] : mail) {
    if (const auto* const number = value.As<int64_t>()) content[key] = *number;
    if (const auto* const text = value.As<std::string>()) content[key] = *text;
    if (const auto* const flag = value.As<bool>()) content[key] = *flag;
  }
  return content;
}

// Each file is one mail. A file that holds something other than an object at its top is skipped.
void SendAll(Account& player, const std::string& folder) {
  const Engine::Folder& package = player.World.Data.Package();
  for (const std::string& path : Orvex::ListJsonFiles(package, folder)) {
    const JsonValue mail = JsonValue::Parse(package.Read(path));
    if (const auto* const content = mail.As<JsonValue::Object>()) SendMail(player, ContentOf(*content));
  }
}

void Welcome(Account& player, const Beginning& beginning) {
  SendAll(player, "mails/everybody");
  // Those who start above level 1 get these in addition: a start at level 1 brings the first
  // folder only, one at level 10 brings both.
  if (beginning.Level > 1) SendAll(player, "mails/grown");
}

}  // namespace

const Area MAILS([](CommandTable& commands) {
  commands.Add<GetMail_Request>(&TellMails);
  commands.Add<ProcessMail_Request>(&Process);
  commands.Add<OrvexNet::InGameMessagesConsumeRequest>(&Consume);
  commands.Add<OrvexNet::InGameMessagesReadRequest>(&MarkAsRead);
  commands.Add<FacebookConnect_Request>(&ThankForLink);
});

// What happens elsewhere in the game reaches the mailbox through these: a new player is welcomed,
// a gain may overflow, and a reset empties the mailbox.
const Area MAIL_DEEDS([](Deeds& deeds) {
  deeds.On<Beginning>(&Welcome);
  deeds.On<ResourceGained>(&KeepOverflow);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Mailbox>(); });
});

}  // namespace Backend
