// Special offers at the top of the store: big ones one at a time, and small ones as cards below them.
#pragma once
#include "store/offers/big_offer_card.h"
#include "store/screens/store_grid_section.h"
#include "ui/widgets/carousel.h"

namespace Zal {

class SpecialOffersSection : public StoreSectionUiController {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  bool Show(const StoreSection& section, StoreFront front) override;
  bool Press(const std::string& itemId) override;

 private:
  using Items = std::vector<Ptr<StoreItem>>;
  static Items OffersOf(const StoreSectionData& section, StoreFront front);
  void MakeRoom(size_t offers);
  void ShowBig(const Items& offers, const PurchaseOrigin& origin);

  Engine::Ref<Carousel> _carousel;
  Engine::Ref<StoreGridSection> _small;
  std::vector<Engine::Ref<BigOfferCard>> _big;
};

}  // namespace Zal
