// A card of the store: what is sold, for how much, and how long or how often. A tap anywhere on it leads to its
// purchase (StoreItemOffer). Cards for special things derive from it, and join the store with DefineStoreCard (store_parts.h).
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "store/catalogue/store_item.h"
#include "store/purchases/purchase.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class StoreItemUiController : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 328, HEIGHT = 440;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Ptr<StoreItem>& item, const PurchaseOrigin& origin);
  // Without this, it is as large as most. One that is much wider than high lies on its side.
  void SetSize(Engine::Vector2 size);
  void SetGround(const Engine::Colour& colour);
  const Ptr<StoreItem>& Item() const { return _item; }
  // As if the player had tapped it. Nothing comes of it while the item can't be had.
  void Press();
  void OnPointerClick(const Engine::PointerEvent&) override { Press(); }
  // Counts from the next Show on: he has taken it out of several, and it stays among them.
  bool IsBought = false;

 protected:
  void OnEnabled() override;

  // Fills the card. Subclasses call it, and add what is theirs.
  virtual void Refresh();
  // Nothing is shown once the time is over. The text before it is a localisation key.
  void ShowTime(const std::string& textKey, const NetworkTimer& end);
  virtual void OnBuyButtonClicked();
  // Gives the parts their places, by which of them have something to say.
  virtual void Arrange();

  Engine::Vector2 _size{WIDTH, HEIGHT};
  Ptr<StoreItem> _item;
  PurchaseOrigin _origin;
  Engine::Ref<Engine::GradientImage> _ground;
  Engine::Ref<RewardPreviewLoader> _icon;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<Engine::Text> _amount;      // and the level for which it is made
  Engine::Ref<Engine::Text> _formerText;  // what it gave or cost before
  Engine::Ref<Timer> _timerText;          // until it can be had again, or the offer is over
  Engine::Ref<Engine::Image> _burst;      // behind the sticker
  Engine::Ref<Engine::Text> _sticker;
  Engine::Ref<PriceButton> _buyButton;

 private:
  void ArrangeUpright();
  void ArrangeLying();
  void ShowPicture();
  void ShowState();
};

}  // namespace Zal
