// A new season of brawls has exchanged the crests of the last one: how many went, and what the player has got for them.
#pragma once
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PopupBrawlCrestConversion : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBrawlCrestConversion";
  static constexpr Key<Ptr<TypeAmount>> DECREASED_CREST = "decreasedCrest";
  static constexpr Key<Reward::Rewards> INCREASED_COIN = "increasedCoin";
  static constexpr Key<Callback<>> CALL_BACK_ACTION = "callback";  // when the player closes it

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _icon;
  Ref<Text> _description, _exchange;
  Ref<Button> _closeBtn;
};

}  // namespace Zal
