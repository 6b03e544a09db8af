// Sells what opens the paid track of the season: the premium pass, or the grand one, which brings more at once. Who has the
// premium pass gets the grand one for the difference.
#pragma once
#include "data/records/store/store_item_object.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "store/purchases/purchase.h"
#include "ui/popups/popup.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupPassTracks : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBattlePassTrackUnlock";

  // From the season's own page.
  static void Open();
  static void OpenFrom(PassPurchaseSource source, const PurchaseOrigin& origin);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr Key<PurchaseOrigin> ORIGIN = "origin";

  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void ShowHighlights();
  void Offer(const Ref<Text>& name, const Ref<PriceButton>& button, const Ptr<StoreItemObject>& product,
             const std::string& reduction = "");

  Ref<Text> _title, _description;
  Ref<Timer> _timerText;  // what is sold is for this season
  Ref<Engine::SceneObject> _rewards;
  Ref<Text> _premiumName;
  Ref<PriceButton> _buyPremiumButton;
  Ref<Text> _grandName;
  Ref<PriceButton> _buyGrandButton;
  Ref<Text> _disclosure;
  Ref<Button> _closeButton;
  PurchaseOrigin _origin;
};

}  // namespace Zal
