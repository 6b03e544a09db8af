// The store's page of the main menu: the sections of a front, one below the other. It follows what the store sells, and
// scrolls to where links and the signs of the top bar lead.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/interface/image.h"
#include "store/screens/store_parts.h"
#include "ui/battle/brawl/crest_exchange.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

// Which item the player is led to, until the page opens it. On a small device, the page is only loaded when he comes there.
class WayToStoreItem : public ComponentSingleton<WayToStoreItem> {
 public:
  static std::string Take();

 private:
  void OnCreated() override;

  std::string _wanted;
};

class StoreUiController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  struct Shown {
    Ptr<StoreSectionData> Data;
    Engine::Ref<StoreSectionUiController> View;
  };

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  void ExchangeCrests();
  void Refresh();
  void MakeSections(const std::vector<StoreSection>& sections);
  void ScrollTo(ShopCategory category);
  void OpenStoreItem(const std::string& itemId) const;

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<ScrollRectNested> _list;
  StoreFront _storeFront = StoreFront::Base;
  std::vector<Shown> _sections;
  // What brought the player here, until the page shows it.
  std::optional<ShopCategory> _wantedCategory;
  bool _hasChanged = false, _isJustOpened = false;
  CrestExchange _crests;
};

}  // namespace Zal
