// Which gift for a purchase the player sees: the one that he is collecting, one of which he has everything, or the one that
// his next purchase would bring. Main thread.
#pragma once
#include "features/purchase_gift/ftci_gift.h"

namespace Zal {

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

  // Answers whether there was something to show.
  static bool Open();
};

}  // namespace Zal
