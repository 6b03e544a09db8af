// Who has given how much of what a member has asked for, and what the player would get for giving.
#pragma once
#include "engine/interface/scroll_view.h"
#include "net/services/guild_gifts.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PopupDonationReceived : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupDonationReceived";
  static constexpr Key<Engine::Ptr<OrvexNet::GuildGift>> GIFT_KEY = "GIFT_KEY";

  static void Open(const Engine::Ptr<OrvexNet::GuildGift>& gift);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Engine::Routine ShowDonators(int64_t giftId);

  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _preview;
  Ref<Text> _amount, _reward, _donators;
  Ref<Button> _closeButton;
};

}  // namespace Zal
