// Turns the server's messages into the mails that the mailbox shows, and adds those that the client makes up.
#pragma once
#include <vector>

#include "data/records/store/store_item_object.h"
#include "features/mailbox/mailbox_item.h"
#include "net/services/in_game_messages.h"

namespace Zal {

// What the mail gives that offers something for an advertisement.
struct MailAdvertisement {
  // None when the store has nothing for it.
  static Engine::Ptr<StoreItemObject> Find();
  static int32_t AmountOf(const StoreItemObject& item);
};

class MailDataManager {
 public:
  // The client's own mails have these ids, the server's higher ones.
  static constexpr int64_t FACEBOOK_MAIL = 1, SUPPORT_MAIL = 2, AD_PLACEMENT_MAIL = 3;
  static bool IsLocal(int64_t id) { return id <= 3; }

  using Items = std::vector<Engine::Ptr<MailboxItemData>>;
  struct Mails {
    Items Listed;
    // Expired or of no use to this player: nobody needs them any more.
    std::vector<int64_t> Finished;
  };
  // Those that hold nothing that this version of the game can show are left out, and stay at the server.
  Mails ManageMails(const std::vector<Engine::Ptr<OrvexNet::InGameMessage>>& messages);
  Items ManageLocalMail() const;

 private:
  int64_t _currentTimestamp = 0;
};

}  // namespace Zal
