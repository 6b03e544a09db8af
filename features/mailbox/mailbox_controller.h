// The player's mailbox: its mails in order, badges for those that he hasn't seen, and what becomes of a mail
// that he has acted on. The screen (mailbox_view.h) shows it.
#pragma once
#include "commands/mail/mail_commands.h"
#include "core/singleton/component_singleton.h"
#include "features/mailbox/mail_data_manager.h"

namespace Zal {

class MailboxController : public ComponentSingleton<MailboxController> {
 public:
  const MailDataManager::Items& MailboxItemList() const { return _items; }

  // Takes over what the server told. What is over is removed there.
  void RefreshMailBox(const std::vector<Ptr<OrvexNet::InGameMessage>>& messages);
  // Adds the client's own mails that are missing.
  void RefreshMailBoxForLocalMails();

  // Has the server grant what a mail holds. The callback gets no response when that failed. Otherwise it calls CollectRewards,
  // and raises EventDelegate::MailSelected, with which the mail goes. Nothing can be tapped meanwhile.
  using ProcessedCallback = std::function<void(const Ptr<ProcessMail_Response>& response)>;
  void Process(const Ptr<MailboxItemData>& item, ProcessedCallback callback);
  void CollectRewards(const ProcessMail_Response& response, bool isRealMoneyPurchase = false);
  // In the browser, say. He finds the game as he has left it.
  void OpenLink(const std::string& address);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnMailSelected(const Ptr<MailboxItemData>& item);
  void Remove(int64_t mailId);
  void TagMessagesAsSeen();
  void Show();

  MailDataManager _mailDataManager;
  MailDataManager::Items _items;
  bool _isLinkOpen = false;
};

}  // namespace Zal
