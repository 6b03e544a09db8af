/*
 * Files new mails in a player's mailbox and finds them again by id as long as they last. Both ends
 * use milliseconds of the server's clock.
 */
#include "backend/player/mailbox.h"

#include <algorithm>

namespace Backend {

Engine::Ptr<OrvexNet::InGameMessage> Mailbox::Find(int64_t id, int64_t now) const {
  const auto place =
      std::ranges::find(Mails, id, [](const auto& mail) -> const int64_t& { return mail->MsgId; });
  // A mail is over in the very millisecond of DateExpires. It stays in the list, only it isn't
  // found any more.
  return place == Mails.end() || (*place)->DateExpires <= now ? nullptr : *place;
}

void SendMail(Account& player, OrvexNet::GameServerMap content, Orvex::TimeSpan expiresAfter) {
  Mailbox& mailbox = player.Get<Mailbox>();
  const auto mail = Engine::New<OrvexNet::InGameMessage>();
  mail->MsgId = mailbox.NextId++;
  mail->Status = "ur";
  mail->Content = std::move(content);
  // Asked of the mail's own content, since the parameter has been moved from by now.
  const bool isGift = mail->Content.Contains("id") || mail->Content.Contains("rt");
  if (isGift) mail->Content["heb"] = false;  // the client says until when it can be collected
  mail->DatePosted = player.World.Clock.Time();
  mail->DateExpires = mail->DatePosted + static_cast<int64_t>(expiresAfter.TotalMilliseconds());
  mailbox.Mails.push_back(mail);
}

}  // namespace Backend
