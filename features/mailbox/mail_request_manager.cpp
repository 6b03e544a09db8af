#include "features/mailbox/mail_request_manager.h"

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "core/logging/log_wrapper.h"
#include "engine/scene/world.h"
#include "events/reward_events.h"
#include "events/sanctuary_events.h"
#include "features/mailbox/mailbox_controller.h"
#include "net/protocol/game_server.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

void MailRequestManager::OnEnabled() {
  _listeners.Add(EventDelegate::MailReceived, this, &MailRequestManager::OnMailReceived);
  _listeners.Add(EventDelegate::MailProcessed, this, &MailRequestManager::OnMailProcessed);
  // What the player had no room for comes by mail.
  const auto lookForRest = [this](const auto&...) { GetMails(); };
  _listeners.Add(EventDelegate::RewardCollectFinished, lookForRest);
  _listeners.Add(EventDelegate::SanctuaryReceivedCareRewardEvent, lookForRest);
}

void MailRequestManager::GetMails(std::function<void(const Messages&)> callback) {
  if (callback) _received.push_back(std::move(callback));
  Ask(GetMail_Request()).Forget();
}

void MailRequestManager::OnMailReceived(const Messages& messages) {
  for (const auto& callback : std::exchange(_received, {})) callback(messages);
  StopRoutines();
  Start(RefreshLater());
}

Engine::Routine MailRequestManager::RefreshLater() {
  co_await Engine::UnscaledSeconds(TIME_MAIL_REFRESH_INTERVAL * Orvex::SECONDS_PER_MINUTE);
  GetMails();
}

void MailRequestManager::ProcessMail(int64_t mailId,
                                     std::function<void(const Ptr<ProcessMail_Response>&)> callback) {
  _processed = std::move(callback);
  ProcessMail_Request request;
  request.MsgId = mailId;
  Ask(request).Forget();
}

void MailRequestManager::OnMailProcessed(const Ptr<ProcessMail_Response>& response) {
  if (const auto callback = std::exchange(_processed, nullptr)) return callback(response);
  if (response) MailboxController::Instance().CollectRewards(*response);
}

void MailRequestManager::ConsumeMail(int64_t mailId, std::function<void(bool)> callback) {
  LogWrapper::Log("ConsumeMail " + std::to_string(mailId));
  const auto request = New<OrvexNet::InGameMessagesConsumeRequest>();
  request->MsgId = mailId;
  OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Send(
      request, [callback = std::move(callback)](const Ptr<SfcResponse>& response) {
        if (callback) callback(response && response->Ok);
      });
}

}  // namespace Zal
