// The gift for a purchase, with a card for each of its rewards: what a purchase would bring, what the player can collect of
// it and when there is more, or that he has everything.
#pragma once
#include "features/purchase_gift/ftci_card.h"
#include "store/offers/offer_creature_3d_view.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/scroll_rect_snap.h"

namespace Zal {

class PopupFtciOffer : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupFtciOffer";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void Refresh();
  void ShowCards();
  void ShowTexts(const FtciGiftData& data);
  void Remember();
  void IntroduceGifts();
  Engine::Routine Collect(int32_t rewardIndex);
  void GoToPurchase();

  Ref<Text> _title;
  Ref<OfferCreature3dView> _picture;
  Ref<Text> _giftText, _description;
  Ref<ScrollRectElementSnap> _cards;
  Ref<Button> _goButton, _closeButton;
  Ref<Engine::SceneObject> _container;
  Rows<FtciCard> _rewardCards{_container};
  FtciGiftModel _gift;
};

}  // namespace Zal
