// Tells what a scent does: the one that works, one of the player's, which can be used from here, or one that the store sells.
// The store passes what it passes to each popup that sells something (features/rewards/lists/popup_buy_confirmation.h).
#pragma once
#include "data/records/map/pheromone_data.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

struct InventoryItem;
class StoreItemObject;

class PopupPheromone : public Popup {
 public:
  enum class PopupLayout { Info, Activate, Override, Buy };

  static constexpr std::string_view POPUP_ID = "PopupPheromone";
  // --- What callers pass
  static constexpr Key<std::string> DATA_KEY = "Data";  // a GUID
  static constexpr Key<PopupLayout> LAYOUT_KEY = "Layout";
  static constexpr Key<Ptr<InventoryItem>> INVENTORY_ITEM = "Inventory_Item";  // may be missing
  static constexpr Key<int32_t> LEFT_TIME = "Left_Time";         // seconds, of the one that works
  static constexpr Key<Callback<>> BACK_ACTION = "Back_Action";  // may be missing

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void SetPurchase(const Parameters& parameters);
  void ShowTexts();
  void ShowAmount();
  void ShowButtons();
  void Activate();
  Engine::Routine SwellAndUse();
  void Use();
  void Close();
  int64_t OwnedAmount() const;

  Ref<Text> _titleText;
  Ref<ResourcePreviewLoader> _pheromoneImg;
  Ref<Text> _amountLabel;
  Ref<Timer> _durationText;
  Ref<Text> _descText;
  Ref<Text> _guaranteedText;
  Ref<Button> _xrayInfo;
  Ref<Text> _remainingPurchasesText;
  Ref<PriceButton> _buyBtn;
  Ref<Button> _activateBtn;
  Ref<Button> _overrideBtn;
  Ref<Button> _closeBtn;

  Ptr<PheromoneData> _data;
  PopupLayout _currentLayout = PopupLayout::Info;
  Ptr<InventoryItem> _inventoryItem;
  Ptr<StoreItemObject> _storeItem;
  Action _back;
  Engine::RoutineHandle _swelling;
};

}  // namespace Zal
