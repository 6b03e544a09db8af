// Lets the player choose between a free incubator and a better one for an advertisement. It stays open when he leaves the
// advertisement early, so that he can still take the other one.
#pragma once
#include "data/records/store/store_item_object.h"
#include "features/incubators/incubator_item_preview.h"
#include "ui/popups/popup.h"

namespace Zal {

// What EventDelegate::OnFreeIncubatorAdChoiceEvent tells.
enum class BonusAdChoice : int32_t { None, CollectFree, WatchAd };

class PopupFreeIncubatorAdChoice : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupFreeIncubatorAdChoice";
  static constexpr Key<Ptr<StoreItemObject>> ITEM = "item";

  static void Open(const Ptr<StoreItemObject>& item);

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void Offer(const Ptr<StoreItemObject>& item);
  Engine::Routine Watch();

  Ref<Text> _title, _message, _level;
  Ref<IncubatorItemPreview> _incubator;
  Ref<Button> _collectButton;
  Ref<IncubatorItemPreview> _betterIncubator;
  Ref<Button> _watchButton, _closeButton;
  Ptr<StoreItemObject> _item;
};

}  // namespace Zal
