// A title, with what the player has to spend there, and the section's items as cards below it.
#pragma once
#include "store/screens/store_parts.h"
#include "ui/widgets/section_shop_banner_view.h"

namespace Zal {

class StoreGridSection : public StoreSectionUiController {
 public:
  // That of the store's page.
  float Width = 1016;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  bool Show(const StoreSection& section, StoreFront front) override;
  bool Press(const std::string& itemId) override;

 private:
  void ShowBanner(const StoreSectionData& section);
  // The cards stay as long as they are for the same items.
  bool HasCardsFor(const std::vector<Ptr<StoreItem>>& items) const;
  void MakeCards(const std::vector<Ptr<StoreItem>>& items);
  void PlaceCards();

  Engine::Ref<SectionShopBannerView> _banner;
  Engine::Ref<Engine::SceneObject> _grid;
  std::vector<Engine::Ref<StoreItemUiController>> _cards;
};

}  // namespace Zal
