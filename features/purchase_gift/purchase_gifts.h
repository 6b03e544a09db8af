// Which gift for a purchase the player sees: the one that he is collecting, one of which he has everything, or the one that
// his next purchase would bring. Main thread.
#pragma once
#include "commands/purchase_gift/purchase_gift_save.h"

namespace Zal {

struct FtciGiftModel {
  std::string GiftDataGuid;
  bool IsFirstPurchaseGift = false;
  bool IsGranted = false;    // he has bought something for it
  bool IsCompleted = false;  // and has collected all of it
  FtciGiftRewards Rewards;   // in the order in which they open

  const FtciGiftRewardModel* Find(GiftRewardState state) const;
  // What he can collect, or gets next; of an offer, the main reward. None when there is nothing left.
  const FtciGiftRewardModel* NextReward() const;
};

// What the player has seen of his gifts on this device.
struct FtciCache {
  void Describe(Engine::Fields& fields);
  static FtciCache Load();
  void Save() const;

  int64_t LastSeenPopupTimestamp = 0;  // the server's time in milliseconds since 1970
  bool PopupSeenAfterGiftGranted = false;
  std::vector<int32_t> UnlockedRewardSeen;  // of the running gift, by their indexes
};

struct PurchaseGifts {
  static FtciSave& Save();
  // EventDelegate::FtciSaveRetrievedEvent
  static void Replace(const FtciSave& save);

  // None when there is nothing to show.
  static std::optional<FtciGiftModel> Current();
  // He knows of such gifts, and there is one.
  static bool IsShown();

  // --- By itself, the popup opens for something new: a gift, a reward of it, or its end.
  static bool HasNews();
  // He doesn't know of such gifts yet, or could be reminded of them.
  static bool IsTimeToOffer();

  // After a tap. Answers whether there was something to show.
  static bool Open();
};

}  // namespace Zal
