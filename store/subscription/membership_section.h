// The membership as a part of the store's page, for those who aren't members: a card for each length of it that is sold.
#pragma once
#include "engine/interface/image.h"
#include "store/screens/store_parts.h"
#include "ui/widgets/rows.h"

namespace Zal {

class MembershipCard : public Engine::Component, public Engine::ClickHandler {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Ptr<StoreItem>& item);
  const std::string& ItemId() const { return _item->Object->ItemId; }
  void Offer() const;
  void OnPointerClick(const Engine::PointerEvent&) override { Offer(); }

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _title, _description;
  Engine::Ref<PreviewImageLoader> _icon;
  Engine::Ref<PriceButton> _buyButton;
  Ptr<StoreItem> _item;
};

class MembershipSection : public StoreSectionUiController {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  bool Show(const StoreSection& section, StoreFront front) override;
  bool Press(const std::string& itemId) override;

 private:
  Engine::Ref<Engine::SceneObject> _list;
  Rows<MembershipCard> _cards{_list};
};

}  // namespace Zal
