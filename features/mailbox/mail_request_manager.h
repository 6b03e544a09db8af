// Sends the mailbox's commands to the game server, and fetches the mails again every few minutes. Whoever calls
// hears of the outcome, also of a failure.
#pragma once
#include <functional>
#include <vector>

#include "commands/mail/mail_commands.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class MailRequestManager : public ComponentSingleton<MailRequestManager> {
 public:
  static constexpr int32_t TIME_MAIL_REFRESH_INTERVAL = 5;  // minutes

  using Messages = std::vector<Ptr<OrvexNet::InGameMessage>>;
  // The mailbox is up to date afterwards. Without an answer, it keeps what it has, and the callback gets no messages.
  void GetMails(std::function<void(const Messages&)> callback = {});
  // Has the server grant what a mail holds. None for no answer. When one comes later all the same, because the
  // command was sent again, the mailbox collects the rewards by itself.
  void ProcessMail(int64_t mailId, std::function<void(const Ptr<ProcessMail_Response>&)> callback);
  // Removes a mail that the player is done with.
  void ConsumeMail(int64_t mailId, std::function<void(bool success)> callback = {});

 private:
  void OnEnabled() override;
  void OnMailReceived(const Messages& messages);
  void OnMailProcessed(const Ptr<ProcessMail_Response>& response);
  Engine::Routine RefreshLater();

  std::vector<std::function<void(const Messages&)>> _received;
  std::function<void(const Ptr<ProcessMail_Response>&)> _processed;
};

}  // namespace Zal
