// Offers up to three things of the store, each with its price. What is bought stays in its place, and says so; once all is, the
// popup goes by itself.
//
//   PopupOffer::Open({.Title = Localize("IDS_…"), .Items = {item}});
#pragma once
#include <set>

#include "store/offers/offer_creature_3d_view.h"
#include "store/screens/store_item_ui_controller.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

struct ShownOffer {
  // For analytics
  std::string Name = {};
  std::string_view Kind = "contextual_offer", Popup = "PopupContextualOffer";
  std::string Title, Subtitle = {}, Description = {};
  OfferPicture Picture = {};
  // Behind what is sold; the usual one when it says nothing.
  std::optional<Engine::Colour> Ground = {};
  std::vector<Ptr<StoreItem>> Items;
  PurchaseOrigin Origin = {};
  // From where analytics hear that he has let it go; none for the same.
  std::optional<PurchaseOrigin> OriginOfRefusal = {};
  // It won't come again: the player is asked before he lets it go.
  bool IsOnlyNow = false;
  // He has bought all of it, or let it go.
  std::function<void()> WhenDone = {};
  // Due until then: whoever offers it shows it again when it was closed without an answer, as at the end of the game.
  std::string Id = {};
};

class PopupOffer : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupContextualOffer";

  // Nothing opens when this player can buy none of it now.
  static void Open(ShownOffer offer);
  // The ids of offers that the player hasn't answered.
  static std::vector<std::string> Due();
  static void SetDue(const std::string& id, bool isDue);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr Key<ShownOffer> OFFER = "offer";

  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void ShowItems();
  void Leave();
  void LetGo();
  void Done();
  void OnBought(const Parameters& purchase);
  bool IsBought(const StoreItem& item) const { return _bought.contains(item.Guid()); }

  Ref<Text> _title, _subtitle;
  Ref<OfferCreature3dView> _picture;
  Ref<Text> _description;
  Ref<Engine::SceneObject> _items;
  Ref<Button> _closeButton;
  Rows<StoreItemUiController> _cards{_items};
  ShownOffer _offer;
  std::set<std::string> _bought;  // GUIDs
};

}  // namespace Zal
