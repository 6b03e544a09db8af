// What the player has in his inventory, in sections by kind. A tap on a scent, a token or DNA leads to what it is for.
#pragma once
#include <array>

#include "data/records/settings/inventory_slots.h"
#include "engine/interface/button.h"
#include "fx/interface/light_rays.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class InventoryItemUiController : public Engine::Component {
 public:
  static constexpr float WIDTH = 268, HEIGHT = 250;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Initialize(const Ptr<InventoryItem>& item);
  void ShowAmount();
  const Ptr<InventoryItem>& Item() const { return _item; }

 private:
  void OnEnabled() override;
  void OnButtonClicked();
  // The slot stays, and leads to the store.
  bool IsSoldOut() const;
  bool LeadsSomewhere() const;
  bool IsAtWork() const;

  Ref<Engine::GradientImage> _ground;
  Ref<Button> _button;
  Ref<LightRays> _light;  // behind the scent that works
  Ref<ResourcePreviewLoader> _icon;
  Ref<Text> _name;
  Ref<Text> _amount;
  Ptr<InventoryItem> _item;
  Ptr<ResourceTypeData> _data;
};

// A title, and the items of one kind below it. It takes no room without any.
class InventorySection : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void SetTitle(const std::string& title) { _title->SetText(title); }
  // Adds the item, unless it is there.
  void Show(const Ptr<InventoryItem>& item);
  // Also of those that are used up meanwhile: they stay until the popup closes.
  void RefreshAmounts();

 private:
  Ref<Text> _title;
  Ref<Engine::SceneObject> _grid;
  std::vector<Ref<InventoryItemUiController>> _items;
};

class PopupInventory : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupInventory";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnInventoryItemsUpdated();

  Ref<Text> _title;
  std::vector<Ref<InventorySection>> _sections;
  Ref<Button> _closeButton;
};

}  // namespace Zal
